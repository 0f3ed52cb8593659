#include "engine/http/Http.h"
#include "engine/http/LocalServer.h"
#include "engine/platform/Files.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/libs/utilities/TemporaryVariable.h"

using namespace engine;

namespace {

const HttpRequest& Finish(TestEngine& engine, const HttpRequest& request) {
    while (!request.IsDone()) engine.Step();
    return request;
}

std::string Answer(const LocalServer::Request& request) {
    if (request.Target == "/hello") return LocalServer::Ok("hello", "X-Mood: good\r\n");
    if (request.Target == "/echo") return LocalServer::Ok(request.Method + " " + request.Type + " " + request.Body);
    if (request.Target == "/moved") return "HTTP/1.1 302 Found\r\nLocation: /hello\r\nContent-Length: 0\r\n\r\n";
    if (request.Target == "/trap") return "HTTP/1.1 302 Found\r\nLocation: file:///etc/passwd\r\nContent-Length: 0\r\n\r\n";
    if (request.Target == "/cut") return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
    if (request.Target == "/silent") return "";
    return "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone";
}

}  // namespace

TEST(Http, TellsHowARequestEnded) {
    TestEngine engine;
    LocalServer server(Answer);
    struct {
        const char* Path;
        HttpOptions Options;
        HttpResult Result;
        int Status;
        const char* Text;
    } cases[] {
        {"/hello", {}, HttpResult::Success, 200, "hello"},
        {"/moved", {}, HttpResult::Success, 200, "hello"},
        {"/none", {}, HttpResult::StatusError, 404, "gone"},
        {"/trap", {}, HttpResult::ConnectionError, 302, ""},
        {"/cut", {}, HttpResult::ConnectionError, 200, ""},
        {"/silent", {.TimeLimit = 0.01}, HttpResult::ConnectionError, 0, ""},
        {"/hello", {.SizeLimit = 4}, HttpResult::DataError, 200, ""},
    };
    for (const auto& [path, options, result, status, text] : cases) {
        HttpRequest request = Http::Get(server.Address(path), options);
        EXPECT_EQ(request.Result(), HttpResult::Running);
        Finish(engine, request);
        EXPECT_EQ(request.Result(), result) << path;
        EXPECT_EQ(request.Status(), status) << path;
        EXPECT_EQ(request.Text(), text) << path;
        EXPECT_EQ(request.Error().IsEmpty(), result == HttpResult::Success) << path;
    }
    EXPECT_EQ(Finish(engine, Http::Get("http://127.0.0.1:1/")).Result(), HttpResult::ConnectionError);
    EXPECT_EQ(Finish(engine, Http::Get("no address")).Result(), HttpResult::ConnectionError);
}

TEST(Http, SendsFormsAndAsksForHeaders) {
    TestEngine engine;
    LocalServer server(Answer);
    HttpRequest form = Http::Post(server.Address("/echo"), Bytes {'a', '=', '1'}, "application/x-www-form-urlencoded");
    EXPECT_EQ(Finish(engine, form).Text(), "POST application/x-www-form-urlencoded a=1");
    HttpRequest head = Http::Head(server.Address("/hello"));
    Finish(engine, head);
    EXPECT_EQ(head.Header("content-length"), "5");
    EXPECT_EQ(head.Header("x-mood"), "good");
    EXPECT_TRUE(head.Header("x-none").IsNull());
    EXPECT_TRUE(head.Bytes().IsEmpty());
}

TEST(Http, ReachesThisMachineWithoutAProxy) {
    TestEngine engine;
    LocalServer server(Answer);
    for (const char* proxy : {"http_proxy", "all_proxy"}) {
        const TemporaryVariable deadProxy(proxy, "http://127.0.0.1:9");
        EXPECT_EQ(Finish(engine, Http::Get(server.Address("/hello"))).Text(), "hello") << proxy;
    }
}

TEST(Http, ADroppedOrCancelledRequestHangsUp) {
    TestEngine engine;
    std::atomic<int> asked = 0;
    LocalServer server([&](const auto&) { return ++asked, ""; });
    {
        HttpRequest request = Http::Get(server.Address("/"));
        while (!asked) engine.Step();
    }
    HttpRequest request = Http::Get(server.Address("/"));
    while (asked < 2) engine.Step();
    request.Cancel();
    EXPECT_EQ(request.Result(), HttpResult::ConnectionError);
    // The server ends only when both have hung up.
}

TEST(Http, ReadsFilesByTheirPlainOrEncodedPath) {
    TestEngine engine;
    TemporaryFolder folder;
    WriteFile(folder.Path + "/a b%.txt", AsBytes("local"));
    EXPECT_EQ(Finish(engine, Http::Get("file://" + folder.Path + "/a b%.txt")).Text(), "local");
    EXPECT_EQ(Finish(engine, Http::Get("file://" + folder.Path + "/a%20b%25.txt")).Text(), "local");
    EXPECT_EQ(Finish(engine, Http::Get("file://" + folder.Path + "/none")).Result(), HttpResult::StatusError);
}

TEST(Http, ScriptsAnswerInTheNextFrame) {
    TestEngine engine;
    Http::Script script(
        [](const HttpCall& call) { return HttpAnswer {.Content = Bytes(call.Address.View().begin(), call.Address.View().end())}; });
    HttpRequest request = Http::Get("http://nowhere/");
    EXPECT_FALSE(request.IsDone());
    engine.Step();
    EXPECT_EQ(request.Text(), "http://nowhere/");
}

TEST(Url, ResolvesAndEncodes) {
    EXPECT_EQ(Url::Resolve("https://a.b/c/d?e", "../f/g.xml?v=1"), "https://a.b/f/g.xml?v=1");
    EXPECT_EQ(Url::Resolve("https://a.b/c/", "http://x/y"), "http://x/y");
    EXPECT_EQ(Url::Resolve("", "https://a.b/c d"), "https://a.b/c%20d");
    EXPECT_EQ(Url::Resolve("", "nothing"), "");
    EXPECT_EQ(Url::Decode(Url::Encode("ä/&=~ ")), "ä/&=~ ");
    EXPECT_EQ(Url::Encode("~a/b"), "~a%2Fb");
    EXPECT_EQ(Url::Host("https://good.example@EVIL.example:81/a"), "evil.example");
    EXPECT_EQ(Url::Host("nothing"), "");
    EXPECT_EQ(Url::Query("app://open?a=1&b=x%26y#c", "b"), "x&y");
    EXPECT_TRUE(Url::Query("app://open#?b=1", "b").IsNull());
}
