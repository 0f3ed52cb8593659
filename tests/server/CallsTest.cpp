#include "protocol/Account.h"
#include "protocol/Gifts.h"
#include "protocol/NewReturnCalls.h"
#include "server/people/Neighbours.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

namespace server {
namespace {

TEST(Calls, TheBuddyOfANewPlayerHelpsEachDay) {
    constexpr uint32_t kEvent = 11, kPointsADay = 10;
    Asking<Sample::New> newcomer;
    for (const Guid& who : Neighbours())
        newcomer.Ask(
            C2M_CreateNewReturnCallLink {.ActivityId = kEvent, .TargetInviteId = ProfileOf(newcomer.Server.Player(), who).InviteId});

    const auto pointsAfter = [&](int days) {
        newcomer.Server.Advance(TimeSpan::Days(days));
        newcomer.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
        uint32_t points = 0;
        for (const Ref<GiftBoxData>& gift : newcomer.Server.Player().Get<M2C_LoadGiftBoxs>()->Datas) {
            if (gift->BoxType == GiftBoxType::NewReturnCall_NewPoint) points += gift->Amount;
        }
        return points;
    };

    const uint32_t before = pointsAfter(3);
    EXPECT_GT(before, 0U) << "the first login after the buddy's answer brings the help";
    EXPECT_EQ(pointsAfter(0), before);
    ASSERT_EQ(newcomer.Ask(C2M_LoadNewReturnCall {.ActivityId = kEvent})->client->LinkCount, 1);

    const uint32_t after = pointsAfter(10);
    EXPECT_GE(after, before + 5 * kPointsADay);
    EXPECT_LE(after, before + 11 * kPointsADay);
    EXPECT_LE(pointsAfter(200), after + 31 * kPointsADay) << "nobody is paid for more than what still lies in the gift box";
}

TEST(Calls, ANewPlayersPointsCanStillBeSpentAfterAMonthAway) {
    Asking<Sample::New> player;
    player.Server.Change([](Player& newcomer) {
        newcomer.Account()->Level = 10;
        newcomer.Kept<NewReturnCallData>().NewPoint = 20;
    });
    player.Ask(
        C2M_CreateNewReturnCallLink {.ActivityId = 11, .TargetInviteId = ProfileOf(player.Server.Player(), Neighbours()[0]).InviteId});
    for (int days : {0, 40}) {
        player.Server.Advance(TimeSpan::Days(days));
        player.Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
    }
    const Ref<NewReturnCallClient> event = player.Ask(C2M_LoadNewReturnCall {.ActivityId = 11})->client;
    EXPECT_TRUE(event->IsReturn);
    EXPECT_TRUE(event->IsNew) << "only then the window has the newcomers' shop";
}

TEST(Calls, WhatWasDoneBeforeDoesNotCountForTheReturn) {
    Asking<Sample::Back> back;
    for (const Ref<QuestData>& record : back.Server.Player().Get<M2C_LoadQuest>()->Datas) {
        const QuestSetting& quest = *SampleTables().Quest.Find(record->QuestId);
        const bool isForReturn =
            quest.PlaceType == QuestPlaceType::VeteranReturns || quest.PlaceType == QuestPlaceType::NewReturnCall_Return;
        if (isForReturn) EXPECT_LE(record->FinCount, 1) << quest.Content;  // today's login
    }
}

}  // namespace
}  // namespace server
