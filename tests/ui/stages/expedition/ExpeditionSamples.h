#pragma once

#include "protocol/Expeditions.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"

namespace game {

inline constexpr uint32_t kNormalRun = 1, kEventRun = 2, kKeyItem = 245, kResetItem = 244, kMapPiece = 240;

/// Puts the run on a stage, and opens its map. With `isPending` the battle or chest of that stage is still to be done.
inline void OpenMapAt(SampleClient& client, uint32_t stageId, bool isPending = false) {
    const uint32_t id = stageId / 1000;
    client.Server.Change([=](server::Player& player) {
        auto run = player.FindOrAdd(player.Get<M2C_LoadExpedition>()->Datas, &ExpeditionData::ExpeditionId, id);
        run->ExpeditionStageId = stageId;
        run->SelectFinish = isPending;
    });
    client.Settle();
    ExpeditionMapWnd::Create(id);
    client.Pass(2);
}

}  // namespace game
