#include "protocol/Beforehand.h"
#include "protocol/DrawCards.h"
#include "protocol/Gifts.h"
#include "protocol/WinningStreaks.h"
#include "rules/account/FatigueProcess.h"
#include "rules/events/EventBoards.h"
#include "rules/stages/StageRows.h"
#include "server/Publisher.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

namespace server {
namespace {

TEST(StreakRounds, LeaveTimeToPayRightForecasts) {
    constexpr int kRounds = 20, kDays = 14;
    Asking<Sample::Mid> player;
    const auto event = [&] { return player.Server.Player().Get<M2C_LoadWinningStreak>()->WinningStreaks.First(); };
    const DateTime lastDay = event()->EndTime.AddDays(-1);
    for (int round = 0; round < kRounds; ++round) {
        player.Server.SetTime(lastDay.AddDays(round * kDays));
        player.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
        EXPECT_EQ(event()->WinningStreakNumCal, 0) << round;
    }
}

TEST(CampaignPick, ComesOnceAfterTheLaunch) {
    constexpr Text kName = "Ann", kToken = "token";
    Asking<Sample::Fresh> player;
    player.Server.Player().Kept<PublisherUser>().Token = kToken;
    player.Ask(C2M_BeforehandLoad {.ProtocolHash = GameServer::ProtocolHash(), .AccountName = kName, .Token = kToken});
    const uint32_t pick =
        player.Ask(C2M_BeforehandCmd {.Cmd = C2M_BeforehandCmd::CmdType::Draw, .AccountName = kName})->UpdateData->SelectHeroId;
    for (int logins = 0; logins < 2; ++logins) player.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
    EXPECT_EQ(
        std::ranges::count_if(player.Server.Player().Get<M2C_LoadGiftBoxs>()->Datas,
                              [&](const Ref<GiftBoxData>& gift) { return gift->BoxType == GiftBoxType::Hero && gift->ItemId == pick; }),
        1);
}

TEST(StampCard, IsNotFullForMonths) {
    constexpr uint32_t kStampCard = 3, kFirstStage = 97001;
    constexpr int kDays = 60;
    const GameSettingContext& tables = SampleTables();
    const float staminaADay = 24 * 60 / FatigueProcess::NeedTimePerRecoverOneAP(tables);
    const float stamps = kDays * staminaADay / static_cast<float>(tables.Stage.Find(kFirstStage)->CostAP);
    EXPECT_GT(PrizesOf(tables, *tables.ActivityRewardGroups.Find(kStampCard)).Last()->RewardParameter, stamps);
}

TEST(LuckyWheel, SpinsOnEachDayForMonths) {
    constexpr uint32_t kWheel = 1006;
    constexpr int kDays = 60;
    Asking<Sample::Mid> player;
    for (int day = 1; day <= kDays; ++day) {
        ASSERT_EQ(player.Ask(C2M_DrawCardTurntable {.DrawCardId = kWheel})->Result, M2C_DrawCardTurntable::ResultType::Success) << day;
        player.Server.Advance(TimeSpan::Days(1));
    }
}

}  // namespace
}  // namespace server
