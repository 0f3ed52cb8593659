#pragma once

#include "tools/sources/MadeFiles.h"

namespace game {

// Both take samples as `Synthesize` returns them.
Bytes ToWav(std::span<const float> samples);
/// The file tells decoders how much the encoder has added at both ends, so it loops without a gap.
Bytes ToMp3(std::span<const float> samples);

}  // namespace game
