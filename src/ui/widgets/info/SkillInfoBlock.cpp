#include "ui/widgets/info/SkillInfoBlock.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "engine/log/Log.h"
#include "rules/battle/SkillInfo.h"
#include "state/extensions/BattleExtensions.h"
#include "state/extensions/HeroExtensions.h"
#include "state/managers/HeroManager.h"

namespace game {

RECORD_FIELDS("SkillInfoBlock.SkillTypeObj", SkillInfoBlock::SkillTypeObj, _skillType, _obj)
COMPONENT_FIELDS(SkillInfoBlock, _skillDescription, _lockTipWord, _name, _lvArea, _maxLv, _lv, _types, _target, _element, _facts, _cdArea,
                 _cd, _addSTArea, _addST, _costSTArea, _costST, _powerArea, _power, _proficiencyArea, _proficiency, _proficiencyFull,
                 _comment)
COMPONENT_FIELDS(SkillInfoObj, _skillInfoBlock)

namespace {

constexpr uint32_t kOpensAtRankText = 449, kOpensAtLevelText = 450, kLevelText = 606;

enum class Cooldown : uint8_t { Hidden, Dashes, Rounds };

struct KindLook {
    SkillType Type;
    bool HasLevel;
    Cooldown Waits;
    bool HasProficiency;
    uint32_t UnlockText;
};
constexpr KindLook kKinds[] {
    {SkillType::NormalAtk, false, Cooldown::Dashes, true, 0},
    {SkillType::ActiveSkill, true, Cooldown::Rounds, true, kOpensAtLevelText},
    {SkillType::PassiveSkill, false, Cooldown::Hidden, false, kOpensAtRankText},
    {SkillType::AceSkill, true, Cooldown::Dashes, true, 0},
    {SkillType::TriggerSkill, false, Cooldown::Rounds, false, kOpensAtRankText},
};

}  // namespace

void SkillInfoBlock::SetData(const Ref<SkillInfo>& skill, bool equipSkill) {
    if (!skill) return LogManager::LogWarning("skill is null.");
    DrawFace(*skill);
    _name->text = skill->Xml().Name;
    if (_lockTipWord) _lockTipWord->text = "";
    ShowWhatItsKindHas(*skill, equipSkill);
    for (const SkillTypeObj& marker : _types) marker.SetHideOrShow(skill->Type());
    BattleExtensions::SetTargetTypePic(skill->TargetType(), _target, _skillDescription, "通用_技能類型_{0}");
    HeroExtensions::SetElementPic(skill->Element, _element, _skillDescription, "通用_技能屬性_{0}");
    ShowST(skill->Xml());
    _power->text = skill->Xml().ShowPower;
    _powerArea->Show(!_power->text.IsEmpty());
    _facts->Show(std::ranges::any_of(_facts->Children(), [](const Handle<SceneObject>& fact) { return fact->IsShown(); }));
    if (skill->Level > 0) {
        _comment->text = HeroExtensions::ParseSkillComment(Tables(), *skill);
    } else {
        const SkillInfo first(Tables(), skill->SkillId(), skill->Element, 1, skill->Proficiency);
        _comment->text = Format("{0}\n{1}", GetString(TextId("Widgets.NotRaised")), HeroExtensions::ParseSkillComment(Tables(), first));
    }
}

void SkillInfoBlock::ShowWhatItsKindHas(const SkillInfo& skill, bool equipSkill) {
    const KindLook* look = std::ranges::find(kKinds, skill.Type(), &KindLook::Type);
    if (look == std::end(kKinds)) return Log::Warning(Format("Unknow SkillType, type = {0}", skill.Type()));
    if (look->HasLevel || equipSkill) {
        SetLevel(skill);
    } else {
        _lvArea->Hide();
    }
    _cdArea->Show(look->Waits != Cooldown::Hidden);
    _cd->text = look->Waits == Cooldown::Rounds ? Format("{0}", skill.NeedCD) : Text("--");
    _proficiencyArea->Show(look->HasProficiency);
    ShowProficiency(skill.Proficiency);
    if (_lockTipWord && look->UnlockText != 0) _lockTipWord->text = FormatString(look->UnlockText, skill.NeedOpenUseParameter);
}

void SkillInfoBlock::SetLevel(const SkillInfo& skill) {
    _lvArea->Show();
    _lv->text = FormatString(kLevelText, skill.Level);
    _maxLv->text = Format("/{0}", skill.Xml().MaxLevel);
}

void SkillInfoBlock::SetLockTip(const Text& tip) {
    _lockTipWord->text = tip;
}

void SkillInfoBlock::ShowProficiency(int32_t proficiency) {
    const bool isFull = proficiency >= HeroManager::MaxSkillProficiency();
    (isFull ? _proficiencyFull : _proficiency)->text = Format("{0}", proficiency);
    (isFull ? _proficiency : _proficiencyFull)->text = "";
}

void SkillInfoBlock::ShowST(const SkillSetting& xml) {
    _addSTArea->Show(xml.AddST >= 1);
    _costSTArea->Show(xml.AddST < 1 && xml.CostST >= 1);
    _addST->text = Format("+{0}", xml.AddST);
    _costST->text = Format("-{0}", xml.CostST);
}

void SkillInfoObj::SetData(const Ref<SkillInfo>& info, bool equipSkill) {
    Show(bool(info));
    _skillInfoBlock->SetData(info, equipSkill);
}

}  // namespace game
