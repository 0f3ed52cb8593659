#include "state/managers/ExploreManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "state/managers/FatigueManager.h"

namespace game {

static const ManagerService<ExploreManager> service;

static constexpr uint32_t kNotificationTitle = 12126, kNotificationBody = 12127;

void ExploreManager::LoadData(int32_t maxExploreHeroAmount, const Array<Ref<ExploreData>>& datas) {
    _maxExploreHeroAmount = maxExploreHeroAmount;
    _explores.Clear();
    UpdateData(datas);
    SetReady();
}

void ExploreManager::UpdateData(const Array<Ref<ExploreData>>& datas) {
    if (!_explores.Update(datas)) return;
    UpdateAction.Raise();
    UpdateNotification();
}

bool ExploreManager::CheckIsNightNotification(DateTime utcNow, TimeSpan range) {
    return FatigueManager::CheckIsNightNotification(utcNow, range);
}

std::optional<TimeSpan> ExploreManager::UntilNextEnd(DateTime utcNow) const {
    std::optional<TimeSpan> next;
    for (const Ref<ExploreData>& data : _explores) {
        Row<ExploreSetting> explore = Tables().Explore.Find(data->ExploreId);
        if (!explore || !IsRuningExplore(data->StartTime)) continue;
        TimeSpan left = (data->StartTime - utcNow) + TimeSpan::Minutes(explore->CostTime);
        if (left > TimeSpan() && (!next || left < *next)) next = left;
    }
    return next;
}

void ExploreManager::UpdateNotification() const {
    DateTime now = GData::ServerTime();
    std::optional<TimeSpan> range = PlayerPrefsManager::ExploreNotification.Get() ? UntilNextEnd(now) : std::nullopt;
    if (!range) return PlatformNative::Instance().DeleteNotification(MobileNotificationIdType::ExploreFin);
    // The player wants no notification at night. An earlier one stays, since its mission may still be under way.
    if (PlayerPrefsManager::NightNotification.Get() && CheckIsNightNotification(now, *range)) return;
    PlatformNative::Instance().SendNotification(MobileNotificationIdType::ExploreFin, *range, GetString(kNotificationTitle),
                                                GetString(kNotificationBody));
}

}  // namespace game
