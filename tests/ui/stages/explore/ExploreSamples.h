#pragma once

#include "protocol/Explores.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"

namespace game {

/// Has a hero set out some minutes ago, for this many runs. Each exploration takes another hero.
inline void SendOut(SampleClient& client, uint32_t exploreId, int32_t runs, int minutesAgo) {
    client.Server.Change([=](server::Player& player) {
        auto record = player.FindOrAdd(player.Get<M2C_LoadExplore>()->Datas, &ExploreData::ExploreId, exploreId);
        record->HeroIds = {player.Heroes()[exploreId]->UniqueId};
        record->StartTime = player.Now - TimeSpan::Minutes(minutesAgo);
        record->ReservationsAmount = runs;
    });
    client.Settle();
}

}  // namespace game
