// The games of the reward events, and the rewards for top-ups. docs/events.md tells their rules.

#include "server/rules/RewardEvents.h"

#include "libs/utilities/EnumerableExtensions.h"
#include "libs/utilities/RandomOne.h"
#include "protocol/ActivityRewards.h"
#include "protocol/Purchases.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/events/EventBoards.h"
#include "server/Samples.h"
#include "server/rules/Banners.h"
#include "server/rules/EventStories.h"

namespace server {

namespace {

constexpr size_t kMostPokes = 10;

/// The boxes of a draw or a poke event, and the player's progress. The last one is filled again and again.
class Box {
public:
    Box(Player& player, Event event) : _player(player), _event(event), _record(*RecordOf(player, event)) {
        for (Prize prize : PrizesOf(player.Tables, event)) _boxes[prize->GroupId].Add(prize);
        if (!_boxes.contains(_record.GroupId) && !_boxes.empty()) _record.GroupId = _boxes.begin()->first;
    }

    const Array<Prize>& Prizes() { return _boxes[_record.GroupId]; }

    /// The prizes left in the box, each as often as it is there.
    Array<Prize> Stock() {
        Array<Prize> stock;
        for (Prize prize : Prizes()) {
            const Ref<ActivityRewardListData> taken = Find(_record.RewardLists, &ActivityRewardListData::SettingId, prize->Id);
            const uint32_t copies = IsDraw() ? prize->RewardDrawAmount : 1;
            for (uint32_t copy = taken ? taken->DrawAmount : 0; copy < copies; ++copy) stock.Add(prize);
        }
        return stock;
    }

    Ref<ActivityRewardDrawTenResult> Take(int32_t pos = 0) {
        const Prize prize = RandomOne(Stock());
        NoteTaken(_player, _record, prize).Pos = pos;
        if (IsLast() && AreSpecialsWon())
            FinishStory(_player, IsDraw() ? StoryKind::ActivityReward_Draw : StoryKind::ActivityReward_Poke, _event.Id);
        return New<ActivityRewardDrawTenResult>({.IsSp = prize->SpTag > 0, .ShowResult = GrantPrize(_player, prize)});
    }

    bool IsPoked(int32_t pos) const { return bool(Find(_record.RewardLists, &ActivityRewardListData::Pos, pos)); }

    /// To go on to the next box, a draw needs its first special prize, a poke all.
    bool AreSpecialsWon() {
        Array<Prize> specials = Prizes();
        specials.RemoveIf([](Prize prize) { return prize->SpTag <= 0; });
        std::ranges::stable_sort(specials, {}, [](Prize prize) { return prize->SpTag; });
        const Array<Prize> stock = Stock();
        auto isWon = [&](Prize prize) { return !stock.Contains(prize); };
        return !specials.IsEmpty() && (IsDraw() ? isWon(specials[0]) : std::ranges::all_of(specials, isWon));
    }

    void MoveOn() {
        if (!IsLast()) _record.GroupId = _boxes.upper_bound(_record.GroupId)->first;
        _record.RewardLists.Clear();
    }

    template <class Next>
    Next MoveOnIfEmpty() {
        if (!Stock().IsEmpty()) return Next::None;
        const Next next = IsLast() ? Next::AutoReset : Next::AutoNext;
        MoveOn();
        return next;
    }

private:
    Player& _player;
    Event _event;
    ActivityRewardData& _record;
    std::map<uint32_t, Array<Prize>> _boxes;

