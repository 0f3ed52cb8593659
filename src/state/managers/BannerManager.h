#pragma once

#include "protocol/records/Banners.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The announcements, and the banners of the running events, offers and draws.
class BannerManager final : public LoginManager<BannerManager> {
public:
    using AnnouncementShowType = BannerAnnouncementData::AnnouncementShowType;
    using ActivityListShowType = BannerActivityListData::ActivityListShowType;

    void LoadData(const Array<Ref<BannerAnnouncementData>>& announcements, const Array<Ref<BannerActivityListData>>& activityLists);
    /// Keeps no more announcements than the parameter `BannerLoadCount` allows.
    void UpdateData(bool clear, const Array<Ref<BannerAnnouncementData>>& announcements);
    void UpdateData(bool clear, const Array<Ref<BannerActivityListData>>& activityLists);

    const Array<Ref<BannerAnnouncementData>>& AnnouncementDatas() const { return _announcements.All(); }
    const Array<Ref<BannerActivityListData>>& ActivityListDatas() const { return _activityLists.All(); }
    bool AnnouncementContainsKey(int64_t uniqueId) const { return _announcements.Contains(uniqueId); }
    /// The banners to show now, in their order: those that run and still have something for the player.
    Array<Ref<BannerActivityListData>> GetActivityListDatas() const;

    /// Whether the banner is marked as new and was not read yet.
    static bool IsNew(const BannerActivityListData& banner);
    // Whether there is such an announcement or banner to show now. Without an argument, any type counts.
    bool AnnouncementTip(const Func<bool(AnnouncementShowType)>& fits = {}) const;
    bool ActivityListTip(const Array<ActivityListShowType>& types = nullptr) const;

    /// The raid bosses of all running story events.
    Array<uint32_t> GetActivityRaidBossIds() const;
    /// The story event that began last; 0 for none.
    uint32_t GetActivityArriveId() const;

private:
    RecordStore<&BannerAnnouncementData::UniqueId> _announcements;
    RecordStore<&BannerActivityListData::UniqueId> _activityLists;

    Array<Ref<BannerActivityListData>> RunningEvents() const;
};

}  // namespace game
