#pragma once

#include "timeline/TimelineEditor.h"

namespace game {

/// A voice on its channel, anything else as a sound.
AudioHandle PlayTimelineAudio(const AudioInfo& info);
/// A cast without targets whose timelines can be heard while the map stands.
TimelineEditorParameter AudibleCast(MapInfo& map, const Handle<SkillHero>& attacker);

}  // namespace game
