#pragma once

#include "libs/utilities/Format.h"
#include "libs/utilities/Values.h"

namespace NX::Settings {

/// Reads attributes that hold a list or a time as one text.
struct XmlAttributeValueParser {
    /// Empty pieces give no item. `convert` makes an item of a piece.
    template <class T, class F>
    static Array<T> ParseArray(const Text& value, F convert, char separator) {
        Array<T> items(0u);
        if (value.IsEmpty()) return items;
        for (const Text& piece : value.Split({&separator, 1}, true)) items.Add(convert(piece));
        return items;
    }
    static Array<uint32_t> GetUIntArray(const Text& value, char separator) {
        return ParseArray<uint32_t>(value, Number<uint32_t>, separator);
    }
    static Array<int32_t> GetIntArray(const Text& value, char separator) { return ParseArray<int32_t>(value, Number<int32_t>, separator); }
    static Array<float> GetFloatArray(const Text& value, char separator) { return ParseArray<float>(value, Number<float>, separator); }

    /// The zero time for an empty text.
    static DateTime GetDateTime(const Text& value, std::string_view format) {
        DateTime time;
        if (!value.IsEmpty() && !DateTime::TryParseExact(value.Trim(), format, time)) {
            throw FormatError(Format("DateTime format '{0}' with '{1}'", format, value));
        }
        return time;
    }

private:
    template <class T>
    static T Number(const Text& text) {
        T number;
        if (!TryParse(text, number)) throw FormatError(Format("'{0}' is not a number that fits.", text));
        return number;
    }
};

}  // namespace NX::Settings
