#include "engine/render/Particles.h"

#include "engine/time/Clock.h"

namespace engine {

COMPONENT_FIELDS(Particles, sprite, seconds, loop, rate, burst, life, speed, direction, spread, area, gravity, size, endSize, endColor,
                 startAngles, startAnglesTo, glow, trail, realTime)

template <class F>
void Particles::Each(bool withChildren, F&& act) {
    if (!withChildren) return act(*this);
    for (const Handle<Particles>& one : Object().AllBelow<Particles>(true)) act(*one);
}

void Particles::Play(bool withChildren) {
    Each(withChildren, [](Particles& one) {
        one._isPaused = false;
        if (one._emits) return;
        one._emits = true;
        one._time = one._due = 0;
        for (int i = 0; i < one.burst; ++i) one.Emit();
    });
}

void Particles::Pause(bool withChildren) {
    Each(withChildren, [](Particles& one) { one._isPaused = true; });
}

void Particles::StopEmitting(bool withChildren) {
    Each(withChildren, [](Particles& one) { one._emits = false; });
}

bool Particles::IsAlive(bool withChildren) const {
    if (!withChildren) return _emits || !_particles.empty();
    for (const Handle<Particles>& one : Object().AllBelow<Particles>(true)) {
        if (one->IsAlive(false)) return true;
    }
    return false;
}

void Particles::OnShown() {
    _particles.clear();
    _emits = _isPaused = false;
    _wasAt = Object().WorldPosition();
    Play(false);
}

float Particles::Between(float from, float to) {
    _chance = _chance * 1664525u + 1013904223u;
    return from + (to - from) * static_cast<float>(_chance >> 8) / float(1 << 24);
}

void Particles::Emit() {
    constexpr size_t kMost = 2000;
    if (_particles.size() >= kMost) return;
    float angle = (direction + Between(-spread / 2, spread / 2)) * kDegree;
    Vector2 way = Vector2 {std::cos(angle), std::sin(angle)} * Between(speed.X, speed.Y);
    Vector2 place {area.X * Between(-0.5f, 0.5f), area.Y * Between(-0.5f, 0.5f)};
    _particles.push_back({place, way, 0, Between(life.X, life.Y), Between(startAngles.Z, startAnglesTo.Z)});
}

void Particles::OnMotion() {
    if (_isPaused) return;
    auto passed = static_cast<float>(realTime ? Clock::RealFrameSeconds() : Clock::FrameSeconds());
    const Vector2 back = trail ? Object().ToLocal(_wasAt).XY() : Vector2();
    if (trail) _wasAt = Object().WorldPosition();
    for (Particle& one : _particles) {
        one.Age += passed;
        one.Way += gravity * passed;
        one.Place += one.Way * passed + back;
    }
    std::erase_if(_particles, [](const Particle& one) { return one.Age >= one.Life; });
    if (!_emits) return;
    _time += passed;
    _due += std::clamp(rate, 0.0f, 1e4f) * passed;
    for (; _due >= 1; --_due) Emit();
    if (_time < seconds) return;
    _emits = loop;
    _time = 0;
    for (int i = 0; loop && i < burst; ++i) Emit();
}

void Particles::Draw(Pen& pen) {
    Pen bright = glow ? pen.Glowing() : pen;
    for (const Particle& one : _particles) {
        float share = one.Age / one.Life, side = size + (endSize - size) * share;
        Pen own = bright.Within(PixelMap::Turned(one.Angle, one.Place));
        Rect area {-side / 2, -side / 2, side, side};
        Color tint = Mix(color, endColor, share);
        if (sprite) {
            own.Put(*sprite, area, tint);
        } else {
            own.Plain(area, tint);
        }
    }
}

}  // namespace engine
