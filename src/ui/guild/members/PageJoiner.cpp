/*
 * Lists the guild records of type Joiner and sends the player's decision on each. The fill
 * function binds a cell to its account, a press goes through Send, and AnswerRecv handles the
 * reply to either request. On success it builds the list anew before it runs Changed.
 */
#include "ui/guild/members/PageJoiner.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "ui/guild/members/MemberLists.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/players/GuildPlayerObj.h"

namespace game {

COMPONENT_FIELDS(GuildMemberApplyObj, _player, _applyBtn, _rejectBtn)
COMPONENT_FIELDS(PageJoiner, _scroller, _cellTemplate, _noDataTip)

void GuildMemberApplyObj::OnCreated() {
    // Answer is read at the time of the press, so each fill of the cell can replace it without
    // connecting the buttons again.
    _applyBtn->Click.Add({this, [this] { Answer(true); }});
    _rejectBtn->Click.Add({this, [this] { Answer(false); }});
}

void GuildMemberApplyObj::SetData(const Guid& memberAid) {
    _player->SetData(GuildPlayer::OfMember(memberAid));
}

void PageJoiner::Init() {
    auto fill = [this](const Guid& memberAid, GuildMemberApplyObj& cell) {
        cell.SetData(memberAid);
        // The account is copied into the callback, which runs after the reference passed to `fill`
        // may have ended.
        cell.Answer = {this, [this, memberAid](bool takes) { Send(memberAid, takes); }};
    };
    _showDatas.WhenEmpty = _noDataTip;
    _showDatas.Init(_scroller, _cellTemplate, {this, fill});
}

void PageJoiner::Send(const Guid& memberAid, bool takes) {
    if (takes) return Ask(this, New<C2M_JoinApplyGuild>({.AccountId = memberAid}), &PageJoiner::AnswerRecv<M2C_JoinApplyGuild>, _busy);
    Ask(this, New<C2M_JoinRejectGuild>({.AccountId = memberAid}), &PageJoiner::AnswerRecv<M2C_JoinRejectGuild>, _busy);
}

void PageJoiner::UpdatePage() {
    _showDatas.Show(MembersByLogin(GuildMemberType::Joiner));
}

void PageJoiner::Renew() {
    _showDatas.Update(MembersByLogin(GuildMemberType::Joiner));
}

bool PageJoiner::HaveTip() const {
    return Service<GuildManager>().ApplyMemberAmount() > 0;
}

template <class Reply>
void PageJoiner::AnswerRecv(Ref<Reply> reply) {
    if (GuildManager::CheckShowError(reply)) return;
    // The list comes from the guild's records and not from the reply, so a player leaves it once
    // their record is no longer of type Joiner.
    UpdatePage();
    Changed();
}

}  // namespace game
