#pragma once

#include "ui/battle/commands/UnitCard.h"

namespace game {

class BattleModel;

/// A unit's card in a battle between players. A tap shows its buffs.
class PVPActionUnit final : public UnitCard {
    COMPONENT(PVPActionUnit)

public:
    Action<const Ref<BattleUnit>&> ShowBuffInfoAction;

    void Initialize();
    /// Without a unit it hides.
    void SetData(const Ref<BattleUnit>& unit);
    void UpdateData(const Ref<BattleUnit>& unit);

private:
    Handle<Button> _showBuffBtn;
};

/// Both teams of a battle between players, in the place of the command strip.
class PVPUnitInfo final : public Component {
    COMPONENT(PVPUnitInfo)

public:
    Action<const Ref<BattleUnit>&> ShowBuffInfoAction;

    void Initialize();
    void InitializeUnit(const BattleModel& model);
    void UpdateUnitData(bool isLeft, const Ref<BattleUnit>& unit);

private:
    using Cards = Array<Handle<PVPActionUnit>>;

    Handle<PVPActionUnit> _unitTemplate;
    Handle<SceneObject> _leftUnitParent, _rightUnitParent;
    int32_t _leftUnitAmount = 5, _rightUnitAmount = 5;
    Cards _leftUnits, _rightUnits;

    Cards MakeCards(int32_t amount, const Handle<SceneObject>& parent);
};

}  // namespace game
