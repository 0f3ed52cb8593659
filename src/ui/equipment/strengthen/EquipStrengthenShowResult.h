#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BattleEquip;

/// One line of an `EquipStrengthenShowResult`.
class EquipStrengthenChangeInfo final : public Component {
    COMPONENT(EquipStrengthenChangeInfo)

public:
    void SetLevel(const Text& title, int32_t newLevel, int32_t maxLevel);
    void SetAbilityUp(const Text& title, const Text& value);
    void SetAbilityAdd(const Text& abilityName, const Text& value);
    void SetGetSkill(const Text& value);

private:
    Handle<Label> _title, _newLevel, _maxLevel, _abilityUp, _abilityAdd;
    Handle<SceneObject> _levelArea, _arrow;
};

/// The effect after a step of strengthening, with what has risen. Each step gets its own, which ends by itself.
class EquipStrengthenShowResult final : public Component {
    COMPONENT(EquipStrengthenShowResult)

public:
    void ShowLv(int32_t oldLevel, const BattleEquip& newEquip);
    void ShowRankUp(const BattleEquip& newEquip);

protected:
    void OnCreated() override { Object().Destroy(_showResultTime); }

private:
    Handle<EquipStrengthenChangeInfo> _changeInfoTemplate;
    Handle<SceneObject> _strengthenLvParticle, _lvUpParticle, _strengthenRankParticle, _rankUpParticle, _changeInfoParent;
    float _showResultTime = 4;

    Handle<EquipStrengthenChangeInfo> AddLine();
};

}  // namespace game
