#pragma once

#include "tests/client/Gallery.h"

namespace game {

/// What an entry goes on showing when the player has changed behind it. The server charges, grants and lets a day pass, the session is
/// resumed each time, and the window is then compared with the same one opened anew. A line for each text and picture that differs; the
/// name has a star where the entry makes changes of its own, which may be all.
Array<Text> FindOutdated(const GalleryEntry& entry);

}  // namespace game
