#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

/// How a value in a content file finds what it refers to.
struct ValueContext {
    Text File;  // "./" stands for its folder
    /// Points a handle to the object or component of this name or path; false when it is of another type. Null for files without objects.
    std::function<bool(const HandleType& type, void* handle, std::string_view name)> Point;
    /// Runs for each asset that was found. May be null.
    std::function<void(const AnyAsset& asset)> OnAsset;
};

/// Reads a value as content files write it in an attribute: all that `ParseValue` reads, assets by their path, objects and components by
/// the object's name, and lists of these with commas. False when the text does not fit the type. For the main thread if the type refers to
/// anything.
bool ReadValue(const TypeInfo& type, std::string_view text, void* value, const ValueContext& context = {});

/// Finds a record type by the part of its name after the last "." or "+". With `base` only one that extends it; null when there is none.
const TypeInfo* FindRecord(std::string_view name, const TypeInfo* base = nullptr);

/// True for a type of this kind, and for lists and optional values of one.
bool RefersTo(const TypeInfo& type, CustomType::Kind kind);

}  // namespace engine
