#pragma once

#include "engine/assets/FileSource.h"

#include <map>

namespace game {

/// Tells which assets a content folder has.
class AssetSearch {
public:
    /// Takes the files that `OpenContent` returns.
    explicit AssetSearch(std::shared_ptr<const engine::FileSource> files);

    /// Takes a path as the client uses it. "#" precedes the sprite of an atlas; a path that ends in "/" is a folder.
    bool Has(const NX::Text& path) const;

private:
    std::shared_ptr<const engine::FileSource> _files;
    std::map<NX::Text, uint32_t> _places;
};

}  // namespace game
