#include "ui/guild/war/LoadWars.h"

#include "core/MissedNews.h"
#include "core/Window.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/war/WarFacts.h"

namespace game {

Routine LoadWars(Busy::Hold busy, Action<const Array<Ref<GuildWarClient>>&> loaded, AskOptions options) {
    const Ref<M2C_OpenWndLoadGuild> guild = co_await Ask(New<C2M_OpenWndLoadGuild>(), options);
    if (!guild || GuildManager::CheckShowError(guild)) co_return;
    const Ref<M2C_LoadGuildWar> reply = co_await Ask(New<C2M_LoadGuildWar>(), options);
    busy.reset();
    if (reply) loaded(reply->Data ? reply->Data->Wars : Empty);
}

Routine RenewAtEnd(Ref<GuildWarClient> war, Row<GuildWarSetting> warXml) {
    const DateTime end = WarFacts::EndOf(*war, *warXml);
    // The server may close the war some time after its end. Until then it is not asked again and again.
    if (!WarFacts::IsOpen(war) || end <= GData::ServerTime()) co_return;
    co_await Until {[end] { return GData::ServerTime() > end; }};
    MissedNews::Note();
    Window::Outdate();
}

}  // namespace game
