#pragma once

#include "protocol/records/Guilds.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class GuildInfoSet;
class PageInviter;
class PageJoiner;
class PageMamber;

/// The guild's people and its settings. Only who can admit others sees more than the list of members.
class GuildMemberPage final : public Component {
    COMPONENT(GuildMemberPage)

public:
    enum class MemberTabBtnType : int32_t { Member, Join, Invite };

    /// The player has left the guild, or disbanded it.
    Action<Ref<GuildLoadData>> LeaveGuild;
    void SetShow();
    /// What has changed since, on the tab that is open.
    void Renew();
    /// A reply has told of all members and invitations.
    void MembersCame();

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
