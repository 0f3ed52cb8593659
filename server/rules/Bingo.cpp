// Both bingo events: a card whose numbers are drawn, and a board whose cells are quests. docs/events.md tells their rules.

#include "libs/utilities/EnumerableExtensions.h"
#include "libs/utilities/Json.h"
#include "libs/utilities/RandomOne.h"
#include "rules/events/ActivityRewardProcess.h"
#include "rules/events/BingoBoards.h"
#include "rules/quests/QuestProcess.h"
#include "server/Samples.h"
#include "server/rules/EventStories.h"
#include "server/rules/RewardEvents.h"

#include <numeric>

namespace server {

namespace {

constexpr auto kCost = ActivityTargetType::CostBingo, kQuest = ActivityTargetType::QuestBingo;
constexpr uint32_t kNumbers = 75;

void Deal(Player& player, Event event, ActivityRewardData& record) {
    const size_t needed = CostBingoCard::Of(player.Tables, event, nullptr).NumbersNeeded();
    record.BingoNodeNos.Resize(std::max<size_t>(needed, kNumbers));
    std::iota(record.BingoNodeNos.begin(), record.BingoNodeNos.end(), 1);
    ShuffleFairly(record.BingoNodeNos);
    record.BingoNodeNos.Resize(needed);
}

void DealCard(Player& player, const C2M_ActivityRewardCostBingoInit& request, M2C_ActivityRewardCostBingoInit& reply) {
    Event event = EventOf(player, request.Id, kCost, reply);
    reply.UpdateActivityReward = RecordOf(player, event);
    if (!CostBingoCard::Of(player.Tables, event, reply.UpdateActivityReward).IsDealt()) Deal(player, event, *reply.UpdateActivityReward);
}

Prize DrawCell(Player& player, ActivityRewardData& record, const Array<Prize>& closed) {
    const Prize cell = RandomOne(closed);
    NoteTaken(player, record, cell);
    GrantPrize(player, cell);
    return cell;
}

/// Draws a blank number that is left, and grants the consolation. Returns its index.
int32_t DrawBlank(Player& player, Event event, const Ref<ActivityRewardData>& record, int32_t count) {
    Array<int32_t> drawn = BingoBlanks(record), left;
    for (int32_t place = 1; place <= count; ++place) {
        if (!drawn.Contains(place)) left.Add(place);
    }
    const int32_t place = RandomOne(left);
    drawn.Add(place);
    record->BingoEmptyLogStr = ToJson(drawn);
    player.GrantItem(event.BingoGuaranteedItemId, event.BingoGuaranteedItemNum);
    return place - 1;
}

void DrawNumber(Player& player, const C2M_ActivityRewardCostBingoCost& request, M2C_ActivityRewardCostBingoCost& reply) {
    using enum M2C_ActivityRewardCostBingoCost::ResultType;
    Event event = EventOf(player, request.Id, kCost, reply);
    const Ref<ActivityRewardData> record = RecordOf(player, event);
    const CostBingoCard card = CostBingoCard::Of(player.Tables, event, record);
    Require(card.IsDealt() && card.DrawsLeft() > 0, NoNode);
    player.PayItem(event.CostItemId, event.PlayCost(player.Account()->MainHeroBookId), ItemNotEnough);
    Array<Prize> closed = card.Cells;
    closed.RemoveIf([&](Prize cell) { return card.FinishNodeNos.contains(uint32_t(cell->RewardParameter)); });
    const bool hitsCell = Probability::GetRandomInt(int(card.DrawsLeft())) < std::ssize(closed);
    if (hitsCell) {
        reply.RewardListId = DrawCell(player, *record, closed)->Id;
    } else {
        reply.DrawIndex = DrawBlank(player, event, record, int32_t(card.NumbersNeeded() - card.Cells.Count()));
    }
}

bool IsClaimed(Player& player, Row<QuestSetting> quest) {
    const Ref<QuestData> record = Find(player.Get<M2C_LoadQuest>()->Datas, &QuestData::QuestId, quest->Id);
    return record && QuestProcess::QuestCheckIsGetAward(quest, record->IsGetAward, record->UpdateTime, player.Now, player.ResetTime());
}

BingoNumbers FinishedLines(Player& player, Event event) {
    const Ref<ActivityRewardData> record = RecordOf(player, event);
    auto isClaimed = [&](Row<QuestSetting> quest) { return IsClaimed(player, quest); };
    const BingoNumbers cells = event.ActivityType == kCost ? CostBingoCard::Of(player.Tables, event, record).FinishNodeNos
                                                           : QuestBingoCells(player.Tables, event, isClaimed);
    return BingoBoard::Of(player.Tables, event, record, cells).FinishLinkNos;
}

struct Refusals {
    Refusal NoRow, Taken, NotReached;
};

template <class Result>
Refusals RefusalsOf() {
    if constexpr (requires { Result::NoLinkXml; })
        return {Result::NoLinkXml, Result::AlreadyGet, Result::NoLink};
    else if constexpr (requires { Result::NoGiftXml; })
        return {Result::NoGiftXml, Result::AlreadyGet, Result::NoLinkNum};
    else
        return {Result::DataError, Result::DataError, Result::DataError};
}

void TakeLine(Player& player, Event event, uint32_t linkNo, const Refusals& why) {
    const Ref<ActivityRewardData> record = RecordOf(player, event);
    const auto row = Require(player.Tables.ActivityRewardBingoLink.Find({event.Parameter, linkNo}), why.NoRow);
    Require(!IsLinkTaken(record, linkNo), why.Taken);
    Require(FinishedLines(player, event).contains(linkNo), why.NotReached);
    record->LinkNos.Add(linkNo);
    player.GrantItems(row->Items);
}

/// The gift for all lines also brings the event's closing story.
void TakeGift(Player& player, Event event, uint32_t linkNum, const Refusals& why) {
    const Ref<ActivityRewardData> record = RecordOf(player, event);
    const auto row = Require(player.Tables.ActivityRewardBingoGift.Find({event.Parameter, linkNum}), why.NoRow);
    Require(!IsGiftTaken(record, linkNum), why.Taken);
    Require(FinishedLines(player, event).size() >= linkNum, why.NotReached);
    record->LinkNums.Add(linkNum);
    player.GrantItems(row->Items);
    if (linkNum != ActivityRewardProcess::BingoLinkNos().Count()) return;
    const bool isCost = event.ActivityType == kCost;
    FinishStory(player, isCost ? StoryKind::ActivityReward_CostBingo : StoryKind::ActivityReward_QuestBingo, event.Id);
}

template <ActivityTargetType Game, class Request>
void ClaimLine(Player& player, const Request& request, typename Request::Reply& reply) {
    TakeLine(player, EventOf(player, request.Id, Game, reply), request.LinkNo, RefusalsOf<typename Request::Reply::ResultType>());
}

template <ActivityTargetType Game, class Request>
void ClaimGift(Player& player, const Request& request, typename Request::Reply& reply) {
    TakeGift(player, EventOf(player, request.Id, Game, reply), request.LinkNum, RefusalsOf<typename Request::Reply::ResultType>());
}

template <ActivityTargetType Game, class Request>
void ClaimAll(Player& player, const Request& request, typename Request::Reply& reply) {
    Event event = EventOf(player, request.Id, Game, reply);
    const Refusals why = RefusalsOf<typename Request::Reply::ResultType>();
    for (uint32_t linkNo : request.LinkNos) TakeLine(player, event, linkNo, why);
    for (uint32_t linkNum : request.LinkNums) TakeGift(player, event, linkNum, why);
}

/// Players who have opened everything have finished most of both boards.
void PlayHalf(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    for (Row<ActivityRewardGroupSetting> event : player.Tables.ActivityRewardGroups) {
        if (event->ActivityType == kCost) {
            const Ref<ActivityRewardData> record = RecordOf(player, *event);
            Deal(player, *event, *record);
            for (Prize cell : CostBingoCard::Of(player.Tables, *event, record).Cells) {
                if (cell->RewardParameter % 5 != 3 && cell->RewardParameter % 7 != 1) NoteTaken(player, *record, cell);
            }
        } else if (event->ActivityType == kQuest) {
            for (const auto& cell : player.Tables.ActivityRewardBingoQuestGroup.GetBingoQuest(event->Parameter)) {
                const Row<QuestSetting> quest = player.Tables.Quest.Find(cell->QuestId);
                QuestData& record = *player.Quest(*quest);
                const uint32_t column = (cell->NodeNo - 1) % 5;
                record.FinCount = column == 2 ? 0 : quest->FinishNum;
                record.IsGetAward = column != 1 && column != 2;
            }
        }
    }
}

const Rules rules {DealCard,
                   DrawNumber,
                   ClaimLine<kCost, C2M_ActivityRewardCostBingoLinkGet>,
                   ClaimLine<kQuest, C2M_ActivityRewardQuestBingoLinkGet>,
                   ClaimGift<kCost, C2M_ActivityRewardCostBingoGiftGet>,
                   ClaimGift<kQuest, C2M_ActivityRewardQuestBingoGiftGet>,
                   ClaimAll<kCost, C2M_ActivityRewardCostBingoAllGet>,
                   ClaimAll<kQuest, C2M_ActivityRewardQuestBingoAllGet>};
const OnSample onSample {PlayHalf};

}  // namespace

}  // namespace server
