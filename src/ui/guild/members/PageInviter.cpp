/*
 * Two tabs share one list: players found by a search, and guild records of type Inviter whose
 * invitation can be taken back. Search replies from the refresh button, from the first press on
 * the search tab and from the search window all reach SearchRecv, which keeps the reply and
 * selects ToInvite. FillRow binds each cell to its account, so a press goes through Send and comes
 * back to InviteRecvToUpdate, which marks the kept search results and then redraws.
 */
#include "ui/guild/members/PageInviter.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/input/Keys.h"
#include "ui/guild/members/GuildSearchPlayerWnd.h"
#include "ui/guild/members/MemberLists.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/players/GuildPlayerObj.h"

namespace game {

COMPONENT_FIELDS(GuildMemberInviteObj, _player, _inviteBtn, _calcelBtn)
COMPONENT_FIELDS(PageInviter, _scroller, _cellTemplate, _noDataTip, _tabBtns, _refreshBtn, _searchPlayerBtn)

using enum PageInviter::PageInviterTabType;

void GuildMemberInviteObj::OnCreated() {
    _inviteBtn->Click.Add({this, [this] { Invite(true); }});
    _calcelBtn->Click.Add({this, [this] { Invite(false); }});
}

void GuildMemberInviteObj::SetData(const GuildPlayer& player, bool canInvite) {
    _player->SetData(player);
    _inviteBtn->Show(canInvite);
    _calcelBtn->Show(!canInvite);
}

void PageInviter::Init() {
    _showDatas.WhenEmpty = _noDataTip;
    _showDatas.Init(_scroller, _cellTemplate, {this, &PageInviter::FillRow});
    _tabs.Bind(_tabBtns, {{ToInvite}, {Inviting}});
    // Selected before OnShow is set, so this first choice does not run UpdatePage.
    _tabs.Select(Inviting);
    _tabs.OnAsk = {this, &PageInviter::TabBtnClick};
    _tabs.OnShow = {this, [this](PageInviterTabType) { UpdatePage(); }};
    _refreshBtn->Click.Add({this, &PageInviter::Refresh});
    _searchPlayerBtn->Click.Add({this, [this] { GuildSearchPlayerWnd::Create({this, &PageInviter::SearchRecv}); }});
}

void PageInviter::OnLeft() {
    _tabs.Select(Inviting);
}

void PageInviter::UpdatePage() {
    const bool isSearch = _tabs.Selected() == ToInvite;
    _refreshBtn->Show(isSearch);
    _searchPlayerBtn->Show(isSearch);
    if (!isSearch) return _showDatas.Show(MembersByLogin(GuildMemberType::Inviter));
    Array<Guid> found;
    if (_searchData) {
        for (const Ref<SearchPlayerForGuildData>& player : _searchData->Datas) found.Add(player->Id);
    }
    _showDatas.Show(found);
}

void PageInviter::Renew() {
    // Invited accounts come and go, so this list is built again. The search tab keeps the same
    // accounts, and there it is enough to refresh the rows.
    if (_tabs.Selected() == Inviting) return _showDatas.Update(MembersByLogin(GuildMemberType::Inviter));
    _showDatas.Refresh();
}

void PageInviter::MarkInvited() {
    if (!_searchData) return;
    // FillRow chooses the button by this field, so it has to be brought up to date before the rows
    // are drawn again.
    for (const Ref<SearchPlayerForGuildData>& player : _searchData->Datas)
        player->SelfGuildMember = Service<GuildManager>().GetMember(player->Id);
}

Ref<SearchPlayerForGuildData> PageInviter::Found(const Guid& accountId) const {
    if (!_searchData) return nullptr;
    auto found = std::ranges::find_if(_searchData->Datas, [&](const auto& player) { return player->Id == accountId; });
    return found == _searchData->Datas.end() ? nullptr : *found;
}

void PageInviter::FillRow(const Guid& accountId, GuildMemberInviteObj& cell) {
    const Ref<SearchPlayerForGuildData> found = _tabs.Selected() == ToInvite ? Found(accountId) : nullptr;
    // On the search tab, a found player without a guild record gets the invite button, and one
    // with a record gets the cancel button. On the other tab `found` is null, so the data come
    // from the guild record and only cancelling is offered.
    cell.SetData(found ? GuildPlayer::Of(found) : GuildPlayer::OfMember(accountId), found && !found->SelfGuildMember);
    cell.Invite = {this, [this, accountId](bool invites) { Send(accountId, invites); }};
}

void PageInviter::TabBtnClick(PageInviterTabType tab) {
    // The first visit asks for players and leaves the tab as it is. SearchRecv selects it when the
    // reply is good, so after an error the old tab stays.
    if (tab == ToInvite && !_searchData) return Refresh();
    _tabs.Select(tab);
}

void PageInviter::Refresh() {
    Ask(this, New<C2M_SearchPlayerForGuild>(), &PageInviter::SearchRecv, _busy);
}

void PageInviter::SearchRecv(Ref<M2C_SearchPlayerForGuild> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    // Stored before the tab is selected, because UpdatePage reads it to fill the list.
    _searchData = reply;
    _tabs.Select(ToInvite);
}

void PageInviter::Send(const Guid& accountId, bool invites) {
    if (invites) return Ask(this, New<C2M_InviteGuild>({.AccountId = accountId}), &PageInviter::InviteRecvToUpdate<M2C_InviteGuild>, _busy);
    Ask(this, New<C2M_InviteCancelGuild>({.AccountId = accountId}), &PageInviter::InviteRecvToUpdate<M2C_InviteCancelGuild>, _busy);
}

template <class Reply>
void PageInviter::InviteRecvToUpdate(Ref<Reply> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    MarkInvited();
    Renew();
    EndPressRun(_scroller->Object());  // the opposite button is there now
}

}  // namespace game
