/*
 * Writes values to bytes and reads them back, guided by a formatter for each type.
 * `SerializeValue` puts a type code or `NullCode` in front and hands the rest to `Serialize`;
 * `DeserializeValue` compares that code with its own and turns to `ReadOther` when they differ.
 * Records go field by field, but neighbouring fields of fixed size are copied in runs that
 * `JoinRuns` has measured beforehand. `Skip` has to follow the same layout as `Serialize` and
 * `Deserialize`, so a change to one form touches all three. The nesting depth is counted in the
 * writer or reader, not in the formatter.
 */
#include "libs/serialization/ObjectSerializer.h"
#include "libs/serialization/Reflections.h"
#include "libs/utilities/DateTime.h"
#include "libs/utilities/Decimal.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Guid.h"
#include "libs/utilities/Utf8.h"

#include <bit>

namespace NX::Serialization {

static_assert(std::endian::native == std::endian::little, "Raw values are copied as they lie in memory.");

namespace {

/// Counts as one level of nesting while it exists.
class Level {
public:
    // The limit is tested before the count goes up. If this throws, the destructor does not run,
    // and the count is still right for the levels outside.
    explicit Level(int& depth) : _depth(depth) {
        if (_depth == MaxDepth) throw FormatError("Objects and arrays lie more than 100 levels deep in each other.");
        ++_depth;
    }
    ~Level() { --_depth; }
    Level(const Level&) = delete;

private:
    // Refers to the counter of the writer or reader, which must outlive this object. A copy would
    // count down twice, so copying is ruled out.
    int& _depth;
};

/// Calls `run` with a value of that many bytes.
template <class F>
auto WithRaw(uint32_t size, F& run) {
    // The type of the argument carries the size, so `run` is compiled once for each size and its
    // copies have a constant length. Any size other than 1, 2, 4 or 8 is handled as that of a
    // `Guid`, so no other size may get here.
    switch (size) {
        case 1: return run(uint8_t());
        case 2: return run(uint16_t());
        case 4: return run(uint32_t());
        case 8: return run(uint64_t());
        default: return run(Guid());
    }
}

// The two highest bits of a word hold the kind and the 62 below them the ticks.
constexpr int64_t kKindShift = 62;
constexpr int64_t kTicksMask = (int64_t {1} << kKindShift) - 1;

// Bytes can hold any number, so ticks and kind are tested here before a `DateTime` is made of
// them.
DateTime CheckedTime(int64_t ticks, DateTimeKind kind) {
    if (ticks < 0 || ticks > DateTime::MaxTicks || kind > DateTimeKind::Local) throw FormatError("A date is out of range.");
    return DateTime(ticks, kind);
}

/// Ticks and kind in one word. The ticks of a local time are stored in UTC.
int64_t Pack(const DateTime& time) {
    // UTC names the same moment on a machine in another time zone; `Unpack` turns it back into the
    // local time there.
    int64_t ticks = time.Kind == DateTimeKind::Local ? time.ToUniversal().Ticks : time.Ticks;
    return (ticks & kTicksMask) | static_cast<int64_t>(static_cast<uint64_t>(time.Kind) << kKindShift);
}

// Reverses `Pack`. Kinds 0 and 1 are taken as they are, while both 2 and 3 in the top bits mean a
// local time whose ticks are in UTC.
DateTime Unpack(int64_t word) {
    auto kind = static_cast<uint64_t>(word) >> kKindShift;
    if (kind < 2) return CheckedTime(word & kTicksMask, static_cast<DateTimeKind>(kind));
    return CheckedTime(word & kTicksMask, DateTimeKind::Utc).ToLocal();
}

[[noreturn]] void ThrowLocalTime() {
    throw InvalidOperation("DateTime not allow local kind");
}

[[noreturn]] void ThrowUnknownTransform(LocalDateTimeTransform transform) {
    throw InvalidOperation(Format("Unknow transform type {0}", static_cast<int>(transform)));
}

// Writes the kind and then a word whose meaning depends on the transform. The bytes do not say
// which transform was used, so writer and reader must be set to the same one.
void WriteTime(Writer& writer, const DateTime& time, LocalDateTimeTransform transform) {
    int64_t word = 0;
    switch (transform) {
        case LocalDateTimeTransform::Throw:
            if (time.Kind == DateTimeKind::Local) ThrowLocalTime();
            word = Pack(time);
            break;
        // Only the word is converted. The kind written below is still that of the original time,
        // and from it `ReadTime` knows that it must convert back to local time.
        case LocalDateTimeTransform::Transform: word = Pack(time.Kind == DateTimeKind::Local ? time.ToUniversal() : time); break;
        case LocalDateTimeTransform::DontTransform: word = Pack(time); break;
        // The ticks go out unconverted, so a local time keeps its clock reading even where it is
        // read in another time zone.
        case LocalDateTimeTransform::KindAndTicks: word = time.Ticks; break;
        default: ThrowUnknownTransform(transform);
    }
    writer.Write(time.Kind);
    writer.Write(word);
}

DateTime ReadTime(Reader& reader, LocalDateTimeTransform transform) {
    auto kind = static_cast<DateTimeKind>(reader.Read<uint8_t>());
    auto word = reader.Read<int64_t>();
    switch (transform) {
        case LocalDateTimeTransform::Throw:
            if (kind == DateTimeKind::Local) ThrowLocalTime();
            return Unpack(word);
        case LocalDateTimeTransform::Transform: return kind == DateTimeKind::Local ? Unpack(word).ToLocal() : Unpack(word);
        case LocalDateTimeTransform::DontTransform: return Unpack(word);
        // The word is plain ticks here, without kind bits, so the kind comes from the byte in
        // front.
        case LocalDateTimeTransform::KindAndTicks: return CheckedTime(word, kind);
    }
    ThrowUnknownTransform(transform);
}

DateTimeOffset ReadTimeOffset(Reader& reader) {
    DateTimeOffset time {CheckedTime(reader.Read<int64_t>(), {}).Ticks, {reader.Read<int64_t>()}};
    // The distance from UTC must be whole minutes and at most 14 hours either way. One of 90
    // seconds is refused.
    constexpr int64_t kLargest = 14 * TimeSpan::TicksPerHour;
    int64_t offset = time.Offset.Ticks;
    if (offset < -kLargest || offset > kLargest || offset % TimeSpan::TicksPerMinute)
        throw FormatError("A distance from UTC is out of range.");
    // The moment in UTC must be in range too. Half an hour after tick 0 with a distance of one
    // hour would lie before the first tick, so it throws.
    CheckedTime(time.Ticks - offset, {});
    return time;
}

void WriteChar(Writer& writer, char16_t unit) {
    // A single UTF-16 unit from 0xD800 to 0xDFFF has no valid UTF-8 form.
    if (unit >= 0xD800 && unit < 0xE000) throw ArgumentError("Half of a surrogate pair is no character of its own.");
    std::string bytes = Utf8::Encode(unit);
    writer.WriteBytes(bytes.data(), bytes.size());
}

// The order of these words is the order in the bytes, since the struct is copied whole.
struct DecimalWords {
    uint32_t Low, Middle, High, Flags;
};

DecimalWords ToWords(const Decimal& value) {
    uint64_t low = value.Low64();
    // The scale takes bits 16 to 23 and the sign bit 31. For -1.5, kept as 15 with scale 1, the
    // low word is 15 and the flags are 0x80010000.
    uint32_t flags = uint32_t {value.Scale()} << 16 | uint32_t {value.IsNegative()} << 31;
    return {static_cast<uint32_t>(low), static_cast<uint32_t>(low >> 32), value.High32(), flags};
}

Decimal ReadDecimal(Reader& reader) {
    auto words = reader.Read<DecimalWords>();
    uint32_t scale = words.Flags >> 16 & 0xFF;
    // The mask covers the bits that `ToWords` leaves at zero, and a decimal has at most 28 places.
    if ((words.Flags & 0x7F00FFFF) || scale > 28) throw FormatError("A decimal number is not valid.");
    return Decimal::FromParts(words.Low, words.Middle, words.High, words.Flags >> 31, static_cast<uint8_t>(scale));
}

}  // namespace

// Picks the form once, so that the later calls switch on it and need not look at the type again. A
// custom type, or a record without `Ops`, throws here, before any byte is written or read for it.
Formatter::Formatter(const DefaultTypeResolver& resolver, const TypeInfo& type)
    : Type(type),
      TypeCode(Reflections::HashTypeCode(type)),
      _resolver(resolver),
      _form([&] {
          switch (type.Kind) {
              case TypeKind::Boolean: return Form::Boolean;
              case TypeKind::Char: return Form::Char;
              case TypeKind::Decimal: return Form::Decimal;
              case TypeKind::Text: return Form::Text;
              case TypeKind::DateTime: return Form::DateTime;
              case TypeKind::DateTimeOffset: return Form::DateTimeOffset;
              // The elements of a scalar array are written without type codes; those of other
              // arrays each carry one.
              case TypeKind::Array: return type.Element().IsScalar() ? Form::ScalarArray : Form::Array;
              case TypeKind::Optional: return Form::Optional;
              case TypeKind::Ref: return Form::Ref;
              case TypeKind::Record:
                  if (type.Ops) return Form::Record;
                  [[fallthrough]];
              case TypeKind::Custom: throw NotSupportedSerializeTypeException(type);
              default: return Form::Raw;  // whole numbers, floats, enumerations, spans, identifiers
          }
      }()),
      _size(type.Size) {}

// Gives each field the number of bytes from itself to the end of its stretch of raw fields, type
// codes included, which is why it goes backwards. Two 4-byte fields followed by a text get 16, 8
// and 0. The empty field added last ends the loops over fields, so this must run once, after the
// last real field is in place.
void Formatter::JoinRuns() {
    uint32_t run = 0;
    for (auto field = _fields.rbegin(); field != _fields.rend(); ++field) {
        run = field->RawSize ? run + sizeof field->TypeCode + field->RawSize : 0;
        field->Run = run;
    }
    _fields.emplace_back();
}

// Writes the value without a type code; where one is needed, `SerializeValue` has put it in front.
void Formatter::Serialize(Writer& writer, const void* value) const {
    switch (_form) {
        case Form::Raw: return writer.WriteBytes(value, _size);
        case Form::Boolean: return writer.Write(*static_cast<const bool*>(value));
        case Form::Char: return WriteChar(writer, *static_cast<const char16_t*>(value));
        case Form::Decimal: return writer.Write(ToWords(*static_cast<const Decimal*>(value)));
        case Form::DateTime: return WriteTime(writer, *static_cast<const DateTime*>(value), _resolver.Options().LocalDateTimeTransform);
        // Copied as it lies in memory; `ReadTimeOffset` expects the ticks first and then the
        // distance.
        case Form::DateTimeOffset: return writer.Write(*static_cast<const DateTimeOffset*>(value));
        case Form::Text: {
            const Text& text = *static_cast<const Text*>(value);
            if (text.IsNull()) return writer.Write<uint8_t>(0xFF);
            // A marker byte tells a text from null, so an empty text stays different from none.
            // "Hi" becomes 00 02 48 69.
            writer.Write<uint8_t>(0);
            writer.WriteLength(text.Length());
            return writer.WriteBytes(text.View().data(), text.Length());
        }
        case Form::ScalarArray:
        case Form::Array: {
            Items items = Type.Ops->View(value);
            // A null pointer means a null array. An empty array must come with a pointer that is
            // not null, and is written as the count 0.
            if (!items.First) return writer.Write(NullCode);
            writer.Write(items.Count);
            // Raw elements lie in memory just as they do in the bytes, so one copy takes them all
            // and no nesting level is needed.
            if (_form == Form::ScalarArray && _element->IsRaw()) {
                return writer.WriteBytes(items.First, size_t {items.Count} * _element->_size);
            }
            Level level(writer._depth);
            auto item = static_cast<const char*>(items.First);
            for (const char* end = item + size_t {items.Count} * _element->_size; item != end; item += _element->_size) {
                if (_form == Form::Array) {
                    _element->SerializeValue(writer, item);
                } else {
                    _element->Serialize(writer, item);
                }
            }
            return;
        }
        case Form::Optional:
            // A value that is there is written exactly like its element, with no marker of its
            // own.
            if (Items items = Type.Ops->View(value); items.Count) return _element->Serialize(writer, items.First);
            return writer.Write<uint8_t>(0xFF);
        case Form::Ref: {
            const AnyRef& object = *static_cast<const AnyRef*>(value);
            if (!object) return writer.Write<uint8_t>(0xFF);
            // The formatter is that of the object's actual type, which may extend the declared
            // one.
            return _resolver.ResolveFormatter(object.Type()).Serialize(writer, object.Address());
        }
        case Form::Record: return WriteRecord(writer, static_cast<const char*>(value));
    }
}

void Formatter::SerializeValue(Writer& writer, const void* value) const {
    if (_form == Form::Ref) {
        const AnyRef& object = *static_cast<const AnyRef*>(value);
        if (!object) return writer.Write(NullCode);
        // Comparing addresses spares the lookup when the object has exactly the declared type. The
        // code written next is that of the actual type, from which `ReadOther` can make the right
        // object.
        const Formatter& formatter = &object.Type() == &_element->Type ? *_element : _resolver.ResolveFormatter(object.Type());
        writer.Write(formatter.TypeCode);
        return formatter.WriteRecord(writer, static_cast<const char*>(object.Address()));
    }
    bool isNull =
        _form == Form::Text ? static_cast<const Text*>(value)->IsNull() : _form >= Form::ScalarArray && !Type.Ops->View(value).First;
    if (isNull) return writer.Write(NullCode);
    writer.Write(TypeCode);
    Serialize(writer, value);
}

// The byte 0 says that the record is there; a null reference has 0xFF in its place.
void Formatter::WriteRecord(Writer& writer, const char* record) const {
    Level level(writer._depth);
    writer.Write<uint8_t>(0);
    const Field* field = _fields.data();
    uint8_t* at;
    // Neighbouring fields mostly have the same size, and a loop for each size spares the processor the branches.
    auto copy = [&]<class Raw>(Raw) {
        // The first field is copied without a test, because `WithRaw` was given its size. The end
        // marker has the size 0, so the loop cannot run past it.
        do {
            std::memcpy(at, &field->TypeCode, sizeof field->TypeCode);
            std::memcpy(at + sizeof field->TypeCode, record + field->Offset, sizeof(Raw));
            at += sizeof field->TypeCode + sizeof(Raw);
            ++field;
        } while (field->RawSize == sizeof(Raw));
    };
    for (; field->Value; ++field) {
        // Room for the entire run is made once, so the copies write through `at` without further
        // checks. For a field that is not raw the run is 0 and nothing is copied.
        at = writer.Room(field->Run);
        while (field->RawSize) WithRaw(field->RawSize, copy);
        // The writer must know the new end before the next field is written through it, as that
        // call may move the buffer and make `at` stale.
        writer.Advance(at);
        // `field` may now be at the end marker; the loop's step would go beyond it.
        if (!field->Value) return;
        field->Value->SerializeValue(writer, record + field->Offset);
    }
}

// Returns false where the bytes hold null, after `value` has been set to null. The value must
// already be constructed, since texts and references are assigned to.
bool Formatter::Deserialize(Reader& reader, void* value) const {
    switch (_form) {
        case Form::Raw: std::memcpy(value, reader.Take(_size), _size); return true;
        case Form::Boolean: *static_cast<bool*>(value) = reader.Read<uint8_t>(); return true;
        case Form::Char: *static_cast<char16_t*>(value) = reader.ReadChar(); return true;
        case Form::Decimal: *static_cast<Decimal*>(value) = ReadDecimal(reader); return true;
        case Form::DateTime: *static_cast<DateTime*>(value) = ReadTime(reader, _resolver.Options().LocalDateTimeTransform); return true;
        case Form::DateTimeOffset: *static_cast<DateTimeOffset*>(value) = ReadTimeOffset(reader); return true;
        case Form::Text: {
            if (reader.Read<uint8_t>() == 0xFF) break;
            uint32_t length = reader.ReadLength();
            std::string_view bytes(reinterpret_cast<const char*>(reader.Take(length)), length);
            *static_cast<Text*>(value) = reader._borrowTexts ? Text::Borrow(bytes) : Text(bytes);
            return true;
        }
        case Form::ScalarArray: {
            // A character takes at least one byte, though it has two in memory. The count is
            // checked before `Renew` makes the elements: with 100 bytes left, at most 12 elements
            // of 8 bytes are accepted.
            auto count = reader.ReadCount(_element->_form == Form::Char ? 1 : _element->_size);
            if (!count) break;
            Items items = Type.Ops->Renew(value, *count);
            if (_element->_form == Form::Raw) {
                size_t size = size_t {*count} * _element->_size;
                // An empty array may have no address to copy to, and `memcpy` must not be given a
                // null pointer even for 0 bytes.
                if (size) std::memcpy(items.First, reader.Take(size), size);
                return true;
            }
            auto item = static_cast<char*>(items.First);
            for (uint32_t left = *count; left; --left, item += _element->_size) _element->Deserialize(reader, item);
            return true;
        }
        case Form::Array: {
            // The default of 4 bytes is the type code, or `NullCode`, that stands before each
            // element.
            auto count = reader.ReadCount();
            if (!count) break;
            Level level(reader._depth);
            auto item = static_cast<char*>(Type.Ops->Renew(value, *count).First);
            for (uint32_t left = *count; left; --left, item += _element->_size) _element->DeserializeValue(reader, item);
            return true;
        }
        case Form::Optional: return _element->Deserialize(reader, Type.Ops->Renew(value, 1).First);
        case Form::Ref: {
            // The object is filled before it is assigned, so an exception on the way leaves the
            // old reference in place.
            AnyRef object = AnyRef::Make(_element->Type);
            if (!_element->ReadRecord(reader, static_cast<char*>(object.Address()))) break;
            *static_cast<AnyRef*>(value) = std::move(object);
            return true;
        }
        case Form::Record: return ReadRecord(reader, static_cast<char*>(value));
    }
    // The forms that found a null marker break out of the switch and end here.
    SetNull(value);
    return false;
}

// Equal codes are the usual case and need no lookup. Null, derived records and mismatches all go
// through `ReadOther`.
bool Formatter::DeserializeValue(Reader& reader, void* value) const {
    uint32_t typeCode = reader.Read<uint32_t>();
    if (typeCode == TypeCode) [[likely]]
        return Deserialize(reader, value);
    return ReadOther(reader, typeCode, value);
}

bool Formatter::ReadRecord(Reader& reader, char* record) const {
    if (reader.Read<uint8_t>() == 0xFF) return false;
    Level level(reader._depth);
    const Field* field = _fields.data();
    const uint8_t* at;
    // False at a value with another type code, which `DeserializeValue` reads below.
    auto copy = [&]<class Raw>(Raw) {
        do {
            uint32_t typeCode;
            std::memcpy(&typeCode, at, sizeof typeCode);
            // `at` still points to the type code here, so the slower path can read it again.
            if (typeCode != field->TypeCode) [[unlikely]]
                return false;
            at += sizeof typeCode;
            std::memcpy(record + field->Offset, at, sizeof(Raw));
            // A `bool` may only hold 0 or 1 in memory, so a byte such as 5 is stored as 1, the
            // same result as in `Deserialize`.
            if (sizeof(Raw) == 1 && *at > 1 && field->Value->_form == Form::Boolean) record[field->Offset] = 1;
            at += sizeof(Raw);
            ++field;
        } while (field->RawSize == sizeof(Raw));
        return true;
    };
    for (; field->Value; ++field) {
        // One comparison covers the whole run. Having fewer bytes is not yet an error: a null
        // takes only 4 bytes where a 4-byte field with its code takes 8, so the fields are then
        // read one by one, each with its own check.
        if (field->Run <= reader.Left()) {
            at = reader._at;
            while (field->RawSize && WithRaw(field->RawSize, copy)) {
            }
            // Hands the position back before `DeserializeValue` goes on from it. After a field of
            // another type, the next field starts a new run, which is why each field has a run
            // length of its own.
            reader._at = at;
            if (!field->Value) return true;
        }
        field->Value->DeserializeValue(reader, record + field->Offset);
    }
    return true;
}

bool Formatter::ReadOther(Reader& reader, uint32_t typeCode, void* value) const {
    if (typeCode == NullCode) {
        SetNull(value);
        return false;
    }
    // The bits for the array levels are taken off, so the lookup finds the innermost element's
    // type.
    const Formatter* other = _resolver.ResolveFormatter(typeCode & ~kArrayLevels);
    if (!other) throw NotSupportedSerializeTypeCodeException(typeCode);

    // A reference may also hold a record that extends the declared one. The same goes for arrays of references.
    const Formatter* declared = this;
    while (declared->_form == Form::Array) declared = declared->_element;
    // Only references can hold another type than the declared one, and the array levels must be
    // the same: an array of derived records fits an array of references to their base, but a
    // single record does not.
    bool fits =
        declared->_form == Form::Ref && other->Type.IsA(declared->_element->Type) && (typeCode & kArrayLevels) == (TypeCode & kArrayLevels);
    if (!fits) {
        throw TypeMismatch(Format("A value of type '{0}' cannot be read where '{1}' is declared.", Reflections::FullName(other->Type),
                                  Reflections::FullName(Type)));
    }
    // For an array, the declared array type is built, and each element then names its own type.
    if (declared != this) return Deserialize(reader, value);
    // The object is made with the type found in the bytes, so the fields that a derived record
    // adds are kept.
    AnyRef object = AnyRef::Make(other->Type);
    bool isThere = other->Deserialize(reader, object.Address());
    *static_cast<AnyRef*>(value) = isThere ? std::move(object) : AnyRef();
    return isThere;
}

// Moves past a value and its type code without building anything; false means that it was null. If
// another type that is no array stands there, its own formatter is looked up, because the number
// of bytes depends on it.
bool Formatter::SkipValue(Reader& reader) const {
    uint32_t typeCode = reader.Read<uint32_t>();
    if (typeCode == NullCode) return false;
    const Formatter* formatter = this;
    if (typeCode != TypeCode && !(typeCode & kArrayLevels)) formatter = _resolver.ResolveFormatter(typeCode);
    if (!formatter) throw NotSupportedSerializeTypeCodeException(typeCode);
    return formatter->Skip(reader);
}

bool Formatter::Skip(Reader& reader) const {
    switch (_form) {
        case Form::Raw:
        case Form::Boolean:
        case Form::Decimal:
        case Form::DateTimeOffset: reader.Take(_size); return true;
        // A character takes one to three bytes, so it has to be read to find its end.
        case Form::Char: reader.ReadChar(); return true;
        // Goes by what `WriteTime` puts out, the kind and then the word.
        case Form::DateTime: reader.Take(sizeof(DateTimeKind) + sizeof(int64_t)); return true;
        case Form::Text:
            if (reader.Read<uint8_t>() == 0xFF) return false;
            reader.Take(reader.ReadLength());
            return true;
        case Form::ScalarArray: {
            bool isSized = _element->_form != Form::Char;
            auto count = reader.ReadCount(isSized ? _element->_size : 1);
            if (!count) return false;
            if (isSized) reader.Take(size_t {*count} * _element->_size);
            for (uint32_t left = isSized ? 0 : *count; left; --left) reader.ReadChar();
            return true;
        }
        case Form::Array: {
            auto count = reader.ReadCount();
            Level level(reader._depth);
            // Each element has its own type code, so none can be passed over by size alone.
            for (uint32_t left = count.value_or(0); left; --left) _element->SkipValue(reader);
            return count.has_value();
        }
        case Form::Optional:
        case Form::Ref: return _element->Skip(reader);
        case Form::Record: {
            if (reader.Read<uint8_t>() == 0xFF) return false;
            Level level(reader._depth);
            for (const Field* field = _fields.data(); field->Value; ++field) {
                // The same check as in `ReadRecord`: the bytes for the run are there, so the
                // position may move without `Take`.
                if (field->Run <= reader.Left()) {
                    while (field->RawSize) {
                        uint32_t typeCode;
                        std::memcpy(&typeCode, reader._at, sizeof typeCode);
                        // Leaves the position before the type code, which `SkipValue` reads again
                        // below.
                        if (typeCode != field->TypeCode) break;
                        reader._at += sizeof typeCode + field->RawSize;
                        ++field;
                    }
                    if (!field->Value) return true;
                }
                field->Value->SkipValue(reader);
            }
            return true;
        }
    }
    return false;
}

// Leaves the value as null, or as zero bytes for forms that have no null. Texts and references are
// assigned, not overwritten with zeros, so that what they held is released properly.
void Formatter::SetNull(void* value) const {
    switch (_form) {
        case Form::Text: *static_cast<Text*>(value) = {}; break;
        case Form::Ref: *static_cast<AnyRef*>(value) = {}; break;
        case Form::ScalarArray:
        case Form::Array:
        // The count -1 stands for null, as opposed to 0 for an empty array.
        case Form::Optional: Type.Ops->Renew(value, -1); break;
        case Form::Record: break;  // it was just constructed
        default: std::memset(value, 0, _size);
    }
}

Text Formatter::ToText() const {
    return Format("0x{0:X8}: {1}", TypeCode, Reflections::FullName(Type));
}

}  // namespace NX::Serialization
