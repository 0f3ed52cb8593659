#pragma once

#include "libs/serialization/TypeResolver.h"

namespace NX::Serialization {

class NotSupportedSerializeTypeException : public NotSupported {
public:
    explicit NotSupportedSerializeTypeException(const TypeInfo& type);

    const TypeInfo& Type;
};

class NotSupportedSerializeTypeCodeException : public NotSupported {
public:
    explicit NotSupportedSerializeTypeCodeException(uint32_t typeCode);

    const uint32_t TypeCode;
};

/// Turns objects into bytes and back: every message and every stored table is such bytes. Types are known by a 32-bit code and
/// fields by their order, so both sides need the same descriptions. Any number of threads may use one serializer.
///
/// Rows that stay loaded are read in place and without a copy of their texts:
///
///     Reader reader(bytes, 0, true);
///     serializer.Resolver().ResolveFormatter(TypeOf<Array<FeatureSetting>>()).Deserialize(reader, &rows);
///
/// or one by one, where null elements are to be skipped:
///
///     const Formatter& formatter = serializer.Resolver().ResolveFormatter(TypeOf<FeatureSetting>());
///     for (uint32_t left = reader.ReadCount().value_or(0); left; --left) {
///         FeatureSetting row;
///         if (formatter.DeserializeValue(reader, &row)) ...
///     }
class ObjectSerializer {
public:
    explicit ObjectSerializer(ObjectSerializerOptions options = {}) : _resolver(std::move(options)) {}

    const ObjectSerializerOptions& Options() const noexcept { return _resolver.Options(); }
    const DefaultTypeResolver& Resolver() const noexcept { return _resolver; }

    /// Type code and body of any described value; a reference stands for its record.
    template <class T>
    Bytes Serialize(const T& value) const {
        Writer& writer = Writer::OfThread();
        Serialize(writer, TypeOf<T>(), &value);
        return writer.ToBytes();
    }
    Bytes Serialize(const AnyRef& object) const;
    void Serialize(Writer& writer, const AnyRef& object) const;
    void Serialize(Writer& writer, const TypeInfo& type, const void* value) const;

    /// Returns an object of the type that the bytes name, or null if they say so. Bytes after it are ignored.
    AnyRef Deserialize(std::span<const uint8_t> data, size_t offset = 0) const;
    /// Throws `TypeMismatch` when the bytes hold another type.
    template <class T>
    T Deserialize(std::span<const uint8_t> data) const {
        T value {};
        Deserialize(data, TypeOf<T>(), &value);
        return value;
    }

private:
    DefaultTypeResolver _resolver;

    void Deserialize(std::span<const uint8_t> data, const TypeInfo& type, void* value) const;
};

}  // namespace NX::Serialization
