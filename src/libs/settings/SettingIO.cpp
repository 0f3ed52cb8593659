/*
 * Moves whole files between disk and memory as unchanged bytes, and turns stream failures into
 * `IoError`.
 */
#include "libs/settings/SettingIO.h"

#include <fstream>

namespace NX::Settings {

Text SettingIO::LoadFile(const Text& filename) {
    std::ifstream file(std::string(filename), std::ios::binary);
    std::string content {std::istreambuf_iterator<char>(file), {}};
    if (!file) throw IoError("Could not read the file: " + filename);
    return Text(content);
}

void SettingIO::SaveFile(const Text& filename, std::string_view content) {
    std::ofstream file(std::string(filename), std::ios::binary);
    file.write(content.data(), static_cast<std::streamsize>(content.size()));
    // Flushing here brings out errors of buffered writes, such as a full disk, which the
    // destructor would swallow.
    if (!file.flush()) throw IoError("Could not write the file: " + filename);
}

}  // namespace NX::Settings