    bool IsDraw() const { return _event.ActivityType == ActivityTargetType::Draw; }
    bool IsLast() const { return _boxes.upper_bound(_record.GroupId) == _boxes.end(); }
};

void DrawFromBox(Player& player, const C2M_ActivityRewardDrawAwardGet& request, M2C_ActivityRewardDrawAwardGet& reply) {
    using enum M2C_ActivityRewardDrawAwardGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::Draw, reply);
    Box box(player, event);
    Require(request.DrawCount >= 1 && request.DrawCount <= box.Stock().Count(), CanDrawNumZero);
    PayPlays(player, event, request.DrawCount, ItemNotEnough);
    for (uint32_t draw = 0; draw < request.DrawCount; ++draw) reply.ShowSPResult.Add(box.Take());
    reply.DrawCount = request.DrawCount;
    player.Count(QuestTargetType::ActivityRewardDrawCount, request.DrawCount, {event.Id});
    reply.NextType = box.MoveOnIfEmpty<ActivityRewardDrawAwardResultNext>();
}

void NextDrawBox(Player& player, const C2M_ActivityRewardDrawAwardNext& request, M2C_ActivityRewardDrawAwardNext& reply) {
    Box box(player, EventOf(player, request.ActivityId, ActivityTargetType::Draw, reply));
    Require(box.AreSpecialsWon(), M2C_ActivityRewardDrawAwardNext::ResultType::TargetNotFin);
    box.MoveOn();
}

void Poke(Player& player, const C2M_ActivityRewardPokeGet& request, M2C_ActivityRewardPokeGet& reply) {
    using enum M2C_ActivityRewardPokeGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::Poke, reply);
    Box box(player, event);
    const bool isSeveral = request.Pos == -1;
    Require(isSeveral || (request.Pos >= 0 && request.Pos < std::ssize(box.Prizes())), PosOverTotalCount);
    const size_t affordable = player.AmountOf(event.CostItemId) / std::max(event.CostItemAmount, 1u);
    // At least one, so that a player without items is refused for that.
    const size_t most = std::clamp<size_t>(affordable, 1, kMostPokes);
    for (int32_t pos = 0; pos < std::ssize(box.Prizes()) && reply.GetPoses.Count() < most; ++pos) {
        if ((isSeveral || pos == request.Pos) && !box.IsPoked(pos)) reply.GetPoses.Add(pos);
    }
    Require(!reply.GetPoses.IsEmpty(), IsPosGet);
    PayPlays(player, event, reply.GetPoses.Count(), ItemNotEnough);
    for (int32_t pos : reply.GetPoses) {
        const Ref<ActivityRewardDrawTenResult> prize = box.Take(pos);
        if (prize->IsSp) reply.SPGet = true;
    }
    reply.NextType = box.MoveOnIfEmpty<ActivityRewardPokeResultNext>();
}

void NextPokeBox(Player& player, const C2M_ActivityRewardPokeNext& request, M2C_ActivityRewardPokeNext& reply) {
    Box box(player, EventOf(player, request.ActivityId, ActivityTargetType::Poke, reply));
    Require(box.AreSpecialsWon(), M2C_ActivityRewardPokeNext::ResultType::TagNotFin);
    box.MoveOn();
}

/// Without a `SettingId` it takes all that are due.
void TakeForPoints(Player& player, const C2M_ActivityRewardIntegralGet& request, M2C_ActivityRewardIntegralGet& reply) {
    using enum M2C_ActivityRewardIntegralGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::Integral, reply);
    ActivityRewardData& record = *RecordOf(player, event);
    const Array<Prize> prizes = PrizesOf(player.Tables, event);
    const int64_t points = player.AmountOf(event.CostItemId);
    const size_t before = record.RewardLists.Count();
    for (Prize prize : prizes) {
        const bool isTaken = bool(Find(record.RewardLists, &ActivityRewardListData::SettingId, prize->Id));
        const bool isReached = points >= prize->RewardParameter;
        if (prize->Id == request.SettingId) {
            Require(!isTaken, IsGet);
            Require(isReached, ItemNotEnough);
        } else if (request.SettingId != 0 || isTaken || !isReached) {
            continue;
        }
        NoteTaken(player, record, prize);
        GrantPrize(player, prize);
    }
    Require(record.RewardLists.Count() > before, NoAwardGet);
    if (record.RewardLists.Count() == prizes.Count()) FinishStory(player, StoryKind::ActivityReward_Integral, event.Id);
}

void GrantForPairs(Player& player, Event event, int64_t pairs, uint32_t times = 1) {
    for (Prize prize : PrizesOf(player.Tables, event)) {
        if (prize->RewardParameter == pairs) GrantPrize(player, prize, times);
    }
}

void DealCards(Player& player, const C2M_ActivityRewardFlopCardStart& request, M2C_ActivityRewardFlopCardStart& reply) {
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::FlopCard, reply);
    PayPlays(player, event, 1, M2C_ActivityRewardFlopCardStart::ResultType::ItemNotEnough);
    FlopCardData board = FlopCardData::Of(event, nullptr);
    for (int32_t card = 0; card < std::ssize(board.FlopCardPoses); ++card) board.FlopCardPoses[card] = card / 2 + 1;
    ShuffleFairly(board.FlopCardPoses);
    RecordOf(player, event)->ActivityInfoStr = board.ToInfo();
}

