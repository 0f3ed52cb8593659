#pragma once

#include "rules/heroes/HeroRows.h"

namespace game {

/// The names of a hero's pictures. Some heroes have others for the general edition, and some have masked ones. Empty without a row.
struct HeroBookExtention {
    static Text GetHeroPic(Row<HeroBookSetting> xml, bool useFaceMask = false);
    static Text GetHeroSkeletonPic(Row<HeroBookSetting> xml, bool useFaceMask = false);
};

}  // namespace game
