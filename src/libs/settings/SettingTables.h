#pragma once

#include "libs/settings/Keys.h"
#include "libs/settings/SettingEntry.h"

#include <memory>

namespace NX::Settings {

/// What the tables know of a row class. `TypeOf` gives the rest.
struct RowClass {
    TypeFunction Type;
    std::span<const XmlSettingFileAttribute> Files {};  // in the order in which they are read
    uint8_t Priority = DefaultPriority;
    bool IsGrouped = false;  // several rows may share a key
    bool (*OnLoadFinished)(void* row) = nullptr;
    PackedKey (*Key)(const void* row) = nullptr;  // null where the rows are a plain list
    Text (*KeyText)(const void* row) = nullptr;
    bool (*Less)(const void* a, const void* b) = nullptr;               // where the rows are sorted by their keys
    void (*TimeInitialize)(void* row, const Text& timeZone) = nullptr;  // where the rows have times
};

/// Rows in table order: a view that stays readable over a reload. False when it stands for a group that does not exist.
template <class R>
class Rows {
public:
    using value_type = Row<R>;
    class iterator {
    public:
        using value_type = Row<R>;
        using difference_type = std::ptrdiff_t;
        iterator() = default;
        explicit iterator(const void* const* at) : _at(at) {}
        Row<R> operator*() const { return static_cast<const R*>(*_at); }
        iterator& operator++() {
            ++_at;
            return *this;
        }
        iterator operator++(int) { return iterator(_at++); }
        friend bool operator==(iterator, iterator) = default;
        friend difference_type operator-(iterator a, iterator b) { return a._at - b._at; }

    private:
        const void* const* _at = nullptr;
    };
    using const_iterator = iterator;

    Rows() = default;
    explicit Rows(std::span<const void* const> rows) : _first(rows.data()), _count(static_cast<uint32_t>(rows.size())) {}

    explicit operator bool() const noexcept { return _first; }
    uint32_t Count() const noexcept { return _count; }
    bool IsEmpty() const noexcept { return !_count; }
    Row<R> operator[](size_t index) const {
        if (index >= _count) ThrowIndexOutOfRange();
        return static_cast<const R*>(_first[index]);
    }
    Row<R> First() const { return (*this)[0]; }
    Row<R> Last() const { return (*this)[size_t {_count} - 1]; }
    iterator begin() const { return iterator(_first); }
    iterator end() const { return iterator(_first + _count); }
    size_t size() const noexcept { return _count; }
    operator Array<Row<R>>() const { return {begin(), end()}; }

private:
    const void* const* _first = nullptr;
    uint32_t _count = 0;
};

class TableRows;

/// What all tables share: a handle to the rows of one load. When the original is loaded anew, a copy keeps its rows. Rows and views taken
/// from a table live as long as the table.
class SettingTable {
public:
    /// The number of rows, also where they are grouped.
    uint32_t Count() const noexcept;
    bool IsEmpty() const noexcept { return !Count(); }
    /// Pointers to the rows, in table order.
    std::span<const void* const> Entries() const noexcept;

    /// Null before the first load.
    const std::shared_ptr<TableRows>& Stored() const noexcept { return _rows; }
    /// Puts the rows of a new load in place of the present ones, which stay readable.
    void Replace(std::shared_ptr<TableRows> rows);

protected:
    std::span<const void* const> Find(PackedKey key) const noexcept;
    uint32_t GroupCount() const noexcept;
    std::span<const void* const> GroupAt(uint32_t index) const noexcept;

private:
    std::shared_ptr<TableRows> _rows;
};

namespace Detail {

template <class R>
using IndexOf = std::remove_cvref_t<decltype(std::declval<const R&>().Index())>;
template <class R>
using GroupKeyOf = std::remove_cvref_t<decltype(std::declval<const R&>().GroupKey())>;

template <SettingEntry R>
constexpr RowClass DescribeRows() {
    RowClass row {.Type = &TypeOf<R>};
    if constexpr (requires { R::Files; }) {
        static_assert(std::ranges::is_sorted(R::Files, {}, &XmlSettingFileAttribute::FileName),
                      "Files are read in the order of their names.");
        static_assert(!R::Files[0].FileName.empty());
        row.Files = R::Files;
    }
    if constexpr (requires { R::SettingLoadPriority; }) row.Priority = R::SettingLoadPriority;
    row.OnLoadFinished = [](void* entry) -> bool { return static_cast<R*>(entry)->OnLoadFinished(); };
    if constexpr (requires(R entry, const Text& zone) { entry.TimeInitialize(zone); }) {
        row.TimeInitialize = [](void* entry, const Text& zone) { static_cast<R*>(entry)->TimeInitialize(zone); };
    }
    return row;
}

template <SettingEntry R>
    requires requires(const R row) { row.Index(); }
constexpr RowClass DescribeIndexedRows() {
    RowClass row = DescribeRows<R>();
    row.Key = [](const void* entry) { return PackKey(static_cast<const R*>(entry)->Index()); };
    row.KeyText = [](const void* entry) { return KeyText(static_cast<const R*>(entry)->Index()); };
    return row;
}

}  // namespace Detail

/// Rows with a key of their own, in the order of their files.
template <class R>
class SettingDictionary : public SettingTable {
public:
    using RowType = R;

