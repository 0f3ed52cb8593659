#include "libs/serialization/TypeResolver.h"

#include "libs/serialization/ObjectSerializer.h"
#include "libs/serialization/Reflections.h"
#include "libs/utilities/Format.h"

#include <deque>
#include <map>
#include <mutex>

namespace NX::Serialization {

namespace {

/// What other programs send for an object without any content.
struct PlainObject {
    RECORD(PlainObject)
};
RECORD_FIELDS("System.Object", PlainObject)

/// The scalars and their arrays, then the other built-in types: known by their codes from the start.
template <class... T>
constexpr std::array<TypeFunction, 2 * sizeof...(T)> WithArrays {&TypeOf<T>..., &TypeOf<Array<T>>...};
constexpr auto kScalars =
    WithArrays<bool, int8_t, int16_t, int32_t, int64_t, uint8_t, uint16_t, uint32_t, uint64_t, char16_t, float, double, Decimal>;
constexpr TypeFunction kOthers[] {&TypeOf<DateTime>, &TypeOf<DateTimeOffset>, &TypeOf<TimeSpan>,
                                  &TypeOf<Guid>,     &TypeOf<Text>,           &TypeOf<PlainObject>};

/// The arrays of one, two and three levels of a type.
using Levels = std::array<const TypeInfo*, kArrayLevels>;

template <class... T>
std::map<const TypeInfo*, Levels> LevelsOf() {
    return {{&TypeOf<T>(), {&TypeOf<Array<T>>(), &TypeOf<Array<Array<T>>>(), &TypeOf<Array<Array<Array<T>>>>()}}...};
}

/// Describes an array of which only the type code is known. The arrays of records and enumerations are described on first use, like other
/// arrays with the same layout in memory. These descriptions are never freed, since values refer to them.
const TypeInfo& ArrayOf(const TypeInfo& element, uint32_t levels) {
    static std::mutex lock;
    static std::deque<TypeInfo> made;
    static auto known = LevelsOf<bool, int8_t, int16_t, int32_t, int64_t, uint8_t, uint16_t, uint32_t, uint64_t, char16_t, float, double,
                                 Decimal, DateTime, DateTimeOffset, TimeSpan, Guid, Text, Ref<PlainObject>>();
    auto describe = [](const TypeInfo& like, const TypeInfo& of) -> const TypeInfo* {
        made.push_back(like);
        made.back().Element = TypeLink(of);
        return &made.back();
    };

    std::lock_guard guard(lock);
    if (!known.contains(&element)) {
        const bool isEnum = element.Kind == TypeKind::Enum;
        const TypeInfo& like = isEnum ? element.Element() : TypeOf<Ref<PlainObject>>();
        Levels arrays = known.at(&like);
        const TypeInfo* inner = isEnum ? &element : describe(like, element);
        for (const TypeInfo*& array : arrays) {
            array = describe(*array, *inner);
            inner = array;
        }
        known[&element] = arrays;
    }
    return *known[&element][levels - 1];
}

}  // namespace

NotSupportedSerializeTypeException::NotSupportedSerializeTypeException(const TypeInfo& type)
    : NotSupported(Format("Not supported serialize type: '{0}'.", Reflections::FullName(type))), Type(type) {}

NotSupportedSerializeTypeCodeException::NotSupportedSerializeTypeCodeException(uint32_t typeCode)
    : NotSupported(Format("Not supported serialize type code: 0x{0:X8}.", typeCode)), TypeCode(typeCode) {}

DefaultTypeResolver::DefaultTypeResolver(ObjectSerializerOptions options) : _options(std::move(options)) {
    for (TypeFunction type : kScalars) _types.push_back(&type());
    for (TypeFunction type : kOthers) _types.push_back(&type());
    for (const TypeInfo* type : _types) Resolve(*type, "init");
    for (const TypeInfo* type : AllTypes()) {
        std::string_view space = type->Name.substr(0, type->Name.rfind('.') + 1);
        bool isIgnored = std::ranges::any_of(_options.IgnoreNamespace, [&](const Text& prefix) { return space.starts_with(prefix); });
        if (type->Ops && !isIgnored && type != &TypeOf<PlainObject>()) _types.push_back(type);
    }
    for (const TypeInfo* type : _types) {
        uint32_t code = Reflections::HashTypeCode(*type);
        if (_typesByCode.try_emplace(code, type).second) continue;
        throw ArgumentError(Format("Duplicate formatter of code: '0x{0:X8}' ({1})", code, Reflections::FullName(*type)));
    }
}

DefaultTypeResolver::~DefaultTypeResolver() = default;

const Formatter& DefaultTypeResolver::ResolveFormatter(const TypeInfo& type) const {
    return Resolve(type, "type");
}

const Formatter* DefaultTypeResolver::ResolveFormatter(uint32_t typeCode) const {
    const uint32_t levels = typeCode & kArrayLevels;
    auto type = _typesByCode.find(typeCode - levels);
    if (type == _typesByCode.end()) return nullptr;
    return &Resolve(levels ? ArrayOf(*type->second, levels) : *type->second, "code");
}

const Formatter& DefaultTypeResolver::Resolve(const TypeInfo& type, std::string_view reason) const {
    {
        std::shared_lock lock(_lock);
        if (auto found = _formatters.find(&type); found != _formatters.end()) return *found->second;
    }
    std::unique_lock lock(_lock);
    std::vector<const Formatter*> made;
    try {
        const Formatter& formatter = Make(type, made);
        if (_options.DebugOutput) {
            for (const Formatter* one : made)
                _options.DebugOutput(Format("CF by {0} 0x{1:X8} {2}", reason, one->TypeCode, Reflections::FullName(one->Type)));
        }
        return formatter;
    } catch (...) {
        // They refer to each other, so none stays without the others.
        for (const Formatter* one : made) _formatters.erase(&one->Type);
        throw;
    }
}

const Formatter& DefaultTypeResolver::Make(const TypeInfo& type, std::vector<const Formatter*>& made) const {
    if (auto found = _formatters.find(&type); found != _formatters.end()) return *found->second;
    std::unique_ptr<Formatter> owned(new Formatter(*this, type));
    Formatter& formatter = *owned;
    made.push_back(&formatter);
    // Entered before its parts are made, since a record may hold records of its own type.
    _formatters.emplace(&type, std::move(owned));
    if (formatter._form == Formatter::Form::Record) {
        for (const FieldInfo* field : Reflections::GetSerializableFields(type)) {
            const Formatter& value = Make(field->Type(), made);
            formatter._fields.push_back({&value, field->Offset, value.TypeCode, value.IsRaw() ? value._size : 0});
        }
        formatter.JoinRuns();
    } else if (formatter._form >= Formatter::Form::ScalarArray) {
        formatter._element = &Make(type.Element(), made);
        if (type.Kind == TypeKind::Ref && formatter._element->_form != Formatter::Form::Record)
            throw NotSupportedSerializeTypeException(type);
    }
    return formatter;
}

Text DefaultTypeResolver::DumpCachedFormatter() const {
    std::shared_lock lock(_lock);
    std::string lines;
    for (const auto& [type, formatter] : _formatters) {
        lines.append(formatter->ToText()) += '\n';
    }
    return Text(lines);
}

}  // namespace NX::Serialization
