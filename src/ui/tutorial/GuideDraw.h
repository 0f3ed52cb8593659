#pragma once

#include "core/Prelude.h"
#include "protocol/records/DrawCards.h"

namespace game {

struct DrawCardSetting;
struct HeroSetting;

/// Draws the tutorial's heroes in random order: `topAmount` of the top rarity, and others for the rest. The server only checks
/// the heroes that are kept.
Array<Row<HeroSetting>> PickGuideHeroes(const DrawCardSetting& banner, uint32_t topAmount, uint32_t leftOutHeroId);

/// The cards for the drawn heroes, which are added to `seen`. Who was neither owned nor seen is new.
Array<Ref<DrawCardResultData>> GuideDrawResults(const Array<Row<HeroSetting>>& picks, Array<uint32_t> owned, Array<uint32_t>& seen);

}  // namespace game
