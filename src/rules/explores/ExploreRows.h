#pragma once

#include "rules/heroes/HeroKinds.h"
#include "rules/items/RewardItems.h"
#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

/// What the parameter of an open condition names: a stage won, a quest done, a hero owned, the player's level.
enum class ExploreOpenCond : int32_t { None, ClearStage, ClearQuest, HaveHero, PlayerLevel };
ENUM(ExploreOpenCond)

using ExploreDropItem = DropItem;

/// What an explore and one of a guild war have in common, so that windows and rules take either.
struct IExploreSetting {
    uint32_t Id = 0;
    Solution Open {};
    Text Name, AniBgStart, AniBgEnd;
    ExploreOpenCond OpenCond1 {};
    uint32_t OpenCondPar1 = 0;
    ExploreOpenCond OpenCond2 {};
    uint32_t OpenCondPar2 = 0;
    uint32_t CostTime = 0;  // minutes
    float DropRateAdd = 0;
    Array<uint32_t> ItemDropIds, ItemDropAmounts;
    Array<float> ItemDropProbs;
    ElementType ConformsElement {};  // heroes of this element or with one of these features bring more
    Array<uint32_t> Features;
    Text StartTimeString, EndTimeString;

    DateTime StartTime, EndTime;
    Array<ExploreDropItem> DropItems;

    bool IsOpen(DateTime utcNow) const { return Open == Solution::Yes && InWindow(utcNow, StartTime, EndTime); }
    void TimeInitialize(const Text& timeZone);

protected:
    void ReadDropItems();
};

struct ExploreSetting : IExploreSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"explore.xml"}};

    Text EventBg;
    int32_t SkillProficiencyAdd = 0;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(ExploreSetting)
};

}  // namespace game
