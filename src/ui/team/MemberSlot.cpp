#include "ui/team/MemberSlot.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "engine/render/Stage.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/EquipManager.h"
#include "ui/widgets/cards/HeroLargeObj.h"
#include "ui/widgets/icons/TeamEquipObj.h"
#include "ui/widgets/teams/TeamStrip.h"

namespace game {

RECORD_FIELDS("EquipIcons", EquipIcons, _equip1, _equip2, _equip3)
COMPONENT_FIELDS(MemberSlot, _banObj, _hoverPosition, _normalPosition, _pressPosition, _memberObj, _emptyObj, _buttonsObj, _heroLargeObj,
                 _equipBtn, _equips)
COMPONENT_FIELDS(TeamMember, _collider)

static constexpr uint32_t kChooseHeroFirstText = 6056;
static constexpr double kLongPressSeconds = 0.5;

void EquipIcons::Show(const EquipRows& rows) const {
    auto idOf = [&](size_t place) { return rows.at(place) ? rows.at(place)->Id : 0; };
    const EquipManager::SetInfo set = EquipManager::GetEquipSetInfo(idOf(0), idOf(1), idOf(2));
    for (size_t place = 0; const Handle<TeamEquipObj>& icon : {_equip1, _equip2, _equip3}) {
        icon->SetData(rows.at(place));
        icon->SetEquipSetTag(set.SetEquipIds.Contains(idOf(place)));
        ++place;
    }
}

void MemberSlot::OnCreated() {
    using enum PointerKind;
    for (PointerKind kind : {Enter, Exit, Down, Up, Click, BeginDrag, Drag, EndDrag, Drop})
        Object().Pointer(kind).Add({this, &MemberSlot::OnPointer});
    _equipBtn->Click.Add({this, &MemberSlot::ClickEquipBtn});
}

void MemberSlot::Initialize(uint8_t position, TeamRules rules) {
    _member.Position = position;
    _rules = std::move(rules);
    _heroLargeObj->Initialize();
}

void MemberSlot::SetTeamMemberData(const Members& stored) {
    SetStored(stored);
    _member = _oldMember;
    UpdateData();
}

void MemberSlot::SetStored(const Members& stored) {
    auto found = std::ranges::find(stored, _member.Position, &HpTeamMemberData::Position);
    // An empty place may be stored with a command, which the slot cannot show.
    const bool isEmpty = found == stored.end() || found->IsEmptyData();
    _oldMember = isEmpty ? _member.Emptied() : *found;
    _member.Wave = _oldMember.Wave;  // a new team gets it with its first save, which is no edit
}

int64_t MemberSlot::BattlePower() const {
    return _unit ? _unit->BattlePower : 0;
}

void MemberSlot::UpdateData() {
    _unit = TeamPlace::Own(_member.HeroId, {_member.EquipId1, _member.EquipId2, _member.EquipId3}).Unit;
    _memberObj->Show(bool(_unit));
    _emptyObj->Show(!_unit);
    if (_unit) {
        _heroLargeObj->SetData(_unit, HeroSortType::BattlePower);
        _heroLargeObj->SetSkillExpRadio(_rules.GetHeroStrengthenExpAdd(_unit->Id));
        _equips.Show(EquipRowsOf(_member.Worn()));
    } else {
        _member.Wear({});
    }
    ShowMarks();
    MoveCard(_normalPosition);
}

void MemberSlot::ChangeHeroId(const Guid& heroId) {
    if (heroId == _member.HeroId) return;
    const Ref<BattleUnit> next = OwnUnit(heroId);
    if (next && _unit && next->Arms != _unit->Arms) _member.EquipId1 = {};
    _member.HeroId = heroId;
    UpdateData();
}

void MemberSlot::EditEquipEndUpdate(const EditEquipData& data) {
    _member.Wear(data);
    UpdateData();
}

void MemberSlot::ChangePosition(MemberSlot& member) {
    std::swap(_member, member._member);
    std::swap(_member.Position, member._member.Position);
    std::swap(_member.Wave, member._member.Wave);
    UpdateData();
    member.UpdateData();
}

void MemberSlot::Clear() {
    _member = _member.Emptied();
    UpdateData();
}

void MemberSlot::SetCanDrag(bool canDrag) {
    _canDrag = canDrag;
    _buttonsObj->Show(!canDrag);
}

void MemberSlot::MoveCard(Vector3 position) {
    _heroLargeObj->Object().SetAnchorPosition(position);
}

bool MemberSlot::RequireHero() const {
    if (_member.IsEmptyData()) AlertMessage::Create(GetString(kChooseHeroFirstText));
    return !_member.IsEmptyData();
}

void MemberSlot::ClickEquipBtn() {
    if (RequireHero()) ClickEquipAction(*this);
}

void FollowPointer(SceneObject& object, const PointerEvent& event) {
    if (std::optional<Vector2> point = FindPoint(*object.Parent(), event.Position)) object.SetPosition({point->X, point->Y, 0});
}

void TeamMember::ShowMarks() {
    _banObj->Show(_unit && _rules.EligibilityOf(*_unit).Banned);
}

void TeamMember::OnPointer(const PointerEvent& event) {
    if (event.Kind == PointerKind::Enter) return MoveCard(_hoverPosition);
    if (event.Kind == PointerKind::Exit) return MoveCard(_normalPosition);
    // A drag goes on when the back key has ended position mode meanwhile.
    if (_canDrag || !_collider->hit || event.Kind == PointerKind::EndDrag) return OnDrag(event);
    OnPress(event);
}

void TeamMember::OnPress(const PointerEvent& event) {
    if (event.Kind == PointerKind::Down) {
        MoveCard(_pressPosition);
        _pointerDownRoutine.Stop();
        _pointerDownRoutine = Start(WaitForLongPress());
    } else if (event.Kind == PointerKind::Up) {
        const bool isClick = _pointerDownRoutine.IsRunning();
        _pointerDownRoutine.Stop();
        MoveCard(_normalPosition);
        if (isClick) ClickAction(*this);
    }
}

Routine TeamMember::WaitForLongPress() {
    co_await RealSeconds {kLongPressSeconds};
    LongPressAction(*this);
}

void TeamMember::OnDrag(const PointerEvent& event) {
    if (event.Kind == PointerKind::Drop) return DropAction(*this, event.Finger);
    if (!_unit) return;
    switch (event.Kind) {
        case PointerKind::Down:
            MoveCard(_normalPosition);
            _startPosition = Object().AnchorPosition();
            Object().MoveToLast();
            _collider->hit = false;  // so that the drop reaches the slot beneath
            return FollowPointer(Object(), event);
        case PointerKind::Drag: return FollowPointer(Object(), event);
        case PointerKind::Up:
            Object().SetAnchorPosition(_startPosition);
            _collider->hit = true;
            return MoveCard(_normalPosition);
        case PointerKind::BeginDrag: return BeginDragAction(*this, event.Finger);
        case PointerKind::EndDrag: return EndDragAction(*this);
        default: return;
    }
}

}  // namespace game
