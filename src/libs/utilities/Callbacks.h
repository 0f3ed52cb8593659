#pragma once

#include "libs/utilities/Action.h"

#include <atomic>
#include <memory>
#include <vector>

namespace NX {

/// Callbacks that any thread may add and call; they run on the caller's thread in the order they were added. A call under way
/// keeps the list that it found.
template <class... A>
class Callbacks {
public:
    /// Gives the number by which `Remove` knows the callback.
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
