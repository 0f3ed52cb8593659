#pragma once

#include "engine/assets/Archive.h"
#include "engine/assets/FileSource.h"

namespace engine {

/// The files of one archive, with what was loaded from them. Files may be found and read on any thread.
class AssetFiles : public std::enable_shared_from_this<AssetFiles> {
public:
    /// One file as an asset of one kind.
    struct Place {
        std::shared_ptr<AssetFiles> Files;
        uint32_t Index = 0;
        const AssetKind* Kind = nullptr;

        explicit operator bool() const { return static_cast<bool>(Files); }
        const Text& Path() const { return Files->Paths()[Index]; }
    };

    /// They stay open as long as somebody holds what this gives, or until `Close`.
    static std::shared_ptr<AssetFiles> Open(std::shared_ptr<const FileSource> source);
    void Close();

    const Array<Text>& Paths() const { return _source->Paths(); }
    Bytes Read(uint32_t index) const { return _source->Read(index); }
    Place Find(const AssetKind* kind, std::string_view path);
    /// The files of this kind whose paths begin like this, in stored order.
    Array<Place> FindAll(const AssetKind* kind, std::string_view start);
    /// Looks through everything that is open.
    static Place FindAnywhere(const AssetKind* kind, std::string_view path);

    /// The asset, ready for use; on the main thread. Throws when the file is damaged, gives nothing when it holds something else.
    static AnyAsset Take(const Place& place);
    /// Decodes on a worker, then finishes the assets in a frame's network step.
    static AnyLoad Load(Array<Place> places);
    static AnyLoad Missing(Text error);
    static void ReleaseUnused();

private:
    struct Loaded {
        AnyAsset Asset;
        bool IsFinished = false;
    };
    struct Name {
        Text Lower;
        uint32_t Index;
    };
    struct Decoded;

    std::shared_ptr<const FileSource> _source;
    std::vector<Name> _names;  // sorted
    std::map<std::pair<uint32_t, const AssetKind*>, Loaded> _loaded;
    bool _isOpen = true;

    Place MakePlace(uint32_t index, const AssetKind* kind);
    Place FindExact(const AssetKind* kind, const Text& lower);
    Place FindShort(const AssetKind* kind, const Text& lower);
    static bool IsReady(const Place& place);
    static AnyAsset Decode(const Place& place, Array<Place>& wanted);
    static Decoded DecodeWithWanted(const Place& place);
};

}  // namespace engine
