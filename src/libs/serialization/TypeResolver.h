#pragma once

#include "libs/serialization/Buffers.h"
#include "libs/utilities/Ref.h"

#include <functional>
#include <memory>
#include <shared_mutex>
#include <unordered_map>

namespace NX::Serialization {

/// What happens to a local time, which means another moment on another machine.
enum class LocalDateTimeTransform : uint8_t {
    Throw,          // refused
    Transform,      // travels as UTC and becomes local again
    DontTransform,  // travels marked as local
    KindAndTicks,   // kind and clock time travel as they are
};

struct ObjectSerializerOptions {
    /// Types in namespaces that begin like this are not found by their code.
    Array<Text> IgnoreNamespace {};
    /// Gets a line for every formatter that is made.
    std::function<void(const Text&)> DebugOutput {};
    Serialization::LocalDateTimeTransform LocalDateTimeTransform = Serialization::LocalDateTimeTransform::Throw;
};

/// The low bits of a type code: how many arrays lie around the type.
constexpr uint32_t kArrayLevels = 3;

class DefaultTypeResolver;

/// Writes and reads the values of one type. What can be known beforehand (codes, places of fields) is worked out once, when it is
/// made. Values are given by their address, so whole arrays of records are written and read where they lie.
class Formatter {
public:
    const TypeInfo& Type;
    const uint32_t TypeCode;

    /// Writes the body alone, without the type code before it.
    void Serialize(Writer& writer, const void* value) const;
    /// Reads a body into a value that was just constructed. False when the body says null.
    bool Deserialize(Reader& reader, void* value) const;

    /// Writes a value as in a field or an array: code and body, or the null code.
    void SerializeValue(Writer& writer, const void* value) const;
    /// False when the value is null.
    bool DeserializeValue(Reader& reader, void* value) const;
    /// Like `DeserializeValue`, but only finds out where the value ends.
    bool SkipValue(Reader& reader) const;

    /// Code and type, for debug output.
    Text ToText() const;

private:
    friend class DefaultTypeResolver;

    enum class Form : uint8_t { Raw, Boolean, Char, Decimal, Text, DateTime, DateTimeOffset, Record, ScalarArray, Array, Optional, Ref };
    /// Raw fields are copied without a look at their formatter. An entry without a formatter ends the list.
    struct Field {
        const Formatter* Value = nullptr;
        uint32_t Offset = 0;
        uint32_t TypeCode = 0;
        uint32_t RawSize = 0;  // 0 when the value is not raw
        uint32_t Run = 0;      // bytes on the wire up to the next field that is not raw
    };

    const DefaultTypeResolver& _resolver;
    const Form _form;
    const uint32_t _size;  // of a value in memory
    const Formatter* _element = nullptr;
    std::vector<Field> _fields;

    Formatter(const DefaultTypeResolver& resolver, const TypeInfo& type);
    bool IsRaw() const noexcept { return _form <= Form::Boolean; }
    /// Computes `Run` for all fields and ends their list.
    void JoinRuns();

    void WriteRecord(Writer& writer, const char* record) const;
    bool ReadRecord(Reader& reader, char* record) const;
    /// A value whose code, read already, is not the one expected: null, a record that extends the declared one, or an error.
    bool ReadOther(Reader& reader, uint32_t typeCode, void* value) const;
    bool Skip(Reader& reader) const;
    void SetNull(void* value) const;
};

/// Finds the formatter of a type or of a type code. Formatters are made on first use and kept. Any number of threads may ask.
class DefaultTypeResolver {
public:
    explicit DefaultTypeResolver(ObjectSerializerOptions options);
    ~DefaultTypeResolver();

    const ObjectSerializerOptions& Options() const noexcept { return _options; }
    /// Every type that is found by its code.
    const std::vector<const TypeInfo*>& Types() const noexcept { return _types; }

    /// Throws `NotSupportedSerializeTypeException` for a type that cannot be serialized.
    const Formatter& ResolveFormatter(const TypeInfo& type) const;
    /// Null when no type has that code.
    const Formatter* ResolveFormatter(uint32_t typeCode) const;

    /// One line for each formatter that was made.
    Text DumpCachedFormatter() const;

private:
    ObjectSerializerOptions _options;
    std::vector<const TypeInfo*> _types;
    std::unordered_map<uint32_t, const TypeInfo*> _typesByCode;
    mutable std::shared_mutex _lock;
    mutable std::unordered_map<const TypeInfo*, std::unique_ptr<Formatter>> _formatters;

    const Formatter& Resolve(const TypeInfo& type, std::string_view reason) const;
    const Formatter& Make(const TypeInfo& type, std::vector<const Formatter*>& made) const;
};

}  // namespace NX::Serialization
