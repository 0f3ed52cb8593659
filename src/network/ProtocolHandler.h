#pragma once

#include "core/Prelude.h"
#include "protocol/Message.h"

namespace game {

/// What the client does with each message of one type, whoever asked for it: it brings the managers up to date before any window sees the
/// message. Each type has one handler, a static object in its source file. A request can only be sent if its reply has a handler.
class IProtocolHandler {
public:
    IProtocolHandler(const IProtocolHandler&) = delete;
    IProtocolHandler& operator=(const IProtocolHandler&) = delete;
    virtual ~IProtocolHandler();

    /// Null when there is none for messages of this very type.
    static IProtocolHandler* Find(const TypeInfo& message);

    /// Throws `TypeMismatch` for a message of another type.
    virtual void HandleBase(const Ref<ProtocolBase>& recv) = 0;

protected:
    explicit IProtocolHandler(const TypeInfo& message);
    /// For tests: a handler that takes the place of the type's own while it lives.
    struct StandIn {};
    IProtocolHandler(const TypeInfo& message, StandIn);

private:
    const TypeInfo& _message;
    IProtocolHandler* _replaced = nullptr;
};

template <class T>
class ProtocolHandler : public IProtocolHandler {
public:
    ProtocolHandler() : IProtocolHandler(TypeOf<T>()) {}

    void HandleBase(const Ref<ProtocolBase>& recv) final {
        Ref<T> typed = recv.As<T>();
        if (recv && !typed) throw TypeMismatch(Text(recv.Type().Name) + " is no " + TypeOf<T>().Name);
        Handle(typed);
    }
    virtual void Handle(const Ref<T>& recv) = 0;
};

}  // namespace game
