/*
 * Plays one battle from a creation record over a folder of tables and writes its course to the
 * standard output. `Run` reads the arguments, fills the settings and settles the list of orders,
 * either from a replay file or by letting a model simulate the battle. `TraceBattle` then plays
 * that list on a fresh model and writes a start line, a line for each order played and an end
 * line. The `Tell...` functions copy the state of the model into line records, which `WriteLine`
 * turns into JSON. Errors reach `main` as exceptions and go to the error output, so they do not
 * mix with the trace.
 */
#include "libs/settings/SettingIO.h"
#include "libs/utilities/Json.h"
#include "rules/battle/BattleModel.h"
#include "rules/events/ActivityAdd.h"

#include <filesystem>
#include <iostream>

// Plays a battle and writes a line of JSON for each step, to compare battles with another implementation of the same rules. Decimals are
// texts, which keep them exact.

namespace game {

constexpr std::string_view Usage =
    "battle-trace TABLES RECORD.json [--orders FILE] [--replay ORDERS.json]\n"
    "\n"
    "Plays the battle of a creation record over a folder of table files and writes a line of JSON for each step.\n"
    "  --orders FILE         writes the steps too\n"
    "  --replay ORDERS.json  takes these steps in place of its own\n";

// `TellUnit` fills these fields by position. Neighbours often share a type, so a field moved here
// but not there would still compile and put a number under the wrong name.
struct UnitStats {
    uint32_t Id = 0;
    int64_t MaxHP = 0, HP = 0;
    int32_t ST = 0, BaseAtk = 0, BaseDef = 0, HPRecoverAdd = 0, STRecoverAdd = 0, STAdd = 0, Hate = 0, ActionTimes = 0;
    int64_t BattlePower = 0;
    Text Crit, CritDamage, NegativeBuffHit, AntiNegativeBuff;
    RECORD(UnitStats)
};
RECORD_FIELDS("UnitStats", UnitStats, Id, MaxHP, HP, ST, BaseAtk, BaseDef, HPRecoverAdd, STRecoverAdd, STAdd, Hate, ActionTimes,
              BattlePower, Crit, CritDamage, NegativeBuffHit, AntiNegativeBuff)

using Waves = Array<Array<UnitStats>>;

struct StartLine {
    Array<Waves> start;  // the left side, the right side
    RECORD(StartLine)
};
RECORD_FIELDS("StartLine", StartLine, start)

struct UnitLine {
    Text side;
    int32_t slot = 0;
    uint32_t id = 0;
    int64_t HP = 0;
    int32_t ST = 0;
    bool alive = false;
    Array<Array<int64_t>> buffs = Empty;  // id, level, rounds left, uses left
    RECORD(UnitLine)
};
RECORD_FIELDS("UnitLine", UnitLine, side, slot, id, HP, ST, alive, buffs)

struct DamageLine {
    Text target;
    int32_t effect = 0;
    int64_t value = 0;
    Text mark;                            // "crit", "miss", "no effect" or nothing
    Array<Array<int64_t>> buffs = Empty;  // id, `AddResult`
    RECORD(DamageLine)
};
RECORD_FIELDS("DamageLine", DamageLine, target, effect, value, mark, buffs)

struct ActionLine {
    Text attacker, target;
    int32_t check = 0;
    uint32_t skill = 0;
    bool cover = false;
    Array<DamageLine> damage = Empty;
    RECORD(ActionLine)
};
RECORD_FIELDS("ActionLine", ActionLine, attacker, target, check, skill, cover, damage)

struct StepLine {
    uint32_t step = 0;
    int32_t order = 0, ruling = 0, round = 0;
    uint64_t draws = 0;
    Array<UnitLine> units = Empty;
    RECORD(StepLine)
};
RECORD_FIELDS("StepLine", StepLine, step, order, ruling, round, draws, units)

struct ActionStepLine : StepLine {
    ActionLine action;
    RECORD(ActionStepLine)
};
// The list names the fields of `StepLine` again and puts `action` behind them, so a field added to
// the base has to be added to both lists.
RECORD_FIELDS("ActionStepLine", ActionStepLine, step, order, ruling, round, draws, units, action)

struct EndResult {
    int32_t Result = 0;
    Array<int32_t> PVPWaveResult = Empty;
    uint32_t AddMoney = 0, PlayerExp = 0;
    Array<Ref<BaseItem>> FirstPassItems = Empty, MonsterDropItems = Empty, StageDropItems = Empty;
    Array<UnitStats> Heros = Empty;
    int32_t StageStar = 0;
    Waves MonsterWaves = Empty;
    int64_t BossOtherDmg = 0;
    RECORD(EndResult)
};
RECORD_FIELDS("EndResult", EndResult, Result, PVPWaveResult, AddMoney, PlayerExp, FirstPassItems, MonsterDropItems, StageDropItems, Heros,
              StageStar, MonsterWaves, BossOtherDmg)

struct EndLine {
    EndResult end;
    uint64_t draws = 0;
    RECORD(EndLine)
};
RECORD_FIELDS("EndLine", EndLine, end, draws)

namespace {

template <class T>
void WriteLine(const T& line) {
    std::cout << ToJson(line).View() << '\n';
}

// The four rates go through `ToText`, while whole numbers stay numbers.
UnitStats TellUnit(const BattleUnit& unit) {
    return {unit.Id,
            unit.MaxHP(),
            unit.HP(),
            unit.ST(),
            unit.BaseAtk(),
            unit.BaseDef(),
            unit.HPRecoverAdd(),
            unit.STRecoverAdd(),
            unit.STAdd(),
            unit.Hate(),
            unit.ActionTimes(),
            unit.BattlePower,
            unit.Crit().ToText(),
            unit.CritDamage().ToText(),
            unit.NegativeBuffHit().ToText(),
            unit.AntiNegativeBuff().ToText()};
}

Array<UnitStats> TellUnits(const Array<Ref<BattleUnit>>& units) {
    Array<UnitStats> told = Empty;
    for (const Ref<BattleUnit>& unit : units) told.Add(TellUnit(*unit));
    return told;
}

Waves TellWaves(const Array<UnitWaveInfo>& waves) {
    Waves told = Empty;
    for (const UnitWaveInfo& wave : waves) told.Add(TellUnits(wave.Units));
    return told;
}

Text Side(bool isLeft) {
    return isLeft ? Text("L") : Text("R");
}

Array<UnitLine> TellField(const BattleModel& model) {
    Array<UnitLine> lines = Empty;
    for (bool isLeft : {true, false}) {
        const Array<Ref<BattleUnit>>& units = isLeft ? model.LeftActionUnits : model.RightActionUnits;
        for (uint32_t i = 0; i < units.Count(); ++i) {
            if (!units[i]) continue;
            const BattleUnit& unit = *units[i];
            // The index is kept as the slot and empty slots are skipped, so units in places 0 and
            // 2 are written as 0 and 2, not 0 and 1. A dead unit that still holds its place is
            // written too, with `alive` false. The reference from `Emplace` is used up before the
            // next line is added.
            UnitLine& line = lines.Emplace(UnitLine {Side(isLeft), static_cast<int32_t>(i), unit.Id, unit.HP(), unit.ST(), unit.IsAlive()});
            for (const Ref<Buff>& buff : unit.Buffs()) line.buffs.Add({buff->Id(), buff->Level(), buff->Round(), buff->Times()});
        }
    }
    return lines;
}

/// The side and the slot, like "L0". Null for nobody.
Text TellPlace(const BattleModel& model, const Ref<BattleUnit>& unit) {
    for (bool isLeft : {true, false}) {
        // A null unit becomes -1 without a search, so an empty slot of the field is not taken for
        // it.
        int32_t slot = unit ? (isLeft ? model.LeftActionUnits : model.RightActionUnits).IndexOf(unit) : -1;
        if (slot >= 0) return Side(isLeft) + std::to_string(slot);
    }
    return nullptr;
}

// The first mark that applies wins: a critical hit that also missed is told as "miss", and one
// without effect as "no effect".
Text TellMark(const DamageInfo& info) {
    if (info.IsDamageNoEffect) return "no effect";
    if (info.IsMiss) return "miss";
    return info.IsCrit ? Text("crit") : Text("");
}

ActionLine TellAction(const BattleModel& model) {
    const BattleModel::PerformedAction& action = model.LastAction();
    // Only the first four fields are given; `cover` and `damage` keep their defaults for an action
    // that has no result. A missing skill is written as 0.
    ActionLine line {TellPlace(model, action.Attacker), TellPlace(model, action.Target), static_cast<int32_t>(action.Check),
                     action.Skill ? action.Skill->SkillId() : 0};
    if (!action.Result) return line;
    line.cover = action.Result->IsCoverAttack;
    for (const DamageInfo& info : action.Result->DamageInfos) {
        DamageLine& damage =
            line.damage.Emplace(DamageLine {TellPlace(model, info.Target), static_cast<int32_t>(info.Effect), info.Value, TellMark(info)});
        for (const AddBuffInfo& buff : info.Buffs) damage.buffs.Add({buff.BuffId(), static_cast<int64_t>(buff.Result)});
    }
    return line;
}

EndResult TellEnd(const BattleEndReslutData& end) {
    return {static_cast<int32_t>(end.Result),
            end.PVPWaveResult,
            end.AddMoney,
            end.PlayerExp,
            end.FirstPassItems,
            end.MonsterDropItems,
            end.StageDropItems,
            TellUnits(end.Heros),
            end.StageStar,
            TellWaves(end.MonsterWaves),
            end.BossOtherDmg};
}

void TraceBattle(const GameSettingContext& settings, const Ref<CreateBattleData>& data, const Array<Ref<BattleOrder>>& orders) {
    BattleModel model(settings, data);
    WriteLine(StartLine {{TellWaves(model.LeftWaves), TellWaves(model.RightWaves)}});
    // Orders behind the one that decides the battle are not played: if the result is set by order
    // 29 of 40, the trace ends with step 29.
    for (uint32_t i = 0; i < orders.Count() && model.Result == RulingResult::None; ++i) {
        const RulingResult ruling = model.CalculateBattleOrder(orders[i]);
        // This is read after the order was calculated, so the line shows the field and the count
        // of draws as the order left them.
        const StepLine line {
            i, static_cast<int32_t>(orders[i]->Order), static_cast<int32_t>(ruling), model.Round, model.Seed().Draws(), TellField(model)};
        // `LastAction` is told only for the use of a skill. Other orders get the plain line,
        // without an `action`.
        if (orders[i]->Order == BattleOrder::OrderType::Unit_Use_Skill) {
            WriteLine(ActionStepLine {line, TellAction(model)});
        } else {
            WriteLine(line);
        }
    }
    // The end data is made in a statement of its own before the draws are read, so draws it may
    // take are counted in the end line.
    const EndResult end = TellEnd(model.GetBattleEndReslutData({}));
    WriteLine(EndLine {end, model.Seed().Draws()});
}

/// A table without a file stays empty. Only the environment variables are made up, since the load needs them.
void LoadTables(GameSettingContext& settings, const std::filesystem::path& folder) {
    // Without this check a mistyped folder would pass as one in which every table is missing, and
    // the battle would run over empty tables.
    if (!std::filesystem::is_directory(folder)) throw IoError(Format("There is no folder {0}.", folder.string()));
    const Text gameDay = R"(<root><environment_variable id="1" value="0"/><environment_variable id="2" value="0:0"/></root>)";
    settings.LoadFromXmlFilesTogether([&](std::string_view name) {
        const std::filesystem::path file = folder / name;
        if (std::filesystem::exists(file)) return SettingIO::LoadFile(file.string());
        return name == "environment_variable.xml" ? gameDay : Text("<root/>");
    });
}

void Run(const std::vector<std::string>& args) {
    std::vector<std::string> files;
    std::string ordersFile, replayFile;
    for (size_t i = 0; i < args.size(); ++i) {
        // An option takes the next argument whatever it looks like, and a repeated option keeps
        // its last file. Any other argument counts as a file, so a misspelt option ends up in the
        // check for two files below.
        std::string* option = args[i] == "--orders" ? &ordersFile : args[i] == "--replay" ? &replayFile : nullptr;
        if (option && i + 1 == args.size()) throw ArgumentError("A file is missing behind " + args[i] + ".");
        if (option) {
            *option = args[++i];
        } else {
            files.push_back(args[i]);
        }
    }
    if (files.size() != 2) throw ArgumentError(Usage);

    GameSettingContext settings;
    LoadTables(settings, files[0]);
    auto data = New(FromJson<CreateBattleData>(SettingIO::LoadFile(files[1]).View()));
    Array<Ref<BattleOrder>> orders;
    // This model only finds the orders. `TraceBattle` builds a second one from the same data and
    // plays them again, which is the same path a replay takes.
    if (replayFile.empty()) {
        BattleModel model(settings, data);
        model.SimulateBattle();
        orders = model.BattleOrders;
    } else {
        orders = FromJson<Array<Ref<BattleOrder>>>(SettingIO::LoadFile(replayFile).View());
    }
    // Saved before the trace starts, so the orders are on disk even if playing them throws. With a
    // replay the loaded orders are written out again.
    if (!ordersFile.empty()) SettingIO::SaveFile(ordersFile, ToJson(orders).View());
    TraceBattle(settings, data, orders);
}

}  // namespace

}  // namespace game

int main(int count, char** args) {
    try {
        game::Run({args + 1, args + count});
        return 0;
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
