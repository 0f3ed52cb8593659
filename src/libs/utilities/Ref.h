#pragma once

#include "libs/utilities/Errors.h"
#include "libs/utilities/Types.h"

#include <atomic>
#include <new>

namespace NX {

/// Stands before every record that a `Ref` shares. It knows the record's own type, so records are plain structs without
/// virtual functions and a `Ref` to a base still reads, writes and destroys the whole record.
struct alignas(16) RecordHeader {
    std::atomic<uint32_t> Refs;
    const TypeInfo* Type;
};

/// A reference to a record of any type, for code that works by type descriptions. All other code uses `Ref<T>`.
class AnyRef {
public:
    constexpr AnyRef() noexcept = default;
    constexpr AnyRef(std::nullptr_t) noexcept {}
    AnyRef(const AnyRef& other) noexcept : _record(other._record) {
        if (_record) Header()->Refs.fetch_add(1, std::memory_order_relaxed);
    }
    constexpr AnyRef(AnyRef&& other) noexcept : _record(other._record) { other._record = nullptr; }
    AnyRef& operator=(AnyRef other) noexcept {
        std::swap(_record, other._record);
        return *this;
    }
    ~AnyRef() {
        if (_record && Header()->Refs.fetch_sub(1, std::memory_order_acq_rel) == 1) Destroy(_record);
    }

    /// A new record of a described type, with its construction defaults.
    static AnyRef Make(const TypeInfo& type);

    explicit operator bool() const noexcept { return _record; }
    /// The type that the record was made with. Throws `NullReference` for null.
    const TypeInfo& Type() const {
        if (!_record) ThrowNullReference();
        return *Header()->Type;
    }
    void* Address() const noexcept { return _record; }
    friend bool operator==(const AnyRef& a, const AnyRef& b) noexcept { return a._record == b._record; }

protected:
    void* _record = nullptr;

    RecordHeader* Header() const noexcept { return static_cast<RecordHeader*>(_record) - 1; }
    static void* Allocate(const TypeInfo& type);
    static void Destroy(void* record) noexcept;
};

/// A shared reference to a record. `->` on null throws `NullReference`.
template <class T>
class Ref : public AnyRef {
public:
    using element_type = T;

    constexpr Ref() noexcept = default;
    constexpr Ref(std::nullptr_t) noexcept {}
    template <class D>
        requires std::derived_from<D, T> && (!std::same_as<D, T>)
    Ref(Ref<D> other) noexcept : AnyRef(std::move(other)) {}

    T* operator->() const {
        if (!_record) [[unlikely]]
            ThrowNullReference();
        return static_cast<T*>(_record);
    }
    T& operator*() const { return *operator->(); }

    /// The same record when it is one of `D`, else null.
    template <class D>
    Ref<D> As() const {
        return Ref<D>::From(*this);
    }
    /// A reference of unknown type as one to `T`: null when the record is of another type.
    static Ref From(AnyRef any) {
        Ref ref;
        if (any && any.Type().IsA(TypeOf<T>())) static_cast<AnyRef&>(ref) = std::move(any);
        return ref;
    }

    /// Use `New`.
    static Ref Make(T value) {
        void* place = Allocate(TypeOf<T>());
        Ref ref;
        ref._record = new (place) T(std::move(value));
        return ref;
    }
};

/// A shared record: `New<C2M_Rename>({.UpdateName = name})`. Copying a record is `New(*other)`.
template <class T>
Ref<T> New(T value = {}) {
    return Ref<T>::Make(std::move(value));
}

}  // namespace NX
