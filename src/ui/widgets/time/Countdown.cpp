#include "ui/widgets/time/Countdown.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"

namespace game {

COMPONENT_FIELDS(Countdown)

namespace {

constexpr uint32_t kDays = 1010, kHours = 1011, kMinutes = 1012, kDaysBeforeClock = 1033;

Text TimeAlone(TimeSpan left, const CountdownStyle& style) {
    if (style.Words) return style.Words(left);
    if (style.Form == TimeText::LargestUnit)
        return GUIExtensions::ToCountFormat(left, GetString(kDays), GetString(kHours), GetString(kMinutes), GetString(style.Seconds));
    const int64_t all = left.Ticks / TimeSpan::TicksPerSecond, days = all / 86400;
    const Text clock = Format("{0:00}:{1:00}:{2:00}", all / 3600 % 24, all / 60 % 60, all % 60);
    return days > 0 ? FormatString(kDaysBeforeClock, days) + clock : clock;
}

}  // namespace

Text TimeLeftText(TimeSpan left, const CountdownStyle& style) {
    if (left.Ticks <= 0 && style.Over) return *style.Over;
    return Format(style.Around, TimeAlone(std::max(left, TimeSpan()), style));
}

bool IsForGood(DateTime endUtc) {
    return endUtc - GData::ServerTime() > TimeSpan::Days(3650);
}

Text ClockText(TimeSpan left) {
    const int64_t seconds = std::max<int64_t>(left.Ticks / TimeSpan::TicksPerSecond, 0);
    return Format("{0}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

Text MinutesText(TimeSpan left) {
    const int64_t seconds = std::max<int64_t>(left.Ticks / TimeSpan::TicksPerSecond, 0);
    return Format("{0:00}:{1:00}", seconds / 60, seconds % 60);
}

void Countdown::Start(const Handle<Label>& label, DateTime endUtc, CountdownStyle style, Action<> ended) {
    Countdown& countdown = *label->Object().GetOrAdd<Countdown>();
    countdown._label = label;
    countdown._end = endUtc;
    countdown._style = std::move(style);
    countdown._ended = std::move(ended);
    countdown.Enable();
    countdown.Draw();
}

void Countdown::Stop(const Handle<Label>& label) {
    if (Handle<Countdown> countdown = label->Object().Get<Countdown>()) countdown->Enable(false);
}

void Countdown::OnFrame() {
    if (!_label || !Clock::HasPassed(_nextUpdateTime, Clock::Now())) return;
    const bool isRunning = Draw();
    if (isRunning) return;
    Enable(false);
    std::exchange(_ended, {})();
}

bool Countdown::Draw() {
    const TimeSpan left = _end - GData::ServerTime();
    _nextUpdateTime = Clock::Now() + _style.Every;
    _label->text = TimeLeftText(left, _style);
    return left.Ticks > 0;
}

}  // namespace game
