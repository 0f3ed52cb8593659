#include "protocol/Battles.h"
#include "protocol/Gifts.h"
#include "protocol/PVP.h"
#include "protocol/Shops.h"
#include "rules/battle/BattleModel.h"
#include "rules/pvp/StoredBattle.h"
#include "server/GameServer.h"

#include <gtest/gtest.h>

using namespace server;

namespace {

using End = M2C_BattleEnd::ResultType;

constexpr uint32_t kDuel = 1, kRelay = 2;
constexpr uint32_t kMedal = 246, kChallengeLetter = 247, kNewRivalsOffer = 6121;

bool IsWonBySimulation(const Ref<CreateBattleData>& battle) {
    BattleModel model(SampleTables(), battle);
    model.SimulateBattle();
    return model.GetBattleEndResult() == End::Win;
}

struct ArenaRules : testing::Test {
    GameServer Server {{.Player = Sample::Late}};

    /// Puts the first heroes into the team, five to a wave.
    void SetTeam(uint32_t setId, uint32_t team, int32_t waves) {
        Array<Ref<PVPEditTeamData>> places;
        for (int32_t i = 0; i < waves * 5; ++i) {
            places.Add(New<PVPEditTeamData>(
                {.Wave = i / 5 + 1, .Position = static_cast<uint8_t>(i % 5 + 1), .HeroId = Server.Player().Heroes()[i]->UniqueId}));
        }
        Server.Ask(New<C2M_PVPEditTeam>({.SetId = setId, .Team = team, .PVPEditTeamDatas = places}));
    }
    Ref<M2C_OpenWndLoadPVP> Open(uint32_t setId = kDuel) {
        return Server.Ask(New<C2M_OpenWndLoadPVP>({.SetId = setId, .IsOpenWndLoad = true}));
    }
    Ref<M2C_CreateBattle> Create(uint32_t rival, uint32_t setId = kDuel) {
        return Server.Ask(New<C2M_CreateBattle>({.Kind = BattleKind::PVP, .Parameter1 = rival, .Parameter2 = setId}));
    }
    void SetScore(uint32_t score, uint32_t setId = kDuel) {
        Server.Change([=](Player& player) { Find(player.Get<M2C_LoadPVP>()->PlayerDatas, &PVPPlayerData::SetId, setId)->Score = score; });
    }
    Ref<M2C_BattleEnd> Skip() { return Server.Ask(New<C2M_BattleEnd>({.Kind = BattleKind::PVP, .IsSkip = true})); }
};

}  // namespace

TEST_F(ArenaRules, ASkipAndItsReplayEndAsTheRulesSay) {
    SetTeam(kRelay, PVPTeamData::DefTeam, 3);
    Open(kRelay);
    for (const auto& [setId, rival] : {std::pair(kDuel, 1u), {kDuel, 3u}, {kRelay, 1u}, {kRelay, 3u}}) {
        const Ref<M2C_CreateBattle> begin = Create(rival, setId);
        ASSERT_EQ(begin->Result, CreateBattleResultType::Success);
        const bool isWon = IsWonBySimulation(begin->Data);
        const Ref<M2C_BattleEnd> end = Skip();
        EXPECT_EQ(end->Result, isWon ? End::Win : End::Lose);
        EXPECT_EQ(end->PVPInfo->Report->AtkerWin, isWon);
        EXPECT_EQ(IsWonBySimulation(StoredBattle::Read(end->PVPInfo->Report->BattleData)), isWon);
        EXPECT_EQ(end->PVPInfo->NewScore, end->PVPInfo->OldScore + end->PVPInfo->AddScore);
        EXPECT_EQ(end->ShowGetResults.IsEmpty(), !isWon);
    }
}

