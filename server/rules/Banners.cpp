#include "server/rules/Banners.h"

#include "server/Wording.h"
#include "server/rules/Login.h"

namespace server {

namespace {

/// What is on stays on, without a countdown of years.
void RenewBanners(Player& player, LoginResultData&) {
    for (const Ref<BannerActivityListData>& banner : player.Get<M2C_LoadBanner>()->ActivityListDatas) {
        const TimeSpan term = banner->EndTime - banner->StartTime;
        if (term < TimeSpan::Days(kBannerDays)) continue;
        banner->StartTime = player.Now.AddDays(-1);
        banner->EndTime = banner->StartTime + term;
    }
}

const OnLogin onLogin {RenewBanners};

}  // namespace

void AddBanner(Player& player, BannerActivityListData banner) {
    banner.StartTime = player.Now.AddDays(-1);
    const bool isForGood = banner.GoTo == BannerActivityListData::GoToType::活動;
    banner.EndTime = player.Now.AddDays(isForGood ? 100 * 365 : kBannerDays);
    player.Get<M2C_LoadBanner>()->ActivityListDatas.Add(New(std::move(banner)));
}

bool InviteOnce(Player& player, BannerActivityListData banner) {
    constexpr int32_t kFromLevel = 10;
    if (player.Account()->Level < kFromLevel) return false;
    if (Find(player.Get<M2C_LoadBanner>()->ActivityListDatas, &BannerActivityListData::UniqueId, banner.UniqueId)) return true;
    Reword(player, banner.OtherPar);
    AddBanner(player, std::move(banner));
    return true;
}

}  // namespace server
