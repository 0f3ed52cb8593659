#include "libs/serialization/Reflections.h"

#include "libs/serialization/Buffers.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utf8.h"

#include <mutex>
#include <openssl/evp.h>
#include <unordered_map>

namespace NX::Serialization::Reflections {

namespace {

/// The hash of a type without array levels, computed once.
uint32_t HashTypeCodeWithoutArrayOffset(const TypeInfo& type) {
    static std::mutex lock;
    static std::unordered_map<const TypeInfo*, uint32_t> hashes;
    std::lock_guard guard(lock);
    auto [entry, isNew] = hashes.try_emplace(&type);
    if (!isNew) return entry->second;

    std::string signature(type.Name);
    signature += '{';
    if (type.Kind == TypeKind::Enum) {
        signature.append("value__:").append(type.Element().Name) += ',';
    }
    for (const FieldInfo* field : GetSerializableFields(type)) {
        signature.append(field->Name).append(":").append(FullName(field->Type())) += ',';
    }
    signature += '}';
    uint8_t digest[EVP_MAX_MD_SIZE];
    EVP_Digest(signature.data(), signature.size(), digest, nullptr, EVP_md5(), nullptr);
    std::memcpy(&entry->second, digest, sizeof entry->second);
    return entry->second;
}

/// Writes the debug text of one object.
class Dump {
public:
    explicit Dump(std::span<const std::string_view> secrets) : _secrets(secrets) {}

    void Value(const TypeInfo& type, const void* value);
    Text Result() const { return Text(_text); }

private:
    std::span<const std::string_view> _secrets;
    std::string _text;
    int _depth = 0;

    void Member(std::string_view name, const TypeInfo& type, const void* value) {
        _text.append(",\"").append(name).append("\":");
        Value(type, value);
    }
    void Content(const TypeInfo& type, const void* value);
    template <class T>
    void Number(const void* value) {
        _text.append(",\"$Value\":").append(FormatArg(*static_cast<const T*>(value)).ToText());
    }
};

void Dump::Value(const TypeInfo& type, const void* value) {
    if (_depth == MaxDepth || IsNull(type, value)) {
        _text += "null";
    } else if (type.Kind == TypeKind::Ref) {
        const AnyRef& object = *static_cast<const AnyRef*>(value);
        Value(object.Type(), object.Address());
    } else if (type.Kind == TypeKind::Optional) {
        Value(type.Element(), type.Ops->View(value).First);
    } else {
        _text.append("{\"$Type\":\"").append(FullName(type)) += '"';
        ++_depth;
        Content(type, value);
        --_depth;
        _text += '}';
    }
}

void Dump::Content(const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Boolean: return Number<bool>(value);
        case TypeKind::SByte: return Number<int8_t>(value);
        case TypeKind::Byte: return Number<uint8_t>(value);
        case TypeKind::Int16: return Number<int16_t>(value);
        case TypeKind::UInt16: return Number<uint16_t>(value);
        case TypeKind::Int32: return Number<int32_t>(value);
        case TypeKind::UInt32: return Number<uint32_t>(value);
        case TypeKind::Int64: return Number<int64_t>(value);
        case TypeKind::UInt64: return Number<uint64_t>(value);
        case TypeKind::Single: return Number<float>(value);
        case TypeKind::Double: return Number<double>(value);
        case TypeKind::Char: _text.append(",\"$Value\":").append(Utf8::Encode(*static_cast<const char16_t*>(value))); return;
        case TypeKind::Text: _text.append(",\"$Value\":\"").append(*static_cast<const Text*>(value)) += '"'; return;
        case TypeKind::Enum: return Member("value__", type.Element(), value);
        case TypeKind::Record:
            for (const FieldInfo* field : GetSerializableFields(type)) {
                const void* member = static_cast<const char*>(value) + field->Offset;
                const TypeInfo& memberType = field->Type();
                static constexpr Text kHidden = "***";
                bool isSecret = memberType.Kind == TypeKind::Text && !static_cast<const Text*>(member)->IsEmpty() &&
                                std::ranges::find(_secrets, field->Name) != _secrets.end();
                Member(field->Name, memberType, isSecret ? &kHidden : member);
            }
            return;
        default: return;  // what has no fields shows its type alone
    }
}

}  // namespace

Text FullName(const TypeInfo& type) {
    switch (type.Kind) {
        case TypeKind::Array:
        case TypeKind::Optional: return FullName(type.Element()) + type.Name;
        case TypeKind::Ref: return FullName(type.Element());
        default: return Text::Borrow(type.Name);
    }
}

std::vector<const FieldInfo*> GetSerializableFields(const TypeInfo& type) {
    std::vector<const FieldInfo*> fields;
    for (const TypeInfo* part = &type; part; part = part->Base ? &part->Base() : nullptr) {
        for (const FieldInfo& field : part->Fields) fields.push_back(&field);
    }
    return fields;
}

uint32_t HashTypeCode(const TypeInfo& type) {
    uint32_t depth = 0;
    const TypeInfo* element = &type;
    for (; element->Element && element->Kind != TypeKind::Enum; element = &element->Element()) {
        if (element->Kind == TypeKind::Array) ++depth;
        if (depth > 3) throw NotSupported("Not support for D > 3 Jegged array.");
    }
    return HashTypeCodeWithoutArrayOffset(*element) << 2 | depth;
}

Text DumpObject(const AnyRef& object, std::span<const std::string_view> secrets) {
    if (!object) return "null";
    Dump dump(secrets);
    dump.Value(object.Type(), object.Address());
    return dump.Result();
}

}  // namespace NX::Serialization::Reflections
