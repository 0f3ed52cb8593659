#pragma once

#include "engine/render/Drawable.h"

#include <deque>

namespace engine {

/// Joins points of its object's space.
class Line final : public Drawable {
    COMPONENT(Line)

public:
    Array<Vector2> points;
    float width = 4;
    /// The colour at the last point; `color` is that at the first.
    Color endColor;

    void Draw(Pen& pen) override;
};

/// A fading stripe behind an object that moves.
class Trail final : public Drawable {
    COMPONENT(Trail)
    static constexpr Motion MotionStep = Motion::Particles;

public:
    float seconds = 0.5f;
    float width = 16;

    void Draw(Pen& pen) override;
    void Clear() { _marks.clear(); }

protected:
    void OnMotion() override;
    void OnHidden() override { Clear(); }

private:
    struct Mark {
        Vector3 Place;  // in the world
        double Time;
    };
    std::deque<Mark> _marks;
};

}  // namespace engine
