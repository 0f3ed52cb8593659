/*
 * Keeps the buttons and the frame around the current room in step with that room, and passes each
 * press to the callback given to `Init`. `Init` must run before a room is set, because the masks
 * are worked out from its function for the open rooms. After that, `SetData` refreshes everything
 * at once, a pulse renews the times and masks, and screen updates resize the frame.
 */
#include "ui/residents/InfoControl.h"

#include "core/Widgets.h"
#include "core/screen/ScreenExtension.h"
#include "ui/residents/ResidentObj.h"
#include "ui/residents/ResidentTitle.h"

namespace game {

COMPONENT_FIELDS(InfoControl, _panel, _goAllMask, _rewardAllMask, _title, _buttons, _mapBtn, _managerListBtn, _goAllBtn, _rewardAllBtn,
                 _boardBtn, _boards)

void InfoControl::Init(float mapShift, Func<Array<Row<ResidentSetting>>()> getOpenResidentFunc, Action<ActionType> callBack) {
    _boardYDiff = 2 * mapShift;
    _getOpenResidentFunc = std::move(getOpenResidentFunc);
    ScreenUpdateCall::AddCall({this, &InfoControl::UpdateBoardBtn});
    using enum ActionType;
    const std::pair<Handle<Button>, ActionType> buttons[] {
        {_mapBtn, MapClick}, {_boardBtn, MapClick}, {_managerListBtn, ManagerList}, {_goAllBtn, GoAll}, {_rewardAllBtn, RewardAll}};
    // Each handler holds its own copy of `callBack`, as it runs long after `Init` has returned.
    for (const auto& [button, type] : buttons) button->Click.Add({this, [callBack, type] { callBack(type); }});
    _buttons->SelectHero = {this, [callBack] { callBack(SelectHero); }};
    _buttons->GetAward = {this, [callBack] { callBack(GetAward); }};
}

void InfoControl::SetData(const Handle<ResidentObj>& room) {
    _room = room;
    SetActive(static_cast<bool>(_room));
    if (!_room) return;
    _title->SetData(_room->Xml);
    UpdateTimeInfo();
    UpdateBoardBtn();
}

void InfoControl::SetActive(bool active) {
    _panel->Show(active);
    _boardBtn->Show(active);
}

void InfoControl::OnFrame() {
    if (_room && _pulse.Beats()) UpdateTimeInfo();
}

void InfoControl::UpdateTimeInfo() {
    _buttons->UpdateTimeInfo(_room->Xml);
    const Array<Row<ResidentSetting>> rooms = _getOpenResidentFunc();
    // A mask covers its button when there is no room that the button could act on.
    _rewardAllMask->Show(ResidentFacts::RoomsToClaim(rooms).IsEmpty());
    _goAllMask->Show(ResidentFacts::RoomsToFill(rooms).IsEmpty());
}

void InfoControl::UpdateBoardBtn() {
    // The screen can change while no room is set.
    if (!_room) return;
    // Half of what the room leaves free: a screen 1000 wide and a room 800 wide at full scale give
    // 100 on each side.
    const Vector2 margin = (ScreenExtension::NowScreenCalWH() - _room->Size() * _room->FullScale()) * 0.5f;
    _boards[0]->Object().SetHeight(margin.Y - _boardYDiff);
    _boards[1]->Object().SetHeight(margin.Y + _boardYDiff);
    _boards[2]->Object().SetWidth(margin.X);
    _boards[3]->Object().SetWidth(margin.X);
}

}  // namespace game
