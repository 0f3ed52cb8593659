#pragma once

#include "libs/settings/SettingTables.h"

#include <vector>

namespace NX::Settings {

/// The rows of one load of a table, with an index by their keys. A loader makes rows one by one with `Make`, fills them in place, and then
/// adds them to the table with `AddRange`.
class TableRows {
public:
    explicit TableRows(const RowClass& row) : _class(row) {}
    TableRows(const TableRows&) = delete;
    TableRows& operator=(const TableRows&) = delete;
    ~TableRows();

    const RowClass& Class() const noexcept { return _class; }

    /// Makes room for rows that lie side by side.
    void Reserve(size_t count);
    /// A new row with its construction defaults.
    void* Make();
    /// Memory for rows that several threads make and fill. They count as made from now on, so each has to be constructed.
    char* MakeRoom(uint32_t count);
    /// Destroys the row made last.
    void Unmake() noexcept;
    /// Keeps the rows made since the last `AddRange` out of the table.
    void Forget() noexcept { _made.clear(); }
    /// Adds the rows made since the last call, without those that their load check drops. Throws for a repeated key, and for a group that
    /// an earlier call has begun.
    void AddRange();
    /// Keeps `source`, which the rows' texts point into, as long as the rows.
    void Keep(std::shared_ptr<const void> source) { _sources.push_back(std::move(source)); }

    std::span<const void* const> All() const noexcept { return _rows; }
    std::span<const void* const> Find(PackedKey key) const noexcept;
    uint32_t GroupCount() const noexcept { return static_cast<uint32_t>(_groups.size()); }
    std::span<const void* const> GroupAt(uint32_t index) const noexcept {
        return std::span(_rows).subspan(_groups[index].First, _groups[index].Count);
    }

private:
    friend class SettingTable;
    struct Block {
        char* Memory;
        uint32_t Count, Capacity;
    };
    struct Group {
        PackedKey Key;
        uint32_t First, Count;  // its place in `_rows`
    };

    const RowClass& _class;
    std::shared_ptr<TableRows> _retired;  // the rows of the load before, which may still be held
    std::vector<std::shared_ptr<const void>> _sources;
    std::vector<Block> _blocks;
    std::vector<void*> _made;
    std::vector<const void*> _rows;
    std::vector<Group> _groups;    // a row with a key of its own is a group of one
    std::vector<uint32_t> _slots;  // hash table of group numbers, counted from 1; 0 where free

    bool Check(void* row) const;
    /// The key's slot, or the free one where it belongs.
    uint32_t* Slot(PackedKey key);
    void ReserveIndex(size_t groups);
    [[noreturn]] void ThrowRepeated(const void* row) const;
    void AddIndexed(std::span<void* const> rows);
    void AddGrouped(std::span<void* const> rows);
    void Sort();
};

}  // namespace NX::Settings
