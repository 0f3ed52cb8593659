#pragma once

#include "core/Prelude.h"
#include "protocol/records/DrawCards.h"

namespace game {

struct DrawCardSetting;
struct HeroSetting;

/// The heroes of the tutorial's draw, shuffled: so many of the top rarity, and others for the rest. The client draws them itself, and the
/// server only checks those that the player keeps.
Array<Row<HeroSetting>> PickGuideHeroes(const DrawCardSetting& banner, uint32_t topAmount, uint32_t leftOutHeroId);

/// The cards for them. A hero is new until it is owned or was `seen`, to which it is added.
Array<Ref<DrawCardResultData>> GuideDrawResults(const Array<Row<HeroSetting>>& picks, Array<uint32_t> owned, Array<uint32_t>& seen);

}  // namespace game
