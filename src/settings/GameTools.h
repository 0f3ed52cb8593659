#pragma once

#include "settings/Prelude.h"

#include <span>

namespace game {

struct GameTools {
    static constexpr std::string_view Alpha = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
    static constexpr std::string_view Numeric = "0123456789";

    /// Lower-case hexadecimal digits.
    static Text ByteArrayToString(std::span<const uint8_t> bytes);
    static Bytes StringToByteArray(std::string_view hex);

    /// The key has 16, 24 or 32 bytes. An enciphered text is written as hexadecimal digits.
    static Bytes EncryptAES(std::span<const uint8_t> data, std::string_view base64_key, std::string_view base64_iv);
    static Bytes DecryptAES(std::span<const uint8_t> data, std::string_view base64_key, std::string_view base64_iv);
    static Text EncryptAES(const Text& data, std::string_view base64_key, std::string_view base64_iv);
    static Text DecryptAES(const Text& data, std::string_view base64_key, std::string_view base64_iv);

    /// Fills the bytes at random: `Utility::FillRandom`, or a function of a test.
    using RandomSource = void (*)(std::span<uint8_t> bytes);
    static int32_t Next(RandomSource rng);
    /// From 0 to below `max`. If `max` is 0, any number, also a negative one.
    static int32_t Next(RandomSource rng, int32_t max);
    static int32_t Next(RandomSource rng, int32_t min, int32_t max) { return min + Next(rng, max - min); }
};

}  // namespace game
