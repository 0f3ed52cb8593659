#pragma once

#include "core/Tables.h"
#include "protocol/NewReturnCalls.h"
#include "server/GameServer.h"
#include "server/people/Neighbours.h"
#include "tests/ui/Days.h"
#include "ui/passes/call/NewReturnCallShop.h"
#include "ui/passes/call/NewReturnCallWnd.h"

namespace game {

inline constexpr uint32_t kCallEvent = 11;

inline void OpenCalls(SampleClient& client, Action<> update = {}) {
    NewReturnCallWnd::Load(kCallEvent, std::move(update));
    client.Settle();
}

/// Asks the neighbours for a link until one of them has room, and lets five days pass, in which that one accepts.
inline void BecomeBuddy(SampleClient& client) {
    for (const Guid& who : server::Neighbours()) {
        const Text code = server::ProfileOf(client.Server.Player(), who).InviteId;
        auto reply = client.Server.Ask(New<C2M_CreateNewReturnCallLink>({.ActivityId = kCallEvent, .TargetInviteId = code}));
        if (reply->Result == M2C_CreateNewReturnCallLink::ResultType::Success) break;
    }
    LetDaysPass(client, 5);
}

/// A good in the first line of the event's shop.
inline Handle<ShopExchange> Ware(SampleClient& client, int index) {
    return client.CellOf<NewReturnCallShop>("_scroller", 0)->Object().Child(index)->Child(1)->Get<ShopExchange>();
}

}  // namespace game
