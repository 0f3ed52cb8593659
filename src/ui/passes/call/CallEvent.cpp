/*
 * Answers the windows' questions about the call event from the server's record: what differs by
 * role, which links lead to or from the player, and which quests to list. Of pairs a record with
 * its two setting rows, and the queries compute their result anew from these at each call. A
 * holder therefore only has to swap Client when a reply brings a new record. The last function
 * pairs result codes with text ids for the CallTexts template.
 */
#include "ui/passes/call/CallEvent.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/Tables.h"
#include "protocol/NewReturnCalls.h"
#include "rules/events/ActivityRewardRows.h"

namespace game {

const CallRoleFacts& CallRoleFacts::Of(CallRole role) {
    using Data = NewReturnCallData;
    using Xml = ActivityRewardNewReturnCallSetting;
    using enum M2C_BuyShopProduct::ResultType;
    using enum ParameterDefine;
    // The enum's value is the index, so the entries must stay in the order Call, New, Return. The
    // first entry leaves IsHeld null, which makes CallEvent::Quests return nothing for callers.
    static constexpr CallRoleFacts kRoles[] {
        {.Coin = CoinType::NewReturnCall_CallPoint,
         .CoinItem = ItemShow_NewReturnCall_CallPointItemId,
         .Points = &Data::CallPoint,
         .ShopTab = &Xml::CallShopId,
         .NotEnough = NewReturnCall_NoEnoughCallPoint},
        {.IsHeld = &Data::IsNew,
         .Quests = QuestPlaceType::NewReturnCall_New,
         .Coin = CoinType::NewReturnCall_NewPoint,
         .CoinItem = ItemShow_NewReturnCall_NewPointItemId,
         .Points = &Data::NewPoint,
         .ShopTab = &Xml::NewShopId,
         .NotEnough = NewReturnCall_NoEnoughNewPoint},
        {.IsHeld = &Data::IsReturn,
         .Quests = QuestPlaceType::NewReturnCall_Return,
         .Coin = CoinType::NewReturnCall_ReturnPoint,
         .CoinItem = ItemShow_NewReturnCall_ReturnPointItemId,
         .Points = &Data::ReturnPoint,
         .ShopTab = &Xml::ReturnShopId,
         .NotEnough = NewReturnCall_NoEnoughReturnPoint},
    };
    return kRoles[static_cast<size_t>(role)];
}

CallEvent CallEvent::Of(const Ref<NewReturnCallClient>& client) {
    // The client is dereferenced here, so it must not be null, although the queries below accept a
    // null Client.
    return {Tables().ActivityRewardGroups.Find(client->SettingId), Tables().ActivityRewardNewReturnCalls.Find(client->SettingId), client};
}

Ref<C2M_LoadNewReturnCall> CallEvent::LoadRequest() const {
    return New<C2M_LoadNewReturnCall>({.ActivityId = Xml->Id});
}

Array<CallEvent::Link> CallEvent::LinksToPlayer(bool isConfirmed) const {
    Array<Link> links = Empty;
    if (!Client) return links;
    for (const Link& link : Client->Links) {
        // A link that still has the default DateTime as its LinkTime counts as unconfirmed. Null
        // entries are skipped.
        if (link && link->LinkAccountId == Client->AccountId && (link->LinkTime != DateTime()) == isConfirmed) links.Add(link);
    }
    return links;
}

Array<CallEvent::Link> CallEvent::WaitingLinks() const {
    return LinksToPlayer(false);
}

Array<CallEvent::Link> CallEvent::ConfirmedLinks() const {
    return LinksToPlayer(true);
}

CallEvent::Link CallEvent::OwnLink() const {
    const Array<Link> links = Client ? Client->Links : Empty;
    // The sides are reversed from LinksToPlayer: here the player is the link's AccountId, the one
    // who made it. The first confirmed match wins.
    auto own = std::ranges::find_if(
        links, [&](const Link& link) { return link && link->AccountId == Client->AccountId && link->LinkTime != DateTime(); });
    return own == links.end() ? nullptr : *own;
}

Array<QuestCal::Listed> CallEvent::Quests(CallRole role) const {
    const CallRoleFacts& facts = CallRoleFacts::Of(role);
    // IsHeld must be tested before it is applied, since it is null for callers.
    const bool hasRole = Client && facts.IsHeld && (*Client).*facts.IsHeld;
    if (!hasRole || !CallXml || Client->LinkCount < 1) return Empty;
    Array<Row<QuestSetting>> quests = Tables().QuestSettingGroup.GetActivityRewardQuests(CallXml->Id);
    quests.RemoveIf([&](Row<QuestSetting> quest) { return quest->PlaceType != facts.Quests; });
    QuestCal::Memo memo;
    return Service<QuestCal>().ListShown(quests, GData::ServerTime(), memo);
}

std::vector<ResultText> Detail::CallTexts(const TypeInfo& results) {
    static constexpr std::pair<std::string_view, uint32_t> kTexts[] {
        {"SystemError", 32501},      {"DataError", 32502},      {"NotOpen", 32503},        {"TimeEnd", 32504},     {"Load_Db_Fail", 32505},
        {"Account_Not_Find", 32506}, {"NoLink", 32507},         {"AlreadyLink", 32508},    {"AlreadyHelp", 32509}, {"CD", 32510},
        {"SelfError", 32511},        {"NotReturnOrNew", 32512}, {"MaxLink", 32513},        {"MaxBeLink", 32514},   {"AlreadyCreate", 32515},
        {"NoLinkTarget", 32516},     {"TargetMaxLink", 32517},  {"TargetMaxBeLink", 32518}};
    std::vector<ResultText> texts;
    for (const MemberInfo& code : results.Members) {
        // The match is by name, and the number comes from the enum at hand: if a reply has CD as
        // 9, the pair is 9 and 32510. A name that the table lacks gets no entry.
        const auto found = std::ranges::find(kTexts, code.Name, &std::pair<std::string_view, uint32_t>::first);
        if (found != std::end(kTexts)) texts.push_back({code.Value, found->second, As::Toast});
    }
    return texts;
}

}  // namespace game
