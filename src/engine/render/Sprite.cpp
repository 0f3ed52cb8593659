#include "engine/render/Sprite.h"

#include "engine/assets/XmlFile.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

/// The part of a piece that is not clear, with a rim and on a grid, so that it also fades out at a quarter of its size.
PixelRect FindInk(const Picture& page, const PixelRect& piece) {
    constexpr int kGrid = 4;
    PixelRect ink;
    for (int y = piece.Top; y < piece.Bottom; ++y) {
        const uint32_t* row = page.RowAt(y);
        int left = piece.Left, right = piece.Right;
        while (left < right && row[left] == 0) ++left;
        while (left < right && row[right - 1] == 0) --right;
        ink = ink.Around({left, y, right, y + 1});
    }
    if (ink.IsEmpty()) ink = {piece.Left, piece.Top, piece.Left, piece.Top};
    auto before = [](int at, int origin) { return at - (at - origin) % kGrid - kGrid; };
    auto after = [&](int at, int origin) { return before(at - 1, origin) + 3 * kGrid; };
    return piece.Within(
        {before(ink.Left, piece.Left), before(ink.Top, piece.Top), after(ink.Right, piece.Left), after(ink.Bottom, piece.Top)});
}

/// Makes a sprite that keeps only the pixels that are not clear, since most of an atlas page is. The sprite's piece then reaches out of its
/// page.
std::shared_ptr<Sprite> CutOut(const Picture& page, const PixelRect& piece) {
    const PixelRect ink = FindInk(page, piece);
    if (ink == page.Area()) return std::make_shared<Sprite>(page);
    Picture own(ink.Width(), ink.Height());
    for (int y = 0; y < ink.Height(); ++y) std::copy_n(page.RowAt(ink.Top + y) + ink.Left, ink.Width(), own.RowAt(y));
    auto sprite = std::make_shared<Sprite>(std::move(own));
    sprite->Piece = {piece.Left - ink.Left, piece.Top - ink.Top, piece.Right - ink.Left, piece.Bottom - ink.Top};
    return sprite;
}

AnyAsset DecodeSprite(const AssetFile& file) {
    const Picture picture = Picture::Read(file.Content);
    if (!picture) throw FormatError(file.Path + " is no picture.");
    return CutOut(picture, picture.Area());
}

/// In atlas files y grows downwards, as it does in pictures.
PixelRect ToPixels(const Rect& area) {
    auto whole = [](float side) { return static_cast<int>(std::clamp(side, -1e6f, 1e6f)); };
    int x = whole(area.X), y = whole(area.Y);
    return {x, y, x + whole(area.Width), y + whole(area.Height)};
}

AnyAsset DecodeAtlas(const AssetFile& file) {
    XmlFile xml(file, "atlas");
    auto atlas = std::make_shared<SpriteAtlas>();
    std::map<std::string_view, Picture> pages;
    auto open = [&](pugi::xml_node node, std::string_view path) {
        Picture& page = pages[path];
        if (!page) page = Picture::Read(file.Read(path.starts_with("Assets/") ? Text(path) : "./" + Text(path)));
        if (!page) xml.Fail(node, Format("there is no picture \"{0}\".", path));
        return page;
    };
    for (pugi::xml_node node : xml.Root().children()) {
        std::string_view name = node.attribute("name").value(), kind = node.name();
        std::shared_ptr<Sprite> sprite;
        if (kind == "blank") {
            Vector2 size = xml.Get<Vector2>(node, "size");
            sprite = std::make_shared<Sprite>();
            sprite->Piece = ToPixels({0, 0, size.X, size.Y}).Within({0, 0, Picture::kMaxSide, Picture::kMaxSide});
            if (sprite->Piece.IsEmpty()) xml.Fail(node, "a blank needs a size.");
        } else if (kind == "sprite") {
            pugi::xml_attribute page = node.attribute("page");
            const Picture picture = open(node, page ? page.value() : node.attribute("file").value());
            const PixelRect piece = page ? ToPixels(xml.Get<Rect>(node, "rect")) : picture.Area();
            if (piece.IsEmpty() || piece.Within(picture.Area()) != piece) xml.Fail(node, "the rect is no part of the page.");
            sprite = CutOut(picture, piece);
            sprite->Border = xml.Get<Sides>(node, "border");
        } else {
            xml.Fail(node, Format("<{0}> has no meaning here.", kind));
        }
        sprite->Name = name;
        sprite->Path = file.Path + "#" + name;
        atlas->Add(std::move(sprite));
    }
    return atlas;
}

/// Letters are drawn on the main thread alone.
void DrawBlanks(AssetObject& atlas) {
    for (const Asset<Sprite>& sprite : static_cast<SpriteAtlas&>(atlas).All()) {
        if (!sprite->Page && !sprite->Piece.IsEmpty()) {
            sprite->Page = SpriteAtlas::DrawBlank(sprite->Name, sprite->Piece.Width(), sprite->Piece.Height());
        }
    }
}

}  // namespace

const AssetKind Sprite::Kind {"Sprite", ".png .jpg", &DecodeSprite};
const AssetKind SpriteAtlas::Kind {"SpriteAtlas", ".spriteatlas", &DecodeAtlas, &DrawBlanks};

constinit Picture (*SpriteAtlas::DrawBlank)(std::string_view name, int width, int height) = [](std::string_view, int width, int height) {
    return Picture(width, height);
};

Asset<Sprite> SpriteAtlas::Find(std::string_view name) const {
    auto found = _places.find(name);
    return found == _places.end() ? Asset<Sprite>() : _sprites[found->second];
}

void SpriteAtlas::Add(Asset<Sprite> sprite) {
    _places.try_emplace(sprite->Name, _sprites.Count());
    _sprites.Add(std::move(sprite));
}

}  // namespace engine
