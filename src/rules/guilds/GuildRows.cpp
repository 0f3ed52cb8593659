/*
 * Describes the guild sticker table to the settings code: labels for its two enums, the columns of
 * a row, what those columns point to, and the text column that is turned into a time. The table
 * that UseCondPar points into depends on UseCond in the same row, for example a stage under
 * ClearStage.
 */
#include "rules/guilds/GuildRows.h"

#include "settings/References.h"

namespace game {

// None stands without a label of its own, while As ties the other members to the Chinese words.
ENUM_NAMES("GameCore.Guilds.StickersClassifyType", StickersClassifyType, None, As("角色", Hero), As("活動", Activity))
ENUM_NAMES("GameCore.Guilds.GuildStickersCondType", GuildStickersCondType, None, As("通過關卡", ClearStage),
           As("新手衝刺任務", NoviceSprintQuest), As("任務完成", QuestComplete), As("獲得取得", GetComplete), As("購買商品", BuyShop))

ROW_FIELDS("GameCore.Guilds.GuildStickersSetting", GuildStickersSetting, Id, Icon, Open, OpenTimeStr, Order, ClassifyType, UseCond,
           UseCondPar, ShowCommon, ShowName, Directions)
ROW_REFERENCES(GuildStickersSetting, {"UseCondPar", "Quest", {"UseCond", "Complete"}},
               {"UseCondPar", "QuestNoviceSprint.Day", {"UseCond", "NoviceSprintQuest"}}, {"UseCondPar", "Shop", {"UseCond", "BuyShop"}},
               {"UseCondPar", "Stage", {"UseCond", "ClearStage"}}, {"Icon", "LoadData/GuildSticker/GuildSticker.spriteatlas#{0}"})
TIME_FIELDS(GuildStickersSetting, {OpenTimeStr, OpenTime})

}  // namespace game
