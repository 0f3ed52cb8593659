#include "ui/widgets/digits/ImageIntegers.h"

#include "core/extensions/GUIExtensions.h"
#include "core/extensions/SplitInitial.h"
#include "engine/scene/Duplicate.h"
#include "engine/scene/Frame.h"
#include "engine/ui/Image.h"
#include "libs/utilities/Format.h"
#include "ui/widgets/digits/ImageText.h"

namespace game {

COMPONENT_FIELDS(ImageIntegers, _imageText, As("integers", _integers), As("text", _text), As("postText", _postText), As("color", _color),
                 onChanged)

static Array<Text> CharactersOf(Text rest) {
    Array<Text> characters;
    while (!rest.IsEmpty()) {
        const auto [initial, others] = SplitInitial(rest.View());
        characters.Add(initial);
        rest = others;
    }
    return characters;
}

void ImageIntegers::SetColor(const Color& color) {
    constexpr float kSameWithin = 1e-10f;
    auto square = [](float x) { return x * x; };
    const float difference =
        square(color.R - _color.R) + square(color.G - _color.G) + square(color.B - _color.B) + square(color.A - _color.A);
    if (difference < kSameWithin) return;
    _color = color;
    _changed = true;
}

Array<Text> ImageIntegers::Glyphs() const {
    if (!_text.IsEmpty()) return CharactersOf(_text);
    Array<Text> glyphs = CharactersOf(FormatArg(_integers).ToText(GUIExtensions::ThousandsCommaFormat()));
    if (!_postText.IsEmpty()) glyphs.Add(_postText);
    return glyphs;
}

void ImageIntegers::SetGlyphCount(uint32_t count) {
    if (!std::exchange(_checkImageTexted, true)) _imageTexts = Object().AllBelow<ImageText>(true);
    while (_imageTexts.Count() > count) {
        _imageTexts.Last()->Object().Destroy();
        _imageTexts.RemoveAt(_imageTexts.Count() - 1);
    }
    while (_imageTexts.Count() < count) _imageTexts.Add(Duplicate(Handle<ImageText>(_imageText), this));
}

void ImageIntegers::OnLateFrame() {
    if (!_changed || !_imageText) return;
    _changed = false;
    const Array<Text> glyphs = Glyphs();
    SetGlyphCount(glyphs.Count());
    for (uint32_t i = 0; i < glyphs.Count(); ++i) {
        ImageText& glyph = *_imageTexts[i];
        glyph.Show();
        glyph.SetText(glyphs[i]);
        if (Handle<Image> picture = glyph.image()) picture->color = _color;
        StartNow(glyph.Object());
    }
    onChanged.Raise();
}

}  // namespace game
