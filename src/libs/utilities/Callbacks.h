#pragma once

#include "libs/utilities/Action.h"

#include <atomic>
#include <memory>
#include <vector>

namespace NX {

/// Callbacks that any thread may add and call. They run on the caller's thread, in the order in which they were added. What is added or
/// removed during a call counts only for the next one.
template <class... A>
class Callbacks {
public:
    /// Returns the number to pass to `Remove`.
    int Add(Action<A...> callback) {
        int id = ++_lastId;
        Change([&](List& list) { list.emplace_back(id, callback); });
        return id;
    }
    void Remove(int id) {
        Change([&](List& list) { std::erase_if(list, [&](auto& entry) { return entry.first == id; }); });
    }
    void operator()(A... args) const {
        auto list = _list.load();
        if (!list) return;
        for (auto& [id, callback] : *list) callback(args...);
    }

private:
    using List = std::vector<std::pair<int, Action<A...>>>;
    std::atomic<std::shared_ptr<const List>> _list;
    std::atomic<int> _lastId = 0;

    template <class F>
    void Change(F change) {
        auto old = _list.load();
        for (;;) {
            auto list = old ? std::make_shared<List>(*old) : std::make_shared<List>();
            change(*list);
            if (_list.compare_exchange_weak(old, std::move(list))) return;
        }
    }
};

}  // namespace NX
