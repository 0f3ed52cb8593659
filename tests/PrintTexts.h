#pragma once

#include "libs/utilities/Types.h"

#include <gtest/gtest.h>

// GoogleTest takes a C string for a plain pointer, unless it knows that the other side of a comparison compares letters.
template <>
class testing::internal::FormatForComparison<const char*, NX::Text> {
public:
    static std::string Format(const char* words) { return testing::PrintToString(NX::Text(words)); }
};

// GoogleTest prints the bytes of an enumeration, which say nothing of why a server refused.
template <class E>
    requires std::is_enum_v<E> && requires(E value) { DescribeEnum(value); }
class testing::internal::UniversalPrinter<E> {
public:
    static void Print(const E& value, std::ostream* out) { *out << NX::NameOf(value); }
};
