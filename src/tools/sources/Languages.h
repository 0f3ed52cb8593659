#pragma once

#include "tools/sources/Sources.h"

namespace game {

using NX::Array;

/// The languages of a content folder, and the folders that can hold a subfolder for each language. Both come from the tables, as in the
/// client.
class Languages {
public:
    /// Without tables there are none.
    explicit Languages(const std::shared_ptr<const engine::FileSource>& content);

    const std::map<Text, Recipe>& Files() const { return _common.Files->All(); }
    /// The sources of what a file below "Assets/" becomes. There is one for each language if the file lies in such a folder, but not in the
    /// subfolder of a language; otherwise there is just one.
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
