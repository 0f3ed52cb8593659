/*
 * Parses curves from text and evaluates them as cubic Hermite pieces between neighbouring keys,
 * and describes `Curve` to the type system as a custom value that is read with `TryParse`.
 */
#include "engine/tween/Curve.h"

namespace engine {

bool Curve::TryParse(std::string_view text, Curve& curve) {
    if (text == "linear") return curve = Linear(), true;
    if (text == "flat") return curve = Curve({{0, 0}}), true;
    if (text == "bump") return curve = Curve({{0, 0}, {0.5f, 1}, {1, 0}}), true;
    Array<Key> keys;
    for (const Text& part : Text(text).Split(";")) {
        // Zeroed first, so slopes that are left out are 0. `curve` is assigned only after the last
        // part, so failed input leaves it as it was.
        float n[4] {};
        if (!ParseNumbers(part, n, 2)) return false;
        // Equal times are allowed and make a jump.
        if (!keys.IsEmpty() && n[0] < keys.Last().Time) return false;
        keys.Add({n[0], n[1], n[2], n[3]});
    }
    curve = Curve(std::move(keys));
    return true;
}

float Curve::At(float time) const {
    if (_keys.IsEmpty()) return 0;
    // Written so that a time that is not a number reads as the beginning.
    if (!(time > _keys.First().Time)) return _keys.First().Value;
    if (time >= _keys.Last().Time) return _keys.Last().Value;
    // The first key later than `time`. The checks above ensure that it has a neighbour before it,
    // and `a.Time <= time < b.Time` keeps `length` above 0 even where two keys share a time.
    const Key* next = std::upper_bound(_keys.begin(), _keys.end(), time, [](float t, const Key& key) { return t < key.Time; });
    const Key& a = next[-1];
    const Key& b = *next;
    float length = b.Time - a.Time, t = (time - a.Time) / length;
    float t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time while `t` runs from 0 to 1, hence the factor `length`. For
    // "bump" at 0.25, `t` is 0.5 and both slopes are 0, which leaves (0.75 - 0.25) * 1 = 0.5.
    return (2 * t3 - 3 * t2 + 1) * a.Value + (t3 - 2 * t2 + t) * length * a.SlopeAfter + (3 * t2 - 2 * t3) * b.Value +
           (t3 - t2) * length * b.SlopeBefore;
}

}  // namespace engine

const NX::TypeInfo& NX::Detail::DescriptionOf<engine::Curve>::Type() {
    static constexpr engine::CustomType custom {engine::CustomType::Value, [](std::string_view text, void* value) {
        return engine::Curve::TryParse(text, *static_cast<engine::Curve*>(value));
    }};
    static constexpr TypeInfo type {.Name = "Curve",
                                    .Kind = TypeKind::Custom,
                                    .Size = sizeof(engine::Curve),
                                    .Align = alignof(engine::Curve),
                                    .Ops = &Ops<engine::Curve>,
                                    .Extra = &custom};
    return type;
}
