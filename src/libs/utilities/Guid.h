#pragma once

#include "libs/utilities/Text.h"

#include <array>

namespace NX {

/// A 16-byte identifier. The bytes are in GUID order: the first three groups of the text form are little-endian.
struct Guid {
    std::array<uint8_t, 16> Bytes {};

    /// A new random identifier (version 4).
    static Guid NewGuid();
    /// The hyphenated text form, either case, with or without braces.
    static bool TryParse(std::string_view text, Guid& value);
    /// Throws `FormatError` when the text is no identifier.
    static Guid Parse(std::string_view text);

    bool IsEmpty() const noexcept { return *this == Guid(); }
    /// 36 characters, lower case: "aabbccdd-eeff-gghh-iijj-kkllmmnnoopp".
    Text ToText() const;

    friend auto operator<=>(const Guid&, const Guid&) = default;
};

}  // namespace NX

template <>
struct std::hash<NX::Guid> {
    size_t operator()(const NX::Guid& id) const noexcept {
        return std::hash<std::string_view>()({reinterpret_cast<const char*>(id.Bytes.data()), id.Bytes.size()});
    }
};
