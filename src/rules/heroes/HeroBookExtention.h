#pragma once

#include "rules/heroes/HeroRows.h"

namespace game {

/// The names of a hero's pictures. Some have another one for the general edition, some one with a mask. Empty without a row.
struct HeroBookExtention {
    static Text GetHeroPic(Row<HeroBookSetting> xml, bool useFaceMask = false);
    static Text GetHeroSkeletonPic(Row<HeroBookSetting> xml, bool useFaceMask = false);
};

}  // namespace game
