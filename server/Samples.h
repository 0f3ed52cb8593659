#pragma once

#include "server/Rule.h"

namespace server {

/// The players that tests, pictures and `./dev run --player` begin with. Each is an account of its own.
enum class Sample : uint8_t {
    New,    // has just finished the tutorial
    Mid,    // in the second chapter, with a bit of everything
    Late,   // has opened every feature
    Large,  // like `Late`, with 500 heroes and 2,000 pieces of equipment
    Fresh,  // like `New`, but before the tutorial
    Back,   // has come back today, after more than a month
};
/// True for the players who have opened every feature.
constexpr bool HasOpenedAll(Sample sample) {
    return sample == Sample::Late || sample == Sample::Large;
}
/// By the name that `--player` takes; none for an unknown name.
std::optional<Sample> FindSample(std::string_view name);
/// All names in one text: "fresh, new, ...".
Text SampleNames();

/// Where the clock of a test stands: a Wednesday, at noon in game time.
inline const DateTime kSampleTime(2026, 6, 10, 4, 0, 0, DateTimeKind::Utc);

/// The tables of content/, loaded once.
const GameSettingContext& SampleTables();

/// The player as it is at that time. For `kSampleTime` each is made once, and a copy costs next to nothing.
Records MakeSample(Sample sample, DateTime now = kSampleTime);

/// Adds to a sample player what belongs to one feature, after level, stages and heroes. The functions get `New` for `Fresh`, and `Mid` for
/// `Back`.
using OnSample = Hook<struct SampleMade, Sample>;

}  // namespace server
