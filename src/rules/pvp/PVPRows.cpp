/*
 * Ties the arena's setting rows to their table columns, to the tables and assets that those
 * columns refer to, and to the spellings of their enumerations. Two parts go beyond that: an award
 * row checks its own bounds and builds its item list in `OnLoadFinished`, and
 * `PVPSettingRelationCollection` regroups the compensation rows by arena and type. `LoadData` has
 * to run before `GetPVPOverweightXmls` can find anything, because the lookup reads only the map
 * that `LoadData` fills.
 */
#include "rules/pvp/PVPRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

// A C++ identifier cannot begin with a digit, so the enumerators carry an underscore and `As`
// pairs them with the plain spelling.
ENUM_NAMES("GameCore.PVPs.PVPBattleType", PVPBattleType, As("1v1", _1v1), As("3v3", _3v3))

ROW_FIELDS("GameCore.PVPs.PVPSetSetting", PVPSetSetting, Id, Title, StageId, BattleType, ExclusiveItemId, BattleItemId, ShopTabId,
           RankAtlasName, RecoveryTimesMax, RecoveryTimesRecoverOneMinutes, RefreshNeedSecond, ReportShowCount, ReportMaxDay,
           WinGetExclusiveItemAmount, ShopWndGetBattleItemShopTabId, LoseNoDeductScoreCount, WinDistinguish, WinScoreAdd_1, WinScoreAdd_2,
           LoseDistinguish, LoseScoreAdd_1, LoseScoreAdd_2, WinningStreakDistinguish, WinningStreakScoreAdd, GiftBoxDailyCommon, Directions)
ROW_REFERENCES(PVPSetSetting, {"BattleItemId", "Item"}, {"ExclusiveItemId", "Item"}, {"ShopTabId", "ShopTab"},
               {"ShopWndGetBattleItemShopTabId", "ShopTab"}, {"StageId", "Stage"},
               {"RankAtlasName", "LoadData/PVPRankAtlas/{0}/{0}.spriteatlas"})

ROW_FIELDS("GameCore.PVPs.PVPBotSetting", PVPBotSetting, Id, SetId, Score, Name, BotLv, MainHeroId, Hero_1_Id, Hero_1_Lv, Hero_1_RankLv,
           Hero_1_FavorabilityLv, Hero_2_Id, Hero_2_Lv, Hero_2_RankLv, Hero_2_FavorabilityLv, Hero_3_Id, Hero_3_Lv, Hero_3_RankLv,
           Hero_3_FavorabilityLv, Hero_4_Id, Hero_4_Lv, Hero_4_RankLv, Hero_4_FavorabilityLv, Hero_5_Id, Hero_5_Lv, Hero_5_RankLv,
           Hero_5_FavorabilityLv, Hero_6_Id, Hero_6_Lv, Hero_6_RankLv, Hero_6_FavorabilityLv, Hero_7_Id, Hero_7_Lv, Hero_7_RankLv,
           Hero_7_FavorabilityLv, Hero_8_Id, Hero_8_Lv, Hero_8_RankLv, Hero_8_FavorabilityLv, Hero_9_Id, Hero_9_Lv, Hero_9_RankLv,
           Hero_9_FavorabilityLv, Hero_10_Id, Hero_10_Lv, Hero_10_RankLv, Hero_10_FavorabilityLv, Hero_11_Id, Hero_11_Lv, Hero_11_RankLv,
           Hero_11_FavorabilityLv, Hero_12_Id, Hero_12_Lv, Hero_12_RankLv, Hero_12_FavorabilityLv, Hero_13_Id, Hero_13_Lv, Hero_13_RankLv,
           Hero_13_FavorabilityLv, Hero_14_Id, Hero_14_Lv, Hero_14_RankLv, Hero_14_FavorabilityLv, Hero_15_Id, Hero_15_Lv, Hero_15_RankLv,
           Hero_15_FavorabilityLv)
ROW_REFERENCES(PVPBotSetting, {"Hero_*_Id", "Hero"}, {"MainHeroId", "HeroBook"}, {"SetId", "PVPSets"})

ROW_FIELDS("GameCore.PVPs.PVPScoreSetting", PVPScoreSetting, SetId, Score, Name, Pic, DefTeamHideNum)
ROW_REFERENCES(PVPScoreSetting, {"SetId", "PVPSets"}, {"Pic", "LoadData/PVPRankAtlas/PVPRank1/PVPRank1.spriteatlas#{0}"})

ENUM_NAMES("GameCore.PVPs.PVPAwardRankType", PVPAwardRankType, As("至高階級且名次", MaxStageWithRank), As("分數", Score))

