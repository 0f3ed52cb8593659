#pragma once

#include "libs/settings/SettingTables.h"
#include "libs/utilities/Utility.h"
#include "rules/items/RewardItems.h"
#include "settings/TimeWindow.h"

#include <map>

namespace game {

/// One wave against one, or three against three.
enum class PVPBattleType : int32_t { _1v1, _3v3 };
ENUM(PVPBattleType)

struct PVPSetSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"pvp_set.xml"}};

    uint32_t Id = 0;
    Text Title;
    uint32_t StageId = 0;
    PVPBattleType BattleType {};
    uint32_t ExclusiveItemId = 0, BattleItemId = 0, ShopTabId = 0;
    Text RankAtlasName;
    uint32_t RecoveryTimesMax = 0;
    int32_t RecoveryTimesRecoverOneMinutes = 0, RefreshNeedSecond = 0, ReportShowCount = 0, ReportMaxDay = 0;
    uint32_t WinGetExclusiveItemAmount = 0, ShopWndGetBattleItemShopTabId = 0;
    int32_t LoseNoDeductScoreCount = 0;
    int32_t WinDistinguish = 0, WinScoreAdd_1 = 0, WinScoreAdd_2 = 0;     // the first below that score, the second from it on
    int32_t LoseDistinguish = 0, LoseScoreAdd_1 = 0, LoseScoreAdd_2 = 0;  // the first from that score on, the second below it
    int32_t WinningStreakDistinguish = 0, WinningStreakScoreAdd = 0;
    Text GiftBoxDailyCommon, Directions;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(PVPSetSetting)
};

/// A rival that is not a player. Every five heroes form a wave.
struct PVPBotSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"pvp_bot.xml"}};

    uint32_t Id = 0, SetId = 0, Score = 0;
    Text Name;
    int32_t BotLv = 0;
    uint32_t MainHeroId = 0;
    uint32_t Hero_1_Id = 0, Hero_1_Lv = 0, Hero_1_RankLv = 0, Hero_1_FavorabilityLv = 0;
    uint32_t Hero_2_Id = 0, Hero_2_Lv = 0, Hero_2_RankLv = 0, Hero_2_FavorabilityLv = 0;
    uint32_t Hero_3_Id = 0, Hero_3_Lv = 0, Hero_3_RankLv = 0, Hero_3_FavorabilityLv = 0;
    uint32_t Hero_4_Id = 0, Hero_4_Lv = 0, Hero_4_RankLv = 0, Hero_4_FavorabilityLv = 0;
    uint32_t Hero_5_Id = 0, Hero_5_Lv = 0, Hero_5_RankLv = 0, Hero_5_FavorabilityLv = 0;
    uint32_t Hero_6_Id = 0, Hero_6_Lv = 0, Hero_6_RankLv = 0, Hero_6_FavorabilityLv = 0;
    uint32_t Hero_7_Id = 0, Hero_7_Lv = 0, Hero_7_RankLv = 0, Hero_7_FavorabilityLv = 0;
    uint32_t Hero_8_Id = 0, Hero_8_Lv = 0, Hero_8_RankLv = 0, Hero_8_FavorabilityLv = 0;
    uint32_t Hero_9_Id = 0, Hero_9_Lv = 0, Hero_9_RankLv = 0, Hero_9_FavorabilityLv = 0;
    uint32_t Hero_10_Id = 0, Hero_10_Lv = 0, Hero_10_RankLv = 0, Hero_10_FavorabilityLv = 0;
    uint32_t Hero_11_Id = 0, Hero_11_Lv = 0, Hero_11_RankLv = 0, Hero_11_FavorabilityLv = 0;
    uint32_t Hero_12_Id = 0, Hero_12_Lv = 0, Hero_12_RankLv = 0, Hero_12_FavorabilityLv = 0;
    uint32_t Hero_13_Id = 0, Hero_13_Lv = 0, Hero_13_RankLv = 0, Hero_13_FavorabilityLv = 0;
    uint32_t Hero_14_Id = 0, Hero_14_Lv = 0, Hero_14_RankLv = 0, Hero_14_FavorabilityLv = 0;
    uint32_t Hero_15_Id = 0, Hero_15_Lv = 0, Hero_15_RankLv = 0, Hero_15_FavorabilityLv = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(PVPBotSetting)
};