/// The place of the card that lies face up without its twin, if there is one.
std::optional<int32_t> LoneCard(const FlopCardData& board) {
    std::map<int32_t, Array<int32_t>> faceUp;
    for (int32_t pos = 0; pos < std::ssize(board.FlopCardPoses); ++pos) {
        if (board.IsFaceUp(pos)) faceUp[board.FlopCardPoses[pos]].Add(pos);
    }
    for (const auto& [face, places] : faceUp) {
        if (places.Count() == 1) return places[0];
    }
    return std::nullopt;
}

void FlipCard(Player& player, const C2M_ActivityRewardFlopCardGet& request, M2C_ActivityRewardFlopCardGet& reply) {
    using enum M2C_ActivityRewardFlopCardGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::FlopCard, reply);
    FlopCardData board = FlopCardData::Of(event, RecordOf(player, event));
    Require(!board.IsEmptyData(), NoData);
    Require(EntryAt(board.FlopCardPoses, request.Pos) != 0 && !board.IsFaceUp(request.Pos), RelativelyPosError);
    Require(board.FlopsLeft() > 0, OverAmount);
    ++board.FlopCardFlopAmount;
    const std::optional<int32_t> first = LoneCard(board);
    if (first && board.FlopCardPoses[*first] != board.FlopCardPoses[request.Pos]) {
        board.FlopCardGetTags[*first] = 0;
    } else {
        board.FlopCardGetTags[request.Pos] = 1;
        if (first) GrantForPairs(player, event, std::ranges::count(board.FlopCardGetTags, 1) / 2);
    }
    if (board.IsAllCollected()) FinishStory(player, StoryKind::ActivityReward_FlopCard, event.Id);
    RecordOf(player, event)->ActivityInfoStr = board.ToInfo();
}

void TradeTickets(Player& player, const C2M_ActivityRewardFlopCardExchange& request, M2C_ActivityRewardFlopCardExchange& reply) {
    using enum M2C_ActivityRewardFlopCardExchange::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::FlopCard, reply);
    const int32_t cost = FlopCardData::Of(event, nullptr).ExchangeCost;
    Require(cost > 0, XmlCostError);
    Require(request.Amount >= 1, DataError);
    player.PayItem(event.CostItemId, uint64_t(cost) * uint64_t(request.Amount), ItemNotEnough);
    GrantForPairs(player, event, 1, uint32_t(request.Amount));
}

void SolveRiddle(Player& player, Event event, GuessingAwardData& board, int32_t index) {
    const Row<ActivityRewardDesignSetting> riddle = player.Tables.ActivityRewardDesigns.Find(board.GuessingIds[index]);
    if (riddle) player.GrantItem(riddle->RewardItemId, riddle->RewardItemAmount);  // the tables may have lost it
    board.GuessingGetTags[index] = 1;
    if (board.Untaken().IsEmpty()) {
        // The window of the riddles keeps its stories under the kind of the card game.
        FinishStory(player, StoryKind::ActivityReward_FlopCard, event.Id);
        std::ranges::fill(board.GuessingGetTags, 0);  // all are asked again, in the same places, since the answer is still to be shown
    }
}

/// Asks another riddle than the last one, unless no other is left.
void AskNext(GuessingAwardData& board) {
    Array<int32_t> next = board.Untaken();
    if (next.Count() > 1) next.RemoveIf([asked = board.GuessingIndex](int32_t index) { return index == asked; });
    board.GuessingIndex = RandomOne(next);
}

void LayRiddles(Player& player, const C2M_ActivityRewardGuessingAwardCreate& request, M2C_ActivityRewardGuessingAwardCreate& reply) {
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::Guessing, reply);
    reply.UpdateActivityReward = RecordOf(player, event);
    if (!reply.UpdateActivityReward->ActivityInfoStr.IsEmpty()) return;
    GuessingAwardData board;
    for (Row<ActivityRewardDesignSetting> riddle : player.Tables.ActivityRewardDesigns) {
        if (riddle->ActivityRewardId != event.Id) continue;
        board.GuessingIds.Add(riddle->Id);
        board.GuessingGetTags.Add(0);
    }
    ShuffleFairly(board.GuessingIds);
    board.GuessingIndex = RandomOne(board.Untaken());
    reply.UpdateActivityReward->ActivityInfoStr = board.ToInfo();
}

