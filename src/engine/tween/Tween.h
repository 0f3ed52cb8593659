#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/tween/Curve.h"

namespace engine {

enum class TweenStyle : uint8_t { Once, Loop, PingPong };
ENUM(TweenStyle)
enum class Ease : uint8_t { Linear, In, Out, InOut };
ENUM(Ease)

/// Moves a value from one end to the other. It runs while it is enabled and visible, so one that is enabled in its template starts when
/// it is shown. Other kinds derive from it and write `Apply`.
class Tween : public Component {
    COMPONENT(Tween)
public:
    float duration = 1;
    float delay = 0;
    TweenStyle style = TweenStyle::Once;
    int32_t runs = 0;  // passes of the two endless styles; 0: no end
    Ease ease = Ease::Linear;
    Curve curve;        // takes the place of `ease`
    int32_t group = 0;  // tweens of one group can be played together; 0 is none
    bool realTime = false;
    bool replay = false;  // from the start each time the object is shown

    Event<Tween&> Stepped;
    /// Once, when the tween has turned itself off at its end. The action may restart, change or destroy it.
    Event<Tween&> Finished;

    /// Goes on from its present place.
    void Play(bool forward = true);
    /// Goes back to the start of this direction and writes its value.
    void Reset(bool forward = true);
    void Restart(bool forward = true, bool withDelay = true);
    /// Raises no event, and neither does `ToEnd`.
    void Stop() { Enable(false); }
    void ToEnd();
    bool IsRunning() const { return IsEnabled(); }
    bool IsForward() const { return _forward; }
    /// Writes the value at a point of the way, from 0 to 1.
    void Sample(float factor, bool last = false);

    /// Starts a tween from the object's present value, in place of one of the same kind. Set its `to` afterwards.
    template <std::derived_from<Tween> T>
    static Handle<T> Begin(const Handle<SceneObject>& object, float duration) {
        Handle<T> tween = object->GetOrAdd<T>();
        static_cast<Tween&>(*tween).Begin(duration);
        return tween;
    }

protected:
    /// Writes the value. `factor` has been through `ease` or `curve`; `last` marks the last step.
    virtual void Apply(float factor, bool last) = 0;
    virtual void StartHere() {}
    void OnObjectShown() override;
    void OnMotion() override;

private:
    double _place = 0;   // on the way from 0 to 1
    double _waited = 0;  // seconds of the delay that have passed
    int32_t _passes = 0;
    bool _forward = true;

    void Begin(float duration);
    /// Moves on by this share of the way; false at the end.
    bool Advance(double share);
};

/// A tween between two values of one property of its object.
template <class T>
class ValueTween : public Tween {
public:
    T from {}, to {};

    virtual T Value() const = 0;
    virtual void SetValue(const T& value) = 0;
    void StartHere() override { from = Value(); }

protected:
    void Apply(float factor, bool) override;
};

/// In the parent's space.
class PositionTween final : public ValueTween<Vector3> {
    COMPONENT(PositionTween)
public:
    Vector3 Value() const override { return Object().Position(); }
    void SetValue(const Vector3& value) override { Object().SetPosition(value); }
};

class ScaleTween final : public ValueTween<Vector3> {
    COMPONENT(ScaleTween)
public:
    ScaleTween() { from = to = Vector3::One; }
    Vector3 Value() const override { return Object().Scale(); }
    void SetValue(const Vector3& value) override { Object().SetScale(value); }
};

/// In degrees, so 0 to 720 are two turns.
class RotationTween final : public ValueTween<Vector3> {
    COMPONENT(RotationTween)
public:
    Vector3 Value() const override { return Object().Angles(); }
    void SetValue(const Vector3& value) override { Object().SetAngles(value); }
};

class ColorTween final : public ValueTween<Color> {
    COMPONENT(ColorTween)
public:
    Color Value() const override;
    void SetValue(const Color& value) override;
};

/// Of the object's `AlphaGroup`, else of its drawable.
class AlphaTween final : public ValueTween<float> {
    COMPONENT(AlphaTween)
public:
    AlphaTween() { from = to = 1; }
    float Value() const override;
    void SetValue(const float& value) override;
};

}  // namespace engine
