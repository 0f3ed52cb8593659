#include "libs/utilities/GuidExtensions.h"
#include "protocol/Battles.h"
#include "protocol/Gifts.h"
#include "protocol/Guilds.h"
#include "protocol/MonthlyActivities.h"
#include "rules/account/CharacterProcess.h"
#include "rules/account/FatigueProcess.h"
#include "rules/equips/EquipRows.h"
#include "rules/purchases/VIPProcess.h"
#include "server/GameServer.h"
#include "server/rules/Login.h"
#include "server/rules/Stages.h"

#include <gtest/gtest.h>

namespace server {
namespace {

// Rows of the sample world.
constexpr uint32_t kMoney = 101, kPoints = 102, kInvitation = 112, kRiceBall = 201, kDiary = 211, kBadge = 270;
constexpr uint32_t kGiftBox = 501, kSupplies = 502, kHeroTicket = 503, kSword = 30101, kOwnedHero = 10001, kOwnedHeroFragment = 11001,
                   kOtherHero = 10021;
constexpr uint32_t kDailySpendAP = 1003, kEarnMoney = 4052;
constexpr auto kTooLittle = M2C_AddAP::ResultType::Amount_Not_Enough;

class NewPlayer : public testing::Test {
protected:
    Player player {MakeSample(Sample::New), SampleTables(), kSampleTime};

    template <class TReply>
    Ref<TReply> Complete(Ref<TReply> reply = New<TReply>()) {
        Untold.Clear();
        for (const Ref<ProtocolBase>& message : CompleteReply(reply, player)) Untold.Add(&message.Type());
        return reply;
    }
    Array<const TypeInfo*> Untold;  // what had no place in the reply

