#include "server/rules/Stages.h"

#include "libs/utilities/Probability.h"
#include "protocol/Teams.h"
#include "rules/events/ActivityAdd.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/stages/StageProcess.h"
#include "server/Samples.h"
#include "server/rules/ArriveBonuses.h"
#include "server/rules/GuildWar.h"
#include "settings/Percent.h"

// Ordinary stages, which are fought, read or skipped. The purchase of plays stands in Shop.cpp.

namespace server {

namespace {

constexpr uint8_t kAllStars = 3;

/// When the running battle began. It counts for that day.
struct StageEntry {
    DateTime Time;
    RECORD(StageEntry)
};
RECORD_FIELDS("Server.StageEntry", StageEntry, Time)

/// How often an area was played on a day, and the plays that passes and purchases add to its own.
struct AreaPlays {
    uint32_t Used = 0, ByVIP = 0, Bought = 0;
};

AreaPlays PlaysOf(Player& player, const StageAreaSetting& area, DateTime time) {
    AreaPlays plays {.ByVIP = area.AreaType == StageAreaType::Week ? player.VIPBonuses(time).每日關卡次數增加 : 0};
    if (Ref<StageAreaData> record = Find(player.Get<M2C_LoadStage>()->AreaDatas, &StageAreaData::StageAreaId, area.Id)) {
        plays.Used = SinceReset(record->DailyTimes, Period::Daily, record->DailyUpdateTime, time, player.ResetTime());
        plays.Bought = StageProcess::GetDailyBuyUseTimes(player.Tables, area, time, player.ResetTime(), record->DailyBuyTimes,
                                                         record->DailyBuyUpdateTime);
    }
    return plays;
}

/// The plays of a weekly area that are left today, with all tickets.
uint32_t WeekPlaysLeft(Player& player, const StageAreaSetting& area) {
    const AreaPlays plays = PlaysOf(player, area, player.Now);
    const uint32_t allowed =
        area.DailyTimes + plays.ByVIP + plays.Bought + player.AmountOf(player.Parameter(ParameterDefine::Item_StageWeekTimesItemId));
    return allowed - std::min(plays.Used, allowed);
}

/// A play of a weekly area beyond those of the day costs an item and is not counted.
void UseAreaPlay(Player& player, const StageAreaSetting& area, DateTime time) {
    const AreaPlays plays = PlaysOf(player, area, time);
    if (area.AreaType == StageAreaType::Week && area.DailyTimes != 0 && plays.Used >= area.DailyTimes + plays.ByVIP + plays.Bought) {
        return player.PayItem(player.Parameter(ParameterDefine::Item_StageWeekTimesItemId), 1,
                              CreateBattleResultType::Over_StageArea_Times);
    }
    Ref<StageAreaData> record = player.FindOrAdd(player.Get<M2C_LoadStage>()->AreaDatas, &StageAreaData::StageAreaId, area.Id);
    record->DailyTimes = plays.Used + 1;
    record->DailyUpdateTime = std::max(record->DailyUpdateTime, time);
}

/// The `StageTypeValue`s by which quests name the stage.
Array<uint32_t> StageTypesOf(Player& player, const StageSetting& stage, const StageAreaSetting& area) {
    auto value = [](StageTypeValue first, uint32_t offset = 0) { return static_cast<uint32_t>(first) + offset; };
    using enum StageTypeValue;
    if (area.AreaType == StageAreaType::Main) return {value(MainStageAny), value(MainStage, static_cast<uint32_t>(stage.Degree))};
    if (area.AreaType == StageAreaType::ChallengeAP) return {value(ChallengeAP_Stage)};
    // The five weekly areas pair with their types by position, as in the client.
    for (uint32_t i = 0; i < 5; ++i) {
        const auto key = ParameterDefine(static_cast<uint32_t>(ParameterDefine::StageArea_Money) + i);
        if (player.Parameter(key) == area.Id) return {value(Daily_Stage), value(Exp_Stage, i)};
    }
    return {};
}

Array<uint32_t> HeroIdsOf(const Array<Ref<HeroWave>>& waves) {
    Array<uint32_t> ids;
    for (const Ref<HeroWave>& wave : waves) {
        for (const Ref<CreateBattleHero>& hero : wave->Heros) ids.Add(hero->Hero->HeroId);
    }
    return ids;
}

/// Grants the rewards with all bonuses, and adds money and experience to the reply.
void GrantRewards(Player& player, const StageSetting& stage, const BattleEndReslutData& rewards, bool isFirstPass, auto& reply) {
    const Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage.AreaStage);
    const VIPPeriodAdd vip = area && area->AreaType == StageAreaType::Main ? player.VIPBonuses() : VIPPeriodAdd();
    const uint32_t money = Scaled(rewards.AddMoney, player.EventBonuses().Stage_Money_Ratio(area));
    const uint32_t exp = Scaled(rewards.PlayerExp, vip.主線關卡玩家EXP增加倍數);
    player.GrantMoney(money);
    player.GrantExp(exp);
    player.GrantItems(rewards.GetOrganizeItems(isFirstPass, vip.主線關卡掉落物增加倍數 - 1).Items());
    reply.AddMoney += money;
    reply.AddPlayerExp += exp;
}

void CreateStageBattle(Player& player, CreateBattleData& battle) {
    using enum CreateBattleResultType;
    const StageSetting& stage = *Require(player.Tables.Stage.Find(battle.Parameter1), StageSetting_Not_Find);
    Require(stage.PlayType == StagePlayType::Normal, StageSetting_Not_Find);
    EnterStage(player, stage);
    player.Kept<StageEntry>().Time = player.Now;
    const Ref<TeamData> team = Require(Find(player.Get<M2C_LoadTeam>()->Teams, &TeamData::Team, battle.Team), Team_Has_No_Hero);
    battle.HeroWaves = {MakeHeroWave(player, team->Members)};
    battle.MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup);
    battle.ExtraSkills = ArriveBonuses::Of(player, stage).Skills();
    CheckHeroes(player, stage, battle.HeroWaves, HeroCanNotIn, HeroNeedNotIn);
}

