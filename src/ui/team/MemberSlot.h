#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/shared/team/Members.h"

namespace game {

class HeroLargeObj;
class TeamEquipObj;

/// Three icons of gear. Those that form a set are tagged.
struct EquipIcons {
    Handle<TeamEquipObj> _equip1, _equip2, _equip3;

    void Show(const EquipRows& rows) const;
    RECORD(EquipIcons)
};

/// Moves the object to the pointer. Its parent needs an image, if only an invisible one.
void FollowPointer(SceneObject& object, const PointerEvent& event);

/// One position in a team editor. It keeps only ids; `UpdateData` looks up hero and gear.
class MemberSlot : public Component {
    COMPONENT(MemberSlot)

public:
    Action<MemberSlot&> ClickAction, ClickEquipAction;

    void Initialize(uint8_t position, TeamRules rules);
    /// Shows the stored member at this position and drops all edits.
    void SetTeamMemberData(const Members& stored);
    /// Sets the members that `HaveChange` compares with. The edits stay.
    void SetStored(const Members& stored);

    const HpTeamMemberData& Data() const { return _member; }
    int64_t BattlePower() const;
    bool HaveChange() const { return _member != _oldMember; }
    /// Without gear; null for an empty slot.
    Ref<BattleUnit> GetBattleUnit() const { return OwnUnit(_member.HeroId); }

    /// The new hero takes over the gear, except a weapon of another kind. An empty id empties the slot.
    void ChangeHeroId(const Guid& heroId);
    void EditEquipEndUpdate(const EditEquipData& data);
    /// Swaps the members of the two slots.
    void ChangePosition(MemberSlot& member);
    void Clear();
    void UpdateData();
    /// In position mode the slot can be dragged, and its buttons are hidden.
    void SetCanDrag(bool canDrag);
    bool CanDrag() const { return _canDrag; }

protected:
    HpTeamMemberData _member;
    TeamRules _rules;
    /// With its gear; null while no hero is shown.
    Ref<BattleUnit> _unit;
    bool _canDrag = false;
    Handle<SceneObject> _banObj;
    Vector3 _hoverPosition, _normalPosition, _pressPosition;

    void OnCreated() override;
    virtual void OnPointer(const PointerEvent& event) {}
    /// Shows marks like a ban. Runs in each `UpdateData`, also for an empty slot.
    virtual void ShowMarks() {}

    void MoveCard(Vector3 position);
    /// False for an empty slot. The player is then told to choose a hero.
    bool RequireHero() const;

private:
    HpTeamMemberData _oldMember;
    Handle<SceneObject> _memberObj, _emptyObj, _buttonsObj;
    Handle<HeroLargeObj> _heroLargeObj;
    Handle<Button> _equipBtn;
    EquipIcons _equips;

    void ClickEquipBtn();
};

/// A position of a stage team. In position mode the slot itself follows the pointer.
class TeamMember final : public MemberSlot {
    COMPONENT(TeamMember)

public:
    Action<TeamMember&> LongPressAction, EndDragAction;
    /// These also get the number of the finger.
    Action<TeamMember&, int32_t> BeginDragAction, DropAction;

protected:
    void OnPointer(const PointerEvent& event) override;
    void ShowMarks() override;

private:
    Handle<Image> _collider;
    Vector3 _startPosition;
    RoutineHandle _pointerDownRoutine;

    void OnPress(const PointerEvent& event);
    void OnDrag(const PointerEvent& event);
    Routine WaitForLongPress();
};

}  // namespace game
