/*
 * Holds the working half of the type descriptions: the built-in types, the registry of described
 * ones, and the code that finds, names, parses and stores values knowing only a `TypeInfo` and an
 * address. Registrars fill the registry, and `AllTypes` shows it. Numeric work goes through
 * `WithNumber`, which turns a `TypeKind` back into a C++ type. `AnyRef` relies on the same
 * descriptions to make a record and later to destroy it as the type it was made with.
 */
#include "libs/utilities/Types.h"

#include "libs/utilities/DateTime.h"
#include "libs/utilities/Decimal.h"
#include "libs/utilities/Guid.h"
#include "libs/utilities/Ref.h"

#include <charconv>
#include <vector>

namespace NX {

namespace Detail {

template <class T>
constexpr TypeInfo DescribeBuiltIn(std::string_view name, TypeKind kind) {
    return {.Name = name, .Kind = kind, .Size = sizeof(T), .Align = alignof(T), .Ops = &Ops<T>};
}

// The definitions stand here because the header only declares types such as `Decimal`, and
// `sizeof` needs them complete. `BUILT_IN(float, "Single", Single)` yields the name
// "System.Single"; type codes hash that name, so changing it changes the codes.
#define BUILT_IN(T, name, kind)                                                              \
    template <>                                                                              \
    const TypeInfo& BuiltIn<T>::Type() {                                                     \
        static constexpr TypeInfo type = DescribeBuiltIn<T>("System." name, TypeKind::kind); \
        return type;                                                                         \
    }
BUILT_IN(bool, "Boolean", Boolean)
BUILT_IN(int8_t, "SByte", SByte)
BUILT_IN(uint8_t, "Byte", Byte)
BUILT_IN(int16_t, "Int16", Int16)
BUILT_IN(uint16_t, "UInt16", UInt16)
BUILT_IN(int32_t, "Int32", Int32)
BUILT_IN(uint32_t, "UInt32", UInt32)
BUILT_IN(int64_t, "Int64", Int64)
BUILT_IN(uint64_t, "UInt64", UInt64)
BUILT_IN(char16_t, "Char", Char)
BUILT_IN(float, "Single", Single)
BUILT_IN(double, "Double", Double)
BUILT_IN(Decimal, "Decimal", Decimal)
BUILT_IN(Text, "String", Text)
BUILT_IN(DateTime, "DateTime", DateTime)
BUILT_IN(DateTimeOffset, "DateTimeOffset", DateTimeOffset)
BUILT_IN(TimeSpan, "TimeSpan", TimeSpan)
BUILT_IN(Guid, "Guid", Guid)
#undef BUILT_IN

}  // namespace Detail

namespace {

std::vector<const TypeInfo*>& Registry() {
    // Built on first use, so a registrar that runs during static initialization finds the list
    // ready, whatever the order of the source files.
    static std::vector<const TypeInfo*> types;
    return types;
}

}  // namespace

TypeRegistrar::TypeRegistrar(const TypeInfo& type) {
    Registry().push_back(&type);
}

std::span<const TypeInfo* const> AllTypes() {
    // The span looks straight into the vector, so it holds only until another description is
    // registered.
    return Registry();
}

const FieldInfo* TypeInfo::FindField(std::string_view name) const noexcept {
    for (const TypeInfo* type = this; type; type = type->Base ? &type->Base() : nullptr) {
        for (const FieldInfo& field : type->Fields) {
            if (field.Name == name) return &field;
        }
    }
    return nullptr;
}

const MemberInfo* TypeInfo::FindMember(int64_t value) const noexcept {
    for (const MemberInfo& member : Members) {
        if (member.Value == value) return &member;
    }
    return nullptr;
}

// With A = 1, B = 2, AB = 3 and C = 4 as flags, 7 takes off C, then AB, and gives "AB, C". The
// value 9 leaves 8 over and gives "9".
Text MemberName(const TypeInfo& type, int64_t value) {
    if (const MemberInfo* member = type.FindMember(value)) return Text::Borrow(member->Name);
    if (type.IsFlags) {
        int64_t left = value;
        // This relies on `Members` being listed in ascending order. Each name goes in front, so
        // the result is in that order too.
        Text names;
        // The highest members come off first, so that a member which joins others wins over its parts.
        for (size_t i = type.Members.size(); i-- > 0;) {
            const MemberInfo& member = type.Members[i];
            // A member of value zero would fit every set, so it is named only by the exact match
            // above.
            if (!member.Value || (left & member.Value) != member.Value) continue;
            left &= ~member.Value;
            names = names.IsEmpty() ? Text::Borrow(member.Name) : member.Name + (", " + names);
        }
        if (!left && !names.IsEmpty()) return names;
    }
    return Text(std::to_string(value));
}

/// Reads a text that is one number and nothing else. On failure `value` stays as it was.
template <class N>
static bool ReadNumber(std::string_view text, N& value) {
    N number {};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // Both checks are needed: "300" for an `int8_t` fails by range, while "12x" parses as 12 but
    // stops before the end.
    if (error != std::errc() || end != text.data() + text.size()) return false;
    value = number;
    return true;
}

// Names must match exactly, including case. A number is accepted even when no member has it, and a
// list such as "A, B" is not split.
bool ParseMember(const TypeInfo& type, std::string_view name, int64_t& value) {
    for (const MemberInfo& member : type.Members) {
        if (member.Name != name) continue;
        value = member.Value;
        return true;
    }
    return ReadNumber(name, value);
}

template <class N>
    requires std::is_arithmetic_v<N>
bool TryParse(std::string_view text, N& value) {
    constexpr std::string_view kBlanks = " \t\r\n\v\f";
    // For a text of blanks alone the search gives `npos`; `min` turns that into the full length,
    // and below `npos + 1` wraps to 0, so both leave an empty text.
    text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
    text = text.substr(0, text.find_last_not_of(kBlanks) + 1);
    // `from_chars` takes no plus sign. In "+-5" the plus stays, so that the check below refuses it
    // instead of reading -5.
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    size_t digits = text.find_first_not_of('-');
    // from_chars would take "inf" and "nan".
    if (digits == std::string_view::npos || std::string_view(".0123456789").find(text[digits]) == std::string_view::npos) return false;
    return ReadNumber(text, value);
}
// The body is visible only in this file, so other files can link just these types. They must cover
// every type that `WithNumber` passes on.
template bool TryParse(std::string_view, int8_t&);
template bool TryParse(std::string_view, uint8_t&);
template bool TryParse(std::string_view, int16_t&);
template bool TryParse(std::string_view, uint16_t&);
template bool TryParse(std::string_view, int32_t&);
template bool TryParse(std::string_view, uint32_t&);
template bool TryParse(std::string_view, int64_t&);
template bool TryParse(std::string_view, uint64_t&);
template bool TryParse(std::string_view, float&);
template bool TryParse(std::string_view, double&);

bool IsNull(const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Text: return static_cast<const Text*>(value)->IsNull();
        case TypeKind::Ref: return !*static_cast<const AnyRef*>(value);
        case TypeKind::Array:
        // `View` is filled in only for these two kinds, so no other kind may reach this call.
        case TypeKind::Optional: return !type.Ops->View(value).First;
        default: return false;
    }
}

