#include "engine/http/Http.h"

#include "engine/http/Transfers.h"
#include "engine/platform/Files.h"
#include "engine/scene/World.h"

namespace engine {

ENUM_NAMES("engine.HttpResult", HttpResult, Running, Success, ConnectionError, StatusError, DataError)

namespace {

Http::Script* script = nullptr;

}  // namespace

struct HttpRequest::State {
    std::shared_ptr<engine::Transfer> Transfer;
    HttpAnswer Answer {.Result = HttpResult::Running, .Status = 0};

    ~State() {
        if (Answer.Result == HttpResult::Running) Transfer->Cancel();
    }
};

const HttpAnswer& HttpRequest::Answer() const {
    static const HttpAnswer none {.Result = HttpResult::ConnectionError, .Status = 0, .Error = "Nothing was requested."};
    return _state ? _state->Answer : none;
}

Bytes HttpRequest::TakeBytes() {
    return _state ? std::exchange(_state->Answer.Content, {}) : NX::Bytes();
}

Text HttpRequest::Text() const {
    return AsText(Bytes());
}

Text HttpRequest::Header(std::string_view name) const {
    NX::Text wanted = NX::Text(name).ToLower(), value;
    for (const HttpHeader& header : Answer().Headers) {
        if (header.Name.ToLower() == wanted) value = header.Value;
    }
    return value;
}

void HttpRequest::Cancel() {
    if (!_state || IsDone()) return;
    _state->Transfer->Cancel();
    _state->Answer = {.Result = HttpResult::ConnectionError, .Status = 0, .Error = "The request was cancelled."};
}

uint64_t HttpRequest::ReceivedBytes() const {
    return _state ? _state->Transfer->Received.load() : 0;
}

float HttpRequest::Progress() const {
    if (Result() == HttpResult::Success) return 1;
    uint64_t total = _state ? _state->Transfer->Total.load() : 0;
    return total ? std::min(1.0f, static_cast<float>(ReceivedBytes()) / static_cast<float>(total)) : 0;
}

HttpRequest Http::Start(HttpCall call) {
    HttpRequest request;
    request._state = std::make_shared<HttpRequest::State>();
    request._state->Transfer = std::make_shared<Transfer>(std::move(call));
    std::weak_ptr<HttpRequest::State> waiting = request._state;
    auto finish = [waiting](HttpAnswer answer) {
        engine::Post([waiting, answer = std::make_shared<HttpAnswer>(std::move(answer))] {
            if (auto state = waiting.lock(); state && state->Answer.Result == HttpResult::Running) state->Answer = std::move(*answer);
        });
    };
    if (script) {
        const HttpCall& asked = request._state->Transfer->Call;
        Bytes stored = asked.Options.Store ? asked.Options.Store->Find() : Bytes();
        if (stored.IsNull()) {
            finish(Transfer::KeepInStore(asked, script->_answer(asked)));
        } else {
            finish({.Content = std::move(stored)});
        }
    } else {
        Transfer::Start(request._state->Transfer, finish);
    }
    return request;
}

HttpRequest Http::Get(Text address, HttpOptions options) {
    return Start({.Method = "GET", .Address = std::move(address), .Options = std::move(options)});
}

HttpRequest Http::Head(Text address, HttpOptions options) {
    return Start({.Method = "HEAD", .Address = std::move(address), .Options = std::move(options)});
}

HttpRequest Http::Post(Text address, Bytes content, Text type, HttpOptions options) {
    options.Headers.Add({"Content-Type", std::move(type)});
    return Start({.Method = "POST", .Address = std::move(address), .Content = std::move(content), .Options = std::move(options)});
}

Http::Script::Script(AnswerFunction answer) : _answer(std::move(answer)), _outer(std::exchange(script, this)) {}

Http::Script::~Script() {
    script = _outer;
}

}  // namespace engine
