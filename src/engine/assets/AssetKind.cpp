#include "engine/assets/AssetKind.h"

#include "engine/assets/AssetFiles.h"
#include "engine/assets/TextAsset.h"

namespace engine {

namespace {

std::vector<const AssetKind*>& AllKinds() {
    static std::vector<const AssetKind*> all;
    return all;
}

}  // namespace

AnyAsset AssetObject::Part(std::string_view) const {
    return {};
}

bool IsSafePath(std::string_view path) {
    if (path.empty() || path.front() == '/') return false;
    if (std::ranges::any_of(path, [](unsigned char c) { return c < ' ' || c == 0x7F || c == '\\' || c == ':'; })) return false;
    for (size_t start = 0; start < path.size();) {
        size_t end = std::min(path.find('/', start), path.size());
        if (path.substr(start, end - start) == "..") return false;
        start = end + 1;
    }
    return true;
}

Text ResolvePath(std::string_view file, std::string_view path) {
    if (!path.starts_with("./")) return path;
    return Text(file.substr(0, file.rfind('/') + 1)) + path.substr(2);
}

Bytes AssetFile::Read(std::string_view path) const {
    Text resolved = ResolvePath(Path, path);
    auto place = IsSafePath(resolved) ? AssetFiles::FindAnywhere(&TextAsset::Kind, resolved) : AssetFiles::Place();
    return place ? place.Files->Read(place.Index) : Bytes();
}

AssetKind::AssetKind(Text name, std::string_view extensions, DecodeFunction decode, FinishFunction finish)
    : Name(std::move(name)), Decode(decode), Finish(finish), _extensions(Text(extensions).Split(" ", true)) {
    AllKinds().push_back(this);
}

bool AssetKind::Fits(std::string_view path) const {
    if (_extensions.IsEmpty()) return true;
    Text lower = Text(path).ToLower();
    return std::ranges::any_of(_extensions, [&](const Text& extension) { return lower.EndsWith(extension); });
}

const AssetKind& AssetKind::OfFile(std::string_view path) {
    for (const AssetKind* kind : AllKinds()) {
        if (!kind->_extensions.IsEmpty() && kind->Fits(path)) return *kind;
    }
    return TextAsset::Kind;
}

const AssetKind TextAsset::Kind {"TextAsset", "",
                                 [](const AssetFile& file) -> AnyAsset { return std::make_shared<TextAsset>(file.Content); }};

Text TextAsset::Text() const {
    std::string_view text = AsText(_content);
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    return text;
}

}  // namespace engine