void Guess(Player& player, const C2M_ActivityRewardGuessingAwardGet& request, M2C_ActivityRewardGuessingAwardGet& reply) {
    using enum M2C_ActivityRewardGuessingAwardGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::Guessing, reply);
    GuessingAwardData board = GuessingAwardData::Of(RecordOf(player, event));
    Require(!board.GuessingIds.IsEmpty(), ActivityRewardNull);
    Require(board.Untaken().Contains(request.SelectIndex), DataError);
    PayPlays(player, event, 1, ItemNotEnough);
    ++board.GuessingTimes;
    reply.GuessingRight = request.SelectIndex == board.GuessingIndex;
    if (reply.GuessingRight) {
        SolveRiddle(player, event, board, request.SelectIndex);
        AskNext(board);
    } else {
        const Row<ActivityRewardDesignSetting> picked = player.Tables.ActivityRewardDesigns.Find(board.GuessingIds[request.SelectIndex]);
        if (picked) player.GrantItem(picked->MistakeItemId, picked->MistakeItemAmount);
    }
    RecordOf(player, event)->ActivityInfoStr = board.ToInfo();
}

void SolveAll(Player& player, const C2M_ActivityRewardGuessingAwardAllGet& request, M2C_ActivityRewardGuessingAwardAllGet& reply) {
    using enum M2C_ActivityRewardGuessingAwardAllGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::Guessing, reply);
    reply.UpdateActivityReward = RecordOf(player, event);
    GuessingAwardData board = GuessingAwardData::Of(reply.UpdateActivityReward);
    Require(!board.GuessingIds.IsEmpty(), ActivityRewardNull);
    player.PayItem(event.CostItemId, uint64_t(board.TakeAllPrice(event)), ItemNotEnough);
    for (int32_t index : board.Untaken()) {
        ++board.GuessingTimes;
        SolveRiddle(player, event, board, index);
    }
    AskNext(board);
    reply.UpdateActivityReward->ActivityInfoStr = board.ToInfo();
}

/// Finds one of the cards that the running stage still lacks.
void CollectOne(Player& player, Event event, CollectCardData& album) {
    const int32_t stage = album.RunDataIndex();
    const CollectCardData::Cards cards = album.GetDesignXmls(stage);
    Array<int32_t>& counts = album._stageGetAmounts;
    while (counts.Count() < cards.Count()) counts.Add(0);
    Array<size_t> lacking;
    for (size_t card = 0; card < cards.Count(); ++card) {
        for (int32_t copy = counts[card]; copy < cards[card]->CollectCardsAmount; ++copy) lacking.Add(card);
    }
    const size_t card = RandomOne(lacking);
    ++counts[card];
    if (counts[card] == cards[card]->CollectCardsAmount) player.GrantItem(cards[card]->RewardItemId, cards[card]->RewardItemAmount);
    if (lacking.Count() > 1) return;
    album._stageFinTags.Add(1);
    counts.Clear();
    for (Prize prize : EntryAt(PrizeGroupsOf(player.Tables, event), stage)) GrantPrize(player, prize);
}

void Collect(Player& player, const C2M_ActivityRewardCollectCardGet& request, M2C_ActivityRewardCollectCardGet& reply) {
    using enum M2C_ActivityRewardCollectCardGet::ResultType;
    Event event = EventOf(player, request.ActivityId, ActivityTargetType::CollectCard, reply);
    CollectCardData album = CollectCardData::Of(player.Tables, event.Id, RecordOf(player, event));
    Require(album.LastAmount() > 0, AllFin);
    Require(request.CollectAmount >= 1 && request.CollectAmount <= album.LastAmount(), DataError);
    PayPlays(player, event, request.CollectAmount, ItemNotEnough);
    for (uint32_t done = 0; done < request.CollectAmount; ++done) CollectOne(player, event, album);
    if (album.LastAmount() == 0) FinishStory(player, StoryKind::ActivityReward_CollectCard, event.Id);
    RecordOf(player, event)->ActivityInfoStr = album.ToInfo();
}

Ref<CumulativeStoredData> TopUpsOf(Player& player, uint32_t eventId) {
    return player.FindOrAdd(player.Get<M2C_LoadCumulativeStored>()->Datas, &CumulativeStoredData::CumulativeStoredId, eventId);
}

