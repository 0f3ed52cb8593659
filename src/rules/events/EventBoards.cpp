/*
 * Converts between the number lists in an event record and the boards the game works with. Each
 * `Of` reads the lists by position, and the matching `ToInfo` writes them back in the same order,
 * so both must change together. ListsOf turns missing, short or unreadable data into an empty
 * result, from which each board makes its own starting state. The collecting game also takes its
 * stages from the design table, since the record holds only progress.
 */
#include "rules/events/EventBoards.h"

#include "libs/utilities/Json.h"
#include "rules/events/ActivityRewardProcess.h"
#include "settings/GameSettingContext.h"
#include "settings/RowSearch.h"

#include <map>

namespace game {

/// The lists in the record. Empty if there are fewer than `least` or they can't be read.
template <class Number>
static Array<Array<Number>> ListsOf(const Ref<ActivityRewardData>& record, size_t least) {
    if (!record || record->ActivityInfoStr.IsEmpty()) return {};
    try {
        auto lists = FromJson<Array<Array<Number>>>(record->ActivityInfoStr);
        return lists.Count() >= least ? lists : nullptr;
    } catch (const Error&) {
        return {};
    }
}

Array<Row<ActivityRewardListSetting>> PrizesOf(const GameSettingContext& tables, const ActivityRewardGroupSetting& event) {
    return RowsWhere(tables.ActivityRewardLists, [&](Row<ActivityRewardListSetting> row) { return row->ListId == event.ListId; });
}

Array<Array<Row<ActivityRewardListSetting>>> PrizeGroupsOf(const GameSettingContext& tables, const ActivityRewardGroupSetting& event) {
    Array<Array<Row<ActivityRewardListSetting>>> groups;
    for (Row<ActivityRewardListSetting> prize : PrizesOf(tables, event)) {
        // Each group gets a row as soon as it is added, so rows[0] exists here. Group ids 2, 1, 2
        // give two groups: first 2 with two rows, then 1.
        auto group = std::ranges::find(groups, prize->GroupId, [](const auto& rows) { return rows[0]->GroupId; });
        auto& rows = group == groups.end() ? groups.Emplace() : *group;
        rows.Add(prize);
    }
    return groups;
}

FlopCardData FlopCardData::Of(const ActivityRewardGroupSetting& event, const Ref<ActivityRewardData>& record) {
    FlopCardData board {.FlopCardPoses {}, .FlopCardGetTags {}, .FlopLimit = event.Parameter, .HeroFaces {}};
    // A price that can't be parsed becomes the highest possible one, not 0, which would make the
    // exchange free.
    if (!TryParse(event.ParameterText, board.ExchangeCost)) board.ExchangeCost = std::numeric_limits<int32_t>::max();
    // The third list must hold the number of flips; without it the whole record is passed over and
    // a new board is made.
    if (const auto lists = ListsOf<int32_t>(record, 3); !lists.IsEmpty() && !lists[2].IsEmpty()) {
        board.FlopCardPoses = lists[0];
        board.FlopCardGetTags = lists[1];
        while (board.FlopCardGetTags.Count() < board.FlopCardPoses.Count()) board.FlopCardGetTags.Add(0);
        board.FlopCardFlopAmount = lists[2][0];
        if (!event.HeroAniPar.IsEmpty()) board.HeroFaces = event.HeroAniPar.Split("#");
        return board;
    }
    // Zeros in both lists make IsEmptyData true and keep IsAllCollected false, which an empty list
    // of tags would make true.
    for (uint32_t pos = 0; pos < ActivityRewardProcess::FlopCardMaxIndex; ++pos) {
        board.FlopCardPoses.Add(0);
        board.FlopCardGetTags.Add(0);
    }
    return board;
}

Text FlopCardData::ToInfo() const {
    return ToJson(Array<Array<int32_t>> {FlopCardPoses, FlopCardGetTags, Array {FlopCardFlopAmount}});
}

Text FlopCardData::GetShowFace(bool hasPaid) const {
    // Faces come in pairs: 0 and 1 while the game runs, 2 and 3 once it has ended, the second of
    // each for a flip that paid. The last flip with a reward thus shows face 3.
    const size_t index = (IsPlayEnd() ? 2 : 0) + hasPaid;
    return index < HeroFaces.Count() ? HeroFaces[index] : kPlainFace;
}

GuessingAwardData GuessingAwardData::Of(const Ref<ActivityRewardData>& record) {
    const auto lists = ListsOf<uint32_t>(record, 3);
    // The third list holds both the number of guesses and the place asked about, so it needs two
    // entries.
    if (lists.IsEmpty() || lists[2].Count() < 2) return {};
    return {lists[0], lists[1], lists[2][0], static_cast<int32_t>(lists[2][1])};
}

Text GuessingAwardData::ToInfo() const {
    return ToJson(Array<Array<uint32_t>> {GuessingIds, GuessingGetTags, {GuessingTimes, static_cast<uint32_t>(GuessingIndex)}});
}

Array<int32_t> GuessingAwardData::Untaken() const {
    Array<int32_t> places;
    // Collects places, not design ids. A place beyond the end of the tags counts as untaken.
    for (int32_t index = 0; index < std::ssize(GuessingIds); ++index) {
        if (!IsTaken(index)) places.Add(index);
    }
    return places;
}

CollectCardData CollectCardData::Of(const GameSettingContext& tables, uint32_t eventId, const Ref<ActivityRewardData>& record) {
    // The map orders the stages by GroupId, whatever the order of the table.
    std::map<uint32_t, Cards> stages;
    for (Row<ActivityRewardDesignSetting> card : tables.ActivityRewardDesigns) {
        if (card->ActivityRewardId == eventId) stages[card->GroupId].Add(card);
    }
    const auto lists = ListsOf<int32_t>(record, 2);
    CollectCardData album {{}, EntryAt(lists, 0), EntryAt(lists, 1)};
    for (auto& [group, cards] : stages) {
        // The record stores amounts by place alone, so the cards need a fixed order. A new card
        // with a lower Id would shift the amounts of those behind it.
        std::ranges::sort(cards, {}, [](Row<ActivityRewardDesignSetting> card) { return card->Id; });
        album._stageDesignXmlList.Add(cards);
    }
    return album;
}

Text CollectCardData::ToInfo() const {
    return ToJson(Array<Array<int32_t>> {_stageFinTags, _stageGetAmounts});
}

int32_t CollectCardData::RunDataIndex() const {
    for (int32_t stage = 0; stage < std::ssize(_stageDesignXmlList); ++stage) {
        if (!IsStageFin(stage)) return stage;
    }
    return 0;
}

int32_t CollectCardData::GetColectAmount(int32_t stage, int32_t card) const {
    const Row<ActivityRewardDesignSetting> xml = EntryAt(GetDesignXmls(stage), card);
    // The record keeps amounts for the running stage only, so a finished stage reports the full
    // amount its row asks for.
    if (xml && IsStageFin(stage)) return xml->CollectCardsAmount;
    return stage == RunDataIndex() ? EntryAt(_stageGetAmounts, card) : 0;
}

int64_t CollectCardData::LastAmount() const {
    int64_t left = 0;
    for (int32_t stage = 0; stage < std::ssize(_stageDesignXmlList); ++stage) {
        // RunDataIndex also gives 0 when all stages are finished; skipping finished ones first
        // keeps stage 0 from being taken for the running one.
        if (IsStageFin(stage)) continue;
        for (Row<ActivityRewardDesignSetting> card : GetDesignXmls(stage)) left += card->CollectCardsAmount;
        if (stage != RunDataIndex()) continue;
        // If the running stage needs 3 and 2 cards and 1 and 2 were collected, 2 are left; a later
        // stage of 4 makes it 6.
        for (int32_t collected : _stageGetAmounts) left -= collected;
    }
    return left;
}

}  // namespace game
