#pragma once

#include "engine/assets/AssetKind.h"
#include "engine/assets/Hash128.h"

namespace engine {

/// Lists the archives of one build: which version of each is current, and what it needs.
class Manifest final : public AssetObject {
public:
    static const AssetKind Kind;
    /// The name of the one file in the archive that holds a manifest.
    static constexpr std::string_view EntryName = "AssetBundleManifest";

    struct Entry {
        Text Name;
        Hash128 Hash;
        uint64_t Size = 0;
        Array<Text> Needs;  // all of them, direct or not
    };

    explicit Manifest(Array<Entry> entries);
    /// Throws `FormatError`.
    static std::shared_ptr<Manifest> Parse(std::string_view xml);
    Text ToXml() const;

    Array<Text> Names() const;
    // An archive that is not listed has the invalid hash, no size and no needs.
    Hash128 Hash(std::string_view name) const { return Find(name).Hash; }
    uint64_t Size(std::string_view name) const { return Find(name).Size; }
    const Array<Text>& Needs(std::string_view name) const { return Find(name).Needs; }

private:
    Array<Entry> _entries;
    std::unordered_map<std::string_view, uint32_t> _places;

    const Entry& Find(std::string_view name) const;
};

}  // namespace engine
