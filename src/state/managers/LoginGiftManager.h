#pragma once

#include "protocol/records/LoginGifts.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The calendars of login gifts, and how many gifts of each the player has collected.
class LoginGiftManager final : public LoginManager<LoginGiftManager> {
public:
    /// The calendars with a gift that was not shown yet. The window that shows them empties the list.
    Array<uint32_t> m_GetGiftTargets = Empty;

    void LoadData(const Array<Ref<LoginGiftOpenData>>& openDatas, const Array<Ref<LoginGiftData>>& datas);
    void UpdateData(const Array<Ref<LoginGiftOpenData>>& updateDatas, const Array<uint32_t>& removeIds);
    void UpdateData(const Array<Ref<LoginGiftData>>& datas) { _collected.Update(datas); }
    void DeleteData(uint32_t groupId) { _collected.Remove(groupId); }
    void SetLogiGiftTarget(const Array<uint32_t>& ids) { m_GetGiftTargets = {ids.begin(), ids.end()}; }

    const Array<Ref<LoginGiftData>>& Datas() const { return _collected.All(); }
    Ref<LoginGiftData> GetData(uint32_t groupId) const { return _collected.Find(groupId); }

    static bool IsOpen(DateTime utcNow, const Ref<LoginGiftOpenData>& openData);
    /// The calendars that are open now.
    Array<Ref<LoginGiftOpenData>> GetLoginGiftOpenDatas() const;
    /// True when a gift is due. The home screen then asks the server for it.
    bool CheckCrossDayRefresh() const;

private:
    RecordStore<&LoginGiftOpenData::GroupId> _calendars;
    RecordStore<&LoginGiftData::GroupId> _collected;
};

}  // namespace game
