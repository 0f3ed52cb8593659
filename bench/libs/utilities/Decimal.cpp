#include "libs/utilities/Decimal.h"

#include "Numbers.h"

#include <cmath>

using NX::Decimal;

namespace {

namespace exact {
Decimal Make(Number number) {
    auto bits = static_cast<uint64_t>(number.Coefficient);
    return Decimal::FromParts(static_cast<uint32_t>(bits), static_cast<uint32_t>(bits >> 32), 0, false,
                              static_cast<uint8_t>(number.Places));
}
MEASURE_ALL(Decimal)
}  // namespace exact

namespace plain {
double Make(Number number) {
    return static_cast<double>(number.Coefficient) / std::pow(10, number.Places);
}
MEASURE_ALL(double)
}  // namespace plain

}  // namespace
