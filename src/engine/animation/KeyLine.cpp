#include "engine/animation/KeyLine.h"

namespace engine {

const KeyLine::Key* KeyLine::Next(float time) const {
    const Key* keys = _keys.data();
    return std::upper_bound(keys, keys + _keys.size(), time, [](float t, const Key& key) { return t < key.Time; });
}

KeyLine::Value KeyLine::StepAt(float time) const {
    if (_keys.empty()) return {};
    const Key* next = Next(time);
    return next == _keys.data() ? next->Value : next[-1].Value;
}

KeyLine::Value KeyLine::At(float time) const {
    const Key* next = Next(time);
    if (_keys.empty() || next == _keys.data() || next == _keys.data() + _keys.size()) return StepAt(time);
    const Key& last = next[-1];
    float share = (time - last.Time) / (next->Time - last.Time);
    Value value;
    for (size_t i = 0; i < value.size(); ++i) value[i] = last.Value[i] * (1 - share) + next->Value[i] * share;
    return value;
}

KeyLine::Value KeyLine::SmoothAt(float time) const {
    const Key* next = Next(time);
    if (_keys.empty() || next == _keys.data() || next == _keys.data() + _keys.size()) return StepAt(time);
    float from = next[-1].Time, length = next->Time - from, share = (time - from) / length;
    return At(from + length * share * share * (3 - 2 * share));
}

}  // namespace engine
