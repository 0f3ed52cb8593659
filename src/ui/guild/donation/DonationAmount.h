#pragma once

#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// The amount that a member is about to donate. It changes in steps, within what the day and the purse still allow.
class DonationAmount {
public:
    DonationAmount() = default;
    DonationAmount(const GameSettingContext& settings, int64_t money, int64_t donatedToday);

    int64_t Selected() const { return _selected; }
    /// Whatever the purse holds.
    int64_t LeftToday() const { return _leftToday; }
    int64_t Min() const { return _min; }
    int64_t Max() const { return _max; }

    bool CanAdd(int32_t steps) const { return IsAllowed(_selected + steps * _step); }
    // False where that is out of reach; nothing changes then.
    bool Add(int32_t steps) { return Select(_selected + steps * _step); }
    /// From 0, the least, to 1, the most.
    bool Slide(float share);
    /// What was typed; above the most it counts as that. It need not be a whole number of steps. Too little chooses the least.
    bool Type(uint64_t number);

private:
    int64_t _step = 1, _leftToday = 0, _min = 1, _max = 1, _selected = 1;

    bool IsAllowed(int64_t amount) const { return amount >= _min && amount <= _max; }
    bool Select(int64_t amount);
};

}  // namespace game
