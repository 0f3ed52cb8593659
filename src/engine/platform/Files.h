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
/// For what must not be taken for missing: null only when there is no such file. Throws `IoError` when it cannot be read.
Bytes ReadFileIfAny(const Text& path);

enum class FileCare : uint8_t {
    Plain,
    Personal,  // for its owner's eyes only, and on the disk before the call returns
};

/// Writes a new file and renames it over the old one, so nobody ever finds half of it. Makes missing folders. Throws `IoError`.
void WriteFile(const Text& path, std::span<const uint8_t> content, FileCare care = FileCare::Plain);

/// Gives a damaged file another name beside the old one, so that the next save does not replace it. The new name.
Text PutAside(const Text& path);

/// Keeps a folder for this program until it ends, and removes what an earlier one has left half written there. False when another program
/// has it. Throws `IoError` when nothing can be written there.
bool ClaimFolder(const Text& folder);

}  // namespace engine
