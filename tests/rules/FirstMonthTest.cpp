/*
 * Plays a simulated June with the rule classes alone and checks that the typical player ends up
 * where the diary table expects. The test loads the settings once and runs PlayTheMonth for
 * fifteen seeds, and that calls Player::LookIn at 10 and 20 o'clock of each day. Within a visit,
 * fights, gifts and quests fill Items, and draws, purchases and strengthening empty it again.
 * Stamina is held as the moment at which it will be full, and daily limits as a count with its
 * time. The random generator is shared by the process and seeded anew for each player, so players
 * have to be played one after another.
 */
#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "protocol/records/Login.h"
#include "rules/account/CharacterProcess.h"
#include "rules/account/FatigueProcess.h"
#include "rules/account/LoginGiftRows.h"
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

// A player's first month in the sample world, on the rules alone. The player looks in twice a day and spends all stamina, first on the
// training grounds and then on the story, and everything else on heroes and diaries for them.

namespace game {
namespace {

// Passed to the rules that count per day, so that they agree on where a day ends. Both visits of a
// day lie between two resets and share its limits.
constexpr TimeSpan kReset = TimeSpan::Hours(5);

// What the player uses of the sample world.
constexpr uint32_t kStory = 10101, kTrainings[] {40101, 40201, 40301};  // each a chain of stages, by the first
// Strengthen uses up the diaries in the order given here. The offer is a row of the shop, the
// others are keys of Items.
constexpr uint32_t kMoney = 101, kCrystals = 102, kDiaries[] {211, 212, 213}, kDiaryOffer = 1101;
// Both pools are drawn from at each visit, but only draws from kPool are counted in Draws and earn
// extra items.
constexpr uint32_t kFirstPool = 1, kPool = 1001;
constexpr uint32_t kMonthCard = 201, kLoginGifts = 2;
constexpr uint32_t kDailyQuests[] {1001, 1002, 1003};
constexpr GuildWarBossIndex kBoss {1, 1};

/// A time of the game on a day of the month, which counts from 1.
DateTime At(int day, int hour) {
    // Day 15 at hour 5 is 1 June plus 14 days plus 5 hours, so 15 June 05:00 in game time,
    // returned as UTC.
    return Settings::GameToUtc(DateTime(2026, 6, 1) + TimeSpan::Days(day - 1) + TimeSpan::Hours(hour));
}

/// How often something was done, or which parts of it, and when last.
struct Done {
    // Means little without Time: the rules take both and decide whether a reset since then has
    // made the count void.
    uint32_t Count = 0;
    DateTime Time;
};

class Player {
public:
    // A full moment of now means that the player starts with all stamina.
    Player(const GameSettingContext& settings, DateTime now) : _settings(settings), _staminaFull(now) {}

    LevelExp Level {1, 0};
    // Counts are unsigned and a missing item reads as 0, so whoever subtracts has to compare
    // first, as Buy and Pay do.
    std::map<uint32_t, uint32_t> Items;
    std::map<uint32_t, Row<StageSetting>> Won;  // the last stage that is won of each chain
    // Holds a hero at most once, since Draw drops repeated ones.
    Array<Ref<HeroData>> Heroes;
    // Indexed by the way of drawing less one, so way 2 is counted at index 1.
    DrawTimesOfSets Draws {};
    // Zero ticks mean that there is no card, which Benefits tests first.
    DateTime MonthCard;         // since when
    // Set anew by PlayTheMonth before each visit, as it depends on the time.
    ActivityAddStageAdd Event;  // its bonuses
    // A joiner is not yet in the guild and cannot attack, though PayStamina already notes the
    // stamina spent.
    GuildMemberData Member {.MemberType = GuildMemberType::Joiner};
    int64_t GuildWarDamage = 0;

    void LookIn(DateTime now);

