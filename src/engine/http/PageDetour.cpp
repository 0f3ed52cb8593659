#include "engine/http/LocalServer.h"
#include "engine/platform/Browser.h"
#include "libs/utilities/Guid.h"

#include <map>
#include <mutex>

namespace engine {

namespace {

/// Hides the addresses of pages from other users of this machine: the browser gets a local one, which redirects it once.
class PageDetour {
public:
    Text To(const Text& page) {
        const Text path = "/" + Guid::NewGuid().ToText();
        std::lock_guard lock(_mutex);
        _pages[std::string(path)] = page;
        return _server.Address(path);
    }

private:
    std::mutex _mutex;
    std::map<std::string, Text> _pages;  // by the paths that lead to them
    LocalServer _server {[this](const LocalServer::Request& request) {
        std::lock_guard lock(_mutex);
        decltype(_pages)::node_type page;
        if (request.Method == "GET") page = _pages.extract(request.Target);
        return page ? LocalServer::LeadTo(page.mapped()) : LocalServer::Status("404 Not Found");
    }};
};

const bool leadsOn = [] {
    Browser::Detour = [](const Text& page) {
        static PageDetour detour;
        return detour.To(page);
    };
    return true;
}();

}  // namespace

}  // namespace engine
