#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

/// Shows the player's main hero as the settings say: with or without mask, and moving if the hero has the highest rank.
inline void ShowMainHero(HeroPicObj& picture) {
    const uint32_t heroId = Service<Character>().MainHeroBookId();
    const Ref<HeroData> hero = Service<HeroManager>().GetHero(heroId);
    picture.UseFaceMask = hero && hero->FaceMaskUse;
    picture.SetData(heroId, PlayerPrefsManager::MainHeroSkeleton.Get() && Service<HeroManager>().IsHeroMaxRank(heroId));
}

}  // namespace game
