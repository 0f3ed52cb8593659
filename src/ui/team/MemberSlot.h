#pragma once

#include "engine/scene/SceneObject.h"
#include "ui/shared/team/Members.h"

namespace game {

class HeroLargeObj;
class TeamEquipObj;

/// Three icons of gear, with the tags of the set that they form.
struct EquipIcons {
    Handle<TeamEquipObj> _equip1, _equip2, _equip3;

    void Show(const EquipRows& rows) const;
    RECORD(EquipIcons)
};

/// Puts the object under the pointer. Its parent has an image, if only an unseen one.
void FollowPointer(SceneObject& object, const PointerEvent& event);

/// One position in a team editor. It holds ids only, and looks hero and gear up whenever it is drawn.
class MemberSlot : public Component {
    COMPONENT(MemberSlot)

public:
    Action<MemberSlot&> ClickAction, ClickEquipAction;

    void Initialize(uint8_t position, TeamRules rules);
    /// Shows the first of them at its position, which is also what a change is measured against.
    void SetTeamMemberData(const Members& stored);
    /// Only measures against them.
    void SetStored(const Members& stored);

    const HpTeamMemberData& Data() const { return _member; }
    int64_t BattlePower() const;
    bool HaveChange() const { return _member != _oldMember; }
    /// Without gear; null for an empty slot.
    Ref<BattleUnit> GetBattleUnit() const { return OwnUnit(_member.HeroId); }

    /// The gear stays with the slot, except a weapon that the new hero cannot wield.
    void ChangeHeroId(const Guid& heroId);
    void EditEquipEndUpdate(const EditEquipData& data);
    /// The two exchange all that they hold.
    void ChangePosition(MemberSlot& member);
    void Clear();
    /// Draws hero, gear and marks again.
    void UpdateData();
    /// While positions are changed, its buttons are out of the way.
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
    /// After card and gear, also for an empty slot.
    virtual void ShowMarks() {}

    void MoveCard(Vector3 position);
    /// Tells the player so if it is empty.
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
    /// With the finger that drags or drops.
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
