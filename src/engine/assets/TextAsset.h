#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

/// The plain content of any file.
class TextAsset final : public AssetObject {
public:
    static const AssetKind Kind;

    explicit TextAsset(NX::Bytes content) : _content(std::move(content)) {}

    const NX::Bytes& Bytes() const { return _content; }
    /// Without a byte order mark.
    NX::Text Text() const;

private:
    NX::Bytes _content;
};

}  // namespace engine
