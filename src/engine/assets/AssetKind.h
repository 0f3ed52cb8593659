#pragma once

#include "engine/assets/Asset.h"
#include "engine/platform/Files.h"

namespace engine {

/// One check guards every load, since names come from tables, scripts and servers: no "..", no "/" at the front, no backslash, colon or
/// control character.
bool IsSafePath(std::string_view path);

/// A path as a content file writes it: "./" stands for the folder of that file.
Text ResolvePath(std::string_view file, std::string_view path);

/// Looks an asset up in the built-in files and the open archives, and decodes it if need be. Nothing is downloaded for it. `path` may go
/// on with "#" and the name of a part. A missing asset is a warning and an empty reference. For the main thread.
AnyAsset FindAsset(const AssetKind* kind, std::string_view path);
template <class T>
Asset<T> FindAsset(std::string_view path) {
    return Asset<T>::From(FindAsset(KindOf<T>(), path));
}

/// Drops every asset that nothing but the caches holds.
void ReleaseUnused();

/// The file that an asset is made from, as the loader of its kind sees it.
class AssetFile {
public:
    Text Path;  // the whole path, as it is stored
    Bytes Content;

    std::string_view AsText() const { return engine::AsText(Content); }
    /// The content of another file; null when there is none.
    Bytes Read(std::string_view path) const;
    /// Has another asset decoded on this thread too, so that finishing this one need not stop the frame for it.
    void Want(const AssetKind* kind, std::string_view path) const { _wanted.Add({kind, ResolvePath(Path, path)}); }

private:
    friend class AssetFiles;
    struct Wanted {
        const AssetKind* Kind;
        Text Path;
    };
    mutable Array<Wanted> _wanted;
};

/// How files become assets of one kind. The class of the assets holds it, and its source file says it once:
///
///     class Font final : public AssetObject {         const AssetKind Font::Kind {"Font", ".ttf .otf", &Decode};
///     public:
///         static const AssetKind Kind;
class AssetKind {
public:
    /// Runs on a worker thread and may touch nothing but the file. Gives nothing when the file holds something else, throws when it is
    /// damaged. Name and path of the asset are set by the caller.
    using DecodeFunction = AnyAsset (*)(const AssetFile& file);
    /// What is left to do on the main thread before the asset is first handed out; here `FindAsset` may be used. Throws when the asset is
    /// of no use. Of two files that name each other, one gets the other before that is finished.
    using FinishFunction = void (*)(AssetObject& asset);

    /// `extensions` are those of the files that are found without one; none: every file.
    AssetKind(Text name, std::string_view extensions, DecodeFunction decode, FinishFunction finish = nullptr);
    AssetKind(const AssetKind&) = delete;

    const Text Name;
    const DecodeFunction Decode;
    const FinishFunction Finish;

    bool Fits(std::string_view path) const;
    /// The kind that a file's extension names, else that of plain files.
    static const AssetKind& OfFile(std::string_view path);

private:
    Array<Text> _extensions;
};

}  // namespace engine
