#include "ui/widgets/time/PeriodText.h"

#include "core/Widgets.h"
#include "settings/Settings.h"

namespace game {

Text PeriodText(uint32_t text, DateTime startUtc, DateTime endUtc, const Text& dateFormat) {
    constexpr uint32_t kAlwaysOpen = 19805;
    if (std::max(startUtc, endUtc) == DateTime()) return GetString(kAlwaysOpen);
    auto date = [&](DateTime utc) { return utc == DateTime() ? Text("") : Settings::UtcToGame(utc).ToText(dateFormat); };
    return endUtc == DateTime() ? FormatString(TextId("Widgets.Since"), date(startUtc)) : FormatString(text, date(startUtc), date(endUtc));
}

Text EventPeriodText(DateTime startUtc, DateTime endUtc) {
    constexpr uint32_t kDateFormat = 21014, kPeriod = 21015;
    return PeriodText(kPeriod, startUtc, endUtc, GetString(kDateFormat));
}

}  // namespace game
