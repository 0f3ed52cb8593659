#include "ui/widgets/time/PeriodText.h"

#include "core/Widgets.h"
#include "settings/Settings.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

Text PeriodText(uint32_t text, DateTime startUtc, DateTime endUtc) {
    constexpr uint32_t kAlwaysOpen = 19805;
    if (std::max(startUtc, endUtc) == DateTime()) return GetString(kAlwaysOpen);
    return FormatString(text, GameTimeText(startUtc), GameTimeText(endUtc));
}

Text EventPeriodText(DateTime startUtc, DateTime endUtc) {
    constexpr uint32_t kDateFormat = 21014, kPeriod = 21015;
    if (std::max(startUtc, endUtc) == DateTime()) return PeriodText(kPeriod, {}, {});
    auto date = [](DateTime utc) { return utc > DateTime() ? Settings::UtcToGame(utc).ToText(GetString(kDateFormat)) : Text(""); };
    return FormatString(kPeriod, date(startUtc), date(endUtc));
}

}  // namespace game
