/*
 * Declares the rows of the stage, stage area and area icon tables, each tied to its own XML file.
 * The stage and area rows hold their data twice: first as columns of numbers, texts and lists,
 * then, in a group below, in typed form such as DateTime or item lists. Their IsOpen methods take
 * the time from the caller. Stages and areas are indexed by Id, while icons are grouped by the
 * kind of target.
 */
#pragma once

#include "rules/heroes/HeroKinds.h"
#include "rules/items/RewardItems.h"
#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

enum class StagePlayType : uint8_t { Normal, Story };
ENUM(StagePlayType)

enum class StageDegreeType : uint8_t { Normal, Hard, Very_Hard };
ENUM(StageDegreeType)

enum class MainMapType : uint8_t { Daytime, Night };
ENUM(MainMapType)

/// The kinds of heroes that a list of codes names: 1 to 6 an element, 11 to 19 a weapon, 31 to 33 a rarity.
struct StageLimitTypeCheck {
    Array<ElementType> LimitElements;
    Array<ArmsType> LimitArmses;
    Array<RareType> LimitRares;

    // Must be spelled out, since the constructor below would otherwise take away the default one,
    // and StageSetting holds two checks that start empty.
    StageLimitTypeCheck() = default;
    // Explicit, so that a bare list of codes never turns into a check by accident.
    explicit StageLimitTypeCheck(const Array<int32_t>& codes);
};

using StageDropItem = DropItem;

struct StageSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"stage.xml"}};

    uint32_t Id = 0;
    StagePlayType PlayType {};
    StageDegreeType Degree {};
    Text Chapter, Name;
    uint32_t AreaStage = 0;
    Text StagePic;
    MainMapType MainMap {};
    Text InfoBg;
    int32_t PositionX = 0, PositionY = 0;
    uint32_t BeforePlayerLv = 0, BeforeStage = 0, NextStage = 0;
    // Starts at 30, so a row that leaves it unset doesn't end up with a limit of zero rounds.
    int32_t MaxRound = 30;
    int32_t CostAP = 0;
    uint32_t MonsterGroup = 0, RecommendPower = 0;
    Text BattleMap, BGM, BossBGM;
    uint32_t StartDialog = 0, EndDialog = 0;
    Array<uint32_t> FirstPassItemIds, FirstPassItemAmounts;
    Array<float> ItemDropProbs;
    Array<uint32_t> ItemDropIds, ItemDropAmounts;
    uint32_t Money = 0, PlayerExp = 0;
    uint32_t DailyTimes = 0;  // plays in one game day; 0 for unlimited
    Solution FastPass = Solution::No;
    uint32_t FastPassGainSkillProficiency = 0;
    Solution NotUpdateStage = Solution::No;
    Text StartPeriodString, EndPeriodString;  // times of the day; without an end until midnight, since "24:00" can't be read
    Text StartTimeString, EndTimeString;
    Array<uint32_t> NeedHeros, NoNeedHeros;
    Array<int32_t> LimitInOriData, LimitOutOriData;
    uint32_t GuildWarGuerrillaRes = 0;

    // A period of the day has no date, hence TimeSpan here and DateTime for the window below.
    TimeSpan StartPeriod, EndPeriod;
    // The end starts at the last possible moment, so a stage for which no end is set has an open
    // one. A plain default would be the zero time.
    DateTime StartTime, EndTime = DateTime(DateTime::MaxTicks);
    Array<StageDropItem> FirstPassItems, DropItems;
    StageLimitTypeCheck LimitInTypeCheck, LimitOutTypeCheck;

    bool CanFastPass() const { return FastPass == Solution::Yes; }
    // Yes means that something is left out, so the default No gives false here.
    bool IsNotUpdateStage() const { return NotUpdateStage == Solution::Yes; }
    /// Both ends of the period of the day are included.
    bool IsOpen(DateTime utcTime) const;
    /// Rolls for each item; `addRatio` raises the chances.
    Array<StageDropItem> GetStageDropItems(float addRatio) const;
    bool OnLoadFinished();
    // Apart from OnLoadFinished, which isn't given the time zone.
    void TimeInitialize(const Text& timeZone);

    uint32_t Index() const { return Id; }
    ROW(StageSetting)
};

enum class StageAreaType : uint8_t { None, Main, Event, Week, Tower, GuildWarGuerrilla, Arrive, ChallengeAP, ArriveBrushMaterial };
ENUM(StageAreaType)

struct StageAreaSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"stage_area.xml"}};

    uint32_t Id = 0;
    Text Name;
    StageAreaType AreaType {};
    Text TypeParam1;
    int32_t PositionX = 0, PositionY = 0;
    Array<int32_t> OpenDaysOfWeekBytes;  // empty for every day
    uint32_t DailyTimes = 0;             // plays of its stages in one game day; 0 for unlimited
    Text StartTimeString, EndTimeString;
    bool Hide = false;

    // Open-ended until set, as in StageSetting.
    DateTime StartTime, EndTime = DateTime(DateTime::MaxTicks);
    Array<DayOfWeek> OpenDaysOfWeek;

    bool IsOpen(DateTime utcTime, TimeSpan refreshTimeSpan) const;
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(StageAreaSetting)
};

// Don't cast between this and StageAreaType: the numbers agree for Main, Week and ChallengeAP, but
// Arrive is 2 here and 6 there, and Tower is 5 here and 4 there.
enum class StageAreaIconType : uint8_t { Main = 1, Arrive, Week, Expedition, Tower, PVP, ChallengeAP };
ENUM(StageAreaIconType)

struct StageAreaIconSettings {
    static constexpr XmlSettingFileAttribute Files[] {{"stage_area_icon.xml"}};

    // Starts as 0, which no enumerator names, because they count from 1.
    StageAreaIconType TarType {};
    uint32_t TarPar1 = 0, TarPar2 = 0;
    Text Icon;

    bool OnLoadFinished() { return true; }

    StageAreaIconType GroupKey() const { return TarType; }
    ROW(StageAreaIconSettings)
};

}  // namespace game
