/*
 * Checks a typed guild name on the client, sends it to the server as a search, and hands the reply
 * to whoever opened the window. A name that fails a check sends nothing, and a reply for which
 * CheckShowError returns true is not passed on.
 */
#include "ui/guild/join/GuildSearchWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/join/GuildName.h"

namespace game {

COMPONENT_FIELDS(GuildSearchWnd, _nameInput, _sureBtn)
const WindowSetup GuildSearchWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSearchWnd"};

void GuildSearchWnd::Create(Action<Ref<M2C_SearchGuild>> callBack) {
    Open<GuildSearchWnd>(callBack);
}

void GuildSearchWnd::OnCreated() {
    _sureBtn->Click.Add({this, &GuildSearchWnd::SureBtnClick});
}

void GuildSearchWnd::SureBtnClick() {
    const Text name = _nameInput->Text();
    if (GuildName::AlertIfEmpty(name)) return;
    // The first failing check picks the refusal, so a name that is both too long and not allowed
    // is reported as too long.
    if (GuildName::IsTooLong(name)) return GuildName::ShowRefusal(GuildName::Result::NameMaxLength);
    if (!GuildName::IsAllowed(name)) return GuildName::ShowRefusal(GuildName::Result::NameInvalid);
    Ask(this, New<C2M_SearchGuild>({.SearchName = name}), &GuildSearchWnd::SearchGuildRecv, _busy);
}

void GuildSearchWnd::SearchGuildRecv(Ref<M2C_SearchGuild> reply) {
    if (!GuildManager::CheckShowError(reply)) Answer(reply);
}

}  // namespace game
