#pragma once

#include "settings/Prelude.h"

namespace game {

class GameSettingContext;

/// The amount that a member is about to donate. It changes in steps, within the daily limit and the player's money.
class DonationAmount {
public:
    DonationAmount() = default;
    DonationAmount(const GameSettingContext& settings, int64_t money, int64_t donatedToday);

    int64_t Selected() const { return _selected; }
    /// What the daily limit still allows, even if the player cannot pay it.
    int64_t LeftToday() const { return _leftToday; }
    int64_t Min() const { return _min; }
    int64_t Max() const { return _max; }

    bool CanAdd(int32_t steps) const { return IsAllowed(_selected + steps * _step); }
    /// Returns false and changes nothing if the new amount is out of range.
    bool Add(int32_t steps) { return Select(_selected + steps * _step); }
    /// Takes a position from 0, the minimum, to 1, the maximum.
    bool Slide(float share);
    /// The position of the selected amount. 1 when there is nothing to choose.
    float Share() const { return _min < _max ? static_cast<float>(_selected - _min) / static_cast<float>(_max - _min) : 1; }
    /// Takes a typed amount, which need not be a whole number of steps. Too much selects the maximum; too little selects the minimum and
    /// returns false.
    bool Type(uint64_t number);

private:
    int64_t _step = 1, _leftToday = 0, _min = 1, _max = 1, _selected = 1;

    bool IsAllowed(int64_t amount) const { return amount >= _min && amount <= _max; }
    int64_t RoundDown(int64_t amount) const { return _step ? amount / _step * _step : 0; }
    bool Select(int64_t amount);
};

}  // namespace game
