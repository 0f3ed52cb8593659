/*
 * Installs a reader that takes only the size from a PNG file's header and keeps one blank picture
 * per size, under a lock.
 */
#include "tests/programs/monkey/BlankPictures.h"

#include "engine/render/PictureReader.h"

namespace game {

using engine::Picture;

static Picture ReadSize(std::span<const uint8_t> file) {
    constexpr size_t kWidthAt = 16, kHeightAt = 20;
    // The sides are big-endian, and the last two of their four bytes are read: 1 and 44 give 300.
    auto sideAt = [&](size_t at) { return file[at + 2] << 8 | file[at + 3]; };
    if (file.size() < kHeightAt + 4) return {};

    static std::mutex mutex;
    static std::map<std::pair<int, int>, Picture> bySize;
    const std::lock_guard lock(mutex);
    Picture& blank = bySize[{sideAt(kWidthAt), sideAt(kHeightAt)}];
    if (!blank) blank = Picture(sideAt(kWidthAt), sideAt(kHeightAt));
    return blank;
}

void LeavePicturesBlank() {
    engine::PictureReader::Instead = &ReadSize;
}

}  // namespace game
