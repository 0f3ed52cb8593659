/*
 * Moves a place between 0 and 1 with the frame time and turns it into a value. `OnMotion` first
 * uses up the delay, then lets `Advance` move the place and handle loops and turns; `Sample`
 * shapes the result with the curve or ease, and `Apply` writes it. Being enabled is what makes a
 * tween run, so `Play` and `Stop` only switch that and keep the place.
 */
#include "engine/tween/Tween.h"

#include "engine/tween/Appearance.h"

#include <numbers>

namespace engine {

ENUM_NAMES("TweenStyle", TweenStyle, As("once", Once), As("loop", Loop), As("pingpong", PingPong))
ENUM_NAMES("Ease", Ease, As("linear", Linear), As("in", In), As("out", Out), As("in-out", InOut))

COMPONENT_FIELDS(Tween, duration, delay, style, runs, ease, curve, group, realTime, replay, Stepped, Finished)
COMPONENT_FIELDS(PositionTween, from, to)
COMPONENT_FIELDS(ScaleTween, from, to)
COMPONENT_FIELDS(RotationTween, from, to)
COMPONENT_FIELDS(ColorTween, from, to)
COMPONENT_FIELDS(AlphaTween, from, to)

namespace {

float Shape(Ease ease, float x) {
    constexpr float pi = std::numbers::pi_v<float>;
    switch (ease) {
        case Ease::In: return 1 - std::cos(x * pi / 2);
        case Ease::Out: return std::sin(x * pi / 2);
        case Ease::InOut: return (1 - std::cos(x * pi)) / 2;
        default: return x;
    }
}

}  // namespace

void Tween::Play(bool forward) {
    // The delay already waited is kept as well, so turning a tween round does not wait again;
    // `Restart` does that.
    _forward = forward;
    Enable();
}

void Tween::Reset(bool forward) {
    _forward = forward;
    _place = forward ? 0 : 1;
    _passes = 0;
    Sample(static_cast<float>(_place));
}

void Tween::Restart(bool forward, bool withDelay) {
    Reset(forward);
    // A delay that counts as fully waited is skipped by `OnMotion`.
    _waited = withDelay ? 0 : delay;
    Play(forward);
}

void Tween::ToEnd() {
    Stop();
    _place = _forward ? 1 : 0;
    Sample(static_cast<float>(_place), /*last=*/true);
}

void Tween::Sample(float factor, bool last) {
    factor = std::clamp(factor, 0.0f, 1.0f);
    // Only the input is clamped; a curve may return values outside 0 to 1.
    Apply(curve.IsEmpty() ? Shape(ease, factor) : curve.At(factor), last);
}

void Tween::Begin(float duration) {
    // The component may have been used before, so its timing and shape are set back. `StartHere`
    // then takes the present value as the start.
    this->duration = duration;
    delay = 0;
    style = TweenStyle::Once;
    ease = Ease::Linear;
    curve = {};
    _place = _waited = 0;
    _passes = 0;
    StartHere();
    Play();
}

void Tween::OnObjectShown() {
    if (replay) Restart();
}

bool Tween::Advance(double share) {
    double end = _forward ? 1 : 0;
    double left = std::abs(end - _place);
    if (share < left - 1e-6) {  // sums of frame times miss the end by a hair
        _place += _forward ? share : -share;
        return true;
    }
    _place = end;
    if (style == TweenStyle::Once) return false;
    // A slow frame may hold several passes.
    double over = std::max(share - left, 0.0), passes = 1 + std::floor(over);
    if (runs > 0 && _passes + passes >= runs) {
        // With an even number of passes left, the last one runs against the present direction: two
        // passes from 0 end at 0 again.
        bool turns = style == TweenStyle::PingPong && (runs - _passes) % 2 == 0;
        if (turns) _forward = !_forward;
        _place = _forward ? 1 : 0;
        return false;
    }
    if (runs > 0) _passes += static_cast<int32_t>(passes);
    if (style == TweenStyle::PingPong && std::fmod(passes, 2) == 1) _forward = !_forward;
    double rest = over - (passes - 1);
    _place = _forward ? rest : 1 - rest;
    return true;
}

void Tween::OnMotion() {
    double seconds = realTime ? Clock::RealFrameSeconds() : Clock::FrameSeconds();
    if (_waited < delay) {
        _waited += seconds;
        if (!Clock::HasPassed(delay, _waited)) return;
        // What the frame has beyond the delay already moves the value: 0.48 waited plus 0.04
        // against a delay of 0.5 leaves 0.02.
        seconds = std::max(_waited - delay, 0.0);
        _waited = delay;
    }
    double share = duration > 0 ? seconds / duration : 1;
    bool goesOn = Advance(share);
    Sample(static_cast<float>(_place), !goesOn);
    if (!goesOn) {
        // Cleared and switched off before the events, so that an action which restarts the tween
        // is not undone here.
        _passes = 0;
        Stop();
    }
    Stepped.Raise(*this);
    if (!goesOn) Finished.Raise(*this);
}

template <class T>
void ValueTween<T>::Apply(float factor, bool) {
    SetValue(Mix(from, to, factor));
}
// The body of `Apply` is visible only in this file, so a `ValueTween` of another type needs its
// own line here to link.
template class ValueTween<Vector3>;
template class ValueTween<Color>;
template class ValueTween<float>;

Color ColorTween::Value() const {
    return Appearance::GetColor(Object());
}

void ColorTween::SetValue(const Color& value) {
    Appearance::SetColor(Object(), value);
}

float AlphaTween::Value() const {
    return Appearance::GetAlpha(Object());
}

void AlphaTween::SetValue(const float& value) {
    Appearance::SetAlpha(Object(), value);
}

}  // namespace engine
