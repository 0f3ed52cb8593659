#pragma once

#include "tools/sources/Sources.h"

namespace game {

using NX::Array;

/// The languages that a content folder offers, and the folders in which each has one of its own: as its tables tell the client.
class Languages {
public:
    /// Without tables there are none.
    explicit Languages(const std::shared_ptr<const engine::FileSource>& content);

    const std::map<Text, Recipe>& Files() const { return _common.Files->All(); }
    /// What a file below "Assets/" is made from: itself, or in one of those folders itself in the words of each language.
    std::vector<Source> SourcesOf(const Text& path) const;
    /// What belongs to one language alone: "Assets/DialogXml/en".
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
