#pragma once

#include "settings/Prelude.h"

// Searches through a table, one of its groups or any list of rows. For frequent questions, build an index: GroupIndex.h.

namespace game {

/// All rows that fit, in their order.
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

/// The rows with these ids, in the order of the ids. Skips ids that the table lacks.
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
