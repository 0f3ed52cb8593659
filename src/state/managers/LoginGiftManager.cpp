#include "state/managers/LoginGiftManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/account/LoginGiftRows.h"
#include "settings/TimeWindow.h"

namespace game {

static const ManagerService<LoginGiftManager> service;

void LoginGiftManager::LoadData(const Array<Ref<LoginGiftOpenData>>& openDatas, const Array<Ref<LoginGiftData>>& datas) {
    _calendars.Load(openDatas);
    _collected.Load(datas);
    SetReady();
}

void LoginGiftManager::UpdateData(const Array<Ref<LoginGiftOpenData>>& updateDatas, const Array<uint32_t>& removeIds) {
    _calendars.Update(updateDatas);
    _calendars.RemoveAll(removeIds);
}

bool LoginGiftManager::IsOpen(DateTime utcNow, const Ref<LoginGiftOpenData>& openData) {
    return openData && InWindow(utcNow, openData->StartTime, openData->EndTime);
}

Array<Ref<LoginGiftOpenData>> LoginGiftManager::GetLoginGiftOpenDatas() const {
    Array<Ref<LoginGiftOpenData>> open = _calendars.All();
    open.RemoveIf([now = GData::ServerTime()](const auto& calendar) { return !IsOpen(now, calendar); });
    return open;
}

bool LoginGiftManager::CheckCrossDayRefresh() const {
    return std::ranges::any_of(GetLoginGiftOpenDatas(), [&](const Ref<LoginGiftOpenData>& calendar) {
        uint32_t gifts = Tables().LoginGift.Find(calendar->GroupId).Count();
        if (gifts == 0) return false;
        Ref<LoginGiftData> collected = GetData(calendar->GroupId);
        if (!collected) return true;
        bool hasMore = calendar->IsCycle || std::cmp_less(collected->LoginGiftCount, gifts);
        return hasMore && GData::ServerTime() >= collected->LoginGiftTime;
    });
}

}  // namespace game
