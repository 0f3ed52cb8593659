#pragma once

#include "libs/utilities/Text.h"

#include <functional>

namespace engine {

/// Answers HTTP requests on a port of its own on the loopback address, one a connection and each on a thread. Whatever another user of this
/// machine sends is dropped. For pages that lead back to the program, for the sample world and for tests.
class LocalServer {
public:
    struct Request {
        std::string Method, Target, Body, Type, Authorization;
        /// Sent by a page, or to another name than this server's. Any page in the player's browser can do that.
        bool IsForeign = false;
    };
    /// Gives the whole answer as it goes over the wire; an empty one keeps the client waiting until it hangs up.
    using AnswerFunction = std::function<std::string(const Request&)>;

    explicit LocalServer(AnswerFunction answer);
    ~LocalServer();

    NX::Text Address(std::string_view path) const;
    static std::string Ok(std::string_view body, std::string_view headers = "");
    /// An answer without content: `Status("404 Not Found")`.
    static std::string Status(std::string_view status, std::string_view headers = "");
    /// Leads the browser on to another page.
    static std::string LeadTo(const NX::Text& address);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace engine
