/*
 * Keeps login gifts current through a day-change request with its reply, and two notices that no
 * request here names. The reply carries changed gifts and item changes together. One notice brings
 * open records along with gift data, the other updates open records and removes some by number.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/LoginGifts.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Asks for the login gifts of a new day.
struct C2M_CrossDayRefreshLoginGift : M2CBack<struct M2C_CrossDayRefreshLoginGift> {
    // Inside this struct, M2CBack without arguments is the injected class name, so it means the
    // base already bound to M2C_CrossDayRefreshLoginGift.
    MESSAGE(C2M_CrossDayRefreshLoginGift, M2CBack)
};

struct M2C_CrossDayRefreshLoginGift : ProtocolBase {
    CrossDayRefreshLoginGiftResultType Result {};
    Array<Ref<LoginGiftData>> UpdateLoginGifts = Empty;
    // The type is qualified because the field has the same name, which would otherwise change
    // meaning within the struct.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_CrossDayRefreshLoginGift)
};

struct M2C_LoadLoginGift : ProtocolBase {
    Array<Ref<LoginGiftOpenData>> OpenDatas = Empty;
    Array<Ref<LoginGiftData>> Datas = Empty;
    MESSAGE(M2C_LoadLoginGift)
};

struct M2C_UpdateLoginGiftOpen : ProtocolBase {
    Array<Ref<LoginGiftOpenData>> UpdateDatas;
    Array<uint32_t> RemoveDatas;
    MESSAGE(M2C_UpdateLoginGiftOpen)
};

}  // namespace protocol
