#pragma once

#include "core/Prelude.h"
#include "protocol/records/Banners.h"
#include "server/GameServer.h"

namespace game {

struct IAPSetting;

/// The sample world has no video, so this name leads from the folder of its videos to one of the engine's tests.
inline constexpr Text kTestVideo = "/../../tests/engine/video/red-blue.mp4";

// Changes to a sample player, for `Server.Change`.

/// A banner that runs from yesterday on for some days.
Ref<BannerActivityListData> AddBanner(server::Player& player, BannerActivityListData::GoToType goTo, const Text& parameter);
/// Bonuses, offers and events, so that the home window shows all that it can.
void TurnEverythingOn(server::Player& player);
/// Gives the player just three sets: a hero alone, three heroes, and a scene of the other edition.
void AddDisplaySets(server::Player& player);
Row<IAPSetting> SampleMonthCard();
void AddMonthCard(server::Player& player, double daysLeft);

}  // namespace game
