#include "state/managers/HeroManager.h"

#include "core/Game.h"

namespace game {

static const AutoInjectService<HeroManager> service;

Ref<HeroData> HeroManager::GetHero(uint32_t heroId) const {
    auto found = std::ranges::find_if(Heroes, [&](const Ref<HeroData>& hero) { return hero->HeroId == heroId; });
    return found == Heroes.end() ? nullptr : *found;
}

}  // namespace game
