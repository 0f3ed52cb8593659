#pragma once

#include "libs/utilities/DateTime.h"
#include "libs/utilities/Decimal.h"
#include "libs/utilities/Guid.h"
#include "libs/utilities/Types.h"

#include <variant>

namespace NX {

/// One argument of `Format`: any number, text, date, identifier or enumeration value.
class FormatArg {
public:
    // Defined in the source, since code that touches the variant is slow to compile and nearly every file formats something.
    FormatArg(std::nullptr_t = nullptr);
    FormatArg(bool value);
    FormatArg(float value);
    FormatArg(double value);
    FormatArg(const Decimal& value);
    FormatArg(const DateTime& value);
    FormatArg(const TimeSpan& value);
    FormatArg(const Guid& value);
    FormatArg(const FormatArg& other);
    FormatArg& operator=(const FormatArg& other);
    ~FormatArg();

    FormatArg(char value) : FormatArg(std::string_view(&value, 1)) {}
    template <std::integral I>
    FormatArg(I value)
        : FormatArg(
              Number {std::is_signed_v<I> ? static_cast<uint64_t>(static_cast<int64_t>(value)) : value, std::is_signed_v<I>, sizeof(I)}) {}
    template <class E>
        requires std::is_enum_v<E>
    FormatArg(E value) : FormatArg(Member {&TypeOf<E>(), static_cast<int64_t>(value)}) {}
    FormatArg(const char* value) : FormatArg(std::in_place, Text(value)) {}
    template <class T>
        requires std::convertible_to<T, Text> && (!std::same_as<std::remove_cvref_t<T>, std::nullptr_t>)
    FormatArg(T&& value) : FormatArg(std::in_place, Text(std::forward<T>(value))) {}
    template <size_t N>
    FormatArg(const char (&literal)[N]) : FormatArg(std::string_view(literal, N - 1)) {}

    /// The value as `{n:format}` writes it; an empty format gives the ordinary text. Without a value the text is empty.
    Text ToText(std::string_view format = {}) const;

private:
    struct Number {
        uint64_t Bits;
        bool IsSigned;
        uint8_t Bytes;  // size of the integer's type: X shows all its bits for a negative number
    };
    struct Member {
        const TypeInfo* Type;
        int64_t Value;
    };
    std::variant<std::monostate, bool, Number, float, double, Text, Decimal, DateTime, TimeSpan, Guid, Member> _value;

    explicit FormatArg(Number value);
    explicit FormatArg(Member value);
    FormatArg(std::in_place_t, Text value);
};

/// Composite formatting: `{n}`, `{n,width}` (a negative width aligns left) and `{n:format}` stand for the arguments, doubled braces for
/// single ones. Formats: D F G N P R X with a number of digits, and patterns like "0.00", "#,##0" and "+#;-#;0"; always with the invariant
/// culture's signs. A bad placeholder or one without its argument throws `FormatError`.
/// A text that came from outside is an argument, never the format.
Text FormatList(std::string_view format, std::span<const FormatArg> args);

template <class... A>
Text Format(std::string_view format, const A&... args) {
    if constexpr (sizeof...(A) == 0) {
        return FormatList(format, {});
    } else {
        const FormatArg list[] {FormatArg(args)...};
        return FormatList(format, list);
    }
}

}  // namespace NX
