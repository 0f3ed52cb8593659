#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// A button that changes how a battle is played. It does nothing while the tutorial blocks it.
class BattleSwitch : public Component {
    COMPONENT(BattleSwitch)

public:
    /// Covers the button for the whole battle.
    void ShowMask();

protected:
    /// Uncovers the button, and runs `press` at each click.
    void Wire(const Handle<Button>& button, const Handle<SceneObject>& mask, Action<> press);

private:
    Handle<SceneObject> _cover;
};

/// Steps through the speeds 1, 2 and 3. The speed holds only while skills are performed.
class SpeedControl final : public BattleSwitch {
    COMPONENT(SpeedControl)

public:
    void Initialize();
    /// Applies the speed chosen in the options.
    void TakeOption();
    /// With true the chosen speed holds, else the normal one.
    void SetNeedChangeSpeed(bool needChangeSpeed);
    /// Sets the speed that holds now. Also ends a pause.
    void SetSpeed() const;
    /// Sets the speed that holds now, unless the game is paused.
    void RestoreSpeed() const;

private:
    Handle<Button> _addSpeedBtn;
    Handle<SceneObject> _arrowOn2, _arrowOn3, _speedBtnMask;
    bool _needChangeSpeed = false;
    float _speed = 1;

    void AddSpeed();
    void UpdateSpeedArrow();
};

/// Replaces the timelines of skills by a short show, from the next skill on.
class SkillShowSkipControl final : public BattleSwitch {
    COMPONENT(SkillShowSkipControl)

public:
    void Initialize();
    bool SkillShowSkip() const { return _skillShowSkip; }
    void SetSkillShowSkip(bool skip);

private:
    Handle<Button> _skipBtn;
    Handle<SceneObject> _skipOff, _skipOn, _skipBtnMask;
    bool _skillShowSkip = false;

    void ClickSkipBtn() { SetSkillShowSkip(!_skillShowSkip); }
    void ShowState();
};

}  // namespace game
