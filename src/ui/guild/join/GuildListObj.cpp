#include "ui/guild/join/GuildListObj.h"

#include "core/Widgets.h"
#include "protocol/records/Guilds.h"
#include "ui/guild/join/GuildFacts.h"

namespace game {

COMPONENT_FIELDS(GuildListObj, _facts, _joinText, _infoBtn, _joinBtn, _joinCancelBtn, _inviteApplyBtn, _inviteRejectBtn)

void GuildListObj::OnCreated() {
    using enum ActionType;
    const std::pair<Handle<Button>, ActionType> buttons[] {
        {_infoBtn, Info}, {_joinBtn, Join}, {_joinCancelBtn, JoinCancel}, {_inviteApplyBtn, InviteApply}, {_inviteRejectBtn, InviteReject}};
    for (const auto& [button, action] : buttons) button->Click.Add({this, [this, action] { CallBack(action); }});
}

void GuildListObj::SetData(const SearchGuildData& row) {
    _facts->SetData(*row.Guild);
    auto is = [&](GuildMemberType type) { return row.SelfMember && row.SelfMember->MemberType == type; };
    _joinBtn->Show(!row.SelfMember);
    _joinText->text = GuildFacts::JoinText(*row.Guild);
    _joinCancelBtn->Show(is(GuildMemberType::Joiner));
    _inviteApplyBtn->Show(is(GuildMemberType::Inviter));
    _inviteRejectBtn->Show(is(GuildMemberType::Inviter));
}

}  // namespace game
