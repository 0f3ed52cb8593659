#pragma once

#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// The base of what changes a target while the pointer is over its object or presses it. A release goes back to normal, also over it.
class ButtonMotion : public PointerListener {
    COMPONENT(ButtonMotion)

protected:
    enum class Touched : uint8_t { Not, Hovered, Pressed };

    void OnPointerEnter(const PointerEvent&) override { Change(Touched::Hovered); }
    void OnPointerExit(const PointerEvent&) override { Change(Touched::Not); }
    void OnPointerDown(const PointerEvent&) override { Change(Touched::Pressed); }
    void OnPointerUp(const PointerEvent&) override { Change(Touched::Not); }
    /// What is hidden hears of no release, and a list's cell comes back for another entry.
    void OnHidden() override;

    virtual void Apply(SceneObject& target, Touched touched) {}

private:
    OptionalHandle<SceneObject> _target;  // its own object where there is none
    Touched _touched = Touched::Not;

    void Change(Touched touched);
};

/// Moves the target.
class ButtonPosition final : public ButtonMotion {
    COMPONENT(ButtonPosition)

protected:
    void Apply(SceneObject& target, Touched touched) override;

private:
    Vector3 _normalPosition, _pressPosition, _hoverPosition;
};

/// Scales the target.
class ButtonScale final : public ButtonMotion {
    COMPONENT(ButtonScale)

public:
    void SetScales(Vector3 normal, Vector3 press, Vector3 hover);

protected:
    void Apply(SceneObject& target, Touched touched) override;

private:
    Vector3 _normalScale = Vector3::One, _pressScale = Vector3::One, _hoverScale = Vector3::One;
};

}  // namespace game
