#pragma once

namespace game {

/// From now on, each PNG file is read as a transparent picture of its size. Decoding pictures that nobody sees would take half of the
/// monkey's time, and nothing but the painter looks at their pixels.
void LeavePicturesBlank();

}  // namespace game
