#pragma once

#include "core/Window.h"
#include "ui/widgets/costs/CostLine.h"

namespace game {

/// The base of the pop-ups that ask before something is spent. Confirming checks once more that the player can pay, and only then answers.
/// The layout has `_title`, `_content`, `_sureBtn`, and a `CostLine` for each thing that is paid.
class CostQuestion : public AnswerWindow<> {
    COMPONENT(CostQuestion)

public:
    void SureBtnClick();

protected:
    struct Shortage {
        uint32_t ItemId = 0;
        bool IsSold = true;  // the player may go and get more
    };

    /// `notEnoughCallBack` runs, after the pop-up has closed, when the player wants to get more.
    void SetQuestion(const Text& title, const Text& content, Action<> notEnoughCallBack);
    const Action<>& NotEnoughCallBack() const { return _notEnoughCallBack; }
    /// What the player lacks; nothing when they can pay.
    virtual std::optional<Shortage> FindShortage() const = 0;
    void OnPlaced() override;

private:
    Handle<Label> _title, _content;
    Handle<Button> _sureBtn;
    Action<> _notEnoughCallBack;

    void GoAndGetMore();
};

/// A price in points, split into free and charged ones.
struct PointCost {
    uint32_t Free = 0, Charge = 0;

    /// Takes the free points first, unless only charged ones are accepted.
    static PointCost Of(uint32_t price, bool isChargeOnly = false);
};

/// The base for a cost in points. Its layout also has the lines `_freePointObj` and `_chargePointObj`.
class PointCostQuestion : public CostQuestion {
    COMPONENT(PointCostQuestion)

protected:
    void ShowCost(PointCost cost, bool showsFree);
    /// What the player lacks for a price of which `chargeOnly` must be paid in charged points.
    static std::optional<Shortage> PointShortage(uint32_t price, uint32_t chargeOnly);

private:
    Handle<CostLine> _freePointObj, _chargePointObj;
};

}  // namespace game
