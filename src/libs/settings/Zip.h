#pragma once

#include "libs/utilities/Format.h"
#include "libs/utilities/Values.h"

namespace NX::Settings {

/// Table data that cannot be used. Its message is for the person who wrote the table, so a failed load shows it unchanged. `what()` also
/// has the place and the fault in English.
class TableError : public Error {
public:
    explicit TableError(Text message, Text english = {})
        : Error(message), _english(std::move(english)), _whole(_english.IsEmpty() ? message : Format("{0} ({1})", message, _english)) {}

    const Text& English() const noexcept { return _english; }
    const char* what() const noexcept override { return _whole.c_str(); }

private:
    Text _english;
    std::string _whole;
};

/// Throws `TableError` with the formatted message unless all columns have the same length.
struct SameLength {
    std::string_view Message;
    FormatArg First, Second;

    uint32_t Count(std::initializer_list<uint32_t> lengths) const {
        const auto differs = std::ranges::adjacent_find(lengths, std::not_equal_to());
        if (differs != lengths.end())
            throw TableError(Format(Message, First, Second), Format("columns of {0} and {1} entries", differs[0], differs[1]));
        return *lengths.begin();
    }
};

/// Reads as many entries as the shortest column has.
struct Shortest {
    static uint32_t Count(std::initializer_list<uint32_t> lengths) { return std::ranges::min(lengths); }
};

/// Reads exactly so many entries. A column with fewer is an error.
struct Slots {
    uint32_t Number;

    uint32_t Count(std::initializer_list<uint32_t> lengths) const {
        if (std::ranges::min(lengths) < Number) ThrowIndexOutOfRange();
        return Number;
    }
};

/// Which entries are left out: none, those whose first value is 0, those with any value 0.
enum class Zeros : uint8_t { Keep, SkipFirst, SkipAny };

/// Returns the column. Throws `ArgumentNull` when the table leaves it out.
template <class T>
const Array<T>& Given(const Array<T>& column) {
    if (column.IsNull()) throw ArgumentNull("column");
    return column;
}

namespace Detail {

template <class T>
struct ZipItem {
    template <class... V>
    static T Make(const V&... values) {
        return T {values...};
    }
};
template <class T>
struct ZipItem<Ref<T>> {
    template <class... V>
    static Ref<T> Make(const V&... values) {
        return New<T>(T {{}, values...});  // the first is the record's base
    }
};

}  // namespace Detail

/// Turns parallel columns into records: `Items = Zip<AwardItem>(SameLength {"...", Id}, Zeros::SkipFirst, ItemIds, ItemAmounts);`
template <class T, class Length, class First, class... Rest>
Array<T> Zip(const Length& length, Zeros zeros, const Array<First>& first, const Array<Rest>&... rest) {
    uint32_t count = length.Count({first.Count(), rest.Count()...});
    Array<T> items;
    items.Clear();
    items.Reserve(count);
    for (uint32_t i = 0; i < count; ++i) {
        if (zeros != Zeros::Keep && first[i] == First()) continue;
        if (zeros == Zeros::SkipAny && (... || (rest[i] == Rest()))) continue;
        items.Add(Detail::ZipItem<T>::Make(first[i], rest[i]...));
    }
    return items;
}

}  // namespace NX::Settings