void EndStageBattle(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    if (end.Result != M2C_BattleEnd::ResultType::Win) return;
    const StageSetting& stage = *player.Tables.Stage.Find(battle.Parameter1);
    reply.IsFirstPass = !player.HasPassed(stage.Id);
    RecordWin(player, stage, end.StageStar, player.Kept<StageEntry>().Time);
    player.Count(QuestTargetType::StageFinishWithHeroTimes, 1, HeroIdsOf(battle.HeroWaves));
    GrantWin(player, stage, end, reply);
    ArriveBonuses::Of(player, stage).Grant(stage.DropItems, 1);
    reply.GuildWarInfo = GrantWarSupplies(player, stage, 1);
}

const BattleMode stages {BattleKind::Normal, CreateStageBattle, EndStageBattle};

void ReadStory(Player& player, const C2M_StageStoryRead& request, M2C_StageStoryRead&) {
    using enum M2C_StageStoryRead::ResultType;
    const StageSetting& stage = *Require(player.Tables.Stage.Find(request.StageId), CreateBattleResultType::StageSetting_Not_Find);
    Require(stage.PlayType == StagePlayType::Story, StageNotStory);
    Require(!player.HasPassed(stage.Id), StageIsRead);
    EnterStage(player, stage);
    RecordWin(player, stage, 0);
    player.GrantItems(stage.FirstPassItems);
}

