#pragma once

#include "engine/log/Log.h"

#include <list>

namespace engine {

/// Returned by `Event::Add`. With it, `Remove` ends an action before its owner is gone.
struct Subscription {
    uint64_t Id = 0;
};

namespace Detail {
inline uint64_t NextSubscription() {
    static uint64_t last = 0;
    return ++last;
}
/// Logs the error that is being handled. Defined in scene/, which can find the component with this event.
void LogEventError(const void* event);
}  // namespace Detail

/// A list of actions, which run when its owner raises the event:
///
///     Event<bool> Changed;                           // in the class that raises it
///     _switch->Changed.Add({this, &MyWnd::OnSound});
///
/// Actions run in the order they were added; one added twice runs twice. An action may remove itself or others while the event
/// is raised: a removed one does not run any more, a new one runs from the next raise on. The error of one action is logged and
/// the others run.
template <class... A>
class Event {
public:
    Event() = default;
    // Actions are not copied, so a copied component begins without any.
    Event(const Event&) noexcept {}
    Event& operator=(const Event&) noexcept { return *this; }

    Subscription Add(Action<A...> action) { return Put(std::move(action), /*bound=*/false); }
    /// For actions that a template binds: they run before all others, and `Clear` leaves them.
    Subscription Bind(Action<A...> action) { return Put(std::move(action), /*bound=*/true); }
    void Remove(Subscription subscription) {
        if (!_entries) return;
        for (Entry& entry : *_entries) {
            if (entry.Id == subscription.Id) entry.Id = 0;
        }
        Tidy(*_entries);
    }
    void Clear() {
        if (!_entries) return;
        for (Entry& entry : *_entries) {
            if (!entry.Bound) entry.Id = 0;
        }
        Tidy(*_entries);
    }
    /// True when an action would run.
    bool HasActions() const {
        return _entries && std::any_of(_entries->begin(), _entries->end(), [](const Entry& e) { return e.Id && e.Run; });
    }

    void Raise(A... args) const {
        if (!_entries || _entries->empty()) return;
        auto entries = _entries;  // an action may destroy the event
        uint64_t last = 0;
        for (const Entry& entry : *entries) last = std::max(last, entry.Id);
        ++entries->Raising;
        for (const Entry& entry : *entries) {
            if (!entry.Id || entry.Id > last) continue;
            try {
                entry.Run(args...);
            } catch (...) {
                Detail::LogEventError(this);
            }
        }
        --entries->Raising;
        Tidy(*entries);
    }

private:
    struct Entry {
        uint64_t Id;  // 0 once removed
        bool Bound;
        Action<A...> Run;
    };
    struct Entries : std::list<Entry> {
        int Raising = 0;
    };
    std::shared_ptr<Entries> _entries;

    Subscription Put(Action<A...> action, bool bound) {
        if (!_entries) _entries = std::make_shared<Entries>();
        auto place = _entries->end();
        if (bound) place = std::find_if(_entries->begin(), _entries->end(), [](const Entry& e) { return !e.Bound; });
        uint64_t id = Detail::NextSubscription();
        _entries->insert(place, Entry {id, bound, std::move(action)});
        return {id};
    }
    static void Tidy(Entries& entries) {
        if (!entries.Raising) entries.remove_if([](const Entry& e) { return !e.Id || !e.Run; });
    }
};

}  // namespace engine
