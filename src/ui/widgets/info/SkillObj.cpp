#include "ui/widgets/info/SkillObj.h"

#include "core/Widgets.h"
#include "rules/battle/SkillInfo.h"
#include "state/managers/HeroManager.h"

namespace game {

COMPONENT_FIELDS(SkillObj, _btn, _lvObj, _lv, _proficiencyMaxTip)

void SkillObj::OnCreated() {
    _btn->Click.Add({this, [this] { _clickAction(Skill); }});
}

void SkillObj::Initialize(int32_t maxProficiency, Action<Ref<SkillInfo>> clickAction) {
    _maxProficiency = maxProficiency;
    _clickAction = std::move(clickAction);
    if (_clickAction) _btn->Show();
}

void SkillObj::OnClick(Action<> click) {
    _btn->Click.Add(std::move(click));
    _btn->Show();
}

void SkillObj::SetData(const Ref<SkillInfo>& skill, bool proficiencyActive) {
    Skill = skill;
    Show(bool(Skill));
    if (!Skill) return;
    DrawFace(*Skill);
    using enum SkillType;
    const SkillType type = Skill->Type();
    _lvObj->Show(type == AceSkill || (type == ActiveSkill && Skill->IsOpenUse()));
    _lv->text = Format("{0}", Skill->Level);
    const bool isPractised = type == AceSkill || type == ActiveSkill || type == NormalAtk;
    _proficiencyMaxTip->Show(isPractised && proficiencyActive &&
                             Skill->Proficiency >= _maxProficiency.value_or(HeroManager::MaxSkillProficiency()));
}

}  // namespace game
