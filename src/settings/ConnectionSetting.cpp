/*
 * Binds the columns of a connection row to its fields, partly under other names.
 */
#include "settings/ConnectionSetting.h"

namespace game {

ROW_FIELDS("GameCore.ConnectionSetting", ConnectionSetting, Id, Name, Host, Port, As("use_wss", UseWss),
           As("normal_buy_url", NormalBuyURLs), As("h_buy_url", HBuyURLs), As("qpl_buy_url", QPLBuyURLs))

}  // namespace game
