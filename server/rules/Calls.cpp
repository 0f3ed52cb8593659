#include "server/rules/Calls.h"

#include "protocol/NewReturnCalls.h"
#include "protocol/Shops.h"
#include "rules/events/ActivityRewardRows.h"
#include "server/Samples.h"
#include "server/people/Habits.h"
#include "server/rules/Login.h"
#include "server/rules/Sprint.h"
#include "settings/StringWrap.h"

namespace server {

namespace {

using CallXml = ActivityRewardNewReturnCallSetting;

/// A link between the player and somebody else, or a request for one.
struct CallLink {
    Guid Who;
    bool IsOwn = false;  // true when the player has asked, false when the other one has
    DateTime AskedAt, LinkedAt, HelpedAt;
    int32_t QuestsPaid = 0;  // how many quests of the other one have earned the player points
    bool IsDeclined = false;
    RECORD(CallLink)
};
struct CallLinks {
    Array<Ref<CallLink>> All = Empty;
    RECORD(CallLinks)
};
RECORD_FIELDS("Server.CallLink", CallLink, Who, IsOwn, AskedAt, LinkedAt, HelpedAt, QuestsPaid, IsDeclined)
RECORD_FIELDS("Server.CallLinks", CallLinks, All)

constexpr Habit kQuests {.Name = "CallQuests", .EveryVisits = 5};
constexpr size_t kMostFound = 12;

/// The event that is open now, or null.
Row<CallXml> Running(Player& player) {
    for (Row<CallXml> event : player.Tables.ActivityRewardNewReturnCalls) {
        const Row<ActivityRewardGroupSetting> group = player.Tables.ActivityRewardGroups.Find(event->Id);
        if (group && group->Open && group->IsTimeOpen(player.Now)) return event;
    }
    return {};
}

const CallXml& RequireRunning(Player& player, uint32_t eventId, Refusal notOpen) {
    const Row<CallXml> event = Running(player);
    Require(event && event->Id == eventId, notOpen);
    return *event;
}

Array<Ref<CallLink>>& LinksOf(Player& player) {
    return player.Kept<CallLinks>().All;
}

bool IsLinked(const Ref<CallLink>& link) {
    return link->LinkedAt != DateTime();
}

/// The link that the player has asked somebody for (`isOwn`), or that this person has asked the player for; null without one. Both may
/// exist until one is accepted.
Ref<CallLink> LinkWith(Player& player, const Guid& who, bool isOwn) {
    return Find(LinksOf(player), &CallLink::Who, who, &CallLink::IsOwn, isOwn);
}

/// Links the two, and removes the request that the other one of them may have made.
void Confirm(Player& player, const Ref<CallLink>& link, DateTime when) {
    link->LinkedAt = when;
    LinksOf(player).RemoveIf([&](const Ref<CallLink>& other) { return other->Who == link->Who && other != link; });
}

int32_t CountLinks(Player& player, bool isOwn) {
    return static_cast<int32_t>(
        std::ranges::count_if(LinksOf(player), [&](const Ref<CallLink>& link) { return link->IsOwn == isOwn && IsLinked(link); }));
}

bool IsReturning(Player& player, const CallXml& event) {
    return ReturnOf(player) && player.HasLevel(event.ReturnLv);
}

/// The sample's event runs for years, so a player is only new for the first days. Whoever has asked for a link by then, and got one, stays
/// new until they return after a long absence and have spent their points in the newcomers' shop.
bool IsNew(Player& player, const CallXml& event) {
    const DateTime since = player.Account()->CreateRoleTime;
    const bool isYoung = player.Now < since.AddDays(event.ReturnNoLoginDays) || CountLinks(player, /*isOwn=*/true) > 0;
    const bool hasPoints = player.Kept<NewReturnCallData>().NewPoint > 0;
    return since >= event.NewCreateRoleDT && isYoung && (hasPoints || !IsReturning(player, event));
}

/// How many others somebody has called by now.
int32_t CountCalled(const Guid& who, const CallXml& event) {
    return static_cast<int32_t>(Fate(who, "Called") % (event.MaxBeLinkCount + 1));
}

// What the others do.

/// The last of the neighbours are new or have come back. One after the other asks the player, at longer and longer intervals.
void HearRequests(Player& player) {
    const DateTime start = player.Account()->CreateRoleTime;
    for (int32_t turn = 1; const Guid& who : Neighbours()) {
        if (PersonNumber(who) < static_cast<uint32_t>(Known::Newcomer)) continue;
        const DateTime time = start.AddDays(turn * turn);
        ++turn;
        if (time > player.Now || Find(LinksOf(player), &CallLink::Who, who)) continue;
        LinksOf(player).Add(New<CallLink>({.Who = who, .AskedAt = time}));
    }
}

/// Whoever visits first accepts the player's request. The player's other requests are dropped then.
void HearAnswers(Player& player) {
    Array<Ref<CallLink>>& links = LinksOf(player);
    auto answerOf = [](const Ref<CallLink>& link) { return NextVisit(link->Who, link->AskedAt); };
    Ref<CallLink> first;
    for (const Ref<CallLink>& link : links) {
        if (!link->IsOwn || IsLinked(link) || answerOf(link) > player.Now) continue;
        if (!first || answerOf(link) < answerOf(first)) first = link;
    }
    if (!first || CountLinks(player, /*isOwn=*/true) >= NewReturnCallData::MaxLinkCount) return;
    Confirm(player, first, answerOf(first));
    player.Count(QuestTargetType::NewReturnCall_LinkCount);
    links.RemoveIf([](const Ref<CallLink>& link) { return link->IsOwn && !IsLinked(link); });
}

/// The event's quests that a linked player has claimed by now, in the order of the table.
Array<Row<QuestSetting>> QuestsDoneBy(Player& player, const CallXml& event, const CallLink& link) {
    Array<Row<QuestSetting>> quests = player.Tables.QuestSettingGroup.GetActivityRewardQuests(event.Id);
    quests.RemoveIf([](Row<QuestSetting> quest) { return quest->PlaceType != QuestPlaceType::NewReturnCall_New; });
    const int64_t done = TimesDone(link.Who, kQuests, link.LinkedAt, player.Now);
    while (std::cmp_greater(quests.Count(), done)) quests.RemoveAt(quests.Count() - 1);
    return quests;
}

uint32_t SharedPoints(const Array<Row<QuestSetting>>& quests, size_t from = 0) {
    uint32_t points = 0;
    for (size_t i = from; i < quests.Count(); ++i) points += quests[i]->ShareCallPoint;
    return points;
}

void EarnShares(Player& player, const CallXml& event) {
    for (const Ref<CallLink>& link : LinksOf(player)) {
        if (link->IsOwn || !IsLinked(link)) continue;
        const Array<Row<QuestSetting>> done = QuestsDoneBy(player, event, *link);
        player.Kept<NewReturnCallData>().CallPoint += SharedPoints(done, link->QuestsPaid);
        link->QuestsPaid = std::max(link->QuestsPaid, static_cast<int32_t>(done.Count()));
    }
}

/// The buddy whom the player has found helps on each day of a visit. The points come by mail, but not for days whose mail would have
/// expired.
void HearHelp(Player& player, const CallXml& event) {
    const DateTime oldest = player.Now.AddDays(-player.Parameter<int32_t>(ParameterDefine::GiftBox_Expire_Day));
    for (const Ref<CallLink>& link : LinksOf(player)) {
        if (!link->IsOwn || !IsLinked(link)) continue;
        auto nextHelp = [&] {
            const bool isFirst = link->HelpedAt == DateTime();
            const DateTime since = isFirst ? link->LinkedAt : NextReset(Period::Daily, link->HelpedAt, player.ResetTime());
            return NextVisit(link->Who, std::max(since, oldest));
        };
        uint32_t days = 0;
        for (DateTime help = nextHelp(); help <= player.Now; help = nextHelp()) {
            link->HelpedAt = help;
            ++days;
        }
        if (days == 0) continue;
        player.SendGift(IsReturning(player, event) ? GiftBoxType::NewReturnCall_ReturnPoint : GiftBoxType::NewReturnCall_NewPoint, 0,
                        days * event.HelpNewReturnPoint, StringWrap::CreateSettingToken(event, &CallXml::HelpRewardContentText));
    }
}

void CatchUp(Player& player, const CallXml& event) {
    HearRequests(player);
    HearAnswers(player);
    EarnShares(player, event);
}

// What the client is shown.

Ref<NewReturnCallPlayerInfo> ShowPlayer(Player& player, const CallXml& event, const Guid& who) {
    auto shown = Show<NewReturnCallPlayerInfo>(player, who);
    shown->BeLinkCount = who == player.Id() ? CountLinks(player, /*isOwn=*/false) : CountCalled(who, event);
    const Ref<CallLink> asked = LinkWith(player, who, /*isOwn=*/true), called = LinkWith(player, who, /*isOwn=*/false);
    shown->AlreadyLink = (asked && IsLinked(asked)) || (called && IsLinked(called));
    shown->AlreadyCreate = asked || shown->AlreadyLink;  // else the client would offer another request
    return shown;
}

/// `self` shows the player. It is made once for all links, since the power takes long to add up.
Ref<NewReturnCallLinkClient> ShowLink(Player& player, const CallXml& event, const CallLink& link,
                                      const Ref<NewReturnCallPlayerInfo>& self) {
    auto shown = Show<NewReturnCallLinkClient>(player, link.IsOwn ? player.Id() : link.Who);
    shown->SettingId = event.Id;
    shown->LinkTime = link.LinkedAt;
    shown->HelpTime = link.HelpedAt;
    if (link.IsOwn) {
        const NewReturnCallData& own = player.Kept<NewReturnCallData>();
        shown->QuestFinishCount = own.QuestFinishCount;
        shown->ShareCallPoint = own.ShareCallPoint;
    } else if (link.LinkedAt != DateTime()) {
        const Array<Row<QuestSetting>> done = QuestsDoneBy(player, event, link);
        shown->QuestFinishCount = static_cast<int32_t>(done.Count());
        shown->ShareCallPoint = SharedPoints(done);
    }
    const Ref<NewReturnCallPlayerInfo> caller = link.IsOwn ? ShowPlayer(player, event, link.Who) : self;
    shown->LinkAccountId = caller->AccountId;
    shown->LinkName = caller->Name;
    shown->LinkLv = caller->Lv;
    shown->LinkMainHeroBookId = caller->MainHeroBookId;
    shown->LinkMainStickersId = caller->MainStickersId;
    shown->LinkDesignationId = caller->DesignationId;
    shown->LinkPower = caller->Power;
    shown->LinkGuildName = caller->GuildName;
    shown->LinkBeLinkCount = caller->BeLinkCount;
    return shown;
}

Ref<NewReturnCallClient> ShowEvent(Player& player, const CallXml& event) {
    auto shown = New<NewReturnCallClient>();
    static_cast<NewReturnCallData&>(*shown) = player.Kept<NewReturnCallData>();
    shown->SettingId = event.Id;
    shown->AccountId = player.Id();
    shown->IsNew = IsNew(player, event);
    shown->IsReturn = IsReturning(player, event);
    shown->LinkCount = CountLinks(player, /*isOwn=*/true);
    shown->BeLinkCount = CountLinks(player, /*isOwn=*/false);
    shown->Links = Empty;
    const Ref<NewReturnCallPlayerInfo> self = ShowPlayer(player, event, player.Id());
    for (const Ref<CallLink>& link : LinksOf(player)) {
        if (!link->IsDeclined) shown->Links.Add(ShowLink(player, event, *link, self));
    }
    return shown;
}

// The requests.

void Load(Player& player, const C2M_LoadNewReturnCall& request, M2C_LoadNewReturnCall& reply) {
    const CallXml& event = RequireRunning(player, request.ActivityId, M2C_LoadNewReturnCall::ResultType::NotOpen);
    CatchUp(player, event);
    reply.client = ShowEvent(player, event);
}

bool CanHelp(Player& player, const Ref<CallLink>& link) {
    return !link->IsOwn && IsLinked(link) && player.HasReset(link->HelpedAt);
}

/// The hint tells that somebody waits for the player's answer or help.
void LoadHelp(Player& player, const C2M_LoadNewReturnCallHelp&, M2C_LoadNewReturnCallHelp& reply) {
    const Row<CallXml> event = Running(player);
    if (!event) return;
    CatchUp(player, *event);
    reply.Hint = std::ranges::any_of(LinksOf(player), [&](const Ref<CallLink>& link) {
        return CanHelp(player, link) || (!link->IsOwn && !IsLinked(link) && !link->IsDeclined);
    });
}

void RequireMayAsk(Player& player, const CallXml& event, const Text& inviteId, Refusal notReturnOrNew, Refusal maxLink, Refusal self) {
    Require(IsNew(player, event) || IsReturning(player, event), notReturnOrNew);
    Require(CountLinks(player, /*isOwn=*/true) < NewReturnCallData::MaxLinkCount, maxLink);
    Require(inviteId != player.Account()->InviteId, self);
}

/// Also finds neighbours by the first digits of their codes.
void FindPlayer(Player& player, const C2M_NewReturnCallFindPlayer& request, M2C_NewReturnCallFindPlayer& reply) {
    using enum M2C_NewReturnCallFindPlayer::ResultType;
    const CallXml& event = RequireRunning(player, request.ActivityId, NotOpen);
    RequireMayAsk(player, event, request.TargetInviteId, NotReturnOrNew, MaxLink, SelfError);
    Array<Guid> found;
    if (const Guid exact = FindByInviteId(player, request.TargetInviteId); !exact.IsEmpty()) found.Add(exact);
    for (const Guid& who : Neighbours()) {
        if (found.Count() >= kMostFound) break;
        if (!found.Contains(who) && ProfileOf(player, who).InviteId.StartsWith(request.TargetInviteId)) found.Add(who);
    }
    Require(!found.IsEmpty(), NoLinkTarget);
    reply.playerInfos = Empty;
    for (const Guid& who : found) reply.playerInfos.Add(ShowPlayer(player, event, who));
}

void CreateLink(Player& player, const C2M_CreateNewReturnCallLink& request, M2C_CreateNewReturnCallLink& reply) {
    using enum M2C_CreateNewReturnCallLink::ResultType;
    const CallXml& event = RequireRunning(player, request.ActivityId, NotOpen);
    RequireMayAsk(player, event, request.TargetInviteId, NotReturnOrNew, MaxLink, SelfError);
    const Guid who = FindByInviteId(player, request.TargetInviteId);
    Require(!who.IsEmpty(), NoLinkTarget);
    const Ref<NewReturnCallPlayerInfo> found = ShowPlayer(player, event, who);
    Require(!found->AlreadyLink, AlreadyLink);
    Require(!found->AlreadyCreate, AlreadyCreate);
    Require(CountCalled(who, event) < event.MaxBeLinkCount, TargetMaxBeLink);
    LinksOf(player).Add(New<CallLink>({.Who = who, .IsOwn = true, .AskedAt = player.Now}));
    reply.client = ShowEvent(player, event);
    reply.playerInfo = ShowPlayer(player, event, who);
}

Ref<CallLink> RequireWaiting(Player& player, const Guid& who, Refusal noLink, Refusal alreadyLink) {
    const Ref<CallLink> link = LinkWith(player, who, /*isOwn=*/false);
    Require(link && !link->IsDeclined, noLink);
    Require(!IsLinked(link), alreadyLink);
    return link;
}

void ConfirmLink(Player& player, const C2M_ConfirmNewReturnCallLink& request, M2C_ConfirmNewReturnCallLink& reply) {
    using enum M2C_ConfirmNewReturnCallLink::ResultType;
    const CallXml& event = RequireRunning(player, request.ActivityId, NotOpen);
    const Ref<CallLink> link = RequireWaiting(player, request.TargetAccountId, NoLink, AlreadyLink);
    Require(CountLinks(player, /*isOwn=*/false) < event.MaxBeLinkCount, MaxBeLink);
    Confirm(player, link, player.Now);
    player.Count(QuestTargetType::NewReturnCall_BeLinkCount);
    reply.client = ShowEvent(player, event);
}

void RejectLink(Player& player, const C2M_RejectNewReturnCallLink& request, M2C_RejectNewReturnCallLink& reply) {
    using enum M2C_RejectNewReturnCallLink::ResultType;
    const CallXml& event = RequireRunning(player, request.ActivityId, NotOpen);
    RequireWaiting(player, request.TargetAccountId, NoLink, AlreadyLink)->IsDeclined = true;
    reply.client = ShowEvent(player, event);
}

void Help(Player& player, const C2M_HelpNewReturnCallLink& request, M2C_HelpNewReturnCallLink& reply) {
    using enum M2C_HelpNewReturnCallLink::ResultType;
    const CallXml& event = RequireRunning(player, request.ActivityId, NotOpen);
    const Ref<CallLink> link = LinkWith(player, request.TargetAccountId, /*isOwn=*/false);
    Require(link && IsLinked(link), NoLink);
    Require(CanHelp(player, link), AlreadyHelp);
    link->HelpedAt = player.Now;
    GrantCallPoints(player, CallPoint::Call, event.HelpCallPoint);
    reply.client = ShowEvent(player, event);
}

/// Players who have opened everything have called two of their neighbours by now.
void CallNeighbours(Player& player, Sample sample) {
    if (!HasOpenedAll(sample) || !Running(player)) return;
    HearRequests(player);
    Array<Ref<CallLink>>& links = LinksOf(player);
    for (size_t i = 0; i < std::min<size_t>(links.Count(), 2); ++i) links[i]->LinkedAt = links[i]->AskedAt;
}

void TellOfCalls(Player& player, LoginResultData& result) {
    const Row<CallXml> event = Running(player);
    if (!event) return;
    result.ActiveNewReturnCalls = {event->Id};
    HearAnswers(player);  // who has accepted may have helped already
    HearHelp(player, *event);
}

const Rules rules {Load, LoadHelp, FindPlayer, CreateLink, ConfirmLink, RejectLink, Help};
const OnSample onSample {CallNeighbours};
const OnLogin onLogin {TellOfCalls};

}  // namespace

void GrantCallPoints(Player& player, CallPoint kind, uint32_t amount) {
    using enum ShowGetType;
    constexpr std::pair<uint32_t NewReturnCallData::*, ShowGetType> kKinds[] {{&NewReturnCallData::NewPoint, NewReturnCall_NewPoint},
                                                                              {&NewReturnCallData::ReturnPoint, NewReturnCall_ReturnPoint},
                                                                              {&NewReturnCallData::CallPoint, NewReturnCall_CallPoint}};
    if (amount == 0) return;
    const auto& [points, shownAs] = kKinds[static_cast<size_t>(kind)];
    player.Kept<NewReturnCallData>().*points += amount;
    player.Shown.Add(New<ShowGetResult>({.ShowType = shownAs, .ShowAmount = amount}));
}

void PayCallPoints(Player& player, CoinType coin, uint64_t price) {
    using enum M2C_BuyShopProduct::ResultType;
    Require(Running(player), NewReturnCall_NotOpen);
    NewReturnCallData& own = player.Kept<NewReturnCallData>();
    auto pay = [&](uint32_t& held, Refusal notEnough) {
        Require(held >= price, notEnough);
        held -= static_cast<uint32_t>(price);
    };
    if (coin == CoinType::NewReturnCall_NewPoint) return pay(own.NewPoint, NewReturnCall_NoEnoughNewPoint);
    if (coin == CoinType::NewReturnCall_ReturnPoint) return pay(own.ReturnPoint, NewReturnCall_NoEnoughReturnPoint);
    pay(own.CallPoint, NewReturnCall_NoEnoughCallPoint);
}

bool MayClaimCallQuest(Player& player, const QuestSetting& quest) {
    const bool isNewOnes = quest.PlaceType == QuestPlaceType::NewReturnCall_New;
    if (!isNewOnes && quest.PlaceType != QuestPlaceType::NewReturnCall_Return) return true;
    const Row<CallXml> event = Running(player);
    return event && CountLinks(player, /*isOwn=*/true) > 0 && (isNewOnes ? IsNew(player, *event) : IsReturning(player, *event));
}

void CreditCalls(Player& player, const QuestSetting& quest) {
    GrantCallPoints(player, CallPoint::Call, quest.SelfCallPoint);
    const bool isNewOnes = quest.PlaceType == QuestPlaceType::NewReturnCall_New;
    if (!isNewOnes && quest.PlaceType != QuestPlaceType::NewReturnCall_Return) return;
    GrantCallPoints(player, isNewOnes ? CallPoint::New : CallPoint::Return, quest.NewReturnPoint);
    NewReturnCallData& own = player.Kept<NewReturnCallData>();
    ++own.QuestFinishCount;
    own.ShareCallPoint += quest.ShareCallPoint;
}

}  // namespace server
