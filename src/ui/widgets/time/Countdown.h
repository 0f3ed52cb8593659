#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// The ways to write a span of time.
struct TimeText {
    /// "3d", else "5h", and so on; `seconds` is the text for less than a minute.
    static Text LargestUnit(TimeSpan span, uint32_t seconds = 1014);
    /// The same behind "Left: ".
    static Text Left(TimeSpan span);
    /// "1d 02:00:00", and without the days on the last one.
    static Text DaysAndClock(TimeSpan span);
};

/// Keeps in a label how long it is until a moment of the server's clock, and tells once that it has passed. It rests while it is hidden.
///
///     Countdown::Begin(_tiemText, data->EndTime, &TimeText::Left, {this, &EventActivityBtn::Ended});
class Countdown final : public Component {
    COMPONENT(Countdown)

public:
    /// In place of the one that the label had. The text is written at once; `ended` never runs inside this call.
    static void Begin(const Handle<Label>& label, DateTime end, Func<Text(TimeSpan)> words, Action<> ended = {}, float every = 0.5f);
    static void Stop(const Handle<Label>& label);

protected:
    void OnFrame() override;

private:
    Handle<Label> _label;
    DateTime _endTime;
    Func<Text(TimeSpan)> _words;
    Action<> _ended;
    float _every = 0;
    double _nextUpdateTime = 0;
    bool playUpdate = false;

    void Write();
};

}  // namespace game
