#pragma once

#include "settings/Prelude.h"

// Beside the numbered texts of string.xml, each feature keeps its own in captions/<Feature>.xml, by name. See docs/kit.md.

namespace game {

/// The id of a text: the number itself for "1001", and a hash for a caption like "Shop.Buy". Captions lie above all numbered texts.
constexpr uint32_t TextId(std::string_view name) {
    constexpr uint32_t kFirstCaption = 1'000'000'000;
    uint32_t number = 0, hash = 2166136261;
    bool isNumber = true;
    for (char c : name) {
        isNumber = isNumber && c >= '0' && c <= '9';
        number = number * 10 + static_cast<uint32_t>(c - '0');
        hash = (hash ^ static_cast<uint8_t>(c)) * 16777619;
    }
    return isNumber ? number : kFirstCaption + hash % kFirstCaption;
}

/// Reads a table file. The folder is named after its language. string.xml gets the captions as further rows; throws `FormatError` if one of
/// their files can't be read or an id is taken twice.
Text ReadTableFile(const Text& folder, std::string_view file);

}  // namespace game
