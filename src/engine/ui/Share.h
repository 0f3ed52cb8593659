#pragma once

#include "engine/scene/Fields.h"

namespace engine {

/// A number that reads as 0 to 1 whatever was written; 0 for what is no number. Files and tweens treat it as any other number.
struct Share {
    constexpr Share(float value = 0) : Written(value) {}
    constexpr operator float() const { return Written > 0 ? std::min(Written, 1.0f) : 0; }

    float Written;
};

}  // namespace engine

template <>
struct NX::Detail::DescriptionOf<engine::Share> {
    static const TypeInfo& Type() { return TypeOf<float>(); }
};
