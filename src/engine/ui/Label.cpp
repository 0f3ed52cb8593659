#include "engine/ui/Label.h"

#include "engine/platform/Screen.h"
#include "engine/ui/DesignArea.h"

namespace engine {

COMPONENT_FIELDS(Label, text, font, fontSize, lineSpacing, align, wrap, bestFit, minSize, maxSize, outline, markup)

namespace {

/// The font size that a small text may grow to on a narrow screen, where everything is drawn smaller; 0 on others. It gets no larger than
/// on a screen of 4:3, or the text would grow over its neighbours.
float LegibleSize(const SceneObject& object) {
    constexpr float kLegible = 14;  // units of the canvas
    constexpr float kLeastScale = 0.75f;
    const Vector2 screen = Screen::Size();
    if (screen.X * 9 >= screen.Y * 16) return 0;
    const Handle<DesignArea> area = object.Above<DesignArea>();
    const float scale = area ? area->Object().Scale().X : 1;
    return scale < 1 ? kLegible / std::max(scale, kLeastScale) : 0;
}

}  // namespace

TextStyle Label::Style() const {
    return {.Font = font,
            .Size = bestFit ? std::max(maxSize > 0 ? maxSize : fontSize, LegibleSize(Object())) : fontSize,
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
