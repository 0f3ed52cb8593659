#pragma once

#include "engine/scene/Fields.h"

namespace engine {

/// A value over time: smooth between its keys, constant outside them.
class Curve {
public:
    struct Key {
        float Time = 0, Value = 0;
        float SlopeBefore = 0, SlopeAfter = 0;

        friend bool operator==(const Key&, const Key&) = default;
    };

    Curve() = default;
    /// In order of time.
    explicit Curve(Array<Key> keys) : _keys(std::move(keys)) {}
    /// From (0, 0) to (1, 1).
    static Curve Linear() { return Curve({{0, 0, 1, 1}, {1, 1, 1, 1}}); }

    /// "linear", "flat", "bump", or keys like "0 0; 0.5 1 0 0; 1 0": time, value, slope before, slope after.
    static bool TryParse(std::string_view text, Curve& curve);

    bool IsEmpty() const { return _keys.IsEmpty(); }
    /// 0 for an empty curve.
    float At(float time) const;

private:
    Array<Key> _keys;
};

}  // namespace engine

template <>
struct NX::Detail::DescriptionOf<engine::Curve> {
    static const TypeInfo& Type();
};
