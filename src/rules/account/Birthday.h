#pragma once

#include "settings/Prelude.h"

namespace game {

/// A birthday has no year, so its February has 29 days.
struct Birthday {
    static constexpr uint32_t Months = 12;

    /// 31 for a number that is no month.
    static constexpr uint32_t DaysIn(uint32_t month) {
        constexpr uint32_t days[Months] {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
        return month >= 1 && month <= Months ? days[month - 1] : 31;
    }
    static constexpr bool IsValid(uint32_t month, uint32_t day) {
        return month >= 1 && month <= Months && day >= 1 && day <= DaysIn(month);
    }
};

}  // namespace game
