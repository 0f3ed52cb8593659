#pragma once

#include "engine/Prelude.h"

#include <memory>
#include <span>

namespace engine {

/// A part of a picture or of the screen in whole pixels, from the top left; `Right` and `Bottom` lie outside.
struct PixelRect {
    int Left = 0, Top = 0, Right = 0, Bottom = 0;

    int Width() const noexcept { return Right - Left; }
    int Height() const noexcept { return Bottom - Top; }
    bool IsEmpty() const noexcept { return Right <= Left || Bottom <= Top; }
    bool Contains(int x, int y) const noexcept { return x >= Left && x < Right && y >= Top && y < Bottom; }
    PixelRect Within(const PixelRect& other) const noexcept {
        return {std::max(Left, other.Left), std::max(Top, other.Top), std::min(Right, other.Right), std::min(Bottom, other.Bottom)};
    }
    /// The smallest one that holds both.
    PixelRect Around(const PixelRect& other) const noexcept {
        if (IsEmpty()) return other;
        if (other.IsEmpty()) return *this;
        return {std::min(Left, other.Left), std::min(Top, other.Top), std::max(Right, other.Right), std::max(Bottom, other.Bottom)};
    }
    friend bool operator==(const PixelRect&, const PixelRect&) = default;
};

/// A picture in memory. Copies share their pixels. An empty one stands for no picture.
///
/// A pixel is 0xAARRGGBB, its colours multiplied by its alpha: so pictures scale without dark edges.
class Picture {
public:
    Picture() noexcept = default;
    /// Fully transparent.
    Picture(int width, int height);

    /// Reads a PNG or JPEG file; none when it is neither, broken or too large.
    static Picture Read(std::span<const uint8_t> file);
    Bytes ToPng() const;
    /// Writes a PNG file; false when the place cannot be written.
    bool Save(const Text& file) const;

    explicit operator bool() const noexcept { return _data != nullptr; }
    int Width() const noexcept;
    int Height() const noexcept;
    PixelRect Area() const noexcept { return {0, 0, Width(), Height()}; }

    /// Row by row from the top. Whoever writes into them calls `Changed` afterwards.
    std::span<uint32_t> Pixels() const noexcept;
    uint32_t* RowAt(int y) const noexcept { return Pixels().data() + size_t(y) * size_t(Width()); }
    void Changed();
    /// A number for the present pixels, which no other picture has; 0 for none.
    uint64_t Content() const noexcept;

    /// The picture at half the size, made once. Drawing far below its own size takes this one, or fine lines would flicker.
    Picture Half() const;
    /// True when nothing shines through any pixel.
    bool IsOpaque() const;

    friend bool operator==(const Picture& a, const Picture& b) noexcept { return a._data == b._data; }

    static constexpr int kMaxSide = 8192;

private:
    struct State;
    std::shared_ptr<State> _data;
};

}  // namespace engine