    /// Makes all that was done so far belong to earlier requests.
    void Settle() {
        static_cast<Records&>(player) = Records(player);
        player.Shown.Clear();
    }
    uint32_t ShownOf(uint32_t id) {
        Ref<ShowGetResult> shown = Find(player.Shown, &ShowGetResult::ShowId, id);
        return shown ? shown->ShowAmount : 0;
    }
    int32_t CountOf(uint32_t questId) { return player.Quest(*player.Tables.Quest.Find(questId))->FinCount; }
};

TEST_F(NewPlayer, AnIdTellsWhenItWasGiven) {
    const Guid first = player.NewId();
    EXPECT_NE(first, player.NewId());
    EXPECT_EQ(GetUtcDateTime(first), player.Now);
}

TEST_F(NewPlayer, HeroesLearnAtTheLoginWhatTheTablesHaveAdded) {
    HeroData& hero = *player.Heroes().First();
    const size_t skills = hero.Skills.Count();
    const uint32_t added = hero.Skills.Last()->SkillId;
    hero.Skills.RemoveAt(skills - 1);
    Arrive(player);
    ASSERT_EQ(hero.Skills.Count(), skills);
    EXPECT_EQ(hero.Skills.Last()->SkillId, added);
    EXPECT_FALSE(hero.Skills.Last()->UniqueId.IsEmpty());
}

TEST_F(NewPlayer, TheFurthestStageStaysWhenAnEarlierOneIsAdded) {
    for (uint32_t stage : {10108, 10201, 10107}) RecordWin(player, *player.Tables.Stage.Find(stage), 3);
    EXPECT_EQ(player.Account()->MainStage, 10201u);
}

TEST_F(NewPlayer, APassRisesAtTheLoginWhenTheTablesAskForLess) {
    auto pass = New<MonthlyActivityClient>();
    pass->SettingId = 1;
    pass->Level = 7;
    pass->Activity = 650;
    player.Get<M2C_LoadMonthlyActivity>()->Datas = {pass};
    Arrive(player);
    EXPECT_EQ(std::tuple(pass->Level, pass->Activity), std::tuple(13u, 50u));
}

TEST_F(NewPlayer, WhatWasCompleteInAPassStaysSoWhenTheTablesAskForMore) {
    const auto count = [&](uint32_t quest) -> int32_t& { return player.Quest(*player.Tables.Quest.Find(quest))->FinCount; };
    constexpr uint32_t kMonsters = 5041, kTrips = 5042;
    count(kMonsters) = 50;
    count(kTrips) = 9;
    Arrive(player);
    EXPECT_EQ(std::pair(count(kMonsters), count(kTrips)), std::pair(200, 9));
    count(kTrips) = 10;
    Arrive(player);
    EXPECT_EQ(count(kTrips), 10) << "no longer enough";
}

TEST_F(NewPlayer, PaysFreePointsFirstAndNoMoreThanItHas) {
    player.Coins().FreePoint = 30;
    player.GrantChargePoints(80);
    EXPECT_THROW(player.PayPoints(111, kTooLittle), Refusal);
    EXPECT_THROW(player.PayChargePoints(81, kTooLittle), Refusal);
    player.PayItem(kPoints, 100, kTooLittle);
    EXPECT_EQ(std::pair(player.Coins().FreePoint, player.ChargePoints()), std::pair(0u, 10u));
    player.Now = player.Now.AddDays(181);
    EXPECT_EQ(player.ChargePoints(), 0u);
    for (uint32_t item : {kMoney, kRiceBall}) {
        EXPECT_THROW(player.PayItem(item, player.AmountOf(item) + 1, kTooLittle), Refusal);
        EXPECT_THROW(player.PayItem(item, uint64_t {1} << 32, kTooLittle), Refusal);
    }
    EXPECT_THROW(player.PayAP(-1, kTooLittle), Refusal);
}

TEST_F(NewPlayer, KeepsThePointOfStaminaThatIsOnItsWay) {
    const int32_t full = player.MaxAP();
    auto after = [&](int minutes) {
        player.Now = player.Now.AddMinutes(minutes);
        return player.AP();
    };
    player.PayAP(10, kTooLittle);
    EXPECT_EQ(after(4), full - 10);
    player.PayAP(5, kTooLittle);
    player.GrantAP(2);
    EXPECT_EQ(after(1), full - 12);
    player.GrantAP(20);
    EXPECT_EQ(after(60), full + 8);
    player.PayAP(9, kTooLittle);
    EXPECT_EQ(after(4), full - 1);
    EXPECT_EQ(after(1), full);
    EXPECT_THROW(player.PayAP(full + 1, kTooLittle), Refusal);
    player.GrantAP(std::numeric_limits<int32_t>::max());
    EXPECT_EQ(player.AP(), player.Parameter<int32_t>(ParameterDefine::Get_AP_Limit));
    const int32_t bp = player.BP();
    player.PayBP(2, kTooLittle);
    player.GrantBP(1);
    EXPECT_EQ(player.BP(), bp - 1);
}

TEST_F(NewPlayer, GetsAFullPoolWithEachLevel) {
    player.SetAP(7);
    player.GrantExp(59);
    EXPECT_EQ(std::pair(player.Account()->Level, player.AP()), std::pair(1, 7));
    player.GrantExp(3);
    EXPECT_EQ(std::tuple(player.Account()->Level, player.Account()->Exp, player.AP()), std::tuple(2, 2, 7 + player.MaxAP()));

    player.SetAP(0);
    player.GrantExp(CharacterProcess::GetNextLevelExp(player.Tables, 2) + CharacterProcess::GetNextLevelExp(player.Tables, 3));
    EXPECT_EQ(player.Account()->Level, 4);
    EXPECT_EQ(player.AP(), FatigueProcess::GetMaxAP(player.Tables, 3, {}) + FatigueProcess::GetMaxAP(player.Tables, 4, {}));
}

TEST_F(NewPlayer, OpensTreasuresExceptThoseToSelectFrom) {
    const uint32_t money = player.Coins().Money;
    player.GrantItem(kSupplies, 2, BoxKind::Gold);
    player.GrantItem(kHeroTicket, 1);
    EXPECT_EQ(player.Coins().Money, money + 40'000);
    EXPECT_EQ(std::tuple(ShownOf(kMoney), ShownOf(kDiary), ShownOf(kSupplies)), std::tuple(40'000u, 40u, 0u));
    EXPECT_EQ(player.Shown[0]->Box, BoxKind::Gold);
    EXPECT_EQ(std::pair(player.AmountOf(kSupplies), player.AmountOf(kHeroTicket)), std::pair(0u, 1u));
    EXPECT_THROW(player.GrantItem(999'999, 1), KeyNotFound);
}

TEST(Treasures, FollowTheirWeightsAndTheSeed) {
    auto open = [](int seed) {
        GameServer server({.Seed = seed});
        server.Change([](Player& player) { player.GrantItem(kGiftBox, 500); });
        return std::pair(server.Player().Coins().Money - 10'000, server.Player().AmountOf(kInvitation));
    };
    const auto [money, invitations] = open(5);
    EXPECT_NEAR(money / 3000, 200, 40);
    EXPECT_LT(invitations, 20u);
    EXPECT_EQ(open(5), std::pair(money, invitations));
    EXPECT_NE(open(6).first, money);
}

TEST_F(NewPlayer, TurnsASecondCopyOfAHeroIntoItems) {
    EXPECT_TRUE(player.GrantHero(kOtherHero)->IsNew);
    EXPECT_FALSE(player.Hero(kOtherHero)->Skills.IsEmpty());
    const auto second = player.GrantHero(kOwnedHero);
    EXPECT_FALSE(second->IsNew);
    EXPECT_EQ(std::pair(player.AmountOf(kBadge), player.AmountOf(kOwnedHeroFragment)), std::pair(5u, second->FragmentsAmount));
    player.Hero(kOwnedHero)->RankLevel = 10;
    const auto atMaxRank = player.GrantHero(kOwnedHero);
    EXPECT_EQ(std::pair(atMaxRank->FragmentsTransItemAmount, atMaxRank->FragmentsAmount), std::pair(10u, 0u));
    EXPECT_EQ(std::pair(player.AmountOf(kBadge), player.AmountOf(kOwnedHeroFragment)), std::pair(20u, second->FragmentsAmount));
    EXPECT_EQ(player.Heroes().Count(), 6u);
}

TEST_F(NewPlayer, SellsOrSendsEquipmentThatItCannotKeep) {
    const uint32_t limit = player.Parameter(ParameterDefine::Equip_MaxGetAmount), money = player.Coins().Money;
    player.Grant(ArticleType::Equip, kSword, limit - player.Equips().Count() + 1);
    EXPECT_EQ(player.Equips().Count(), limit);
    EXPECT_TRUE(player.Shown.Last()->InGiftBox);
    EXPECT_EQ(player.Get<M2C_LoadGiftBoxs>()->Datas.Count(), 3u);

    player.Extension().AutoEquipSellRare = EquipRare::N;
    player.Extension().AutoEquipSellKind = EquipKind::Sword;
    EXPECT_FALSE(player.GrantEquip(kSword + 1)->AutoSell);
    EXPECT_TRUE(player.GrantEquip(kSword)->AutoSell);
    EXPECT_EQ(player.Coins().Money, money + player.Tables.Equip.Find(kSword)->SellGetMoneyAmount);
    EXPECT_TRUE(player.Shown.Last()->GetByAutoSell);
}

TEST_F(NewPlayer, CountsAQuestToItsEndAndAnewAfterTheReset) {
    player.GrantAP(200);
    player.PayAP(100, kTooLittle);
    EXPECT_EQ(CountOf(kDailySpendAP), 60);
    player.Quest(*player.Tables.Quest.Find(kDailySpendAP))->IsGetAward = true;
    Settle();
    player.PayAP(1, kTooLittle);
    EXPECT_FALSE(Find(Complete<M2C_AddAP>()->CreateItemUpdateData->UpdateQuest->UpdateDatas, &QuestData::QuestId, kDailySpendAP));
    player.Now = player.Now.AddDays(1);
    player.PayAP(5, kTooLittle);
    EXPECT_EQ(CountOf(kDailySpendAP), 5);
    EXPECT_FALSE(player.Quest(*player.Tables.Quest.Find(kDailySpendAP))->IsGetAward);
}

TEST_F(NewPlayer, GetsInAReplyOnlyWhatChanged) {
    const Guid piece = player.Equips()[0]->UniqueId, spent = player.Equips()[1]->UniqueId;
    player.Equip(piece)->Level = 9;
    player.TakeEquip(spent, kTooLittle);
    player.PayItem(kRiceBall, player.AmountOf(kRiceBall), kTooLittle);
    player.GrantMoney(5);
    player.Heroes();
    const auto reply = Complete<M2C_EquipStrengthen>();
    EXPECT_EQ(std::pair(reply->OldEquip->Level, reply->UpdateEquip->Level), std::pair(1, 9));
    EXPECT_EQ(reply->RemoveEquipIds, Array {spent});
    const CreateItemUpdateData& delta = *reply->CreateItemUpdateData;
    EXPECT_EQ(delta.UpdateCoinData->Money, 10'005u);
    ASSERT_EQ(delta.UpdateItems.Count(), 1u);
    EXPECT_EQ(std::pair(delta.UpdateItems[0]->ItemId, delta.UpdateItems[0]->Amount), std::pair(kRiceBall, 0u));
    EXPECT_TRUE(delta.UpdateHeros.IsEmpty());
    EXPECT_TRUE(Find(reply->UpdateQuest->UpdateDatas, &QuestData::QuestId, kEarnMoney));
    EXPECT_FALSE(delta.UpdateQuest);
    EXPECT_TRUE(Untold.IsEmpty());
    // The sample that all tests share is as it was.
    EXPECT_EQ(MakeSample(Sample::New).Get<M2C_LoadEquip>()->Datas[0]->Level, 1);
}

TEST_F(NewPlayer, GetsMessagesForWhatAReplyCannotCarry) {
    player.GrantSticker(4);
    player.GrantGuildTitle(1);
    player.GrantAchievement(3101);
    player.GrantHero(kOtherHero);
    const auto gifts = Complete<M2C_GetAllGift>();
    EXPECT_EQ(std::tuple(gifts->UpdateStickers.Count(), gifts->DrawResults.Count(), gifts->ShowResult.Count()), std::tuple(1u, 1u, 3u));
    EXPECT_TRUE(gifts->CreateItemUpdateData->UpdateQuest->UpdateDatas[0]->IsGetAward);
    EXPECT_EQ(Untold, Array {&TypeOf<M2C_LoadDesignation>()});
    Complete<M2C_GetSetAward>();
    EXPECT_EQ(Untold, (Array {&TypeOf<M2C_LoadGuild>(), &TypeOf<M2C_LoadDesignation>()}));
}

TEST(Replies, CarryARefusalInTheFieldOfItsType) {
    auto refuse = [](Refusal why) { return MakeRefusal(TypeOf<C2M_StageStoryRead>(), why).As<M2C_StageStoryRead>(); };
    EXPECT_EQ(refuse(CreateBattleResultType::Stage_Close)->CreateResult, CreateBattleResultType::Stage_Close);
    EXPECT_EQ(refuse(M2C_StageStoryRead::ResultType::StageIsRead)->CreateResult, CreateBattleResultType::Success);
    EXPECT_THROW(refuse(kTooLittle), TypeMismatch);
}

}  // namespace
}  // namespace server
