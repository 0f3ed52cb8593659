#pragma once

#include "engine/assets/Asset.h"
#include "engine/platform/Files.h"

namespace engine {

/// False for an empty path, and for one with "..", a "/" at the front, a backslash, a colon or a control character. Guards every load,
/// since names come from tables, scripts and servers.
bool IsSafePath(std::string_view path);

/// The whole path for one that stands in the content file `file`, where "./" means the folder of that file.
Text ResolvePath(std::string_view file, std::string_view path);

/// Looks an asset up in the built-in files and the open archives, and decodes it if need be. Nothing is downloaded for it. `path` may go on
/// with "#" and the name of a part. A missing asset is a warning and an empty reference. For the main thread.
AnyAsset FindAsset(const AssetKind* kind, std::string_view path);
template <class T>
Asset<T> FindAsset(std::string_view path) {
    return Asset<T>::From(FindAsset(KindOf<T>(), path));
}

/// Drops every asset that nothing but the caches holds.
void ReleaseUnused();

/// The file that an asset is made from.
class AssetFile {
public:
    Text Path;  // the whole path, as it is stored
    Bytes Content;

    std::string_view AsText() const { return engine::AsText(Content); }
    /// The content of another file; null when there is none.
    Bytes Read(std::string_view path) const;
    /// Has another asset decoded on this thread too, or the main thread would have to do it while it finishes this one.
    void Want(const AssetKind* kind, std::string_view path) const { _wanted.Add({kind, ResolvePath(Path, path)}); }

private:
    friend class AssetFiles;
    struct Wanted {
        const AssetKind* Kind;
        Text Path;
    };
    mutable Array<Wanted> _wanted;
};

/// How files become assets of one kind. The assets' class declares it, and its source file defines it:
///
///     class Font final : public AssetObject {         const AssetKind Font::Kind {"Font", ".ttf .otf", &Decode};
///     public:
///         static const AssetKind Kind;
class AssetKind {
public:
    /// Mostly runs on a worker thread, so it may touch nothing but the file. Returns nothing when the file holds something else, and throws
    /// when it is damaged. The caller sets the asset's name and path.
    using DecodeFunction = AnyAsset (*)(const AssetFile& file);
    /// Runs on the main thread before the asset is first handed out, and may use `FindAsset`. Throws when the asset is of no use. When two
    /// files name each other, one of them gets the other unfinished.
    using FinishFunction = void (*)(AssetObject& asset);

    /// Only files with one of the `extensions` are found as this kind; without any, every file is.
    AssetKind(Text name, std::string_view extensions, DecodeFunction decode, FinishFunction finish = nullptr);
    AssetKind(const AssetKind&) = delete;

    const Text Name;
    const DecodeFunction Decode;
    const FinishFunction Finish;

    bool Fits(std::string_view path) const;
    /// The kind that the file's extension names, else `TextAsset::Kind`.
    static const AssetKind& OfFile(std::string_view path);

private:
    Array<Text> _extensions;
};

}  // namespace engine
