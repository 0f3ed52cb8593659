#include "libs/utilities/Format.h"

#include "libs/utilities/Errors.h"
#include "libs/utilities/Utf8.h"

#include <charconv>

namespace NX {

namespace {

/// A number by its decimal digits: 0.`Digits` times ten to the power of `Point`.
struct Figures {
    bool Negative = false;
    std::string Digits;
    int Point = 0;

    /// Reads a number like "-12.5" or "1.25e-07".
    explicit Figures(std::string_view text) {
        Negative = text.starts_with('-');
        if (Negative) text.remove_prefix(1);
        size_t exponent = std::min(text.find('e'), text.size());
        if (exponent < text.size()) Point = std::atoi(std::string(text.substr(exponent + 1)).c_str());
        text = text.substr(0, exponent);
        size_t whole = std::min(text.find('.'), text.size());
        Digits.append(text.substr(0, whole)).append(text.substr(std::min(whole + 1, text.size())));
        Point += static_cast<int>(whole);
        size_t zeros = std::min(Digits.find_first_not_of('0'), Digits.size());
        Digits.erase(0, zeros);
        Point = Digits.empty() ? 0 : Point - static_cast<int>(zeros);
    }

    void ToPercent() { Point += Digits.empty() ? 0 : 2; }
    /// Keeps so many digits behind the point; halves are rounded away from zero.
    void Round(int places) {
        int kept = Point + places;
        if (kept >= static_cast<int>(Digits.size())) return;
        bool up = kept >= 0 && Digits[static_cast<size_t>(kept)] >= '5';
        Digits.resize(static_cast<size_t>(std::max(kept, 0)));
        if (!up) return;
        while (!Digits.empty() && Digits.back() == '9') Digits.pop_back();
        if (Digits.empty()) {
            Digits = "1";
            ++Point;
        } else {
            ++Digits.back();
        }
    }
    /// The digit at a place: 0 for the ones, 1 for the tens, -1 for the tenths.
    char At(int place) const {
        int index = Point - 1 - place;
        return index >= 0 && index < static_cast<int>(Digits.size()) ? Digits[static_cast<size_t>(index)] : '0';
    }
    bool IsZero() const { return Digits.find_first_not_of('0') == std::string::npos; }

