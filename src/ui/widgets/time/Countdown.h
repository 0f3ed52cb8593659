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
    /// Shown when the time is over, in place of a time of 0.
    std::optional<Text> Over {};
    float Every = 0.5f;
    /// Writes the time in place of `Form`, like `ClockText`, or with the window's own texts for the units.
    Text (*Words)(TimeSpan left) = nullptr;
};

/// The time that is left, in words. A time below 0 counts as 0.
Text TimeLeftText(TimeSpan left, const CountdownStyle& style = {});

/// True if the end is more than ten years away. Then no time is shown.
bool IsForGood(DateTime endUtc);

/// The time as hours, minutes and seconds: "25:05:00". A time below 0 counts as 0.
Text ClockText(TimeSpan left);
/// The time as minutes and seconds: "09:59", "75:00".
Text MinutesText(TimeSpan left);

/// Shows in a label the time until a moment of the server's time. While the label is hidden, it rests, and `ended` waits.
///
///     Countdown::Start(_timeText, data->EndTime, {.Seconds = kUnderAMinute}, {this, &MyWnd::Ended});
class Countdown final : public Component {
    COMPONENT(Countdown)

public:
    /// Replaces the label's earlier countdown. `ended` runs once, and never inside this call.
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

    /// False when the time is over.
    bool Draw();
};

}  // namespace game
