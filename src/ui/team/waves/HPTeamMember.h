#pragma once

#include "ui/team/MemberSlot.h"
#include "ui/team/waves/WndDataSetBase.h"

namespace game {

/// A position of a wave. Beside hero and gear it shows what the hero has left, its command, and whether it is hidden from attackers.
class HPTeamMember final : public MemberSlot {
    COMPONENT(HPTeamMember)

public:
    /// One marker of each list is shown.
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
    /// Unseen while it is empty, and for the hero who comes.
    void PresetAttack() { _member.Command.CommandKind = BattleCommandKind::Attack; }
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

/// The pointer on a row of slots: a tap, or in position mode the drag of a copy onto another slot.
class TeamMemberEventCal final : public Node {
public:
    Handle<SceneObject> DragLayer;

    void TeamMemberActionBack(HPTeamMember& member, const PointerEvent& eventData);

private:
    Handle<HPTeamMember> _dragMember;
    bool _drag = false;
    int32_t _finger = 0;  // that drags

    void OnTap(HPTeamMember& member, PointerKind kind);
    void StartDrag(HPTeamMember& member, const PointerEvent& eventData);
    void EndDrag();
};

/// The two rows of slots, of which a mode uses one.
class TeamMemberSet final : public Component {
    COMPONENT(TeamMemberSet)

public:
    /// `updatePVPHideNum` gets how many are hidden, and how many may be.
    void InitObj(const WndDataSetBase& wndDataSet, Action<HPTeamMember&> clickCommand, Action<int32_t, int32_t> updatePVPHideNum);
    const Array<Handle<HPTeamMember>>& Slots() const { return _useNormal ? _teamMembers : _teamMemberExs; }
    /// At the limit only those who are hidden keep their switch.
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
