#include "Numbers.h"

#include <decimal/decimal>

using std::decimal::decimal128;

static decimal128 Make(Number number) {
    return std::decimal::make_decimal128(number.Coefficient, -number.Places);
}
MEASURE_ALL(decimal128)
