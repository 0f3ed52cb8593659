#pragma once

#include "tools/sources/MadeFiles.h"

namespace game {

// Of samples as `Synthesize` gives them.
Bytes ToWav(std::span<const float> samples);
/// It tells a decoder how much the encoder has added at both ends, so it loops without a gap.
Bytes ToMp3(std::span<const float> samples);

}  // namespace game
