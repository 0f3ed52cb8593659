#include "state/managers/GiftBoxManager.h"

#include "core/GData.h"
#include "rules/account/GiftBoxProcess.h"

namespace game {

static const ManagerService<GiftBoxManager> service;

void GiftBoxManager::ResetReady() {
    LoginManager::ResetReady();
    _systemDataIsLoad = false;
}

void GiftBoxManager::LoadData(const Array<Ref<GiftBoxData>>& datas, const Array<Ref<SystemGiftRecord>>& records) {
    _gifts.Load(datas);
    WaitDeleteGiftGet = false;  // the gifts that the window had fetched were replaced, too
    UpdateSystemRecordData(records);
    SetReady();
}

void GiftBoxManager::LoadSystemData(const Array<Ref<SystemGift>>& datas) {
    _systemGifts.Load(datas);
    _systemDataIsLoad = true;
}

void GiftBoxManager::UpdateData(const Array<Ref<GiftBoxData>>& datas) {
    _gifts.Update(datas);
}

void GiftBoxManager::UpdateSystemRecordData(const Array<Ref<SystemGiftRecord>>& datas) {
    _records.Update(datas);
}

Array<Ref<GiftBoxData>> GiftBoxManager::GetDataNotGet(DateTime utcNow) const {
    return _gifts.Where([&](const GiftBoxData& gift) { return gift.GetTime == DateTime() && !OutExpireTime(utcNow, gift); });
}

Array<Ref<SystemGift>> GiftBoxManager::GetSystemDataNotGet() const {
    return _systemGifts.Where([&](const SystemGift& gift) { return CanShow(gift) && !SystemDataHaveGetRecord(gift.UniqueId); });
}

bool GiftBoxManager::OutExpireTime(DateTime utcNow, const GiftBoxData& data) {
    return GiftBoxProcess::OutExpireTime(utcNow, data.ExpireTime);
}

bool GiftBoxManager::OutExpireTime(DateTime utcNow, const SystemGift& data) {
    return GiftBoxProcess::OutExpireTime(utcNow, data.StartTime, data.EndTime);
}

bool GiftBoxManager::CanShow(const SystemGift& data) {
    return !OutExpireTime(GData::ServerTime(), data);
}

Ref<GiftBoxData> GiftBoxManager::ToGiftBoxData(const SystemGift& data, const Guid& accoutId) {
    return New<GiftBoxData>({.UniqueId = data.UniqueId,
                             .AccountId = accoutId,
                             .GiftOrigin = OriginType::GameSystem,
                             .BoxType = data.BoxType,
                             .ItemId = data.ItemId,
                             .Amount = data.Amount,
                             .Comment = data.Comment,
                             .CreateTime = data.CreateTime,
                             .ExpireTime = data.EndTime});
}

}  // namespace game
