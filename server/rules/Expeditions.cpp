#include "protocol/Expeditions.h"

#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "rules/events/ActivityAdd.h"
#include "rules/expeditions/ExpeditionProcess.h"
#include "rules/expeditions/ExpeditionRoute.h"
#include "server/Samples.h"
#include "server/Strength.h"
#include "server/rules/EventStories.h"
#include "server/rules/KeptStates.h"
#include "server/rules/Stages.h"

namespace server {
namespace {

using Stage = ExpeditionStageSetting;

M2C_LoadExpedition& Stored(Player& player) {
    return *player.Get<M2C_LoadExpedition>();
}

bool IsEvent(const ExpeditionSetting& expedition) {
    return expedition.EffectType == ExpeditionEffectType::Activity;
}

/// The key of an expedition's team and kept states. The normal expeditions share one.
uint32_t SharedId(const ExpeditionSetting& expedition) {
    return IsEvent(expedition) ? expedition.Id : 0;
}

Ref<ExpeditionData> RecordOf(Player& player, uint32_t expeditionId) {
    return Find(Stored(player).Datas, &ExpeditionData::ExpeditionId, expeditionId);
}

bool IsCleared(Player& player, uint32_t expeditionId) {
    const Ref<ExpeditionData> record = RecordOf(player, expeditionId);
    return record && ExpeditionRoute::Of(player.Tables, expeditionId).IsClearedAt(record->MaxFloor);
}

Array<int32_t> ListIn(const Text& json) {
    return json.IsEmpty() ? Array<int32_t>(Empty) : FromJson<Array<int32_t>>(json);
}

void AddTo(Text& json, int32_t value) {
    Array<int32_t> list = ListIn(json);
    list.Add(value);
    json = ToJson(list);
}

/// A running expedition and its present stage.
struct Run {
    const ExpeditionSetting& Expedition;
    ExpeditionData& Record;
    const Stage& At;
};

Run RunOf(Player& player, uint32_t expeditionId, Refusal noExpedition, Refusal notRunning, Refusal noStage) {
    const ExpeditionSetting& expedition = *Require(player.Tables.Expedition.Find(expeditionId), noExpedition);
    ExpeditionData& record = *Require(RecordOf(player, expeditionId), notRunning);
    Require(record.ExpeditionStageId != 0, notRunning);
    return {expedition, record, *Require(player.Tables.ExpeditionStage.Find(record.ExpeditionStageId), noStage)};
}

template <class State>
void Forget(Array<Ref<State>>& states, const ExpeditionSetting& expedition) {
    states.RemoveIf([&](const Ref<State>& state) { return state->ExpeditionId == SharedId(expedition); });
}

void Enter(ExpeditionData& record, const Stage& stage) {
    record.ExpeditionStageId = stage.Id;
    record.SelectFinish = true;
    record.MonsterGroupIndex = Probability::GetRandomInt(0, std::max(static_cast<int32_t>(stage.MonsterGroupIds.Count()) - 1, 0));
}

/// Begins again at `first`, with everybody well. If that is null, the run is over.
void Reset(Player& player, const ExpeditionSetting& expedition, ExpeditionData& record, Row<Stage> first) {
    Forget(Stored(player).HeroStateDatas, expedition);
    Forget(Stored(player).MonsterStateDatas, expedition);
    record.GetTreasureStages = record.NoGetTreasureStages = record.RunSelectLog = "[]";
    record.LastSelectLeft = record.SelectFinish = false;
    record.ExpeditionStageId = 0;
    if (first) Enter(record, *first);
}

void FinishStage(Player& player, const Run& run) {
    Forget(Stored(player).MonsterStateDatas, run.Expedition);
    run.Record.SelectFinish = false;
    run.Record.MaxFloor = std::max(run.Record.MaxFloor, run.At.Floor);
    if (!run.At.IsFinal()) return;
    if (IsEvent(run.Expedition)) run.Record.LastSelectLog = run.Record.RunSelectLog;
    FinishStory(player, StoryKind::Expedition, run.Expedition.Id);
    player.Count(QuestTargetType::ExpeditionFinTimes, 1, {run.Expedition.Id});
}

void UseEntries(Player& player, int32_t times, Refusal tooFew) {
    Ref<ExpeditionSetData>& entries = Stored(player).SetData;
    if (!entries) entries = New<ExpeditionSetData>({.AccountId = player.Id()});
    const int32_t used = player.Today(entries->UseTimes, entries->UseTimesUpdateTime);
    Require(times <= player.Parameter<int32_t>(ParameterDefine::Expedition_Max_UseTimes) - used, tooFew);
    entries->UseTimes = used + times;
    entries->UseTimesUpdateTime = player.Now;
    player.Count(QuestTargetType::StageTypeFinishTimes, times, {static_cast<uint32_t>(StageTypeValue::Expedition_Stage)});
}

void PayRestarts(Player& player, const ExpeditionSetting& event, int32_t times, Refusal tooFew) {
    if (event.ActivityResetItemId != 0) player.PayItem(event.ActivityResetItemId, uint64_t {event.ActivityResetItemAmount} * times, tooFew);
}

void GrantBattle(Player& player, const ExpeditionSetting& expedition, const BattleEndReslutData& rewards) {
    const ActivityAddStageAdd bonuses = player.EventBonuses();
    float ratio =
        IsEvent(expedition) ? bonuses.Expedition_Activity_Award_Add_Ratio(expedition.Id) : bonuses.Expedition_Normal_Award_Add_Ratio();
    if (IsEvent(expedition) && expedition.AddHeros.Contains(player.Account()->MainHeroBookId))
        ratio += expedition.AddHerosAddDropAmountRate;
    player.GrantMoney(rewards.AddMoney);
    player.GrantExp(rewards.PlayerExp);
    player.GrantItems(rewards.GetOrganizeItems(false, ratio - 1).Items());
}

uint32_t MonsterGroupOf(const Stage& stage, int32_t index) {
    return std::cmp_less(index, stage.MonsterGroupIds.Count()) ? stage.MonsterGroupIds[index] : 0;
}

void GrantSkippedBattle(Player& player, const ExpeditionSetting& expedition, const Stage& stage, int32_t groupIndex) {
    const std::pair battle(player.Tables.Stage.Find(stage.StageId), MonsterGroupOf(stage, groupIndex));
    const int32_t seed = Probability::GetRandomInt(0, 1'000'000);
    GrantBattle(player, expedition, GetSkipBattleRewards(player.Tables, {battle}, player.EventBonuses(), seed));
    CountBeatenGroup(player, battle.second != 0 ? battle.second : battle.first->MonsterGroup);
}

void OpenChest(Player& player, const Stage& stage, Refusal noKey) {
    if (stage.CostItemId() != 0) player.PayItem(stage.CostItemId(), 1, noKey);
    player.GrantOneOf(stage.TreasureId());
    player.Count(QuestTargetType::ExpeditionOpenTreasureTimes, 1, {stage.ExpeditionId});
}

void Select(Player& player, const C2M_ExpeditionSelect& request, M2C_ExpeditionSelect& reply) {
    using enum M2C_ExpeditionSelect::ResultType;
    const ExpeditionSetting& expedition = *Require(player.Tables.Expedition.Find(request.ExpeditionId), ExpeditionXmlNull);
    Row<Stage> first = Require(ExpeditionRoute::Of(player.Tables, expedition.Id).First, ExpeditionStageXmlNull);
    Require(expedition.IsTimeOpen(player.Now), ExpeditionTimeNotOpen);
    Require(expedition.OpenStageId == 0 || player.HasPassed(expedition.OpenStageId), PreStageNotCpomplete);
    if (!IsEvent(expedition)) {
        for (Row<ExpeditionSetting> other : player.Tables.Expedition) {
            if (IsEvent(*other)) continue;
            const Ref<ExpeditionData> record = RecordOf(player, other->Id);
            Require(!record || record->ExpeditionStageId == 0, ExpeditionIsRuning);
            Require(other->Id >= expedition.Id || IsCleared(player, other->Id), PreExpeditionNotCpomplete);
        }
        UseEntries(player, 1, UseTimesNotEnough);
    }
    const Ref<ExpeditionData> record = player.FindOrAdd(Stored(player).Datas, &ExpeditionData::ExpeditionId, expedition.Id);
    // An event's expedition may be running already. Then it goes on.
    if (record->ExpeditionStageId == 0) Reset(player, expedition, *record, first);
    StoriesOf(player, StoryKind::Expedition, expedition.Id).StartTag = true;
    reply.Datas = {record};
}

void StageSelect(Player& player, const C2M_ExpeditionStageSelect& request, M2C_ExpeditionStageSelect&) {
    using enum M2C_ExpeditionStageSelect::ResultType;
    const Run run = RunOf(player, request.ExpeditionId, ExpeditionXmlNull, ExpeditionNotRuning, ExpeditionStageXmlNull);
    Require(!run.Record.SelectFinish, ExpeditionStageIsSelect);
    const uint32_t next = request.SelectLeft ? run.At.LeftNextId : run.At.RightNextId;
    Require(next != 0, ExpeditionStageXmlNextIdError);
    Enter(run.Record, *Require(player.Tables.ExpeditionStage.Find(next), ExpeditionStageXmlNextNull));
    run.Record.LastSelectLeft = request.SelectLeft;
    AddTo(run.Record.RunSelectLog, request.SelectLeft ? -1 : 1);
}

void OpenTreasure(Player& player, const C2M_ExpeditionOpenTreasure& request, M2C_ExpeditionOpenTreasure&) {
    using enum M2C_ExpeditionOpenTreasure::ResultType;
    const Run run = RunOf(player, request.ExpeditionId, ExpeditionXmlNull, NoExpeditionSelect, ExpeditionStageXmlNull);
    Require(run.At.ActionType == ExpeditionStageActionType::GetAward, ExpeditionStageTypeError);
    Require(run.Record.SelectFinish, TreasureIsGet);
    if (request.Open) OpenChest(player, run.At, NoEnoughItems);
    AddTo(request.Open ? run.Record.GetTreasureStages : run.Record.NoGetTreasureStages, static_cast<int32_t>(run.At.Id));
    FinishStage(player, run);
}

void GiveUp(Player& player, const C2M_ExpeditionGiveUp& request, M2C_ExpeditionGiveUp&) {
    using enum M2C_ExpeditionGiveUp::ResultType;
    const Run run = RunOf(player, request.ExpeditionId, ExpeditionXmlNull, NoExpeditionSelect, ExpeditionStageXmlNull);
    if (!IsEvent(run.Expedition)) return Reset(player, run.Expedition, run.Record, nullptr);
    PayRestarts(player, run.Expedition, 1, NoEnoughItem);
    Reset(player, run.Expedition, run.Record, ExpeditionRoute::Of(player.Tables, run.Expedition.Id).First);
}

void SkipBattle(Player& player, const C2M_ExpeditionSkipBattle& request, M2C_ExpeditionSkipBattle&) {
    using enum M2C_ExpeditionSkipBattle::ResultType;
    const Run run = RunOf(player, request.ExpeditionId, ExpeditionXmlNull, ExpeditionDataNull, ExpeditionStageXmlNull);
    Require(run.Expedition.IsTimeOpen(player.Now), ExpeditionTimeNotOpen);
    Require(IsCleared(player, run.Expedition.Id), ExpeditionNotCpomplete);
    Require(run.Record.SelectFinish, ExpeditionSelectFalse);
    Require(run.At.ActionType == ExpeditionStageActionType::Battle && player.Tables.Stage.Find(run.At.StageId),
            ExpeditionBattleStageXmlNull);
    GrantSkippedBattle(player, run.Expedition, run.At, run.Record.MonsterGroupIndex);
    FinishStage(player, run);
}

/// An event's expedition repeats its last finished run. A normal one keeps to the left.
Array<Row<Stage>> RouteToSweep(Player& player, const ExpeditionSetting& expedition) {
    Array<Row<Stage>> route;
    if (IsEvent(expedition)) {
        Require(ExpeditionProcess::IsExpeditionLogFinal(player.Tables, expedition.Id,
                                                        ListIn(RecordOf(player, expedition.Id)->LastSelectLog), route),
                M2C_ExpeditionSkip::ResultType::IsExpeditionLogFinalFail);
        return route;
    }
    Row<Stage> stage = ExpeditionRoute::Of(player.Tables, expedition.Id).First;
    while (stage) {
        route.Add(stage);
        stage = player.Tables.ExpeditionStage.Find(stage->LeftNextId != 0 ? stage->LeftNextId : stage->RightNextId);
    }
    return route;
}

void Sweep(Player& player, const C2M_ExpeditionSkip& request, M2C_ExpeditionSkip&) {
    using enum M2C_ExpeditionSkip::ResultType;
    const ExpeditionSetting& expedition = *Require(player.Tables.Expedition.Find(request.ExpeditionId), ExpeditionXmlNull);
    Require(request.Times >= 1, DataError);
    Require(expedition.IsTimeOpen(player.Now), ExpeditionTimeNotOpen);
    Require(IsCleared(player, expedition.Id), ExpeditionNotCpomplete);
    if (IsEvent(expedition)) {
        PayRestarts(player, expedition, request.Times, UseTimesNotEnough);
    } else {
        UseEntries(player, request.Times, UseTimesNotEnough);
    }
    for (Row<Stage> stage : RouteToSweep(player, expedition)) {
        for (int32_t i = 0; i < request.Times; ++i) {
            if (stage->ActionType == ExpeditionStageActionType::Battle) {
                GrantSkippedBattle(player, expedition, *stage, /*groupIndex=*/0);
            } else if (request.AutoOpen || stage->CostItemId() == 0) {
                OpenChest(player, *stage, TreasureError);
            }
        }
    }
    player.Count(QuestTargetType::ExpeditionFinTimes, request.Times, {expedition.Id});
}

const Rules rules {Select, StageSelect, OpenTreasure, GiveUp, SkipBattle, Sweep};

// Battles. Heroes keep their HP and spirit for the whole run, monsters until they are beaten.

auto StatesOf(Player& player, const ExpeditionSetting& expedition) {
    return KeptStates(player, SharedId(expedition), Stored(player).HeroStateDatas, &ExpeditionHeroStateData::ExpeditionId,
                      Stored(player).MonsterStateDatas, &ExpeditionMonsterStateData::ExpeditionId);
}

/// `Parameter1` names the expedition in the request, then its stage.
void CreateExpeditionBattle(Player& player, CreateBattleData& battle) {
    using enum CreateBattleResultType;
    const Run run = RunOf(player, battle.Parameter1, Expedition_XmlNull, Expedition_DataNull, Expedition_StageXmlNull);
    Require(run.Record.SelectFinish && run.At.ActionType == ExpeditionStageActionType::Battle, Expedition_SelectFalse);
    const StageSetting& stage = *Require(player.Tables.Stage.Find(run.At.StageId), StageSetting_Not_Find);
    const uint32_t group = MonsterGroupOf(run.At, run.Record.MonsterGroupIndex);
    battle.Parameter1 = run.At.Id;
    battle.MonsterWaves = StatesOf(player, run.Expedition).MonstersLeft(group != 0 ? group : stage.MonsterGroup);

    if (auto team = Find(Stored(player).Teams, &ExpeditionTeamData::Team, SharedId(run.Expedition))) {
        battle.HeroWaves = MakeHeroWaves(player, team->Members);
    }
    CheckHeroes(player, stage, battle.HeroWaves, Expedition_HeroCanNotIn, Expedition_HeroNeedNotIn);
    StatesOf(player, run.Expedition).StartHeroes(battle, Expedition_HeroDead);
}

void EndExpeditionBattle(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    using enum M2C_BattleEnd::ResultType;
    const Run run = RunOf(player, player.Tables.ExpeditionStage.Find(battle.Parameter1)->ExpeditionId, Expedition_XmlNull,
                          Expedition_ExpeditionDataNull, Expedition_ExpeditionStageXmlNull);
    Require(run.At.Id == battle.Parameter1 && run.Record.SelectFinish, Expedition_ExpeditionDataNull);
    StatesOf(player, run.Expedition).KeepHeroes(end);
    if (end.Result != Win) return StatesOf(player, run.Expedition).KeepMonsters(battle, end);
    GrantBattle(player, run.Expedition, end);
    reply.AddMoney = end.AddMoney;
    reply.AddPlayerExp = end.PlayerExp;
    reply.IsFirstPass = run.At.Floor > run.Record.MaxFloor;
    FinishStage(player, run);
}

const BattleMode expeditions {BattleKind::Expedition, CreateExpeditionBattle, EndExpeditionBattle};

/// The late players have cleared every expedition, and stand at the first fork of each event's.
void Travel(Player& player, Sample sample) {
    if (sample == Sample::New || sample == Sample::Mid) return;
    for (Row<ExpeditionSetting> expedition : player.Tables.Expedition) {
        const ExpeditionRoute route = ExpeditionRoute::Of(player.Tables, expedition->Id);
        ExpeditionData& record = *player.FindOrAdd(Stored(player).Datas, &ExpeditionData::ExpeditionId, expedition->Id);
        record.MaxFloor = route.HighestFloor;
        ExpeditionTeamData& team = *player.FindOrAdd(Stored(player).Teams, &ExpeditionTeamData::Team, SharedId(*expedition));
        if (team.Members.IsEmpty()) CopyFirstTeam(player, team.Members);
        if (!IsEvent(*expedition)) continue;
        record.ExpeditionStageId = route.First->Id;
        for (uint32_t floor = 1; floor < route.HighestFloor; ++floor) AddTo(record.LastSelectLog, -1);
    }
}

const OnSample onSample {Travel};

}  // namespace
}  // namespace server
