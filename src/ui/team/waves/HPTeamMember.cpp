/*
 * Shows the slots of a wave and turns pointer events into taps or drags. A slot moves its own card
 * and passes the event through `EventAction` to the `TeamMemberEventCal` that its `TeamMemberSet`
 * owns, which tracks a single press or drag for the whole row. `InitObj` must run first, since it
 * picks the row and sets the callbacks of the slots. After a drop or a click on the hide switch,
 * the set recounts the hidden heroes.
 */
#include "ui/team/waves/HPTeamMember.h"

#include "core/Widgets.h"
#include "engine/render/Camera.h"
#include "engine/scene/Duplicate.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/layout/ShowOnly.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

RECORD_FIELDS("HPTeamMember.CommandInfo", HPTeamMember::CommandInfo, _command_kinds, _command_targets, _command_position)
COMPONENT_FIELDS(HPTeamMember, _deadObj, _equipDeadMask, _stateObj, _commandObj, _pvpHideLose, _pvpHideObjs, _pvpHideOns, _hp, _st,
                 _commandBtn, _pvpHideBtn, _commandInfo)
COMPONENT_FIELDS(TeamMemberSet, _temaMemberObj, _temaMemberExObj, _teamMemberDragTrans, _teamMembers, _teamMemberExs)

/// Shows the marker of the value, or the first one if it has none.
static void ShowMarker(const Array<Handle<SceneObject>>& markers, auto value) {
    // The unsigned cast covers both ends: with 3 markers, a value of 3 and a value of -1 both fall
    // back to marker 0.
    ShowOnly(markers, static_cast<uint32_t>(value) < markers.Count() ? static_cast<uint32_t>(value) : 0);
}

void HPTeamMember::CommandInfo::Show(const MemberCommand& command) const {
    ShowMarker(_command_kinds, command.CommandKind);
    ShowMarker(_command_targets, command.CommandTarget);
    ShowMarker(_command_position, command.CommandPosition);
}

void HPTeamMember::OnCreated() {
    MemberSlot::OnCreated();
    _commandBtn->Click.Add({this, [this] {
        if (RequireHero()) ClickCommandAction(*this);
    }});
    _pvpHideBtn->Click.Add({this, &HPTeamMember::PVPHideBtnClick});
}

void HPTeamMember::ShowMarks() {
    // Set before the check for a hero, so the button follows the mode even on an empty slot, where
    // `RequireHero` decides whether a click goes on.
    _commandBtn->Show(ShowsCommand);
    if (!_unit) {
        _member = _member.Emptied();
        return SetHideObj(false, false);
    }
    const HeroEligibility eligibility = _rules.EligibilityOf(*_unit);
    const HeroState state = _rules.GetStateAction(*_unit);
    _stateObj->Show(state.IsKept);
    _hp->fill = ShareOf(state.Hp, _unit->MaxHP());
    _st->fill = ShareOf(state.St, _unit->MaxST);
    // A spent hero gets this mark too, while the mask over the gear is for death alone. The ban
    // mark gives way to death, so those two don't show together.
    _deadObj->Show(eligibility.Spent || state.IsDead());
    _equipDeadMask->Show(state.IsDead());
    _banObj->Show(eligibility.Banned && !state.IsDead());
    _commandObj->Show(ShowsCommand);
    _commandInfo.Show(_member.Command);
}

void HPTeamMember::SetCommand(const MemberCommand& command) {
    _member.Command = command;
    UpdateData();
}

void HPTeamMember::SetHideObj(bool active, bool isOverLimit) {
    for (const Handle<SceneObject>& part : _pvpHideObjs) part->Show(active);
    for (const Handle<SceneObject>& part : _pvpHideOns) part->Show(_member.PVPHide);
    _pvpHideLose->Show(isOverLimit);
}

void HPTeamMember::PVPHideBtnClick() {
    // The slot only flips its own flag. Whether it is over the limit depends on the whole row, so
    // the callback recounts and then calls `SetHideObj` on the slots.
    _member.PVPHide = !_member.PVPHide;
    CheckPVPHideAction();
}

void HPTeamMember::OnPointer(const PointerEvent& event) {
    using enum PointerKind;
    // Hovering ends here; the other kinds go on to `EventAction`.
    if (event.Kind == Enter) return MoveCard(_hoverPosition);
    if (event.Kind == Down) MoveCard(_pressPosition);
    if (event.Kind == Up || event.Kind == Exit || event.Kind == Click) MoveCard(_normalPosition);
    EventAction(*this, event);
}