    /// With at least `least` digits before the point and exactly `places` behind it.
    std::string Fixed(int least, int places, bool grouped = false) const {
        std::string text;
        for (int place = std::max(Point, least) - 1; place >= 0; --place) {
            text += At(place);
            if (grouped && place && place % 3 == 0) text += ',';
        }
        if (places > 0) text += '.';
        for (int place = 1; place <= places; ++place) text += At(-place);
        return text;
    }
};

constexpr int kMaxDigits = 99;
// Formats come from servers too, and a short one could ask for gigabytes. A placeholder with a larger width is written out as it is.
constexpr int kMaxWidth = 4000;

/// A pattern of 0 (a digit), # (a digit if there is one), one point, grouping commas and % among other characters.
/// `number` stays rounded, which tells the caller whether it shows as 0.
Text ByPattern(Figures& number, std::string_view pattern) {
    size_t from = pattern.find_first_of("0#.");
    if (from == std::string_view::npos) return Text(pattern);
    size_t to = pattern.find_last_of("0#.") + 1;
    int least = 0, places = 0, leastPlaces = 0;
    bool point = false, grouped = false;
    for (char c : pattern.substr(from, to - from)) {
        point |= c == '.';
        grouped |= c == ',';
        if (c != '0' && c != '#') continue;
        if (!point) {
            if (c == '0' || least) ++least;
        } else {
            ++places;
            if (c == '0') leastPlaces = places;
        }
    }
    if (pattern.find('%') != std::string_view::npos) number.ToPercent();
    number.Round(places);
    while (places > leastPlaces && number.At(-places) == '0') --places;
    std::string text = number.Negative && !number.IsZero() ? "-" : "";
    text.append(pattern.substr(0, from)).append(number.Fixed(least, places, grouped)).append(pattern.substr(to));
    return Text(text);
}

/// Up to three patterns, separated by ";". The second is for negative numbers and brings its own sign, the third for what rounds to zero.
Text BySections(Figures number, std::string_view format) {
    const Array<Text> sections = Text(format).Split(";");
    auto has = [&](size_t section) { return section < sections.Count() && !sections[section].IsEmpty(); };
    const bool takesSecond = number.Negative && has(1);
    if (takesSecond) number.Negative = false;
    Text text = ByPattern(number, sections[takesSecond ? 1 : 0]);
    if (!number.IsZero() || sections.Count() == 1) return text;
    Figures zero("0");
    return ByPattern(zero, sections[has(2) ? 2 : 0]);
}

/// The shortest text that reads as the same number, with an exponent when the number is very large or small.
Text General(const Figures& number, int digits) {
    std::string text = number.Negative ? "-" : "";
    std::string_view figures = number.Digits;
    figures = figures.substr(0, figures.find_last_not_of('0') + 1);
    int exponent = number.Point - 1;
    if (figures.empty()) return "0";
    if (exponent >= digits || exponent < -4) {
        text += figures[0];
        if (figures.size() > 1) text.append(".").append(figures.substr(1));
        text.append(exponent < 0 ? "E-" : "E+").append(std::abs(exponent) < 10 ? "0" : "").append(std::to_string(std::abs(exponent)));
    } else {
        text += number.Fixed(1, std::max(0, static_cast<int>(figures.size()) - number.Point));
    }
    return Text(text);
}

template <class F>
Text PlainFloat(F value) {
    if (value != value) return "NaN";
    if (std::abs(value) > std::numeric_limits<F>::max()) return value < 0 ? "-Infinity" : "Infinity";
    char buffer[32];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::scientific).ptr;
    return Text(std::string_view(buffer, static_cast<size_t>(end - buffer)));
}

/// `plain` is the number as "-12.5" or "1.25e-07"; with more than `general` digits before the point, the ordinary text has an exponent.
Text FormatNumber(const Text& plain, std::string_view format, int general) {
    if (plain.EndsWith("N") || plain.EndsWith("y")) return plain;  // "NaN" or "Infinity"
    Figures number(plain);
    char kind = format.empty() ? 'G' : static_cast<char>(format[0] & ~0x20);
    int digits = -1;
    if (format.size() > 1) {
        auto [end, error] = std::from_chars(format.data() + 1, format.data() + format.size(), digits);
        if (error != std::errc() || end != format.data() + format.size() || digits < 0 || digits > kMaxDigits) kind = 0;
    }
    if (std::string_view("DFGNPR").find(kind) == std::string_view::npos || !kind) {
        if (!format.empty() && format.find_first_of("0#") == std::string_view::npos)
            throw FormatError("Unknown number format: " + Text(format));
        return BySections(std::move(number), format);
    }
    if (kind == 'G' || kind == 'R') {
        if (digits > 0) number.Round(digits - number.Point);
        return General(number, digits > 0 ? digits : general);
    }
    if (kind == 'P') number.ToPercent();
    int places = kind == 'D' ? 0 : digits < 0 ? 2 : digits;
    number.Round(places);
    std::string text = number.Negative && !number.IsZero() ? "-" : "";
    text += number.Fixed(kind == 'D' ? std::max(digits, 1) : 1, places, kind == 'N' || kind == 'P');
    if (kind == 'P') text += '%';
    return Text(text);
}

Text Hexadecimal(uint64_t bits, uint8_t bytes, std::string_view format) {
    if (bytes < 8) bits &= (uint64_t {1} << bytes * 8) - 1;
    size_t digits = 0;
    std::from_chars(format.data() + 1, format.data() + format.size(), digits);
    char buffer[16];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, bits, 16).ptr;
    std::string text(std::min<size_t>(digits, kMaxDigits), '0');
    size_t size = static_cast<size_t>(end - buffer);
    text.resize(text.size() > size ? text.size() - size : 0);
    text.append(buffer, size);
    return format[0] == 'X' ? Text(text).ToUpper() : Text(text);
}

template <class... F>
struct Overloaded : F... {
    using F::operator()...;
};
template <class... F>
Overloaded(F...) -> Overloaded<F...>;

}  // namespace

