#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// A button that changes how a battle is played. It does nothing while the tutorial leads the player.
class BattleSwitch : public Component {
    COMPONENT(BattleSwitch)

public:
    /// Covers it for the whole battle.
    void ShowMask();

protected:
    /// Uncovers it, and lets `press` answer the button.
    void Wire(const Handle<Button>& button, const Handle<SceneObject>& mask, Action<> press);

private:
    Handle<SceneObject> _cover;
};

/// Steps through the speeds 1, 2 and 3. The speed holds only while skills are performed.
class SpeedControl final : public BattleSwitch {
    COMPONENT(SpeedControl)

public:
    void Initialize();
    /// What the player has chosen in the options meanwhile.
    void TakeOption();
    void SetNeedChangeSpeed(bool needChangeSpeed);
    /// Also ends a pause.
    void SetSpeed() const;
    /// After whatever else has written the scale of time. A paused game stays paused.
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
