#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "protocol/records/Login.h"
#include "rules/account/CharacterProcess.h"
#include "rules/account/CoinProcess.h"
#include "rules/account/FatigueProcess.h"
#include "rules/battle/BattleModel.h"
#include "rules/draw/DrawCardProcess.h"
#include "rules/events/ActivityAdd.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "rules/items/ItemRows.h"
#include "rules/purchases/IAPProcess.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/pvp/PVPProcess.h"
#include "rules/quests/QuestProcess.h"
#include "rules/shops/ShopProcess.h"
#include "rules/stages/StageProcess.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/SettingLoader.h"

#include <gtest/gtest.h>

// A player's first month in the sample world on the rules alone. The player looks in twice a day, spends all stamina on the story and
// everything else on the heroes, and joins a guild in time for its war.

namespace game {
namespace {

constexpr TimeSpan kReset = TimeSpan::Hours(5);

// What the player uses of the sample world.
constexpr uint32_t kMoney = 101, kCrystals = 102, kDiaries = 211;
constexpr uint32_t kFirstStage = 10101;
constexpr uint32_t kFirstPool = 1, kPool = 1001;
constexpr uint32_t kDiaryOffer = 1101;
constexpr uint32_t kMonthCard = 201;
constexpr uint32_t kGuildWar = 1;
constexpr uint32_t kDailyQuests[] {1001, 1002, 1003};

/// Of the days of the month, from 1. The hours are those of the game.
DateTime At(int day, double hour) {
    return Settings::GameToUtc(DateTime(2024, 6, 3).AddDays(day - 1).AddHours(hour));
}

/// Something that was done so often, with the time of the last.
struct Count {
    uint32_t Amount = 0;
    DateTime Time;
};

class Player {
public:
    Player(const GameSettingContext& settings, DateTime now) : _settings(settings), _staminaFull(now) {}

    LevelExp Level {1, 0};
    std::map<uint32_t, uint32_t> Items;
    Array<Ref<HeroData>> Heroes;
    Row<StageSetting> Won;  // the last stage of the story that is won
    DrawTimesOfSets Draws {};
    DateTime MonthCardStart;
    ActivityAddStageAdd Bonuses;
    GuildMemberData Member;
    int64_t GuildWarDamage = 0;

    void PlayStory(DateTime now);
    void TakeStaminaGifts(DateTime now);
    void TakeQuestRewards(DateTime now);
    void Strengthen(DateTime now);
    void Draw(DateTime now, uint32_t pool, int32_t set);
    void FightForTheGuild(DateTime now);

    int32_t MaxStamina(DateTime now) const;
    int64_t Power() const { return HeroProcess::CalTotalBattlePower(_settings, Team()); }

private:
    const GameSettingContext& _settings;
    DateTime _staminaFull;
    Count _staminaGifts;
    std::map<uint32_t, Count> _bought, _quests;