TEST_F(ArenaRules, HeroesFollowTheOrdersOfTheirTeamAndTheirOwnTactics) {
    const Guid hero = Server.Player().Heroes()[0]->UniqueId;
    const auto tactics = New<BattleUnitCommandCustom>({.useCustom = true});
    Server.Ask(New<C2M_SetHeroCommandCustom>({.Datas = {New<SetHeroCommandCustom>({.Id = hero, .CommandCustom = tactics})}}));
    Server.Ask(New<C2M_PVPEditTeam>({.SetId = kDuel,
                                     .Team = PVPTeamData::AtkTeam,
                                     .PVPEditTeamDatas = {New<PVPEditTeamData>({.Wave = 1,
                                                                                .Position = 1,
                                                                                .HeroId = hero,
                                                                                .CommandKind = BattleCommandKind::WarriorSkill,
                                                                                .CommandTarget = BattleTargetType::All,
                                                                                .CommandPosition = BattlePositionType::Back})}}));
    Open();
    const Ref<BattleUnitCommand> command = Create(3)->Data->HeroWaves[0]->Heros[0]->Command;
    EXPECT_EQ(std::tuple(command->Kind, command->Target, command->Position),
              std::tuple(BattleCommandKind::WarriorSkill, BattleTargetType::All, BattlePositionType::Back));
    EXPECT_TRUE(command->Custom->useCustom);
}

TEST_F(ArenaRules, AttemptsRunOutAndTicketsBuyMore) {
    Server.Change([](Player& player) {
        player.PayItem(kChallengeLetter, player.AmountOf(kChallengeLetter) - 1, CreateBattleResultType::PVP_TimesNotEnough);
    });
    for (int fight = 0; fight < 6; ++fight) {
        EXPECT_EQ(Create(3)->Result, CreateBattleResultType::Success);
        Skip();
    }
    EXPECT_EQ(Create(3)->Result, CreateBattleResultType::PVP_TimesNotEnough);
    Server.Advance(TimeSpan::Hours(3));
    EXPECT_EQ(Create(3)->Result, CreateBattleResultType::Success);
    EXPECT_EQ(Create(4)->Result, CreateBattleResultType::PVP_TargetIndexError);
}

TEST_F(ArenaRules, NewRivalsDifferFromTheFormerOnes) {
    const Array<Guid> former = Open()->PlayerData->Rivals;
    Server.Ask(New<C2M_BuyShopProduct>({.ShopId = kNewRivalsOffer, .BuyAmount = 1}));
    const Array<Guid> rivals = Server.Ask(New<C2M_OpenWndLoadPVP>({.SetId = kDuel}))->PlayerData->Rivals;
    EXPECT_EQ(rivals.Count(), 3u);
    for (const Guid& rival : rivals) EXPECT_FALSE(rival.IsEmpty() || former.Contains(rival));
}

TEST_F(ArenaRules, InTheLastHoursOfASeasonNoFightBeginsButAllCanBeSeen) {
    Open();
    Create(3);
    Server.SetTime(DateTime(2026, 6, 14, 20, 0, 0, DateTimeKind::Utc));
    EXPECT_TRUE(Skip()->PVPInfo);
    EXPECT_EQ(Create(3)->Result, CreateBattleResultType::PVP_Not_Open);
    EXPECT_EQ(Open()->LoadPlayerResult, LoadPVPPlayerResult::PVP_Enter_NoOpen);
    EXPECT_FALSE(Server.Ask(New<C2M_PVPRankingLoad>({.SetId = kDuel}))->RankingDatas.IsEmpty());
}

TEST_F(ArenaRules, OthersAttackTheDefenseAndTheSeasonEnds) {
    Server.Advance(TimeSpan::Days(2));
    const Ref<M2C_OpenWndLoadPVP> news = Open();
    ASSERT_FALSE(news->Reports.IsEmpty());
    EXPECT_FALSE(news->EndAward);
    for (const Ref<PVPReportData>& report : news->Reports) {
        EXPECT_EQ(report->DefenderId, Server.Player().Id());
        EXPECT_EQ(report->DefenderAddScore < 0, report->AtkerWin);
        EXPECT_EQ(IsWonBySimulation(StoredBattle::Read(report->BattleData)), report->AtkerWin);
    }
    EXPECT_TRUE(Open()->Reports.IsEmpty());

    const uint32_t score = news->PlayerData->Score;
    Server.Advance(TimeSpan::Days(5));
    Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}));
    const Ref<M2C_OpenWndLoadPVP> next = Open();
    ASSERT_TRUE(next->EndAward);
    EXPECT_FALSE(next->EndAward->ShowResult.IsEmpty());
    EXPECT_EQ(next->PlayerData->LastScore, score);
    const int32_t rank = next->PlayerData->LastRanking;
    EXPECT_GT(rank, 0);
    EXPECT_FALSE(Open()->EndAward);

    SetScore(0);
    Server.Advance(TimeSpan::Days(7));
    Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}));
    EXPECT_EQ(Open()->PlayerData->HistroyRanking, rank) << "a season without points has no rank";
}

