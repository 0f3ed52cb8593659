#pragma once

#include <cstdint>
#include <cstring>

// The loops that every pixel goes through. They work on four pixels at a time in vectors that the compiler knows, so they are fast on
// every processor. They read up to `kSpare` pixels past the end.
namespace engine::PixelRows {

// How a function takes vectors is of no matter where all are inlined.
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wpsabi"

inline constexpr int kSpare = 4;

using Bytes = uint8_t __attribute__((vector_size(16)));
using Words = uint16_t __attribute__((vector_size(32)));
using HalfBytes = uint8_t __attribute__((vector_size(8)));
using HalfWords = uint16_t __attribute__((vector_size(16)));

#define PIXEL_CODE [[gnu::always_inline]] inline

template <class V>
PIXEL_CODE V Load(const uint32_t* from) {
    V value;
    std::memcpy(&value, from, sizeof(V));
    return value;
}
PIXEL_CODE Words Wide(Bytes bytes) {
    return __builtin_convertvector(bytes, Words);
}
PIXEL_CODE HalfWords Wide(HalfBytes bytes) {
    return __builtin_convertvector(bytes, HalfWords);
}
PIXEL_CODE Bytes Narrow(Words words) {
    return __builtin_convertvector(words, Bytes);
}
/// Of products of two bytes, exactly rounded.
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
inline void Cover(uint32_t* row, const uint32_t* over, int count) {
    EachFour(row, count, [&](int x, Bytes below) {
        Bytes above = Load<Bytes>(over + x);
        return __builtin_elementwise_add_sat(above, Narrow(By255(Wide(below) * (255 - Alphas(Wide(above))))));
    });
}

inline void CoverAll(uint32_t* row, uint32_t color, int count) {
    Bytes above = Narrow(Repeat(color));
    Words rest = 255 - Alphas(Wide(above));
    EachFour(row, count, [&](int, Bytes below) { return __builtin_elementwise_add_sat(above, Narrow(By255(Wide(below) * rest))); });
}

/// Multiplies each colour by `times` and adds `plus` where the row covers.
inline void Dye(uint32_t* row, uint32_t times, uint32_t plus, int count) {
    Words factor = Repeat(times), added = Repeat(plus);
    if (plus == 0) {
        EachFour(row, count, [&](int, Bytes pixels) { return Narrow(By255(Wide(pixels) * factor)); });
    } else {
        EachFour(row, count, [&](int, Bytes pixels) {
            Words wide = Wide(pixels);
            return __builtin_elementwise_add_sat(Narrow(By255(wide * factor)), Narrow(By255(Alphas(wide) * added)));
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

/// Clears the pixels that have less alpha.
inline void CutOff(uint32_t* row, uint32_t leastAlpha, int count) {
    for (int x = 0; x < count; ++x) row[x] = row[x] >> 24 < leastAlpha ? 0 : row[x];
}

/// Multiplies each pixel by its share, 0 to 255.
inline void Mask(uint32_t* row, const uint8_t* shares, int count) {
    EachFour(row, count, [&](int x, Bytes pixels) {
        uint32_t four[4];
        for (int i = 0; i < 4; ++i) four[i] = shares[x + i] * 0x01010101u;
        return Narrow(By255(Wide(pixels) * Wide(Load<Bytes>(four))));
    });
}

/// Between two rows, the lower one by `weight` of 256.
inline void Between(uint32_t* row, const uint32_t* upper, const uint32_t* lower, uint16_t weight, int count) {
    EachFour(row, count, [&](int x, Bytes) {
        return Narrow((Wide(Load<Bytes>(upper + x)) * uint16_t(256 - weight) + Wide(Load<Bytes>(lower + x)) * weight) >> 8);
    });
}

/// Where a pixel takes its colour from a row: between `At` and the one behind it, that one by `Weight` of 256.
struct Spot {
    int32_t At;
    uint32_t Weight;
};

PIXEL_CODE HalfWords Weighed(HalfWords two, uint32_t weight) {
    constexpr HalfWords kFirst {256, 256, 256, 256, 0, 0, 0, 0}, kTurn {0xFFFF, 0xFFFF, 0xFFFF, 0xFFFF, 1, 1, 1, 1};
    return two * (kFirst + kTurn * uint16_t(weight));
}
PIXEL_CODE uint64_t Joined(HalfWords first, HalfWords second) {
    HalfWords sum = __builtin_shufflevector(first, second, 0, 1, 2, 3, 8, 9, 10, 11) +
                    __builtin_shufflevector(first, second, 4, 5, 6, 7, 12, 13, 14, 15);
    HalfBytes narrow = __builtin_convertvector(sum >> 8, HalfBytes);
    uint64_t pixels;
    std::memcpy(&pixels, &narrow, 8);
    return pixels;
}

inline void Stretch(uint32_t* row, const uint32_t* from, const Spot* spots, int count) {
    for (int x = 0; x < count; x += 2) {  // the spare pixels take an odd one
        uint64_t pixels = Joined(Weighed(Wide(Load<HalfBytes>(from + spots[x].At)), spots[x].Weight),
                                 Weighed(Wide(Load<HalfBytes>(from + spots[x + 1].At)), spots[x + 1].Weight));
        std::memcpy(row + x, &pixels, 8);
    }
}

#undef PIXEL_CODE
#pragma GCC diagnostic pop

}  // namespace engine::PixelRows
