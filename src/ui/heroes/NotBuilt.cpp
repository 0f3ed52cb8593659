// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/heroes/HeroBookCgViewWnd.h"
#include "ui/heroes/HeroBookWnd.h"
#include "ui/heroes/HeroFilterWnd.h"
#include "ui/heroes/HeroInfoWnd.h"
#include "ui/heroes/HeroSelectWnd.h"
#include "ui/heroes/HeroSortFilterWnd.h"

namespace game {

void HeroSelectWnd::Create(const std::optional<HeroSortFilterData>&) {
    NotBuiltYet("HeroSelectWnd");
}

void HeroBookWnd::Create() {
    NotBuiltYet("HeroBookWnd");
}

void HeroBookWnd::Create(const CreateInfo&) {
    NotBuiltYet("HeroBookWnd");
}

void HeroBookCgViewWnd::Create(Array<ShowCGData>) {
    NotBuiltYet("HeroBookCgViewWnd");
}

void HeroSortFilterWnd::Create(const HeroSortFilterData&, Action<HeroSortFilterData>) {
    NotBuiltYet("HeroSortFilterWnd");
}

void HeroFilterWnd::Create(const HeroSortFilterData&, Action<HeroSortFilterData>) {
    NotBuiltYet("HeroFilterWnd");
}

void HeroInfoWnd::Create(uint32_t) {
    NotBuiltYet("HeroInfoWnd");
}

}  // namespace game
