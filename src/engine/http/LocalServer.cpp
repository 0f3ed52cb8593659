#include "engine/http/LocalServer.h"

#include "engine/log/Log.h"
#include "libs/utilities/Loopback.h"

#include <boost/asio.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <list>
#include <thread>

namespace http = boost::beast::http;
using boost::asio::ip::tcp;
using boost::system::error_code;

namespace engine {

static constexpr std::chrono::milliseconds kAcceptPause {100};  // after a failure, like a lack of descriptors

struct LocalServer::State {
    struct Connection {
        explicit Connection(boost::asio::io_context& context) : Socket(context) {}
        tcp::socket Socket;
        std::atomic<bool> IsOver = false;
        std::thread Thread;
    };

    AnswerFunction Answer;
    boost::asio::io_context Context;
    tcp::acceptor Port {Context, tcp::endpoint(boost::asio::ip::address_v4::loopback(), 0)};
    std::string Host = "127.0.0.1:" + std::to_string(Port.local_endpoint().port());
    std::list<Connection> Connections;
    std::atomic<bool> IsEnding = false;
    std::thread Thread;

    void Run() {
        while (true) {
            Connection& connection = Connections.emplace_back(Context);
            error_code error;
            Port.accept(connection.Socket, error);
            if (IsEnding) return;
            if (error) std::this_thread::sleep_for(kAcceptPause);
            const bool isServed = !error && Guard("LocalServer", "Run", [&] {
                connection.Thread = std::thread([this, &connection] {
                    Serve(connection.Socket);
                    connection.IsOver = true;
                });
            });
            if (!isServed) Connections.pop_back();
            Connections.remove_if([](Connection& old) {
                if (!old.IsOver) return false;
                old.Thread.join();
                return true;
            });
        }
    }

    void Serve(tcp::socket& socket) const {
        try {
            NX::RequireOwnUser(socket.native_handle());
        } catch (const NX::IoError& error) {
            Log::Warning("A local server gives no answer. " + error.Message());
            return Drop(socket);
        }
        error_code error;
        boost::beast::flat_buffer buffer;
        http::request<http::string_body> request;
        http::read(socket, buffer, request, error);
        if (error) return Drop(socket);
        auto text = [](auto view) { return std::string(view.data(), view.size()); };
        std::string answer = Status("500 Internal Server Error");
        Guard("LocalServer", "Answer", [&] {
            answer = Answer({text(request.method_string()), text(request.target()), request.body(),
                             text(request[http::field::content_type]), text(request[http::field::authorization]), IsForeign(request)});
        });
        boost::asio::write(socket, boost::asio::buffer(answer), error);
        if (answer.empty()) boost::asio::read(socket, boost::asio::buffer(&answer, 1), error);
        Drop(socket);
    }

    static void Drop(tcp::socket& socket) {
        error_code ignored;
        socket.shutdown(tcp::socket::shutdown_both, ignored);
    }

    bool IsForeign(const http::request<http::string_body>& request) const {
        const auto site = request["Sec-Fetch-Site"];  // "none": the player or a program has opened the page
        return request[http::field::host] != Host || request.count(http::field::origin) || !(site.empty() || site == "none");
    }
};

LocalServer::LocalServer(AnswerFunction answer) : _state(std::make_unique<State>()) {
    _state->Answer = std::move(answer);
    _state->Thread = std::thread([this] { _state->Run(); });
}

LocalServer::~LocalServer() {
    _state->IsEnding = true;
    ::shutdown(_state->Port.native_handle(), SHUT_RDWR);  // ends the waiting accept, which closing does not
    _state->Thread.join();
    for (State::Connection& connection : _state->Connections) {
        // A browser opens connections ahead of its needs and may never use them.
        ::shutdown(connection.Socket.native_handle(), SHUT_RD);
        if (connection.Thread.joinable()) connection.Thread.join();
    }
}

NX::Text LocalServer::Address(std::string_view path) const {
    return "http://" + _state->Host + std::string(path);
}

std::string LocalServer::Ok(std::string_view body, std::string_view headers) {
    return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + std::string(headers) +
           "\r\n" + std::string(body);
}

std::string LocalServer::Status(std::string_view status, std::string_view headers) {
    return "HTTP/1.1 " + std::string(status) + "\r\nConnection: close\r\nContent-Length: 0\r\n" + std::string(headers) + "\r\n";
}

std::string LocalServer::LeadTo(const NX::Text& address) {
    // A line break would begin a header of its own.
    return Status("302 Found", "Location: " + std::string(address.Replace("\r", "").Replace("\n", "")) + "\r\n");
}

}  // namespace engine
