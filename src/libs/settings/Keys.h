#pragma once

#include "libs/utilities/Format.h"
#include "libs/utilities/Values.h"

namespace NX::Settings {

/// Any key of a table as one number: keys are equal exactly when their numbers are.
using PackedKey = unsigned __int128;

// A key is a number, an enumeration, or a plain struct of two or three of them.
namespace Detail {

template <class K>
concept SimpleKey = std::integral<K> || std::is_enum_v<K>;

/// Calls `run` with the parts of a key.
template <class K, class F>
constexpr auto WithParts(K& key, F run) {
    if constexpr (SimpleKey<std::remove_const_t<K>>) {
        return run(key);
    } else if constexpr (requires { K {{}, {}, {}}; }) {
        auto& [a, b, c] = key;
        return run(a, b, c);
    } else {
        auto& [a, b] = key;
        return run(a, b);
    }
}

}  // namespace Detail

template <class K>
constexpr PackedKey PackKey(const K& key) {
    return Detail::WithParts(key, []<class... P>(const P&... parts) {
        static_assert((sizeof(P) + ...) <= sizeof(PackedKey));
        PackedKey packed = 0;
        auto append = [&]<class Part>(Part part) {
            constexpr PackedKey kMask = (PackedKey(1) << (8 * sizeof(Part))) - 1;
            packed = packed << (8 * sizeof(Part)) | (static_cast<PackedKey>(part) & kMask);
        };
        (append(parts), ...);
        return packed;
    });
}

/// "3", or "(3, 10)" for a key of several parts.
template <class K>
Text KeyText(const K& key) {
    return Detail::WithParts(key, []<class... P>(const P&... parts) {
        if constexpr (sizeof...(P) == 1) return Format("{0}", parts...);
        if constexpr (sizeof...(P) == 2) return Format("({0}, {1})", parts...);
        if constexpr (sizeof...(P) == 3) return Format("({0}, {1}, {2})", parts...);
    });
}

/// Reads what `KeyText` writes. A part that is missing or no number is 0.
template <class K>
K ParseKey(std::string_view text) {
    constexpr std::string_view kAround = " ()";
    text.remove_prefix(std::min(text.find_first_not_of(kAround), text.size()));
    text = text.substr(0, text.find_last_not_of(kAround) + 1);
    K key {};
    Detail::WithParts(key, [&]<class... P>(P&... parts) {
        auto read = [&]<class Part>(Part& part) {
            std::string_view piece = text.substr(0, text.find(','));
            text.remove_prefix(std::min(text.size(), piece.size() + 1));
            if (Part value; TryParse(piece, value)) part = value;
        };
        (read(parts), ...);
    });
    return key;
}

}  // namespace NX::Settings
