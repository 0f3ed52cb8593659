#include "ui/platform/marivel/DeepLink.h"

#include "core/BuildSettings.h"
#include "engine/http/LocalServer.h"
#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "libs/utilities/Cipher.h"
#include "libs/utilities/Guid.h"

namespace game::novakit {

namespace {

/// Waits for the return of one page while it lives.
class Bridge : public Owner {
public:
    virtual ~Bridge() = default;
    virtual Text ReturnAddress() const = 0;
    /// Null until then.
    const Text& Returned() const { return *_returned; }

protected:
    using DeepLinkCallback = std::function<void(const Text& url)>;

    /// May be called on any thread; the first call counts.
    DeepLinkCallback OnSuccess() const {
        return [returned = _returned](const Text& url) {
            Post([returned, url] {
                if (returned->IsNull()) *returned = url;
            });
        };
    }
    static bool LeadsTo(std::string_view url, const Text& address) {
        const Text path = WithoutQuery(url);
        return path == address || path == address + "/";
    }

private:
    const std::shared_ptr<Text> _returned = std::make_shared<Text>();
};

class LinkBridge final : public Bridge {
public:
    LinkBridge()
        : _subscription(Application::LinkOpened.Add({this, [this](Text url) {
                                                         if (LeadsTo(url, ReturnAddress())) OnSuccess()(url);
                                                     }})) {}
    ~LinkBridge() override { Application::LinkOpened.Remove(_subscription); }

    Text ReturnAddress() const override { return BuildSettings::Get().PublisherReturnAddress + Platform::ApplicationId(); }

private:
    Subscription _subscription;
};

class LoopbackBridge final : public Bridge {
public:
    Text ReturnAddress() const override { return _server.Address(_path); }

private:
    static Text RandomPath() {
        Guid secret;
        Utility::FillRandom(secret.Bytes);
        return "/" + secret.ToText();
    }

    const Text _path = RandomPath();
    LocalServer _server {[path = _path, onSuccess = OnSuccess()](const LocalServer::Request& request) {
        if (!LeadsTo(request.Target, path)) return LocalServer::Status("404 Not Found");
        onSuccess(request.Target);
        return LocalServer::Ok("You can go back to the game now.", "Content-Type: text/plain\r\n");
    }};
};

std::unique_ptr<Bridge> MakeBridge() {
    if (DeepLink::IsAlwaysByLink || Platform::IsMobile() || Platform::Kind() == PlatformKind::Web) return std::make_unique<LinkBridge>();
    return std::make_unique<LoopbackBridge>();
}

}  // namespace

Routine DeepLink::Visit(std::function<Text(const Text& returnAddress)> page, Text& returned) {
    const uint64_t visit = ++_visits;
    const double end = Clock::RealNow() + kSecondsForAPage;
    const std::unique_ptr<Bridge> bridge = MakeBridge();
    Device::OpenAddress(page(bridge->ReturnAddress()));
    co_await Until {[&] { return !bridge->Returned().IsNull() || visit != _visits || Clock::HasPassed(end, Clock::RealNow()); }};
    if (visit == _visits && !bridge->Returned().IsNull()) returned = bridge->Returned();
}

}  // namespace game::novakit
