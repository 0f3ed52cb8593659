#pragma once

#include "protocol/records/Gifts.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The player's own gifts, the system's gifts for everybody, and which of those the player took. Ready after both load messages.
class GiftBoxManager final : public LoginManager<GiftBoxManager> {
public:
    /// True once the window has fetched the gifts that were taken earlier.
    bool WaitDeleteGiftGet = false;

    bool LoginDataReady() const override { return DataIsLoad() && SystemDataIsLoad(); }
    void ResetReady() override;
    bool DataIsLoad() const { return LoginManager::LoginDataReady(); }
    bool SystemDataIsLoad() const { return _systemDataIsLoad; }

    /// Replaces the gifts and updates the records.
    void LoadData(const Array<Ref<GiftBoxData>>& datas, const Array<Ref<SystemGiftRecord>>& records);
    void LoadSystemData(const Array<Ref<SystemGift>>& datas);
    void UpdateData(const Array<Ref<GiftBoxData>>& datas);
    void UpdateSystemRecordData(const Array<Ref<SystemGiftRecord>>& datas);

    const Array<Ref<GiftBoxData>>& Datas() const { return _gifts.All(); }
    const Array<Ref<SystemGift>>& SystemDatas() const { return _systemGifts.All(); }
    const Array<Ref<SystemGiftRecord>>& SystemRecordDatas() const { return _records.All(); }
    Ref<GiftBoxData> GetData(const Guid& id) const { return _gifts.Find(id); }
    Ref<SystemGift> GetSystemData(const Guid& id) const { return _systemGifts.Find(id); }
    Ref<SystemGiftRecord> GetSystemRecordData(const Guid& id) const { return _records.Find(id); }
    bool SystemDataHaveGetRecord(const Guid& uniqueId) const { return _records.Contains(uniqueId); }

    // The gifts that can be taken.
    Array<Ref<GiftBoxData>> GetDataNotGet(DateTime utcNow) const;
    Array<Ref<SystemGift>> GetSystemDataNotGet() const;

    static bool OutExpireTime(DateTime utcNow, const GiftBoxData& data);
    /// True before its start, too.
    static bool OutExpireTime(DateTime utcNow, const SystemGift& data);
    static bool CanShow(const SystemGift& data);
    /// Converts the gift for the list that shows both kinds.
    static Ref<GiftBoxData> ToGiftBoxData(const SystemGift& data, const Guid& accoutId);

private:
    RecordStore<&GiftBoxData::UniqueId> _gifts;
    RecordStore<&SystemGift::UniqueId> _systemGifts;
    RecordStore<&SystemGiftRecord::UniqueId> _records;
    bool _systemDataIsLoad = false;
};

}  // namespace game