    int32_t MaxStamina(DateTime now) const;

private:
    // Only referred to, so the settings must outlive the player.
    const GameSettingContext& _settings;
    // The only record of stamina: paying moves this moment later, a gift moves it earlier, and
    // recovery needs no step of its own.
    DateTime _staminaFull;
    int32_t _fights = 0;
    // The count of _staminaGifts is a set of bits, one for each gift taken that day, and not a
    // number of gifts.
    Done _logins, _staminaGifts;
    // Keyed by stage area, shop offer and quest. Stages of one area therefore share their daily
    // plays.
    std::map<uint32_t, Done> _plays, _bought, _quests;

    Array<Row<VIPSetting>> Benefits(DateTime now) const;
    void TakeLoginGifts(DateTime now);
    void SpendStamina(DateTime now);
    void PlayOn(DateTime now, uint32_t firstStage);
    bool Play(DateTime now, Row<StageSetting> stage, bool isWon);
    void TakeStaminaGifts(DateTime now);
    void TakeQuestRewards(DateTime now);
    void Draw(DateTime now, uint32_t pool, int32_t way);
    void Strengthen(DateTime now);
    void BreakThrough(DateTime now, HeroData& hero, const HeroStrengthenAddCal& growth);
    void RaiseSkills(DateTime now, HeroData& hero, const HeroStrengthenAddCal& growth);
    void FightForTheGuild(DateTime now);

