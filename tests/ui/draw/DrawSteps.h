#pragma once

#include "protocol/DrawCards.h"
#include "tests/driver/Driver.h"

namespace game {

// Banners and heroes of the sample world.
inline constexpr uint32_t kFirstBanner = 1, kPlainBanner = 1001, kFireworksBanner = 1002, kStepBanner = 1003, kGearBanner = 1004,
                          kWheelBanner = 1006;
inline constexpr uint32_t kAnR = 10002, kAnSR = 10004, kAnSSR = 10007;

Ref<DrawCardResultData> DrawnHero(uint32_t heroId, bool isNew = false);
/// Ten heroes of all rarities: a new SSR first, a featured one, and a new SR.
Ref<M2C_DrawCard> TenHeroes();

/// Taps through a performance until its results can be closed.
void WatchDraw(Driver& client);
/// Taps through a performance and closes its results. For tests of whatever grants a hero.
void PassDraw(Driver& client);

}  // namespace game
