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

/// The pictures of glyphs, as a `.data` file holds them.
struct SpriteText {
    Array<SpriteTextMatch> matches;

    /// Of the first entry with exactly this text; none when there is no such entry.
    Asset<Sprite> GetMatch(const Text& text) const;
    RECORD(SpriteText)
};

/// One glyph as a picture. One that the table lacks shows nothing.
class ImageText final : public Component {
    COMPONENT(ImageText)

public:
    Asset<DataAsset> spriteText;
    bool nativeSize = false;

    const Text& text() const { return _text; }
    void SetText(const Text& glyph);
    /// Looks the picture up again, as after a change of the table.
    void SetText();
    /// That of the same object where the layout names none.
    Handle<Image> image();

protected:
    Routine OnStart() override;

private:
    Text _text;
    OptionalHandle<Image> _image;
};

}  // namespace game