void TakeForTopUps(Player& player, const C2M_CumulativeStoredGet& request, M2C_CumulativeStoredGet&) {
    using Result = M2C_CumulativeStoredGet::ResultType;
    constexpr ArticleType kArticles[] {ArticleType::None, ArticleType::Item, ArticleType::Equip, ArticleType::Hero};
    const auto& event = RequireRunning<Result>(player, player.Tables.CumulativeStoredGroups.Find(request.CumulativeStoredId));
    CumulativeStoredData& record = *TopUpsOf(player, event.Id);
    const size_t before = record.RewardLists.Count();
    for (Row<CumulativeStoredRewardListSetting> step : player.Tables.CumulativeStoredRewardLists) {
        if (step->GroupId != event.ListGroupId || (request.RewardListId != 0 && step->Id != request.RewardListId)) continue;
        const bool isTaken = bool(Find(record.RewardLists, &CumulativeStoredListData::SettingId, step->Id));
        Require(!isTaken || request.RewardListId == 0, Result::IsGet);
        if (isTaken || record.CumulativeAmount < step->Required) continue;
        player.FindOrAdd(record.RewardLists, &CumulativeStoredListData::SettingId, step->Id)->CumulativeStoredId = event.Id;
        for (const CumulativeStoredReward& reward : step->Rewards)
            player.Grant(kArticles[int(reward.RewardType)], reward.RewardId, reward.RewardAmount);
    }
    Require(record.RewardLists.Count() > before, Result::NoRequiredToGet);
}

/// A banner for each game: to most of them nothing else leads.
void OpenTheStalls(Player& player) {
    using Banner = BannerActivityListData;
    auto add = [&](int32_t place, int32_t id) {
        InviteOnce(player, {.UniqueId = 200 + place,
                            .BannerPic = Format("banner_game_{0}", id),
                            .ShowType = Banner::ActivityListShowType::活動,
                            .GoTo = Banner::GoToType::活動獎勵,
                            .GoToPar = Format("{0}", id),
                            .OtherPar = "Always open",
                            .Order = 200 - place,
                            .ShowNew = place == 1});  // one mark leads to the list
    };
    for (int32_t id : {1, 2, 3, 8, 9, 10}) add(id, id);
    for (int32_t id : {5, 6, 7}) add(16 + id, id);
    InviteOnce(player, {.UniqueId = 220,
                        .BannerPic = "banner_thanks",
                        .ShowType = Banner::ActivityListShowType::活動,
                        .GoTo = Banner::GoToType::累計儲值,
                        .GoToPar = "1",
                        .OtherPar = "Always open",
                        .Order = 180});
}

void TopUpSample(Player& player, Sample sample) {
    if (HasOpenedAll(sample)) TopUpsOf(player, 1)->CumulativeAmount += 1500;
}

const Rules rules {DrawFromBox,  NextDrawBox, Poke,  NextPokeBox, TakeForPoints, DealCards,    FlipCard,
                   TradeTickets, LayRiddles,  Guess, SolveAll,    Collect,       TakeForTopUps};
const OnInvite onInvite {OpenTheStalls};
const OnSample onSample {TopUpSample};

}  // namespace

Ref<ShowGetResult> GrantPrize(Player& player, Prize prize, uint32_t times) {
    ShowGetResult shown {.ShowId = prize->RewardId, .ShowAmount = prize->RewardAmount * times};
    ArticleType article = ArticleType::Item;
    switch (prize->RewardType) {
        case ActivityRewardType::Equip:
            shown.ShowType = ShowGetType::Equip;
            article = ArticleType::Equip;
            break;
        case ActivityRewardType::Hero:
            shown.ShowType = ShowGetType::Hero;
            article = ArticleType::Hero;
            break;
        case ActivityRewardType::Money: shown.ShowId = player.Parameter(ParameterDefine::ItemShow_MoneyItemId); break;
        case ActivityRewardType::FreePoint: shown.ShowId = player.Parameter(ParameterDefine::ItemShow_FreePointItemId); break;
        default: break;
    }
    const size_t before = player.Shown.Count();
    player.Grant(article, shown.ShowId, shown.ShowAmount);
    if (article == ArticleType::Equip) {  // which may have been sold at once, or sent to the gift box
        shown.AutoSell = player.Shown[before]->AutoSell;
        shown.InGiftBox = player.Shown[before]->InGiftBox;
    }
    return New(shown);
}

ActivityRewardListData& NoteTaken(Player& player, ActivityRewardData& record, Prize prize) {
    const Ref<ActivityRewardListData> entry = player.FindOrAdd(record.RewardLists, &ActivityRewardListData::SettingId, prize->Id);
    entry->ActivityId = record.ActivityId;
    ++entry->DrawAmount;
    return *entry;
}

}  // namespace server
