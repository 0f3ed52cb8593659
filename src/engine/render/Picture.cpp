#include "engine/render/Picture.h"

#include "engine/render/PictureReader.h"

#include <cstdio>
#include <png.h>
#include <turbojpeg.h>

namespace engine {

namespace {

bool IsReadableSize(int64_t width, int64_t height) {
    return width > 0 && height > 0 && width <= Picture::kMaxSide && height <= Picture::kMaxSide &&
           width * height <= PictureReader::kMaxPixels;
}

uint32_t MultiplyByAlpha(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 0 || alpha == 0xFF) return alpha ? pixel : 0;
    auto part = [&](int shift) { return ((pixel >> shift & 0xFF) * alpha + 127) / 255 << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}

uint32_t DivideByAlpha(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 0 || alpha == 0xFF) return pixel;
    auto part = [&](int shift) { return std::min(255u, ((pixel >> shift & 0xFF) * 255 + alpha / 2) / alpha) << shift; };
    return alpha << 24 | part(16) | part(8) | part(0);
}

Picture ReadPng(std::span<const uint8_t> file) {
    png_image image {};
    image.version = PNG_IMAGE_VERSION;
    Picture picture;
    if (png_image_begin_read_from_memory(&image, file.data(), file.size()) && IsReadableSize(image.width, image.height)) {
        image.format = PNG_FORMAT_BGRA;
        picture = Picture(static_cast<int>(image.width), static_cast<int>(image.height));
        if (png_image_finish_read(&image, nullptr, picture.Pixels().data(), 0, nullptr)) {
            for (uint32_t& pixel : picture.Pixels()) pixel = MultiplyByAlpha(pixel);
        } else {
            picture = {};
        }
    }
    png_image_free(&image);
    return picture;
}

Picture ReadJpeg(std::span<const uint8_t> file) {
    std::unique_ptr<void, int (*)(void*)> reader(tjInitDecompress(), [](void* handle) { return handle ? tjDestroy(handle) : 0; });
    int width = 0, height = 0, sampling = 0, colors = 0;
    auto size = static_cast<unsigned long>(file.size());
    if (!reader || tjDecompressHeader3(reader.get(), file.data(), size, &width, &height, &sampling, &colors) != 0) return {};
    if (!IsReadableSize(width, height)) return {};
    Picture picture(width, height);
    auto* bytes = reinterpret_cast<uint8_t*>(picture.Pixels().data());
    int result = tjDecompress2(reader.get(), file.data(), size, bytes, width, 0, height, TJPF_BGRA, 0);
    // A warning still gives a picture: many cameras and tools write slightly odd files.
    return result == 0 || tjGetErrorCode(reader.get()) == TJERR_WARNING ? picture : Picture();
}

uint32_t Average(uint32_t a, uint32_t b, uint32_t c, uint32_t d) {
    constexpr uint32_t kEven = 0x00FF00FF, kHalf = 0x00020002;
    uint32_t low = (a & kEven) + (b & kEven) + (c & kEven) + (d & kEven) + kHalf;
    uint32_t high = (a >> 8 & kEven) + (b >> 8 & kEven) + (c >> 8 & kEven) + (d >> 8 & kEven) + kHalf;
    return (low >> 2 & kEven) | (high >> 2 & kEven) << 8;
}

uint64_t NextContent() {
    static std::atomic<uint64_t> last {0};
    return ++last;
}

}  // namespace

struct Picture::State {
    int Width = 0, Height = 0;
    std::unique_ptr<uint32_t, void (*)(void*)> Pixels {nullptr, &std::free};
    uint64_t Content = NextContent();
    Picture Half;
    std::optional<bool> IsOpaque;
};

Picture::Picture(int width, int height) : _data(std::make_shared<State>()) {
    if (width < 1 || height < 1) throw ArgumentOutOfRange("size");
    _data->Width = width;
    _data->Height = height;
    // Drawing reads pixels in groups, so also some past the last one. Only `calloc` knows that fresh memory is clear already.
    _data->Pixels.reset(static_cast<uint32_t*>(std::calloc(size_t(width) * size_t(height) + 4, sizeof(uint32_t))));
    if (!_data->Pixels) throw std::bad_alloc();
}

