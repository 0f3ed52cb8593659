#pragma once

#include "engine/scene/Fields.h"

namespace engine {

class AnyAsset;
class AssetKind;

/// The base of everything that is loaded from a content file: pictures, sounds, templates. `Asset` refers to it.
class AssetObject {
public:
    virtual ~AssetObject() = default;

    Text Name;  // the file's name without folder and extension
    Text Path;  // the whole path, "Assets/Bundles/..."

    /// What a path names after "#", like a sprite of an atlas; empty when there is none.
    virtual AnyAsset Part(std::string_view name) const;
};

/// A reference to an asset of any kind. Where the kind is known, use `Asset<T>`.
class AnyAsset {
public:
    AnyAsset() noexcept = default;
    AnyAsset(std::nullptr_t) noexcept {}
    template <std::derived_from<AssetObject> D>
    AnyAsset(std::shared_ptr<D> object) noexcept : _object(std::move(object)) {}

    explicit operator bool() const noexcept { return static_cast<bool>(_object); }
    AssetObject* Object() const noexcept { return _object.get(); }
    /// True when nobody else holds the asset.
    bool IsLast() const noexcept { return _object.use_count() == 1; }
    friend bool operator==(const AnyAsset& a, const AnyAsset& b) noexcept { return a._object == b._object; }

protected:
    std::shared_ptr<AssetObject> _object;
};

/// A shared reference to an asset, which lives until the last one is gone, also after its archive was closed. For a missing asset it is
/// empty, and `->` throws `NullReference`.
template <class T>
class Asset : public AnyAsset {
public:
    Asset() noexcept = default;
    Asset(std::nullptr_t) noexcept {}
    template <std::derived_from<T> D>
    Asset(std::shared_ptr<D> object) noexcept : AnyAsset(std::move(object)) {}
    template <class D>
        requires(std::derived_from<D, T> && !std::same_as<D, T>)
    Asset(const Asset<D>& other) noexcept : AnyAsset(other) {}

    T* Get() const noexcept { return static_cast<T*>(_object.get()); }
    T* operator->() const {
        if (!_object) [[unlikely]]
            ThrowNullReference();
        return Get();
    }
    T& operator*() const { return *operator->(); }

    /// Turns a reference of unknown kind into one to `T`; empty when the asset is of another kind.
    static Asset From(const AnyAsset& any) {
        Asset asset;
        if (dynamic_cast<T*>(any.Object())) static_cast<AnyAsset&>(asset) = any;
        return asset;
    }
};

/// The static `Kind` of a class; null for `AssetObject`, which stands for every kind.
template <class T>
const AssetKind* KindOf() {
    if constexpr (std::same_as<T, AssetObject>) {
        return nullptr;
    } else {
        return &T::Kind;
    }
}

/// Lets templates fill the fields that refer to assets.
struct AssetType : CustomType {
    const AssetKind* (*AssetKind)();
    /// False, without a change, when the asset is of another kind.
    bool (*Set)(void* field, const AnyAsset& asset);
};

}  // namespace engine

template <class T>
struct NX::Detail::DescriptionOf<engine::Asset<T>> {
    using A = engine::Asset<T>;
    static bool Set(void* field, const engine::AnyAsset& asset) {
        A fitting = A::From(asset);
        if (asset && !fitting) return false;
        *static_cast<A*>(field) = fitting;
        return true;
    }
    static const TypeInfo& Type() {
        static constexpr engine::AssetType asset {{engine::CustomType::Asset}, &engine::KindOf<T>, &Set};
        static constexpr TypeInfo type {
            .Name = "Asset", .Kind = TypeKind::Custom, .Size = sizeof(A), .Align = alignof(A), .Ops = &Ops<A>, .Extra = &asset};
        return type;
    }
};
