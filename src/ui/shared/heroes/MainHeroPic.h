#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

/// The player's main hero as the player has set it up: with its mask, and moving once it has the highest rank.
inline void ShowMainHero(HeroPicObj& picture) {
    const uint32_t heroId = Service<Character>().MainHeroBookId();
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroId);
    picture.UseFaceMask = hero && hero->FaceMaskUse;
    picture.SetData(heroId, PlayerPrefsManager::MainHeroSkeleton.Get() && Service<HeroManager>().IsHeroMaxRank(heroId));
}

}  // namespace game