/// Each run costs what a battle does, and one item.
template <class Reply>
void Sweep(Player& player, Row<StageSetting> stage, uint32_t times, Reply& reply) {
    const Ref<StageData> record = player.Stage(stage->Id);
    Require(stage->CanFastPass() && record && record->Star >= kAllStars, Reply::ResultType::Stage_Not_Full_Clear);
    Require(times > 0, CreateBattleResultType::Over_Stage_Times);
    player.PayItem(player.Parameter(ParameterDefine::Item_BattleSkipItemId), times, Reply::ResultType::Item_Not_Enough);
    EnterStage(player, *stage, times);
    // The result screen shows what a new level adds to the AP left after paying.
    if (player.Account()->Level == reply.OldLevel) reply.OldAP = player.AP();
    Array<std::pair<Row<StageSetting>, uint32_t>> runs;
    for (uint32_t i = 0; i < times; ++i) {
        RecordWin(player, *stage, kAllStars);
        runs.Add({stage, 0});
    }
    CountBeatenGroup(player, stage->MonsterGroup, times);
    const BattleEndReslutData rewards =
        GetSkipBattleRewards(player.Tables, runs, player.EventBonuses(), Probability::GetRandomInt(0, 1 << 30));
    GrantRewards(player, *stage, rewards, false, reply);
    ArriveBonuses::Of(player, *stage).Grant(stage->DropItems, times);
    const Ref<BattleEndGuildWarInfo> war = GrantWarSupplies(player, *stage, times);
    if (!war) return;
    reply.NowHaveGuildWarPt = war->TodayCostAP;
    reply.IsAlertGuildWarPt |= war->IsAlertGuildWarPt;
    if constexpr (requires { reply.GetGuildWarRes; }) reply.GetGuildWarRes = war->GetGuildWarRes;
}

Row<StageSetting> LastStageOf(Player& player, uint32_t areaId) {
    Row<StageSetting> last;
    for (Row<StageSetting> stage : player.Tables.Stage) {
        if (stage->AreaStage == areaId && (!last || stage->Id > last->Id)) last = stage;
    }
    return last;
}

void FastPass(Player& player, const C2M_FastPass& request, M2C_FastPass& reply) {
    NoteStart(player, reply);
    reply.Parameter = request.StageId;
    Sweep(player, Require(player.Tables.Stage.Find(request.StageId), CreateBattleResultType::StageSetting_Not_Find), request.Times, reply);
}

/// The client also names closed areas, and counts all tickets for each. So an area is played as often as it still can be.
void SkipWeekAreas(Player& player, const C2M_WeekAreaSkip& request, M2C_WeekAreaSkip& reply) {
    using enum CreateBattleResultType;
    NoteStart(player, reply);
    bool hasSwept = false;
    for (const Ref<WeekAreaSkip>& skip : request.skips) {
        const Row<StageAreaSetting> area = skip ? player.Tables.StageArea.Find(skip->StageArea) : nullptr;
        Require(area && area->AreaType == StageAreaType::Week, StageAreaSetting_Not_Find);
        const uint32_t times = area->IsOpen(player.Now, player.ResetTime()) ? std::min(skip->Times, WeekPlaysLeft(player, *area)) : 0;
        if (times == 0) continue;
        Sweep(player, Require(LastStageOf(player, area->Id), StageSetting_Not_Find), times, reply);
        hasSwept = true;
    }
    Require(hasSwept, Over_StageArea_Times);
}

/// The player in the second chapter has won the first stage of each challenge, the later ones all. Only two tickets are left.
void WinChallenges(Player& player, Sample sample) {
    if (sample == Sample::New) return;
    for (Row<StageSetting> stage : player.Tables.Stage) {
        const Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage->AreaStage);
        if (!area || (area->AreaType != StageAreaType::Week && area->AreaType != StageAreaType::ChallengeAP)) continue;
        if (sample == Sample::Mid && stage->BeforeStage != 0) continue;
        StageData& record = *player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, stage->Id);
        record.Star = kAllStars;
        record.WinTimes = 1;
    }
    if (auto tickets = Find(player.Items(), &ItemData::ItemId, player.Parameter(ParameterDefine::Item_StageWeekTimesItemId))) {
        tickets->Amount = 2;
    }
}