FormatArg::FormatArg(std::nullptr_t) {}
FormatArg::FormatArg(bool value) : _value(value) {}
FormatArg::FormatArg(float value) : _value(value) {}
FormatArg::FormatArg(double value) : _value(value) {}
FormatArg::FormatArg(const Decimal& value) : _value(value) {}
FormatArg::FormatArg(const DateTime& value) : _value(value) {}
FormatArg::FormatArg(const TimeSpan& value) : _value(value) {}
FormatArg::FormatArg(const Guid& value) : _value(value) {}
FormatArg::FormatArg(Number value) : _value(value) {}
FormatArg::FormatArg(Member value) : _value(value) {}
FormatArg::FormatArg(std::in_place_t, Text value) : _value(std::move(value)) {}
FormatArg::FormatArg(const FormatArg& other) = default;
FormatArg& FormatArg::operator=(const FormatArg& other) = default;
FormatArg::~FormatArg() = default;

Text FormatArg::ToText(std::string_view format) const {
    auto dated = [&](const auto& value) { return format.empty() ? value.ToText() : value.ToText(format); };
    auto integer = [&](const Number& value) {
        if (format.starts_with('X') || format.starts_with('x')) return Hexadecimal(value.Bits, value.Bytes, format);
        Text plain(value.IsSigned ? std::to_string(static_cast<int64_t>(value.Bits)) : std::to_string(value.Bits));
        return format.empty() ? plain : FormatNumber(plain, format, 20);
    };
    auto member = [&](const Member& value) {
        if (format.empty() || format == "G" || format == "g") return MemberName(*value.Type, value.Value);
        return FormatArg(value.Value).ToText(format);
    };
    const Overloaded write {
        [](std::monostate) { return Text(""); },
        [](bool value) { return Text(value ? "True" : "False"); },
        [](const Text& value) { return value; },
        [](const Guid& value) { return value.ToText(); },
        [&](float value) { return FormatNumber(PlainFloat(value), format, 7); },
        [&](double value) { return FormatNumber(PlainFloat(value), format, 15); },
        [&](const Decimal& value) { return format.empty() ? value.ToText() : FormatNumber(value.ToText(), format, 29); },
        [&](const DateTime& value) { return dated(value); },
        [&](const TimeSpan& value) { return dated(value); },
        integer,
        member,
    };
    return std::visit(write, _value);
}

Text FormatList(std::string_view format, std::span<const FormatArg> args) {
    std::string result;
    size_t at = 0;
    auto fail = [&] { throw FormatError("Input string was not in a correct format: " + Text(format)); };
    auto take = [&](char c) {
        if (at >= format.size() || format[at] != c) return false;
        ++at;
        return true;
    };
    auto takeNumber = [&] {
        int value = 0;
        auto [end, error] = std::from_chars(format.data() + at, format.data() + format.size(), value);
        if (error != std::errc() || std::abs(value) > 1'000'000) fail();
        at = static_cast<size_t>(end - format.data());
        return value;
    };
    while (at < format.size()) {
        const size_t start = at;
        const char c = format[at];
        ++at;
        if ((c != '{' && c != '}') || take(c)) {
            result += c;
            continue;
        }
        if (c == '}') fail();
        const int index = takeNumber();
        if (index < 0 || static_cast<size_t>(index) >= args.size()) fail();
        const int width = take(',') ? takeNumber() : 0;
        std::string_view how;
        if (take(':')) {
            how = format.substr(at, format.find('}', at) - at);
            at += how.size();
        }
        if (!take('}')) fail();
        if (std::abs(width) > kMaxWidth) {
            result += format.substr(start, at - start);
            continue;
        }
        Text text = args[static_cast<size_t>(index)].ToText(how);
        size_t length = Utf8::Count(text);
        size_t padding = static_cast<size_t>(std::abs(width)) > length ? static_cast<size_t>(std::abs(width)) - length : 0;
        if (width > 0) result.append(padding, ' ');
        result += text.View();
        if (width < 0) result.append(padding, ' ');
    }
    return Text(result);
}

}  // namespace NX
