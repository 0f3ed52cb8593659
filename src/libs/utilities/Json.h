#pragma once

#include "libs/utilities/Ref.h"

namespace NX {

// JSON over type descriptions: a record is an object whose members have its field names, an enumeration a number, an
// identifier its lower-case text, a decimal a number that keeps every digit, a time "yyyy-MM-ddTHH:mm:ss.fffffffZ".

struct JsonOptions {
    bool Indented = false;
    bool LeaveOutNull = false;
};

Text WriteJson(const TypeInfo& type, const void* value, JsonOptions options = {});

/// Reads into an existing value: fields that the text lacks stay as they are, and unknown members are skipped. Numbers may be written as
/// texts, and enumerations as member names. Throws `FormatError` with line and column.
void ReadJson(std::string_view json, const TypeInfo& type, void* value);

template <class T>
Text ToJson(const T& value, JsonOptions options = {}) {
    return WriteJson(TypeOf<T>(), &value, options);
}

template <class T>
T FromJson(std::string_view json) {
    T value {};
    ReadJson(json, TypeOf<T>(), &value);
    return value;
}

}  // namespace NX
