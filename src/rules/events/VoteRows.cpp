/*
 * Describes the three voting tables to the settings loader: the votes, the targets to choose from
 * and the awards for ranks. Targets and awards point to their vote through VoteSetId, and an award
 * also names its target. Where an id can belong to several tables, the type column beside it
 * decides which one is meant, so a new type that carries an id needs its own reference entry as
 * well as a name.
 */
#include "rules/events/VoteRows.h"

#include "settings/References.h"

namespace game {

// The three time texts are read as columns, and TIME_FIELDS pairs each with the DateTime member
// derived from it.
ROW_FIELDS("GameCore.Votes.VoteSetSetting", VoteSetSetting, Id, GroupId, Title, Name, VoteItemId, VoteItemNum, VoteNumAdd, VoteAddUsePoint,
           VoteNumAddRate, StartTimeInfo, MiddleTimeInfo, EndTimeInfo)
ROW_REFERENCES(VoteSetSetting, {"VoteItemId", "Item"})
TIME_FIELDS(VoteSetSetting, {StartTimeInfo, StartTime}, {MiddleTimeInfo, MiddleTime}, {EndTimeInfo, EndTime})

ENUM_NAMES("GameCore.Votes.VoteTargetType", VoteTargetType, None, As("道具", Item), As("裝備", Equip), As("英雄", Hero), As("其他", Other))

ROW_FIELDS("GameCore.Votes.VoteTargetSetting", VoteTargetSetting, VoteTargetId, VoteSetId, TargetType, TargetTypeId, MainTitle, SubTitle,
           OtherHeroids)
ROW_REFERENCES(VoteTargetSetting, {"OtherHeroids", "Hero"}, {"TargetTypeId", "Equip", {"TargetType", "Equip"}},
               {"TargetTypeId", "Hero", {"TargetType", "Hero"}}, {"TargetTypeId", "Item", {"TargetType", "Item"}},
               {"VoteSetId", "VoteSetSettings"})

ENUM_NAMES("GameCore.Votes.VoteTargetRankingAwardType", VoteTargetRankingAwardType, None, As("道具", Item), As("稱號", Quest),
           As("貼圖", Stickers))

ROW_FIELDS("GameCore.Votes.VoteTargetRankingAwardSetting", VoteTargetRankingAwardSetting, Id, VoteSetId, VoteTargetId, Up, Down,
           GiftContent, RankingAwardType, RankingAwardTypeId, RankingAwardTypeNum)
ROW_REFERENCES(VoteTargetRankingAwardSetting, {"VoteSetId", "VoteSetSettings"}, {"VoteTargetId", "VoteTargetSettings"},
               {"RankingAwardTypeId", "GuildStickers", {"RankingAwardType", "Stickers"}},
               {"RankingAwardTypeId", "Item", {"RankingAwardType", "Item"}}, {"RankingAwardTypeId", "Quest", {"RankingAwardType", "Quest"}})

}  // namespace game
