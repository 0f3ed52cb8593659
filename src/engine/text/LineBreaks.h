#pragma once

#include <pango/pango.h>
#include <vector>

namespace engine {

/// In bytes of the text.
struct TextLine {
    uint32_t From = 0, To = 0;
};

/// Breaks the paragraphs that are wider than `width`. It makes as few lines as possible, but in Japanese rather one more than it tears a
/// phrase, and leaves more than a letter or two for the last one.
///
/// `text` must be laid out without wrapping. Paragraphs that fit get no lines, nor do those with a word that is too long: the library
/// breaks them.
std::vector<TextLine> BreakLines(PangoLayout* text, int width, bool isCentered);

}  // namespace engine
