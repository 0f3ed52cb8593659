#include "server/rules/Battle.h"

#include "libs/utilities/Probability.h"
#include "protocol/Teams.h"
#include "rules/battle/BattleModel.h"
#include "rules/events/ActivityAdd.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/stages/StageProcess.h"
#include "settings/Percent.h"

namespace server {

namespace {

struct RunningBattle {
    Ref<CreateBattleData> Data;
    RECORD(RunningBattle)
};
RECORD_FIELDS("Server.RunningBattle", RunningBattle, Data)

/// How the heroes choose in automatic play.
struct HeroCommands {
    Array<Ref<SetHeroCommandCustom>> Datas = Empty;

    RECORD(HeroCommands)
};
RECORD_FIELDS("Server.HeroCommands", HeroCommands, Datas)

std::map<BattleKind, std::pair<BattleMode::Create, BattleMode::End>>& Modes() {
    static std::map<BattleKind, std::pair<BattleMode::Create, BattleMode::End>> modes;
    return modes;
}

/// The model applies any step that it is given. This knows which one is due, so that a client chooses nothing but its commands.
class Referee {
public:
    explicit Referee(BattleModel& model) : _model(model) {}

    bool Apply(const Ref<BattleOrder>& step) {
        if (!step) return false;
        if (step->Order == Raid_Boss_OtherDmg) {  // at any moment
            _model.CalculateBattleOrder(step);
            return _model.Kind() == BattleKind::Raid || _model.Kind() == BattleKind::GuildWar;
        }
        // A simulation records it also for a unit that could not act, where it does nothing.
        if (step->Order == After_Unit_Use_Skill && !_model.LastAction().Result) return true;
        if (step->Order != _due.front() || (step->Order == Set_Unit_Use_Skill && !CommandsOwnUnitsOnce(*step))) return false;
        _due.pop_front();
        const RulingResult ruling = _model.CalculateBattleOrder(step);
        if (_due.empty()) _due = After(step->Order, ruling);
        return true;
    }

private:
    using enum BattleOrder::OrderType;
    using Steps = std::deque<BattleOrder::OrderType>;

    BattleModel& _model;
    Steps _due {Wave_Initialize, Round_Initialize};
    bool _hasCommanded = false;  // in this round

    Steps After(BattleOrder::OrderType last, RulingResult ruling) {
        switch (last) {
            case Round_Initialize: _hasCommanded = false; return {_model.HaveTriggerSkill() ? Unit_Use_Skill : Set_Unit_Use_Skill};
            case Set_Unit_Use_Skill: _hasCommanded = true; return NextAction();
            case Unit_Use_Skill: return RestOfAction();
            case After_Action_Ruling: return ruling == RulingResult::None || _model.HaveTriggerSkill() ? NextAction() : RoundEnd();
            default: return NextRound(ruling);
        }
    }

    Steps NextAction() const {
        if (_model.HaveTriggerSkill() || _model.UnitUseSkillDataCount() > 0) return {Unit_Use_Skill};
        return _hasCommanded ? RoundEnd() : Steps {Set_Unit_Use_Skill};
    }

    Steps RestOfAction() const {
        switch (_model.LastAction().Check) {
            case CheckSkillResult::Success: return {After_Unit_Use_Skill, After_Action_Get_Dead_Info, After_Action_Ruling};
            case CheckSkillResult::SealSkill:
            case CheckSkillResult::Dont_Active: return {After_Action_Get_Dead_Info, After_Action_Ruling};
            default: return NextAction();
        }
    }

    static Steps RoundEnd() { return {Round_End, Round_End_Get_Dead_Info, Round_End_Ruling}; }

    Steps NextRound(RulingResult ruling) const {
        if (ruling == RulingResult::None) return {Round_Initialize};
        if (_model.Kind() == BattleKind::PVP || _model.Kind() == BattleKind::Temple) return {Wave_Initialize, Next_Team, Round_Initialize};
        return {ruling == RulingResult::Next_Right_Wave ? Wave_Initialize : Next_Team, Round_Initialize};
    }

