#include "timeline/NXPlayableAsset.h"

namespace game {

RECORD_FIELDS("NXPlayableAsset", NXPlayableAsset, IsPlay)
RECORD_FIELDS("UnitChangeAsset", UnitChangeAsset, HeroType)
RECORD_FIELDS("SwitchAsset", SwitchAsset, PlayMode)
RECORD_FIELDS("NXPlayableTrack", NXPlayableTrack)

}  // namespace game
