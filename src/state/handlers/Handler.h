#pragma once

#include "engine/Event.h"
#include "network/ProtocolHandler.h"
#include "state/LoginManager.h"

/// The handler of one server message, and the steps that run in this order.
///
///     HANDLER(M2C_VoteTarget, Succeeded,
///             Apply(&VoteManager::UpdateData, &M2C_VoteTarget::VoteDatas),
///             Apply(&CoinManager::UpdateData, &M2C_VoteTarget::UpdateCoin))
///     HANDLER(M2C_VoteLoadRanking)  // only the window that asked reads it
///
/// A step is anything that can be called with the message, as `const M&` or as `const Ref<M>&`. One that answers false is a guard and
/// ends the handler. A null message runs no step.
#define HANDLER(Message, ...) \
    static TableHandler<Message> Message##Entry {[](const Ref<Message>& recv) { Detail::RunSteps(recv __VA_OPT__(, ) __VA_ARGS__); }};

namespace game {

namespace Detail {
/// Takes the null entries out of all lists of the message, so neither managers nor windows meet one. Those that mark a free place stay.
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

/// The guard of a message that has no result, or whose result does not matter.
inline constexpr auto Always = [](const AnyRef&) { return true; };

/// Goes on when `Result` is the member named `Success`, whatever its number.
inline constexpr auto Succeeded = []<class M>(const Ref<M>& recv) { return recv->Result == decltype(M::Result)::Success; };

/// Goes on when the field holds one of the codes.
template <class M, class Code, class... Codes>
auto When(Code M::* field, Codes... codes) {
    return [=](const Ref<M>& recv) { return (((*recv).*field == codes) || ...); };
}

/// Calls an operation of a service with fields of the message. In place of a field stands `One`, or any function of the message.
template <class Operation, class Manager, class... Fields>
auto Apply(Operation Manager::* operation, Fields... fields) {
    return [=]<class M>(const Ref<M>& recv) { (Service<Manager>().*operation)(Detail::Read(recv, fields)...); };
}

/// A single record for an operation that takes a list.
template <class M, class T>
struct One {
    explicit One(T M::* field) : Field(field) {}
    Array<T> operator()(const Ref<M>& recv) const { return {(*recv).*Field}; }
    T M::* Field;
};

/// For an overloaded operation, which the field's type picks: `Apply<GuildManager>(&GuildManager::UpdateData, &M2C_DonateGuild::Member)`.
template <class Manager, class M, class T>
auto Apply(std::type_identity_t<void (Manager::*)(const T&)> operation, T M::* field) {
    return Apply(operation, field);
}
template <class Manager, class M, class T>
auto Apply(std::type_identity_t<void (Manager::*)(const Array<T>&)> operation, One<M, T> field) {
    return Apply(operation, field);
}

/// Tells the subscribers of the message itself.
template <class M>
auto Raise(const Event<const Ref<M>&>& event) {
    return [&event](const Ref<M>& recv) { event.Raise(recv); };
}

}  // namespace game
