#include "core/Tables.h"
#include "tests/client/Gallery.h"
#include "ui/widgets/popups/ShowDirectionsWnd.h"

using namespace game;

// clang-format off
GALLERY(ShowDirectionsWnd) { ShowDirectionsWnd::Create(GetString(1004), GetString(1006)); }
