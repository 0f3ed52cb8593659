/*
 * Fills the list cells for found players, waiting requests and confirmed links. SetData stores the
 * record and the callbacks in the cell, and the click handlers from OnCreated read those fields
 * only when a click comes. A cell can thus take new data without new handlers. Player cards are
 * all built by CardOf, which CallerCard reaches by way of a temporary player record.
 */
#include "ui/passes/call/NewReturnCallLinkRows.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/Widgets.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/quests/QuestRows.h"
#include "settings/Settings.h"
#include "ui/shared/ranking/PlayerRow.h"

namespace game {

COMPONENT_FIELDS(NewReturnCallLinkCreateList, _player, _requestBtn, _alreadyCreateObj, _alreadyLinkObj)
COMPONENT_FIELDS(NewReturnCallLinkConfirmList, _player, _confirmBtn, _rejectBtn)
COMPONENT_FIELDS(NewReturnCallLinkList, _nameText, _lvText, _questText, _callPointText, _helpBtn, _helpedObj)

namespace {

/// The card of a player who was found, or who has made a link.
template <class Record>
RankedPlayer CardOf(const Record& record) {
    // Both record types fit, because they offer Power and GuildName under the same names. Facts is
    // assigned as a whole, so it replaces whatever Of put there.
    RankedPlayer card = RankedPlayer::Of(record);
    card.Facts = {{GetString(TextId("Team.Power")), Format("{0}", record.Power)}, RankedPlayer::GuildFact(record.GuildName)};
    return card;
}

/// The card of the player to whom a link leads.
RankedPlayer CallerCard(const NewReturnCallLinkClient& link) {
    // A link describes two players: the plain fields its maker, the fields with the Link prefix
    // its target. Passing the link itself to CardOf would show the maker.
    return CardOf(NewReturnCallPlayerInfo({.AccountId = link.LinkAccountId,
                                           .Name = link.LinkName,
                                           .Lv = link.LinkLv,
                                           .MainHeroBookId = link.LinkMainHeroBookId,
                                           .MainStickersId = link.LinkMainStickersId,
                                           .DesignationId = link.LinkDesignationId,
                                           .Power = link.LinkPower,
                                           .GuildName = link.LinkGuildName}));
}

/// The number of quests for new players, whoever has made the link.
int64_t CountQuests(uint32_t eventId) {
    return std::ranges::count(Tables().QuestSettingGroup.GetActivityRewardQuests(eventId), QuestPlaceType::NewReturnCall_New,
                              [](Row<QuestSetting> quest) { return quest->PlaceType; });
}

}  // namespace

void NewReturnCallLinkCreateList::OnCreated() {
    _requestBtn->Click.Add({this, [this] { _request(_info); }});
}

void NewReturnCallLinkCreateList::SetData(const Ref<NewReturnCallPlayerInfo>& player, Action<Ref<NewReturnCallPlayerInfo>> request) {
    _info = player;
    _request = std::move(request);
    _player->SetData(CardOf(*player));
    // AlreadyLink takes precedence between the notes: with both flags set, only the linked note
    // shows; with AlreadyCreate alone, only the requested note.
    _requestBtn->Show(!player->AlreadyCreate);
    _alreadyCreateObj->Show(player->AlreadyCreate && !player->AlreadyLink);
    _alreadyLinkObj->Show(player->AlreadyLink);
}

void NewReturnCallLinkCreateList::SetData(const Ref<NewReturnCallLinkClient>& link) {
    _player->SetData(CallerCard(*link));
    // This overload sets neither _info nor _request, so the button that uses them has to stay
    // hidden.
    _requestBtn->Hide();
    _alreadyCreateObj->Hide();
    _alreadyLinkObj->Show();
}

void NewReturnCallLinkConfirmList::OnCreated() {
    _confirmBtn->Click.Add({this, [this] { _confirm(_link); }});
    _rejectBtn->Click.Add({this, [this] { _reject(_link); }});
}

void NewReturnCallLinkConfirmList::SetData(const Ref<NewReturnCallLinkClient>& link, LinkAction confirm, LinkAction reject) {
    _link = link;
    _confirm = std::move(confirm);
    _reject = std::move(reject);
    // The one who asks is the link's maker, so the link goes to CardOf directly.
    _player->SetData(CardOf(*link));
}

void NewReturnCallLinkList::OnCreated() {
    _helpBtn->Click.Add({this, [this] { _help(_link); }});
}

void NewReturnCallLinkList::SetData(const ActivityRewardNewReturnCallSetting& callXml, const Ref<NewReturnCallLinkClient>& link,
                                    Action<Ref<NewReturnCallLinkClient>> help) {
    _link = link;
    _help = std::move(help);
    _nameText->text = link->Name;
    _lvText->text = Format("{0}", link->Lv);
    // With 3 finished quests and 10 rows for new players, this reads "3/10".
    _questText->text = Format("{0}/{1}", link->QuestFinishCount, CountQuests(callXml.Id));
    _callPointText->text = Format("{0}", link->ShareCallPoint);
    // The server's time decides, not the device's clock. The test runs only when the cell is
    // filled, so the button changes with the next SetData.
    const bool canHelp = HasReset(Period::Daily, link->HelpTime, GData::ServerTime(), ResetTime());
    _helpBtn->Show(canHelp);
    _helpedObj->Show(!canHelp);
}

}  // namespace game
