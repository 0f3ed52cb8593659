#include "engine/scene/Duplicate.h"
#include "engine/ui/Image.h"
#include "ui/battle/units/DamageValue.h"
#include "ui/battle/units/UnitControl.h"

namespace game {

using Effect = DamageInfo::EffectType;

void UnitControl::PlayJumpDamage(int64_t damage, int32_t hit, bool, const Ref<JumpDamageInfo>& info) {
    const Ref<BattleJumpDamageInfo> style = info.As<BattleJumpDamageInfo>();
    PlayDamageValue({.Effect = Effect::Attack,
                     .Value = damage,
                     .Hit = hit,
                     .IsMiss = info && info->IsMiss,
                     .IsCrit = info && info->IsCrit,
                     .ElementRate = style ? style->ElementRate : Decimal()},
                    _jumpDamageYOffset);
    LowerBar(damage, 0);
}

void UnitControl::PlayRecoverHP(int64_t recoverHP, int32_t hit, bool, const Ref<JumpDamageInfo>&) {
    PlayDamageValue({.Effect = Effect::Recover_HP, .Value = recoverHP, .Hit = hit}, _jumpDamageYOffset);
    RaiseBar(recoverHP, 0);
}

void UnitControl::PlayRecoverHP(const DamageInfo& damage) {
    const float delay = PlayInTurn({.Effect = Effect::Recover_HP, .Value = damage.Value}, _jumpDamageYOffset);
    RaiseBar(damage.Value, delay);
}

void UnitControl::PlayDecHP(const DamageInfo& damage) {
    const DamageValueInfo number {.Effect = damage.Effect,
                                  .Value = damage.Value,
                                  .Hit = 1,
                                  .IsMiss = damage.IsMiss,
                                  .IsCrit = damage.IsCrit,
                                  .ElementRate = damage.ElementRate};
    const float delay = PlayInTurn(number, _jumpDamageYOffset);
    LowerBar(damage.Value, delay);
}

void UnitControl::PlaySTChange(const DamageInfo& damage) {
    PlayInTurn({.Effect = damage.Effect, .Value = damage.Value});
}

float UnitControl::PlayAddBuff(const DamageInfo& damage) {
    float delay = 0;
    for (const AddBuffInfo& buff : damage.Buffs) {
        if (buff.Type() == BuffType::None || buff.Type() == BuffType::Resident) continue;
        delay = PlayInTurn({.Effect = Effect::Add_Buff, .AddBuff = buff});
        Start(PlayEffectsAfter(delay, buff.Type() == BuffType::Negative ? _loadInfo->NegativeHits : _loadInfo->PositiveHits));
    }
    return delay > 0 ? delay + 1 : 0;
}

void UnitControl::PlaySkillCDDec(const DamageInfo& damage) {
    PlayInTurn({.Effect = damage.Effect});
}

void UnitControl::PlayRemoveBuff(const DamageInfo& damage) {
    PlayInTurn({.Effect = damage.Effect});
}

float UnitControl::PlayInTurn(DamageValueInfo info, float yOffset) {
    info.DelayTime = _jumpDamageTimeInterval * static_cast<float>(_playSkillEffectAndBuffTimes);
    ++_playSkillEffectAndBuffTimes;
    PlayDamageValue(info, yOffset);
    return info.DelayTime;
}

void UnitControl::PlayDamageValue(const DamageValueInfo& info, float yOffset) {
    const Handle<DamageValue> number = Duplicate(_damageValueTemplate, _damageRectTransform);
    // The number stays where the head is now, also when camera or unit move on.
    auto place = [this, top = TopWorldPosition(), yOffset](DamageValueBase& placed) {
        placed.SetPosition(GetScreenPosition(top) + Vector2 {0, yOffset});
    };
    place(*number);
    number->CheckPosition.Add({this, place});
    number->ValueInfo = info;
}

void UnitControl::CheckDamageValue() {
    _damageRectTransform->DestroyChildrenObjects();
}

void UnitControl::UpdateHPInfo() {
    if (!_unit) return;
    _maxHP = _unit->MaxHP();
    _nowHP = _unit->HP();
    _hpBar->fill = HPShare();
    if (!_costHPRoutine.IsRunning()) _showHPBar->fill = HPShare();
}

float UnitControl::HPShare() const {
    return _maxHP < 1 ? 1 : static_cast<float>(static_cast<double>(_nowHP) / static_cast<double>(_maxHP));
}

void UnitControl::LowerBar(int64_t damage, float delay) {
    if (!_showHP) return;
    _nowHP = std::max<int64_t>(_nowHP - damage, 0);
    _hpBar->fill = HPShare();
    StopRecoverHP();
    if (!_costHPRoutine.IsRunning()) _costHPRoutine = Start(CostHP(delay));
}

void UnitControl::RaiseBar(int64_t amount, float delay) {
    if (!_showHP) return;
    _nowHP = std::min(_nowHP + amount, _maxHP);
    StopCostHP();
    StopRecoverHP();
    _showHPBar->fill = _hpBar->fill = HPShare();
    _recoverHPRoutine = Start(RecoverHP(delay));
}

Routine UnitControl::CostHP(float delayTime) {
    co_await Seconds {delayTime};
    _hp->Show();
    while (_showHPBar->fill > _hpBar->fill) {
        _showHPBar->fill = _showHPBar->fill - _hpShowSpeed;
        co_await NextFrame {};
    }
    _showHPBar->fill = _hpBar->fill;
    _hp->Hide();
}

Routine UnitControl::RecoverHP(float delayTime) {
    co_await Seconds {delayTime};
    _hp->Show();
    co_await Seconds {0.7};
    _hp->Hide();
}

void UnitControl::StopCostHP() {
    if (!_costHPRoutine.IsRunning()) return;
    _costHPRoutine.Stop();
    _hp->Hide();
    _showHPBar->fill = _hpBar->fill;
}

void UnitControl::StopRecoverHP() {
    if (!_recoverHPRoutine.IsRunning()) return;
    _recoverHPRoutine.Stop();
    _hp->Hide();
}

}  // namespace game
