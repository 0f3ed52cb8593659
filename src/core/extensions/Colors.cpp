#include "core/extensions/Colors.h"

#include "libs/utilities/Utility.h"

namespace game {

uint32_t Colors::ToUInt32(const Color& color) {
    auto byte = [](float channel) { return Utility::Truncate<uint32_t>(Utility::Clamp(channel, 0, 1) * 255); };
    return byte(color.A) << 24 | byte(color.R) << 16 | byte(color.G) << 8 | byte(color.B);
}

Color Colors::FromUInt32(uint32_t argbCode) {
    auto byte = [&](int shift) { return static_cast<uint8_t>(argbCode >> shift); };
    return NewColor(byte(16), byte(8), byte(0), byte(24));
}

Color Colors::NewColor(float h, float s, float v, float a) {
    if (s == 0) return {v, v, v, 1};
    h /= 60;
    float whole = std::floor(h), rest = h - whole;
    float p = v * (1 - s), q = v * (1 - s * rest), t = v * (1 - s * (1 - rest));
    switch (Utility::Truncate<int>(whole)) {
        case 0: return {v, t, p, a};
        case 1: return {q, v, p, a};
        case 2: return {p, v, t, a};
        case 3: return {p, q, v, a};
        case 4: return {t, p, v, a};
        default: return {v, p, q, a};
    }
}

}  // namespace game
