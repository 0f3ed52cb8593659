/*
 * Reads arbitrary bytes as an object, writes it, and checks that reading and writing again gives
 * the same bytes. The record types below exist to offer the serializer many kinds of field, among
 * them inheritance, references and nested arrays.
 */
#include "libs/serialization/ObjectSerializer.h"
#include "libs/serialization/Reflections.h"
#include "libs/utilities/Values.h"

using namespace NX;
using namespace NX::Serialization;

namespace {

enum class Kind : int16_t { One = 1 };
ENUM(Kind)
ENUM_NAMES("F.Kind", Kind, One)

struct Leaf {
    int64_t Number = 0;
    RECORD(Leaf)
};
RECORD_FIELDS("F.Leaf", Leaf, Number)

/// Holds every kind of field.
struct Node : Leaf {
    bool Switch = false;
    char16_t Letter = u'a';
    ::Kind Kind {};
    Text Name {};
    Decimal Rate {};
    DateTime Time {};
    DateTimeOffset Clock {};
    std::optional<Guid> Id {};
    Leaf Inside {};
    Ref<Leaf> Other {};
    Array<Ref<Leaf>> Others {};
    Array<Text> Names {};
    Array<bool> Switches {};
    Array<char16_t> Letters {};
    Array<Array<Decimal>> Rates {};
    RECORD(Node, Leaf)
};
RECORD_FIELDS("F.Node", Node, Switch, Letter, Kind, Name, Rate, Time, Clock, Id, Inside, Other, Others, Names, Switches, Letters, Rates)

}  // namespace

/// What can be read can be written, too, and then reads as the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const ObjectSerializer serializer({.LocalDateTimeTransform = LocalDateTimeTransform::KindAndTicks});
    if (!data) return 0;
    AnyRef object;
    try {
        object = serializer.Deserialize({data, size});
    } catch (const Error&) {
        return 0;
    }
    if (!object) return 0;
    // Stands outside the try blocks, so an Error thrown while dumping ends the run.
    Reflections::DumpObject(object);
    try {
        Bytes written = serializer.Serialize(object);
        // Compares two writings and not the input, since the same object may be encoded in more
        // than one way.
        if (serializer.Serialize(serializer.Deserialize(written)) != written) __builtin_trap();
        Reader reader(written);
        // Skipping has to end exactly where the written value ends.
        serializer.Resolver().ResolveFormatter(object.Type()).SkipValue(reader);
        if (reader.Left()) __builtin_trap();
    } catch (const ArgumentError&) {
        // Half of a surrogate pair can be read but not written.
    }
    return 0;
}
