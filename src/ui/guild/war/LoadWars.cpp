#include "ui/guild/war/LoadWars.h"

#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "state/managers/GuildManager.h"

namespace game {

Routine LoadWars(Busy::Hold busy, Action<const Array<Ref<GuildWarClient>>&> loaded, AskOptions options) {
    const Ref<M2C_OpenWndLoadGuild> guild = co_await Ask(New<C2M_OpenWndLoadGuild>(), options);
    if (!guild || GuildManager::CheckShowError(guild)) co_return;
    const Ref<M2C_LoadGuildWar> reply = co_await Ask(New<C2M_LoadGuildWar>(), options);
    busy.reset();
    if (reply) loaded(reply->Data ? reply->Data->Wars : Empty);
}

}  // namespace game
