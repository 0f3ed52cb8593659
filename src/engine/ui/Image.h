#pragma once

#include "engine/render/Drawable.h"
#include "engine/render/PictureHolder.h"
#include "engine/ui/Share.h"

namespace engine {

/// A picture that fills its rectangle. It takes presses unless `hit` is off.
class Image final : public Drawable, public PictureHolder {
    COMPONENT(Image)

public:
    Image() { hit = true; }

    Asset<Sprite> sprite;
    /// Without a sprite: shows a rectangle of its colour if true, else nothing.
    bool plain = true;
    /// How much of it is shown, from the side that `fillKind` names.
    Share fill = 1;
    FillKind fillKind = FillKind::None;
    bool clockwise = true;

    /// Shown in place of the sprite, until an empty one is set.
    void SetPicture(const Picture& picture) override { _picture = picture; }
    void UseNativeSize();
    Text SpriteName() const { return sprite ? sprite->Name : Text(); }
    /// It is meant to show a sprite and has none.
    bool LacksSprite() const { return !plain && !sprite && !_picture; }

    /// For buttons and the like: tints it, and shows `instead` in place of its sprite if there is one.
    void SetState(const Asset<Sprite>& instead, const Color& tint);

    void Draw(Pen& pen) override;

private:
    Picture _picture;
    Asset<Sprite> _instead;
    Color _tint;
};

}  // namespace engine
