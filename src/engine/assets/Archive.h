#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

class AssetFiles;
class FileSource;

/// Assets that are being loaded: `co_await load`, then take them.
class AnyLoad {
public:
    bool IsDone() const { return !_state || _state->IsDone; }
    /// The last error; empty when there was none.
    Text Error() const { return _state ? _state->Error : Text(); }

protected:
    friend class AssetFiles;
    struct State {
        bool IsDone = false;
        Text Error;
        Array<AnyAsset> Assets;
    };
    std::shared_ptr<const State> _state;
};

template <class T>
class AssetLoad : public AnyLoad {
public:
    AssetLoad() = default;
    explicit AssetLoad(AnyLoad load) : AnyLoad(std::move(load)) {}

    /// Empty until the load is done, and when there is no such asset.
    Asset<T> GetAsset() const { return IsDone() && _state && !_state->Assets.IsEmpty() ? Asset<T>::From(_state->Assets[0]) : nullptr; }
    Array<Asset<T>> GetAllAssets() const {
        Array<Asset<T>> assets;
        if (!IsDone() || !_state) return assets;
        assets.Clear();
        for (const AnyAsset& asset : _state->Assets) assets.Add(Asset<T>::From(asset));
        return assets;
    }
};

/// An open set of asset files. Names ignore case, and the extension may be left out. Assets in use outlive the archive: a clip that is
/// playing plays on after `Close`.
class Archive {
public:
    Archive() = default;
    /// Reads as false when the content is damaged or no archive at all.
    static Archive Open(Bytes content);
    static Archive Open(std::shared_ptr<const FileSource> files);
    /// Opens the files below a folder like those of an archive. Each is named by the prefix and its path inside the folder.
    static Archive OpenFolder(const Text& folder, std::string_view prefix);

    explicit operator bool() const { return static_cast<bool>(_files); }
    const Array<Text>& Paths() const;
    bool HoldsScene() const;
    void Close();

    template <class T>
    AssetLoad<T> LoadAsync(std::string_view path) const {
        return AssetLoad<T>(Start(KindOf<T>(), path));
    }
    /// Everything of this kind, in stored order; with a folder only what lies below it.
    template <class T>
    AssetLoad<T> LoadAllAsync(std::string_view folder = "") const {
        return AssetLoad<T>(StartAll(KindOf<T>(), folder));
    }

private:
    friend class BuiltIn;
    std::shared_ptr<AssetFiles> _files;

    AnyLoad Start(const AssetKind* kind, std::string_view path) const;
    AnyLoad StartAll(const AssetKind* kind, std::string_view folder) const;
};

/// The files that come with the program. Paths begin below `Assets/Resources/`.
class BuiltIn {
public:
    template <class T>
    static Asset<T> Load(std::string_view path) {
        return Asset<T>::From(Load(KindOf<T>(), path));
    }
    /// Everything of this kind in the folder, or the one file of that name.
    template <class T>
    static Array<Asset<T>> LoadAll(std::string_view path) {
        Array<Asset<T>> assets;
        assets.Clear();
        for (const AnyAsset& asset : LoadAll(KindOf<T>(), path)) assets.Add(Asset<T>::From(asset));
        return assets;
    }
    template <class T>
    static AssetLoad<T> LoadAsync(std::string_view path) {
        return Files().LoadAsync<T>(Prefix + path);
    }
    template <class T>
    static AssetLoad<T> LoadAllAsync(std::string_view path) {
        return Files().LoadAllAsync<T>(Prefix + path);
    }

    static const Archive& Files();
    /// Replaces the built-in files, like a test that brings its own.
    static void Use(Archive files);

private:
    static constexpr Text Prefix = "Assets/Resources/";
    static AnyAsset Load(const AssetKind* kind, std::string_view path);
    static Array<AnyAsset> LoadAll(const AssetKind* kind, std::string_view path);
};

}  // namespace engine
