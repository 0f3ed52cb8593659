#pragma once

#include "core/GameTime.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// "2d" or "2d 05:03:09".
enum class TimeText : uint8_t { LargestUnit, DaysAndClock };

inline constexpr uint32_t kCountedSeconds = 1013, kUnderAMinute = 1014;

struct CountdownStyle {
    TimeText Form = TimeText::LargestUnit;
    /// The text for the last minute.
    uint32_t Seconds = kCountedSeconds;
    /// The words around the time, like `GetString(2037)`.
    Text Around = "{0}";
    /// Shown from the end on, in place of a time of nothing.
    std::optional<Text> Over {};
    float Every = 0.5f;
    /// Writes the time in place of `Form`, for a window that has texts of its own for the units.
    Text (*Words)(TimeSpan left) = nullptr;
};

/// A time that is left, in words; nothing less than zero.
Text TimeLeftText(TimeSpan left, const CountdownStyle& style = {});

/// Whether it ends when nobody will see it. Then there is no time to count.
bool IsForGood(DateTime endUtc);

/// The clock of a span with all its hours: "25:05:00". Nothing less than zero; also for `CountdownStyle::Words`.
Text ClockText(TimeSpan left);
/// The same with minutes and seconds only: "09:59", "75:00".
Text MinutesText(TimeSpan left);

/// Keeps a label counting down to a moment of the server's time. It rests while the label is hidden.
///
///     Countdown::Start(_timeText, data->EndTime, {.Seconds = kUnderAMinute}, {this, &RaidWnd::Ended});
class Countdown final : public Component {
    COMPONENT(Countdown)

public:
    /// In place of the label's earlier countdown. `ended` runs once, and never inside this call.
    static void Start(const Handle<Label>& label, DateTime endUtc, CountdownStyle style = {}, Action<> ended = {});
    /// The text stays.
    static void Stop(const Handle<Label>& label);

protected:
    void OnFrame() override;

private:
    Handle<Label> _label;
    DateTime _end;
    CountdownStyle _style;
    Action<> _ended;
    double _nextUpdateTime = 0;

    /// False from the end on.
    bool Draw();
};

}  // namespace game
