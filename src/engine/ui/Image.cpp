/*
 * Draws the first thing it has: the picture, then the sprite of the state or its own, then a plain
 * rectangle. A picture therefore hides state sprites, though the state's tint still colours it.
 */
#include "engine/ui/Image.h"

namespace engine {

COMPONENT_FIELDS(Image, sprite, plain, fill, fillKind, clockwise)

void Image::UseNativeSize() {
    // The sprite of the state is left out here, so the size does not depend on it.
    if (_picture) {
        Object().SetSize(Sprite(_picture).Size());
    } else if (sprite) {
        Object().SetSize(sprite->Size());
    }
}

void Image::SetState(const Asset<Sprite>& instead, const Color& tint) {
    _instead = instead;
    _tint = tint;
}

void Image::Draw(Pen& pen) {
    const Asset<Sprite>& shown = _instead ? _instead : sprite;
    Color tint = color * _tint;
    Rect area = Object().Bounds();
    Fill part {.Kind = fillKind, .Amount = fill, .Clockwise = clockwise};
    if (_picture) {
        pen.Put(Sprite(_picture), area, tint, part);
    } else if (shown) {
        pen.Put(*shown, area, tint, part);
    } else if (plain) {
        pen.Plain(area, tint, part);
    }
}

}  // namespace engine
