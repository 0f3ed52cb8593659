#include "server/rules/Banners.h"

#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/events/VoteRows.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "server/Wording.h"
#include "server/rules/Login.h"

namespace server {

namespace {

void KeepForGood(const Player& player, BannerActivityListData& banner) {
    banner.StartTime = player.Now.AddDays(-1);
    banner.EndTime = player.Now.AddDays(100 * 365);
}

/// False when the tables no longer have the event to which the banner leads, or not yet.
bool HasEvent(const Player& player, const BannerActivityListData& banner) {
    using enum BannerActivityListData::GoToType;
    const GameSettingContext& tables = player.Tables;
    uint32_t id = 0;
    if (!TryParse(banner.GoToPar, id)) return true;
    switch (banner.GoTo) {
        case 活動: {
            const Row<ArriveSetting> event = tables.Arrive.Find(id);
            return event && event->StartTime <= player.Now;
        }
        case 活動獎勵: return bool(tables.ActivityRewardGroups.Find(id));
        case 活動刷材料: return bool(tables.ArriveBrushMaterial.Find(id));
        case 活動活耀度: return bool(tables.MonthlyActivities.Find(id));
        case 累計儲值: return bool(tables.CumulativeStoredGroups.Find(id));
        case 投票系統:
            return std::ranges::any_of(tables.VoteSetSettings, [id](Row<VoteSetSetting> ballot) { return ballot->GroupId == id; });
        default: return true;
    }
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
