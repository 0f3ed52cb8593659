#include "protocol/LoginGifts.h"
#include "state/handlers/Handler.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/LoginGiftManager.h"

namespace game {

static void NoteGiftsToShow(const M2C_CrossDayRefreshLoginGift& recv) {
    Array<uint32_t> groupIds;
    for (const Ref<LoginGiftData>& gift : recv.UpdateLoginGifts) {
        if (gift) groupIds.Add(gift->GroupId);
    }
    Service<LoginGiftManager>().SetLogiGiftTarget(groupIds);
}

HANDLER(M2C_LoadLoginGift, Always, Apply(&LoginGiftManager::LoadData, &M2C_LoadLoginGift::OpenDatas, &M2C_LoadLoginGift::Datas))
HANDLER(M2C_UpdateLoginGiftOpen, Always,
        [](const M2C_UpdateLoginGiftOpen& recv) { Service<LoginGiftManager>().UpdateData(recv.UpdateDatas, recv.RemoveDatas); })
HANDLER(M2C_CrossDayRefreshLoginGift, Succeeded,
        Apply<LoginGiftManager>(&LoginGiftManager::UpdateData, &M2C_CrossDayRefreshLoginGift::UpdateLoginGifts), NoteGiftsToShow,
        Apply(&CreateItemHandle::UpdateData, &M2C_CrossDayRefreshLoginGift::CreateItemUpdateData))

}  // namespace game
