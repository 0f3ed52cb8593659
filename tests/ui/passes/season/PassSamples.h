#pragma once

#include "core/Tables.h"
#include "protocol/MonthlyActivities.h"
#include "protocol/Purchases.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/SampleClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/passes/FinishQuests.h"
#include "ui/passes/season/EventActivityWnd.h"
#include "ui/passes/season/MonthlyActivityWnd.h"

namespace game {

inline constexpr uint32_t kEventPass = 1, kMonthlyPass = 2;

/// Puts the player at this level of a pass. The free tier's rewards of the first `taken` levels are claimed.
inline void HavePass(SampleClient& client, uint32_t id, uint32_t level, uint32_t activity, uint32_t taken = 0) {
    client.Server.Change([&](server::Player& player) {
        auto& record = *player.FindOrAdd<MonthlyActivityClient, uint32_t>(player.Get<M2C_LoadMonthlyActivity>()->Datas,
                                                                          &MonthlyActivityClient::SettingId, id);
        record.Level = level;
        record.Activity = activity;
        record.Rewards = Empty;
        for (uint32_t i = 1; i <= taken; ++i) {
            auto reward = New<MonthlyActivityRewardData>();
            reward->SettingId = id;
            reward->Level = i;
            reward->GetBase = true;
            record.Rewards.Add(reward);
        }
    });
    client.Settle();
}

inline void HaveTier(SampleClient& client, uint32_t productId) {
    client.Server.Change([&](server::Player& player) {
        auto& bought = *player.FindOrAdd(player.Get<M2C_LoadIAPShop>()->Datas, &IAPShopData::IAPId, productId);
        bought.RefreshAmount = 1;
        bought.RefreshTime = player.Now;
    });
    client.Settle();
}

/// Ends all passes; those of the sample world are always open.
inline void EndPasses() {
    Array<MonthlyActivitySetting> rows;
    for (Row<MonthlyActivitySetting> row : Tables().MonthlyActivities) rows.Add(*row);
    for (MonthlyActivitySetting& row : rows) row.EndTime = DateTime(2025, 1, 1);
    game::Fill(Service<GameSettingContext>().MonthlyActivities, rows);
}

inline void OpenMonthly() {
    MonthlyActivityWnd::Create(Tables().MonthlyActivities.Find(kMonthlyPass));
}

}  // namespace game
