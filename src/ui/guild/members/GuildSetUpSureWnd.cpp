// The guild's settings: the panel, and the question before they are changed.

#include "ui/guild/members/GuildSetUpSureWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "settings/Settings.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/members/GuildInfoSet.h"
#include "ui/guild/members/MemberActions.h"
#include "ui/guild/options/GuildOptionSet.h"
#include "ui/guild/players/GuildPlayer.h"

namespace game {

COMPONENT_FIELDS(GuildInfoSet, _memberNum, _infoText, _infoInput, _shownOptions, _editedOptions, _editSetBtn, _ceditSureBtn, _editCancelBtn,
                 _showObjs, _editModeShowObjs)
COMPONENT_FIELDS(GuildSetUpSureWnd, _options, _memberNum, _infoText, _sureBtn)
const WindowSetup GuildSetUpSureWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSetUpSureWnd"};

static constexpr uint32_t kNoAnnouncement = 14026, kMembers = 14041;
using Edit = M2C_EditGuild::ResultType;

static Text MembersText() {
    return FormatString(kMembers, Service<GuildManager>().MamberAmount(), GuildManager::GuildMemberMax());
}

void GuildInfoSet::OnCreated() {
    _infoInput->limit = GuildManager::MaxAnnounceLength();
    _editSetBtn->Click.Add({this, [this] { ResetShow(true); }});
    _editCancelBtn->Click.Add({this, [this] { ResetShow(false); }});
    _ceditSureBtn->Click.Add({this, &GuildInfoSet::EditSureClick});
}

void GuildInfoSet::ShowMemberCount() {
    _memberNum->text = MembersText();
}

void GuildInfoSet::ResetShow(bool editMode) {
    const Ref<GuildClient> guild = Service<GuildManager>().Guild();
    if (!guild) return;
    const Ref<GuildMemberClient> self = OwnMember();
    ShowMemberCount();
    _infoText->text = guild->Announce.IsEmpty() ? GetString(kNoAnnouncement) : guild->Announce;
    _infoInput->SetSilently(guild->Announce);
    _shownOptions->SetData(GuildOptions::Of(*guild));
    _editedOptions->SetData(GuildOptions::Of(*guild));
    for (const Handle<SceneObject>& shown : _showObjs) shown->Show(!editMode);
    for (const Handle<SceneObject>& edited : _editModeShowObjs) edited->Show(editMode);
    _editSetBtn->Show(!editMode && self && CanEditGuild(self->MemberType));
}

void GuildInfoSet::EditSureClick() {
    GuildSetUpSureWnd::Create(_editedOptions->Chosen(), _infoInput->Text(), {this, [this] { ResetShow(false); }});
}

void GuildSetUpSureWnd::Create(const GuildOptions& options, const Text& info, Action<> callBack) {
    Open<GuildSetUpSureWnd>(callBack, options, info);
}

void GuildSetUpSureWnd::SetData(const GuildOptions& options, const Text& info) {
    _info = info;
    _options->SetData(options);
    _memberNum->text = MembersText();
    _infoText->text = info;
    _sureBtn->Click.Add({this, &GuildSetUpSureWnd::SureBtnClick});
}

void GuildSetUpSureWnd::SureBtnClick() {
    auto refuse = [](Edit result) { GuildManager::CheckShowError(New<M2C_EditGuild>({.Result = result})); };
    const int32_t longest = GuildManager::MaxAnnounceLength();
    if (longest > 0 && std::cmp_greater(CountCharacters(_info), longest)) return refuse(Edit::AnnounceMaxLength);
    if (!Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildAnnounce, _info)) return refuse(Edit::AnnounceInvalid);
    const GuildOptions& options = _options->Chosen();
    Ask(this,
        New<C2M_EditGuild>({.LevelLimitStepType = options.LevelLimitStepType,
                            .JoinConditionType = options.JoinConditionType,
                            .AtmosphereType = options.AtmosphereType,
                            .Announce = _info}),
        &GuildSetUpSureWnd::EditGuildRecv, _busy);
}

void GuildSetUpSureWnd::EditGuildRecv(Ref<M2C_EditGuild> reply) {
    if (!GuildManager::CheckShowError(reply)) Answer();
}

}  // namespace game
