#include "engine/render/Strokes.h"

#include "engine/time/Clock.h"

namespace engine {

COMPONENT_FIELDS(Line, points, width, endColor)
COMPONENT_FIELDS(Trail, seconds, width)

void Line::Draw(Pen& pen) {
    for (uint32_t i = 1; i < points.Count(); ++i) {
        float share = (float(i) - 0.5f) / float(points.Count() - 1);
        pen.Line(points[i - 1], points[i], width, Mix(color, endColor, share));
    }
}

void Trail::OnMotion() {
    double now = Clock::Now();
    while (!_marks.empty() && _marks.front().Time + seconds < now) _marks.pop_front();
    Vector3 place = Object().WorldPosition();
    if (_marks.empty() || !(_marks.back().Place == place)) _marks.push_back({place, now});
}

void Trail::Draw(Pen& pen) {
    Matrix toObject = Object().WorldMatrix().Inverse();
    double now = Clock::Now();
    for (size_t i = 1; i < _marks.size(); ++i) {
        float left = 1 - static_cast<float>((now - _marks[i].Time) / std::max(seconds, 1e-3f));
        pen.Line((toObject * _marks[i - 1].Place).XY(), (toObject * _marks[i].Place).XY(), width * left, Mix(Color::Clear, color, left));
    }
}

}  // namespace engine
