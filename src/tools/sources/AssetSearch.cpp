#include "tools/sources/AssetSearch.h"

#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "tools/sources/Languages.h"

namespace game {

AssetSearch::AssetSearch(std::shared_ptr<const engine::FileSource> files) : _files(std::move(files)) {
    const Array<Text> ownFolders = Languages(_files).OwnFolders();
    for (uint32_t i = 0; i < _files->Paths().Count(); ++i) {
        Text path = _files->Paths()[i];
        // The client's paths leave the language out.
        for (const Text& own : ownFolders) path = path.Replace(own + "/", own.View().substr(0, own.View().rfind('/') + 1));
        _places[path] = i;
    }
}

bool AssetSearch::Has(const Text& path) const {
    const Array<Text> halves = path.Split("#");
    const auto file = _places.lower_bound(halves.First());
    if (file == _places.end()) return false;
    if (path.EndsWith("/")) return file->first.StartsWith(path);
    if (file->first != halves.First()) return false;
    return halves.Count() == 1 || Text(engine::AsText(_files->Read(file->second))).Contains(NX::Format(" name=\"{0}\"", halves.Last()));
}

}  // namespace game
