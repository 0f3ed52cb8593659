#pragma once

#include <pango/pango.h>
#include <vector>

namespace engine {

/// In bytes of the text.
struct TextLine {
    uint32_t From = 0, To = 0;
};

/// Breaks what has no room in one line. There are as many lines as must be, none begins inside a word if another place will do, and the
/// last one has more than a letter or two.
///
/// `text` is laid out without any wrapping. A paragraph with a word that is too long for the room is left to the library.
std::vector<TextLine> BreakLines(PangoLayout* text, int width, bool isCentered);

}  // namespace engine
