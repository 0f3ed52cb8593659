#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/template/DataAsset.h"

namespace game {

struct SpriteTextMatch {
    Text text;
    Asset<Sprite> sprite;
    RECORD(SpriteTextMatch)
};

/// A table of glyphs and their pictures, as a `.data` file holds it.
struct SpriteText {
    Array<SpriteTextMatch> matches;

    /// The picture of the first entry with exactly this text; null without one.
    Asset<Sprite> GetMatch(const Text& text) const;
    RECORD(SpriteText)
};

/// One glyph as a picture. A glyph that the table lacks shows nothing.
class ImageText final : public Component {
    COMPONENT(ImageText)

public:
    Asset<DataAsset> spriteText;
    bool nativeSize = false;

    const Text& text() const { return _text; }
    void SetText(const Text& glyph);
    /// Looks the picture up again, for example after a change of the table.
    void SetText();
    /// The image on the same object, unless the layout names another.
    Handle<Image> image();

protected:
    Routine OnStart() override;

private:
    Text _text;
    OptionalHandle<Image> _image;
};

}  // namespace game
