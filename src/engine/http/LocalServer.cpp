#include "engine/http/LocalServer.h"

#include "engine/log/Log.h"

#include <boost/asio.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>

namespace http = boost::beast::http;
using boost::asio::ip::tcp;

namespace engine {

struct LocalServer::Acceptor {
    boost::asio::io_context Context;
    tcp::acceptor Port {Context, tcp::endpoint(boost::asio::ip::address_v4::loopback(), 0)};
    std::vector<std::weak_ptr<tcp::socket>> Sockets;
};

LocalServer::LocalServer(AnswerFunction answer) : _answer(std::move(answer)), _acceptor(std::make_unique<Acceptor>()) {
    _thread = std::thread([this] {
        boost::system::error_code error;
        while (true) {
            auto socket = std::make_shared<tcp::socket>(_acceptor->Context);
            _acceptor->Port.accept(*socket, error);
            if (error) return;
            _acceptor->Sockets.push_back(socket);
            _connections.emplace_back([this, socket] {
                boost::system::error_code error;
                boost::beast::flat_buffer buffer;
                http::request<http::string_body> request;
                http::read(*socket, buffer, request, error);
                if (error) return;
                auto text = [](auto view) { return std::string(view.data(), view.size()); };
                std::string answer = Status("500 Internal Server Error");
                Guard("LocalServer", "Answer", [&] {
                    answer = _answer({text(request.method_string()), text(request.target()), request.body(),
                                      text(request[http::field::content_type]), text(request[http::field::authorization])});
                });
                boost::asio::write(*socket, boost::asio::buffer(answer), error);
                if (answer.empty()) boost::asio::read(*socket, boost::asio::buffer(&answer, 1), error);
                socket->shutdown(tcp::socket::shutdown_both, error);
            });
        }
    });
}

LocalServer::~LocalServer() {
    ::shutdown(_acceptor->Port.native_handle(), SHUT_RDWR);  // ends the waiting accept, which closing does not
    _thread.join();
    // A browser opens connections ahead of its needs, and may never say a word on them.
    for (const auto& socket : _acceptor->Sockets) {
        if (auto open = socket.lock()) ::shutdown(open->native_handle(), SHUT_RD);
    }
    for (std::thread& connection : _connections) connection.join();
}

NX::Text LocalServer::Address(std::string_view path) const {
    return "http://127.0.0.1:" + std::to_string(_acceptor->Port.local_endpoint().port()) + std::string(path);
}

std::string LocalServer::Ok(std::string_view body, std::string_view headers) {
    return "HTTP/1.1 200 OK\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + std::string(headers) +
           "\r\n" + std::string(body);
}

std::string LocalServer::Status(std::string_view status, std::string_view headers) {
    return "HTTP/1.1 " + std::string(status) + "\r\nConnection: close\r\nContent-Length: 0\r\n" + std::string(headers) + "\r\n";
}

}  // namespace engine
