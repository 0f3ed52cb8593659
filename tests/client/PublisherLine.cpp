#include "tests/client/PublisherLine.h"

#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "server/Publisher.h"
#include "ui/platform/marivel/DeepLink.h"

namespace game {

PublisherLine::PublisherLine(const server::Publisher& publisher) : _publisher(publisher) {
    novakit::DeepLink::IsAlwaysByLink = true;
    Browser::Instead = [this](const Text& address) {
        const std::optional<HttpAnswer> page = Answer({.Method = "GET", .Address = address});
        if (page && !page->Headers.IsEmpty()) Application::LinkOpened.Raise(page->Headers.First().Value);
        return page.has_value();
    };
}

PublisherLine::~PublisherLine() {
    novakit::DeepLink::IsAlwaysByLink = false;
    Browser::Instead = {};
}

std::optional<HttpAnswer> PublisherLine::Answer(const HttpCall& call) {
    if (!call.Address.StartsWith(_publisher.Address + "/")) return std::nullopt;
    LocalServer::Request request {.Method = std::string(call.Method),
                                  .Target = std::string(call.Address.View().substr(_publisher.Address.Length()))};
    for (const auto& [name, value] : call.Options.Headers) {
        if (name == "Authorization") request.Authorization = std::string(value);
    }
    const std::optional<server::WebAnswer> said = _publisher.Answer(request);
    if (!said) return std::nullopt;
    _busyUntil = Clock::FrameCount() + 3;
    HttpAnswer answer {.Content = Bytes(said->Content.View().begin(), said->Content.View().end())};
    if (!said->Location.IsEmpty()) answer.Headers.Add({"Location", said->Location});
    return answer;
}

bool PublisherLine::IsBusy() const {
    return Clock::FrameCount() < _busyUntil;
}

}  // namespace game
