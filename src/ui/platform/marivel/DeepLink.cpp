#include "ui/platform/marivel/DeepLink.h"

#include "core/BuildSettings.h"
#include "core/Tables.h"
#include "engine/http/LocalServer.h"
#include "engine/platform/Application.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "libs/utilities/Guid.h"
#include "settings/Captions.h"

namespace game::novakit {

class DeepLink::Page : public Owner {
public:
    virtual ~Page() = default;
    virtual Text ReturnAddress() const = 0;
    bool IsSilent() const { return _returns->IsEmpty(); }
    bool IsOlderThan(double seconds) const { return Clock::HasPassed(_opened + seconds, Clock::RealNow()); }
    Text TakeReturn() {
        const Text first = _returns->First();
        _returns->RemoveAt(0);
        return first;
    }

protected:
    /// What to call with each return, on any thread.
    std::function<void(const Text& url)> OnSuccess() const {
        return [returns = _returns](const Text& url) { Post([returns, url] { returns->Add(url); }); };
    }
    static bool LeadsTo(std::string_view url, const Text& address) {
        const Text path = WithoutQuery(url);
        return path == address || path == address + "/";
    }

private:
    const std::shared_ptr<Array<Text>> _returns = std::make_shared<Array<Text>>();
    const double _opened = Clock::RealNow();
};

namespace {

class LinkPage final : public DeepLink::Page {
public:
    LinkPage()
        : _subscription(Application::LinkOpened.Add({this, [this](Text url) {
                                                         if (LeadsTo(url, ReturnAddress())) OnSuccess()(url);
                                                     }})) {}
    ~LinkPage() override { Application::LinkOpened.Remove(_subscription); }

    Text ReturnAddress() const override { return BuildSettings::Get().PublisherReturnAddress + Platform::ApplicationId(); }

private:
    Subscription _subscription;
};

class LoopbackPage final : public DeepLink::Page {
public:
    Text ReturnAddress() const override { return _server.Address(_path); }

private:
    const Text _path = "/" + Guid::NewGuid().ToText();
    LocalServer _server {[path = _path, thanks = GetString(TextId("Login.PageDone")), onSuccess = OnSuccess()](const auto& request) {
        if (!LeadsTo(request.Target, path)) return LocalServer::Status("404 Not Found");
        onSuccess(request.Target);
        return LocalServer::Ok(thanks, "Content-Type: text/plain; charset=utf-8\r\n");
    }};
};

}  // namespace

std::shared_ptr<DeepLink::Page> DeepLink::Open(const MakeAddress& makeAddress) {
    const bool isByLink = IsAlwaysByLink || Platform::IsMobile() || Platform::Kind() == PlatformKind::Web;
    const std::shared_ptr<Page> page =
        isByLink ? std::static_pointer_cast<Page>(std::make_shared<LinkPage>()) : std::make_shared<LoopbackPage>();
    _last = page;
    Device::OpenAddress(makeAddress(page->ReturnAddress()));
    return page;
}

bool DeepLink::MayBeClosed() const {
    const std::shared_ptr<Page> page = _last.lock();
    return page && page->IsOlderThan(kSecondsToShowOne);
}

Routine DeepLink::Return(std::shared_ptr<Page> page, Text& returned) const {
    co_await Until {[&] { return !page->IsSilent() || _last.lock() != page || page->IsOlderThan(kSecondsForAPage); }};
    returned = _last.lock() != page || page->IsSilent() ? Text() : page->TakeReturn();
}

}  // namespace game::novakit
