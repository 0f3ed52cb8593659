#include "server/rules/Battle.h"

#include "libs/utilities/Probability.h"
#include "rules/battle/BattleModel.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroRows.h"
#include "server/rules/RaidState.h"

namespace server {

namespace {

struct RunningBattle {
    Ref<CreateBattleData> Data;
    RECORD(RunningBattle)
};
RECORD_FIELDS("Server.RunningBattle", RunningBattle, Data)

/// The reply to the last battle's end. Null from the beginning of the next battle on.
struct LastEnd {
    Ref<ProtocolBase> Reply;
    RECORD(LastEnd)
};
RECORD_FIELDS("Server.LastEnd", LastEnd, Reply)

/// How the heroes choose in automatic play.
struct HeroCommands {
    Array<Ref<SetHeroCommandCustom>> Datas = Empty;

    RECORD(HeroCommands)
};
RECORD_FIELDS("Server.HeroCommands", HeroCommands, Datas)

struct ModeRules {
    BattleMode::Create Create;
    BattleMode::End End;
};

std::map<BattleKind, ModeRules>& Modes() {
    static std::map<BattleKind, ModeRules> modes;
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
        // A simulation also records this step for a unit that could not act. It does nothing then.
        if (step->Order == After_Unit_Use_Skill && !_model.LastAction().Result) return true;
        if (step->Order != _due.front()) return false;
        if (step->Order == Set_Unit_Use_Skill && !CommandsOwnUnitsOnce(*step)) return false;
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
        const BattleModel::PerformedAction& action = _model.LastAction();
        if (!action.TookTurn()) return NextAction();
        if (!action.Result) return {After_Action_Get_Dead_Info, After_Action_Ruling};
        return {After_Unit_Use_Skill, After_Action_Get_Dead_Info, After_Action_Ruling};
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

void CountBeaten(Player& player, const BattleUnit& monster, int64_t times) {
    player.Count(QuestTargetType::BattleMonsterIdAmount, times, {monster.Id});
    player.Count(QuestTargetType::BattleMonsterGroupIdAmount, times, {monster.PicId});
    player.Count(QuestTargetType::BattleMonsterAmountWithFeature, times, monster.Features());
}

void CountBeatenMonsters(Player& player, const BattleEndReslutData& end) {
    for (const UnitWaveInfo& wave : end.MonsterWaves) {
        for (const Ref<BattleUnit>& unit : wave.Units) {
            if (!unit->IsHero && !unit->IsAlive()) CountBeaten(player, *unit, 1);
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
    Modes().at(request.Kind).Create(player, *reply.Data);
    player.Kept<RunningBattle>().Data = reply.Data;
    ForgetLastEnd(player);
}

/// In the arena a battle may be given up or skipped. All others end by their recorded steps.
BattleEndReslutData EndOf(Player& player, const Ref<CreateBattleData>& battle, const C2M_BattleEnd& request) {
    using enum M2C_BattleEnd::ResultType;
    if (battle->Kind == BattleKind::PVP) {
        if (request.PVPExit) return {.Result = Lose};
        if (request.IsSkip) return Simulate(player, battle);
    }
    return *Require(Verify(player, battle, request.Orders, request.IsWin), Runing);
}

void EndBattle(Player& player, const C2M_BattleEnd& request, M2C_BattleEnd& reply) {
    using enum M2C_BattleEnd::ResultType;
    const Ref<CreateBattleData> battle = std::exchange(player.Kept<RunningBattle>().Data, nullptr);
    Require(battle, BattleRecord_Not_Find);
    Require(battle->Kind == request.Kind, Battle_Kind_NotMatch);
    const BattleEndReslutData end = EndOf(player, battle, request);
    reply = {.Result = end.Result, .Kind = battle->Kind, .Parameter1 = battle->Parameter1, .Parameter2 = battle->Parameter2};
    NoteStart(player, reply);
    if (end.Result == Win) CountBeatenMonsters(player, end);
    Modes().at(battle->Kind).End(player, *battle, end, reply);
}

void ExitBattle(Player& player, const C2M_ExitBattle&, M2C_ExitBattle&) {
    player.Kept<RunningBattle>().Data = nullptr;
    LeaveRaid(player);
}

void SetCommands(Player& player, const C2M_SetHeroCommandCustom& request, M2C_SetHeroCommandCustom&) {
    for (const Ref<SetHeroCommandCustom>& record : request.Datas) {
        Require(record && player.Hero(record->Id), M2C_SetHeroCommandCustom::ResultType::Hero_Not_Find);
        player.FindOrAdd(player.Kept<HeroCommands>().Datas, &SetHeroCommandCustom::Id, record->Id)->CommandCustom = record->CommandCustom;
    }
}

const Rules rules {CreateBattle, AnswerAgain(EndBattle), ExitBattle, SetCommands};

}  // namespace

BattleMode::BattleMode(BattleKind kind, Create create, End end) {
    Modes()[kind] = {create, end};
}

Rule AnswerAgain(Rule endBattle) {
    endBattle.Run = [end = endBattle.Run](Player& player, const Ref<ProtocolBase>& request, const Ref<ProtocolBase>& reply) {
        Ref<ProtocolBase>& last = player.Kept<LastEnd>().Reply;
        if (last && &last.Type() == &reply.Type()) return reply.Type().Ops->Assign(reply.Address(), last.Address());
        end(player, request, reply);
        last = reply;  // the server completes this very record after the rule (Replies.h)
    };
    return endBattle;
}

void ForgetLastEnd(Player& player) {
    player.Kept<LastEnd>().Reply = nullptr;
}

Ref<CreateBattleHero> MakeFighter(Player& player, const Guid& heroId, std::array<Guid, 3> equipIds) {
    const Ref<HeroData> hero = player.Hero(heroId);
    if (!hero) return nullptr;
    const HeroSetting& row = *player.Tables.Hero.Find(hero->HeroId);
    auto command = New<BattleUnitCommand>({.Kind = row.BattleCommand, .Target = row.BattleTarget, .Position = row.BattlePosition});
    if (auto set = Find(player.Kept<HeroCommands>().Datas, &SetHeroCommandCustom::Id, heroId)) command->Custom = set->CommandCustom;
    auto fighter = New<CreateBattleHero>({.Hero = hero, .Command = command});
    for (const Guid& id : equipIds) {
        if (Ref<EquipData> piece = player.Equip(id)) fighter->Equips.Add(piece);
    }
    return fighter;
}

std::unique_ptr<BattleModel> Replay(Player& player, const Ref<CreateBattleData>& battle, const Array<Ref<BattleOrder>>& steps) {
    auto model = std::make_unique<BattleModel>(player.Tables, battle);
    Referee referee(*model);
    for (const Ref<BattleOrder>& step : steps) {
        if (model->Result != RulingResult::None) break;
        if (!referee.Apply(step)) return nullptr;
    }
    return model;
}

std::optional<BattleEndReslutData> Verify(Player& player, const Ref<CreateBattleData>& battle, const Array<Ref<BattleOrder>>& steps,
                                          bool claimsWin) {
    using enum M2C_BattleEnd::ResultType;
    const std::unique_ptr<BattleModel> model = Replay(player, battle, steps);
    if (!model || model->GetBattleEndResult() != (claimsWin ? Win : Lose)) return std::nullopt;
    return model->GetBattleEndReslutData(player.EventBonuses());
}

BattleEndReslutData Simulate(Player& player, const Ref<CreateBattleData>& battle) {
    BattleModel model(player.Tables, battle);
    model.SimulateBattle();
    return model.GetBattleEndReslutData(player.EventBonuses());
}

void CountBeatenGroup(Player& player, uint32_t monsterGroup, int64_t times) {
    for (const Ref<MonsterWave>& wave : MonsterWave::GenerateMonsterWave(player.Tables, monsterGroup)) {
        for (const Ref<CreateBattleMonster>& monster : wave->Monsters) CountBeaten(player, BattleUnit(player.Tables, monster), times);
    }
}

int64_t FullBossHp(const Player& player, uint32_t stageId) {
    const StageSetting& stage = *player.Tables.Stage.Find(stageId);
    for (Row<MonsterGroupSetting> monster : player.Tables.MonsterGroups.GetMonsterGroups(stage.MonsterGroup)) {
        if (monster->IsBoss()) return BattleUnit(player.Tables, New<CreateBattleMonster>({.MonsterGroupId = monster->Id})).MaxHP();
    }
    return 1;
}

int64_t DamageToBoss(const BattleModel& model) {
    for (const UnitWaveInfo& wave : model.RightWaves) {
        for (const Ref<BattleUnit>& unit : wave.Units) {
            if (unit->IsBoss) return std::max<int64_t>(unit->StartHP - unit->HP() - model.BossOtherDmg, 0);
        }
    }
    return 0;
}

}  // namespace server
