#include "server/rules/Banners.h"

#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "server/Wording.h"
#include "server/rules/Login.h"

namespace server {

namespace {

void KeepForGood(const Player& player, BannerActivityListData& banner) {
    banner.StartTime = player.Now.AddDays(-1);
    banner.EndTime = player.Now.AddDays(100 * 365);
}

/// False when the tables no longer have the event to which the banner leads.
bool HasEvent(const Player& player, const BannerActivityListData& banner) {
    using GoTo = BannerActivityListData::GoToType;
    uint32_t id = 0;
    if (!TryParse(banner.GoToPar, id)) return true;
    if (banner.GoTo == GoTo::活動) return bool(player.Tables.Arrive.Find(id));
    return banner.GoTo != GoTo::活動獎勵 || player.Tables.ActivityRewardGroups.Find(id);
}

/// Older saves may have banners of events that are gone, and some that end after four weeks.
void RenewBanners(Player& player, LoginResultData&) {
    auto& banners = player.Get<M2C_LoadBanner>()->ActivityListDatas;
    banners.RemoveIf([&](const Ref<BannerActivityListData>& banner) { return !HasEvent(player, *banner); });
    for (const Ref<BannerActivityListData>& banner : banners) {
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
    if (player.Account()->Level < kFromLevel || !HasEvent(player, banner)) return false;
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
