#pragma once

#include "engine/Geometry.h"
#include "engine/assets/Asset.h"
#include "engine/render/Picture.h"

namespace engine {

/// A picture, or a piece of one, that drawables show.
class Sprite final : public AssetObject {
public:
    static const AssetKind Kind;

    Sprite() = default;
    explicit Sprite(Picture picture) : Page(std::move(picture)), Piece(Page.Area()) {}

    Picture Page;
    /// May reach out of the page: what lies outside is clear.
    PixelRect Piece;
    /// The parts at its sides that keep their size when it is stretched.
    Sides Border;

    /// In pixels, which are also its units on a canvas.
    Vector2 Size() const { return {float(Piece.Width()), float(Piece.Height())}; }
};

class SpriteAtlas final : public AssetObject {
public:
    static const AssetKind Kind;

    /// By the exact name; none for an unknown or an empty one.
    Asset<Sprite> Find(std::string_view name) const;
    /// In stored order.
    const Array<Asset<Sprite>>& All() const { return _sprites; }
    AnyAsset Part(std::string_view name) const override { return Find(name); }

    void Add(Asset<Sprite> sprite);

    /// Draws a plate with the name on it, in place of art that is still to come. Set by text/Plate.cpp.
    static Picture (*DrawBlank)(std::string_view name, int width, int height);

private:
    Array<Asset<Sprite>> _sprites;
    std::unordered_map<Text, uint32_t, TextHash, std::equal_to<>> _places;
};

}  // namespace engine