    /// Null when there is no such row.
    template <class T = R>
    Row<R> Find(const Detail::IndexOf<T>& index) const {
        auto found = SettingTable::Find(PackKey(index));
        return found.empty() ? nullptr : static_cast<const R*>(found[0]);
    }
    template <class T = R>
    bool TryFind(const Detail::IndexOf<T>& index, Row<R>& setting) const {
        setting = Find(index);
        return static_cast<bool>(setting);
    }
    auto Indexes() const {
        Array<Detail::IndexOf<R>> keys;
        for (Row<R> row : *this) keys.Add(row->Index());
        return keys;
    }
    Rows<R> All() const { return Rows<R>(Entries()); }
    auto begin() const { return All().begin(); }
    auto end() const { return All().end(); }

    static const RowClass& Class() {
        static constexpr RowClass row = Detail::DescribeIndexedRows<R>();
        return row;
    }
};

/// Rows by a key that they share. The groups, and the rows in them, stand in the order of the file.
template <class R>
class SettingGroup : public SettingTable {
public:
    using RowType = R;

    /// False when there is no such group.
    template <class T = R>
    Rows<R> Find(const Detail::GroupKeyOf<T>& index) const {
        return Rows<R>(SettingTable::Find(PackKey(index)));
    }
    template <class T = R>
    bool TryFindGroup(const Detail::GroupKeyOf<T>& index, Rows<R>& settings) const {
        settings = Find(index);
        return static_cast<bool>(settings);
    }
    auto GroupIndexes() const {
        Array<Detail::GroupKeyOf<R>> keys;
        for (const auto& [key, rows] : GetGroups()) keys.Add(key);
        return keys;
    }
    auto GetGroups() const {
        Array<std::pair<Detail::GroupKeyOf<R>, Rows<R>>> groups;
        for (uint32_t i = 0; i < GroupCount(); ++i) {
            Rows<R> rows(GroupAt(i));
            groups.Add({rows[0]->GroupKey(), rows});
        }
        return groups;
    }
    Rows<R> All() const { return Rows<R>(Entries()); }
    auto begin() const { return All().begin(); }
    auto end() const { return All().end(); }

    static const RowClass& Class() {
        static constexpr RowClass row = [] {
            RowClass grouped = Detail::DescribeRows<R>();
            grouped.IsGrouped = true;
            grouped.Key = [](const void* entry) { return PackKey(static_cast<const R*>(entry)->GroupKey()); };
            grouped.KeyText = [](const void* entry) { return KeyText(static_cast<const R*>(entry)->GroupKey()); };
            return grouped;
        }();
        return row;
    }
};

/// Rows without a key, by their place in the files.
template <class R>
class SettingList : public SettingTable {
public:
    Row<R> operator[](size_t index) const { return All()[index]; }
    Rows<R> All() const { return Rows<R>(Entries()); }
    auto begin() const { return All().begin(); }
    auto end() const { return All().end(); }

    static const RowClass& Class() {
        static constexpr RowClass row = Detail::DescribeRows<R>();
        return row;
    }
};

/// Rows with a key of their own, in the order of the keys.
template <class R>
class SortedSettingList : public SettingDictionary<R> {
public:
    Row<R> operator[](size_t index) const { return this->All()[index]; }

    static const RowClass& Class() {
        static constexpr RowClass row = [] {
            RowClass sorted = Detail::DescribeIndexedRows<R>();
            sorted.Less = [](const void* a, const void* b) {
                return static_cast<const R*>(a)->Index() < static_cast<const R*>(b)->Index();
            };
            return sorted;
        }();
        return row;
    }
};

}  // namespace NX::Settings
