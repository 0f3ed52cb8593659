#include "engine/http/Http.h"
#include "engine/http/LocalServer.h"
#include "engine/platform/Browser.h"
#include "engine/testing/TestEngine.h"
#include "libs/utilities/Format.h"
#include "tests/libs/utilities/OtherUser.h"

#include <netinet/in.h>
#include <sys/resource.h>
#include <sys/socket.h>

using namespace engine;

namespace {

std::string Greet(const LocalServer::Request& request) {
    return LocalServer::Ok(request.IsForeign ? "foreign" : "hello");
}

/// A program's connection to the server.
class Caller {
public:
    explicit Caller(const LocalServer& server) : _socket(socket(AF_INET, SOCK_STREAM, 0)) {
        const auto port = static_cast<uint16_t>(std::stoi(std::string(server.Address("").Split(":")[2])));
        _server = {.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    }
    ~Caller() { close(_socket); }

    int Socket() const { return _socket; }
    void Connect() const { ASSERT_EQ(connect(_socket, reinterpret_cast<const sockaddr*>(&_server), sizeof _server), 0); }
    /// Sends a request and returns the whole answer.
    std::string Ask() const {
        constexpr std::string_view kRequest = "GET / HTTP/1.1\r\nHost: a\r\n\r\n";
        send(_socket, kRequest.data(), kRequest.size(), MSG_NOSIGNAL);
        std::string answer;
        for (char letter; recv(_socket, &letter, 1, 0) == 1;) answer += letter;
        return answer;
    }

private:
    int _socket;
    sockaddr_in _server {};
};

Text Get(TestEngine& engine, const Text& address, Array<HttpHeader> headers = {}) {
    const HttpRequest request = Http::Get(address, {.Headers = std::move(headers)});
    while (!request.IsDone()) engine.Step();
    return request.Result() == HttpResult::Success ? request.Text() : Format("{0}", request.Status());
}

}  // namespace

TEST(LocalServer, AnswersNoOtherUser) {
    if (!CanBeOtherUser()) GTEST_SKIP() << "This user cannot be somebody else.";
    std::atomic<int> asked = 0;
    const LocalServer server([&](const LocalServer::Request& request) { return ++asked, Greet(request); });
    std::string answer = "none";
    AsOtherUser([&] {
        const Caller caller(server);
        caller.Connect();
        answer = caller.Ask();
    });
    EXPECT_EQ(answer, "");
    EXPECT_EQ(asked, 0);
    const Caller own(server);
    own.Connect();
    EXPECT_TRUE(own.Ask().ends_with("foreign"));  // the request names another host
}

TEST(LocalServer, MarksRequestsOfOtherPagesAsForeign) {
    TestEngine engine;
    const LocalServer server(Greet);
    const std::tuple<const char*, Text, const char*> cases[] {
        {"Accept", "text/plain", "hello"},     {"Origin", "http://127.0.0.1:1", "foreign"}, {"Origin", "null", "foreign"},
        {"Host", "elsewhere.test", "foreign"}, {"Sec-Fetch-Site", "same-site", "foreign"},  {"Sec-Fetch-Site", "none", "hello"}};
    for (const auto& [name, value, answer] : cases) EXPECT_EQ(Get(engine, server.Address("/"), {{name, value}}), answer) << name;
}

TEST(LocalServer, AnswersAgainAfterALackOfDescriptors) {
    const LocalServer server(Greet);
    const Caller caller(server);
    rlimit before {};
    getrlimit(RLIMIT_NOFILE, &before);
    rlimit few {.rlim_cur = static_cast<rlim_t>(caller.Socket()) + 1, .rlim_max = before.rlim_max};
    setrlimit(RLIMIT_NOFILE, &few);
    std::vector<int> taken;
    for (int one; (one = dup(caller.Socket())) >= 0;) taken.push_back(one);
    caller.Connect();
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    for (const int one : taken) close(one);
    setrlimit(RLIMIT_NOFILE, &before);
    const Caller next(server);
    next.Connect();
    EXPECT_TRUE(next.Ask().ends_with("foreign"));
}

TEST(Browser, ADetourHidesTheTokenAndWorksOnce) {
    TestEngine engine;
    const LocalServer server([](const LocalServer::Request& request) { return LocalServer::Ok(request.Target); });
    const Text address = Browser::Detour(server.Address("/page?token=secret"));
    EXPECT_FALSE(address.Contains("secret"));
    EXPECT_EQ(Get(engine, address), "/page?token=secret");
    EXPECT_EQ(Get(engine, address), "404");
}
