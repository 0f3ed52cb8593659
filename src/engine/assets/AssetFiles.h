#pragma once

#include "engine/assets/Archive.h"
#include "engine/assets/FileSource.h"

namespace engine {

/// The files of one archive, with what was loaded from them. Files may be found and read on any thread.
class AssetFiles : public std::enable_shared_from_this<AssetFiles> {
public:
    /// A file, and the kind of asset that is made from it.
    struct Place {
        std::shared_ptr<AssetFiles> Files;
        uint32_t Index = 0;
        const AssetKind* Kind = nullptr;

        explicit operator bool() const { return static_cast<bool>(Files); }
        const Text& Path() const { return Files->Paths()[Index]; }
    };

    /// The files stay open until `Close`, or until the last copy of the pointer is gone.
    static std::shared_ptr<AssetFiles> Open(std::shared_ptr<const FileSource> source);
    void Close();

    const Array<Text>& Paths() const { return _source->Paths(); }
    Bytes Read(uint32_t index) const { return _source->Read(index); }
    Place Find(const AssetKind* kind, std::string_view path);
    /// The files of this kind whose paths begin with `start`, in stored order.
    Array<Place> FindAll(const AssetKind* kind, std::string_view start);
    /// Searches all files that are open, the built-in ones included.
    static Place FindAnywhere(const AssetKind* kind, std::string_view path);

    /// Decodes the asset if need be, and finishes it. Throws when the file is damaged; empty when it holds something else. For the main
    /// thread.
    static AnyAsset Take(const Place& place);
    /// Decodes on a worker, then finishes the assets in a frame's network step. Done at once if all are ready.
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