bool ParseNumber(TypeKind kind, std::string_view text, void* value) {
    bool fits = false;
    // `zero` serves only for its type. When the kind is no number the lambda does not run and
    // `fits` stays false.
    WithNumber(kind, [&](auto zero) { fits = TryParse(text, *static_cast<decltype(zero)*>(value)); });
    return fits;
}

int64_t ReadMember(const TypeInfo& type, const void* value) noexcept {
    int64_t result = 0;
    // An enumeration is read as its `Element`, so a stored `int8_t` of -1 stays -1 and a `uint8_t`
    // of 255 stays 255. Fractions are dropped, and a kind that is no number gives 0.
    WithNumber((type.Element ? type.Element() : type).Kind, [&](auto number) {
        std::memcpy(&number, value, sizeof number);
        result = static_cast<int64_t>(number);
    });
    return result;
}

void WriteMember(const TypeInfo& type, void* value, int64_t number) noexcept {
    WithNumber(type.Element().Kind, [&](auto stored) {
        // The number is narrowed to the stored type without a check: 300 in a `uint8_t` becomes
        // 44.
        stored = static_cast<decltype(stored)>(number);
        std::memcpy(value, &stored, sizeof stored);
    });
}

// Returns raw space for the record; the caller must still construct it. The count starts at 1 for
// the reference that will hold the address, so that one must not add to it. `Header` steps back
// one `RecordHeader` from the record, so nothing may come between them.
void* AnyRef::Allocate(const TypeInfo& type) {
    char* block = static_cast<char*>(::operator new(sizeof(RecordHeader) + type.Size));
    new (block) RecordHeader {1, &type};
    return block + sizeof(RecordHeader);
}

AnyRef AnyRef::Make(const TypeInfo& type) {
    if (!type.Ops) throw NotSupported("This type cannot be made without arguments: " + Text(type.Name));
    AnyRef ref;
    void* record = Allocate(type);
    type.Ops->Construct(record);
    // `ref` takes the record only once it is constructed, because its destructor would run
    // `Destroy` on it.
    ref._record = record;
    return ref;
}

void AnyRef::Destroy(void* record) noexcept {
    RecordHeader* header = static_cast<RecordHeader*>(record) - 1;
    // The type comes from the header, so a reference to a base still destroys the whole record.
    // The header is read first, as it lies in the block freed next.
    header->Type->Ops->Destroy(record);
    ::operator delete(header);
}

}  // namespace NX
