#pragma once

#include "core/Prelude.h"
#include "engine/tween/Tween.h"

namespace game {

/// Moves a number of the `T` on its object, or else of the first one shown below. It never overshoots, and ends exactly on `to` or `from`.
template <class T>
class FloatTweener : public ValueTween<float> {
public:
    FloatTweener() { to = 1; }

    Handle<T> cachedTarget() const {
        if (!_target) _target = Object().template Get<T>();
        if (!_target) _target = Object().template Below<T>();
        return _target;
    }

protected:
    void Apply(float factor, bool last) override {
        if (last) return SetValue(IsForward() ? to : from);
        SetValue(std::lerp(from, to, std::clamp(factor, 0.0f, 1.0f)));
    }

private:
    mutable Handle<T> _target;
};

class TweenSlider final : public FloatTweener<Slider> {
    COMPONENT(TweenSlider)

public:
    float Value() const override;
    void SetValue(const float& value) override;
};

class TweenFillAmount final : public FloatTweener<Image> {
    COMPONENT(TweenFillAmount)

public:
    float Value() const override;
    void SetValue(const float& value) override;
};

/// Moves "_Cutoff" of the material on its object, if that has the value.
class TweenCutoff final : public ValueTween<float> {
    COMPONENT(TweenCutoff)

public:
    TweenCutoff() { to = 1; }

    /// Starts from the present value. Without a duration it ends at once.
    static Handle<TweenCutoff> Begin(const Handle<SceneObject>& object, float duration, float to);
    float Value() const override;
    void SetValue(const float& value) override;
    void SetCurrentValueToStart() { SetValue(from); }
    void SetCurrentValueToEnd() { SetValue(to); }

protected:
    void Apply(float factor, bool last) override;
};

/// Plays all tweens of one group together: those on its object and on shown ones below. It starts whenever it is shown.
class TweenGroup final : public Component {
    COMPONENT(TweenGroup)

public:
    /// 0 is no group.
    int32_t tweenGroup = 0;
    bool ReplayOnEnable = false;
    bool PlayForward = true;

    void Play(bool forward = true);
    void ResetToBeginning(bool forward = true);
    void ResetToPlay(bool forward = true);
    /// Ends the tweens that play once; loops go on.
    void ToEnd();
    bool InGroup(const Handle<Tween>& tween) const { return tween && tween->group != 0 && tween->group == tweenGroup; }

protected:
    void OnShown() override;

private:
    Array<Handle<Tween>> Members() const;
};

}  // namespace game
