#pragma once

#include "protocol/records/Arrives.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The pages of the story events' collections that the player has finished.
class ArriveBookManager final : public LoginManager<ArriveBookManager> {
public:
    void LoadData(const Array<Ref<ArriveBookData>>& datas);
    void UpdateData(const Array<Ref<ArriveBookData>>& datas) { _books.Update(datas); }

    Ref<ArriveBookData> GetData(uint32_t settingId) const { return _books.Find(settingId); }

private:
    RecordStore<&ArriveBookData::SettingId> _books;
};

}  // namespace game
