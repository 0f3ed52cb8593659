#pragma once

#include "core/Window.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/selectors/SelectAmountObj.h"

namespace game {

/// The base of the pop-ups that ask how many times. The layout has `_selectAmountObj`, `_sureBtn` and, where an item pays, `_costLine`.
///
///     Open<MonopolySkipWnd>(callBack, Terms {.ItemId = item->Id, .Each = cost, .StartAtMax = useMax});
class AmountQuestion : public AnswerWindow<int32_t> {
    COMPONENT(AmountQuestion)

public:
    struct Terms {
        /// The item that pays, 0 for none, and how many each time costs. They limit what the player can choose.
        uint32_t ItemId = 0, Each = 1;
        /// Times that cost nothing, like the day's attempts.
        int32_t Free = 0;
        int32_t Most = std::numeric_limits<int32_t>::max();
        int32_t Start = 1;
        bool StartAtMax = false;
        /// True: the player may confirm what cannot be paid, and the owner says why not.
        bool AllowsShortage = false;
    };

    /// A window that needs more data has its own `SetData`, which calls this one last.
    void SetData(const Terms& terms);

protected:
    int32_t Amount() const { return _amount; }
    const Terms& GetTerms() const { return _terms; }
    // For an override of `OnOutdated`. Call them before the base's `OnOutdated`, which applies them.
    void SetMost(int32_t most) { _terms.Most = most; }
    void SetFree(int32_t free) { _terms.Free = free; }
    /// Runs after each change, for a second cost or a preview.
    virtual void OnAmountChanged() {}
    virtual void SureBtnClick() { Answer(_amount); }
    void OnOutdated() override;

private:
    Handle<SelectAmountObj> _selectAmountObj;
    Handle<Button> _sureBtn;
    OptionalHandle<CostLine> _costLine;
    Terms _terms;
    int64_t _held = 0;
    int32_t _amount = 1, _most = 1;

    /// Limits the amount by what the player owns now.
    void Limit();
    bool SetNumAndCheck(int32_t amount);
};

}  // namespace game
