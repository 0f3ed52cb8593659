#pragma once

#include "settings/TimeWindow.h"

namespace game {

struct VoteSetSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"vote_set.xml"}};

    uint32_t Id = 0, GroupId = 0;
    Text Title, Name;
    uint32_t VoteItemId = 0, VoteItemNum = 0;
    uint32_t VoteNumAdd = 0, VoteAddUsePoint = 0;  // more votes for points
    float VoteNumAddRate = 0;
    Text StartTimeInfo, MiddleTimeInfo, EndTimeInfo;  // the ranking is first shown in the middle

    DateTime StartTime, MiddleTime, EndTime;

    bool IsTimeOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    /// A set without an end time never ends.
    bool HasEnded(DateTime utcNow) const { return EndTime != DateTime() && utcNow >= EndTime; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(VoteSetSetting)
};

enum class VoteTargetType : uint8_t { None, Item, Equip, Hero, Other };
ENUM(VoteTargetType)

struct VoteTargetSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"vote_target.xml"}};

    uint32_t VoteTargetId = 0, VoteSetId = 0;
    VoteTargetType TargetType {};
    uint32_t TargetTypeId = 0;
    Text MainTitle, SubTitle;
    Text OtherHeroids;  // ids, with "#" between them

    uint32_t Index() const { return VoteTargetId; }
    bool OnLoadFinished() { return VoteTargetId != 0; }
    ROW(VoteTargetSetting)
};

enum class VoteTargetRankingAwardType : int32_t { None, Item, Quest, Stickers };
ENUM(VoteTargetRankingAwardType)

/// What the voters of a target get when it reaches one of the ranks `Up` to `Down`.
struct VoteTargetRankingAwardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"vote_target_ranking_award.xml"}};

    uint32_t Id = 0, VoteSetId = 0, VoteTargetId = 0;
    int32_t Up = 0, Down = 0;
    Text GiftContent;
    Array<VoteTargetRankingAwardType> RankingAwardType;
    Array<uint32_t> RankingAwardTypeId, RankingAwardTypeNum;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(VoteTargetRankingAwardSetting)
};

}  // namespace game