/// A tier of the arena, from this score on.
struct PVPScoreSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"pvp_score.xml"}};

    uint32_t SetId = 0, Score = 0;
    Text Name, Pic;
    int32_t DefTeamHideNum = 0;  // heroes of the defence that attackers do not see

    bool OnLoadFinished() { return Score != 0; }

    uint32_t GroupKey() const { return SetId; }
    ROW(PVPScoreSetting)
};

using PVPAwardItem = AwardItem;
enum class PVPAwardRankType : int32_t { MaxStageWithRank = 1, Score };
ENUM(PVPAwardRankType)

/// The award of the places `Up` to `Down`, or of the scores `Down` to `Up`, where a negative `Up` is no bound.
struct PVPAwardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"pvp_award.xml"}};

    uint32_t Id = 0, SetId = 0;
    PVPAwardRankType RankType {};
    int32_t Up = 0, Down = 0;
    uint32_t DailyGetItemId = 0, DailyIemAmount = 0, ScoreUpGetItemId = 0, ScoreUpIemAmount = 0;
    Array<uint32_t> GetItemIds, GetItemAmounts;

    Array<PVPAwardItem> GetItems;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(PVPAwardSetting)
};

enum class PVPOverweightType : int32_t { WinTimes = 1, LoseTimes };
ENUM(PVPOverweightType)

enum class PVPOverweightConditionType : int32_t { None, SameHighClass, SameLowerClass };
ENUM(PVPOverweightConditionType)

enum class PVPOverweightAwardType : int32_t { PVPItemRadio, Item, PVPScoreRadio };
ENUM(PVPOverweightAwardType)

/// A compensation for many wins or losses on one day.
struct PVPOverweightSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"pvp_overweight.xml"}};

    PVPOverweightType TypeId {};
    uint32_t SetId = 0;
    int32_t Sort = 0;
    uint32_t TypeNum = 0;
    PVPOverweightConditionType ConditionType {};
    PVPOverweightAwardType AwardType {};
    float AwardTypePar1 = 0;  // a rate, or the item's id
    uint32_t AwardTypePar2 = 0;
    Text Title, Directions;

    float PVPItemRadio() const { return AwardTypePar1; }
    float PVPScoreRadio() const { return AwardTypePar1; }
    uint32_t ItemId() const { return Utility::Truncate<uint32_t>(AwardTypePar1); }
    uint32_t ItemAmount() const { return AwardTypePar2; }
    bool OnLoadFinished() { return static_cast<int>(TypeId) > 0; }

    PVPOverweightType GroupKey() const { return TypeId; }
    ROW(PVPOverweightSetting)
};

struct PVPTimeSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"pvp_time.xml"}};

    uint32_t PVPId = 0;
    int32_t TimeId = 0;
    Text StartTimeString, EndTimeString;

    DateTime StartTime, EndTime = DateTime(DateTime::MaxTicks);

    uint32_t GroupKey() const { return PVPId; }
    bool OnLoadFinished() { return PVPId != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(PVPTimeSetting)
};

/// The compensations of each arena for wins and for losses, in the order of `Sort`.
class PVPSettingRelationCollection {
public:
    void LoadData(const SettingGroup<PVPOverweightSetting>& pvpOverweights);
    void OnClear() { _overweights.clear(); }

    Array<Row<PVPOverweightSetting>> GetPVPOverweightXmls(uint32_t setId, PVPOverweightType tarType) const;

private:
    std::map<std::pair<uint32_t, PVPOverweightType>, Array<Row<PVPOverweightSetting>>> _overweights;
};

}  // namespace game
