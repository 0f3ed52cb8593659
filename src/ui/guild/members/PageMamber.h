#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/guild/members/GuildMemberObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// The guild's members, with what the player can do to each.
class PageMamber final : public TabPage {
    COMPONENT(PageMamber)

public:
    /// Runs when the player has left or disbanded the guild.
    Action<Ref<GuildLoadData>> LeaveGuild;
    /// Runs when a member was removed.
    Action<> Changed;
    /// Runs when a member's rank was changed, which may change the player's own.
    Action<> RanksChanged;
    void UpdatePage() override;
    /// Shows the members anew and keeps the scroll position.
    void Renew();

protected:
    void Init() override;

private:
    Handle<ScrollList> _scroller;
    Handle<GuildMemberObj> _cellTemplate;
    Handle<Label> _pickCount;
    ListView<Guid, GuildMemberObj> _showDatas;
    Busy _busy;

    void UpdatePickAmount();
    void GuildMemberActionBack(MemberAction action, const Guid& memberAid);
    void Send(MemberAction action, const Guid& memberAid);
    void PrickRecv(Ref<M2C_PrickGuildMember> reply);
    void KickRecv(Ref<M2C_KickGuild> reply);
    template <class Reply>
    void RankRecv(Ref<Reply> reply);
    template <class Reply>
    void LeaveRecv(Ref<Reply> reply);
};

}  // namespace game
