#include "ui/guild/join/GuildName.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "settings/Settings.h"
#include "state/managers/GuildManager.h"

namespace game {

bool GuildName::AlertIfEmpty(const Text& name) {
    if (name.IsEmpty()) AlertWnd::Create({}, GetString(TextId("Guild.NameFirst")));
    return name.IsEmpty();
}

bool GuildName::IsTooLong(const Text& name) {
    return std::cmp_greater(CountCharacters(name), GuildManager::MaxNameLength());
}

bool GuildName::IsAllowed(const Text& name) {
    return Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildName, name);
}

void GuildName::ShowRefusal(Result result) {
    GuildManager::CheckShowError(New<M2C_CreateGuild>({.Result = result}));
}

}  // namespace game
