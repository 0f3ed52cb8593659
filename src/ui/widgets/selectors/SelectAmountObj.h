#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Lets the player choose a number from 1 to a maximum: by slider, by typing, or by buttons that repeat while they are held. The owner
/// keeps the number, and may refuse one. For a pop-up that asks nothing else, see `AmountQuestion`.
class SelectAmountObj final : public Component {
    COMPONENT(SelectAmountObj)

public:
    /// Call it once. `setAndCheck` stores a number and returns true, or refuses it.
    void InitObj(int32_t maxAmount, Func<int32_t()> getNowNum, Func<bool(int32_t)> setAndCheck);
    /// Sets a new maximum and shows the owner's number.
    void ReSetObj(int32_t maxNum);
    int32_t MaxAmount() const { return _maxAmount; }
    /// For further buttons of a layout: `<on event="Click" target="_selectAmountObj" call="ValueSubAdd" int="10"/>`.
    void ValueSubAdd(int32_t changeValue);

protected:
    void OnHidden() override { EndRoutine(); }

private:
    OptionalHandle<TextInput> _inputAmount;
    Handle<Slider> _amountSlider;
    Handle<SceneObject> _subBtn, _addBtn;
    OptionalHandle<Button> _minBtn, _maxBtn;
    int32_t _minAmount = 1;  // 0 if the player may also choose nothing
    bool _addSubtractBtnDownLock = false;
    Func<int32_t()> _getNowNum;
    Func<bool(int32_t)> _setAndCheck;
    RoutineHandle _changeNumRoutine;
    int32_t _maxAmount = 1;

    void SetSliderRange();
    void CheckUI();
    bool Propose(int32_t amount);
    void InputChange(const Text& text);
    void SliderChange(float value);

    // Plus has the step 1, minus -1.
    void BindStep(SceneObject& button, int32_t step);
    bool CanStep(int32_t step) const;
    void StepClick(int32_t step);
    void StepDown(int32_t step);
    Routine Repeat(int32_t step);
    void EndRoutine();
};

}  // namespace game
