#pragma once

#include "libs/network/ProtocolBase.h"
#include "libs/utilities/Action.h"

#include <unordered_map>

namespace NX::Network {

/// A table from a message's exact type to the one handler that takes it. Used on one thread.
template <class Result, class... EndPoint>
class BasicProtocolRouter {
public:
    /// Throws `ArgumentError` when the type has a handler already.
    template <std::derived_from<ProtocolBase> T>
    void Register(Func<Result(const Ref<T>&, EndPoint...)> handle) {
        if (!handle) throw ArgumentNull("handle");
        if (_handlers.contains(&TypeOf<T>())) throw ArgumentError(Text(TypeOf<T>().Name) + " handler already registered");
        _handlers[&TypeOf<T>()] = Handle::Around(handle, [handle](const Ref<ProtocolBase>& receive, EndPoint... endPoint) -> Result {
            return handle(receive.As<T>(), endPoint...);
        });
    }
    template <std::derived_from<ProtocolBase> T>
    void Unregister() {
        _handlers.erase(&TypeOf<T>());
    }
    void UnregisterTarget(const Owner& target) {
        std::erase_if(_handlers, [&](const auto& entry) { return entry.second.IsBoundTo(target); });
    }
    void UnregisterAll() { _handlers.clear(); }

    /// Calls the handler of the message's type, and returns its result, or `Result()` without a handler. Where `Result` is void,
    /// returns whether there is a handler.
    auto Dispatch(const Ref<ProtocolBase>& receive, EndPoint... endPoint) const {
        if (!receive) throw ArgumentNull("receive");
        auto found = _handlers.find(&receive.Type());
        Handle handle = found == _handlers.end() ? Handle() : found->second;
        if constexpr (std::is_void_v<Result>) {
            if (!handle) return false;
            handle(receive, endPoint...);
            return true;
        } else {
            return handle(receive, endPoint...);
        }
    }

private:
    using Handle = Func<Result(const Ref<ProtocolBase>&, EndPoint...)>;
    std::unordered_map<const TypeInfo*, Handle> _handlers;
};

using ProtocolRouter = BasicProtocolRouter<void>;
/// Its handlers also get the connection that the message came from.
template <class EndPoint>
using EndPointProtocolRouter = BasicProtocolRouter<void, EndPoint>;
/// Its handlers are routines, which the caller runs.
template <class Routine, class EndPoint>
using RoutineProtocolRouter = BasicProtocolRouter<Routine, EndPoint>;

}  // namespace NX::Network
