#pragma once

#include "libs/utilities/Ref.h"

// A class says its fields once, in its source file, and the binary serializer, the table files, JSON, the debug text and the
// templates all work from that table:
//
//     // protocol/Account.h                                  // protocol/Account.cpp
//     struct M2C_UpdateAccount : ProtocolBase {              FIELDS(M2C_UpdateAccount, AccountData)
//         Ref<protocol::AccountData> AccountData;
//         MESSAGE(M2C_UpdateAccount)
//     };
//     ENUM(Solution)                                         ENUM_NAMES("GameCore.Solution", Solution, As("否", No), As("是", Yes))
//
// An entry is a member, As("name in files", member), or Named("name", member) where C++ cannot use the real name.

/// Inside a struct: it is described in its source file by RECORD_FIELDS. A second argument names the described record that it extends.
#define RECORD(Class, ...)                                     \
    using Self = Class;                                        \
    using Super = ::NX::Detail::SuperOf<Class, ##__VA_ARGS__>; \
    static const ::NX::TypeInfo& StaticType();

#define RECORD_FIELDS(fullName, Class, ...)                                                           \
    const ::NX::TypeInfo& Class::StaticType() {                                                       \
        static constexpr ::NX::FieldInfo fields[] {NX_EACH(NX_FIELD, Class, __VA_ARGS__) {}};         \
        static constexpr ::NX::TypeInfo type = ::NX::Detail::DescribeRecord<Class>(fullName, fields); \
        return type;                                                                                  \
    }                                                                                                 \
    static const ::NX::TypeRegistrar NX_JOIN(registrar, __COUNTER__) {Class::StaticType()};

/// After an enumeration, in the same namespace: it is described in a source file by ENUM_NAMES.
#define ENUM(Enum) const ::NX::TypeInfo& DescribeEnum(Enum);

#define ENUM_NAMES(fullName, Enum, ...) NX_ENUM_NAMES(fullName, Enum, false, __VA_ARGS__)

/// In place of ENUM_NAMES, for an enumeration whose values are sets of members.
#define FLAG_NAMES(fullName, Enum, ...) NX_ENUM_NAMES(fullName, Enum, true, __VA_ARGS__)

/// After an enumeration of flags: its values can be joined with | and tested with &.
#define FLAG_OPERATORS(Enum)                                                            \
    constexpr Enum operator|(Enum a, Enum b) {                                          \
        return Enum(std::underlying_type_t<Enum>(a) | std::underlying_type_t<Enum>(b)); \
    }                                                                                   \
    constexpr Enum operator&(Enum a, Enum b) {                                          \
        return Enum(std::underlying_type_t<Enum>(a) & std::underlying_type_t<Enum>(b)); \
    }                                                                                   \
    constexpr Enum operator~(Enum a) {                                                  \
        return Enum(~std::underlying_type_t<Enum>(a));                                  \
    }                                                                                   \
    constexpr Enum& operator|=(Enum& a, Enum b) {                                       \
        return a = a | b;                                                               \
    }                                                                                   \
    constexpr Enum& operator&=(Enum& a, Enum b) {                                       \
        return a = a & b;                                                               \
    }

#define NX_ENUM_NAMES(fullName, Enum, isFlags, ...)                                                                     \
    const ::NX::TypeInfo& DescribeEnum(Enum) {                                                                          \
        using EnumType = Enum;                                                                                          \
        static constexpr ::NX::MemberInfo members[] {NX_EACH(NX_MEMBER, EnumType, __VA_ARGS__)};                        \
        static constexpr ::NX::TypeInfo type = ::NX::Detail::DescribeEnumeration<EnumType>(fullName, members, isFlags); \
        return type;                                                                                                    \
    }                                                                                                                   \
    static const ::NX::TypeRegistrar NX_JOIN(registrar, __COUNTER__) {DescribeEnum(Enum())};

