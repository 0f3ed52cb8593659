#include "protocol/Arrives.h"
#include "rules/arrive/ArriveRows.h"
#include "server/GameServer.h"
#include "server/rules/Stages.h"

#include <gtest/gtest.h>

using namespace server;

namespace {

constexpr uint32_t kStoryEvent = 1, kPicnic = 7, kGoldfishContest = 97002;

TEST(EventStories, AreReadInOrderAndOnlyWhenTheirStageIsWon) {
    using enum M2C_ArriveStory::ResultType;
    GameServer server({.Player = Sample::Mid});
    auto read = [&](uint32_t event, uint32_t number) { return server.Ask(New<C2M_ArriveStory>({.ArriveId = event, .SerialNo = number})); };
    EXPECT_EQ(read(999, 1)->result, NoArrive);
    EXPECT_EQ(read(kStoryEvent, 99)->result, NoStory);
    EXPECT_EQ(read(kStoryEvent, 2)->result, NotMatchSerialNo);

    const auto first = read(kStoryEvent, 1);
    ASSERT_EQ(first->result, Success);
    EXPECT_EQ(first->UpdateStories[0]->SerialNo, 1u);
    EXPECT_FALSE(first->ShowResult.IsEmpty());
    EXPECT_EQ(read(kStoryEvent, 1)->result, AlreadyGet);

    EXPECT_EQ(read(kStoryEvent, 2)->result, PreStage);
    server.Change([](Player& player) { RecordWin(player, *player.Tables.Stage.Find(kGoldfishContest), 3); });
    EXPECT_EQ(read(kStoryEvent, 2)->result, Success);
    EXPECT_EQ(read(kStoryEvent, 3)->result, PreBoss);
    server.Change(
        [](Player& player) { player.FindOrAdd(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, 1)->Pass = true; });
    EXPECT_EQ(read(kStoryEvent, 3)->result, Success);
}

TEST(EventStories, AnAlbumPaysOnceForAllItsHeroes) {
    using enum M2C_FinishArriveBook::ResultType;
    GameServer server({.Player = Sample::Late});
    auto finish = [&](uint32_t event) { return server.Ask(New<C2M_FinishArriveBook>({.Id = event})); };
    server.Change([](Player& player) { player.Heroes().RemoveIf([](const Ref<HeroData>& hero) { return hero->HeroId == 10020; }); });
    EXPECT_EQ(finish(kStoryEvent)->result, NoCollectHero);
    server.Change([](Player& player) { player.AddHero(10020); });
    const auto finished = finish(kStoryEvent);
    ASSERT_EQ(finished->result, Success);
    EXPECT_EQ(finished->UpdateBooks[0]->SettingId, kStoryEvent);
    EXPECT_FALSE(finished->ShowResult.IsEmpty());
    EXPECT_EQ(finish(kStoryEvent)->result, AlreadyFinish);
    EXPECT_EQ(finish(kPicnic)->result, Success);  // the same pages, and a reward of its own
    EXPECT_EQ(finish(2)->result, NoData);
}

}  // namespace
