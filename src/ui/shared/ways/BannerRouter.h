#pragma once

// Written in ui/ways/BannerRouter.cpp.

#include "core/ReturnTarget.h"
#include "protocol/records/Banners.h"

namespace game {

struct ActivityRewardGroupSetting;

/// Opens what a banner points to. `Options` holds what differs between the home window, the menu and the adventure hub.
struct BannerRouter {
    struct Options {
        /// Opens a banner's web address. Without it the browser does.
        Action<Ref<BannerActivityListData>> OpenLink {};
        /// Off: the stage map also opens when the banner's parameter is no number.
        bool StageNeedsId = true;
        /// Where the windows of reward events lead back to.
        Ref<ReturnTarget> EventWayBack {};
    };

    /// Also marks the banner as read, unless it sells packs or lacks the id that it needs.
    static void Go(const Ref<BannerActivityListData>& data, const Options& options);
    /// Opens a reward event, or tells why it is closed. Null does nothing.
    static void GoToRewardEvent(Row<ActivityRewardGroupSetting> event, const Ref<ReturnTarget>& back = {});
    /// Loads the player's guild and opens the guild war. If there is no guild, or it can't be loaded, `otherwise` runs.
    static void GoToGuildWar(Ref<ReturnTarget> back = {}, Action<> otherwise = {});
    /// The banner's parameter, where that is a number.
    static std::optional<uint32_t> IdOf(const BannerActivityListData& data);
};

}  // namespace game
