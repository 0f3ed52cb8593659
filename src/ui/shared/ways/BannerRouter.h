#pragma once

// Written in ui/ways/BannerRouter.cpp.

#include "core/ReturnTarget.h"
#include "protocol/records/Banners.h"

namespace game {

struct ActivityRewardGroupSetting;

/// Opens what a banner points to. The home window, the menu and the adventure hub each say what they do in their own way.
struct BannerRouter {
    struct Options {
        /// For a banner with a web address. Without it the browser opens.
        Action<Ref<BannerActivityListData>> OpenLink {};
        /// Off: the stage map also opens when the banner's parameter is no number.
        bool StageNeedsId = true;
        /// Where the windows of reward events lead back to.
        Ref<ReturnTarget> EventWayBack {};
    };

    static void Go(const Ref<BannerActivityListData>& data, const Options& options);
    /// Opens a reward event, or tells why it is closed. Null for none.
    static void GoToRewardEvent(Row<ActivityRewardGroupSetting> event, const Ref<ReturnTarget>& back = {});
    /// Loads the player's guild first; without one, `otherwise` runs.
    static void GoToGuildWar(Ref<ReturnTarget> back = {}, Action<> otherwise = {});
    /// The banner's parameter, where that is a number.
    static std::optional<uint32_t> IdOf(const BannerActivityListData& data);
};

}  // namespace game
