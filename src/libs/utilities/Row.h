#pragma once

#include "libs/utilities/Errors.h"

namespace NX {

/// A pointer to a row of a data table, which never changes and never goes away: a reload keeps the retired tables.
/// `->` on null throws `NullReference`.
template <class T>
class Row {
public:
    constexpr Row() noexcept = default;
    constexpr Row(std::nullptr_t) noexcept {}
    constexpr Row(const T* row) noexcept : _row(row) {}
    template <class D>
        requires std::derived_from<D, T> && (!std::same_as<D, T>)
    constexpr Row(Row<D> other) noexcept : _row(other.Get()) {}

    const T* operator->() const {
        if (!_row) [[unlikely]]
            ThrowNullReference();
        return _row;
    }
    const T& operator*() const { return *operator->(); }
    const T* Get() const noexcept { return _row; }
    explicit constexpr operator bool() const noexcept { return _row; }
    friend constexpr bool operator==(Row, Row) noexcept = default;

private:
    const T* _row = nullptr;
};

}  // namespace NX
