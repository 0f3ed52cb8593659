#pragma once

#include "libs/utilities/Text.h"

#include <functional>

namespace engine {

/// Answers HTTP requests on a port of its own on the loopback address. Each connection has a thread and gets one answer. Requests of other
/// users of this machine are dropped. For pages that lead back to the program, for the sample world and for tests.
class LocalServer {
public:
    struct Request {
        std::string Method, Target, Body, Type, Authorization;
        /// Sent by a web page, or with another host name than this server has. Any page in the player's browser can do that.
        bool IsForeign = false;
    };
    /// Runs on the connection's thread. Gives the whole answer as it goes over the wire; an empty one keeps the client waiting until it
    /// hangs up.
    using AnswerFunction = std::function<std::string(const Request&)>;

    explicit LocalServer(AnswerFunction answer);
    ~LocalServer();

    NX::Text Address(std::string_view path) const;
    static std::string Ok(std::string_view body, std::string_view headers = "");
    /// An answer without content: `Status("404 Not Found")`.
    static std::string Status(std::string_view status, std::string_view headers = "");
    /// An answer that redirects the browser to another page.
    static std::string LeadTo(const NX::Text& address);

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace engine
