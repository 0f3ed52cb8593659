#pragma once

#include "libs/utilities/Array.h"

#include <optional>
#include <span>

namespace NX {

class Decimal;
struct DateTime;
struct DateTimeOffset;
struct Guid;
struct TimeSpan;
struct TypeInfo;

/// What a described value is. The first thirteen are the scalars, which arrays store without a type code for each.
enum class TypeKind : uint8_t {
    Boolean,
    SByte,
    Byte,
    Int16,
    UInt16,
    Int32,
    UInt32,
    Int64,
    UInt64,
    Char,
    Single,
    Double,
    Decimal,
    Text,
    DateTime,
    DateTimeOffset,
    TimeSpan,
    Guid,
    Enum,      // stored as its `Element`
    Array,     // Array<Element>
    Optional,  // std::optional<Element>
    Ref,       // Ref<Element>
    Record,    // a struct with fields, stored in place
    Custom,    // a value of a higher layer, which explains it in `Extra`
};

using TypeFunction = const TypeInfo& (*)();

/// Leads to the description of an element's type: a function that returns it, or the description itself if it was made at run time.
class TypeLink {
public:
    constexpr TypeLink(TypeFunction function = nullptr) noexcept : _function(function) {}
    constexpr explicit TypeLink(const TypeInfo& made) noexcept : _made(&made) {}

    constexpr explicit operator bool() const noexcept { return _function || _made; }
    const TypeInfo& operator()() const { return _function ? _function() : *_made; }

private:
    TypeFunction _function = nullptr;
    const TypeInfo* _made = nullptr;
};

struct FieldInfo {
    std::string_view Name;
    std::string_view FileName;  // its name in table and template files
    uint32_t Offset = 0;
    TypeFunction Type = nullptr;
};

struct MemberInfo {
    std::string_view Name;
    std::string_view FileName;  // its name in table files
    int64_t Value = 0;
};

/// The elements of an array or the one value of an optional. `First` is null for a null array and for an optional without a value.
struct Items {
    void* First = nullptr;
    uint32_t Count = 0;
};

/// What generic code does with a value that it knows by address alone.
struct ValueOps {
    void (*Construct)(void* place);
    void (*Destroy)(void* value);
    void (*Assign)(void* to, const void* from);
    Items (*View)(const void* container);  // like `Renew`, only for arrays and optionals; else null
    /// Gives the container `count` new elements in place of its own; -1 makes it null.
    Items (*Renew)(void* container, int64_t count);
};

/// The description of one type: everything that is read, written, copied or bound by name works from it. It is constant data;
/// `TypeOf<T>()` gives it, the macros of Describe.h write it.
struct TypeInfo {
    std::string_view Name;  // the full name, as type codes hash it
    TypeKind Kind;
    bool IsFlags = false;  // an enumeration whose values are sets of members
    uint32_t Size = 0;
    uint32_t Align = 0;
    const ValueOps* Ops = nullptr;  // null for a record without a default constructor
    TypeLink Element {};
    TypeFunction Base = nullptr;           // the described record that this one extends
    std::span<const FieldInfo> Fields {};  // its own, without those of `Base`
    std::span<const MemberInfo> Members {};
    const void* Extra = nullptr;

