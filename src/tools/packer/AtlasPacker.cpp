#include "tools/packer/AtlasPacker.h"

#include "engine/assets/AssetFiles.h"
#include "engine/render/Sprite.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"

#include <numeric>
#include <pugixml.hpp>
#include <set>
#include <sstream>

namespace game {

namespace {

using namespace engine;

constexpr int kPageSide = 2048;
// Sprites begin at even pixels with a gap between them, so that a page at half its size still holds them apart.
constexpr int kGap = 2;

/// The program ships with these as they are.
bool IsBuiltIn(const Text& path) {
    return path.StartsWith("Assets/Resources/");
}

Bytes ToBytes(const pugi::xml_document& document) {
    std::ostringstream out;
    document.save(out, " ", pugi::format_indent | pugi::format_no_declaration);
    std::string text = std::move(out).str();
    return {text.begin(), text.end()};
}

/// Files of another source, some of them changed, added or left out.
class ChangedFiles final : public FileSource {
public:
    ChangedFiles(std::shared_ptr<const FileSource> files, std::map<Text, Bytes> changed, const std::set<Text>& without = {})
        : _files(std::move(files)), _changed(std::move(changed)) {
        for (uint32_t i = 0; i < _files->Paths().Count(); ++i) {
            const Text& path = _files->Paths()[i];
            if (without.contains(path) || _changed.contains(path)) continue;
            _paths.Add(path);
            _places.push_back(i);
        }
        for (const auto& [path, content] : _changed) _paths.Add(path);
    }

