#pragma once

#include "ui/team/MemberSlot.h"
#include "ui/team/waves/WndDataSetBase.h"

namespace game {

/// A position of a wave. It shows hero and gear, the remaining HP and ST, the command, and whether attackers see the hero.
class HPTeamMember final : public MemberSlot {
    COMPONENT(HPTeamMember)

public:
    struct CommandInfo {
        Array<Handle<SceneObject>> _command_kinds, _command_targets, _command_position;

        void Show(const MemberCommand& command) const;
        RECORD(CommandInfo)
    };

    Action<HPTeamMember&, const PointerEvent&> EventAction;
    Action<HPTeamMember&> ClickCommandAction;
    Action<> CheckPVPHideAction;
    bool ShowsCommand = false;

    void SetCommand(const MemberCommand& command);
    /// Sets the command "attack" for the hero who will be put here. An empty slot does not show it.
    void PresetAttack() { _member.Command.CommandKind = BattleCommandKind::Attack; }
    /// `active` shows the switch for hiding; `isOverLimit` marks a hidden hero beyond the allowed number.
    void SetHideObj(bool active, bool isOverLimit);

protected:
    void OnCreated() override;
    void OnPointer(const PointerEvent& event) override;
    void ShowMarks() override;

private:
    Handle<SceneObject> _deadObj, _equipDeadMask, _stateObj, _commandObj, _pvpHideLose;
    Array<Handle<SceneObject>> _pvpHideObjs, _pvpHideOns;
    Handle<Image> _hp, _st;
    Handle<Button> _commandBtn, _pvpHideBtn;
    CommandInfo _commandInfo;

    void PVPHideBtnClick();
};

/// Turns the pointer on a row of slots into clicks or, in position mode, into drags of a copy.
class TeamMemberEventCal final : public Node {
public:
    Handle<SceneObject> DragLayer;

    void TeamMemberActionBack(HPTeamMember& member, const PointerEvent& eventData);

private:
    Handle<HPTeamMember> _dragMember;  // the slot that is pressed or dragged
    bool _drag = false;
    int32_t _finger = 0;  // the finger that drags

    void OnTap(HPTeamMember& member, PointerKind kind);
    void StartDrag(HPTeamMember& member, const PointerEvent& eventData);
    void EndDrag();
};

/// Two rows of slots. Each mode uses one of them.
class TeamMemberSet final : public Component {
    COMPONENT(TeamMemberSet)

public:
    /// `updatePVPHideNum` gets how many are hidden, and how many may be.
    void InitObj(const WndDataSetBase& wndDataSet, Action<HPTeamMember&> clickCommand, Action<int32_t, int32_t> updatePVPHideNum);
    const Array<Handle<HPTeamMember>>& Slots() const { return _useNormal ? _teamMembers : _teamMemberExs; }
    /// Does nothing for a team that can't hide heroes. At the limit, only hidden heroes keep their switch.
    void UpdatePVPHideNum();

private:
    Handle<SceneObject> _temaMemberObj, _temaMemberExObj, _teamMemberDragTrans;
    Array<Handle<HPTeamMember>> _teamMembers, _teamMemberExs;

    bool _useNormal = true;
    std::optional<int32_t> _canHideNum;
    Action<int32_t, int32_t> _updateOutPVPHideNum;
    TeamMemberEventCal _eventCal;
};

}  // namespace game