    bool IsScalar() const noexcept { return Kind <= TypeKind::Decimal; }
    /// True for the type itself and for every record that extends it.
    bool IsA(const TypeInfo& type) const noexcept {
        for (const TypeInfo* t = this; t; t = t->Base ? &t->Base() : nullptr) {
            if (t == &type) return true;
        }
        return false;
    }
    /// Own fields first, then those of the bases; null when there is none of that name.
    const FieldInfo* FindField(std::string_view name) const noexcept;
    const MemberInfo* FindMember(int64_t value) const noexcept;
};

namespace Detail {

template <class T>
constexpr ValueOps MakeOps() {
    ValueOps ops {};
    ops.Construct = [](void* place) { new (place) T(); };
    ops.Destroy = [](void* value) { static_cast<T*>(value)->~T(); };
    if constexpr (std::is_copy_assignable_v<T>) {
        ops.Assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    }
    return ops;
}

template <class T>
inline constexpr ValueOps Ops = MakeOps<T>();

template <class T>
struct DescriptionOf;

template <class T>
concept DescribedRecord = requires { T::StaticType(); };

}  // namespace Detail

/// The description of a value as it is stored: `TypeOf<int32_t>()`, `TypeOf<Array<Ref<HeroData>>>()`, `TypeOf<HeroData>()`.
template <class T>
const TypeInfo& TypeOf() {
    return Detail::DescriptionOf<T>::Type();
}

namespace Detail {

template <DescribedRecord T>
struct DescriptionOf<T> {
    static const TypeInfo& Type() { return T::StaticType(); }
};

template <class T>
    requires std::is_enum_v<T>
struct DescriptionOf<T> {
    static const TypeInfo& Type() { return DescribeEnum(T()); }
};

template <class T>
struct DescriptionOf<Array<T>> {
    static constexpr ValueOps ArrayOps = [] {
        ValueOps ops = MakeOps<Array<T>>();
        ops.View = [](const void* container) -> Items {
            auto& array = *static_cast<const Array<T>*>(container);
            return {const_cast<T*>(array.begin()), array.Count()};
        };
        ops.Renew = [](void* container, int64_t count) -> Items {
            auto& array = *static_cast<Array<T>*>(container);
            array = count < 0 ? Array<T>() : Array<T>(static_cast<uint32_t>(count));
            return {array.begin(), array.Count()};
        };
        return ops;
    }();
    static const TypeInfo& Type() {
        static constexpr TypeInfo type {.Name = "[]",
                                        .Kind = TypeKind::Array,
                                        .Size = sizeof(Array<T>),
                                        .Align = alignof(Array<T>),
                                        .Ops = &ArrayOps,
                                        .Element = &TypeOf<T>};
        return type;
    }
};

template <class T>
struct DescriptionOf<std::optional<T>> {
    static constexpr ValueOps OptionalOps = [] {
        ValueOps ops = MakeOps<std::optional<T>>();
        ops.View = [](const void* container) -> Items {
            auto& value = *static_cast<const std::optional<T>*>(container);
            return value ? Items {const_cast<T*>(&*value), 1} : Items {};
        };
        ops.Renew = [](void* container, int64_t count) -> Items {
            auto& value = *static_cast<std::optional<T>*>(container);
            value.reset();
            return count > 0 ? Items {&value.emplace(), 1} : Items {};
        };
        return ops;
    }();
    static const TypeInfo& Type() {
        static constexpr TypeInfo type {.Name = "?",
                                        .Kind = TypeKind::Optional,
                                        .Size = sizeof(std::optional<T>),
                                        .Align = alignof(std::optional<T>),
                                        .Ops = &OptionalOps,
                                        .Element = &TypeOf<T>};
        return type;
    }
};

template <class T>
struct BuiltIn {
    static const TypeInfo& Type();
};

// clang-format off
template <> struct DescriptionOf<bool> : BuiltIn<bool> {};
template <> struct DescriptionOf<int8_t> : BuiltIn<int8_t> {};
template <> struct DescriptionOf<uint8_t> : BuiltIn<uint8_t> {};
template <> struct DescriptionOf<int16_t> : BuiltIn<int16_t> {};
template <> struct DescriptionOf<uint16_t> : BuiltIn<uint16_t> {};
template <> struct DescriptionOf<int32_t> : BuiltIn<int32_t> {};
template <> struct DescriptionOf<uint32_t> : BuiltIn<uint32_t> {};
template <> struct DescriptionOf<int64_t> : BuiltIn<int64_t> {};
template <> struct DescriptionOf<uint64_t> : BuiltIn<uint64_t> {};
template <> struct DescriptionOf<char16_t> : BuiltIn<char16_t> {};
template <> struct DescriptionOf<float> : BuiltIn<float> {};
template <> struct DescriptionOf<double> : BuiltIn<double> {};
template <> struct DescriptionOf<Decimal> : BuiltIn<Decimal> {};
template <> struct DescriptionOf<Text> : BuiltIn<Text> {};
template <> struct DescriptionOf<DateTime> : BuiltIn<DateTime> {};
template <> struct DescriptionOf<DateTimeOffset> : BuiltIn<DateTimeOffset> {};
template <> struct DescriptionOf<TimeSpan> : BuiltIn<TimeSpan> {};
template <> struct DescriptionOf<Guid> : BuiltIn<Guid> {};
// clang-format on

}  // namespace Detail

/// Every record and enumeration whose description the program holds, in no particular order. Complete once `main` runs.
std::span<const TypeInfo* const> AllTypes();

/// Puts a description into `AllTypes`; the macros of Describe.h make one for each type.
struct TypeRegistrar {
    explicit TypeRegistrar(const TypeInfo& type);
};

/// The name that an enumeration's member has in the code, which alerts may show; "A, B" for a set of flags; the number when no member fits.
Text MemberName(const TypeInfo& type, int64_t value);
template <class E>
    requires std::is_enum_v<E>
Text NameOf(E value) {
    return MemberName(TypeOf<E>(), static_cast<int64_t>(value));
}

/// Reads a member's name or a number; false when it is neither.
bool ParseMember(const TypeInfo& type, std::string_view name, int64_t& value);
template <class E>
    requires std::is_enum_v<E>
bool TryParse(std::string_view name, E& value) {
    int64_t number;
    if (!ParseMember(TypeOf<E>(), name, number)) return false;
    value = static_cast<E>(number);
    return true;
}

/// Whether a described value is a null text, reference or array, or an optional without a value.
bool IsNull(const TypeInfo& type, const void* value);

/// Reads a text that is one number, apart from blanks around it. A leading plus is allowed, an infinite value is not.
template <class N>
    requires std::is_arithmetic_v<N>
bool TryParse(std::string_view text, N& value);

/// Like `TryParse`, for a value of that kind at an address. False also when the kind is no number.
bool ParseNumber(TypeKind kind, std::string_view text, void* value);

/// Calls `run` with a zero of the C++ type for `kind`, like `int32_t()` for `Int32`. False when the kind is no number.
template <class F>
bool WithNumber(TypeKind kind, F run) {
    switch (kind) {
        case TypeKind::SByte: run(int8_t()); return true;
        case TypeKind::Byte: run(uint8_t()); return true;
        case TypeKind::Int16: run(int16_t()); return true;
        case TypeKind::UInt16: run(uint16_t()); return true;
        case TypeKind::Int32: run(int32_t()); return true;
        case TypeKind::UInt32: run(uint32_t()); return true;
        case TypeKind::Int64: run(int64_t()); return true;
        case TypeKind::UInt64: run(uint64_t()); return true;
        case TypeKind::Single: run(float()); return true;
        case TypeKind::Double: run(double()); return true;
        default: return false;
    }
}

/// The number at this address: an enumeration's value or a plain number.
int64_t ReadMember(const TypeInfo& type, const void* value) noexcept;
/// Only for enumerations.
void WriteMember(const TypeInfo& type, void* value, int64_t number) noexcept;

}  // namespace NX