TEST_F(ArenaRules, ANewTierPaysOnceAndAtTheTopThePlaceCounts) {
    Open();
    for (const bool isNew : {true, false}) {
        SetScore(1'499);
        Create(3);
        const Ref<M2C_BattleEnd> end = Skip();
        ASSERT_EQ(end->Result, End::Win);
        const Ref<PVPScoreUpInfo> tier = end->PVPInfo->ScoreUpInfo;
        ASSERT_EQ(bool(tier), isNew);
        if (isNew) EXPECT_TRUE(tier->ScoreUpAward);
    }

    SetScore(9'000);
    Server.Advance(TimeSpan::Days(7));
    Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}));
    const auto giftsForTheFirst = [&] {
        const auto isOne = [](const Ref<GiftBoxData>& gift) { return gift->ItemId == kMedal && gift->Amount == 75; };
        return std::ranges::count_if(Server.Player().Get<M2C_LoadGiftBoxs>()->Datas, isOne);
    };
    EXPECT_EQ(giftsForTheFirst(), 1) << "of today";
    const uint32_t medals = Server.Player().AmountOf(kMedal);
    const Ref<M2C_OpenWndLoadPVP> next = Open();
    EXPECT_TRUE(next->EndAward);
    EXPECT_EQ(next->PlayerData->LastRanking, 1) << "the rival keeps level, but lets a leader lead";
    EXPECT_EQ(Server.Player().AmountOf(kMedal), medals + 300);

    Server.Advance(TimeSpan::Days(14));
    Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = GameServer::ProtocolHash()}));
    EXPECT_EQ(giftsForTheFirst(), 1) << "none after a season without a visit";
}

TEST_F(ArenaRules, TheRankingComesInPages) {
    const Ref<M2C_PVPRankingLoad> first = Server.Ask(New<C2M_PVPRankingLoad>({.SetId = kDuel}));
    const auto held = static_cast<int32_t>(first->RankingDatas.Count());
    const Ref<M2C_PVPRankingLoad> second = Server.Ask(New<C2M_PVPRankingLoad>({.SetId = kDuel, .LoadRank = held - 1}));
    EXPECT_EQ(first->RankingDatas.First()->Rank, 1);
    EXPECT_EQ(second->RankingDatas.First()->Rank, held + 1);
    EXPECT_GE(first->RankingDatas.Last()->Score, second->RankingDatas.First()->Score);
    EXPECT_EQ(first->SelfData->Rank, Open()->NowRank);
}

TEST_F(ArenaRules, TheRankingShowsThePlayersDefense) {
    for (const auto& [setId, waves] : {std::pair(kDuel, 1), {kRelay, 3}}) {
        SetTeam(setId, PVPTeamData::DefTeam, waves);
        Open(setId);
        SetScore(9'000, setId);
        const Ref<PVPRankingData> own = Server.Ask(New<C2M_PVPRankingLoad>({.SetId = setId}))->RankingDatas.First();
        ASSERT_EQ(own->AccountId, Server.Player().Id());
        ASSERT_EQ(own->TeamHeros.Count(), waves * 5u);
        for (uint32_t i = 0; i < own->TeamHeros.Count(); ++i)
            EXPECT_EQ(own->TeamHeros[i]->Hero->UniqueId, Server.Player().Heroes()[i]->UniqueId);
    }
}