ROW_FIELDS("GameCore.PVPs.PVPAwardSetting", PVPAwardSetting, Id, SetId, RankType, Up, Down, DailyGetItemId, DailyIemAmount,
           ScoreUpGetItemId, ScoreUpIemAmount, GetItemIds, GetItemAmounts)
ROW_REFERENCES(PVPAwardSetting, {"DailyGetItemId", "Item"}, {"GetItemIds", "Item"}, {"ScoreUpGetItemId", "Item"}, {"SetId", "PVPSets"})

bool PVPAwardSetting::OnLoadFinished() {
    // Leaves before the checks, so a row with id 0 never throws, whatever its other columns hold.
    if (Id == 0) return false;
    if (Down < 0) throw TableError(Format("PVP獎勵表 Id:{0} 下界有誤，請檢查", Id));
    bool byScore = RankType == PVPAwardRankType::Score;
    // The enumeration starts at 1, so a row whose type stayed at the default 0 is neither kind and
    // throws here.
    if (!byScore && RankType != PVPAwardRankType::MaxStageWithRank) throw TableError(Format("PVP獎勵表 Id:{0} 類型有誤，請檢查", Id));
    // Scores run from `Down` up to `Up`, places from `Up` down to `Down`, so the comparison turns
    // round. By score, `Up` 100 with `Down` 500 is crossed, while `Up` -1 with `Down` 500 passes
    // as an open top. By place, 1 to 10 passes and 10 to 1 is crossed.
    const bool areBoundsCrossed = byScore ? Up >= 0 && Up < Down : Up > Down;
    if (areBoundsCrossed) throw TableError(Format("PVP獎勵表 Id:{0} 上界下界有誤，請檢查", Id));
    // `GetItems` has no column of its own; it is derived here from the two parallel columns of ids
    // and amounts.
    GetItems = Zip<PVPAwardItem>(SameLength {"PVP獎勵表 Id:{0} 道具設定有誤，請檢查", Id}, Zeros::SkipFirst, GetItemIds, GetItemAmounts);
    return true;
}

// Both values are above 0, which `PVPOverweightSetting::OnLoadFinished` relies on to turn down a
// row whose `TypeId` stayed at 0.
ENUM_NAMES("GameCore.PVPs.PVPOverweightType", PVPOverweightType, As("當日勝場數", WinTimes), As("當日敗場數", LoseTimes))
ENUM_NAMES("GameCore.PVPs.PVPOverweightConditionType", PVPOverweightConditionType, As("無限制", None), As("階層自己以上", SameHighClass),
           As("階層自己以下", SameLowerClass))
ENUM_NAMES("GameCore.PVPs.PVPOverweightAwardType", PVPOverweightAwardType, As("PVP貨幣倍率", PVPItemRadio), As("額外道具獎勵", Item),
           As("積分倍率", PVPScoreRadio))

ROW_FIELDS("GameCore.PVPs.PVPOverweightSetting", PVPOverweightSetting, TypeId, SetId, Sort, TypeNum, ConditionType, AwardType,
           AwardTypePar1, AwardTypePar2, Title, Directions)
ROW_REFERENCES(PVPOverweightSetting, {"AwardTypePar1", "Item", {"AwardType", "Item"}}, {"SetId", "PVPSets"})

ROW_FIELDS("GameCore.PVPs.PVPTimeSetting", PVPTimeSetting, PVPId, TimeId, StartTimeString, EndTimeString)
ROW_REFERENCES(PVPTimeSetting, {"PVPId", "PVPSets"})
TIME_FIELDS(PVPTimeSetting, {StartTimeString, StartTime}, {EndTimeString, EndTime})

void PVPSettingRelationCollection::LoadData(const SettingGroup<PVPOverweightSetting>& pvpOverweights) {
    // Without this, a second load would add its rows to those of the first.
    OnClear();
    for (Row<PVPOverweightSetting> row : pvpOverweights) {
        // The first row of an arena and type creates their empty list here.
        auto& rows = _overweights[{row->SetId, row->TypeId}];
        // Keeps each list sorted while it grows. `upper_bound` puts a row behind those with an
        // equal `Sort`, so ties stay in table order: a new 10 goes into the list 10, 20 at index
        // 1, after the 10 that is there.
        auto place = std::ranges::upper_bound(rows, row->Sort, {}, [](Row<PVPOverweightSetting> other) { return other->Sort; });
        rows.Insert(place - rows.begin(), row);
    }
}

// Searches with `find`, so asking for an arena without compensations adds no key and gives an
// empty array.
Array<Row<PVPOverweightSetting>> PVPSettingRelationCollection::GetPVPOverweightXmls(uint32_t setId, PVPOverweightType tarType) const {
    auto found = _overweights.find({setId, tarType});
    return found == _overweights.end() ? Array<Row<PVPOverweightSetting>>() : found->second;
}

}  // namespace game
