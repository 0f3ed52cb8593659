#pragma once

#include "protocol/records/Guilds.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class GuildInfoSet;
class PageInviter;
class PageJoiner;
class PageMamber;

/// The guild's settings and members. Players who can admit others also see the applications and the invitations.
class GuildMemberPage final : public Component {
    COMPONENT(GuildMemberPage)

public:
    enum class MemberTabBtnType : int32_t { Member, Join, Invite };

    /// Runs when the player has left or disbanded the guild.
    Action<Ref<GuildLoadData>> LeaveGuild;
    void SetShow();
    /// Updates the settings and the open tab without scrolling.
    void Renew();
    /// Updates the results of the search for players. Call it when a reply has brought all members.
    void MarkInvited();

protected:
    void OnCreated() override;

private:
    Handle<GuildInfoSet> _guildInfoSet;
    Handle<SceneObject> _tabBar;
    Array<Handle<TabButtonObj>> _memberTabBtns;
    Handle<PageMamber> _pageMamber;
    Handle<PageJoiner> _pageJoiner;
    Handle<PageInviter> _pageInviter;
    TabSet<MemberTabBtnType> _tabs;

    void ShowWhatOneMayDo();
};

}  // namespace game
