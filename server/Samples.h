#pragma once

#include "server/Rule.h"

namespace server {

/// The players that tests, pictures and `./dev run --player` begin with. Each is an account of its own.
enum class Sample : uint8_t {
    New,    // has just arrived, with the tutorial behind it
    Mid,    // in the second chapter, with a bit of everything
    Late,   // has opened every feature
    Large,  // the late one with 500 heroes and 2,000 pieces of equipment
    Fresh,  // the new one before the tutorial
    Back,   // has come back today, after more than a month
};
/// `Large` has come as far as `Late`.
constexpr bool HasOpenedAll(Sample sample) {
    return sample == Sample::Late || sample == Sample::Large;
}
/// By the names that `--player` takes.
std::optional<Sample> FindSample(std::string_view name);
/// All of them: "fresh, new, ...".
Text SampleNames();

/// Where the clock of a test stands: a Wednesday, at noon in game time.
inline const DateTime kSampleTime(2026, 6, 10, 4, 0, 0, DateTimeKind::Utc);

/// The tables of content/, loaded once.
const GameSettingContext& SampleTables();

/// The player as it is at that time. For `kSampleTime` each is made once, and a copy costs next to nothing.
Records MakeSample(Sample sample, DateTime now = kSampleTime);

/// What a feature adds to the sample players: a guild, a season, floors of a tower. They have their level, stages and heroes by then.
/// `Fresh` comes as `New`, and `Back` as `Mid`.
using OnSample = Hook<Sample>;

}  // namespace server
