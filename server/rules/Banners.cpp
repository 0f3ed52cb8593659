#include "server/rules/Banners.h"

#include "server/Wording.h"
#include "server/rules/Login.h"

namespace server {

namespace {

void KeepForGood(const Player& player, BannerActivityListData& banner) {
    banner.StartTime = player.Now.AddDays(-1);
    banner.EndTime = player.Now.AddDays(100 * 365);
}

/// Older saves may have banners that end after four weeks.
void RenewBanners(Player& player, LoginResultData&) {
    for (const Ref<BannerActivityListData>& banner : player.Get<M2C_LoadBanner>()->ActivityListDatas) {
        if (banner->EndTime - banner->StartTime >= TimeSpan::Days(28)) KeepForGood(player, *banner);
    }
}

const OnLogin onLogin {RenewBanners};

}  // namespace

void AddBanner(Player& player, BannerActivityListData banner) {
    KeepForGood(player, banner);
    player.Get<M2C_LoadBanner>()->ActivityListDatas.Add(New(std::move(banner)));
}

bool InviteOnce(Player& player, BannerActivityListData banner) {
    constexpr int32_t kFromLevel = 10;
    if (player.Account()->Level < kFromLevel) return false;
    const Ref<BannerActivityListData> held =
        Find(player.Get<M2C_LoadBanner>()->ActivityListDatas, &BannerActivityListData::UniqueId, banner.UniqueId);
    if (held) {
        held->GoToPar = banner.GoToPar;  // an older save may have another one
        return true;
    }
    Reword(player, banner.OtherPar);
    AddBanner(player, std::move(banner));
    return true;
}

}  // namespace server
