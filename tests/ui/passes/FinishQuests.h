#pragma once

#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/SampleClient.h"

namespace game {

/// Makes a list of quests complete, or claimed.
inline void FinishQuests(SampleClient& client, std::initializer_list<uint32_t> ids, bool isClaimed = false) {
    client.Server.Change([&](server::Player& player) {
        for (uint32_t id : ids) {
            QuestData& record = *player.Quest(*player.Tables.Quest.Find(id));
            record.FinCount = 5000;
            record.IsGetAward = isClaimed;
        }
    });
    client.Settle();
}

}  // namespace game
