#pragma once

#include "engine/render/Pen.h"
#include "engine/scene/Anchor.h"
#include "engine/text/Font.h"

namespace engine {

/// How a text looks. Sizes are in units of the space that it is drawn in.
struct TextStyle {
    Asset<engine::Font> Font;  // none: the default one
    float Size = 24;
    engine::Color Color;
    float LineSpacing = 1;
    Anchor Align = Anchor::Center;
    /// Breaks lines that are longer than the room.
    bool Wrap = true;
    /// Breaks also inside a word that has no room in a line of its own.
    bool BreaksWords = true;
    /// Understands <size=N>, <color=#RRGGBB>, <b> and <i>; every other tag is dropped.
    bool Markup = true;
    /// The colour of a line around the letters; clear: none.
    engine::Color Outline = engine::Color::Clear;
};

/// Where a character stands: its left top corner.
struct CharacterBox {
    float X = 0, Y = 0, Width = 0;
};

/// A text in lines, measured and ready to be drawn. Those that were used lately are remembered, so nobody needs to keep one:
///
///     TextLayout(text, style, area.Width).Draw(pen, area);
class TextLayout {
public:
    /// Without a width only the text's own line breaks count.
    TextLayout(const Text& text, const TextStyle& style, float width = 0);
    /// Lays the text out in the largest size that fits into the room, from `least` up to that of the style.
    static TextLayout Fitting(const Text& text, TextStyle style, Vector2 room, float least = 6);

    Vector2 Size() const;
    float FontSize() const { return _fontSize; }
    /// The text without its markup.
    const Text& Plain() const;
    /// One entry a code point of the plain text, line breaks included, when it is drawn in this area.
    Array<CharacterBox> CharacterBoxes(const Rect& area) const;
    /// The rectangle around all that it paints, when it is drawn in this area.
    Rect InkArea(const Rect& area) const;
    /// Draws the text aligned in the area. If it is too large, it runs over the edges.
    void Draw(Pen& pen, const Rect& area) const;

private:
    struct State;
    std::shared_ptr<State> _state;
    float _fontSize;
    Color _color;
    Anchor _align;

    /// Where the left top corner of the lines lies.
    Vector2 Corner(const Rect& area) const;
};

/// Makes a player's words safe inside a text with markup: they show as they are.
Text EscapeMarkup(const Text& text);

}  // namespace engine
