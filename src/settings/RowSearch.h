#pragma once

#include "settings/Prelude.h"

// Searches through a table, a group of it or any list of rows. What is asked often has an index instead: GroupIndex.h.

namespace game {

/// Those that fit, in their order.
template <class Table>
auto RowsWhere(const Table& table, auto fits) {
    Array<std::remove_cvref_t<decltype(*table.begin())>> rows = Empty;
    for (auto row : table) {
        if (fits(row)) rows.Add(row);
    }
    return rows;
}

/// Null when none fits.
template <class Table>
auto FirstRowWhere(const Table& table, auto fits) -> std::remove_cvref_t<decltype(*table.begin())> {
    for (auto row : table) {
        if (fits(row)) return row;
    }
    return nullptr;
}

/// In the order of the ids, without those that the table lacks.
template <class Table>
auto RowsNamed(const Table& table, const Array<uint32_t>& ids) {
    Array<Row<typename Table::RowType>> rows = Empty;
    for (uint32_t id : ids) {
        if (auto row = table.Find(id)) rows.Add(row);
    }
    return rows;
}

template <class R>
Array<Row<R>> SortedById(Array<Row<R>> rows) {
    std::ranges::sort(rows, {}, [](Row<R> row) { return row->Id; });
    return rows;
}

}  // namespace game
