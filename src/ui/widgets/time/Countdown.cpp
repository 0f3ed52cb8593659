#include "ui/widgets/time/Countdown.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"

namespace game {

namespace {
constexpr uint32_t kDays = 1010, kHours = 1011, kMinutes = 1012, kLeft = 1027, kDaysBeforeClock = 1033;
}

Text TimeText::LargestUnit(TimeSpan span, uint32_t seconds) {
    return GUIExtensions::ToCountFormat(span, GetString(kDays), GetString(kHours), GetString(kMinutes), GetString(seconds));
}

Text TimeText::Left(TimeSpan span) {
    return GetString(kLeft) + LargestUnit(span);
}

Text TimeText::DaysAndClock(TimeSpan span) {
    const Text clock = span.ToText("hh\\:mm\\:ss");
    const auto days = static_cast<int32_t>(span.TotalDays());
    return days < 1 ? clock : FormatString(kDaysBeforeClock, days) + clock;
}

COMPONENT_FIELDS(Countdown)

void Countdown::Begin(const Handle<Label>& label, DateTime end, Func<Text(TimeSpan)> words, Action<> ended, float every) {
    Countdown& countdown = *label->Object().GetOrAdd<Countdown>();
    countdown._label = label;
    countdown._endTime = end;
    countdown._words = std::move(words);
    countdown._ended = std::move(ended);
    countdown._every = every;
    countdown._nextUpdateTime = 0;
    countdown.playUpdate = true;
    countdown.Write();
}

void Countdown::Stop(const Handle<Label>& label) {
    if (Handle<Countdown> countdown = label->Object().Get<Countdown>()) countdown->playUpdate = false;
}

void Countdown::OnFrame() {
    if (!playUpdate || Clock::Now() < _nextUpdateTime) return;
    _nextUpdateTime = Clock::Now() + _every;
    Write();
    if (GData::ServerTime() <= _endTime) return;
    playUpdate = false;
    _ended();
}

void Countdown::Write() {
    _label->text = _words(std::max(_endTime - GData::ServerTime(), TimeSpan()));
}

}  // namespace game
