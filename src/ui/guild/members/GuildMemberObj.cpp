/*
 * Fills one row of the member list and turns its buttons into the callbacks Prick and Act, which
 * the owner of the row must set. SetData keeps the member's id, and Row looks up the ranks from it
 * each time, so the panel of actions goes by the ranks at the moment it is opened. ShowSetMode
 * switches between that panel and the normal row. Whether the member can be poked is worked out in
 * SetData and holds until its next call.
 */
#include "ui/guild/members/GuildMemberObj.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/players/GuildPlayerObj.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(GuildMemberObj, _player, _signs, _prickBtn, _settingBtn, _sureBtn, _pickMask, _setBtns, _nonSetObjs, _disbandBtn,
                 _leaveBtn, _kickBtn, _setViceLeaderBtn, _setNonViceLeaderBtn, _setLeaderBtn, _setViceLeaderText)

static constexpr uint32_t kAppointVice = 14463, kNoPokesLeft = 14973, kPokedAlready = 14974;

// The position in this list is cast to a MemberAction, both for clicks and for visibility.
// Position 2 is the kick button, for instance, so changing the order here or in the enum alone
// would make buttons run the wrong action.
std::array<Handle<Button>, 6> GuildMemberObj::ActionButtons() const {
    return {_disbandBtn, _leaveBtn, _kickBtn, _setViceLeaderBtn, _setNonViceLeaderBtn, _setLeaderBtn};
}

void GuildMemberObj::OnCreated() {
    _prickBtn->Click.Add({this, &GuildMemberObj::PrickBtnClick});
    _settingBtn->Click.Add({this, [this] { ShowSetMode(true); }});
    _sureBtn->Click.Add({this, [this] { ShowSetMode(false); }});
    for (int i = 0; const Handle<Button>& button : ActionButtons()) {
        const auto action = static_cast<MemberAction>(i);
        // The action is captured by value, because the loop's variables are gone by the time of a
        // click.
        button->Click.Add({this, [this, action] { Act(action); }});
        ++i;
    }
}

MemberRow GuildMemberObj::Row() const {
    // A member who is not found counts as a plain Member, the lowest assumption about what they
    // may do.
    auto rankOf = [](const Ref<GuildMemberClient>& member) { return member ? member->MemberType : GuildMemberType::Member; };
    const auto& guild = Service<GuildManager>();
    return {.Own = rankOf(OwnMember()),
            .Row = rankOf(guild.GetMember(_memberAid)),
            .IsSelf = _memberAid == Service<Character>().AccountId(),
            .MemberCount = guild.MamberAmount()};
}

void GuildMemberObj::SetData(const Guid& memberAid) {
    _memberAid = memberAid;
    const auto& guild = Service<GuildManager>();
    const DateTime now = GData::ServerTime();
    const bool isSelf = Row().IsSelf;
    _player->SetData(GuildPlayer::OfMember(memberAid));
    // The flag serves as an index: 0 picks the first sign for a member who has checked in, 1 the
    // second for one who has not.
    ShowOnly(_signs, !guild.IsCheckIn(guild.GetMember(memberAid), now, ResetTime()));
    _canPrick = GuildManager::CheckCanPickMembers(now, OwnMember(), memberAid);
    _prickBtn->Show(!isSelf);
    // The mask marks a poke that is not possible now. The button stays shown with it, so that a
    // click can tell the reason.
    _pickMask->Show(!isSelf && !_canPrick);
    // Closes the panel, which may still be open for the member this row showed before.
    ShowSetMode(false);
}

void GuildMemberObj::ShowSetMode(bool shown) {
    const MemberRow row = Row();
    _setBtns->Show(shown);
    for (const Handle<SceneObject>& other : _nonSetObjs) other->Show(!shown);
    // A player who can do nothing to this member gets no way into the panel.
    _settingBtn->Show(!shown && CanDoAnything(row));
    if (!shown) return;
    for (int i = 0; const Handle<Button>& button : ActionButtons()) {
        button->Show(CanDo(static_cast<MemberAction>(i), row));
        ++i;
    }
    _setViceLeaderText->text = FormatString(kAppointVice, Service<GuildManager>().ViceLeaderAmount(), GuildManager::GuildViceLeaderMax());
}

void GuildMemberObj::PrickBtnClick() {
    if (_canPrick) return Prick();
    const Array<Guid> poked = GuildManager::GetNowPickMembers(GData::ServerTime(), OwnMember());
    // Pokes left over mean that this member was the obstacle. With a limit of 3, two pokes give
    // the text for one already poked, and three give the text for none left. The comparison is
    // right even if the two counts differ in signedness.
    AlertWnd::Create(std::cmp_less(poked.Count(), GuildManager::PickAmountOneDay()) ? kPokedAlready : kNoPokesLeft);
}

}  // namespace game
