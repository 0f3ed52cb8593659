#include "ui/widgets/selectors/SelectAmountObj.h"

#include "core/Widgets.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "ui/widgets/buttons/RepeatWhileHeld.h"
#include "ui/widgets/selectors/NarrowDigits.h"

namespace game {

COMPONENT_FIELDS(SelectAmountObj, _inputAmount, _amountSlider, _subBtn, _addBtn, _minBtn, _maxBtn, _minAmount)
COMPONENT_OPERATIONS(SelectAmountObj, ValueSubAdd)

void SelectAmountObj::InitObj(int32_t maxAmount, Func<int32_t()> getNowNum, Func<bool(int32_t)> setAndCheck) {
    _maxAmount = maxAmount;
    _getNowNum = std::move(getNowNum);
    _setAndCheck = std::move(setAndCheck);
    SetSliderRange();  // before anybody listens, since the slider does not have the owner's number yet
    if (_inputAmount) _inputAmount->Changed.Add({this, &SelectAmountObj::InputChange});
    _amountSlider->Changed.Add({this, &SelectAmountObj::SliderChange});
    if (_maxBtn) _maxBtn->Click.Add({this, [this] { Propose(_maxAmount); }});
    if (_minBtn) _minBtn->Click.Add({this, [this] { Propose(_minAmount); }});
    BindStep(*_addBtn, 1);
    BindStep(*_subBtn, -1);
    ReSetObj(maxAmount);
}

void SelectAmountObj::ReSetObj(int32_t maxNum) {
    _maxAmount = maxNum;
    // Else a narrower range would report a change of the old number to an owner that has begun anew.
    _amountSlider->SetSilently(static_cast<float>(_getNowNum()));
    SetSliderRange();
    if (_maxAmount <= _minAmount) _amountSlider->SetValue(static_cast<float>(_minAmount));
    _amountSlider->interactable = _maxAmount > _minAmount;
    CheckUI();
}

void SelectAmountObj::SetSliderRange() {
    _amountSlider->SetMin(_maxAmount > _minAmount ? static_cast<float>(_minAmount) : 0);
    _amountSlider->SetMax(static_cast<float>(_maxAmount));
}

void SelectAmountObj::CheckUI() {
    if (_inputAmount) _inputAmount->SetSilently(Format("{0}", _getNowNum()));
    _amountSlider->SetValue(static_cast<float>(_getNowNum()));
}

bool SelectAmountObj::Propose(int32_t amount) {
    const bool isAccepted = _setAndCheck(amount);
    CheckUI();
    return isAccepted;
}

void SelectAmountObj::InputChange(const Text& text) {
    if (uint32_t typed = 0; TryParse(NarrowDigits(text), typed)) {
        const auto amount = static_cast<int32_t>(std::min<int64_t>(std::max<int64_t>(typed, _minAmount), _maxAmount));
        if (amount != _getNowNum()) {
            Propose(amount);
            return;
        }
    }
    _inputAmount->SetSilently(Format("{0}", _getNowNum()));
    if (text.IsEmpty()) _inputAmount->SelectAll();  // so that the next digit replaces the old amount
}

void SelectAmountObj::SliderChange(float value) {
    if (value == static_cast<float>(_getNowNum())) return;
    // A float rounds the largest maximums up.
    Propose(static_cast<int32_t>(std::min<double>(value, std::max(_maxAmount, 0))));
}

void SelectAmountObj::ValueSubAdd(int32_t changeValue) {
    if (changeValue == 0 || !CanStep(changeValue)) return;
    const int64_t target = int64_t {_getNowNum()} + changeValue;
    Propose(target < _minAmount ? _minAmount : static_cast<int32_t>(std::min<int64_t>(target, _maxAmount)));
}

void SelectAmountObj::BindStep(SceneObject& button, int32_t step) {
    button.Pointer(PointerKind::Click).Add({this, [this, step](const PointerEvent&) { StepClick(step); }});
    button.Pointer(PointerKind::Down).Add({this, [this, step](const PointerEvent&) { StepDown(step); }});
    button.Pointer(PointerKind::Up).Add({this, [this](const PointerEvent&) { EndRoutine(); }});
}

bool SelectAmountObj::CanStep(int32_t step) const {
    return step > 0 ? _getNowNum() < _maxAmount : _getNowNum() > _minAmount;
}

void SelectAmountObj::StepClick(int32_t step) {
    if (_addSubtractBtnDownLock) return;
    _changeNumRoutine.Stop();
    if (CanStep(step)) Propose(_getNowNum() + step);
}

void SelectAmountObj::StepDown(int32_t step) {
    if (_addSubtractBtnDownLock || !CanStep(step)) return;
    _addSubtractBtnDownLock = true;
    _changeNumRoutine.Stop();
    _changeNumRoutine = Start(Repeat(step));
}

Routine SelectAmountObj::Repeat(int32_t step) {
    return RepeatWhileHeld([this, step] { return CanStep(step) && Propose(_getNowNum() + step); });
}

void SelectAmountObj::EndRoutine() {
    _addSubtractBtnDownLock = false;
    _changeNumRoutine.Stop();
}

}  // namespace game
