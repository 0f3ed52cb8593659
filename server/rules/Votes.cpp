// The votes for the hall's favorites. Everybody has one favorite in each set and votes for it again and again.

#include "protocol/Votes.h"

#include "rules/events/VoteRows.h"
#include "server/Wording.h"
#include "server/people/Dice.h"
#include "server/people/Ranking.h"
#include "server/rules/Banners.h"
#include "server/rules/Login.h"
#include "settings/RowSearch.h"

namespace server {

namespace {

constexpr Habit kVote {.Name = "Vote", .Amount = 3, .EveryVisits = 9};  // a day's slips reach for the votes in all polls

/// The player's votes for each target at the `MiddleTime` of its set.
struct EarlyVotes {
    Array<Ref<VoteData>> Datas = Empty;
    RECORD(EarlyVotes)
};
RECORD_FIELDS("Server.EarlyVotes", EarlyVotes, Datas)

/// The sets whose prizes the player has had.
struct PaidVotes {
    Array<uint32_t> Sets = Empty;
    RECORD(PaidVotes)
};
RECORD_FIELDS("Server.PaidVotes", PaidVotes, Sets)

using Targets = Array<Row<VoteTargetSetting>>;

Targets TargetsOf(const Player& player, const VoteSetSetting& set) {
    return RowsWhere(player.Tables.VoteTargetSettings, [&](Row<VoteTargetSetting> target) { return target->VoteSetId == set.Id; });
}

/// Of three that come to mind, the one with the most charm, so some targets are loved far more than others.
uint32_t FavoriteOf(const Guid& who, const VoteSetSetting& set, const Targets& targets) {
    uint32_t favorite = 0;
    for (int64_t thought = 0; thought < 3; ++thought) {
        const uint32_t target = targets[Fate(who, "Favorite", set.Id * 3 + thought) % targets.Count()]->VoteTargetId;
        if (favorite == 0 || Mix(target) > Mix(favorite)) favorite = target;
    }
    return favorite;
}

int64_t VotesOf(const Guid& who, const VoteSetSetting& set, DateTime until) {
    return AmountDone(who, kVote.At(set.Id), set.StartTime, set.EndTime == DateTime() ? until : std::min(until, set.EndTime));
}

int64_t OwnVotes(const Array<Ref<VoteData>>& votes, uint32_t targetId) {
    const Ref<VoteData> vote = Find(votes, &VoteData::VoteTargetId, targetId);
    return vote ? vote->Num : 0;
}

void LoadRanking(Player& player, const C2M_VoteLoadRanking& request, M2C_VoteLoadRanking& reply) {
    using enum M2C_VoteLoadRanking::ResultType;
    const VoteSetSetting& set = *Require(player.Tables.VoteSetSettings.Find(request.VoteSetId), NoXml);
    const bool isMiddle = request.TimeType == VoteRankingTimeType::MiddleTime;
    Require(player.Now >= std::max(set.StartTime, isMiddle ? set.MiddleTime : DateTime()), NotOpen);
    const auto& own = isMiddle ? player.Kept<EarlyVotes>().Datas : player.Get<M2C_LoadVote>()->Datas;

    const Targets targets = TargetsOf(player, set);
    for (Row<VoteTargetSetting> target : targets) {
        reply.RankingDatas.Add(New<VoteRankingData>({.VoteSetId = set.Id,
                                                     .VoteTargetId = target->VoteTargetId,
                                                     .TimeType = request.TimeType,
                                                     .TotalNum = OwnVotes(own, target->VoteTargetId)}));
    }
    for (uint32_t number = 0; number < Ranking::kUsual && !targets.IsEmpty(); ++number) {
        const Guid who = PersonId(number);
        const auto favorite = Find(reply.RankingDatas, &VoteRankingData::VoteTargetId, FavoriteOf(who, set, targets));
        favorite->TotalNum += VotesOf(who, set, isMiddle ? set.MiddleTime : player.Now);
    }
    std::ranges::stable_sort(reply.RankingDatas, std::greater(), [](const Ref<VoteRankingData>& row) { return row->TotalNum; });
    for (int32_t place = 0; const Ref<VoteRankingData>& row : reply.RankingDatas) row->Ranking = ++place;
}

/// The ranking of the people who voted for a target.
Ranking VotersOf(Player& player, const VoteSetSetting& set, uint32_t targetId) {
    const Targets targets = TargetsOf(player, set);
    return Ranking(player, OwnVotes(player.Get<M2C_LoadVote>()->Datas, targetId),
                   [&](const Guid& who) { return FavoriteOf(who, set, targets) == targetId ? VotesOf(who, set, player.Now) : 0; });
}

void LoadPlayerRanking(Player& player, const C2M_VoteLoadPlayerRanking& request, M2C_VoteLoadPlayerRanking& reply) {
    using enum M2C_VoteLoadPlayerRanking::ResultType;
    const auto target = Require(player.Tables.VoteTargetSettings.Find(request.VoteTargetId), NoXml);
    const auto set = Require(player.Tables.VoteSetSettings.Find(target->VoteSetId), NoXml);
    Require(player.Now >= set->StartTime, NotOpen);
    Require(request.LoadRank >= 0, DataError);

    Ranking voters = VotersOf(player, *set, target->VoteTargetId);
    const auto show = [&](const Place& place) {
        return Show<VoteRankingPlayerData>(player, place.AccountId,
                                           {.VoteTargetId = target->VoteTargetId, .Ranking = place.Rank, .Num = place.Points});
    };
    const int32_t first = Ranking::FirstAfter(request.LoadRank);
    reply.TargetId = target->VoteTargetId;
    reply.RankingDatas = Empty;
    for (const Place& place : voters.Page(first, C2M_VoteLoadPlayerRanking::RankPlayerTake)) reply.RankingDatas.Add(show(place));
    if (voters.OwnRank() > 0) reply.SelfData = show(voters.Page(voters.OwnRank(), 1).First());
    reply.LoadEnd = first + C2M_VoteLoadPlayerRanking::RankPlayerTake > voters.Count();
}

template <class Request, class Reply>
VoteData& RecordFor(Player& player, const Request& request, const Reply&) {
    using Result = Reply::ResultType;
    const auto set = Require(player.Tables.VoteSetSettings.Find(request.VoteSetId), Result::NoXml);
    const auto target = Require(player.Tables.VoteTargetSettings.Find(request.VoteTargetId), Result::NoXml);
    Require(target->VoteSetId == set->Id, Result::DataError);
    Require(set->IsTimeOpen(player.Now), Result::NotOpen);
    VoteData& vote = *player.FindOrAdd(player.Get<M2C_LoadVote>()->Datas, &VoteData::VoteTargetId, target->VoteTargetId);
    vote.VoteSetId = set->Id;
    return vote;
}

void Vote(Player& player, const C2M_VoteTarget& request, M2C_VoteTarget& reply) {
    using enum M2C_VoteTarget::ResultType;
    VoteData& vote = RecordFor(player, request, reply);
    const VoteSetSetting& set = *player.Tables.VoteSetSettings.Find(vote.VoteSetId);
    Require(request.Num > 0, DataError);
    player.PayItem(set.VoteItemId, uint64_t {set.VoteItemNum} * request.Num, Amount_Not_Enough);
    const uint32_t given = request.Num * set.VoteNumAdd;
    vote.OriginalNum += given;
    vote.Num += given;
    vote.NumTime = player.Now;
    if (request.IsVoteAddUsePoint) {
        player.PayPoints(uint64_t {set.VoteAddUsePoint} * request.Num, NoEnoughPoint);
        vote.Num += static_cast<uint32_t>(static_cast<float>(given) * set.VoteNumAddRate);
    }
    if (player.Now < set.MiddleTime)
        player.FindOrAdd(player.Kept<EarlyVotes>().Datas, &VoteData::VoteTargetId, vote.VoteTargetId)->Num = vote.Num;
}

void MarkFavorite(Player& player, const C2M_VoteFavor& request, M2C_VoteFavor& reply) {
    RecordFor(player, request, reply).Favor = request.Favor;
}

void SendPrize(Player& player, const VoteTargetRankingAwardSetting& award) {
    constexpr GiftBoxType kBoxes[] {GiftBoxType::Item, GiftBoxType::Item, GiftBoxType::Quest, GiftBoxType::Sticker};
    for (size_t i = 0; i < award.RankingAwardType.Count(); ++i) {
        if (award.RankingAwardType[i] == VoteTargetRankingAwardType::None) continue;
        player.SendGift(kBoxes[static_cast<size_t>(award.RankingAwardType[i])], award.RankingAwardTypeId[i], award.RankingAwardTypeNum[i],
                        CaptionToken("Vote.Prize"));
    }
}

/// The prizes for the voters of a target. A target without any has those of target 0.
Array<Row<VoteTargetRankingAwardSetting>> AwardsFor(const Player& player, uint32_t setId, uint32_t targetId) {
    auto awards = RowsWhere(player.Tables.VoteTargetRankingAwardSettings, [&](Row<VoteTargetRankingAwardSetting> award) {
        return award->VoteSetId == setId && award->VoteTargetId == targetId;
    });
    return awards.IsEmpty() && targetId != 0 ? AwardsFor(player, setId, 0) : awards;
}

/// Once a set has ended, sends the prizes for the player's place among the voters of each target.
void SendPrizes(Player& player, LoginResultData&) {
    Array<uint32_t>& paid = player.Kept<PaidVotes>().Sets;
    for (Row<VoteSetSetting> set : player.Tables.VoteSetSettings) {
        if (!set->HasEnded(player.Now) || paid.Contains(set->Id)) continue;
        paid.Add(set->Id);
        for (const Ref<VoteData>& vote : player.Get<M2C_LoadVote>()->Datas) {
            if (vote->VoteSetId != set->Id || vote->Num == 0) continue;
            const int32_t place = VotersOf(player, *set, vote->VoteTargetId).OwnRank();
            for (Row<VoteTargetRankingAwardSetting> award : AwardsFor(player, set->Id, vote->VoteTargetId)) {
                if (place >= award->Up && place <= award->Down) SendPrize(player, *award);
            }
        }
    }
}

void CallToVote(Player& player) {
    using Banner = BannerActivityListData;
    for (int32_t group : {1, 2}) {
        InviteOnce(player, {.UniqueId = 240 + group,
                            .BannerPic = Format("banner_vote_{0}", group),
                            .ShowType = Banner::ActivityListShowType::活動,
                            .GoTo = Banner::GoToType::投票系統,
                            .GoToPar = Format("{0}", group),
                            .OtherPar = Format("Vote/vote_{0}", group),
                            .Order = 170 - group});
    }
}

const Rules rules {LoadRanking, LoadPlayerRanking, Vote, MarkFavorite};
const OnLogin onLogin {SendPrizes};
const OnInvite onInvite {CallToVote};

}  // namespace

}  // namespace server
