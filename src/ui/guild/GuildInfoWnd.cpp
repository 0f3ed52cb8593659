#include "ui/guild/GuildInfoWnd.h"

#include "core/Widgets.h"
#include "protocol/records/Guilds.h"
#include "ui/guild/join/GuildFacts.h"

namespace game {

COMPONENT_FIELDS(GuildInfoWnd, _joinBtn, _joinText, _facts)
const WindowSetup GuildInfoWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildInfoWnd"};

void GuildInfoWnd::Create(Ref<GuildClient> guildClient, bool isInTouch, Action<Guid> callBack) {
    const bool canJoin = callBack && !isInTouch;
    Open<GuildInfoWnd>(callBack, guildClient, canJoin);
}

void GuildInfoWnd::SetData(const Ref<GuildClient>& guildClient, bool canJoin) {
    _facts->SetData(*guildClient);
    _joinBtn->Show(canJoin);
    _joinText->text = GuildFacts::JoinText(*guildClient);
    _joinBtn->Click.Add({this, [this, id = guildClient->Id] { Answer(id); }});
}

}  // namespace game