    Bytes Read(uint32_t index) const override { return index < _places.size() ? _files->Read(_places[index]) : _changed.at(_paths[index]); }

private:
    std::shared_ptr<const FileSource> _files;
    std::map<Text, Bytes> _changed;
    std::vector<uint32_t> _places;
};

void AddNames(const TypeInfo& type, const void* value, std::set<Text>& names) {
    if (type.Kind == TypeKind::Array) {
        Items items = type.Ops->View(value);
        for (uint32_t i = 0; i < items.Count; ++i)
            AddNames(type.Element(), static_cast<char*>(items.First) + i * size_t {type.Element().Size}, names);
    } else {
        names.insert(type.Kind == TypeKind::Text ? *static_cast<const Text*>(value) : NX::WriteJson(type, value));
    }
}

/// Every name in the column that a `<blank table="ItemSetting" column="Icon"/>` means.
std::set<Text> NamesOf(pugi::xml_node blank, const Text& path, NX::Settings::SettingContext& tables) {
    std::string_view table = blank.attribute("table").value(), column = blank.attribute("column").value();
    for (const NX::Settings::PropertyMeta& meta : tables.Metas()) {
        const TypeInfo& row = meta.Row->Type();
        const FieldInfo* field = row.FindField(column);
        if (row.Name.substr(row.Name.find_last_of(".+") + 1) != table || !field) continue;
        std::set<Text> names;
        for (const void* entry : meta.Table(tables).Entries())
            AddNames(field->Type(), static_cast<const char*>(entry) + field->Offset, names);
        names.erase("");
        return names;
    }
    throw NX::FormatError(Format("{0}: there is no column '{1}' in a table '{2}'.", path, column, table));
}

/// Writes a plate for each name in place of those for columns.
void NameBlanks(pugi::xml_node atlas, const Text& path, NX::Settings::SettingContext& tables) {
    std::set<Text> known;
    for (pugi::xml_node sprite : atlas.children()) known.insert(sprite.attribute("name").value());
    for (pugi::xml_node blank = atlas.first_child(), next; blank; blank = next) {
        next = blank.next_sibling();
        if (!blank.attribute("table")) continue;
        for (const Text& name : NamesOf(blank, path, tables)) {
            if (!known.insert(name).second) continue;  // it has a picture already
            pugi::xml_node plate = atlas.insert_child_before("blank", blank);
            plate.append_attribute("name") = std::string(name).c_str();
            plate.append_attribute("size") = blank.attribute("size").value();
        }
        atlas.remove_child(blank);
    }
}

struct Spot {
    size_t Page;
    PixelRect Area;
};

/// Fills pages line by line, the highest sprites first. What is larger than a page gets one of its own.
std::vector<Spot> Arrange(const Array<Asset<Sprite>>& sprites) {
    std::vector<Spot> spots(sprites.Count());
    std::vector<uint32_t> order(sprites.Count());
    std::iota(order.begin(), order.end(), 0);
    std::ranges::stable_sort(order, std::greater(), [&](uint32_t i) { return sprites[i]->Piece.Height(); });
    size_t page = 0;
    int x = 0, y = 0, bottom = 0;
    for (uint32_t i : order) {
        int width = sprites[i]->Piece.Width(), height = sprites[i]->Piece.Height();
        if (x > 0 && x + width > kPageSide) x = 0, y = bottom;
        if (y > 0 && y + height > kPageSide) x = y = bottom = 0, ++page;
        spots[i] = {page, {x, y, x + width, y + height}};
        auto after = [](int end) { return (end + kGap + 1) / 2 * 2; };
        x = after(x + width);
        bottom = std::max(bottom, after(y + height));
    }
    return spots;
}

void Copy(const Sprite& sprite, const Picture& page, const PixelRect& to) {
    for (int y = 0; y < to.Height(); ++y) {
        const uint32_t* from = sprite.Page.RowAt(sprite.Piece.Top + y) + sprite.Piece.Left;
        std::copy_n(from, to.Width(), page.RowAt(to.Top + y) + to.Left);
    }
}

/// The atlas file, and its pages beside it.
std::map<Text, Bytes> Join(const Text& path, const SpriteAtlas& atlas) {
    std::vector<Spot> spots = Arrange(atlas.All());
    std::vector<PixelRect> sizes;
    for (const Spot& spot : spots) {
        sizes.resize(std::max(sizes.size(), spot.Page + 1));
        sizes[spot.Page] = sizes[spot.Page].Around(spot.Area);
    }
    std::vector<Picture> pages;
    for (const PixelRect& size : sizes) pages.emplace_back(size.Right, size.Bottom);

    Text folder = path.View().substr(0, path.View().rfind('/') + 1), name = path.View().substr(folder.Length());
    auto pageName = [&](size_t page) { return Format("{0}.{1}.png", name, page + 1); };
    pugi::xml_document document;
    pugi::xml_node root = document.append_child("atlas");
    for (size_t i = 0; i < spots.size(); ++i) {
        const Sprite& sprite = *atlas.All()[i];
        const PixelRect& area = spots[i].Area;
        if (area.IsEmpty()) throw NX::FormatError(Format("{0}: '{1}' has no size.", path, sprite.Name));
        Copy(sprite, pages[spots[i].Page], area);
        pugi::xml_node node = root.append_child("sprite");
        auto set = [&](const char* attribute, const Text& value) { node.append_attribute(attribute) = std::string(value).c_str(); };
        set("name", sprite.Name);
        set("page", pageName(spots[i].Page));
        set("rect", Format("{0} {1} {2} {3}", area.Left, area.Top, area.Width(), area.Height()));
        const Sides& border = sprite.Border;
        if (!border.IsEmpty()) set("border", Format("{0} {1} {2} {3}", border.Left, border.Bottom, border.Right, border.Top));
    }
    std::map<Text, Bytes> files {{path, ToBytes(document)}};
    for (size_t i = 0; i < pages.size(); ++i) files[folder + pageName(i)] = pages[i].ToPng();
    return files;
}

}  // namespace

std::shared_ptr<FileSource> PackAtlases(std::shared_ptr<const FileSource> files, NX::Settings::SettingContext& tables) {
    std::map<Text, Bytes> named;
    std::set<Text> joined;
    for (uint32_t i = 0; i < files->Paths().Count(); ++i) {
        const Text& path = files->Paths()[i];
        if (!path.EndsWith(".spriteatlas") || IsBuiltIn(path)) continue;
        Bytes content = files->Read(i);
        pugi::xml_document document;
        pugi::xml_node atlas = document.load_buffer(content.begin(), content.Count()) ? document.child("atlas") : pugi::xml_node();
        if (!atlas) throw NX::FormatError(path + " is no sprite atlas.");
        if (!atlas.first_child()) continue;
        NameBlanks(atlas, path, tables);
        for (pugi::xml_node sprite : atlas.children("sprite")) {
            std::string_view file = (sprite.attribute("page") ? sprite.attribute("page") : sprite.attribute("file")).value();
            Text picture = ResolvePath(path, file.starts_with("Assets/") ? Text(file) : "./" + Text(file));
            if (!IsBuiltIn(picture)) joined.insert(picture);
        }
        named[path] = ToBytes(document);
    }

    auto opened = AssetFiles::Open(std::make_shared<ChangedFiles>(files, named));
    std::map<Text, Bytes> packed;
    for (const auto& [path, content] : named) {
        AnyAsset atlas = AssetFiles::Take(opened->Find(&SpriteAtlas::Kind, path));
        packed.merge(Join(path, static_cast<const SpriteAtlas&>(*atlas.Object())));
    }
    opened->Close();
    return std::make_shared<ChangedFiles>(std::move(files), std::move(packed), joined);
}

}  // namespace game
