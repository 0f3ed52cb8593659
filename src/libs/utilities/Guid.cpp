#include "libs/utilities/Guid.h"

#include "libs/utilities/Errors.h"

#include <charconv>
#include <openssl/rand.h>

namespace NX {

namespace {

// The bytes in the order of the text form, whose first three groups are little-endian.
constexpr uint8_t kTextOrder[] {3, 2, 1, 0, 5, 4, 7, 6, 8, 9, 10, 11, 12, 13, 14, 15};
constexpr std::string_view kForm = "00000000-0000-0000-0000-000000000000";

}  // namespace

Guid Guid::NewGuid() {
    Guid id;
    if (RAND_bytes(id.Bytes.data(), static_cast<int>(id.Bytes.size())) != 1) throw InvalidOperation("The system gives no random numbers.");
    id.Bytes[7] = (id.Bytes[7] & 0x0F) | 0x40;
    id.Bytes[8] = (id.Bytes[8] & 0x3F) | 0x80;
    return id;
}

bool Guid::TryParse(std::string_view text, Guid& value) {
    if (text.starts_with('{') && text.ends_with('}')) text = text.substr(1, text.size() - 2);
    if (text.size() != kForm.size()) return false;
    Guid id;
    const char* at = text.data();
    for (uint8_t index : kTextOrder) {
        if (kForm[static_cast<size_t>(at - text.data())] == '-') {
            if (*at != '-') return false;
            ++at;
        }
        auto [end, error] = std::from_chars(at, at + 2, id.Bytes[index], 16);
        if (error != std::errc() || end != at + 2) return false;
        at += 2;
    }
    value = id;
    return true;
}

Guid Guid::Parse(std::string_view text) {
    Guid id;
    if (!TryParse(text, id)) throw FormatError("This is no identifier: " + Text(text));
    return id;
}

Text Guid::ToText() const {
    constexpr std::string_view kDigits = "0123456789abcdef";
    std::string text(kForm);
    size_t at = 0;
    for (uint8_t index : kTextOrder) {
        if (text[at] == '-') ++at;
        text[at++] = kDigits[Bytes[index] >> 4];
        text[at++] = kDigits[Bytes[index] & 15];
    }
    return Text(text);
}

}  // namespace NX
