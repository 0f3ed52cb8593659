#pragma once

#include "timeline/TimelineEditor.h"

namespace game {

/// Plays a voice on the channel for voices, and anything else as a sound.
AudioHandle PlayTimelineAudio(const AudioInfo& info);
/// What a timeline needs to play with sound on this map. The caller may add targets.
TimelineEditorParameter AudibleCast(MapInfo& map, const Handle<SkillHero>& attacker);

}  // namespace game
