#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

struct GuildPlayer;
class GuildPlayerObj;

/// A player who could be invited, or who was.
class GuildMemberInviteObj final : public ListCell {
    COMPONENT(GuildMemberInviteObj)

public:
    /// True to invite, false to take the invitation back.
    Action<bool> Invite;
    void SetData(const GuildPlayer& player, bool canInvite);

protected:
    void OnCreated() override;

private:
    Handle<GuildPlayerObj> _player;
    Handle<Button> _inviteBtn, _calcelBtn;
};

/// The guild's invitations: players to invite, and those who were invited.
class PageInviter final : public TabPage {
    COMPONENT(PageInviter)

public:
    enum class PageInviterTabType : int32_t { ToInvite, Inviting };

    void UpdatePage() override;
    /// Updates the open list without scrolling.
    void Renew();
    /// Notes which of the players found by the search are invited now.
    void MarkInvited();

protected:
    void Init() override;
    void OnLeft() override;

private:
    Handle<ScrollList> _scroller;
    Handle<GuildMemberInviteObj> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<Button> _refreshBtn, _searchPlayerBtn;
    TabSet<PageInviterTabType> _tabs;
    ListView<Guid, GuildMemberInviteObj> _showDatas;
    Ref<M2C_SearchPlayerForGuild> _searchData;  // null before the first search
    Busy _busy;

    Ref<SearchPlayerForGuildData> Found(const Guid& accountId) const;
    void FillRow(const Guid& accountId, GuildMemberInviteObj& cell);
    void TabBtnClick(PageInviterTabType tab);
    void Refresh();
    void SearchRecv(Ref<M2C_SearchPlayerForGuild> reply);
    void Send(const Guid& accountId, bool invites);
    template <class Reply>
    void InviteRecvToUpdate(Ref<Reply> reply);
};

}  // namespace game
