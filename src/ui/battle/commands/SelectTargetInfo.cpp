#include "ui/battle/commands/SelectTargetInfo.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "core/extensions/WordSprites.h"
#include "engine/tween/Tween.h"
#include "rules/battle/BattleUnit.h"
#include "rules/battle/BuffForIcon.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(TargetPanel, _elementAtlas, _buffIconAtlas, _elementPic, _hPBar, _buffTemplate, _unitName, _hPValue, _infoBtn, _stBar,
                 _buffParent, _enableHPValueForChangeAni, _hpValueForChangeAni, _hpChangeAni)
COMPONENT_FIELDS(SelectTargetInfo, NomralInfo, BossInfo)

void TargetPanel::Initialize(BattleKind kind, Action<const Ref<BattleUnit>&> clickInfoAction) {
    _kind = kind;
    _infoBtn->Click.Add({this, [=, this] { clickInfoAction(_unit); }});
    Hide();
}

void TargetPanel::SetData(const Ref<BattleUnit>& unit) {
    Show(unit && unit->IsAlive());
    if (!IsShown()) return;
    if (unit != _unit) _beforeHpValue = -1;  // another unit's lower HP are no loss
    _unit = unit;
    SetElementSprite(_elementPic, _elementAtlas, unit->Element);
    _unitName->text = unit->Name;
    UpdateHP();
    if (_stBar) _stBar->fill = unit->STRate().ToFloat();
    ShowBuffs();
}

void TargetPanel::ShowBuffs() {
    auto showBuff = [&](const Buff_ForIcon& buff, Image& icon) {
        icon.Object().SetName(Format("{0}({1})", buff.BuffXml->Name, buff.BuffXml->Id));
        SetSprite(icon, _buffIconAtlas, buff.BuffXml->Icon);
    };
    _buffIcons.Fill(Buff_ForIcon::CalStackShow(_unit->ShowIconBuffs()), _buffTemplate, _buffParent, showBuff);
}

void TargetPanel::UpdateHP() {
    if (!_unit) return;
    const int64_t hp = _unit->HP();
    _hPValue->text = _kind == BattleKind::DamageBattle
                         ? Text(R"(???/???)")
                         : Format("<size=24>{0}</size>/{1}", GUIExtensions::Thousands(hp), GUIExtensions::Thousands(_unit->MaxHP()));
    _hPBar->fill = _unit->HPRate().ToFloat();
    if (!_enableHPValueForChangeAni) return;
    const int64_t loss = _beforeHpValue - hp;
    _beforeHpValue = hp;
    if (loss > 0) ShowLoss(loss);
}

void TargetPanel::ShowLoss(int64_t loss) {
    if (!_hpValueForChangeAni || !_hpChangeAni) return;
    _hpValueForChangeAni->text = "/" + (_kind == BattleKind::DamageBattle ? Text("???") : GUIExtensions::Thousands(_unit->MaxHP()));
    Handle<Label> number = Duplicate<Label>(_hpChangeAni, _hpChangeAni->Object().Parent());
    number->text = "-" + GUIExtensions::Thousands(loss);
    number->Object().Get<AlphaTween>()->Finished.Add([](Tween& fade) { fade.Object().Destroy(); });
    number->Show();
}

void SelectTargetInfo::Initialize(BattleKind kind) {
    const Action<const Ref<BattleUnit>&> showBuffs {this, [this](const Ref<BattleUnit>& unit) { ShowBuffInfoAction(unit); }};
    NomralInfo->Initialize(kind, showBuffs);
    BossInfo->Initialize(kind, showBuffs);
}

void SelectTargetInfo::SetData(const Ref<BattleUnit>& unit) {
    const bool isEnemy = unit && !unit->IsLeft;
    NomralInfo->SetData(isEnemy && !unit->IsBoss ? unit : nullptr);
    BossInfo->SetData(isEnemy && unit->IsBoss ? unit : nullptr);
}

void SelectTargetInfo::UpdateBossHP() {
    if (BossInfo->IsShown()) BossInfo->UpdateHP();
}

}  // namespace game
