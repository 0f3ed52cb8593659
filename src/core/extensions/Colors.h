#pragma once

#include "core/Prelude.h"
#include "engine/Geometry.h"

namespace game {

struct Colors {
    // 0xAARRGGBB
    static uint32_t ToUInt32(const Color& color);
    static Color FromUInt32(uint32_t argbCode);
    static constexpr Color NewColor(uint8_t r, uint8_t g, uint8_t b, uint8_t a) {
        return {float(r) / 255, float(g) / 255, float(b) / 255, float(a) / 255};
    }
    /// Hue in degrees, saturation, brightness. Greys are opaque, whatever `a` says.
    static Color NewColor(float h, float s, float v, float a);
};

}  // namespace game
