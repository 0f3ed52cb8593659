#include "engine/assets/Hash128.h"

#include <charconv>
#include <openssl/sha.h>

namespace engine {

Hash128 Hash128::Of(std::span<const uint8_t> content) {
    std::array<uint8_t, SHA256_DIGEST_LENGTH> digest;
    SHA256(content.data(), content.size(), digest.data());
    Hash128 hash;
    std::copy_n(digest.begin(), hash._bytes.size(), hash._bytes.begin());
    return hash;
}

bool Hash128::TryParse(std::string_view text, Hash128& value) {
    Hash128 hash;
    if (text.size() != hash._bytes.size() * 2) return false;
    for (size_t i = 0; i < hash._bytes.size(); ++i) {
        const char* digits = text.data() + i * 2;
        if (std::from_chars(digits, digits + 2, hash._bytes[i], 16).ptr != digits + 2) return false;
    }
    value = hash;
    return true;
}

NX::Text Hash128::Text() const {
    std::string text;
    for (uint8_t byte : _bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

}  // namespace engine
