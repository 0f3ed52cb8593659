/*
 * Builds a row of unit cards for each side and keeps them in step with the battle. Initialize
 * clones the cards, InitializeUnit gives each card the unit at the same position in the model, and
 * UpdateUnitData later finds a card by the unit's id. A tap passes from the card's button through
 * the card's ShowBuffInfoAction to that of the panel.
 */
#include "ui/battle/commands/PVPUnitInfo.h"

#include "core/Widgets.h"
#include "engine/scene/Duplicate.h"
#include "rules/battle/BattleModel.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(PVPActionUnit, _showBuffBtn)
COMPONENT_FIELDS(PVPUnitInfo, _unitTemplate, _leftUnitParent, _rightUnitParent, _leftUnitAmount, _rightUnitAmount)

void PVPActionUnit::Initialize() {
    _showBuffBtn->Click.Add({this, [this] { ShowBuffInfoAction(_unit); }});
}

void PVPActionUnit::SetData(const Ref<BattleUnit>& unit) {
    // Has to come before ShowPortrait, which reads the _unit that is stored here.
    UpdateData(unit);
    Show(bool(unit));
    if (unit) ShowPortrait(UnitPicName(*unit));
}

void PVPActionUnit::UpdateData(const Ref<BattleUnit>& unit) {
    _unit = unit;
    if (unit) ShowState();
}

void PVPUnitInfo::Initialize() {
    _leftUnits = MakeCards(_leftUnitAmount, _leftUnitParent);
    _rightUnits = MakeCards(_rightUnitAmount, _rightUnitParent);
}

PVPUnitInfo::Cards PVPUnitInfo::MakeCards(int32_t amount, const Handle<SceneObject>& parent) {
    Cards cards;
    for (int32_t i = 0; i < amount; ++i) {
        Handle<PVPActionUnit> card = cards.Emplace(Duplicate(_unitTemplate, parent));
        card->Initialize();
        // The lambda reads the panel's action at the time of the tap, so that action may be
        // assigned after Initialize.
        card->ShowBuffInfoAction = {this, [this](const Ref<BattleUnit>& unit) { ShowBuffInfoAction(unit); }};
    }
    return cards;
}

void PVPUnitInfo::InitializeUnit(const BattleModel& model) {
    for (bool isLeft : {true, false}) {
        int32_t position = 0;
        for (const Handle<PVPActionUnit>& card : isLeft ? _leftUnits : _rightUnits) {
            card->SetData(model.GetBattleUnit(isLeft, position));
            ++position;
        }
    }
}

void PVPUnitInfo::UpdateUnitData(bool isLeft, const Ref<BattleUnit>& unit) {
    if (!unit) return;
    for (const Handle<PVPActionUnit>& card : isLeft ? _leftUnits : _rightUnits) {
        if (card->UniqueId() == unit->UniqueId) card->UpdateData(unit);
    }
}

}  // namespace game
