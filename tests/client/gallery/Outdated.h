#pragma once

#include "tests/client/Gallery.h"

namespace game {

/// Finds what an entry's window shows wrongly after the player's records have changed behind it. The server charges, grants and lets a day
/// pass. Each time the session is resumed, and the window compared with the same one opened anew. Returns a line for each text and picture
/// that differs. A star behind the entry's name means that opening it also changes the player, which may explain the difference.
Array<Text> FindOutdated(const GalleryEntry& entry);

}  // namespace game
