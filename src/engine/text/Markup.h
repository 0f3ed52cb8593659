#pragma once

#include "engine/Geometry.h"

namespace engine {

/// One property that holds for a stretch of bytes of the plain text.
struct TextMark {
    enum Kind : uint8_t { Size, Color, Bold, Italic } Is;
    uint32_t From = 0, To = 0;
    float Number = 0;
    engine::Color Value;
};

struct MarkedText {
    Text Plain;
    std::vector<TextMark> Marks;  // later ones hold over earlier ones
};

/// Takes the tags out of a text: "<b>", "<color=#FF0000>" and so on. Tags that mean nothing to us are dropped.
MarkedText ReadMarkup(const Text& text);

}  // namespace engine