    /// The strongest heroes, apart from those who cannot fight.
    Array<Ref<HeroData>> Team(const Array<Guid>& without = {}) const;
    BattleModel Fight(const Array<Ref<HeroData>>& team, BattleKind kind, uint32_t parameter1, uint32_t parameter2, uint32_t monsters);
    bool PayStamina(DateTime now, int32_t amount);
    bool Buy(DateTime now, uint32_t offer);
    bool Pay(uint32_t money, const Array<uint32_t>& items, const Array<uint32_t>& amounts);
};

// The order matters. Rewards come before the draws they can pay for, draws before Strengthen so
// that new heroes can join the team, and the guild fight last so that it has the raised heroes and
// the stamina spent in this visit.
void Player::LookIn(DateTime now) {
    TakeLoginGifts(now);
    // On the first day this gives the player the heroes for the first stage; before it the team is
    // empty.
    Draw(now, kFirstPool, 1);
    // Stamina is spent before the gifts are taken, because PayStamina counts from now once the bar
    // is full and a surplus would be lost. The second round spends the gifts.
    SpendStamina(now);
    TakeStaminaGifts(now);
    SpendStamina(now);
    TakeQuestRewards(now);
    // Way 2 has the first claim on crystals and replacement items, and way 1 gets what is left.
    for (int32_t way : {2, 1}) Draw(now, kPool, way);
    Strengthen(now);
    FightForTheGuild(now);
}

/// Of the month card, while it lasts.
Array<Row<VIPSetting>> Player::Benefits(DateTime now) const {
    Array<Row<VIPSetting>> benefits;
    Row<IAPSetting> card = IAPProcess::GetIAPSetting(_settings, kMonthCard, ClientLoginPlatform::Test_Normal);
    if (!MonthCard.Ticks || !VIPProcess::CalcHaveFunc(_settings, now, MonthCard, card->VIPEffectDay(), 0, false)) return benefits;
    for (Row<VIPSetting> benefit : _settings.VIP) {
        if (benefit->GroupId == card->VIPGroupId()) benefits.Add(benefit);
    }
    return benefits;
}

// The benefits are added up first, so the limit rises as soon as the card is in force and falls
// back when it ends.
int32_t Player::MaxStamina(DateTime now) const {
    VIPPeriodAdd sum;
    for (Row<VIPSetting> benefit : Benefits(now)) sum += *benefit;
    return FatigueProcess::GetMaxAP(_settings, Level.Level, sum);
}

void Player::TakeLoginGifts(DateTime now) {
    // The evening visit of the same day stops here, so both the gifts and the card's crystals come
    // once a day.
    if (!HasReset(Period::Daily, _logins.Time, now, kReset)) return;
    // This count is never reset: it numbers the days with a login.
    _logins = {_logins.Count + 1, now};
    for (Row<LoginGiftSetting> gift : _settings.LoginGift.Find(kLoginGifts)) {
        // On the third login day only the rows with order 3 are given. Once the days have passed
        // the last order, nothing matches.
        if (std::cmp_equal(gift->GetOrder, _logins.Count)) Items[gift->ItemXid] += gift->Amount;
    }
    for (Row<VIPSetting> benefit : Benefits(now)) {
        if (benefit->ProcessType == VIPProcessType::每日) Items[kCrystals] += benefit->Article_FreePoint();
    }
}

bool Player::PayStamina(DateTime now, int32_t amount) {
    // Nothing is changed on failure, so callers can simply try until they are refused.
    if (FatigueProcess::GetNowAP(_settings, now, _staminaFull, 0, MaxStamina(now)) < amount) return false;
    // Starting from the later of the two keeps time that passed with a full bar from paying for
    // anything. If a point took 6 minutes, paying 10 from a full bar at 12:00 would set 13:00, and
    // 10 more would set 14:00.
    _staminaFull = std::max(_staminaFull, now).AddMinutes(amount * FatigueProcess::NeedTimePerRecoverOneAP(_settings));
    // Today's figures are read first and all written back with the new time. Stamping the time
    // alone would turn yesterday's attacks and heroes into today's.
    GuildWarToday today = GuildProcess::GetNowTodayWar(now, Member, kReset);
    Member.TodayWarTimes = today.Times;
    Member.TodayWarHero = today.Heros;
    Member.TodayCostAP = today.CostAP + static_cast<uint32_t>(amount);
    Member.TodayWarUpdateTime = now;
    return true;
}

void Player::TakeStaminaGifts(DateTime now) {
    auto gifts = FromJson<PlayerGetAPCollection>(_settings.GetEnvironment(EnvironmentVariableDefine::PlayerGetAPId)).GetPlayerGetAP(now);
    // Starts from the bits of earlier visits, which the rule drops once the day has changed.
    int32_t taken = CharacterProcess::GetAPFlag(static_cast<int32_t>(_staminaGifts.Count), _staminaGifts.Time, now, kReset);
    for (uint32_t i = 0; i < gifts->getApDatas.Count(); ++i) {
        const PlayerGetAPData& gift = gifts->getApDatas[i];
        // The rule numbers gifts from 1 but the bits start at 0: the third gift is asked for as 3
        // and marked with 1 << 2, which is 4.
        if (CharacterProcess::CanGetAp(taken, now, now, kReset, gift, i + 1) != M2C_GetDailyAP::ResultType::Success) continue;
        taken |= 1 << i;
        // The minus sign brings the full moment nearer by the time that the gift would have taken
        // to recover.
        _staminaFull = _staminaFull.AddMinutes(-gift.GetAp * FatigueProcess::NeedTimePerRecoverOneAP(_settings));
    }
    _staminaGifts = {static_cast<uint32_t>(taken), now};
}

void Player::TakeQuestRewards(DateTime now) {
    for (uint32_t id : kDailyQuests) {
        Row<QuestSetting> quest = _settings.Quest.Find(id);
        Done& taken = _quests[id];
        // Progress is not looked at here. The only question is whether the reward was already
        // taken since the last reset.
        if (QuestProcess::QuestCheckIsGetAward(quest, taken.Count, taken.Time, now, kReset)) continue;
        // A count of 1 stands for taken, and the time lets it lapse on the next day.
        taken = {1, now};
        for (const QuestGetItem& item : quest->QuestGetItems) Items[item.ItemId] += item.Amount;
    }
}

void Player::SpendStamina(DateTime now) {
    // Each training ground is played until the rules, the stamina or a defeat stop it, so the
    // story gets only what they leave.
    for (uint32_t training : kTrainings) PlayOn(now, training);
    PlayOn(now, kStory);
}

/// Goes on until a stage is lost and then repeats the one before, as long as it is allowed.
void Player::PlayOn(DateTime now, uint32_t firstStage) {
    // A reference into the map, null until the first win. Assigning to it below is what keeps the
    // progress for the next visit.
    Row<StageSetting>& won = Won[firstStage];
    // Without a win this is the first stage, otherwise the one after the last win, and at the end
    // of the chain the last stage itself.
    Row<StageSetting> stage = _settings.Stage.Find(!won ? firstStage : won->NextStage ? won->NextStage : won->Id);
    // The stage equals the last win only at the end of the chain, where it is then repeated
    // without a fight.
    while (Play(now, stage, stage == won)) {
        won = stage;
        if (stage->NextStage) stage = _settings.Stage.Find(stage->NextStage);
    }
    // A story costs nothing, and is not read again.
    const Row<StageSetting> again = won && won->CostAP == 0 ? _settings.Stage.Find(won->BeforeStage) : won;
    // Null when there is nothing to repeat, and then the loop does not start. Otherwise it ends
    // when the area's limit or the stamina is used up.
    while (again && Play(now, again, true)) {
    }
}

// Returns false when the area is closed or used up, when stamina is short or when the fight is
// lost. Stamina is paid before the fight, so a defeat costs it too, but it does not count as a
// play of the area.
bool Player::Play(DateTime now, Row<StageSetting> stage, bool isWon) {
    Row<StageAreaSetting> area = _settings.StageArea.Find(stage->AreaStage);
    Done& plays = _plays[area->Id];
    const uint32_t today = StageProcess::GetDailyRefreshTimes(plays.Count, plays.Time, now, kReset);
    if (StageProcess::StageAreaCheck(*area, now, today, 1, 0, 0, 0, kReset) != CreateBattleResultType::Success) return false;
    if (!PayStamina(now, Event.GetCostAp(stage->CostAP, area))) return false;

    BattleEndReslutData end;
    // A stage already won gives its rewards without a battle, which cannot be lost and leaves
    // _fights as it is.
    if (isWon) {
        end = GetSkipBattleRewards(_settings, {{stage, 0}}, Event, 1);
    } else {
        end = Fight(Team(), BattleKind::Normal, stage->Id, 0, stage->MonsterGroup).GetBattleEndReslutData(Event);
        if (end.Result != M2C_BattleEnd::ResultType::Win) return false;
    }
    // Counts on from today's plays and not from the stored count: after 3 plays yesterday, today
    // is 0 and 1 is stored.
    plays = {today + 1, now};
    Items[kMoney] += end.AddMoney;
    // The first argument is true for the first win of a stage, as only such a win comes from a
    // real fight here.
    for (const Ref<BaseItem>& item : end.GetOrganizeItems(!isWon, 0).Items()) Items[item->ItemId] += item->Amount;
    const int32_t maxLevel = GetIntParameter(_settings, ParameterDefine::Player_Max_Level, 0);
    Level = AddExp(_settings, &ExpSetting::PlayerExp, end.PlayerExp, maxLevel, Level);
    return true;
}

BattleModel Player::Fight(const Array<Ref<HeroData>>& team, BattleKind kind, uint32_t parameter1, uint32_t parameter2, uint32_t monsters) {
    auto wave = New<HeroWave>();
    for (const Ref<HeroData>& hero : team) {
        // The count is read before the hero is added, so positions run from 0 and the strongest
        // hero of Team stands at 0.
        wave->Heros.Add(New<CreateBattleHero>({.Hero = hero, .Position = static_cast<uint8_t>(wave->Heros.Count())}));
    }
    // The seed goes up with each fight: a stage lost in the morning is tried with another seed in
    // the evening, and a second run of the test repeats the same seeds.
    BattleModel battle(_settings, New<CreateBattleData>({.Seed = ++_fights,
                                                         .Kind = kind,
                                                         .Parameter1 = parameter1,
                                                         .Parameter2 = parameter2,
                                                         .HeroWaves = {wave},
                                                         .MonsterWaves = MonsterWave::GenerateMonsterWave(_settings, monsters)}));
    battle.SimulateBattle();
    return battle;
}

Array<Ref<HeroData>> Player::Team(const Array<Guid>& without) const {
    std::vector<std::pair<int64_t, Ref<HeroData>>> byPower;
    for (const Ref<HeroData>& hero : Heroes) {
        // Each hero is rated in a list of its own, as the rule returns the sum for a list.
        if (!without.Contains(hero->UniqueId)) byPower.emplace_back(HeroProcess::CalTotalBattlePower(_settings, {hero}), hero);
    }
    // Strongest first, by power alone. The sort is not stable, so heroes of equal power may come
    // in either order.
    std::ranges::sort(byPower, std::greater(), &std::pair<int64_t, Ref<HeroData>>::first);
    // With fewer heroes than places the team is just smaller, down to an empty one.
    auto team = byPower | std::views::values | std::views::take(BattleModel::HeroActionUnitLength);
    return {team.begin(), team.end()};
}

/// False when the offer is used up or too dear.
bool Player::Buy(DateTime now, uint32_t id) {
    Row<ShopSetting> offer = _settings.Shop.Find(id);
    Done& bought = _bought[id];
    // Asks for one piece and gets 0 when the limit of the period is reached.
    if (!ShopProcess::GetCanBuyAmount(offer, bought.Count, bought.Time, now, 1, kReset)) return false;
    // Any coin other than money is paid in crystals.
    uint32_t& purse = Items[offer->CoinType == CoinType::Money ? kMoney : kCrystals];
    if (purse < offer->Price) return false;
    purse -= offer->Price;
    // GetBuyAmount leaves out purchases from before the reset, so the new count belongs to the
    // current period.
    bought = {ShopProcess::GetBuyAmount(offer, bought.Count, bought.Time, now, kReset) + 1, now};
    // Other effects are left to the caller: Draw buys the draw here and then deals the cards
    // itself.
    if (offer->Effect == ShopEffect::GiveItem) Items[offer->Parameter1] += offer->Parameter2;
    return true;
}

void Player::Draw(DateTime now, uint32_t poolId, int32_t way) {
    Row<DrawCardSetting> pool = _settings.DrawCard.Find(poolId);
    // The pool must have a set for this way, because the result of the search is used unchecked.
    const DrawSet& set = *std::ranges::find(pool->DrawSets, way, &DrawSet::DrawSetId);
    // Each turn is one paid draw, by the shop offer if possible and otherwise by the replacement
    // item, if the set names one. Extra items won below can pay for a further turn.
    while (Buy(now, set.Draw_Cost_Type_Id) ||
           (set.Draw_Replace_Item_Id && Pay(0, {set.Draw_Replace_Item_Id}, {set.Draw_Replace_Item_Amount}))) {
        for (uint32_t card = 0; card < set.Draw_Amount; ++card) {
            // The first cards of a draw are the guaranteed ones: with 10 cards and 1 guaranteed,
            // card 0 comes from the better-known list of that guarantee and cards 1 to 9 from the
            // common one.
            bool isGuaranteed = card < set.Draw_Guarantee_Amount;
            auto treasures = _settings.Treasures.Find(isGuaranteed ? set.Draw_Guarantee_Treasure_Id : set.Draw_Treasure_Id);
            Array<int> weights;
            for (Row<TreasureSetting> treasure : treasures) weights.Add(treasure->Weights);
            // The weights were added in the order of the rows, so the drawn index fits both lists.
            uint32_t heroId = treasures[Probability::CumulativeDistribution(weights)]->ArticleId;
            // A hero the player already has is dropped without any compensation, so the number of
            // heroes grows more slowly than the draws.
            if (std::ranges::any_of(Heroes, [&](const Ref<HeroData>& hero) { return hero->HeroId == heroId; })) continue;
            Heroes.Add(HeroProcess::CreateHero(_settings.Hero.Find(heroId), 1));
        }
        if (poolId != kPool) continue;
        // Has to be read before the draw is counted, because IsReached must tell which steps
        // earlier draws had passed.
        DrawSteps steps = DrawCardProcess::GetDrawSteps(_settings, *pool, DrawCardProcess::GetDrawTimes(*pool, Draws));
        ++Draws[way - 1];
        uint32_t cards = DrawCardProcess::GetDrawTimes(*pool, Draws);
        for (Row<DrawExtraItemSetting> step : steps.Steps) {
            // Gives a step just once, in the draw that passes it. With a lap start of 100 and a
            // step at 20, that is the draw that lifts the total from 115 to 125.
            if (steps.IsReached(*step) || cards < steps.LapStart + step->DrawTimes) continue;
            for (const ExtraItem& item : step->ExtraItems) Items[item.ItemId] += item.ItemAmount;
        }
    }
}

/// Diaries go to whoever in the team has the lowest level and can still rise.
void Player::Strengthen(DateTime now) {
    // Takes in the event of this visit, but no campaign and no picked heroes.
    const HeroStrengthenAddCal growth(Event, _settings, 0, {});
    // Buys until the offer or the purse is exhausted, before skills and breakthroughs can claim
    // the money.
    while (Buy(now, kDiaryOffer)) {
    }
    Array<Ref<HeroData>> team = Team();
    for (const Ref<HeroData>& hero : team) RaiseSkills(now, *hero, growth);
    auto maxLevel = [&](const HeroData& hero) { return HeroProcess::HeroMaxLevel(_settings, hero.HeroId, hero.BreakthroughLevel); };
    for (uint32_t diary : kDiaries) {
        // Uses one diary at a time, so that the lowest level is looked for again after each. The
        // reference stays valid while Pay adds entries, since a map does not move its elements.
        for (uint32_t& left = Items[diary]; left; --left) {
            for (const Ref<HeroData>& hero : team) {
                // Only heroes at their cap need a breakthrough, which lifts the cap if it can be
                // paid.
                if (hero->Level == maxLevel(*hero)) BreakThrough(now, *hero, growth);
            }
            // Whoever is still at the cap could not pay or has no further step, and is out for the
            // rest of this visit.
            team.RemoveIf([&](const Ref<HeroData>& hero) { return hero->Level == maxLevel(*hero); });
            // The diaries that remain stay in Items for a later visit.
            if (team.IsEmpty()) return;
            // Among equal levels the first is taken, which is the stronger one by the order of
            // Team: of levels 7, 5 and 5 it is the second hero.
            HeroData& hero = **std::ranges::min_element(team, {}, &HeroData::Level);
            int64_t exp = growth.GetGrowSpValue(HeroGrowSpType::Lv, now, hero.HeroId, _settings.Item.Find(diary)->Parameter1);
            auto [level, rest] = HeroProcess::HeroAddExp(false, _settings, exp, maxLevel(hero), {hero.Level, hero.Exp});
            hero.Level = level;
            hero.Exp = rest;
        }
    }
}

/// False when something is missing.
bool Player::Pay(uint32_t money, const Array<uint32_t>& items, const Array<uint32_t>& amounts) {
    // Everything is checked before anything is taken, so a refusal leaves Items as it was. The two
    // arrays belong together by index.
    bool isThere = Items[kMoney] >= money;
    for (uint32_t i = 0; i < items.Count(); ++i) isThere &= Items[items[i]] >= amounts[i];
    if (!isThere) return false;
    Items[kMoney] -= money;
    for (uint32_t i = 0; i < items.Count(); ++i) Items[items[i]] -= amounts[i];
    return true;
}

void Player::BreakThrough(DateTime now, HeroData& hero, const HeroStrengthenAddCal& growth) {
    for (Row<HeroBreakthroughMaterialSetting> step : _settings.HeroBreakthroughMaterial.Find(hero.HeroId)) {
        // Only the very next step counts, and the return below ends the search whether or not it
        // was paid. Strengthen tells the outcome by the cap.
        if (step->BreakthrougLevel != hero.BreakthroughLevel + 1) continue;
        uint32_t money = growth.GetGrowSpBreakthroughValue(now, hero.HeroId, step->Money);
        if (Pay(money, step->Items, step->Amounts)) ++hero.BreakthroughLevel;
        return;
    }
}

void Player::RaiseSkills(DateTime now, HeroData& hero, const HeroStrengthenAddCal& growth) {
    for (const Ref<HeroSkill>& skill : hero.Skills) {
        for (Row<MaterialSetting> step : _settings.Materials.Find(_settings.Skill.Find(skill->SkillId)->MaterialGroupId)) {
            // The level is read again for each row, so rows in rising order can lift a skill
            // several levels in one call: after 4 is paid, the row for 5 fits. A step that cannot
            // be paid also holds back those above it.
            if (step->Level != skill->Level + 1 || step->BreakthrougLevel > hero.BreakthroughLevel) continue;
            uint32_t money = growth.GetGrowSpSkillValue(now, hero.HeroId, step->Money);
            if (Pay(money, step->Items, step->Amounts)) ++skill->Level;
        }
    }
}

/// Attacks are earned with stamina, and each hero fights once a day.
void Player::FightForTheGuild(DateTime now) {
    Row<GuildWarBossSetting> boss = _settings.GuildWarBosses.Find(kBoss);
    if (!GuildProcess::IsMemberInGuild(Member.MemberType) || !_settings.GuildWars.Find(kBoss.Id)->IsOpenTime(now)) return;
    for (;;) {
        // Read again in each turn, since the last fight has added an attack and its heroes.
        GuildWarToday today = GuildProcess::GetNowTodayWar(now, Member, kReset);
        Array<Ref<HeroData>> team = Team(today.Heros);
        // Ends the loop in any case, because each fight uses up an attack and the heroes of its
        // team.
        if (today.Times >= GuildProcess::GetWarTimesMax(_settings, today.CostAP) || team.IsEmpty()) return;
        uint32_t monsters = _settings.Stage.Find(boss->StageId)->MonsterGroup;
        // The damage counts whether or not the boss falls.
        GuildWarDamage += Fight(team, BattleKind::GuildWar, kBoss.Id, kBoss.SerialNo, monsters).DamageBattleScore();
        // Can be added to the stored figures directly: an attack needs stamina paid today, and
        // PayStamina has then already brought them up to this day.
        ++Member.TodayWarTimes;
        for (const Ref<HeroData>& hero : team) Member.TodayWarHero.Add(hero->UniqueId);
    }
}

/// Wide enough for the sample world to be tuned, too narrow for a rule that goes wrong.
struct Between {
    // Both ends belong to the range.
    int64_t Least, Most;
};

// The order here is also that of the columns of Usual and of the values that PlayTheMonth pushes,
// so a new measure has to go into all three.
constexpr std::string_view kMeasures[] {"Level", "Stamina", "Story", "Heroes", "Their highest level", "Draws", "Damage for the guild"};
/// What a player sees in the evening.
using Evening = std::array<int64_t, std::size(kMeasures)>;

struct DiaryPage {
    int Day;
    std::string_view News;
    std::array<Between, std::size(kMeasures)> Usual;  // of the player in the middle
};

// The days must rise, because PlayTheMonth only plays forward. Damage stays at 0 up to day 17, as
// the player joins the guild on day 22.
constexpr DiaryPage kDiary[] {
    {1, "The first ten draws are free.", {{{4, 7}, {66, 72}, {10105, 10208}, {6, 13}, {5, 10}, {0, 9}, {0, 0}}}},
    {7, "A week of training.", {{{10, 14}, {78, 86}, {10201, 10308}, {6, 16}, {11, 20}, {1, 19}, {0, 0}}}},
    {8, "The month card raises the stamina.", {{{10, 15}, {98, 108}, {10201, 10308}, {6, 16}, {11, 20}, {1, 19}, {0, 0}}}},
    {14, "Another week of training.", {{{14, 18}, {106, 114}, {10201, 10308}, {6, 20}, {15, 25}, {4, 29}, {0, 0}}}},
    {17, "For three days the story costs half.", {{{17, 22}, {112, 122}, {10201, 10308}, {6, 20}, {17, 28}, {5, 29}, {0, 0}}}},
    {22, "A guild at war takes the player in.", {{{18, 25}, {114, 128}, {10201, 10308}, {6, 22}, {19, 30}, {8, 39}, {4'000, 40'000}}}},
    {30, "The end of the month.", {{{21, 28}, {120, 134}, {10208, 10308}, {8, 24}, {21, 40}, {12, 59}, {40'000, 400'000}}}},
};

std::vector<Evening> PlayTheMonth(const GameSettingContext& settings, uint32_t seed) {
    // Replaces the state of the shared generator in place. The cast throws if another kind of
    // generator is set.
    dynamic_cast<MersenneTwister&>(Probability::R()) = MersenneTwister(seed);
    // Runs from the reset on day 15 to the reset on day 18, so it covers six visits and the page
    // of day 17 lies within it.
    const Array<Ref<ActivityAddData>> events {New<ActivityAddData>({.AddType = ActivityAddType::Stage_Ap_Cost_Ratio,
                                                                    .AddParameter1 = 0.5,
                                                                    .TargetType = ActivityAddTargetType::MainStageArea,
                                                                    .StartTime = At(15, 5),
                                                                    .EndTime = At(18, 5)})};
    Player player(settings, At(1, 10));
    std::vector<Evening> evenings;
    // Lives outside the loop so that each page goes on from the last: the page of day 7 plays days
    // 2 to 7.
    int day = 1;
    for (const DiaryPage& page : kDiary) {
        for (; day <= page.Day; ++day) {
            // Both changes are made before the morning visit, so that day already has their
            // effect.
            if (day == 8) player.MonthCard = At(day, 10);
            if (day == 22) player.Member.MemberType = GuildMemberType::Member;
            for (int hour : {10, 20}) {
                player.Event = ActivityAddProcess::GetActivityAddStageAdd(events, At(day, hour));
                player.LookIn(At(day, hour));
            }
        }
        // Needs at least one hero and one story win by the first page, as neither the largest
        // level nor the stage is checked for being there.
        evenings.push_back({player.Level.Level, player.MaxStamina(At(page.Day, 20)), player.Won[kStory]->Id, player.Heroes.Count(),
                            std::ranges::max(player.Heroes, {}, &HeroData::Level)->Level,
                            DrawCardProcess::GetDrawTimes(*settings.DrawCard.Find(kPool), player.Draws), player.GuildWarDamage});
    }
    return evenings;
}

/// One player's luck says little, and a new hero in the pool changes everybody's.
TEST(FirstMonth, GoesAsTheDiarySays) {
    // An odd number, so that one player stands in the middle with seven on either side.
    constexpr uint32_t kPlayers = 15;
    GameSettingContext settings;
    // The path is relative, so the test has to run from the directory that holds content. Without
    // settings nothing below could work, hence the assertion.
    ASSERT_TRUE(SettingLoader::LoadGameSetting(settings, "content/Assets/Resources/setting/tw", {}));
    std::vector<std::vector<Evening>> players;
    for (uint32_t seed = 1; seed <= kPlayers; ++seed) players.push_back(PlayTheMonth(settings, seed));
    for (size_t page = 0; page < std::size(kDiary); ++page) {
        for (size_t measure = 0; measure < std::size(kMeasures); ++measure) {
            std::vector<int64_t> seen;
            for (const auto& evenings : players) seen.push_back(evenings[page][measure]);
            std::ranges::sort(seen);
            const auto [least, most] = kDiary[page].Usual[measure];
            // Index 15 / 2 = 7 of the sorted values, the median, which a few very lucky or unlucky
            // players do not move.
            const int64_t middle = seen[kPlayers / 2];
            // Expects instead of asserting, so that one run reports each measure that is out of
            // range.
            EXPECT_TRUE(middle >= least && middle <= most)
                << "Day " << kDiary[page].Day << ": " << kDiary[page].News << ' ' << kMeasures[measure] << ' ' << middle << " instead of "
                << least << " to " << most;
        }
    }
}

}  // namespace
}  // namespace game
