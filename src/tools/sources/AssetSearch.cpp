#include "tools/sources/AssetSearch.h"

#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"

namespace game {

using NX::Array;
using NX::Text;

AssetSearch::AssetSearch(std::shared_ptr<const engine::FileSource> files) : _files(std::move(files)) {
    // Stories have a folder for each language, which the client leaves out.
    for (uint32_t i = 0; i < _files->Paths().Count(); ++i) _places[_files->Paths()[i].Replace("/tw/", "/")] = i;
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
