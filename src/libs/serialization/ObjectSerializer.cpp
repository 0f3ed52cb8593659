#include "libs/serialization/ObjectSerializer.h"

namespace NX::Serialization {

void ObjectSerializer::Serialize(Writer& writer, const TypeInfo& type, const void* value) const {
    size_t start = writer.Written().size();
    _resolver.ResolveFormatter(type).SerializeValue(writer, value);
    uint32_t typeCode;
    std::memcpy(&typeCode, writer.Written().data() + start, sizeof typeCode);
    if (typeCode == NullCode) throw ArgumentNull("obj");
}

void ObjectSerializer::Serialize(Writer& writer, const AnyRef& object) const {
    if (!object) throw ArgumentNull("obj");
    Serialize(writer, object.Type(), object.Address());
}

Bytes ObjectSerializer::Serialize(const AnyRef& object) const {
    Writer& writer = Writer::OfThread();
    Serialize(writer, object);
    return writer.ToBytes();
}

AnyRef ObjectSerializer::Deserialize(std::span<const uint8_t> data, size_t offset) const {
    if (!data.data()) throw ArgumentNull("data");
    Reader reader(data, offset);
    uint32_t typeCode = reader.Read<uint32_t>();
    const Formatter* formatter = _resolver.ResolveFormatter(typeCode);
    if (!formatter) throw NotSupportedSerializeTypeCodeException(typeCode);
    AnyRef object = AnyRef::Make(formatter->Type);
    return formatter->Deserialize(reader, object.Address()) ? object : AnyRef();
}

void ObjectSerializer::Deserialize(std::span<const uint8_t> data, const TypeInfo& type, void* value) const {
    if (!data.data()) throw ArgumentNull("data");
    Reader reader(data);
    if (Reader(reader).Read<uint32_t>() == NullCode) throw NotSupportedSerializeTypeCodeException(NullCode);
    _resolver.ResolveFormatter(type).DeserializeValue(reader, value);
}

}  // namespace NX::Serialization
