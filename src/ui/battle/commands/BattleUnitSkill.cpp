#include "ui/battle/commands/BattleUnitSkill.h"

#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleUnit.h"
#include "rules/battle/skills/BattleCalculation.h"
#include "rules/battle/skills/TargetSelection.h"
#include "state/extensions/BattleExtensions.h"
#include "state/extensions/HeroExtensions.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/buttons/ButtonMotions.h"

namespace game {

COMPONENT_FIELDS(BattleSkillDescription, _battleAtlas, _skillTypeBackground, _skillTargetType, _element, _skillTypeWord, _cdRound, _addST,
                 _costST, _skillComment, _addSTArea, _costSTArea)
RECORD_FIELDS("BattleUnitSkill.SkillUI", BattleUnitSkill::SkillUI, CostEnoughColor, CostNotEnoughColor, Object, CostObj, CDObj, Resist,
              Weak, SkillName, CostValue, CD, IconBackground, Icon, CanUseTip, STBar)
COMPONENT_FIELDS(BattleUnitSkill, _skillIconAtlas, _skillBackgroundAtlas, _normal, _aceSkill, _lockObj, ButtonScaleObj, _skillDescription)

namespace {

constexpr double kLongPressSeconds = 0.3;
constexpr uint32_t kOrdinarySkillWord = 108, kAceSkillWord = 109;
constexpr uint32_t kCoolsDown = 135, kLacksST = 136, kIsDead = 137, kIsLocked = 138, kIsSealed = 139, kCannotAct = 140;

/// Above 0 when the target is weak to the skill, below 0 when it resists.
Decimal CounterOf(const SkillInfo& skill, const Handle<UnitControl>& target) {
    if (!skill.IsOpenUse() || !target || target->IsLeft() || SideOf(skill.TargetType()) != TargetSide::Enemies) return {};
    return ElementCounter(Tables(), target->Unit() ? target->Unit()->Element : ElementType {}, skill.Element);
}

}  // namespace

uint32_t WhyNotCommand(const BattleUnit& unit, const SkillInfo& skill) {
    if (!unit.IsAlive()) return kIsDead;
    if (!skill.IsOpenUse()) return kIsLocked;
    if (unit.DontActive()) return kCannotAct;
    if (unit.SealSkill() && skill.Type() != SkillType::NormalAtk) return kIsSealed;
    if (skill.CD() > 0) return kCoolsDown;
    if (unit.ST() < skill.Xml().CostST) return kLacksST;
    return 0;
}

void BattleSkillDescription::Show(const Ref<SkillInfo>& skill) {
    Show(bool(skill));
    if (!skill) return LogManager::LogWarning("Skill is null");
    const SkillSetting& xml = skill->Xml();
    const bool isAce = xml.Type == SkillType::AceSkill;
    SetSprite(_skillTypeBackground, _battleAtlas, isAce ? Text("戰鬥_技能說明_種類標籤奧義") : Text("戰鬥_技能說明_種類標籤一般"));
    _skillTypeWord->text = GetString(isAce ? kAceSkillWord : kOrdinarySkillWord);
    BattleExtensions::SetTargetTypePic(skill->TargetType(), _skillTargetType, _battleAtlas, "通用_技能類型_{0}");
    HeroExtensions::SetElementPic(skill->Element, _element, _battleAtlas, "通用_技能屬性_{0}");
    _cdRound->text = skill->NeedCD > 0 ? Format("{0}", skill->NeedCD) : Text("--");
    _addSTArea->Show(xml.AddST > 0);
    _addST->text = Format("+{0}", xml.AddST);
    _costSTArea->Show(xml.AddST <= 0 && xml.CostST > 0);
    _costST->text = Format("-{0}", xml.CostST);
    _skillComment->text = HeroExtensions::ParseSkillComment(Tables(), *skill);
}

void BattleUnitSkill::SkillUI::SetData(const BattleUnit& unit, const SkillInfo& skill, const Asset<SpriteAtlas>& icons,
                                       const Asset<SpriteAtlas>& grounds) {
    Object->Show();
    SkillName->text = skill.Xml().Name;
    const int32_t st = unit.ST(), cost = skill.Xml().CostST;
    const bool isEnough = st >= cost;
    if (STBar) STBar->fill = isEnough ? 0 : 1 - static_cast<float>(st) / static_cast<float>(cost);
    if (CanUseTip) CanUseTip->Show(isEnough);
    if (skill.Type() == SkillType::AceSkill) {
        ShowNumber(cost, isEnough);
    } else if (skill.HaveTimesLimit()) {
        ShowNumber(skill.Times(), skill.Times() > 0);
    } else {
        CostObj->Hide();
    }
    BattleExtensions::SetIconBackground(skill, IconBackground, grounds, "技能底_160x160_{0}");
    SetSprite(Icon, icons, skill.Xml().Icon, {.NativeSize = true});
    CDObj->Show(skill.CD() > 0);
    CD->text = Format("{0}", skill.CD());
}

void BattleUnitSkill::SkillUI::ShowNumber(int32_t number, bool isEnough) {
    CostObj->Show();
    CostValue->text = Format("{0}", number);
    CostValue->color = isEnough ? CostEnoughColor : CostNotEnoughColor;
}

void BattleUnitSkill::SkillUI::SetCounter(const SkillInfo& skill, const Handle<UnitControl>& target) {
    const Decimal counter = CounterOf(skill, target);
    Weak->Show(counter > 0);
    Resist->Show(counter < 0);
}

void BattleUnitSkill::Initialize(Action<const Ref<SkillInfo>&> selectSkillAction) {
    SelectSkillAction = std::move(selectSkillAction);
    _skillDescription->Hide();
}

BattleUnitSkill::SkillUI& BattleUnitSkill::Face() {
    return _skill->Type() == SkillType::AceSkill ? _aceSkill : _normal;
}

void BattleUnitSkill::SetData(const Ref<BattleUnit>& unit, const Ref<SkillInfo>& skill, const Handle<UnitControl>& target) {
    _unit = unit;
    _skill = unit ? skill : nullptr;
    Show(bool(_skill));
    if (!_skill) return;
    _lockObj->Show(!skill->IsOpenUse());
    ButtonScaleObj->Enable(skill->Type() != SkillType::AceSkill || unit->CanUseSkill(skill));
    _normal.Object->Hide();
    _aceSkill.Object->Hide();
    Face().SetData(*unit, *skill, _skillIconAtlas, _skillBackgroundAtlas);
    SetTarget(target);
}

void BattleUnitSkill::SetTarget(const Handle<UnitControl>& target) {
    if (_skill) Face().SetCounter(*_skill, target);
}

void BattleUnitSkill::OnPointerEnter(const PointerEvent&) {
    _isEnter = true;
}

void BattleUnitSkill::OnPointerExit(const PointerEvent&) {
    _isEnter = false;
    _skillDescription->Hide();
}

void BattleUnitSkill::OnPointerDown(const PointerEvent&) {
    _isEnter = true;
    _pointerDownRoutine.Stop();
    _pointerDownRoutine = Start(WaitForLongPress());
}

Routine BattleUnitSkill::WaitForLongPress() {
    co_await RealSeconds {kLongPressSeconds};
    if (_isEnter) LongPress();
}

void BattleUnitSkill::OnPointerUp(const PointerEvent&) {
    _skillDescription->Hide();
    const bool isShort = _pointerDownRoutine.IsRunning();
    _pointerDownRoutine.Stop();
    if (isShort && _isEnter) Click();
}

void BattleUnitSkill::Click() {
    if (!_skill) return;
    if (uint32_t reason = WhyNotCommand(*_unit, *_skill)) return AlertMessage::Create(GetString(reason));
    SelectSkillAction(Ref<SkillInfo>(_skill));  // a copy: the button then gets the next unit's skill
}

void BattleUnitSkill::LongPress() {
    if (_skill && _skill->IsOpenUse() && !_skillDescription->IsShown()) _skillDescription->Show(_skill);
}

}  // namespace game
