/*
 * Builds the bytes behind `Text` and counts who shares them. An owned text is one heap block, a
 * reference count followed by the bytes, and `_data` points past the count. Copies go through
 * `Retain` and destructors through `Release`, but only while `_shared` is set, since literals and
 * borrowed bytes have no count in front. The editing methods leave their source alone and return a
 * new text.
 */
#include "libs/utilities/Text.h"

#include "libs/utilities/Array.h"
#include "libs/utilities/Errors.h"

#include <algorithm>
#include <atomic>
#include <cstring>
#include <limits>
#include <new>
#include <ostream>

namespace NX {

namespace {

using Count = std::atomic<uint32_t>;
constexpr size_t kHeader = sizeof(Count);

Count& CountOf(const char* data) {
    return *reinterpret_cast<Count*>(const_cast<char*>(data) - kHeader);
}

template <class F>
Text MapBytes(std::string_view source, F map) {
    std::string result(source);
    std::ranges::transform(result, result.begin(), map);
    return Text(result);
}

}  // namespace

char* Text::Allocate(size_t size) {
    // `_size` has 32 bits, so a longer text would be cut silently.
    if (size > std::numeric_limits<uint32_t>::max()) throw OverflowError("A text cannot be longer than 4 GiB.");
    char* block = static_cast<char*>(::operator new(kHeader + size));
    new (block) Count(1);
    return block + kHeader;
}

// Empty input gives a text that is empty but not null, and allocates nothing.
Text::Text(std::string_view bytes) : _data(""), _size(static_cast<uint32_t>(bytes.size())) {
    if (bytes.empty()) return;
    char* data = Allocate(bytes.size());
    std::memcpy(data, bytes.data(), bytes.size());
    _data = data;
    _shared = true;
}

void Text::Retain() const noexcept {
    CountOf(_data).fetch_add(1, std::memory_order_relaxed);
}

void Text::Release() noexcept {
    // The last owner must see all other threads' use of the bytes as finished before it frees the
    // block, which starts `kHeader` bytes before `_data`.
    if (CountOf(_data).fetch_sub(1, std::memory_order_acq_rel) == 1) ::operator delete(const_cast<char*>(_data) - kHeader);
}

Text Text::Join(std::string_view a, std::string_view b) {
    if (a.empty()) return Text(b);
    char* data = Allocate(a.size() + b.size());
    std::memcpy(data, a.data(), a.size());
    if (!b.empty()) std::memcpy(data + a.size(), b.data(), b.size());
    Text text;
    text._data = data;
    text._size = static_cast<uint32_t>(a.size() + b.size());
    text._shared = true;
    return text;
}

Array<Text> Text::Split(std::string_view separator, bool dropEmpty) const {
    Array<Text> pieces;
    pieces.Clear();
    std::string_view rest = View();
    for (;;) {
        // An empty separator would match everywhere without advancing, so the whole text becomes
        // one piece.
        size_t end = separator.empty() ? std::string_view::npos : rest.find(separator);
        std::string_view piece = rest.substr(0, end);
        if (!dropEmpty || !piece.empty()) pieces.Add(Text(piece));
        if (end == std::string_view::npos) return pieces;
        rest.remove_prefix(end + separator.size());
    }
}

Text Text::Replace(std::string_view from, std::string_view to) const {
    // Returning `*this` shares the bytes and keeps a null text null.
    if (from.empty() || !Contains(from)) return *this;
    std::string result;
    std::string_view rest = View();
    while (true) {
        const size_t at = rest.find(from);
        if (at == std::string_view::npos) return Text(result.append(rest));
        // Inserted text is not searched again: replacing "a" by "ab" in "aa" gives "abab".
        result.append(rest.substr(0, at)).append(to);
        rest.remove_prefix(at + from.size());
    }
}

Text Text::Trim() const {
    constexpr std::string_view kWhite = " \t\r\n\v\f";
    std::string_view view = View();
    size_t from = view.find_first_not_of(kWhite);
    // Blank text becomes empty, while null stays null.
    if (from == std::string_view::npos) return IsNull() ? Text() : Text("");
    return Text(view.substr(from, view.find_last_not_of(kWhite) - from + 1));
}

Text Text::ToLower() const {
    return MapBytes(View(), [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
}

Text Text::ToUpper() const {
    return MapBytes(View(), [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; });
}

std::ostream& operator<<(std::ostream& out, const Text& text) {
    return out << text.View();
}

}  // namespace NX