    bool CommandsOwnUnitsOnce(const BattleOrder& step) const {
        Array<Guid> commanded;
        for (const UnitUseSkillData& action : _model.ToUnitUseSkillData(step.UseSkillDatas)) {
            if (!_model.GetBattleUnit(action.Attacker)->IsLeft || commanded.Contains(action.Attacker)) return false;
            commanded.Add(action.Attacker);
        }
        return true;
    }
};

void CountBeatenMonsters(Player& player, const BattleEndReslutData& end) {
    for (const UnitWaveInfo& wave : end.MonsterWaves) {
        for (const Ref<BattleUnit>& unit : wave.Units) {
            if (unit->IsHero || unit->IsAlive()) continue;
            player.Count(QuestTargetType::BattleMonsterIdAmount, 1, {unit->Id});
            player.Count(QuestTargetType::BattleMonsterGroupIdAmount, 1, {unit->PicId});
            player.Count(QuestTargetType::BattleMonsterAmountWithFeature, 1, unit->Features());
        }
    }
}

void CreateBattle(Player& player, const C2M_CreateBattle& request, M2C_CreateBattle& reply) {
    Require(Modes().contains(request.Kind), CreateBattleResultType::Unknown_Battle_Kind);
    reply.Data = New<CreateBattleData>({.Seed = Probability::GetRandomInt(),
                                        .Kind = request.Kind,
                                        .Parameter1 = request.Parameter1,
                                        .Parameter2 = request.Parameter2,
                                        .Team = request.Team});
    Modes().at(request.Kind).first(player, *reply.Data);
    player.Kept<RunningBattle>().Data = reply.Data;
}

void EndBattle(Player& player, const C2M_BattleEnd& request, M2C_BattleEnd& reply) {
    using enum M2C_BattleEnd::ResultType;
    const Ref<CreateBattleData> battle = Require(std::exchange(player.Kept<RunningBattle>().Data, nullptr), BattleRecord_Not_Find);
    Require(battle->Kind == request.Kind, Battle_Kind_NotMatch);
    const bool givesUp = request.PVPExit && battle->Kind == BattleKind::PVP;
    const BattleEndReslutData end =
        givesUp ? BattleEndReslutData {.Result = Lose} : *Require(Verify(player, battle, request.Orders, request.IsWin), Runing);
    reply = {.Result = end.Result,
             .Kind = battle->Kind,
             .Parameter1 = battle->Parameter1,
             .Parameter2 = battle->Parameter2,
             .OldLevel = player.Account()->Level,
             .OldAP = player.AP(),
             .OldPlayerExp = player.Account()->Exp};
    if (end.Result == Win) CountBeatenMonsters(player, end);
    Modes().at(battle->Kind).second(player, *battle, end, reply);
}

void ExitBattle(Player& player, const C2M_ExitBattle&, M2C_ExitBattle&) {
    player.Kept<RunningBattle>().Data = nullptr;
}

void SetCommands(Player& player, const C2M_SetHeroCommandCustom& request, M2C_SetHeroCommandCustom&) {
    for (const Ref<SetHeroCommandCustom>& record : request.Datas) {
        Require(record && player.Hero(record->Id), M2C_SetHeroCommandCustom::ResultType::Hero_Not_Find);
        player.FindOrAdd(player.Kept<HeroCommands>().Datas, &SetHeroCommandCustom::Id, record->Id)->CommandCustom = record->CommandCustom;
    }
}

void ReadStory(Player& player, const C2M_StageStoryRead& request, M2C_StageStoryRead&) {
    using enum M2C_StageStoryRead::ResultType;
    const StageSetting& stage = *Require(player.Tables.Stage.Find(request.StageId), CreateBattleResultType::StageSetting_Not_Find);
    Require(stage.PlayType == StagePlayType::Story, StageNotStory);
    Require(!player.HasPassed(stage.Id), StageIsRead);
    EnterStage(player, stage);
    RecordWin(player, stage, 0);
    player.GrantItems(stage.FirstPassItems);
}

const Rules rules {CreateBattle, EndBattle, ExitBattle, SetCommands, ReadStory};

// Ordinary stages.

/// The plays of the area today, and how many more than its own the player may have without an item.
struct AreaPlays {
    uint32_t Used = 0, ByVIP = 0, Bought = 0;
};

AreaPlays PlaysOf(Player& player, const StageAreaSetting& area) {
    AreaPlays plays {.ByVIP = area.AreaType == StageAreaType::Week ? player.VIPBonuses().每日關卡次數增加 : 0};
    if (Ref<StageAreaData> record = Find(player.Get<M2C_LoadStage>()->AreaDatas, &StageAreaData::StageAreaId, area.Id)) {
        plays.Used = player.Today(record->DailyTimes, record->DailyUpdateTime);
        plays.Bought = StageProcess::GetDailyBuyUseTimes(player.Tables, area, player.Now, player.ResetTime(), record->DailyBuyTimes,
                                                         record->DailyBuyUpdateTime);
    }
    return plays;
}

/// A play of a weekly area beyond those of the day takes an item, and does not count as one of them.
void UseAreaPlay(Player& player, const StageAreaSetting& area) {
    const AreaPlays plays = PlaysOf(player, area);
    if (area.AreaType == StageAreaType::Week && area.DailyTimes != 0 && plays.Used >= area.DailyTimes + plays.ByVIP + plays.Bought) {
        return player.PayItem(player.Parameter(ParameterDefine::Item_StageWeekTimesItemId), 1,
                              CreateBattleResultType::Over_StageArea_Times);
    }
    Ref<StageAreaData> record = player.FindOrAdd(player.Get<M2C_LoadStage>()->AreaDatas, &StageAreaData::StageAreaId, area.Id);
    record->DailyTimes = plays.Used + 1;
    record->DailyUpdateTime = player.Now;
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

Array<uint32_t> HeroIdsOf(const HeroWave& wave) {
    Array<uint32_t> ids;
    for (const Ref<CreateBattleHero>& hero : wave.Heros) ids.Add(hero->Hero->HeroId);
    return ids;
}

void CreateStageBattle(Player& player, CreateBattleData& battle) {
    using enum CreateBattleResultType;
    const StageSetting& stage = *Require(player.Tables.Stage.Find(battle.Parameter1), StageSetting_Not_Find);
    Require(stage.PlayType == StagePlayType::Normal, StageSetting_Not_Find);
    EnterStage(player, stage);
    const Ref<TeamData> team = Require(Find(player.Get<M2C_LoadTeam>()->Teams, &TeamData::Team, battle.Team), Team_Has_No_Hero);
    battle.HeroWaves = {MakeHeroWave(player, team->Members)};
    battle.MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup);
    const Array<uint32_t> heroIds = HeroIdsOf(*battle.HeroWaves[0]);
    Require(!heroIds.IsEmpty(), Team_Has_No_Hero);
    for (uint32_t heroId : heroIds) Require(StageProcess::HeroCanInStage(player.Tables, stage, heroId), HeroCanNotIn);
    Require(StageProcess::CheckNeedHerosHave(stage, heroIds), HeroNeedNotIn);
}

void EndStageBattle(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    if (end.Result != M2C_BattleEnd::ResultType::Win) return;
    const StageSetting& stage = *player.Tables.Stage.Find(battle.Parameter1);
    reply.IsFirstPass = !player.HasPassed(stage.Id);
    RecordWin(player, stage, end.StageStar);
    player.Count(QuestTargetType::StageFinishWithHeroTimes, 1, HeroIdsOf(*battle.HeroWaves[0]));
    const StageGains gains = GrantStageRewards(player, stage, end, reply.IsFirstPass);
    reply.AddMoney = gains.Money;
    reply.AddPlayerExp = gains.Exp;
}

const BattleMode stages {BattleKind::Normal, CreateStageBattle, EndStageBattle};

}  // namespace

BattleMode::BattleMode(BattleKind kind, Create create, End end) {
    Modes()[kind] = {create, end};
}

void AddToWave(Player& player, HeroWave& wave, uint8_t position, const Guid& heroId, std::array<Guid, 3> equipIds) {
    auto member = New<CreateBattleHero>({.Hero = player.Hero(heroId), .Position = position});
    for (const Guid& id : equipIds) {
        if (Ref<EquipData> piece = player.Equip(id)) member->Equips.Add(piece);
    }
    if (auto commands = Find(player.Kept<HeroCommands>().Datas, &SetHeroCommandCustom::Id, heroId)) {
        member->Command = New<BattleUnitCommand>({.Custom = commands->CommandCustom});
    }
    if (member->Hero) wave.Heros.Add(member);
}

std::optional<BattleEndReslutData> Verify(Player& player, const Ref<CreateBattleData>& battle, const Array<Ref<BattleOrder>>& steps,
                                          bool claimsWin) {
    using enum M2C_BattleEnd::ResultType;
    BattleModel model(player.Tables, battle);
    Referee referee(model);
    for (const Ref<BattleOrder>& step : steps) {
        if (model.Result != RulingResult::None) break;
        if (!referee.Apply(step)) return std::nullopt;
    }
    if (model.GetBattleEndResult() != (claimsWin ? Win : Lose)) return std::nullopt;
    return model.GetBattleEndReslutData(player.EventBonuses());
}

void EnterStage(Player& player, const StageSetting& stage, uint32_t times) {
    using enum CreateBattleResultType;
    const StageAreaSetting& area = *Require(player.Tables.StageArea.Find(stage.AreaStage), StageAreaSetting_Not_Find);
    const AreaPlays plays = PlaysOf(player, area);
    const bool takesItems = area.AreaType == StageAreaType::Week;
    const uint32_t items = takesItems ? player.AmountOf(player.Parameter(ParameterDefine::Item_StageWeekTimesItemId)) : 0;
    RequireSuccess(StageProcess::StageAreaCheck(area, player.Now, plays.Used, times, plays.ByVIP, plays.Bought, items, player.ResetTime()));
    const Ref<StageData> record = player.Stage(stage.Id);
    const uint32_t used = record ? player.Today(record->DailyTimes, record->DailyUpdateTime) : 0;
    RequireSuccess(StageProcess::StageCheck(stage, player.Now, player.HasPassed(stage.BeforeStage), used, times));
    Require(std::cmp_greater_equal(player.Account()->Level, stage.BeforePlayerLv), Before_PlayerLv_Not_Pass);
    player.PayAP(int64_t {times} * player.EventBonuses().GetCostAp(stage.CostAP, &area), AP_Not_Enough);
}

uint32_t WeekPlaysLeft(Player& player, const StageAreaSetting& area) {
    const AreaPlays plays = PlaysOf(player, area);
    const uint32_t allowed =
        area.DailyTimes + plays.ByVIP + plays.Bought + player.AmountOf(player.Parameter(ParameterDefine::Item_StageWeekTimesItemId));
    return allowed - std::min(plays.Used, allowed);
}

void RecordWin(Player& player, const StageSetting& stage, uint8_t stars) {
    const StageAreaSetting& area = *player.Tables.StageArea.Find(stage.AreaStage);
    UseAreaPlay(player, area);
    StageData& record = *player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, stage.Id);
    record.Star = std::max(record.Star, stars);
    record.DailyTimes = player.Today(record.DailyTimes, record.DailyUpdateTime) + 1;
    record.DailyUpdateTime = record.UpdateTime = player.Now;
    if (++record.WinTimes == 1 && area.AreaType == StageAreaType::Main && stage.Degree == StageDegreeType::Normal) {
        player.Account()->MainStage = stage.Id;
    }
    player.Count(QuestTargetType::StageFinishTimes, 1, {stage.Id});
    player.Reach(QuestTargetType::StageFinishTimes_WithCheckTarget, record.WinTimes, {stage.Id});
    player.Count(QuestTargetType::StageTypeFinishTimes, 1, StageTypesOf(player, stage, area));
}

StageGains GrantStageRewards(Player& player, const StageSetting& stage, const BattleEndReslutData& rewards, bool isFirstPass) {
    const Row<StageAreaSetting> area = player.Tables.StageArea.Find(stage.AreaStage);
    const VIPPeriodAdd vip = area && area->AreaType == StageAreaType::Main ? player.VIPBonuses() : VIPPeriodAdd();
    auto scale = [](uint32_t amount, float ratio) { return static_cast<uint32_t>(amount * ToPercent<uint64_t>(ratio) / 100); };
    const StageGains gains {.Money = scale(rewards.AddMoney, player.EventBonuses().Stage_Money_Ratio(area)),
                            .Exp = scale(rewards.PlayerExp, vip.主線關卡玩家EXP增加倍數)};
    player.GrantMoney(gains.Money);
    player.GrantExp(gains.Exp);
    player.GrantItems(rewards.GetOrganizeItems(isFirstPass, vip.主線關卡掉落物增加倍數 - 1).Items());
    return gains;
}

}  // namespace server
