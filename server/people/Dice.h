#pragma once

#include "libs/utilities/Guid.h"

#include <bit>

// Numbers that look random, but are always the same for the same input.

namespace server {

/// No two numbers have the same result.
constexpr uint64_t Mix(uint64_t number) {
    number += 0x9E3779B97F4A7C15;
    number = (number ^ number >> 30) * 0xBF58476D1CE4E5B9;
    number = (number ^ number >> 27) * 0x94D049BB133111EB;
    return number ^ number >> 31;
}

constexpr uint64_t Mix(std::string_view words) {
    uint64_t sum = 0;
    for (char letter : words) sum = Mix(sum ^ static_cast<uint8_t>(letter));
    return sum;
}

constexpr uint64_t Mix(const NX::Guid& id) {
    const auto halves = std::bit_cast<std::array<uint64_t, 2>>(id.Bytes);
    return Mix(halves[0] ^ Mix(halves[1]));
}

/// An id that contains `number`. `kind` tells the ids of people from those of guilds and the like.
constexpr NX::Guid NumberedId(uint64_t kind, uint32_t number) {
    const std::array halves {Mix(kind ^ number), Mix(kind + number) << 32 | number};
    return {std::bit_cast<std::array<uint8_t, 16>>(halves)};
}

/// The number in such an id; none for an id of another kind.
constexpr std::optional<uint32_t> NumberOf(uint64_t kind, const NX::Guid& id) {
    const auto number = static_cast<uint32_t>(std::bit_cast<std::array<uint64_t, 2>>(id.Bytes)[1]);
    return NumberedId(kind, number) == id ? std::optional(number) : std::nullopt;
}

}  // namespace server
