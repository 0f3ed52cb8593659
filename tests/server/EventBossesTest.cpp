#include "protocol/Arrives.h"
#include "protocol/Battles.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleModel.h"
#include "server/GameServer.h"

#include <gtest/gtest.h>

using namespace server;

namespace {

constexpr uint32_t kWhale = 1, kHarderWhale = 2, kTicket = 602, kToken = 601, kFirstStage = 97001;

class EventBosses : public testing::Test {
protected:
    GameServer Server {{.Player = Sample::Mid}};

    EventBosses() {
        SetTeam(5, 1);
        Server.Change([](Player& player) { player.GrantItem(kTicket, 90); });
    }

    void SetTeam(size_t heroes, int32_t level) {
        Server.Change([=](Player& player) {
            for (const Ref<HeroData>& hero : player.Heroes()) hero->Level = level;
        });
        Array<Ref<RaidEditTeamData>> members;
        for (size_t i = 0; i < heroes; ++i) {
            const uint8_t place = static_cast<uint8_t>(i + 1);
            members.Add(New<RaidEditTeamData>({.Wave = 1, .Position = place, .HeroId = Server.Player().Heroes()[i]->UniqueId}));
        }
        Server.Ask(New<C2M_RaidEditTeam>({.Team = 1, .RaidEditTeamDatas = members}));
    }
    uint32_t Held(uint32_t itemId) { return Server.Player().AmountOf(itemId); }
    auto Begin(uint32_t bossId) { return Server.Ask(New<C2M_CreateArriveBossBattle>({.settingId = bossId})); }
    Ref<M2C_VerifyArriveBossBattle> Fight(const Ref<M2C_CreateArriveBossBattle>& begin) {
        BattleModel model(SampleTables(), begin->battleData);
        model.SimulateBattle();
        return Server.Ask(New<C2M_VerifyArriveBossBattle>({.IsWin = model.GetBattleEndResult() == M2C_BattleEnd::ResultType::Win,
                                                           .Orders = model.BattleOrders,
                                                           .bossData = begin->bossData,
                                                           .battleData = begin->battleData,
                                                           .otherHash = begin->otherHash}));
    }
};

TEST_F(EventBosses, ABossKeepsItsWoundsUntilItFalls) {
    using Result = M2C_CreateArriveBossBattle::ResultType;
    EXPECT_EQ(Begin(kHarderWhale)->Result, Result::No_Pre);
    const uint32_t tickets = Held(kTicket);
    const auto begin = Begin(kWhale);
    ASSERT_EQ(begin->Result, Result::Success);
    EXPECT_EQ(Held(kTicket), tickets - 2);
    const auto lost = Fight(begin);
    ASSERT_EQ(lost->result, M2C_VerifyArriveBossBattle::ResultType::Success);
    ASSERT_FALSE(lost->playerWin);
    EXPECT_LE(lost->bossData->BossHP, begin->bossData->BossHP);
    EXPECT_EQ(Begin(kWhale)->bossData->BossHP, lost->bossData->BossHP);

    SetTeam(5, 60);
    const uint32_t tokens = Held(kToken);
    const auto won = Fight(Begin(kWhale));
    ASSERT_TRUE(won->playerWin);
    EXPECT_TRUE(won->bossData->Pass);
    EXPECT_GE(Held(kToken), tokens + 70) << "the first win and the drop";
    const auto next = Begin(kHarderWhale);
    EXPECT_EQ(next->Result, Result::Success);
    EXPECT_EQ(Begin(kWhale)->bossData->Cycle, 2u);
    EXPECT_EQ(Fight(next)->result, M2C_VerifyArriveBossBattle::ResultType::Verify_Failed) << "another has begun since";
}

TEST_F(EventBosses, OnlyBeatenBossesAreSkipped) {
    auto skip = [this](uint32_t times) { return Server.Ask(New<C2M_SkipArriveBoss>({.settingId = kWhale, .times = times})); };
    EXPECT_EQ(skip(1)->result, M2C_SkipArriveBoss::ResultType::No_SkipNow);
    Server.Change(
        [](Player& player) { player.FindOrAdd(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, kWhale)->Pass = true; });
    const uint32_t tickets = Held(kTicket);
    const auto reply = skip(2);
    EXPECT_EQ(Held(kTicket), tickets - 4);
    constexpr uint32_t kDefeatBosses = 1102, kMeetTheWhale = 2041;
    EXPECT_EQ(Server.Player().Quest(*SampleTables().Quest.Find(kDefeatBosses))->FinCount, 2);
    EXPECT_EQ(Server.Player().Quest(*SampleTables().Quest.Find(kMeetTheWhale))->FinCount, 1);
    EXPECT_FALSE(reply->ShowResult.IsEmpty());
    EXPECT_EQ(skip(1'000)->result, M2C_SkipArriveBoss::ResultType::No_CostItem);
}

TEST_F(EventBosses, HeroesOfTheBookBringTheirBonuses) {
    Server.Change([](Player& player) {
        player.SetAP(player.MaxAP());
        player.Heroes().RemoveIf([](const Ref<HeroData>& hero) { return hero->HeroId == 10004; });
    });
    const auto create = [this] { return Server.Ask(New<C2M_CreateBattle>({.Parameter1 = kFirstStage, .Team = 1})); };
    const size_t skills = create()->Data->ExtraSkills.Count();
    Server.Change([](Player& player) { player.AddHero(10004); });
    EXPECT_EQ(create()->Data->ExtraSkills.Count(), skills + 1);
}

TEST_F(EventBosses, AnEventRanksThePlayerAmongTheOthers) {
    Server.Change([](Player& player) {
        player.FindOrAdd(player.Get<M2C_LoadRaid>()->ContributionDatas, &RaidContributionData::SettingId, 3)->Contribution = 5'000;
    });
    const auto first = Server.Ask(New<C2M_LoadRaidRanking>({.arriveId = 3}));
    ASSERT_TRUE(first->selfRanking);
    for (const auto& row : first->rankings) EXPECT_GT(row->Lv, 50) << row->Ranking;  // strong players lead
    const int32_t page = (first->selfRanking->Ranking + 9) / 10;
    const auto own = Server.Ask(New<C2M_GetRaidRanking>({.arriveId = 3, .page = page}))->rankings;
    EXPECT_EQ(Find(own, &RaidRanking::AccountId, Server.Player().Id())->Contribution, 5'000);
    EXPECT_TRUE(Server.Ask(New<C2M_GetRaidRanking>({.arriveId = 3, .page = 0}))->rankings.IsEmpty());
    EXPECT_EQ(Server.Ask(New<C2M_LoadRaidRanking>({.arriveId = 99}))->totalRanking, 0);
}

}  // namespace
