#pragma once

#include "libs/utilities/Row.h"

#include <variant>

namespace NX {

/// A row of any table, which still tells its kind: `if (auto item = row.As<ItemSetting>()) ...`.
class AnyRow {
public:
    constexpr AnyRow() noexcept = default;
    constexpr AnyRow(std::nullptr_t) noexcept {}
    template <class T>
    constexpr AnyRow(Row<T> row) noexcept : _row(row.Get()), _kind(row ? &kKind<T> : nullptr) {}
    template <class... T>
    constexpr AnyRow(const std::variant<Row<T>...>& rows) : AnyRow(std::visit([](auto row) { return AnyRow(row); }, rows)) {}

    /// Null when it is of another kind.
    template <class T>
    Row<T> As() const noexcept {
        return _kind == &kKind<T> ? static_cast<const T*>(_row) : nullptr;
    }
    explicit constexpr operator bool() const noexcept { return _row; }
    friend constexpr bool operator==(AnyRow, AnyRow) noexcept = default;

private:
    template <class T>
    static inline char kKind;  // only its address counts

    const void* _row = nullptr;
    const char* _kind = nullptr;
};

}  // namespace NX
