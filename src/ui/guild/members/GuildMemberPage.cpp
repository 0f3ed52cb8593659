/*
 * Joins the settings panel with tabs for members, applications and invitations, and carries
 * changes between them. The subpages report through callbacks set in OnCreated: a change of ranks
 * works out the allowed tabs again, and other changes refresh the tips and the member count.
 * SetShow starts afresh at the member tab, while Renew updates only the subpages that are visible.
 */
#include "ui/guild/members/GuildMemberPage.h"

#include "ui/guild/members/GuildInfoSet.h"
#include "ui/guild/members/MemberActions.h"
#include "ui/guild/members/PageInviter.h"
#include "ui/guild/members/PageJoiner.h"
#include "ui/guild/members/PageMamber.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/shared/help/HelpWnd.h"

namespace game {

COMPONENT_FIELDS(GuildMemberPage, _guildInfoSet, _tabBar, _memberTabBtns, _pageMamber, _pageJoiner, _pageInviter)

void GuildMemberPage::OnCreated() {
    using enum MemberTabBtnType;
    _tabs.Bind(_memberTabBtns, {{Member, _pageMamber}, {Join, _pageJoiner}, {Invite, _pageInviter}});
    _pageMamber->LeaveGuild = {this, [this](Ref<GuildLoadData> data) { LeaveGuild(data); }};
    _pageMamber->RanksChanged = {this, &GuildMemberPage::ShowWhatOneMayDo};
    const Action<> showCounts {this, [this] {
        _tabs.UpdateTips();
        _guildInfoSet->ShowMemberCount();
    }};
    _pageMamber->Changed = showCounts;
    _pageJoiner->Changed = showCounts;
}

void GuildMemberPage::SetShow() {
    // Ends an edit left open from before, which the panel's Renew in the next call would otherwise
    // keep going.
    _guildInfoSet->ResetShow();
    ShowWhatOneMayDo();
    _tabs.Select(MemberTabBtnType::Member);
    HelpWnd::CreateWithDispersionGuideCheck(WndGroupValueType::GuildWnd_Member, /*noneOpen=*/false);
}

void GuildMemberPage::Renew() {
    ShowWhatOneMayDo();
    if (_pageMamber->IsShown()) _pageMamber->Renew();
    if (_pageJoiner->IsShown()) _pageJoiner->Renew();
    if (_pageInviter->IsShown()) _pageInviter->Renew();
    _tabs.UpdateTips();
}

void GuildMemberPage::MarkInvited() {
    // Passed on even while the invitation tab is hidden, unlike Renew.
    _pageInviter->MarkInvited();
}

void GuildMemberPage::ShowWhatOneMayDo() {
    using enum MemberTabBtnType;
    const Ref<GuildMemberClient> self = OwnMember();
    // A player whose own record is missing is treated as one who cannot admit others.
    const bool canAdmit = self && CanAdmit(self->MemberType);
    _tabs.SetAvailable(Join, canAdmit);
    _tabs.SetAvailable(Invite, canAdmit);
    // Without the other two tabs only the members remain, so there is nothing to switch and the
    // bar is hidden.
    _tabBar->Show(canAdmit);
    _guildInfoSet->Renew();
}

}  // namespace game
