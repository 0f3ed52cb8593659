#pragma once

#include "tools/sources/Sources.h"

namespace game {

using NX::Array;

/// The languages of a content folder, and the folders that hold a subfolder for each. Both come from the tables, as in the client.
class Languages {
public:
    /// Without tables there are none.
    explicit Languages(const std::shared_ptr<const engine::FileSource>& content);

    const std::map<Text, Recipe>& Files() const { return _common.Files->All(); }
    /// The sources of a file below "Assets/": one for each language if it lies in such a folder outside the subfolders, else just one.
    std::vector<Source> SourcesOf(const Text& path) const;
    /// The subfolders of single languages, like "Assets/DialogXml/en".
    Array<Text> OwnFolders() const;

private:
    struct Edition {
        std::shared_ptr<const SourceFiles> Files;
        Values Palette;

        explicit Edition(const std::shared_ptr<const engine::FileSource>& content, const Text& language = "");
    };
    Edition _common;
    std::map<Text, Edition> _editions;
    Array<Text> _folders;
};

}  // namespace game