namespace NX::Detail {

template <class Class, class... Base>
struct SuperOfImpl {
    using Type = void;
};
template <class Class, class Base>
struct SuperOfImpl<Class, Base> {
    using Type = Base;
};
template <class Class, class... Base>
using SuperOf = typename SuperOfImpl<Class, Base...>::Type;

// The list ends in an empty entry, since C++ has no arrays of length 0.
template <class T, size_t N>
constexpr TypeInfo DescribeRecord(std::string_view name, const FieldInfo (&fields)[N]) {
    TypeInfo type {.Name = name, .Kind = TypeKind::Record, .Size = sizeof(T), .Align = alignof(T), .Fields = {fields, N - 1}};
    if constexpr (std::is_default_constructible_v<T>) type.Ops = &Ops<T>;
    if constexpr (!std::is_void_v<typename T::Super>) type.Base = &TypeOf<typename T::Super>;
    return type;
}

template <class E, size_t N>
constexpr TypeInfo DescribeEnumeration(std::string_view name, const MemberInfo (&members)[N], bool isFlags) {
    return {.Name = name,
            .Kind = TypeKind::Enum,
            .IsFlags = isFlags,
            .Size = sizeof(E),
            .Align = alignof(E),
            .Ops = &Ops<E>,
            .Element = &TypeOf<std::underlying_type_t<E>>,
            .Members = members};
}

template <class T>
struct DescriptionOf<Ref<T>> {
    static const TypeInfo& Type() {
        static constexpr TypeInfo type {.Name = "&",
                                        .Kind = TypeKind::Ref,
                                        .Size = sizeof(Ref<T>),
                                        .Align = alignof(Ref<T>),
                                        .Ops = &Ops<Ref<T>>,
                                        .Element = &TypeOf<T>};
        return type;
    }
};

}  // namespace NX::Detail

// One table entry. Pasted before As(...) or Named(...), NX_KIND_ gives the name of a macro; before a plain member it does not.
#define NX_FIELD(Class, x) NX_CHOOSE(NX_KIND_##x, NX_FIELD_PLAIN, ~)(Class, x)
#define NX_FIELD_PLAIN(Class, f) {#f, #f, offsetof(Class, f), &::NX::TypeOf<decltype(Class::f)>},
#define NX_FIELD_AS(Class, x) NX_CALL(NX_FIELD_AS2, Class, NX_ARGS_##x)
#define NX_FIELD_AS2(Class, fileName, f) {#f, fileName, offsetof(Class, f), &::NX::TypeOf<decltype(Class::f)>},
#define NX_FIELD_NAMED(Class, x) NX_CALL(NX_FIELD_NAMED2, Class, NX_ARGS_##x)
#define NX_FIELD_NAMED2(Class, name, f) {name, name, offsetof(Class, f), &::NX::TypeOf<decltype(Class::f)>},

#define NX_MEMBER(Enum, x) NX_CHOOSE(NX_MEMBER_KIND_##x, NX_MEMBER_PLAIN, ~)(Enum, x)
#define NX_MEMBER_PLAIN(Enum, m) {#m, #m, static_cast<int64_t>(Enum::m)},
#define NX_MEMBER_AS(Enum, x) NX_CALL(NX_MEMBER_AS2, Enum, NX_ARGS_##x)
#define NX_MEMBER_AS2(Enum, fileName, m) {#m, fileName, static_cast<int64_t>(Enum::m)},
#define NX_MEMBER_NAMED(Enum, x) NX_CALL(NX_MEMBER_NAMED2, Enum, NX_ARGS_##x)
#define NX_MEMBER_NAMED2(Enum, name, m) {name, name, static_cast<int64_t>(Enum::m)},

#define NX_KIND_As(...) ~, NX_FIELD_AS
#define NX_KIND_Named(...) ~, NX_FIELD_NAMED
#define NX_MEMBER_KIND_As(...) ~, NX_MEMBER_AS
#define NX_MEMBER_KIND_Named(...) ~, NX_MEMBER_NAMED
#define NX_ARGS_As(...) __VA_ARGS__
#define NX_ARGS_Named(...) __VA_ARGS__
#define NX_CHOOSE(...) NX_SECOND(__VA_ARGS__)
#define NX_SECOND(a, b, ...) b
#define NX_CALL(macro, ...) macro(__VA_ARGS__)

#define NX_JOIN(a, b) NX_JOIN2(a, b)
#define NX_JOIN2(a, b) a##b

// macro(context, x) for each x; up to 340 of them.
#define NX_EACH(macro, context, ...) __VA_OPT__(NX_RESCAN(NX_EACH_STEP(macro, context, __VA_ARGS__)))
#define NX_EACH_STEP(macro, context, x, ...) macro(context, x) __VA_OPT__(NX_EACH_AGAIN NX_PARENS(macro, context, __VA_ARGS__))
#define NX_EACH_AGAIN() NX_EACH_STEP
#define NX_PARENS ()
#define NX_RESCAN(...) NX_RESCAN4(NX_RESCAN4(NX_RESCAN4(NX_RESCAN4(__VA_ARGS__))))
#define NX_RESCAN4(...) NX_RESCAN3(NX_RESCAN3(NX_RESCAN3(NX_RESCAN3(__VA_ARGS__))))
#define NX_RESCAN3(...) NX_RESCAN2(NX_RESCAN2(NX_RESCAN2(NX_RESCAN2(__VA_ARGS__))))
#define NX_RESCAN2(...) NX_RESCAN1(NX_RESCAN1(NX_RESCAN1(NX_RESCAN1(__VA_ARGS__))))
#define NX_RESCAN1(...) __VA_ARGS__
