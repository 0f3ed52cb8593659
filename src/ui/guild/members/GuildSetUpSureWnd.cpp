/*
 * Shows the chosen options, the member count and the announcement for a last look, then sends them
 * to the server. Create gives the options and the text to the window, and SetData keeps the text
 * for the later press. SureBtnClick checks the text locally before it asks, and the opener's
 * callback runs only once EditGuildRecv gets a reply without an error.
 */
#include "ui/guild/members/GuildSetUpSureWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "settings/Settings.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/members/GuildInfoSet.h"
#include "ui/guild/options/GuildOptionSet.h"

namespace game {

COMPONENT_FIELDS(GuildSetUpSureWnd, _options, _memberNum, _infoText, _sureBtn)
const WindowSetup GuildSetUpSureWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSetUpSureWnd"};

using Edit = M2C_EditGuild::ResultType;

void GuildSetUpSureWnd::Create(const GuildOptions& options, const Text& info, Action<> callBack) {
    Open<GuildSetUpSureWnd>(callBack, options, info);
}

void GuildSetUpSureWnd::SetData(const GuildOptions& options, const Text& info) {
    _info = info;
    _options->SetData(options);
    _memberNum->text = GuildInfoSet::MembersText();
    _infoText->text = info;
    _sureBtn->Click.Add({this, &GuildSetUpSureWnd::SureBtnClick});
}

void GuildSetUpSureWnd::SureBtnClick() {
    // Wraps a local refusal in the same reply type the server uses, so one error path shows both.
    auto refuse = [](Edit result) { GuildManager::CheckShowError(New<M2C_EditGuild>({.Result = result})); };
    const int32_t longest = GuildManager::MaxAnnounceLength();
    // A limit of 0 or less turns this check off. With a limit of 100, 100 characters pass and 101
    // are refused. std::cmp_greater compares correctly even if the two counts differ in
    // signedness.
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
