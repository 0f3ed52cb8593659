#pragma once

#include "core/Window.h"

namespace game {

class SelectAmountObj;

/// The base of the pop-ups that raise a skill, or only tell about one that cannot be raised. Their opener sends the request, and changes to
/// the skills beside it.
class SkillStrengthenWnd : public Window {
    COMPONENT(SkillStrengthenWnd)

public:
    Action<int32_t> onSure;
    Action<> onClickLeft, onClickRight;
    /// Runs when the opener should set the skill anew.
    Action<> onOutdated;

    /// Shows for two seconds that the skill was raised.
    void ShowEffect(bool levelUp);

protected:
    Handle<SceneObject> _sureBtnMask;
    Handle<SelectAmountObj> _selectAmountObj;
    Handle<Button> _sureBtn;

    void OnCreated() override;
    void OnOutdated() override { onOutdated(); }
    void ShowArea(bool canRaise);
    int32_t Amount() const { return _amount; }
    /// Sets the highest amount. The chosen one stays if it can.
    void LimitAmount(int32_t most);
    /// The player has chosen another amount.
    virtual void OnAmountChanged() {}

private:
    Handle<SceneObject> _strengthenArea, _infoArea, _buttons, _effect, _levelUpEffect;
    Handle<Button> _leftBtn, _rightBtn;
    int32_t _amount = 1;
    RoutineHandle _showing;

    bool SetNumAndCheck(int32_t amount);
    Routine PlayEffect(bool levelUp);
    void EndEffect();
};

}  // namespace game
