#pragma once

#include "protocol/Login.h"

namespace server {

using namespace NX;
using namespace protocol;

/// The player's records, held as the very messages that load them at login. Rules change them in place.
class Player {
public:
    /// A new player without possessions.
    Player();

    /// The message of this type that the login sends, like `Get<M2C_LoadCoin>()->Data->Money`.
    template <std::derived_from<ProtocolBase> T>
    Ref<T> Get() const {
        return Find(TypeOf<T>()).template As<T>();
    }
    /// Puts the message in the place of the one of its type.
    void Set(const Ref<ProtocolBase>& message);
    const Ref<protocol::AccountData>& Account() const { return Get<M2C_ClientLogin>()->Data; }

    /// In the order in which a login sends them, its own reply first.
    const std::vector<Ref<ProtocolBase>>& Messages() const { return _messages; }

private:
    std::vector<Ref<ProtocolBase>> _messages;

    const Ref<ProtocolBase>& Find(const TypeInfo& type) const;
};

}  // namespace server
