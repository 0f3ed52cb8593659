#include "engine/render/Sprite.h"

#include "engine/assets/AssetKind.h"

#include <charconv>
#include <pugixml.hpp>

namespace engine {

namespace {

AnyAsset DecodeSprite(const AssetFile& file) {
    Picture picture = Picture::Read(file.Content);
    if (!picture) throw FormatError(file.Path + " is no picture.");
    return std::make_shared<Sprite>(std::move(picture));
}

/// As many numbers as are asked for, like "16 16 16 16".
template <class T, size_t N>
bool ReadNumbers(std::string_view text, T (&numbers)[N]) {
    const char *at = text.data(), *end = at + text.size();
    for (T& number : numbers) {
        while (at != end && *at == ' ') ++at;
        auto [next, error] = std::from_chars(at, end, number);
        if (error != std::errc()) return false;
        at = next;
    }
    return at == end;
}

AnyAsset DecodeAtlas(const AssetFile& file) {
    pugi::xml_document document;
    auto result = document.load_buffer(file.Content.begin(), file.Content.Count());
    auto fail = [&](std::string_view what, std::string_view name) { throw FormatError(file.Path + ": " + what + " " + name); };
    if (!result) fail("no valid XML,", result.description());

    auto atlas = std::make_shared<SpriteAtlas>();
    std::map<std::string_view, Picture> pages;
    auto open = [&](std::string_view path) {
        Picture& page = pages[path];
        if (!page) page = Picture::Read(file.Read(path.starts_with("Assets/") ? Text(path) : "./" + Text(path)));
        if (!page) fail("no picture", path);
        return page;
    };
    for (pugi::xml_node node : document.child("atlas").children()) {
        std::string_view name = node.attribute("name").value(), kind = node.name();
        // Names out of table columns are known to the packer alone, which writes them out.
        if (name.empty() && kind == "blank") continue;
        std::shared_ptr<Sprite> sprite;
        if (kind == "blank") {
            int size[2];
            if (!ReadNumbers(node.attribute("size").value(), size)) fail("bad size of", name);
            sprite = std::make_shared<Sprite>();
            sprite->Piece = PixelRect {0, 0, size[0], size[1]}.Within({0, 0, Picture::kMaxSide, Picture::kMaxSide});
        } else if (kind == "sprite") {
            pugi::xml_attribute page = node.attribute("page");
            sprite = std::make_shared<Sprite>(open(page ? page.value() : node.attribute("file").value()));
            if (page) {
                int rect[4];
                if (!ReadNumbers(node.attribute("rect").value(), rect)) fail("bad rect of", name);
                auto [x, y, width, height] = rect;
                PixelRect piece {x, y, x + width, y + height};
                if (piece.IsEmpty() || piece.Within(sprite->Piece) != piece) fail("the rect leaves the page in", name);
                sprite->Piece = piece;
            }
            if (pugi::xml_attribute border = node.attribute("border")) {
                float widths[4];
                if (!ReadNumbers(border.value(), widths)) fail("bad border of", name);
                sprite->Border = {widths[0], widths[1], widths[2], widths[3]};
            }
        } else {
            fail("unknown element", kind);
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
