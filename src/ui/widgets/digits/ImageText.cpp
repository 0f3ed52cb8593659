#include "ui/widgets/digits/ImageText.h"

#include "engine/ui/Image.h"

namespace game {

RECORD_FIELDS("SpriteTextMatch", SpriteTextMatch, text, sprite)
RECORD_FIELDS("SpriteText", SpriteText, matches)
COMPONENT_FIELDS(ImageText, spriteText, nativeSize, As("text", _text), _image)

Asset<Sprite> SpriteText::GetMatch(const Text& text) const {
    auto found = std::ranges::find(matches, text, &SpriteTextMatch::text);
    return found == matches.end() ? nullptr : found->sprite;
}

Routine ImageText::OnStart() {
    SetText();
    return {};
}

Handle<Image> ImageText::image() {
    if (!_image) _image = Object().Get<Image>();
    return _image;
}

void ImageText::SetText(const Text& glyph) {
    if (glyph == _text) return;
    _text = glyph;
    SetText();
}

void ImageText::SetText() {
    Handle<Image> picture = image();
    if (!picture) return;
    Ref<SpriteText> table = spriteText ? spriteText->Get<SpriteText>() : nullptr;
    picture->sprite = table && !_text.IsEmpty() ? table->GetMatch(_text) : nullptr;
    if (nativeSize) picture->UseNativeSize();
}

}  // namespace game
