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

namespace {

/// The page that the browser shows at last, with the game's name and a sentence for the player. It clears the address bar, where others
/// might read the answer.
constexpr std::string_view kLastPage = R"(<!DOCTYPE html>
<meta charset="utf-8">
<title>{0}</title>
<style>
  body {{ margin: 0; height: 100vh; display: grid; place-content: center; text-align: center; background: #12172E; color: #FFF4DC; font: 22px sans-serif }}
  h1 {{ color: #F2B766 }}
</style>
<h1>{0}</h1>
{1}
<script>history.replaceState(null, "", "/")</script>
)";

/// Where pages lead back to on the desktop. The port stays open as long as the program runs: a page may answer much later, and another
/// program on that port would get the player's token.
class ReturnPort {
public:
    static ReturnPort& Get() {
        static ReturnPort port;
        return port;
    }

    Text AddressFor(const Text& purpose) {
        std::lock_guard lock(_mutex);
        _lastPage = Format(kLastPage, Platform::ProductName(), GetString(TextId("Login.PageDone")));
        return _server.Address(_folder + purpose);
    }

private:
    const Text _folder = "/" + Guid::NewGuid().ToText() + "/";
    std::mutex _mutex;
    Text _lastPage;  // in the player's language
    LocalServer _server {[this](const LocalServer::Request& request) {
        if (!request.Target.starts_with(_folder)) return LocalServer::Status("404 Not Found");
        Post([url = _server.Address(request.Target)] { Application::LinkOpened.Raise(url); });
        std::lock_guard lock(_mutex);
        return LocalServer::Ok(_lastPage,
                               "Content-Type: text/html; charset=utf-8\r\nCache-Control: no-store\r\nReferrer-Policy: no-referrer\r\n");
    }};
};

}  // namespace

class DeepLink::Page : public Owner {
public:
    explicit Page(Text returnAddress)
        : ReturnAddress(std::move(returnAddress)), _subscription(Application::LinkOpened.Add({this, &Page::TakeLink})) {}
    ~Page() { Application::LinkOpened.Remove(_subscription); }

    const Text ReturnAddress;
    bool IsAwaited = false;  // not while its answer is being checked

    bool HasReturned() const { return !_returns.IsEmpty(); }
    bool IsOlderThan(double seconds) const { return Clock::HasPassed(_opened + seconds, Clock::RealNow()); }
    Text TakeReturn() {
        const Text first = _returns.First();
        _returns.RemoveAt(0);
        return first;
    }

private:
    const Subscription _subscription;
    const double _opened = Clock::RealNow();
    Array<Text> _returns;

    void TakeLink(Text url) {
        const Text path = WithoutQuery(url);
        if (path == ReturnAddress || path == ReturnAddress + "/") _returns.Add(url);
    }
};

std::shared_ptr<DeepLink::Page> DeepLink::Open(const Text& purpose, const MakeAddress& makeAddress) {
    const bool isByLink = IsAlwaysByLink || Platform::IsMobile() || Platform::Kind() == PlatformKind::Web;
    const auto page = std::make_shared<Page>(isByLink ? BuildSettings::Get().PublisherReturnAddress + Platform::ApplicationId()
                                                      : ReturnPort::Get().AddressFor(purpose));
    _last = page;
    Device::OpenAddress(makeAddress(page->ReturnAddress));
    return page;
}

bool DeepLink::MayBeClosed() const {
    const std::shared_ptr<Page> page = _last.lock();
    return page && page->IsAwaited && page->IsOlderThan(kSecondsToShowOne);
}

Routine DeepLink::Return(std::shared_ptr<Page> page, Text& returned) const {
    const auto isReplaced = [&] { return _last.lock() != page; };
    page->IsAwaited = true;
    co_await Until {[&] { return page->HasReturned() || isReplaced(); }};
    page->IsAwaited = false;
    returned = isReplaced() ? Text() : page->TakeReturn();
}

}  // namespace game::novakit
