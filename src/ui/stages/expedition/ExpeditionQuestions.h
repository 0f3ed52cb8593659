#pragma once

#include "ui/widgets/costs/AmountQuestion.h"

namespace protocol {
struct ExpeditionData;
}

namespace game {

class CostLine;

/// Asks before an expedition is entered, and offers to sweep one that is cleared.
class ExpeditionAlertYesNoWnd final : public Window {
    COMPONENT(ExpeditionAlertYesNoWnd)

public:
    static const WindowSetup Setup;
    static void Create(bool haveSkip, Action<> callBackSure, Action<> callBackSkip);
    void SetData(bool haveSkip, const Action<>& callBackSure, const Action<>& callBackSkip);

private:
    Handle<Button> _sureBtn, _skipBtn;

    void CloseThen(Action<> action);
};

/// Asks how many entries a sweep is to use.
class ExpeditionSkipWnd final : public AmountQuestion {
    COMPONENT(ExpeditionSkipWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Text& content, int32_t maxAmount, bool useMax, Action<int32_t> callBack);
    void SetData(const Text& content, int32_t maxAmount, bool useMax);

private:
    Handle<Label> _content;
};

/// Asks how often the route of the last run is to be repeated, and whether keys are to be spent on its chests.
class ExpeditionSelectSkipWnd final : public AmountQuestion {
    COMPONENT(ExpeditionSelectSkipWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Ref<ExpeditionData>& runData, Action<int32_t, bool> callBack);
    void SetData(const Ref<ExpeditionData>& runData, const Action<int32_t, bool>& callBack);

private:
    /// An item that each run takes.
    struct Cost {
        uint32_t ItemId = 0;
        int64_t Each = 0;

        int64_t Owned() const;
        /// Shows the cost of the runs. False if the player has too few.
        bool Show(CostLine& line, int32_t runs) const;
    };

    Handle<CostLine> _resetLine, _keyLine;
    Handle<Button> _autoOpenBtn;
    Handle<SceneObject> _autoOpenOn, _sureBtnMask;
    bool _useMax = false;

    Cost _reset, _keys;
    bool _autoOpen = true;
    Action<int32_t, bool> _callBack;

    void OnAmountChanged() override { SetAfterNum(); }
    void SetAfterNum();
    void SureBtnClick() override;
};

/// Asks on which side to go on after a treasure is given up.
class ExpeditionGiveUpTreasureWnd final : public AnswerWindow<bool> {
    COMPONENT(ExpeditionGiveUpTreasureWnd)

public:
    enum class SelectType : int32_t { None, Left, Right };

    static const WindowSetup Setup;
    static void Create(bool haveleft, bool haveRight, Action<SelectType> callBack);
    void SetData(bool haveleft, bool haveRight);

private:
    Handle<Button> _leftBtn, _rightBtn;
};

}  // namespace game
