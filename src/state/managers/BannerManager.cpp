/*
 * Keeps announcements and activity banners in two stores and picks from them what to show at the
 * current server time. The login fills both through the same UpdateData methods that serve later
 * changes, with `clear` set. GetActivityListDatas drops banners that are out of their window,
 * claimed out or closed, and ActivityListTip builds on its result. The raid boss and story queries
 * go through RunningEvents instead, which tests just the banner's target type and its window.
 */
#include "state/managers/BannerManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/raids/RaidRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/CumulativeStoredManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/StageManager.h"

namespace game {

static const ManagerService<BannerManager> service;

namespace {

using GoToType = BannerActivityListData::GoToType;
using CloseType = BannerActivityListData::ActivityListCloseType;

bool Runs(const auto& entry, DateTime utcNow) {
    return InWindow(utcNow, entry.StartTime, entry.EndTime, Bounds::Literal);
}

// Gives nullopt for text that is not a number, so that each caller picks its own fallback.
std::optional<uint32_t> IdIn(const Text& parameter) {
    uint32_t id = 0;
    return TryParse(parameter.View(), id) ? std::optional(id) : std::nullopt;
}

/// True when the banner leads to a top-up event whose rewards were all taken.
bool IsClaimedOut(const BannerActivityListData& banner) {
    if (banner.GoTo != GoToType::累計儲值) return false;
    // An unreadable parameter is looked up as id 0. When no event is found, the banner does not
    // count as claimed out and stays.
    Row<CumulativeStoredGroupSetting> event = Tables().CumulativeStoredGroups.Find(IdIn(banner.GoToPar).value_or(0));
    return event && std::ranges::all_of(Tables().CumulativeStoredRewardLists, [&](auto reward) {
        // Rows of other groups pass at once, so only this event's own rewards can make the result
        // false.
        return reward->GroupId != event->ListGroupId || Service<CumulativeStoredManager>().IsGetAward(event->Id, reward->Id);
    });
}

/// True when the banner's stage was won, or its product bought as often as is allowed.
bool IsClosed(const BannerActivityListData& banner) {
    std::optional<uint32_t> id = IdIn(banner.ClosePar);
    // Without a readable id there is no condition to meet, so the banner stays open.
    if (!id) return false;
    if (banner.CloseType == CloseType::關卡通關) return Service<StageManager>().StageIsPass(*id);
    return banner.CloseType == CloseType::商店購買 && Service<IAPShopManager>().GetCanBuyAmount(*id, 1) == 0;
}

}  // namespace

void BannerManager::LoadData(const Array<Ref<BannerAnnouncementData>>& announcements,
                             const Array<Ref<BannerActivityListData>>& activityLists) {
    UpdateData(/*clear=*/true, announcements);
    UpdateData(/*clear=*/true, activityLists);
    SetReady();
}

void BannerManager::UpdateData(bool clear, const Array<Ref<BannerAnnouncementData>>& announcements) {
    if (clear) _announcements.Clear();
    if (!_announcements.Update(announcements)) return;
    // A negative parameter becomes 0 here; converted to unsigned as it is, it would turn into a
    // huge limit and nothing would be cut.
    uint32_t limit = std::max(GetParameter(ParameterDefine::BannerLoadCount), 0);
    if (_announcements.Count() <= limit) return;
    Array<Ref<BannerAnnouncementData>> kept = _announcements.All();
    // Lowest Order first, and the latest start first within the same Order, since the ticks are
    // negated. With a limit of 2 and the orders 1, 1 and 2, both entries of order 1 stay and the
    // one of order 2 is dropped.
    std::ranges::stable_sort(kept, {},
                             [](const auto& announcement) { return std::pair(announcement->Order, -announcement->StartTime.Ticks); });
    kept.Resize(limit);
    // Load replaces the whole store, so the entries beyond the limit are gone and not merely
    // hidden.
    _announcements.Load(kept);
}

void BannerManager::UpdateData(bool clear, const Array<Ref<BannerActivityListData>>& activityLists) {
    if (clear) _activityLists.Clear();
    _activityLists.Update(activityLists);
}

Array<Ref<BannerActivityListData>> BannerManager::GetActivityListDatas() const {
    DateTime now = GData::ServerTime();
    auto shown = _activityLists.Where([&](const auto& banner) { return Runs(banner, now) && !IsClaimedOut(banner) && !IsClosed(banner); });
    // Descending, unlike the announcements: the highest Order comes first, and the larger UniqueId
    // wins a tie.
    std::ranges::stable_sort(shown, std::greater(), [](const auto& banner) { return std::pair(banner->Order, banner->UniqueId); });
    return shown;
}

bool BannerManager::AnnouncementTip(const Func<bool(AnnouncementShowType)>& fits) const {
    DateTime now = GData::ServerTime();
    return std::ranges::any_of(_announcements, [&](const auto& entry) {
        return entry->ShowNew && Runs(*entry, now) && (!fits || fits(entry->ShowType)) &&
               !PlayerPrefsManager::HadReadAnnouncement(entry->UniqueId);
    });
}

bool BannerManager::IsNew(const BannerActivityListData& banner) {
    return banner.ShowNew && !PlayerPrefsManager::HadReadActivityList(banner.UniqueId);
}

bool BannerManager::ActivityListTip(const Array<ActivityListShowType>& types) const {
    // A null list accepts each type, but an empty list matches none. The banners come already
    // filtered, so a claimed-out or closed one raises no tip.
    return std::ranges::any_of(GetActivityListDatas(),
                               [&](const auto& banner) { return IsNew(*banner) && (types.IsNull() || types.Contains(banner->ShowType)); });
}

Array<Ref<BannerActivityListData>> BannerManager::RunningEvents() const {
    return _activityLists.Where(
        [now = GData::ServerTime()](const auto& banner) { return banner.GoTo == GoToType::活動 && Runs(banner, now); });
}

Array<uint32_t> BannerManager::GetActivityRaidBossIds() const {
    // Starts as an empty list, so the caller gets that and not a null one when no event is
    // running.
    Array<uint32_t> ids = Empty;
    for (const Ref<BannerActivityListData>& event : RunningEvents()) {
        uint32_t arriveId = IdIn(event->GoToPar).value_or(0);
        if (arriveId == 0) continue;
        for (Row<RaidBossSetting> boss : Tables().RaidBossGroup.GetRaidBossSettings(arriveId)) ids.Add(boss->Id);
    }
    return ids;
}

uint32_t BannerManager::GetActivityArriveId() const {
    Array<Ref<BannerActivityListData>> events = RunningEvents();
    // Of several events with the same latest start, the first in the store is taken.
    auto latest = std::ranges::max_element(events, {}, &BannerActivityListData::StartTime);
    return latest == events.end() ? 0 : IdIn((*latest)->GoToPar).value_or(0);
}

}  // namespace game
