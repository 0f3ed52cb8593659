/*
 * Holds the rows of an event that pays rewards in steps as a player's top-ups add up. The group
 * row gives the time window and names a list of steps, and each step gives the total it requires
 * and its rewards.
 */
#pragma once

#include "settings/TimeWindow.h"

namespace game {

/// An event that rewards players for the total of their top-ups while it is open.
struct CumulativeStoredGroupSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"cumulative_stored_group.xml"}};

    // ListGroupId matches the GroupId of the steps, so several groups can share one list.
    uint32_t Id = 0, ListGroupId = 0;
    Text Name, Bg;
    uint32_t HeroBookId = 0;
    Text TitleBanner;
    bool Open = false;
    Text StartTimeInfo, EndTimeInfo;

    // Derived from the two texts above, not read from the table themselves.
    DateTime StartTime, EndTime;

    // Looks only at the time; the Open flag has to be checked separately.
    bool IsTimeOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(CumulativeStoredGroupSetting)
};

enum class CumulativeStoredRewardType : int32_t { None, Item, Equip, Hero };
ENUM(CumulativeStoredRewardType)

struct CumulativeStoredReward {
    CumulativeStoredRewardType RewardType {};
    uint32_t RewardId = 0, RewardAmount = 0;
};

struct CumulativeStoredRewardListSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"cumulative_stored_reward_list.xml"}};

    uint32_t Id = 0, GroupId = 0;
    // Parallel arrays: the same place in all three describes one reward.
    Array<CumulativeStoredRewardType> RewardTypes;
    Array<uint32_t> RewardIds, RewardAmounts;
    uint32_t Required = 0;  // the total that unlocks this step

    Array<CumulativeStoredReward> Rewards;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(CumulativeStoredRewardListSetting)
};

}  // namespace game
