#pragma once

#include "core/Busy.h"
#include "protocol/Guilds.h"
#include "ui/guild/members/GuildMemberObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// The guild's members, and what one can do to them.
class PageMamber final : public TabPage {
    COMPONENT(PageMamber)

public:
    /// The player has left the guild, or disbanded it.
    Action<Ref<GuildLoadData>> LeaveGuild;
    /// Somebody was sent away.
    Action<> Changed;
    /// Somebody has another rank, perhaps the player too.
    Action<> RanksChanged;
    void UpdatePage() override;
    /// At the same place.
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
