#pragma once

#include "core/Prelude.h"
#include "protocol/Message.h"

namespace game {

/// What the client does with each message of one type, whoever asked for it: it brings the managers up to date before any window sees
/// the message. There is one handler a type, a static object in its source file, and requests need one for their reply.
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
    /// For tests: it takes the place of the type's handler as long as it lives.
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