void TeamMemberEventCal::TeamMemberActionBack(HPTeamMember& member, const PointerEvent& eventData) {
    // While nothing is dragged, the slot decides: one that can't be dragged handles taps, and one
    // that can starts a drag at the press itself, before any movement, unless it is empty.
    if (!_drag) {
        if (!member.CanDrag()) return OnTap(member, eventData.Kind);
        if (eventData.Kind == PointerKind::Down && !member.Data().IsEmptyData()) StartDrag(member, eventData);
        return;
    }
    // Other fingers can neither move nor end a running drag.
    if (eventData.Finger != _finger) return;
    switch (eventData.Kind) {
        case PointerKind::BeginDrag:
        case PointerKind::Drag: return FollowPointer(*DragLayer, eventData);
        // `member` is the slot under the pointer here, not the dragged one. The drag stays active
        // until `EndDrag` cleans up.
        case PointerKind::Drop: return _dragMember->ChangePosition(member);
        case PointerKind::EndDrag: return EndDrag();
        case PointerKind::Up:
            if (!eventData.Dragging) EndDrag();  // no `EndDrag` follows a press that never became a drag
            return;
        default: return;
    }
}

void TeamMemberEventCal::OnTap(HPTeamMember& member, PointerKind kind) {
    // A tap counts if press and click hit the same slot and the pointer did not leave a slot in
    // between. The exchange forgets the press before the action runs.
    if (kind == PointerKind::Down) _dragMember = member;
    if (kind == PointerKind::Exit) _dragMember = {};
    if (kind != PointerKind::Click) return;
    const Handle<HPTeamMember> pressed = std::exchange(_dragMember, {});
    if (pressed.Get() == &member) member.ClickAction(member);
}

void TeamMemberEventCal::StartDrag(HPTeamMember& member, const PointerEvent& eventData) {
    _drag = true;
    _finger = eventData.Finger;
    _dragMember = member;
    // The copy is made while the slot is still in its place; only afterwards is the original moved
    // away.
    const Handle<HPTeamMember> copy = Duplicate(_dragMember, DragLayer);
    // The copy lies under the pointer, so it must not catch hits, or the drop would not reach the
    // slot below.
    for (const Handle<Drawable>& part : copy->Object().AllBelow<Drawable>(/*hiddenToo=*/true)) part->hit = false;
    // Moves it off the screen, since hiding it would end its press.
    member.Object().SetAnchorPosition({0, 2 * kCanvasHeight, 0});
    FollowPointer(*DragLayer, eventData);
}

void TeamMemberEventCal::EndDrag() {
    _drag = false;
    const Handle<HPTeamMember> dragged = std::exchange(_dragMember, {});
    // The zero anchor is the slot's resting place, and this undoes the move off the screen.
    dragged->Object().SetAnchorPosition({});
    DragLayer->DestroyChildrenObjects();
}

void TeamMemberSet::InitObj(const WndDataSetBase& wndDataSet, Action<HPTeamMember&> clickCommand,
                            Action<int32_t, int32_t> updatePVPHideNum) {
    const WndDataSetBase::SlotParts parts = wndDataSet.Parts();
    // `Slots()` depends on this flag, so it is set before the loop below.
    _useNormal = wndDataSet.UseNormal();
    _canHideNum = parts.HideNum;
    _updateOutPVPHideNum = std::move(updatePVPHideNum);
    _temaMemberObj->Show(_useNormal);
    _temaMemberExObj->Show(!_useNormal);
    _eventCal.DragLayer = _teamMemberDragTrans;
    for (const Handle<HPTeamMember>& slot : Slots()) {
        slot->ShowsCommand = parts.Command;
        slot->ClickCommandAction = clickCommand;
        slot->CheckPVPHideAction = {this, &TeamMemberSet::UpdatePVPHideNum};
        slot->EventAction = {this, [this](HPTeamMember& member, const PointerEvent& event) {
            // The drop must swap the heroes first, so that the recount sees the new order.
            _eventCal.TeamMemberActionBack(member, event);
            if (event.Kind == PointerKind::Drop) UpdatePVPHideNum();  // the marks go with the heroes
        }};
    }
}

void TeamMemberSet::UpdatePVPHideNum() {
    if (!_canHideNum) return;
    // The total is needed before the second pass, because it decides whether heroes who are not
    // hidden may still offer the switch.
    const auto count = static_cast<int32_t>(std::ranges::count_if(Slots(), [](const auto& slot) { return slot->Data().PVPHide; }));
    for (int32_t hidden = 0; const Handle<HPTeamMember>& slot : Slots()) {
        const HpTeamMemberData& member = slot->Data();
        if (member.PVPHide) ++hidden;
        // With a limit of 2 and three hidden heroes, the count is 3: heroes in view lose the
        // switch, hidden ones keep it, and the third hidden one in slot order is marked as over
        // the limit.
        const bool hasSwitch = !member.IsEmptyData() && (member.PVPHide || count < *_canHideNum);
        slot->SetHideObj(hasSwitch, member.PVPHide && hidden > *_canHideNum);
    }
    _updateOutPVPHideNum(count, *_canHideNum);
}

}  // namespace game
