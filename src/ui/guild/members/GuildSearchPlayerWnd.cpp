/*
 * Sends a typed invite code to the server as a search and hands the reply to whoever opened the
 * window. A reply for which CheckShowError returns true gives no answer.
 */
#include "ui/guild/members/GuildSearchPlayerWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/TextInput.h"
#include "protocol/Guilds.h"
#include "state/managers/GuildManager.h"
#include "ui/widgets/selectors/NarrowDigits.h"

namespace game {

COMPONENT_FIELDS(GuildSearchPlayerWnd, _inviteCodeInput, _sureBtn)
const WindowSetup GuildSearchPlayerWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildSearchPlayerWnd"};

void GuildSearchPlayerWnd::Create(Action<Ref<M2C_SearchPlayerForGuild>> callBack) {
    Open<GuildSearchPlayerWnd>(callBack);
}

void GuildSearchPlayerWnd::OnCreated() {
    _sureBtn->Click.Add({this, &GuildSearchPlayerWnd::SureBtnClick});
}

void GuildSearchPlayerWnd::SureBtnClick() {
    // The code is converted before the test for emptiness, so the test and the request see the
    // same text.
    const Text code = NarrowDigits(_inviteCodeInput->Text());
    // An empty code is ignored without a message, and the window stays ready for another try.
    if (!code.IsEmpty()) Ask(this, New<C2M_SearchPlayerForGuild>({.SearchInviteId = code}), &GuildSearchPlayerWnd::SearchRecv, _busy);
}

void GuildSearchPlayerWnd::SearchRecv(Ref<M2C_SearchPlayerForGuild> reply) {
    if (!GuildManager::CheckShowError(reply)) Answer(reply);
}

}  // namespace game
