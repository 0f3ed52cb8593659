#pragma once

#include "timeline/NXPlayableAsset.h"

namespace game::clips {

/// The moment at which the skill is over for the battle; the timeline may play on.
struct OtherTimelineEnd final : SwitchAsset {
    OtherTimelineEnd() { PlayMode = TimelineEnum::PlayMode::AtEnd; }
    CLIP(OtherTimelineEnd, SwitchAsset)
};

}  // namespace game::clips
