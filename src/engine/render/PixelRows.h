#pragma once

#include <cstdint>
#include <cstring>

// The loops that every pixel goes through. They work on four or eight pixels at a time in vectors that the compiler knows, so they are fast
// on every processor. They read up to `kSpare` pixels past the end.
namespace engine::PixelRows {

// The warning is about how functions take vectors, which does not matter where all are inlined.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpsabi"

inline constexpr int kSpare = 8;

using Bytes = uint8_t __attribute__((vector_size(16)));
using Words = uint16_t __attribute__((vector_size(32)));
using Pixels = uint32_t __attribute__((vector_size(32)));
using Places = int32_t __attribute__((vector_size(32)));
using Longs = uint64_t __attribute__((vector_size(64)));

#define PIXEL_CODE [[gnu::always_inline]] inline
// Compiled a second time for processors with wide vectors. Both give the same pixels. The choice is made before ThreadSanitizer is ready.
#if defined(__x86_64__) && !__has_feature(thread_sanitizer)
#define PIXEL_LOOP [[gnu::target_clones("avx2", "default")]] static
#else
#define PIXEL_LOOP inline
#endif

template <class V>
PIXEL_CODE V Load(const uint32_t* from) {
    V value;
    std::memcpy(&value, from, sizeof(V));
    return value;
}
PIXEL_CODE Words Wide(Bytes bytes) {
    return __builtin_convertvector(bytes, Words);
}
PIXEL_CODE Bytes Narrow(Words words) {
    return __builtin_convertvector(words, Bytes);
}
/// Divides products of two bytes by 255, exactly rounded.
PIXEL_CODE Words By255(Words product) {
    product += 128;
    return (product + (product >> 8)) >> 8;
}
PIXEL_CODE Words Alphas(Words pixels) {
    return __builtin_shufflevector(pixels, pixels, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
}
PIXEL_CODE Words Repeat(uint32_t pixel) {
    uint32_t four[4] {pixel, pixel, pixel, pixel};
    return Wide(Load<Bytes>(four));
}

/// Runs over whole groups of four; the last one may be shorter.
template <class F>
PIXEL_CODE void EachFour(uint32_t* row, int count, F&& next) {
    int x = 0;
    for (; x + 4 <= count; x += 4) {
        Bytes result = next(x, Load<Bytes>(row + x));
        std::memcpy(row + x, &result, sizeof(result));
    }
    if (x < count) {
        uint32_t last[4] {};
        std::memcpy(last, row + x, size_t(count - x) * 4);
        Bytes result = next(x, Load<Bytes>(last));
        std::memcpy(row + x, &result, size_t(count - x) * 4);
    }
}

/// Lays colours over what is there. Those with less alpha than colour add light.
PIXEL_LOOP void Cover(uint32_t* row, const uint32_t* over, int count) {
    EachFour(row, count, [&](int x, Bytes below) {
        Bytes above = Load<Bytes>(over + x);
        // Most of a picture is clear or solid.
        uint64_t left = Load<uint64_t>(over + x), right = Load<uint64_t>(over + x + 2);
        if ((left | right) == 0) return below;
        if (((left & right) | 0x00FFFFFF00FFFFFF) == ~uint64_t(0)) return above;
        return __builtin_elementwise_add_sat(above, Narrow(By255(Wide(below) * (255 - Alphas(Wide(above))))));
    });
}

PIXEL_LOOP void CoverAll(uint32_t* row, uint32_t color, int count) {
    EachFour(row, count, [&](int, Bytes below) {
        Words above = Repeat(color);
        return __builtin_elementwise_add_sat(Narrow(above), Narrow(By255(Wide(below) * (255 - Alphas(above)))));
    });
}

/// Multiplies each colour by `times` and adds `plus` where the row covers.
PIXEL_LOOP void Dye(uint32_t* row, uint32_t times, uint32_t plus, int count) {
    if (plus == 0) {
        EachFour(row, count, [&](int, Bytes pixels) { return Narrow(By255(Wide(pixels) * Repeat(times))); });
    } else {
        EachFour(row, count, [&](int, Bytes pixels) {
            Words wide = Wide(pixels);
            return __builtin_elementwise_add_sat(Narrow(By255(wide * Repeat(times))), Narrow(By255(Alphas(wide) * Repeat(plus))));
        });
    }
}

/// Moves each colour towards its brightness, by `amount` of 255.
inline void Decolor(uint32_t* row, uint16_t amount, int count) {
    constexpr Words kWeights {29, 150, 77, 0, 29, 150, 77, 0, 29, 150, 77, 0, 29, 150, 77, 0};  // of 256, blue first
    Words taken = Repeat(amount * 0x010101u);
    EachFour(row, count, [&](int, Bytes pixels) {
        Words own = Wide(pixels), parts = own * kWeights;
        parts += __builtin_shufflevector(parts, parts, 1, 0, 3, 2, 5, 4, 7, 6, 9, 8, 11, 10, 13, 12, 15, 14);
        parts += __builtin_shufflevector(parts, parts, 2, 3, 0, 1, 6, 7, 4, 5, 10, 11, 8, 9, 14, 15, 12, 13);
        return Narrow(By255(own * (255 - taken) + (parts >> 8) * taken));
    });
}

/// Clears the pixels that have less than `leastAlpha`.
inline void CutOff(uint32_t* row, uint32_t leastAlpha, int count) {
    for (int x = 0; x < count; ++x) row[x] = row[x] >> 24 < leastAlpha ? 0 : row[x];
}

/// Multiplies each pixel by its share, 0 to 255.
PIXEL_LOOP void Mask(uint32_t* row, const uint8_t* shares, int count) {
    EachFour(row, count, [&](int x, Bytes pixels) {
        uint32_t four[4];
        std::memcpy(four, shares + x, 4);
        if (four[0] == ~0u) return pixels;
        for (int i = 0; i < 4; ++i) four[i] = shares[x + i] * 0x01010101u;
        return Narrow(By255(Wide(pixels) * Wide(Load<Bytes>(four))));
    });
}

/// Mixes two rows. `weight` of 256 is the share of the lower one.
PIXEL_LOOP void Between(uint32_t* row, const uint32_t* upper, const uint32_t* lower, uint16_t weight, int count) {
    EachFour(row, count, [&](int x, Bytes) {
        return Narrow((Wide(Load<Bytes>(upper + x)) * uint16_t(256 - weight) + Wide(Load<Bytes>(lower + x)) * weight) >> 8);
    });
}

/// Where a pixel takes its colour from a row: from the pixel `At` and from the next one, whose share is `Weight` of 256.
struct Spot {
    int32_t At;
    uint32_t Weight;
};

/// Mixes the pixels pair by pair. `weights` of 256 are the shares of the second ones.
PIXEL_CODE Pixels Mix(Pixels first, Pixels second, Pixels weights) {
    Words a = (Words)first, b = (Words)second, weight = (Words)(weights | weights << 16), rest = 256 - weight;
    return (Pixels)(((a & 0xFF) * rest + (b & 0xFF) * weight) >> 8 | (((a >> 8) * rest + (b >> 8) * weight) & 0xFF00));
}

/// The pixels at eight places, and the next one after each.
struct Pairs {
    Pixels At, Behind;
};
PIXEL_CODE Pairs PairsAt(const uint32_t* from, const Places& places) {
    using Four = uint64_t __attribute__((vector_size(32)));
    auto pair = [&](int i) { return Load<uint64_t>(from + places[i]); };
    Pixels a = (Pixels)Four {pair(0), pair(1), pair(4), pair(5)}, b = (Pixels)Four {pair(2), pair(3), pair(6), pair(7)};
    return {__builtin_shufflevector(a, b, 0, 2, 8, 10, 4, 6, 12, 14), __builtin_shufflevector(a, b, 1, 3, 9, 11, 5, 7, 13, 15)};
}

/// Runs over groups of eight and writes up to `kSpare` pixels past the end.
template <class F>
PIXEL_CODE void EachEight(uint32_t* row, int count, F&& next) {
    for (int x = 0; x < count; x += 8) {
        Pixels result;
        next(x, result);
        std::memcpy(row + x, &result, sizeof(result));
    }
}

/// `spots` are places in `from`, in 256ths of a pixel.
PIXEL_LOOP void Stretch(uint32_t* row, const uint32_t* from, const uint32_t* spots, int count) {
    EachEight(row, count, [&](int x, Pixels& result) __attribute__((always_inline)) {
        Pixels spot = Load<Pixels>(spots + x);
        Pairs pairs = PairsAt(from, (Places)(spot >> 8));
        result = Mix(pairs.At, pairs.Behind, spot & 0xFF);
    });
}

/// One coordinate of a straight line through a picture, in pixels with `kBits` bits behind the point.
struct Line {
    static constexpr int kBits = 24;
    int64_t Start, Step;
    int32_t First, Last;  // pixels beyond which nothing is read

    /// For eight pixels from `x` on, in 256ths of a pixel.
    PIXEL_CODE Places EightFrom(int x) const {
        Longs places = uint64_t(Start + Step * x) + Longs {0, 1, 2, 3, 4, 5, 6, 7} * uint64_t(Step);
        Places spots = __builtin_convertvector(places >> (kBits - 8), Places);
        return __builtin_elementwise_min(__builtin_elementwise_max(spots, Places {} + (First << 8)), Places {} + (Last << 8));
    }
};

/// Fills the row from points that lie on a straight line through a picture of this width.
PIXEL_LOOP void Sample(uint32_t* row, const uint32_t* picture, int32_t width, Line across, Line down, int count) {
    EachEight(row, count, [&](int x, Pixels& result) __attribute__((always_inline)) {
        Places column = across.EightFrom(x), line = down.EightFrom(x);
        Places at = (line >> 8) * width + (column >> 8);
        Pairs upper = PairsAt(picture, at), lower = PairsAt(picture, at + (((line >> 8) < down.Last) & width));
        Pixels weights = (Pixels)line & 0xFF;
        result = Mix(Mix(upper.At, lower.At, weights), Mix(upper.Behind, lower.Behind, weights), (Pixels)column & 0xFF);
    });
}

#undef PIXEL_LOOP
#undef PIXEL_CODE
#pragma GCC diagnostic pop

}  // namespace engine::PixelRows
