/*
 * Reads arbitrary text as JSON into one record with many kinds of field, and traps if writing,
 * reading and writing again changes the text. Only the first reading may fail.
 */
#include "libs/utilities/Json.h"

#include "libs/utilities/Values.h"

namespace {

using namespace NX;

enum class Shape : uint8_t { Round = 1, Square = 2 };
ENUM(Shape)
ENUM_NAMES("Fuzz.Shape", Shape, Round, Square)

struct Everything {
    Text Name;
    bool Flag = false;
    int8_t Small = 0;
    uint64_t Large = 0;
    char16_t Letter = u'a';
    float Single = 0;
    double Double = 0;
    Decimal Exact;
    DateTime Time;
    TimeSpan Span;
    std::optional<Guid> Id;
    Shape Form = Shape::Round;
    Array<Array<int>> Numbers;
    // Lets the input nest records to a depth of its own choice.
    Array<Ref<Everything>> Children;
    RECORD(Everything)
};
RECORD_FIELDS("Fuzz.Everything", Everything, Name, Flag, Small, Large, Letter, Single, Double, Exact, Time, Span, Id, Form, Numbers,
              Children)

}  // namespace

/// What can be read can be written, too, and then reads as the same.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Everything value;
    try {
        ReadJson({reinterpret_cast<const char*>(data), size}, TypeOf<Everything>(), &value);
    } catch (const Error&) {
        return 0;
    }
    Text written = ToJson(value);
    // Texts are compared instead of values, because a NaN would not equal itself.
    if (ToJson(FromJson<Everything>(written)) != written) __builtin_trap();
    return 0;
}
