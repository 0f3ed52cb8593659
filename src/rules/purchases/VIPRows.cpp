#include "rules/purchases/VIPRows.h"

#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.VIPs.VIPProcessType", VIPProcessType, 直接, 每日, 續費)
ENUM_NAMES("GameCore.VIPs.VIPArticleType", VIPArticleType, None, 無償點數, 遊戲幣, 道具, 每日關卡次數增加, 主線關卡掉落物增加倍數,
           主線關卡玩家EXP增加倍數, 主線關卡角色EXP增加倍數, AP上限擴充)

ROW_FIELDS("GameCore.VIPs.VIPSetting", VIPSetting, Id, GroupId, ProcessType, ArticleType, _article_id, _article_amount)
ROW_REFERENCES(VIPSetting, {"_article_id", "Item", {"ArticleType", "道具"}})

}  // namespace game