    Array<Ref<HeroData>> Team() const;
    BattleEndReslutData Fight(BattleKind kind, uint32_t parameter1, uint32_t parameter2, uint32_t monsterGroup);
    bool SpendStamina(DateTime now, int32_t amount);
    void Take(const BattleEndReslutData& rewards, bool isFirst);
    bool Buy(DateTime now, uint32_t id);
    bool CanGrow(HeroData& hero, const HeroStrengthenAddCal& growth, DateTime now);
};

int32_t Player::MaxStamina(DateTime now) const {
    VIPPeriodAdd benefits;
    Row<IAPSetting> card = IAPProcess::GetIAPSetting(_settings, kMonthCard, ClientLoginPlatform::Test_Normal);
    if (MonthCardStart.Ticks && VIPProcess::CalcHaveFunc(_settings, now, MonthCardStart, card->VIPEffectDay(), 0, false)) {
        for (Row<VIPSetting> benefit : _settings.VIP) {
            if (benefit->GroupId == card->VIPGroupId()) benefits += *benefit;
        }
    }
    return FatigueProcess::GetMaxAP(_settings, Level.Level, benefits);
}

/// The five strongest.
Array<Ref<HeroData>> Player::Team() const {
    Array<Ref<HeroData>> team = Heroes;
    std::ranges::sort(team, std::greater(), [&](const Ref<HeroData>& hero) { return HeroProcess::CalTotalBattlePower(_settings, {hero}); });
    team.Resize(std::min<uint32_t>(team.Count(), BattleModel::HeroActionUnitLength));
    return team;
}

BattleEndReslutData Player::Fight(BattleKind kind, uint32_t parameter1, uint32_t parameter2, uint32_t monsterGroup) {
    auto wave = New<HeroWave>();
    for (const Ref<HeroData>& hero : Team()) {
        wave->Heros.Add(New<CreateBattleHero>({.Hero = hero, .Position = static_cast<uint8_t>(wave->Heros.Count())}));
    }
    BattleModel battle(_settings, New<CreateBattleData>({.Seed = 1,
                                                         .Kind = kind,
                                                         .Parameter1 = parameter1,
                                                         .Parameter2 = parameter2,
                                                         .HeroWaves = {wave},
                                                         .MonsterWaves = MonsterWave::GenerateMonsterWave(_settings, monsterGroup)}));
    battle.SimulateBattle();
    if (kind == BattleKind::GuildWar) GuildWarDamage += battle.DamageBattleScore();
    return battle.GetBattleEndReslutData(Bonuses);
}

bool Player::SpendStamina(DateTime now, int32_t amount) {
    if (FatigueProcess::GetNowAP(_settings, now, _staminaFull, 0, MaxStamina(now)) < amount) return false;
    _staminaFull = std::max(_staminaFull, now).AddMinutes(amount * FatigueProcess::NeedTimePerRecoverOneAP(_settings));
    GuildWarToday today = GuildProcess::GetNowTodayWar(now, Member, kReset);
    Member.TodayWarTimes = today.Times;
    Member.TodayCostAP = today.CostAP + static_cast<uint32_t>(amount);
    Member.TodayWarUpdateTime = now;
    return true;
}

void Player::Take(const BattleEndReslutData& rewards, bool isFirst) {
    Items[kMoney] += rewards.AddMoney;
    for (const Ref<BaseItem>& item : rewards.GetOrganizeItems(isFirst, 0).Items()) Items[item->ItemId] += item->Amount;
    Level = AddExp(_settings, &ExpSetting::PlayerExp, rewards.PlayerExp, GetIntParameter(_settings, ParameterDefine::Player_Max_Level, 0), Level);
}

/// Goes on with the story as far as it can be won, and then plays the last stage again and again.
void Player::PlayStory(DateTime now) {
    for (bool goesOn = true;;) {
        Row<StageSetting> stage = _settings.Stage.Find(!Won ? kFirstStage : goesOn && Won->NextStage ? Won->NextStage : Won->Id);
        Row<StageAreaSetting> area = _settings.StageArea.Find(stage->AreaStage);
        ASSERT_EQ(StageProcess::StageAreaCheck(*area, now, 0, 1, 0, 0, 0, kReset), CreateBattleResultType::Success);
        ASSERT_EQ(StageProcess::StageCheck(*stage, now, 1, 0, 1), CreateBattleResultType::Success);
        if (!SpendStamina(now, Bonuses.GetCostAp(stage->CostAP, area))) return;
        if (stage == Won) {
            Take(GetSkipBattleRewards(_settings, {{stage, 0}}, Bonuses, 1), false);
            continue;
        }
        BattleEndReslutData end = Fight(BattleKind::Normal, stage->Id, 0, stage->MonsterGroup);
        goesOn = end.Result == M2C_BattleEnd::ResultType::Win;
        if (!goesOn) continue;
        Take(end, true);
        Won = stage;
    }
}

void Player::TakeStaminaGifts(DateTime now) {
    const auto gifts = FromJson<PlayerGetAPCollection>(_settings.GetEnvironment(EnvironmentVariableDefine::PlayerGetAPId)).GetPlayerGetAP(now);
    int32_t index = 0;
    for (const PlayerGetAPData& gift : gifts->getApDatas) {
        auto flag = static_cast<int32_t>(_staminaGifts.Amount);
        ++index;
        if (CharacterProcess::CanGetAp(flag, _staminaGifts.Time, now, kReset, gift, index) != M2C_GetDailyAP::ResultType::Success) continue;
        flag = CharacterProcess::GetAPFlag(flag, _staminaGifts.Time, now, kReset) | 1 << (index - 1);
        _staminaGifts = {static_cast<uint32_t>(flag), now};
        _staminaFull = _staminaFull.AddMinutes(-gift.GetAp * FatigueProcess::NeedTimePerRecoverOneAP(_settings));
    }
}

void Player::TakeQuestRewards(DateTime now) {
    for (uint32_t id : kDailyQuests) {
        Row<QuestSetting> quest = _settings.Quest.Find(id);
        Count& taken = _quests[id];
        if (QuestProcess::QuestCheckIsGetAward(quest, taken.Amount, taken.Time, now, kReset)) continue;
        taken = {1, now};
        for (const QuestGetItem& item : quest->QuestGetItems) Items[item.ItemId] += item.Amount;
    }
}

/// False when the offer is used up or too dear.
bool Player::Buy(DateTime now, uint32_t id) {
    Row<ShopSetting> offer = _settings.Shop.Find(id);
    Count& bought = _bought[id];
    if (!ShopProcess::GetCanBuyAmount(offer, bought.Amount, bought.Time, now, 1, kReset)) return false;
    uint32_t& purse = Items[offer->CoinType == CoinType::Money ? kMoney : kCrystals];
    if (purse < offer->Price) return false;
    purse -= offer->Price;
    bought = {ShopProcess::GetBuyAmount(offer, bought.Amount, bought.Time, now, kReset) + 1, now};
    if (offer->Effect == ShopEffect::GiveItem) Items[offer->Parameter1] += offer->Parameter2;
    return true;
}

/// Gives the diaries to whoever in the team is the weakest, and breaks through where the level ends.
void Player::Strengthen(DateTime now) {
    const HeroStrengthenAddCal growth(Bonuses, _settings, 0, {});
    while (Buy(now, kDiaryOffer)) {}
    for (uint32_t& diaries = Items[kDiaries];;) {
        Array<Ref<HeroData>> team = Team();
        team.RemoveIf([&](const Ref<HeroData>& hero) { return !CanGrow(*hero, growth, now); });
        if (team.IsEmpty() || diaries == 0) return;
        HeroData& hero = **std::ranges::min_element(team, {}, &HeroData::Level);
        --diaries;
        int64_t exp = growth.GetGrowSpValue(HeroGrowSpType::Lv, now, hero.HeroId, _settings.Item.Find(kDiaries)->Parameter1);
        int32_t maxLevel = HeroProcess::HeroMaxLevel(_settings, hero.HeroId, hero.BreakthroughLevel);
        auto [level, rest] = HeroProcess::HeroAddExp(false, _settings, exp, maxLevel, {hero.Level, hero.Exp});
        hero.Level = level;
        hero.Exp = rest;
    }
}

/// At the end of its levels the hero breaks through, as soon as the materials are there.
bool Player::CanGrow(HeroData& hero, const HeroStrengthenAddCal& growth, DateTime now) {
    if (hero.Level < HeroProcess::HeroMaxLevel(_settings, hero.HeroId, hero.BreakthroughLevel)) return true;
    auto steps = _settings.HeroBreakthroughMaterial.Find(hero.HeroId);
    auto next = std::ranges::find_if(steps, [&](auto step) { return step->BreakthrougLevel == hero.BreakthroughLevel + 1; });
    if (next == steps.end()) return false;
    Row<HeroBreakthroughMaterialSetting> step = *next;
    uint32_t money = growth.GetGrowSpBreakthroughValue(now, hero.HeroId, step->Money);
    bool isThere = Items[kMoney] >= money;
    for (const auto& item : step->MaterialItems) isThere &= Items[item.ItemId] >= item.Amount;
    if (!isThere) return false;
    Items[kMoney] -= money;
    for (const auto& item : step->MaterialItems) Items[item.ItemId] -= item.Amount;
    ++hero.BreakthroughLevel;
    return true;
}

void Player::Draw(DateTime now, uint32_t id, int32_t setId) {
    Row<DrawCardSetting> pool = _settings.DrawCard.Find(id);
    const DrawSet& set = *std::ranges::find(pool->DrawSets, setId, &DrawSet::DrawSetId);
    while (Buy(now, set.Draw_Cost_Type_Id)) {
        for (uint32_t card = 0; card < set.Draw_Amount; ++card) {
            bool isGuaranteed = card < set.Draw_Guarantee_Amount;
            auto treasures = _settings.Treasures.Find(isGuaranteed ? set.Draw_Guarantee_Treasure_Id : set.Draw_Treasure_Id);
            Array<int> weights;
            for (Row<TreasureSetting> treasure : treasures) weights.Add(treasure->Weights);
            Row<HeroSetting> drawn = _settings.Hero.Find(treasures[Probability::CumulativeDistribution(weights)]->ArticleId);
            if (std::ranges::any_of(Heroes, [&](const Ref<HeroData>& hero) { return hero->HeroId == drawn->Id; })) continue;
            Heroes.Add(PVPProcess::CreateHero(drawn, 1));
            Heroes.Last()->RankLevel = Heroes.Last()->FavorabilityLevel = 1;
        }
        if (id != kPool) continue;
        DrawSteps steps = DrawCardProcess::GetDrawSteps(_settings, *pool, DrawCardProcess::GetDrawTimes(*pool, Draws));
        ++Draws[setId - 1];
        const uint32_t cards = DrawCardProcess::GetDrawTimes(*pool, Draws);
        for (Row<DrawExtraItemSetting> step : steps.Steps) {
            if (steps.IsReached(*step) || cards < steps.LapStart + step->DrawTimes) continue;
            for (const ExtraItem& item : step->ExtraItems) Items[item.ItemId] += item.ItemAmount;
        }
    }
}

/// Each hero fights once a day, and each attack has to be earned with stamina.
void Player::FightForTheGuild(DateTime now) {
    if (!_settings.GuildWars.Find(kGuildWar)->IsOpenTime(now)) return;
    GuildWarToday today = GuildProcess::GetNowTodayWar(now, Member, kReset);
    if (today.Times >= GuildProcess::GetWarTimesMax(_settings, today.CostAP)) return;
    Fight(BattleKind::GuildWar, kGuildWar, 1, _settings.Stage.Find(_settings.GuildWarBosses.Find({kGuildWar, 1})->StageId)->MonsterGroup);
    Member.TodayWarTimes = today.Times + 1;
}

TEST(FirstMonth, GoesAsAPlayerWouldSeeIt) {
    GameSettingContext settings;
    ASSERT_TRUE(SettingLoader::LoadGameSetting(settings, "content/Assets/Resources/setting/tw", {}));
    dynamic_cast<MersenneTwister&>(Probability::R()) = MersenneTwister(1);

    Player player(settings, At(1, 10));
    for (int day = 1; day <= 30; ++day) {
        for (double hour : {10, 20}) {
            DateTime now = At(day, hour);
            player.Draw(now, kFirstPool, 1);
            player.PlayStory(now);
            player.TakeStaminaGifts(now);
            player.PlayStory(now);
            player.TakeQuestRewards(now);
            player.Draw(now, kPool, 2);
            player.Strengthen(now);
            player.FightForTheGuild(now);
        }
        std::cout << Format("day {0}: level {1}, stamina {2}, story {3}, heroes {4}, power {5}, money {6}, crystals {7}, diaries {8}, guild {9}\n", day, player.Level.Level,
                            player.MaxStamina(At(day, 20)), player.Won ? player.Won->Id : 0, player.Heroes.Count(), player.Power(),
                            player.Items[kMoney], player.Items[kCrystals], player.Items[kDiaries], player.GuildWarDamage);
    }
}

}  // namespace
}  // namespace game
