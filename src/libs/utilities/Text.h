#pragma once

#include <compare>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <iosfwd>
#include <string>
#include <string_view>
#include <type_traits>

namespace NX {

template <class T>
class Array;

/// Immutable UTF-8 text that can be null. A null text reads as empty; only `IsNull` tells them apart, because messages do.
/// Copies share their bytes, and a text made from a literal owns none. The bytes need not end in a zero: where a C function
/// wants that, pass `std::string(text).c_str()`.
class Text {
public:
    constexpr Text() noexcept = default;
    constexpr Text(std::nullptr_t) noexcept {}

    template <size_t N>
    consteval Text(const char (&literal)[N]) noexcept : _data(literal), _size(N - 1) {}

    Text(std::string_view bytes);
    Text(const std::string& bytes) : Text(std::string_view(bytes)) {}

    template <class P>
        requires std::is_pointer_v<std::remove_cvref_t<P>> && std::convertible_to<P, const char*>
    Text(P&& bytes) : Text(bytes ? std::string_view(bytes) : std::string_view()) {}

    constexpr Text(const Text& other) noexcept : _data(other._data), _size(other._size), _shared(other._shared) {
        if (_shared) Retain();
    }
    constexpr Text(Text&& other) noexcept : _data(other._data), _size(other._size), _shared(other._shared) { other.Forget(); }
    constexpr Text& operator=(Text other) noexcept {
        std::swap(_data, other._data);
        std::swap(_size, other._size);
        std::swap(_shared, other._shared);
        return *this;
    }
    constexpr ~Text() {
        if (_shared) Release();
    }

    /// A text over bytes that outlive it, like those of a loaded table file. Copies nothing.
    static constexpr Text Borrow(std::string_view bytes) noexcept {
        Text text;
        text._data = bytes.data() ? bytes.data() : "";
        text._size = static_cast<uint32_t>(bytes.size());
        return text;
    }

    constexpr bool IsNull() const noexcept { return !_data; }
    constexpr bool IsEmpty() const noexcept { return !_size; }
    /// Length in bytes.
    constexpr uint32_t Length() const noexcept { return _size; }
    constexpr std::string_view View() const noexcept [[clang::lifetimebound]] { return {_data ? _data : "", _size}; }
    constexpr operator std::string_view() const noexcept [[clang::lifetimebound]] { return View(); }
    explicit operator std::string() const { return std::string(View()); }

    constexpr bool Contains(std::string_view part) const noexcept { return View().find(part) != std::string_view::npos; }
    constexpr bool StartsWith(std::string_view part) const noexcept { return View().starts_with(part); }
    constexpr bool EndsWith(std::string_view part) const noexcept { return View().ends_with(part); }

    /// The pieces between the separators, empty ones included unless `dropEmpty`. An empty text gives one empty piece.
    Array<Text> Split(std::string_view separator, bool dropEmpty = false) const;
    Text Replace(std::string_view from, std::string_view to) const;
    /// Without white space at both ends.
    Text Trim() const;
    /// Only ASCII letters change.
    Text ToLower() const;
    Text ToUpper() const;

    template <class T>
        requires std::convertible_to<const T&, std::string_view>
    friend Text operator+(const Text& a, const T& b) {
        return Join(a, b);
    }
    template <class T>
        requires std::convertible_to<const T&, std::string_view> && (!std::same_as<T, Text>)
    friend Text operator+(const T& a, const Text& b) {
        return Join(a, b);
    }
    Text& operator+=(std::string_view more) { return *this = Join(*this, more); }

    template <class T>
        requires std::convertible_to<const T&, std::string_view>
    friend constexpr bool operator==(const Text& a, const T& b) noexcept {
        return a.View() == std::string_view(b);
    }
    friend constexpr bool operator==(const Text& a, std::nullptr_t) noexcept { return a.IsNull(); }
    /// Compares byte by byte.
    friend constexpr std::strong_ordering operator<=>(const Text& a, const Text& b) noexcept { return a.View() <=> b.View(); }
    friend std::ostream& operator<<(std::ostream& out, const Text& text);

private:
    const char* _data = nullptr;
    uint32_t _size = 0;
    bool _shared = false;  // the bytes lie behind a reference count

    static Text Join(std::string_view a, std::string_view b);
    constexpr void Forget() noexcept {
        _data = nullptr;
        _size = 0;
        _shared = false;
    }
    void Retain() const noexcept;
    void Release() noexcept;
    static char* Allocate(size_t size);
};

/// Lets maps with `Text` keys be searched by any kind of string.
struct TextHash {
    using is_transparent = void;
    size_t operator()(std::string_view text) const noexcept { return std::hash<std::string_view>()(text); }
};

}  // namespace NX

template <>
struct std::hash<NX::Text> : NX::TextHash {};
