#include "tools/packer/AtlasPacker.h"

#include "engine/assets/AssetKind.h"
#include "engine/assets/Hash128.h"
#include "engine/render/Picture.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Parallel.h"
#include "tools/sources/Sources.h"

namespace game {

namespace {

using namespace engine;
using Contents = std::map<Text, Bytes>;

constexpr int kPageSide = 2048;
// Sprites begin at even pixels with a gap between them, so that a page at half its size still holds them apart.
constexpr int kGap = 2;

/// A sprite that is a file of its own.
struct Piece {
    pugi::xml_node Node;
    Text File;
    const Bytes* Content;
    PixelRect Area;
    size_t Page = 0;
};

/// A PNG file has its size in its first bytes, so pictures whose page is cached need no decoding.
PixelRect AreaOf(const Bytes& file) {
    if (file.Count() < 24 || !AsText(file).starts_with("\x89PNG")) return Picture::Read(file).Area();
    auto side = [&](size_t at) { return file[at + 2] << 8 | file[at + 3]; };
    return {0, 0, side(16), side(20)};
}

/// Places the sprites on pages line by line, the highest first, and returns the pages' areas. A sprite larger than a page enlarges it.
std::vector<PixelRect> Arrange(std::vector<Piece>& pieces) {
    std::ranges::stable_sort(pieces, std::greater(), [](const Piece& piece) { return piece.Area.Height(); });
    std::vector<PixelRect> pages(pieces.empty() ? 0 : 1);
    int x = 0, y = 0, bottom = 0;
    for (Piece& piece : pieces) {
        int width = piece.Area.Width(), height = piece.Area.Height();
        if (x > 0 && x + width > kPageSide) {
            x = 0;
            y = bottom;
        }
        if (y > 0 && y + height > kPageSide) {
            x = y = bottom = 0;
            pages.emplace_back();
        }
        piece.Page = pages.size() - 1;
        piece.Area = {x, y, x + width, y + height};
        pages.back() = pages.back().Around(piece.Area);
        auto after = [](int end) { return (end + kGap + 1) / 2 * 2; };
        x = after(x + width);
        bottom = std::max(bottom, after(y + height));
    }
    return pages;
}

Bytes DrawPage(const PixelRect& area, std::span<const Piece> pieces) {
    Text key = "page";
    for (const Piece& piece : pieces) key += Format(" {0} {1} {2}", piece.Area.Left, piece.Area.Top, Hash128::Of(*piece.Content).Text());
    return Cached(key, [&] {
        Picture page(area.Right, area.Bottom);
        for (const Piece& piece : pieces) {
            const PixelRect& to = piece.Area;
            Picture picture = Picture::Read(*piece.Content);
            if (picture.Width() != to.Width() || picture.Height() != to.Height()) throw NX::FormatError(piece.File + " is no picture.");
            for (int y = 0; y < to.Height(); ++y) std::copy_n(picture.RowAt(y), to.Width(), page.RowAt(to.Top + y) + to.Left);
        }
        return page.ToPng();
    });
}

struct Joined {
    Contents Files;              // the atlas file, and its pages beside it
    std::vector<Text> Replaced;  // pictures that are now in the pages
};

std::vector<Piece> FindPieces(const Text& path, pugi::xml_node atlas, const Contents& files) {
    std::vector<Piece> pieces;
    for (pugi::xml_node sprite : atlas.children("sprite")) {
        if (sprite.attribute("page")) continue;
        Text file = SourceFiles::Resolve(path, sprite.attribute("file").value());
        auto found = files.find(file);
        PixelRect area = found == files.end() ? PixelRect() : AreaOf(found->second);
        if (area.IsEmpty()) throw NX::FormatError(Format("{0}: there is no picture '{1}'.", path, file));
        pieces.push_back({sprite, file, &found->second, area});
    }
    return pieces;
}

Joined Join(const Text& path, const Contents& files) {
    const Bytes& content = files.at(path);
    pugi::xml_document document;
    pugi::xml_node atlas = document.load_buffer(content.begin(), content.Count()) ? document.child("atlas") : pugi::xml_node();
    if (!atlas) throw NX::FormatError(path + " is no sprite atlas.");
    std::vector<Piece> pieces = FindPieces(path, atlas, files);
    std::vector<PixelRect> pages = Arrange(pieces);

    Joined joined;
    auto pagePath = [&](size_t page) { return Format("{0}.{1}.png", path, page + 1); };
    for (size_t page = 0; page < pages.size(); ++page)
        joined.Files[pagePath(page)] = DrawPage(pages[page], std::ranges::equal_range(pieces, page, {}, &Piece::Page));
    auto isBuiltIn = [](const Text& file) { return file.StartsWith("Assets/Resources/"); };
    for (Piece& piece : pieces) {
        const PixelRect& area = piece.Area;
        auto set = [&](const char* attribute, const Text& value) { piece.Node.append_attribute(attribute) = std::string(value).c_str(); };
        piece.Node.remove_attribute("file");
        set("page", pagePath(piece.Page).View().substr(path.View().rfind('/') + 1));
        set("rect", Format("{0} {1} {2} {3}", area.Left, area.Top, area.Width(), area.Height()));
        if (isBuiltIn(piece.File) == isBuiltIn(path)) joined.Replaced.push_back(piece.File);
    }
    joined.Files[path] = ToBytes(document);
    return joined;
}

Contents ReadAll(const FileSource& files) {
    std::vector<Bytes> read(files.Paths().Count());
    NX::ParallelFor(read.size(), [&](size_t i) { read[i] = files.Read(static_cast<uint32_t>(i)); });
    Contents contents;
    for (size_t i = 0; i < read.size(); ++i) contents[files.Paths()[i]] = std::move(read[i]);
    return contents;
}

}  // namespace

std::shared_ptr<FileSource> PackAtlases(const FileSource& files) {
    Contents contents = ReadAll(files);
    std::vector<Text> atlases;
    std::ranges::copy_if(files.Paths(), std::back_inserter(atlases), [](const Text& path) { return path.EndsWith(".spriteatlas"); });
    std::vector<Joined> joined(atlases.size());
    NX::ParallelFor(atlases.size(), [&](size_t i) { joined[i] = Join(atlases[i], contents); });
    for (Joined& atlas : joined) {
        for (const Text& path : atlas.Replaced) contents.erase(path);
        for (auto& [path, content] : atlas.Files) contents[path] = std::move(content);
    }
    std::map<Text, Recipe> recipes;
    for (auto& [path, content] : contents) recipes[path] = [kept = std::make_shared<Bytes>(std::move(content))] { return *kept; };
    return std::make_shared<MadeFiles>(recipes);
}

}  // namespace game
