#pragma once

#include "core/Game.h"
#include "engine/Event.h"
#include "network/ProtocolHandler.h"

/// Defines the handler of one server message. Its steps run in this order.
///
///     HANDLER(M2C_VoteTarget, Succeeded,
///             Apply(&VoteManager::UpdateData, &M2C_VoteTarget::VoteDatas),
///             Apply(&CoinManager::UpdateData, &M2C_VoteTarget::UpdateCoin))
///     HANDLER(M2C_VoteLoadRanking)  // only the window that asked reads it
///
/// A step is anything that can be called with the message, as `const M&` or as `const Ref<M>&`. One that returns false ends the handler. A
/// null message runs no step.
#define HANDLER(Message, ...) \
    static TableHandler<Message> Message##Entry {[](const Ref<Message>& recv) { Detail::RunSteps(recv __VA_OPT__(, ) __VA_ARGS__); }};

namespace game {

namespace Detail {
/// Removes the null entries from all lists of the message, except those that mark a free place.
void DropNulls(const AnyRef& message);
}  // namespace Detail

template <class M>
class TableHandler final : public ProtocolHandler<M> {
public:
    explicit TableHandler(void (*steps)(const Ref<M>&)) : _steps(steps) {}
    void Handle(const Ref<M>& recv) override {
        if (!recv) return;
        Detail::DropNulls(recv);
        _steps(recv);
    }

private:
    void (*_steps)(const Ref<M>&);
};

namespace Detail {

/// A field of the message, or the result of a function called with it.
template <class M, class F>
decltype(auto) Read(const Ref<M>& recv, const F& field) {
    if constexpr (std::is_member_object_pointer_v<F>) {
        return (*recv).*field;
    } else if constexpr (requires { field(recv); }) {
        return field(recv);
    } else {
        return field(*recv);
    }
}

/// False when the step ends the handler.
template <class M, class F>
bool RunStep(const Ref<M>& recv, const F& step) {
    if constexpr (std::is_void_v<decltype(Read(recv, step))>) {
        Read(recv, step);
        return true;
    } else {
        return Read(recv, step);
    }
}

template <class M, class... F>
void RunSteps(const Ref<M>& recv, const F&... steps) {
    static_cast<void>((RunStep(recv, steps) && ...));
}

}  // namespace Detail

/// For a message that has no result, or whose result does not matter.
inline constexpr auto Always = [](const AnyRef&) { return true; };

/// Ends the handler unless `Result` is `Success`.
inline constexpr auto Succeeded = []<class M>(const Ref<M>& recv) { return recv->Result == decltype(M::Result)::Success; };

/// Ends the handler unless the field holds one of the codes.
template <class M, class Code, class... Codes>
auto When(Code M::* field, Codes... codes) {
    return [=](const Ref<M>& recv) { return (((*recv).*field == codes) || ...); };
}

/// Calls an operation of a service with fields of the message. `One` or any function of the message can replace a field.
template <class Operation, class Manager, class... Fields>
auto Apply(Operation Manager::* operation, Fields... fields) {
    return [=]<class M>(const Ref<M>& recv) { (Service<Manager>().*operation)(Detail::Read(recv, fields)...); };
}

/// Passes a single record to an operation that takes a list.
template <class M, class T>
struct One {
    explicit One(T M::* field) : Field(field) {}
    Array<T> operator()(const Ref<M>& recv) const { return {(*recv).*Field}; }
    T M::* Field;
};

/// For overloaded operations; the field's type picks one: `Apply<GuildManager>(&GuildManager::UpdateData, &M2C_DonateGuild::Member)`.
template <class Manager, class M, class T>
auto Apply(std::type_identity_t<void (Manager::*)(const T&)> operation, T M::* field) {
    return Apply(operation, field);
}
template <class Manager, class M, class T>
auto Apply(std::type_identity_t<void (Manager::*)(const Array<T>&)> operation, One<M, T> field) {
    return Apply(operation, field);
}

/// Raises the event with the message.
template <class M>
auto Raise(const Event<const Ref<M>&>& event) {
    return [&event](const Ref<M>& recv) { event.Raise(recv); };
}

}  // namespace game