const Rules rules {ReadStory, FastPass, SkipWeekAreas};
const OnSample onSample {WinChallenges};

}  // namespace

void CheckHeroes(Player& player, const StageSetting& stage, const Array<Ref<HeroWave>>& waves, Refusal barred, Refusal missing) {
    const Array<uint32_t> heroIds = HeroIdsOf(waves);
    Require(!heroIds.IsEmpty(), CreateBattleResultType::Team_Has_No_Hero);
    for (uint32_t heroId : heroIds) Require(StageProcess::HeroCanInStage(player.Tables, stage, heroId), barred);
    Require(StageProcess::CheckNeedHerosHave(stage, heroIds), missing);
}

void EnterStage(Player& player, const StageSetting& stage, uint32_t times) {
    using enum CreateBattleResultType;
    const StageAreaSetting& area = *Require(player.Tables.StageArea.Find(stage.AreaStage), StageAreaSetting_Not_Find);
    Require(IsEventOpen(player, area), StageArea_Close);
    const AreaPlays plays = PlaysOf(player, area, player.Now);
    const bool takesItems = area.AreaType == StageAreaType::Week;
    const uint32_t items = takesItems ? player.AmountOf(player.Parameter(ParameterDefine::Item_StageWeekTimesItemId)) : 0;
    RequireSuccess(StageProcess::StageAreaCheck(area, player.Now, plays.Used, times, plays.ByVIP, plays.Bought, items, player.ResetTime()));
    const Ref<StageData> record = player.Stage(stage.Id);
    const uint32_t used = record ? player.Today(record->DailyTimes, record->DailyUpdateTime) : 0;
    RequireSuccess(StageProcess::StageCheck(stage, player.Now, player.HasPassed(stage.BeforeStage), used, times));
    Require(player.HasLevel(stage.BeforePlayerLv), Before_PlayerLv_Not_Pass);
    if (area.AreaType == StageAreaType::GuildWarGuerrilla) CheckWarStage(player, area);
    const int64_t cost = int64_t {times} * player.EventBonuses().GetCostAp(stage.CostAP, &area);
    player.PayAP(cost, AP_Not_Enough);
    EarnWarAttempts(player, cost);
}

void RecordWin(Player& player, const StageSetting& stage, uint8_t stars, std::optional<DateTime> began) {
    const StageAreaSetting& area = *player.Tables.StageArea.Find(stage.AreaStage);
    const DateTime time = began.value_or(player.Now);
    UseAreaPlay(player, area, time);
    StageData& record = *player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, stage.Id);
    record.Star = std::max(record.Star, stars);
    record.DailyTimes = SinceReset(record.DailyTimes, Period::Daily, record.DailyUpdateTime, time, player.ResetTime()) + 1;
    record.DailyUpdateTime = std::max(record.DailyUpdateTime, time);
    record.UpdateTime = player.Now;
    ++record.WinTimes;
    if (record.WinTimes == 1 && area.AreaType == StageAreaType::Main && stage.Degree == StageDegreeType::Normal) {
        player.Account()->MainStage = std::max(player.Account()->MainStage, stage.Id);  // an earlier chapter may have got a new stage
    }
    player.Count(QuestTargetType::StageFinishTimes, 1, {stage.Id});
    player.Reach(QuestTargetType::StageFinishTimes_WithCheckTarget, record.WinTimes, {stage.Id});
    player.Count(QuestTargetType::StageTypeFinishTimes, 1, StageTypesOf(player, stage, area));
    if (uint32_t event = 0; area.AreaType == StageAreaType::ArriveBrushMaterial && TryParse(area.TypeParam1, event))
        player.Count(QuestTargetType::ArriveBrushMaterialTimes, 1, {event});
}

void GrantWin(Player& player, const StageSetting& stage, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    GrantRewards(player, stage, end, reply.IsFirstPass, reply);
}

}  // namespace server
