#pragma once

#include "engine/render/Drawable.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Layout.h"

namespace engine {

class Label final : public Drawable, public Sized {
    COMPONENT(Label)

public:
    Text text;
    Asset<Font> font;
    float fontSize = 24;
    float lineSpacing = 1;
    Anchor align = Anchor::Center;
    bool wrap = true;
    /// Takes the largest size that fits, up to `maxSize`, or up to `fontSize` where that is 0.
    bool bestFit = false;
    float maxSize = 0;
    /// It shrinks no further; what does not fit then runs over the edges.
    float minSize = 6;
    Color outline = Color::Clear;
    /// Understands <size=N>, <color=#RRGGBB>, <b> and <i>. Off for labels that show only a player's words.
    bool markup = true;

    /// Without any wrapping.
    float PreferredWidth() const override;
    /// At its present width.
    float PreferredHeight() const override;
    /// The size that a text would take here in lines of this width; 0: as long as they are.
    Vector2 Measure(const Text& words, float width = 0) const;
    /// One entry a code point of the plain text, line breaks included, in the label's own space.
    Array<CharacterBox> CharacterBoxes() const;
    /// The text as it is drawn.
    TextLayout Lay() const;

    void Draw(Pen& pen) override;

private:
    TextStyle Style() const;
};

}  // namespace engine
