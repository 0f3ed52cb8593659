#pragma once

#include "libs/utilities/Text.h"

#include <functional>
#include <thread>
#include <vector>

namespace engine {

/// Answers HTTP requests on a port of its own on the loopback address, one a connection and each on a thread. For the sample world and for
/// tests.
class LocalServer {
public:
    struct Request {
        std::string Method, Target, Body, Type, Authorization;
    };
    /// Gives the whole answer as it goes over the wire; an empty one keeps the client waiting until it hangs up.
    using AnswerFunction = std::function<std::string(const Request&)>;

    explicit LocalServer(AnswerFunction answer);
    ~LocalServer();

    NX::Text Address(std::string_view path) const;
    static std::string Ok(std::string_view body, std::string_view headers = "");
    /// An answer without content: `Status("404 Not Found")`.
    static std::string Status(std::string_view status, std::string_view headers = "");

private:
    struct Acceptor;
    AnswerFunction _answer;
    std::unique_ptr<Acceptor> _acceptor;
    std::vector<std::thread> _connections;
    std::thread _thread;
};

}  // namespace engine
