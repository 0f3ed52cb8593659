#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

/// An asset from the text of its file, which is named "test".
template <class T>
Asset<T> ParseAsset(std::string_view text) {
    AssetFile file;
    file.Path = "test";
    file.Content = Bytes(text.begin(), text.end());
    return Asset<T>::From(T::Kind.Decode(file));
}

}  // namespace engine
