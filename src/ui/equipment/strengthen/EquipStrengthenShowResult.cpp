/*
 * Shows the gains of a step as lines of text with particle effects. ShowLv and ShowRankUp add
 * their lines through AddLine and fill each with a setter of EquipStrengthenChangeInfo. The
 * setters build on each other: SetGetSkill clears the line, and SetAbilityUp and SetLevel then
 * switch on what they need.
 */
#include "ui/equipment/strengthen/EquipStrengthenShowResult.h"

#include "core/Widgets.h"
#include "rules/battle/BattleEquip.h"
#include "ui/shared/equipment/EquipStats.h"

namespace game {

COMPONENT_FIELDS(EquipStrengthenChangeInfo, _title, _newLevel, _maxLevel, _abilityUp, _abilityAdd, _levelArea, _arrow)
COMPONENT_FIELDS(EquipStrengthenShowResult, _changeInfoTemplate, _strengthenLvParticle, _lvUpParticle, _strengthenRankParticle,
                 _rankUpParticle, _changeInfoParent, _showResultTime)

static constexpr uint32_t kLevelText = 923, kRankText = 924, kLevelCapText = 925;

void EquipStrengthenChangeInfo::SetLevel(const Text& title, int32_t newLevel, int32_t maxLevel) {
    SetAbilityUp(title, "");
    // Comes after SetAbilityUp, which hides the level area through SetGetSkill.
    _levelArea->Show();
    _newLevel->text = Format("{0}", newLevel);
    _maxLevel->text = Format("/{0}", maxLevel);
}

void EquipStrengthenChangeInfo::SetAbilityUp(const Text& title, const Text& value) {
    SetGetSkill("");
    _title->text = title;
    _abilityUp->text = value;
    _arrow->Show();
}

void EquipStrengthenChangeInfo::SetAbilityAdd(const Text& abilityName, const Text& value) {
    SetGetSkill(FormatString(TextId("Gear.Gain"), abilityName, value));
}

// Resets the line to a plain text, with title, value, level area and arrow off.
void EquipStrengthenChangeInfo::SetGetSkill(const Text& value) {
    _title->text = "";
    _abilityUp->text = "";
    _abilityAdd->text = value;
    _levelArea->Hide();
    _arrow->Hide();
}

void EquipStrengthenShowResult::ShowLv(int32_t oldLevel, const BattleEquip& newEquip) {
    _strengthenLvParticle->Show();
    // A step can add experience without a level; then the first particle is the whole result.
    if (newEquip.Level() == oldLevel) return;
    AddLine()->SetLevel(GetString(kLevelText), newEquip.Level(), newEquip.MaxLevel());
    // From level 10 to 12, the rises are asked for 2 levels.
    for (const EquipStats::Rise& rise : EquipStats::Rises(newEquip, newEquip.Level() - oldLevel)) {
        const Text title = GetString(rise.Title);
        if (rise.IsTotal) {
            AddLine()->SetAbilityUp(title, rise.Value);
        } else {
            AddLine()->SetAbilityAdd(title, rise.Value);
        }
    }
    _lvUpParticle->Show();
}

void EquipStrengthenShowResult::ShowRankUp(const BattleEquip& newEquip) {
    AddLine()->SetLevel(GetString(kRankText), newEquip.Rank(), newEquip.MaxRank());
    AddLine()->SetAbilityUp(GetString(kLevelCapText), Format("{0}", newEquip.MaxLevel()));
    _strengthenRankParticle->Show();
    _rankUpParticle->Show();
}

Handle<EquipStrengthenChangeInfo> EquipStrengthenShowResult::AddLine() {
    _changeInfoParent->Show();
    // Each line is a new copy of the template; earlier ones are not removed here.
    Handle<EquipStrengthenChangeInfo> line = Duplicate(_changeInfoTemplate, _changeInfoParent);
    line->Show();
    return line;
}

}  // namespace game
