#pragma once

#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"

#include <set>

namespace game {

class GameSettingContext;
struct QuestSetting;

using BingoNumbers = std::set<uint32_t>;

/// What is done on a player's bingo board, and which rewards can be claimed.
struct BingoBoard {
    BingoNumbers FinishNodeNos;
    BingoNumbers FinishLinkNos;
    Array<uint32_t> TipLinkNos;  // the lines whose reward can be claimed
    /// The gift for all lines; null when there is none.
    Row<ActivityRewardBingoGiftSetting> FullLinkNumGiftXml;
    bool FullLinkNumGiftTip = false;

    static BingoBoard Of(const GameSettingContext& tables, const ActivityRewardGroupSetting& event, const Ref<ActivityRewardData>& record,
                         BingoNumbers finishNodeNos);
    bool HasTip() const { return !TipLinkNos.IsEmpty() || FullLinkNumGiftTip; }
};

inline bool IsLinkTaken(const Ref<ActivityRewardData>& record, uint32_t linkNo) {
    return record && record->LinkNos.Contains(linkNo);
}
inline bool IsGiftTaken(const Ref<ActivityRewardData>& record, uint32_t linkNum) {
    return record && record->LinkNums.Contains(linkNum);
}

/// The numbers of the done cells in a bingo of quests. A cell is done when `isClaimed` returns true for its quest.
BingoNumbers QuestBingoCells(const GameSettingContext& tables, const ActivityRewardGroupSetting& event,
                             const std::function<bool(Row<QuestSetting>)>& isClaimed);

/// The card of a bingo whose numbers are drawn. Some belong to no cell: those draws are blank.
struct CostBingoCard {
    /// The number of each cell, followed by the numbers that belong to no cell.
    Array<uint32_t> BingoNodeNos;
    /// The rewards that belong to cells.
    Array<Row<ActivityRewardListSetting>> Cells;
    BingoNumbers FinishNodeNos;
    int64_t Hits = 0, Blanks = 0;
    uint32_t TotalDraws = 0;

    static CostBingoCard Of(const GameSettingContext& tables, const ActivityRewardGroupSetting& event,
                            const Ref<ActivityRewardData>& record);
    size_t NumbersNeeded() const;
    bool IsDealt() const { return BingoNodeNos.Count() == NumbersNeeded(); }
    /// Can be below 0 after the event was shortened.
    int64_t DrawsLeft() const { return std::max<int64_t>(std::ssize(Cells), TotalDraws) - Hits - Blanks; }
    /// The number that a draw has shown; 0 when the card has no such number. A blank draw has no `rewardListId` (0), but a `drawIndex` from
    /// 0 on.
    uint32_t DrawnNumber(uint32_t rewardListId, int32_t drawIndex) const;
};

/// The blank numbers that were drawn, each by its position among the card's blank numbers, counted from 1.
Array<int32_t> BingoBlanks(const Ref<ActivityRewardData>& record);

}  // namespace game
