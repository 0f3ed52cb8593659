/*
 * Turns the unit choices of clips into the units themselves, and derives centres, facing, shake
 * and camera angle from them. `UnitsOf` is the base of `UnitOf` and `SetUnitShake` and can hold
 * empty handles, so its callers check each unit. `TargetsOf` and `PresentUnits` drop empty
 * entries, so their callers need no check.
 */
#include "timeline/SkillHero.h"
#include "timeline/TimelineEditor.h"

namespace game {

using HeroType = TimelineEnum::HeroType;

TargetList TimelineEditor::TargetsOf(TimelineEnum::DamageTargetType type) const {
    using Type = TimelineEnum::DamageTargetType;
    TargetList targets;
    switch (type) {
        case Type::MainTarget: targets = {MainTarget()}; break;
        case Type::AffectedTargets: targets = AffectedTargets(); break;
        case Type::AllTargets: targets = Targets(); break;
    }
    targets.RemoveIf([](const auto& target) { return !target; });
    return targets;
}

Array<Handle<SkillHero>> TimelineEditor::UnitsOf(HeroType type) const {
    switch (type) {
        case HeroType::Caster: return {Attacker()};
        case HeroType::MainTarget: return HerosOf({MainTarget()});
        case HeroType::AffectedTargets: return HerosOf(AffectedTargets());
        case HeroType::MainAndAffectedTargets: return HerosOf(Targets());
    }
    return {};
}

Handle<SkillHero> TimelineEditor::UnitOf(HeroType type, uint32_t index) const {
    Array<Handle<SkillHero>> units = UnitsOf(type);
    // An empty group or an index past its end gives an empty handle, not an error.
    return index < units.Count() ? units[index] : nullptr;
}

Array<Handle<SkillHero>> TimelineEditor::PresentUnits() const {
    Array<Handle<SkillHero>> units = HerosOf(Targets());
    units.Insert(0, Attacker());
    units.RemoveIf([](const Handle<SkillHero>& unit) { return !unit; });
    return units;
}

bool TimelineEditor::IsFlipShow() const {
    return Attacker() && !Attacker()->InitialFlipX;
}

Vector3 TimelineEditor::GetTargetWorldCenter() const {
    Vector3 sum;
    for (const Handle<SkillHero>& unit : HerosOf(Targets())) sum += PositionOf(unit);
    // Without targets the sum is returned undivided, which avoids a division by zero.
    return Targets().IsEmpty() ? sum : sum / static_cast<float>(Targets().Count());
}

Vector3 TimelineEditor::GetAttackerAndMainTargetWorldCenter() const {
    return (PositionOf(Attacker()) + PositionOf(UnitOf(HeroType::MainTarget))) * 0.5f;
}

void TimelineEditor::SetUnitShake(TimelineEnum::ShakeTargetType type, const std::function<Vector3(uint32_t)>& offset) const {
    Array<Handle<SkillHero>> units = UnitsOf(static_cast<HeroType>(type));  // both have the same members
    for (uint32_t i = 0; i < units.Count(); ++i) {
        // The index counts empty places too, so a unit keeps its own offset when another one is
        // gone.
        if (units[i]) units[i]->SetShake(offset(i));
    }
}

void TimelineEditor::SetCameraLocalAngle(Vector3 angle) const {
    if (!Map()) return;
    Map()->SetCameraContorlLocalAngle(angle);
    // The units are turned towards the camera, so this has to come after the new angle is set.
    for (const Handle<SkillHero>& unit : PresentUnits()) unit->LookAtCamera(Map()->MainCamera);
}

}  // namespace game
