#include "engine/ui/Label.h"

namespace engine {

COMPONENT_FIELDS(Label, text, font, fontSize, lineSpacing, align, wrap, bestFit, minSize, maxSize, outline, markup)

TextStyle Label::Style() const {
    return {.Font = font,
            .Size = bestFit && maxSize > 0 ? maxSize : fontSize,
            .Color = color,
            .LineSpacing = lineSpacing,
            .Align = align,
            .Wrap = wrap,
            .Markup = markup,
            .Outline = outline};
}

TextLayout Label::Lay() const {
    Vector2 room = Object().Size();
    return bestFit ? TextLayout::Fitting(text, Style(), room, minSize) : TextLayout(text, Style(), room.X);
}

float Label::PreferredWidth() const {
    return Measure(text).X;
}

float Label::PreferredHeight() const {
    return Measure(text, Object().Width()).Y;
}

Vector2 Label::Measure(const Text& words, float width) const {
    return TextLayout(words, Style(), width).Size();
}

Array<CharacterBox> Label::CharacterBoxes() const {
    return Lay().CharacterBoxes(Object().Bounds());
}

void Label::Draw(Pen& pen) {
    if (text.IsEmpty()) return;
    Lay().Draw(pen, Object().Bounds());
}

}  // namespace engine
