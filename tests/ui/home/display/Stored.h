#pragma once

#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/SampleClient.h"

namespace game {

/// Gives the player these display sets.
inline void StoreSets(SampleClient& client, const Array<MainWndAniSetData>& sets) {
    client.Server.Change([&](server::Player& player) {
        for (const MainWndAniSetData& set : sets) player.Get<M2C_LoadAccountExtension>()->MainWndAniSets.Add(New(set));
    });
    client.Settle();
}

inline Ref<MainWndAniSetHeroData> Slot(int32_t setNum, uint32_t heroId, int32_t x = 0, float size = 1) {
    return New<MainWndAniSetHeroData>({.SetNum = setNum, .HeroId = heroId, .PosX = x, .Size = size});
}

/// Adds the CGs "Pond" and "Pond2" to the assets, and story 777, which shows both. They are a raft on water.
void MountNeutralCgs();

}  // namespace game
