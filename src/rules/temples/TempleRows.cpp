/*
 * Describes the temple tables to the loader and turns their columns into the forms that the rules
 * use. The OnLoadFinished methods refuse rows without a key and join parallel lists into objects,
 * while TimeInitialize reads the time texts in the given zone. Each rebuilds its results from the
 * columns, so a second run doesn't double them. GetNextResetTime relies on the order that
 * TimeInitialize leaves.
 */
#include "rules/temples/TempleRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "settings/References.h"

namespace game {

ENUM_NAMES("GameCore.Temples.TempleAddType", TempleAddType, 無, 全部英雄, 英雄編號, 英雄屬性)

ROW_FIELDS("GameCore.Temples.TempleSetting", TempleSetting, Id, NormalBG, NormalBGLength, ExBG, ExBGLength, StartTimeInfo, EndTimeInfo,
           ResetTimeInfo, NormalStarReward, ExStarReward, AddTypes, AddTargets, AddSkills, AddInfos)
ROW_REFERENCES(TempleSetting, {"AddSkills", "Skill"}, {"AddTargets", "Hero", {"AddTypes", "英雄編號"}},
               {"ExStarReward", "TempleStarRewards"}, {"NormalStarReward", "TempleStarRewards"}, {"*BG", "LoadData/{0}_L.png"},
               {"*BG", "LoadData/{0}_M.png"}, {"*BG", "LoadData/{0}_R.png"})

DateTime TempleSetting::GetNextResetTime(DateTime currentResetTime) const {
    if (ResetTimes.IsEmpty()) return {};
    // Finds the first reset strictly later than the given one, which needs the ascending order.
    // With resets on days 1, 8 and 15, day 8 gives 15, and day 15 gives 15 again.
    auto next = std::ranges::upper_bound(ResetTimes, currentResetTime);
    return next == ResetTimes.end() ? ResetTimes.Last() : *next;
}

Ref<ExtraSkill> TempleSetting::ParseExtraSkill(TempleAddType addType, uint32_t addTarget, uint32_t addSkill, const Text& addInfo) {
    if (addType < TempleAddType::全部英雄 || addType > TempleAddType::英雄屬性 || addSkill == 0) return nullptr;
    // 英雄編號 is 2 and becomes 1. The range check above has turned 無 away, which would give -1.
    auto type = ExtraSkill::ExtraType(static_cast<int>(addType) - 1);  // has the same kinds without the first
    return New<ExtraSkill>({.Type = type, .Target = addTarget, .SkillId = addSkill, .Level = 1, .Info = addInfo});
}

bool TempleSetting::OnLoadFinished() {
    if (Id == 0) return false;
    ExtraSkills.Clear();
    // AddTypes alone sets the number of entries, and the other lists are read at the same
    // positions. Entries without a type or skill are left out, so a position in ExtraSkills
    // needn't match one in the columns.
    uint32_t count = Given(AddTypes).Count();
    for (uint32_t i = 0; i < count; ++i) {
        if (auto skill = ParseExtraSkill(AddTypes[i], AddTargets[i], AddSkills[i], AddInfos[i])) ExtraSkills.Add(skill);
    }
    return true;
}

void TempleSetting::TimeInitialize(const Text& timeZone) {
    ReadTimes(timeZone, {{StartTimeInfo, StartTime}, {EndTimeInfo, EndTime}});
    ResetTimes.Clear();
    for (const Text& info : ResetTimeInfo) {
        // Fresh for each text, so one that yields no time leaves zero and is skipped below instead
        // of repeating the previous time.
        DateTime time;
        ReadTimes(timeZone, {{info, time}});
        if (time.Ticks && !ResetTimes.Contains(time)) ResetTimes.Add(time);
    }
    // GetNextResetTime does a binary search on this list.
    std::ranges::sort(ResetTimes);
}

ENUM_NAMES("GameCore.Temples.TempleDiffType", TempleDiffType, 一般難度, EX難度)
ENUM_NAMES("GameCore.Temples.TempleStarCondType", TempleStarCondType, 無, 英雄限制, 屬性限制, 稀有度限制, 武器限制, 總回合限制,
           全員HP百分比, 每隊屬性限制, 每隊稀有度限制, 每隊武器限制)

ROW_FIELDS("GameCore.Temples.TempleStageSetting", TempleStageSetting, Id, TempleId, DiffType, StageBG, Width, OffsetY, SDSize, StageId,
           StarCondTypes, StarCondTargets, StarCondNums, StarCondText)
ROW_REFERENCES(TempleStageSetting, {"StageId", "Stage"}, {"StarCondTargets", "Hero", {"StarCondTypes", "英雄限制"}},
               {"TempleId", "Temples"}, {"StageBG", "GUI/TempleWnd/TempleStage.spriteatlas#{0}"})

bool TempleStageSetting::OnLoadFinished() {
    if (Id == 0) return false;
    StarConds = Zip<TempleStarCond>(Slots {StarCondTypes.Count()}, Zeros::Keep, Given(StarCondTypes), StarCondTargets, StarCondNums);
    return true;
}

ROW_FIELDS("GameCore.Temples.TempleStarRewardSetting", TempleStarRewardSetting, Id, SerialNo, Star, RewardContentText, ItemIds, ItemNums)
ROW_REFERENCES(TempleStarRewardSetting, {"ItemIds", "Item"})

bool TempleStarRewardSetting::OnLoadFinished() {
    // Both numbers form the Index, so a step needs both, and serial numbers can't start at 0.
    if (Id == 0 || SerialNo == 0) return false;
    Items = Zip<Ref<BaseItem>>(Slots {ItemIds.Count()}, Zeros::SkipAny, Given(ItemIds), ItemNums);
    return true;
}

}  // namespace game
