#pragma once

#include "core/Prelude.h"
#include "protocol/records/Banners.h"

namespace game {

/// Opens what a banner points to. The home window, the menu and the adventure hub each say what they do in their own way.
struct BannerRouter {
    struct Options {
        /// Runs when the notice board has marked something as read.
        Action<> AnnouncementRead {};
        /// For a banner with a web address. Without it the browser opens.
        Action<Ref<BannerActivityListData>> OpenLink {};
        /// Else the stage map also opens when the banner's parameter is no number.
        bool StageNeedsId = true;
    };

    static void Go(const Ref<BannerActivityListData>& data, const Options& options);
    /// The banner's parameter, where that is a number.
    static std::optional<uint32_t> IdOf(const BannerActivityListData& data);
};

}  // namespace game
