#include "libs/serialization/Reflections.h"

#include "libs/serialization/Buffers.h"
#include "libs/utilities/Format.h"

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

void Dump(std::string& text, const TypeInfo& type, const void* value, int depth);

void DumpMember(std::string& text, std::string_view name, const TypeInfo& type, const void* value, int depth) {
    text.append(",\"").append(name).append("\":");
    Dump(text, type, value, depth);
}

template <class T>
void DumpNumber(std::string& text, const void* value) {
    text.append(",\"$Value\":").append(FormatArg(*static_cast<const T*>(value)).ToText());
}

void DumpContent(std::string& text, const TypeInfo& type, const void* value, int depth) {
    switch (type.Kind) {
        case TypeKind::Boolean: return DumpNumber<bool>(text, value);
        case TypeKind::SByte: return DumpNumber<int8_t>(text, value);
        case TypeKind::Byte: return DumpNumber<uint8_t>(text, value);
        case TypeKind::Int16: return DumpNumber<int16_t>(text, value);
        case TypeKind::UInt16: return DumpNumber<uint16_t>(text, value);
        case TypeKind::Int32: return DumpNumber<int32_t>(text, value);
        case TypeKind::UInt32: return DumpNumber<uint32_t>(text, value);
        case TypeKind::Int64: return DumpNumber<int64_t>(text, value);
        case TypeKind::UInt64: return DumpNumber<uint64_t>(text, value);
        case TypeKind::Single: return DumpNumber<float>(text, value);
        case TypeKind::Double: return DumpNumber<double>(text, value);
        case TypeKind::Char: text.append(",\"$Value\":").append(ToUtf8(*static_cast<const char16_t*>(value))); return;
        case TypeKind::Text: text.append(",\"$Value\":\"").append(*static_cast<const Text*>(value)) += '"'; return;
        case TypeKind::Enum: return DumpMember(text, "value__", type.Element(), value, depth);
        case TypeKind::Record:
            for (const FieldInfo* field : GetSerializableFields(type)) {
                DumpMember(text, field->Name, field->Type(), static_cast<const char*>(value) + field->Offset, depth);
            }
            return;
        default: return;  // what has no fields shows its type alone
    }
}

bool IsNull(const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Text: return static_cast<const Text*>(value)->IsNull();
        case TypeKind::Ref: return !*static_cast<const AnyRef*>(value);
        case TypeKind::Array:
        case TypeKind::Optional: return !type.Ops->View(value).First;
        default: return false;
    }
}

void Dump(std::string& text, const TypeInfo& type, const void* value, int depth) {
    if (depth == MaxDepth || IsNull(type, value)) {
        text += "null";
    } else if (type.Kind == TypeKind::Ref) {
        const AnyRef& object = *static_cast<const AnyRef*>(value);
        Dump(text, object.Type(), object.Address(), depth);
    } else if (type.Kind == TypeKind::Optional) {
        Dump(text, type.Element(), type.Ops->View(value).First, depth);
    } else {
        text.append("{\"$Type\":\"").append(FullName(type)) += '"';
        DumpContent(text, type, value, depth + 1);
        text += '}';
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
        if (element->Kind == TypeKind::Array && ++depth > 3) throw NotSupported("Not support for D > 3 Jegged array.");
    }
    return HashTypeCodeWithoutArrayOffset(*element) << 2 | depth;
}

Text DumpObject(const TypeInfo& type, const void* value) {
    std::string text;
    Dump(text, type, value, 0);
    return Text(text);
}

Text DumpObject(const AnyRef& object) {
    return object ? DumpObject(object.Type(), object.Address()) : Text("null");
}

}  // namespace NX::Serialization::Reflections
