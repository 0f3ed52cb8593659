#pragma once

#include "engine/Prelude.h"

#include <span>

namespace engine {

inline std::string_view AsText(std::span<const uint8_t> bytes) {
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}
inline std::span<const uint8_t> AsBytes(std::string_view text) {
    return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

/// The whole content; null when there is no such file or it cannot be read.
Bytes ReadFile(const Text& path);

enum class FileCare : uint8_t {
    Plain,
    Personal,  // for its owner's eyes only, and on the disk before the call returns
};

/// Writes a new file and renames it over the old one, so nobody ever finds half of it. Makes missing folders. Throws `IoError`.
void WriteFile(const Text& path, std::span<const uint8_t> content, FileCare care = FileCare::Plain);

/// For a folder beside the program, or beside one that holds it: whether only those can change it who could change the program as well.
bool IsTrusted(const Text& folder);

}  // namespace engine
