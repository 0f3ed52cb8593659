/*
 * Switches the guild's settings between a view and an edit form. ResetShow fills both from the
 * guild's present data and then shows one of them, so cancelling drops the player's changes simply
 * by filling the form again. Confirming hands the changes to a second window, whose callback leads
 * back to the view.
 */
#include "ui/guild/members/GuildInfoSet.h"

#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/members/GuildSetUpSureWnd.h"
#include "ui/guild/members/MemberActions.h"
#include "ui/guild/options/GuildOptionSet.h"
#include "ui/guild/players/GuildPlayer.h"

namespace game {

COMPONENT_FIELDS(GuildInfoSet, _memberNum, _infoText, _infoInput, _shownOptions, _editedOptions, _editSetBtn, _ceditSureBtn, _editCancelBtn,
                 _showObjs, _editModeShowObjs)

static constexpr uint32_t kNoAnnouncement = 14026, kMembers = 14041;

Text GuildInfoSet::MembersText() {
    return FormatString(kMembers, Service<GuildManager>().MamberAmount(), GuildManager::GuildMemberMax());
}

void GuildInfoSet::OnCreated() {
    _infoInput->limit = GuildManager::MaxAnnounceLength();
    _editSetBtn->Click.Add({this, [this] { ResetShow(/*editMode=*/true); }});
    _editCancelBtn->Click.Add({this, [this] { ResetShow(); }});
    _ceditSureBtn->Click.Add({this, &GuildInfoSet::EditSureClick});
}

void GuildInfoSet::ShowMemberCount() {
    _memberNum->text = MembersText();
}

void GuildInfoSet::Renew() {
    const Ref<GuildMemberClient> self = OwnMember();
    // While the edit goes on, only the member count is updated, because ResetShow would overwrite
    // what the player has typed. If the player's record is gone or the rank no longer allows
    // editing, the edit ends and its changes are lost.
    const bool goesOn = _isEditing && self && CanEditGuild(self->MemberType);
    if (goesOn) return ShowMemberCount();
    ResetShow();
}

void GuildInfoSet::ResetShow(bool editMode) {
    const Ref<GuildClient> guild = Service<GuildManager>().Guild();
    // Without a guild everything stays as it was, the editing mode included.
    if (!guild) return;
    const Ref<GuildMemberClient> self = OwnMember();
    _isEditing = editMode;
    ShowMemberCount();
    // The placeholder goes only into the label. The input gets the real, empty announcement, so
    // the placeholder cannot be saved as if the player had written it.
    _infoText->text = guild->Announce.IsEmpty() ? GetString(kNoAnnouncement) : guild->Announce;
    _infoInput->SetSilently(guild->Announce);
    _shownOptions->SetData(GuildOptions::Of(*guild));
    _editedOptions->SetData(GuildOptions::Of(*guild));
    for (const Handle<SceneObject>& shown : _showObjs) shown->Show(!editMode);
    for (const Handle<SceneObject>& edited : _editModeShowObjs) edited->Show(editMode);
    _editSetBtn->Show(!editMode && self && CanEditGuild(self->MemberType));
}

void GuildInfoSet::EditSureClick() {
    GuildSetUpSureWnd::Create(_editedOptions->Chosen(), _infoInput->Text(), {this, [this] { ResetShow(); }});
}

}  // namespace game
