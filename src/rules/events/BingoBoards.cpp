/*
 * Works out the state of a bingo event from the setting tables and the player's record, without
 * changing either. A bingo of quests takes two steps: QuestBingoCells collects the done cells, and
 * BingoBoard::Of turns such a set into finished lines and claimable rewards. A bingo with drawn
 * numbers builds a CostBingoCard instead, whose FinishNodeNos has the same form.
 */
#include "rules/events/BingoBoards.h"

#include "libs/utilities/Json.h"
#include "rules/events/ActivityRewardProcess.h"
#include "rules/events/EventBoards.h"
#include "rules/quests/QuestRows.h"
#include "settings/GameSettingContext.h"

namespace game {

BingoBoard BingoBoard::Of(const GameSettingContext& tables, const ActivityRewardGroupSetting& event, const Ref<ActivityRewardData>& record,
                          BingoNumbers finishNodeNos) {
    BingoBoard board {.FinishNodeNos = std::move(finishNodeNos), .FinishLinkNos {}, .TipLinkNos {}, .FullLinkNumGiftXml {}};
    const Array<uint32_t> links = ActivityRewardProcess::BingoLinkNos();
    for (uint32_t linkNo : links) {
        auto isDone = [&](uint32_t nodeNo) { return board.FinishNodeNos.contains(nodeNo); };
        // A line is finished only when all its cells are done.
        if (!std::ranges::all_of(ActivityRewardProcess::GetBingoNodes(linkNo), isDone)) continue;
        board.FinishLinkNos.insert(linkNo);
        // A finished line without a reward row gives no tip, but still counts towards the gift for
        // all lines.
        if (tables.ActivityRewardBingoLink.Find({event.Parameter, linkNo}) && !IsLinkTaken(record, linkNo)) board.TipLinkNos.Add(linkNo);
    }
    const auto all = static_cast<uint32_t>(links.Count());
    board.FullLinkNumGiftXml = tables.ActivityRewardBingoGift.Find({event.Parameter, all});
    // Without a record nothing counts as taken, so a full board then shows the tip.
    board.FullLinkNumGiftTip = board.FullLinkNumGiftXml && board.FinishLinkNos.size() >= all && !IsGiftTaken(record, all);
    return board;
}

BingoNumbers QuestBingoCells(const GameSettingContext& tables, const ActivityRewardGroupSetting& event,
                             const std::function<bool(Row<QuestSetting>)>& isClaimed) {
    BingoNumbers done;
    for (Row<ActivityRewardBingoQuestSetting> cell : tables.ActivityRewardBingoQuestGroup.GetBingoQuest(event.Parameter)) {
        const Row<QuestSetting> quest = tables.Quest.Find(cell->QuestId);
        // The row is checked first, so `isClaimed` never receives a null quest.
        if (quest && isClaimed(quest)) done.insert(cell->NodeNo);
    }
    return done;
}

CostBingoCard CostBingoCard::Of(const GameSettingContext& tables, const ActivityRewardGroupSetting& event,
                                const Ref<ActivityRewardData>& record) {
    auto isOnCell = [](Row<ActivityRewardListSetting> row) {
        return row->RewardParameter > 0 && ActivityRewardProcess::IsBingoNode(uint32_t(row->RewardParameter));
    };
    CostBingoCard card {.BingoNodeNos {}, .Cells = PrizesOf(tables, event), .FinishNodeNos {}, .TotalDraws = event.BingoTotalDrawNum};
    card.Cells.RemoveIf([&](Row<ActivityRewardListSetting> row) { return !isOnCell(row); });
    // A player without a record still gets the cells and the draw total, but no numbers.
    if (!record) return card;
    card.BingoNodeNos = record->BingoNodeNos;
    card.Hits = std::ssize(record->RewardLists);
    card.Blanks = std::ranges::count_if(BingoBlanks(record), [](int32_t place) { return place > 0; });
    for (const Ref<ActivityRewardListData>& drawn : record->RewardLists) {
        const Row<ActivityRewardListSetting> row = tables.ActivityRewardLists.Find(drawn->SettingId);
        // Hits counts each reward in the record, whereas a cell is marked only if its row belongs
        // to this event's list.
        if (row && row->ListId == event.ListId && isOnCell(row)) card.FinishNodeNos.insert(uint32_t(row->RewardParameter));
    }
    return card;
}

size_t CostBingoCard::NumbersNeeded() const {
    // The card needs a number for each draw even if there are more draws than cells: 9 cells and
    // 12 draws would need 12.
    return std::max(ActivityRewardProcess::BingoMaxNodeNo, TotalDraws);
}

uint32_t CostBingoCard::DrawnNumber(uint32_t rewardListId, int32_t drawIndex) const {
    // Blank numbers follow those of the cells: with 9 cells, blank draw 0 reads index 9.
    if (rewardListId == 0) return EntryAt(BingoNodeNos, std::ssize(Cells) + drawIndex);
    const auto row = std::ranges::find(Cells, rewardListId, [](Row<ActivityRewardListSetting> cell) { return cell->Id; });
    // Cells count from 1 and the array from 0, so cell 1 reads index 0.
    return row == Cells.end() ? 0 : EntryAt(BingoNodeNos, (*row)->RewardParameter - 1);
}

Array<int32_t> BingoBlanks(const Ref<ActivityRewardData>& record) {
    if (!record || record->BingoEmptyLogStr.IsEmpty()) return {};
    try {
        // A log that can't be parsed reads as no blanks.
        return FromJson<Array<int32_t>>(record->BingoEmptyLogStr);
    } catch (const Error&) {
        return {};
    }
}

}  // namespace game
