#include "rules/account/LoginGiftRows.h"

namespace game {

ROW_FIELDS("GameCore.LoginGifts.LoginGiftSetting", LoginGiftSetting, Id, ItemXid, Amount, GroupId, GetOrder)

}  // namespace game
