#include "server/people/GuildDays.h"

#include "rules/events/ActivityRewardRows.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildRows.h"
#include "server/people/Dice.h"
#include "server/people/GuildTalk.h"
#include "server/people/Habits.h"

#include <deque>

namespace server {

namespace {

using enum ParameterDefine;

constexpr Habit kDonations {.Name = "GuildDonations", .Amount = 10, .EveryVisits = 3};  // in base amounts
constexpr Habit kTalk {.Name = "GuildTalk", .EveryVisits = 6};
constexpr TimeSpan kBoardSpan = TimeSpan::Days(5);
constexpr uint32_t kStickers = 2;    // that everybody has
constexpr size_t kNoRepetition = 8;  // messages before a phrase may come again

int64_t Donated(Player& player, const Guid& who, DateTime since, DateTime until) {
    const DateTime joined = MembershipOf(player, who).CreateTime;
    return AmountDone(who, kDonations, std::max(since, joined), until) * player.Parameter(GuildDonateAmountBase);
}

/// By all members but the player, also by those who have left the guild since.
int64_t DonatedByOthers(Player& player, const Guid& guildId, DateTime since, DateTime until) {
    int64_t sum = 0;
    for (const GuildStay& stay : StaysIn(player, guildId)) {
        if (stay.AccountId == player.Id()) continue;
        sum += AmountDone(stay.AccountId, kDonations, std::max(since, stay.Since), std::min(until, stay.Until));
    }
    return sum * player.Parameter(GuildDonateAmountBase);
}

/// The one with the most donations of yesterday; an empty id when there were none.
Guid BestDonor(Player& player, const Guid& guildId) {
    std::pair<int64_t, Guid> best;
    for (const Guid& who : MembersOf(player, guildId)) {
        if (const int64_t amount = DonatedYesterday(player, who); amount > best.first) best = {amount, who};
    }
    return best.second;
}

int64_t DayNumber(const Player& player) {
    return PeriodStart(player, Period::Daily).Ticks / TimeSpan::TicksPerDay;
}

DateTime LastMomentOfYesterday(const Player& player) {
    return DateTime(PeriodStart(player, Period::Daily).Ticks - 1, DateTimeKind::Utc);
}

int64_t AllDonatedYesterday(Player& player, const Guid& guildId) {
    const DateTime end = LastMomentOfYesterday(player);
    return DonatedYesterday(player, player.Id()) + DonatedByOthers(player, guildId, end.AddDays(-1), end);
}

/// An answer gets an id of its own, since its author may also talk at the same visit.
Ref<GuildMsgData> MakeMessage(const Guid& guildId, const Guid& who, DateTime time, MsgInfoType type, const Text& content,
                              bool isAnswer = false) {
    return New<GuildMsgData>({.Id = NumberedId(Mix(who) ^ static_cast<uint64_t>(time.Ticks), isAnswer),
                              .GuildId = guildId,
                              .AccountId = who,
                              .InfoType = type,
                              .ContentText = content,
                              .CreateTime = time});
}

Array<Ref<GuildMsgData>> TalkOf(Player& player, const Guid& guildId, const Array<Guid>& members) {
    Array<Ref<GuildMsgData>> talk = Empty;
    std::deque<const Phrase*> said;
    const DateTime since(player.Now.Ticks - kBoardSpan.Ticks, DateTimeKind::Utc);
    for (const Act& act : ActsOf(members, kTalk, since, player.Now)) {
        if (act.Time < MembershipOf(player, act.AccountId).CreateTime) continue;
        const uint32_t fate = Fate(act.AccountId, "Words", act.Time.Ticks), choice = fate / 8;
        if (fate % 8 == 0) {
            const Text sticker = player.Tables.GuildStickers.Find(1 + choice % kStickers)->Icon;
            talk.Add(MakeMessage(guildId, act.AccountId, act.Time, MsgInfoType::MessagePic, sticker));
            continue;
        }
        const Phrase& phrase = GuildTalk(act.Time, choice);
        if (std::ranges::find(said, &phrase) != said.end()) continue;
        said.push_back(&phrase);
        if (said.size() > kNoRepetition) said.pop_front();
        talk.Add(MakeMessage(guildId, act.AccountId, act.Time, MsgInfoType::Message, Say(player, phrase)));
    }
    return talk;
}

/// The first member who visits after the player's message answers it.
Ref<GuildMsgData> AnswerTo(Player& player, const GuildMsgData& message, const Array<Guid>& others) {
    if (others.IsEmpty() || message.InfoType != MsgInfoType::Message || message.AccountId != player.Id()) return nullptr;
    const auto visit = [&](const Guid& who) { return NextVisit(who, std::max(message.CreateTime, MembershipOf(player, who).CreateTime)); };
    const Guid first = *std::ranges::min_element(others, {}, visit);
    if (visit(first) > player.Now) return nullptr;
    const Phrase& words = GuildAnswer(Fate(first, "Answer", visit(first).Ticks));
    return MakeMessage(message.GuildId, first, visit(first), MsgInfoType::Message, Say(player, words), /*isAnswer=*/true);
}

}  // namespace

int64_t DonatedToday(Player& player, const Guid& who) {
    if (who != player.Id()) return Donated(player, who, LastMomentOfYesterday(player), player.Now);
    const Ref<GuildMemberData> own = OwnMembership(player);
    return own ? player.Today(own->DonateToday, own->DonateUpdateTime) : 0;
}

int64_t DonatedYesterday(Player& player, const Guid& who) {
    const DateTime end = LastMomentOfYesterday(player), start = end.AddDays(-1);
    if (who != player.Id()) return Donated(player, who, start, end);
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return 0;
    if (!player.HasReset(own->DonateUpdateTime)) return own->DonateYesterday;
    return own->DonateUpdateTime > start ? own->DonateToday : 0;
}

int64_t DonatedBefore(Player& player, const Guid& guildId) {
    const int64_t byPlayer = SettingsOf(player, guildId).DonateAccumulation - DonatedToday(player, player.Id());
    return byPlayer + DonatedByOthers(player, guildId, {}, LastMomentOfYesterday(player));
}

uint32_t DonationStep(Player& player, const Guid& guildId) {
    const int64_t sum = AllDonatedYesterday(player, guildId);
    if (sum <= 0) return 0;
    uint32_t step = 1;
    for (ParameterDefine border : {GuildDonateClass_1, GuildDonateClass_2, GuildDonateClass_3}) {
        if (sum > player.Parameter(border)) ++step;
    }
    return step;
}

Row<ActivityRewardListSetting> DonationReward(Player& player, const Guid& who, uint32_t step) {
    if (step == 0 || DonatedYesterday(player, who) == 0) return nullptr;
    const uint32_t list = player.Parameter(ParameterDefine(static_cast<uint32_t>(GuildDonateActivityRewardListId_1) + step - 1));
    Array<Row<ActivityRewardListSetting>> rewards;
    for (Row<ActivityRewardListSetting> reward : player.Tables.ActivityRewardLists) {
        if (reward->ListId == list) rewards.Add(reward);
    }
    return rewards.IsEmpty() ? nullptr : rewards[Fate(who, "DonationReward", DayNumber(player)) % rewards.Count()];
}

Ref<GuildClient> ShowGuildToday(Player& player, const Guid& guildId) {
    Ref<GuildClient> guild = ShowGuild(player, guildId);
    guild->DonateToday = DonatedToday(player, player.Id()) + DonatedByOthers(player, guildId, LastMomentOfYesterday(player), player.Now);
    guild->DonateYesterday = AllDonatedYesterday(player, guildId);
    guild->DonateAccumulation = DonatedBefore(player, guildId) + guild->DonateToday;
    guild->DonateUpdateTime = player.Now;
    guild->DonateMVP_MemberId = BestDonor(player, guildId);
    return guild;
}

Array<Ref<GuildMemberClient>> ShowMembers(Player& player, const Guid& guildId) {
    const uint32_t step = DonationStep(player, guildId);
    Array<Ref<GuildMemberClient>> members = Empty;
    auto add = [&](const Guid& who) -> GuildMemberClient& {
        GuildMemberClient& member = *members.Emplace(Show<GuildMemberClient>(player, who));
        static_cast<GuildMemberData&>(member) = MembershipOf(player, who);
        return member;
    };
    for (const Guid& who : MembersOf(player, guildId)) {
        GuildMemberClient& member = add(who);
        member.DonateToday = DonatedToday(player, who);
        member.DonateYesterday = DonatedYesterday(player, who);
        member.DonateUpdateTime = player.Now;
        if (const Row<ActivityRewardListSetting> reward = DonationReward(player, who, step)) member.DonateRewardListId = reward->Id;
    }
    for (const Ref<GuildMemberData>& moved : player.Kept<GuildTies>().Moved) {
        if (moved->GuildId == guildId && !GuildProcess::IsMemberInGuild(moved->MemberType)) add(moved->AccountId);
    }
    return members;
}

Array<Ref<GuildCheckInData>> CheckInsOf(Player& player, const Guid& guildId) {
    const auto seats = player.Parameter<int32_t>(GuildMemberMax);
    std::vector<std::pair<DateTime, Guid>> arrivals;
    for (const Guid& who : MembersOf(player, guildId)) {
        const DateTime arrival = NextVisit(who, std::max(LastMomentOfYesterday(player), MembershipOf(player, who).CreateTime));
        if (who != player.Id() && arrival <= player.Now) arrivals.emplace_back(arrival, who);
    }
    std::ranges::sort(arrivals);

    const Array<int32_t> lucky = LuckySeatsOf(player, guildId);
    std::map<int32_t, Ref<GuildCheckInData>> taken;
    const Ref<GuildCheckInData> own = player.Kept<GuildTies>().Seat;
    if (own && own->GuildId == guildId && !player.HasReset(own->UpdateTime)) taken[own->CheckInPos] = own;
    for (const auto& [time, who] : arrivals) {
        if (std::cmp_equal(taken.size(), seats)) break;
        // Everybody has a favourite seat, and others for when it is taken.
        int32_t seat = 0;
        for (int64_t choice = 0; seat == 0 || taken.contains(seat); ++choice)
            seat = 1 + static_cast<int32_t>(Fate(who, "Seat", choice) % seats);
        taken[seat] = New<GuildCheckInData>(
            {.GuildId = guildId, .CheckInPos = seat, .AccountId = who, .IsCheckInLuckyPos = lucky.Contains(seat), .UpdateTime = time});
    }
    Array<Ref<GuildCheckInData>> all = Empty;
    all.AddRange(taken | std::views::values);
    return all;
}

Array<int32_t> LuckySeatsOf(Player& player, const Guid& guildId) {
    const int64_t donated = DonatedBefore(player, guildId);
    const auto seats = player.Parameter<int32_t>(GuildMemberMax);
    Array<int32_t> lucky;
    for (int64_t border :
         {int64_t(0), player.Parameter<int64_t>(GuildCheckIn_2_Pos_Donate), player.Parameter<int64_t>(GuildCheckIn_3_Pos_Donate),
          player.Parameter<int64_t>(GuildCheckIn_4_Pos_Donate), player.Parameter<int64_t>(GuildCheckIn_5_Pos_Donate)}) {
        if (donated < border || std::cmp_equal(lucky.Count(), seats)) break;
        int32_t seat = 1 + static_cast<int32_t>(Fate(guildId, "LuckySeat", DayNumber(player) * 8 + lucky.Count()) % seats);
        while (lucky.Contains(seat)) seat = seat % seats + 1;
        lucky.Add(seat);
    }
    return lucky;
}

Array<Ref<GuildMsgData>> MessagesOf(Player& player, const Guid& guildId) {
    Array<Guid> others = MembersOf(player, guildId);
    others.RemoveIf([&](const Guid& who) { return who == player.Id(); });
    Array<Ref<GuildMsgData>> board = TalkOf(player, guildId, others);
    for (const Ref<GuildMsgData>& message : player.Kept<GuildTies>().Messages) {
        if (message->GuildId != guildId) continue;
        board.Add(message);
        if (const Ref<GuildMsgData> answer = AnswerTo(player, *message, others)) board.Add(answer);
    }
    std::ranges::sort(board, {}, [](const Ref<GuildMsgData>& message) { return std::tie(message->CreateTime, message->Id); });
    const auto most = player.Parameter<uint32_t>(GuildMaxMsgCnt);
    return board.Count() <= most ? board : Array<Ref<GuildMsgData>>(board.end() - most, board.end());
}

}  // namespace server
