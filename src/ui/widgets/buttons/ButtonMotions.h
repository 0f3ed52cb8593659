#pragma once

#include "ui/widgets/buttons/PointerListener.h"

namespace game {

/// The base of components that move or scale a target while the pointer is over their object or presses it. A release resets the target,
/// even under the pointer.
class ButtonMotion : public PointerListener {
    COMPONENT(ButtonMotion)

protected:
    enum class Touched : uint8_t { Not, Hovered, Pressed };

    void OnPointerEnter(const PointerEvent&) override { Change(Touched::Hovered); }
    void OnPointerExit(const PointerEvent&) override { Change(Touched::Not); }
    void OnPointerDown(const PointerEvent&) override { Change(Touched::Pressed); }
    void OnPointerUp(const PointerEvent&) override { Change(Touched::Not); }
    /// A hidden object gets no release, and a list uses its cells again for other entries.
    void OnHidden() override;

    virtual void Apply(SceneObject& target, Touched touched) {}

private:
    OptionalHandle<SceneObject> _target;  // without one, the own object
    Touched _touched = Touched::Not;

    void Change(Touched touched);
};

class ButtonPosition final : public ButtonMotion {
    COMPONENT(ButtonPosition)

protected:
    void Apply(SceneObject& target, Touched touched) override;

private:
    Vector3 _normalPosition, _pressPosition, _hoverPosition;
};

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
