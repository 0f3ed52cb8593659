/*
 * Binds the columns of the login calendar's rows and ties `ItemXid` to the item table.
 */
#include "rules/account/LoginGiftRows.h"

#include "settings/References.h"

namespace game {

ROW_FIELDS("GameCore.LoginGifts.LoginGiftSetting", LoginGiftSetting, Id, ItemXid, Amount, GroupId, GetOrder)
ROW_REFERENCES(LoginGiftSetting, {"ItemXid", "Item"})

}  // namespace game
