#include "protocol/Guides.h"
#include "tests/client/Gallery.h"
#include "ui/tutorial/GuideWnd.h"

using namespace game;

GALLERY(GuideWnd, .HasMainBar = true) {
    GuideWnd::Create(MainGuideFlagType::Battle_2, {});
    client.Settle();
    GuideWnd::Instance->RunNext();  // in place of the home window
}
