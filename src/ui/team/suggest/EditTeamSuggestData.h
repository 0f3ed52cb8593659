#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "ui/shared/team/Lineup.h"

namespace game {

class BattleEquip;

/// How a suggested team is chosen. Each kind of editor keeps its own choices on the device.
struct EditTeamSuggestData {
    using UseWndType = EditTeamUse;
    enum class HeroElementType : int32_t { None = 1, Fire = 2, Water = 4, Wood = 8, Chaos = 16, Light = 32, Dark = 64, All = 126 };
    enum class HeroValueType : int32_t { BattlePower, Lv, Atk, Hp, Def };
    // The stats that sort gear. Of the chosen ones, the lowest bit counts first.
    enum class EquipArmsValueType : int32_t {
        InitialAtk = 1,
        AtkRate = 2,
        Crit = 4,
        CritDamage = 8,
        HPRecover = 16,
        STRecover = 32,
        STAdd = 64,
        All = 127,
    };
    enum class EquipAccessoryValueType : int32_t {
        InitialHP = 1,
        HPRate = 2,
        Def = 4,
        CritDamage = 8,
        HPRecover = 16,
        STRecover = 32,
        STAdd = 64,
        All = 127,
    };
    enum class EquipAmuletValueType : int32_t {
        AntiNegativeBuff = 1,
        NegativeBuffHit = 2,
        InitialST = 4,
        CritDamage = 8,
        HPRecover = 16,
        STRecover = 32,
        STAdd = 64,
        All = 127,
    };
    using Pieces = std::vector<BattleEquip>;

    HeroElementType HeroElement = HeroElementType::All;
    HeroValueType HeroValue = HeroValueType::BattlePower;
    EquipArmsValueType EquipArmsValue = EquipArmsValueType::All;
    EquipAccessoryValueType EquipAccessoryValue = EquipAccessoryValueType::All;
    EquipAmuletValueType EquipAmuletValue = EquipAmuletValueType::All;

    EditTeamSuggestData() = default;
    /// Reads the choices that were saved last.
    explicit EditTeamSuggestData(UseWndType useWndType);
    void Save() const;

    /// Suggests the heroes whom the stage requires, and then the best for whom `filterHero` is false. Earlier places get the better gear.
    /// It takes no piece of `equipUse`, and adds those that it takes.
    Lineup TrySetSuggessTeamData(Row<StageSetting> stageXml, const std::function<bool(const BattleUnit&)>& filterHero,
                                 std::set<Guid>& equipUse) const;

    // The ids of the pieces of one kind, the best first.
    Array<Guid> EquipArmsOrder(const Pieces& baseData, EquipKind armsType) const;
    Array<Guid> EquipAccessoryOrder(const Pieces& baseData) const;
    Array<Guid> EquipAmuletOrder(const Pieces& baseData) const;

private:
    UseWndType _useWndType = UseWndType::Normail;

    TeamHeros ChooseHeros(Row<StageSetting> stageXml, const std::function<bool(const BattleUnit&)>& filterHero) const;
    bool IsElementChosen(const BattleUnit& hero) const;
    std::array<int64_t, 4> KeysOf(const BattleUnit& hero) const;
};

}  // namespace game
