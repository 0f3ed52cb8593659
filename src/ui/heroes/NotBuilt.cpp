// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/heroes/HeroBookCgViewWnd.h"
#include "ui/heroes/HeroBookWnd.h"

namespace game {

void HeroBookWnd::Create() {
    NotBuiltYet("HeroBookWnd");
}

void HeroBookWnd::Create(const CreateInfo&) {
    NotBuiltYet("HeroBookWnd");
}

void HeroBookCgViewWnd::Create(Array<ShowCGData>) {
    NotBuiltYet("HeroBookCgViewWnd");
}

}  // namespace game
