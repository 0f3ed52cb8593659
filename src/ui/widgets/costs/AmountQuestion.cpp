#include "ui/widgets/costs/AmountQuestion.h"

#include "core/Widgets.h"
#include "ui/widgets/counters/Currency.h"

namespace game {

COMPONENT_FIELDS(AmountQuestion, _selectAmountObj, _sureBtn, _costLine)

void AmountQuestion::SetData(const Terms& terms) {
    _terms = terms;
    const bool hasItem = terms.ItemId != 0, isPaid = hasItem && terms.Each != 0;
    _held = hasItem ? HeldAmount(terms.ItemId) : 0;
    _most = isPaid ? static_cast<int32_t>(std::min<int64_t>(terms.Most, terms.Free + _held / terms.Each)) : terms.Most;
    if (_costLine) _costLine->Show(hasItem);

    // With nothing to choose it shows what one time would cost.
    _sureBtn->interactable = _most >= 1 || !terms.TellsShortage;
    _most = std::max(_most, 1);
    _sureBtn->Click.Add({this, &AmountQuestion::SureBtnClick});
    SetNumAndCheck(terms.StartAtMax ? _most : std::clamp(terms.Start, 1, _most));
    _selectAmountObj->InitObj(_most, {this, [this] { return _amount; }}, {this, &AmountQuestion::SetNumAndCheck});
}

bool AmountQuestion::SetNumAndCheck(int32_t amount) {
    if (amount < 1 || amount > _most) return false;
    _amount = amount;
    if (_costLine) _costLine->SetData(_terms.ItemId, _held, int64_t {std::max(amount - _terms.Free, 0)} * _terms.Each);
    OnAmountChanged();
    return true;
}

}  // namespace game
