#include "ui/guild/donation/DonationAmount.h"

#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

DonationAmount::DonationAmount(const GameSettingContext& settings, int64_t money, int64_t donatedToday) {
    auto parameter = [&](ParameterDefine define) { return int64_t {GetParameter<int32_t>(settings, define)}; };
    _step = parameter(ParameterDefine::GuildDonateAmountBase);
    _min = donatedToday >= 1 ? _step : parameter(ParameterDefine::GuildDonateAmountMin) * _step;
    _leftToday = parameter(ParameterDefine::GuildDonateAmountMax) * _step - donatedToday;
    _max = money < _leftToday ? RoundDown(money) : _leftToday;
    _selected = _min;
}

bool DonationAmount::Select(int64_t amount) {
    const bool isAllowed = IsAllowed(amount);
    if (isAllowed) _selected = amount;
    return isAllowed;
}

bool DonationAmount::Slide(float share) {
    const auto way = static_cast<int64_t>(static_cast<double>(_max - _min) * share);
    return Select(_min + RoundDown(way));
}

bool DonationAmount::Type(uint64_t number) {
    const auto most = static_cast<uint64_t>(std::max<int64_t>(_max, 1));
    const auto amount = static_cast<int64_t>(std::clamp<uint64_t>(number, 1, most));
    const bool isEnough = Select(amount);
    if (!isEnough) Select(_min);
    return isEnough;
}

}  // namespace game
