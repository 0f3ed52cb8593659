#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

/// What a value in a content file may refer to.
struct ValueContext {
    Text File;  // "./" stands for its folder
    /// Points a handle to what a name or path means; false when that does not fit. Null where there are no objects.
    std::function<bool(const HandleType& type, void* handle, std::string_view name)> Point;
    /// Hears of each asset that was found.
    std::function<void(const AnyAsset& asset)> OnAsset;
};

/// Reads a field as content files write it in an attribute: all that `ParseValue` reads, assets by their path, objects and components by
/// the object's name, and lists of these with commas. False when it does not fit. For the main thread where the type refers to anything.
bool ReadValue(const TypeInfo& type, std::string_view text, void* value, const ValueContext& context = {});

/// The record type whose full name ends like this, as files write it; only one that extends `base`, if that is given.
const TypeInfo* FindRecord(std::string_view name, const TypeInfo* base = nullptr);

/// Whether a value of this type, or in a list of this type, is of the kind.
bool RefersTo(const TypeInfo& type, CustomType::Kind kind);

}  // namespace engine
