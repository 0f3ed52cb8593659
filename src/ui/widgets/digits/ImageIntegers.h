#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

class ImageText;

/// A number, or a short text, as a row of pictures. It is redrawn at most once a frame.
class ImageIntegers final : public Component {
    COMPONENT(ImageIntegers)

public:
    /// Raised after each redraw.
    Event<> onChanged;

    int64_t integers() const { return _integers; }
    void SetIntegers(int64_t integers) { Change(_integers, integers); }
    /// Shown in place of the number and its suffix, unless it is empty.
    const Text& text() const { return _text; }
    void SetText(const Text& text) { Change(_text, text); }
    /// One glyph behind the number, even if it has several letters.
    const Text& postText() const { return _postText; }
    void SetPostText(const Text& postText) { Change(_postText, postText); }
    const Color& color() const { return _color; }
    void SetColor(const Color& color);

protected:
    /// Late, so that a number which a routine or a timeline sets is seen in the same frame.
    void OnLateFrame() override;

private:
    OptionalHandle<ImageText> _imageText;  // copied for each further glyph
    int64_t _integers = 0;
    Text _text, _postText;
    Color _color;
    Array<Handle<ImageText>> _imageTexts;
    bool _changed = true, _checkImageTexted = false;

    template <class T>
    void Change(T& field, const T& value) {
        if (field == value) return;
        field = value;
        _changed = true;
    }
    Array<Text> Glyphs() const;
    void SetGlyphCount(uint32_t count);
};

}  // namespace game
