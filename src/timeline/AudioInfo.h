#pragma once

#include "engine/audio/AudioClip.h"
#include "timeline/TimelineEnum.h"

namespace game {

class AudioPlayer;

/// What a timeline or a unit asks its owner to play.
struct AudioInfo {
    TimelineEnum::AudioType Type = TimelineEnum::AudioType::Sound;
    Asset<AudioClip> Clip;
    bool Loop = false;
    float Volume = 1;
    float StartTime = 0;  // in seconds
    float Pitch = 1;
};

/// A sound that the owner has started. May be null.
using AudioHandle = std::shared_ptr<AudioPlayer>;

}  // namespace game
