#pragma once

#include "core/Window.h"

namespace game {

class SelectAmountObj;

/// The base of the pop-ups that raise a skill, and only tell about one that cannot be raised. Their opener asks the server, and leads to
/// the neighbouring skills.
class SkillStrengthenWnd : public Window {
    COMPONENT(SkillStrengthenWnd)

public:
    Action<int32_t> onSure;
    Action<> onClickLeft, onClickRight;
    /// The skill is to be set anew.
    Action<> onOutdated;

    /// That it was raised, for two seconds.
    void ShowEffect(bool levelUp);

protected:
    Handle<SceneObject> _sureBtnMask;
    Handle<SelectAmountObj> _selectAmountObj;
    Handle<Button> _sureBtn;

    void OnCreated() override;
    void OnOutdated() override { onOutdated(); }
    void ShowArea(bool canRaise);
    int32_t Amount() const { return _amount; }
    /// The amount stays as far as it can.
    void LimitAmount(int32_t most);
    /// The player has chosen another.
    virtual void OnAmountChanged() {}

private:
    Handle<SceneObject> _strengthenArea, _infoArea, _buttons, _effect, _levelUpEffect;
    Handle<Button> _leftBtn, _rightBtn;
    int32_t _amount = 1;
    RoutineHandle _showing;

    bool SetNumAndCheck(int32_t amount);
    Routine PlayEffect(bool levelUp);
};

}  // namespace game