Picture Picture::Read(std::span<const uint8_t> file) {
    constexpr uint8_t kPng[] {0x89, 'P', 'N', 'G'}, kJpeg[] {0xFF, 0xD8, 0xFF};
    auto startsWith = [&](std::span<const uint8_t> start) {
        return file.size() > start.size() && std::equal(start.begin(), start.end(), file.begin());
    };
    if (startsWith(kPng)) return PictureReader::Instead ? PictureReader::Instead(file) : ReadPng(file);
    if (startsWith(kJpeg)) return ReadJpeg(file);
    return {};
}

Bytes Picture::ToPng() const {
    if (!_data) return {};
    std::vector<uint32_t> pixels(Pixels().begin(), Pixels().end());
    for (uint32_t& pixel : pixels) pixel = DivideByAlpha(pixel);

    png_image image {};
    image.version = PNG_IMAGE_VERSION;
    image.width = static_cast<png_uint_32>(Width());
    image.height = static_cast<png_uint_32>(Height());
    image.format = PNG_FORMAT_BGRA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    Bytes file(static_cast<uint32_t>(size));
    bool written = png_image_write_to_memory(&image, file.begin(), &size, 0, pixels.data(), 0, nullptr);
    png_image_free(&image);
    if (!written) return {};
    file.Resize(static_cast<uint32_t>(size));
    return file;
}

bool Picture::Save(const Text& file) const {
    Bytes bytes = ToPng();
    std::unique_ptr<FILE, int (*)(FILE*)> out(std::fopen(std::string(file).c_str(), "wb"), [](FILE* f) { return f ? std::fclose(f) : 0; });
    if (!out || bytes.IsEmpty()) return false;
    bool written = std::fwrite(bytes.begin(), 1, bytes.Count(), out.get()) == bytes.Count();
    return std::fclose(out.release()) == 0 && written;
}

int Picture::Width() const noexcept {
    return _data ? _data->Width : 0;
}

int Picture::Height() const noexcept {
    return _data ? _data->Height : 0;
}

std::span<uint32_t> Picture::Pixels() const noexcept {
    if (!_data) return {};
    return {_data->Pixels.get(), size_t(_data->Width) * size_t(_data->Height)};
}

void Picture::Changed() {
    if (!_data) return;
    _data->Content = NextContent();
    _data->Half = {};
    _data->IsOpaque.reset();
}

uint64_t Picture::Content() const noexcept {
    return _data ? _data->Content : 0;
}

bool Picture::IsOpaque() const {
    if (!_data) return false;
    if (!_data->IsOpaque) {
        // By rows, since most pictures have a clear pixel soon.
        bool opaque = true;
        for (int y = 0; y < Height() && opaque; ++y) {
            uint32_t all = ~0u;
            for (int x = 0; x < Width(); ++x) all &= RowAt(y)[x];
            opaque = all >> 24 == 0xFF;
        }
        _data->IsOpaque = opaque;
    }
    return *_data->IsOpaque;
}

Picture Picture::Half() const {
    if (Width() < 2 || Height() < 2) return *this;
    if (_data->Half) return _data->Half;
    Picture half((Width() + 1) / 2, (Height() + 1) / 2);
    for (int y = 0; y < half.Height(); ++y) {
        const uint32_t* upper = RowAt(y * 2);
        const uint32_t* lower = RowAt(std::min(y * 2 + 1, Height() - 1));
        uint32_t* row = half.RowAt(y);
        for (int x = 0; x < half.Width(); ++x) {
            int left = x * 2, right = std::min(left + 1, Width() - 1);
            row[x] = Average(upper[left], upper[right], lower[left], lower[right]);
        }
    }
    return _data->Half = half;
}

}  // namespace engine
