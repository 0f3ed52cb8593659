#include "engine/render/Sprite.h"

#include "engine/assets/XmlFile.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

AnyAsset DecodeSprite(const AssetFile& file) {
    Picture picture = Picture::Read(file.Content);
    if (!picture) throw FormatError(file.Path + " is no picture.");
    return std::make_shared<Sprite>(std::move(picture));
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
            sprite = std::make_shared<Sprite>(open(node, page ? page.value() : node.attribute("file").value()));
            if (page) {
                PixelRect piece = ToPixels(xml.Get<Rect>(node, "rect"));
                if (piece.IsEmpty() || piece.Within(sprite->Piece) != piece) xml.Fail(node, "the rect is no part of the page.");
                sprite->Piece = piece;
            }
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
