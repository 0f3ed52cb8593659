#include "ui/widgets/costs/AmountQuestion.h"

#include "core/Widgets.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(AmountQuestion, _selectAmountObj, _sureBtn, _costLine)

void AmountQuestion::SetData(const Terms& terms) {
    _terms = terms;
    if (_costLine) _costLine->Show(terms.ItemId != 0);
    _sureBtn->Click.Add({this, &AmountQuestion::SureBtnClick});
    Limit();
    SetNumAndCheck(terms.StartAtMax ? _most : std::clamp(terms.Start, 1, _most));
    _selectAmountObj->InitObj(_most, {this, [this] { return _amount; }}, {this, &AmountQuestion::SetNumAndCheck});
}

void AmountQuestion::Limit() {
    const bool hasItem = _terms.ItemId != 0, isPaid = hasItem && _terms.Each != 0;
    _held = hasItem ? HeldAmount(_terms.ItemId) : 0;
    _most = _terms.Most;
    if (isPaid) _most = static_cast<int32_t>(std::min<int64_t>(_most, _terms.Free + _held / _terms.Each));
    // If the player cannot pay even once, the cost of one time is shown.
    _sureBtn->interactable = _most >= 1 || _terms.AllowsShortage;
    _most = std::max(_most, 1);
}

void AmountQuestion::OnOutdated() {
    Limit();
    SetNumAndCheck(std::min(_amount, _most));
    _selectAmountObj->ReSetObj(_most);
}

bool AmountQuestion::SetNumAndCheck(int32_t amount) {
    if (amount < 1 || amount > _most) return false;
    _amount = amount;
    const int64_t paidTimes = std::max(amount - _terms.Free, 0);
    if (_costLine) _costLine->SetData(_terms.ItemId, _held, paidTimes * _terms.Each);
    OnAmountChanged();
    return true;
}

}  // namespace game
