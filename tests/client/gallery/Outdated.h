#pragma once

#include "tests/client/Gallery.h"

namespace game {

/// Finds what a window shows wrongly after the player has changed behind it. The server charges, grants and lets a day pass. Each time the
/// session is resumed, and the window compared with the same one opened anew. Returns a line for each text and picture that differs; a star
/// behind the name means that opening the entry also changes the player, which may be all.
Array<Text> FindOutdated(const GalleryEntry& entry);

}  // namespace game
