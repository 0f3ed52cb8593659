#pragma once

#include "engine/Prelude.h"

#include <array>
#include <span>

namespace engine {

/// Names one version of an archive: the first 16 bytes of its SHA-256.
class Hash128 {
public:
    constexpr Hash128() = default;

    static Hash128 Of(std::span<const uint8_t> content);
    /// Reads 32 hexadecimal digits.
    static bool TryParse(std::string_view text, Hash128& value);

    /// Not all zero.
    bool IsValid() const { return *this != Hash128(); }
    /// 32 hexadecimal digits in small letters.
    NX::Text Text() const;
    std::array<uint32_t, 4> Words() const { return std::bit_cast<std::array<uint32_t, 4>>(_bytes); }

    friend auto operator<=>(const Hash128&, const Hash128&) = default;

private:
    std::array<uint8_t, 16> _bytes {};
};

}  // namespace engine
