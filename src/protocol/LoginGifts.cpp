/*
 * Hands the macros of Fields.h the field names of the login gift messages;
 * C2M_CrossDayRefreshLoginGift lists none.
 */
#include "protocol/LoginGifts.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_CrossDayRefreshLoginGift)
FIELDS(M2C_CrossDayRefreshLoginGift, Result, UpdateLoginGifts, CreateItemUpdateData)
FIELDS(M2C_LoadLoginGift, OpenDatas, Datas)
FIELDS(M2C_UpdateLoginGiftOpen, UpdateDatas, RemoveDatas)

}  // namespace protocol
