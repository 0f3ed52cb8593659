#pragma once

#include "protocol/records/ActivityRewards.h"
#include "rules/events/ActivityRewardRows.h"

namespace game {

// The boards that a reward event keeps in its record's `ActivityInfoStr`, as lists of numbers. A record that is missing or cannot be read
// gives an empty board, and a place beyond the end of a list reads as 0.

class GameSettingContext;

/// The rows of the event's reward list, in the order of the table.
Array<Row<ActivityRewardListSetting>> PrizesOf(const GameSettingContext& tables, const ActivityRewardGroupSetting& event);
/// The event's reward list by groups, in the order in which the table first names each group.
Array<Array<Row<ActivityRewardListSetting>>> PrizeGroupsOf(const GameSettingContext& tables, const ActivityRewardGroupSetting& event);

template <class T>
T EntryAt(const Array<T>& entries, int64_t index) {
    return index >= 0 && index < std::ssize(entries) ? entries[size_t(index)] : T {};
}

/// A board of cards that the player turns face up.
struct FlopCardData {
    static constexpr Text kPlainFace = "011";

    Array<int32_t> FlopCardPoses;    // the face at each place; 0 where none is dealt
    Array<int32_t> FlopCardGetTags;  // above 0: it stays face up
    int32_t FlopCardFlopAmount = 0;
    uint32_t FlopLimit = 0;
    int32_t ExchangeCost = 0;
    Array<Text> HeroFaces;

    static FlopCardData Of(const ActivityRewardGroupSetting& event, const Ref<ActivityRewardData>& record);
    Text ToInfo() const;

    bool IsEmptyData() const { return FlopCardPoses.IsEmpty() || FlopCardPoses.Contains(0); }
    bool IsAllCollected() const { return !FlopCardGetTags.Contains(0); }
    int64_t FlopsLeft() const { return std::max<int64_t>(0, int64_t {FlopLimit} - FlopCardFlopAmount); }
    bool IsPlayEnd() const { return IsAllCollected() || FlopsLeft() == 0; }
    bool IsFaceUp(int32_t pos) const { return EntryAt(FlopCardGetTags, pos) > 0; }
    /// The hero's face after a flip; `hasPaid` tells whether it brought a reward.
    Text GetShowFace(bool hasPaid) const;
};

/// Pictures, of which one answers the riddle.
struct GuessingAwardData {
    Array<uint32_t> GuessingIds;      // the design at each place
    Array<uint32_t> GuessingGetTags;  // not 0: taken
    uint32_t GuessingTimes = 0;
    int32_t GuessingIndex = 0;  // the place whose riddle is asked

    static GuessingAwardData Of(const Ref<ActivityRewardData>& record);
    Text ToInfo() const;

    bool IsTaken(int32_t index) const { return EntryAt(GuessingGetTags, index) != 0; }
    Array<int32_t> Untaken() const;
    int64_t TakeAllPrice(const ActivityRewardGroupSetting& event) const { return std::ssize(Untaken()) * int64_t {event.Parameter}; }
};

/// Cards to collect, stage after stage. Each is needed several times.
struct CollectCardData {
    using Cards = Array<Row<ActivityRewardDesignSetting>>;

    Array<Cards> _stageDesignXmlList;
    Array<int32_t> _stageFinTags;
    Array<int32_t> _stageGetAmounts;  // how often each card of the running stage was collected

    static CollectCardData Of(const GameSettingContext& tables, uint32_t eventId, const Ref<ActivityRewardData>& record);
    Text ToInfo() const;

    Cards GetDesignXmls(int32_t stage) const { return EntryAt(_stageDesignXmlList, stage); }
    bool IsStageFin(int32_t stage) const { return EntryAt(_stageFinTags, stage) > 0; }
    /// The first stage that is not finished; 0 when all are.
    int32_t RunDataIndex() const;
    /// How often the player has collected a card; 0 in stages that have not begun.
    int32_t GetColectAmount(int32_t stage, int32_t card) const;
    /// How many cards are still missing in all stages together.
    int64_t LastAmount() const;
};

}  // namespace game
