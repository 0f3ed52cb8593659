#include "ui/battle/units/DamageValue.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "engine/scene/World.h"
#include "engine/tween/Tween.h"

namespace game {

COMPONENT_FIELDS(DamageValue, _numberAtlas, _buffAtlas, _tweenP, _tweenA, _effectParent, _numberParent, _buffParent, _criObj, _weakObj,
                 _resistObj, _hpObj, _stObj, _addPic, _decPic, _buffIcon, _buffName, _tipWord, _nomralColor, _weakColor, _resistColor,
                 _hpRecoverColor, _stChangeColor)

using Effect = DamageInfo::EffectType;

namespace {

constexpr uint32_t kCooldownCut = 151, kBuffFailed = 152, kNoEffect = 153, kImmune = 154, kMiss = 156;
constexpr float kCriticalScale = 1, kDamageScale = 0.7f, kChangeScale = 0.55f;
constexpr Text kDigitSprite = "SD單位_傷害數字_白";

}  // namespace

void DamageValue::SetBaseInfo(const DamageValueBaseInfo& info) {
    using enum TimelineEnum::DamageType;
    const Effect effect = info.Effect == Damage ? Effect::Attack : info.Effect == RecoverHP ? Effect::Recover_HP : Effect::None;
    ValueInfo = {.Effect = effect, .Value = info.Value, .Hit = info.Hit, .IsMiss = info.IsMiss, .IsCrit = info.IsCrit};
}

Routine DamageValue::OnStart() {
    if (!ValueInfo) co_return;
    if (ValueInfo->DelayTime > 0) co_await Seconds {ValueInfo->DelayTime};
    ShowContent();
    _effectParent->Show();
    _tweenP->Finished.Add({this, [this](Tween&) { Object().Destroy(); }});
    _tweenP->Restart();
    _tweenA->Restart();
}

void DamageValue::ShowContent() {
    switch (ValueInfo->Effect) {
        case Effect::Attack:
        case Effect::Dec_HP:
            if (ValueInfo->IsMiss) return ShowWord(kMiss);
            return ShowDamage();
        case Effect::Recover_HP: return ShowChange(_hpObj, _addPic, _hpRecoverColor);
        case Effect::Recover_ST: return ShowChange(_stObj, _addPic, _stChangeColor);
        case Effect::Dec_ST: return ShowChange(_stObj, _decPic, _stChangeColor);
        case Effect::Add_Buff:
            if (ValueInfo->AddBuff) ShowBuff(*ValueInfo->AddBuff);
            return;
        case Effect::Skill_CD_Dec: return ShowWord(kCooldownCut);
        default: return;
    }
}

void DamageValue::ShowDamage() {
    const bool isWeak = ValueInfo->ElementRate > 0, resists = ValueInfo->ElementRate < 0;
    _criObj->Show(ValueInfo->IsCrit);
    _weakObj->Show(isWeak);
    _resistObj->Show(resists);
    ShowDigits(ValueInfo->IsCrit ? kCriticalScale : kDamageScale, isWeak ? _weakColor : resists ? _resistColor : _nomralColor);
}

void DamageValue::ShowChange(const Handle<SceneObject>& word, const Handle<Image>& sign, const Color& color) {
    word->Show();
    sign->color = color;
    sign->Show();
    ShowDigits(kChangeScale, color);
}

void DamageValue::ShowBuff(const AddBuffInfo& buff) {
    switch (buff.Result) {
        case AddResult::BuffImmunology: return ShowWord(kImmune);
        case AddResult::Fail: return ShowWord(kBuffFailed);
        case AddResult::NoEffect: return ShowWord(kNoEffect);
        case AddResult::Success: break;
    }
    _buffIcon->sprite = buff.Xml ? _buffAtlas->Find(buff.Xml->Icon) : nullptr;
    _buffName->text = buff.Xml ? buff.Xml->Name : "?????";
    _buffParent->Show();
}

void DamageValue::ShowWord(uint32_t textId) {
    _tipWord->text = GetString(textId);
    _tipWord->Show();
}

void DamageValue::ShowDigits(float scale, const Color& color) {
    const Text digits = GUIExtensions::Thousands(std::abs(ValueInfo->Value));
    for (char digit : digits.View()) {
        const Text name = std::string(1, digit);
        const Handle<Image> image = World::Make(name, _numberParent)->Add<Image>();
        image->Object().SetLayer(Object().Layer());
        image->sprite = _numberAtlas->Find(kDigitSprite + name);
        image->color = color;
        image->plain = image->hit = false;
        image->UseNativeSize();
    }
    _numberParent->SetScale({scale, scale, 1});
    _numberParent->Show();
}

}  // namespace game
