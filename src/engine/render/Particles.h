#pragma once

#include "engine/render/Drawable.h"

namespace engine {

/// Sends out many small sprites, from the moment it is shown.
class Particles final : public Drawable {
    COMPONENT(Particles)
    static constexpr Motion MotionStep = Motion::Particles;

public:
    Asset<Sprite> sprite;
    float seconds = 1;  // how long it sends them out
    bool loop = true;
    float rate = 10;                    // a second
    int32_t burst = 0;                  // at once, at the beginning
    Vector2 life {1, 1};                // seconds, the least and the most
    Vector2 speed {100, 100};           // units a second, the least and the most
    float direction = 90, spread = 30;  // degrees, counter-clockwise from the right
    Vector2 area;                       // they start anywhere in a rectangle of this size
    Vector2 gravity;
    float size = 16, endSize = 16;
    Color endColor = Color::Clear;
    /// Each particle begins at an angle between their z, in degrees.
    Vector3 startAngles, startAnglesTo;
    bool glow = false;
    /// What was sent out stays behind when the object moves.
    bool trail = false;
    /// Moves by real time, whatever the scale.
    bool realTime = false;

    // With `withChildren` also for the particles on the objects below.
    void Play(bool withChildren = true);
    void Pause(bool withChildren = true);
    /// Particles that are on their way go on.
    void StopEmitting(bool withChildren = true);
    /// True while it sends them out, or some are left.
    bool IsAlive(bool withChildren = true) const;

    void Draw(Pen& pen) override;

protected:
    void OnShown() override;
    void OnMotion() override;

private:
    struct Particle {
        Vector2 Place, Way;
        float Age, Life, Angle;
    };
    std::vector<Particle> _particles;
    Vector3 _wasAt;  // in the world
    float _time = 0, _due = 0;
    bool _emits = false, _isPaused = false;
    uint32_t _chance = 1;

    template <class F>
    void Each(bool withChildren, F&& act);
    float Between(float from, float to);
    void Emit();
};

}  // namespace engine
