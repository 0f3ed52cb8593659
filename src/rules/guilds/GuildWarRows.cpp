/*
 * Describes the five guild war tables and holds the row logic that is more than a plain column.
 * After a row's columns are read, OnLoadFinished turns down rows without a key and joins parallel
 * item columns into reward lists. The skill methods read a curve of experience per level, and the
 * boss group answers questions about the bosses of one war.
 */
#include "rules/guilds/GuildWarRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "settings/References.h"

namespace game {

ROW_FIELDS("GameCore.Guilds.GuildWarSetting", GuildWarSetting, Id, Name, StageAreaBossIcon, MapTemplate, MapPosX, MapPosY, Open,
           StartTimeInfo, EndTimeInfo)
ROW_REFERENCES(GuildWarSetting, {"MapTemplate", "LoadData/{0}.xml"},
               {"StageAreaBossIcon", "GUI/StageAreaWnd/StageAreaIcon.spriteatlas#{0}"})
TIME_FIELDS(GuildWarSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ROW_FIELDS("GameCore.Guilds.GuildWarBossSetting", GuildWarBossSetting, Id, SerialNo, Name, PosX, PosY, Background, StageId,
           GuerrillaStageArea, ExploreGroup, ExploreMaxRes, ScoreAddScale, DmgRewardContentText, DmgRewardMoney, NormalContentText,
           NormalItemId, NormalItemNum, KillContentText, KillItemId, KillItemNum)
ROW_REFERENCES(GuildWarBossSetting, {"ExploreGroup", "GuildWarExplores.Group"}, {"GuerrillaStageArea", "StageArea"}, {"Id", "GuildWars"},
               {"KillItemId", "Item"}, {"NormalItemId", "Item"}, {"StageId", "Stage"}, {"Background", "LoadData/{0}.png"})

bool GuildWarBossSetting::OnLoadFinished() {
    // Both numbers form the key of a boss, so a row that lacks either is turned down before its
    // rewards are built.
    if (Id == 0 || SerialNo == 0) return false;
    // Joins ids and amounts by position, with five slots here and three for the kill reward below.
    NormalItems = Zip<AwardItem>(Slots {5}, Zeros::SkipAny, NormalItemId, NormalItemNum);
    KillItems = Zip<AwardItem>(Slots {3}, Zeros::SkipAny, KillItemId, KillItemNum);
    return true;
}

// Apart from Group and GetRes, these members come from IExploreSetting, so a change in that base
// reaches this table too.
ROW_FIELDS("GameCore.Guilds.GuildWarExploreSetting", GuildWarExploreSetting, Id, Group, Open, Name, AniBgStart, AniBgEnd, GetRes, OpenCond1,
           OpenCondPar1, OpenCond2, OpenCondPar2, CostTime, DropRateAdd, ItemDropIds, ItemDropAmounts, ItemDropProbs, ConformsElement,
           Features, StartTimeString, EndTimeString)
ROW_REFERENCES(GuildWarExploreSetting, {"Features", "Feature"}, {"ItemDropIds", "Item"},
               {"OpenCondPar*", "Hero", {"OpenCond*", "HaveHero"}}, {"OpenCondPar*", "Quest", {"OpenCond*", "ClearQuest"}},
               {"OpenCondPar*", "Stage", {"OpenCond*", "ClearStage"}}, {"AniBg*", "LoadData/{0}.png"})

bool GuildWarExploreSetting::OnLoadFinished() {
    // Returning here first means that the drop columns of a row without an Id are not read at all.
    if (Id == 0) return false;
    try {
        ReadDropItems();
    } catch (const TableError& error) {
        throw Error(error.Message());  // this table wraps the message like any other failure
    }
    return true;
}

ROW_FIELDS("GameCore.Guilds.GuildWarRankingRewardSetting", GuildWarRankingRewardSetting, Id, Ranking, GuildIcon, RewardContentText,
           GuildStickersId, AchievementQuestId, ItemId, ItemNum)
ROW_REFERENCES(GuildWarRankingRewardSetting, {"AchievementQuestId", "Quest"}, {"GuildStickersId", "GuildStickers"}, {"Id", "GuildWars"},
               {"ItemId", "Item"}, {"GuildIcon", "LoadData/Guild/Crests.spriteatlas#{0}"})

bool GuildWarRankingRewardSetting::OnLoadFinished() {
    if (Id == 0 || Ranking == 0) return false;
    // The same pairing as for bosses, but the entries are references to BaseItem instead of
    // AwardItem values.
    Items = Zip<Ref<BaseItem>>(Slots {5}, Zeros::SkipAny, ItemId, ItemNum);
    return true;
}

ROW_FIELDS("GameCore.Guilds.GuildWarSkillSetting", GuildWarSkillSetting, Id, SkillId, PreBossSerialNo, LvExps)
ROW_REFERENCES(GuildWarSkillSetting, {"Id", "GuildWars"}, {"PreBossSerialNo", "GuildWarBosses.SerialNo"}, {"SkillId", "Skill"})

uint32_t GuildWarSkillSetting::GetMaxLv() const {
    // The index of the first entry that is not positive is the highest level. With LvExps {100,
    // 250, 0, 400} the search stops at index 2, so the result is 2 and the 400 is ignored. Without
    // such an entry the result is the length of the list, and 0 for an empty list.
    return static_cast<uint32_t>(std::ranges::find_if(LvExps, [](int64_t exp) { return exp <= 0; }) - LvExps.begin());
}

bool GuildWarSkillSetting::TryGetNextExp(uint32_t level, int64_t& nextExp) const {
    // A level past the end of the list reads as 0 instead of indexing outside it. With {100, 250,
    // 0}, level 1 gives 250 and true, while levels 2 and 9 give 0 and false.
    nextExp = level < LvExps.Count() ? LvExps[level] : 0;
    return nextExp > 0;
}

// Compares all bosses of the war, so it relies neither on their order nor on serial numbers
// without gaps.
uint32_t GuildWarBossGroup::GetMaxSerialNo(uint32_t id) const {
    uint32_t last = 0;
    for (Row<GuildWarBossSetting> boss : GetBoss(id)) last = std::max(last, boss->SerialNo);
    return last;
}

GuildWarBossIndex GuildWarBossGroup::GetBossIndex(uint32_t id, uint32_t serialNo) const {
    uint32_t last = GetMaxSerialNo(id);
    // With bosses 1 to 4, number 6 becomes 4 and 2 stays 2. For a war without bosses the number is
    // kept, as the minimum would turn it into 0. Nothing is raised from below, so 0 stays 0.
    return {id, last ? std::min(last, serialNo) : serialNo};
}

}  // namespace game
