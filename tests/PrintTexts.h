#pragma once

#include "libs/utilities/Text.h"

#include <gtest/gtest.h>

// GoogleTest takes a C string for a plain pointer, unless it knows that the other side of a comparison compares letters.
template <>
class testing::internal::FormatForComparison<const char*, NX::Text> {
public:
    static std::string Format(const char* words) { return testing::PrintToString(NX::Text(words)); }
};
