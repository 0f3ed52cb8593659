#include "ui/guild/join/GuildName.h"

#include "core/Tables.h"
#include "settings/Settings.h"
#include "state/managers/GuildManager.h"

namespace game {

bool GuildName::IsTooLong(const Text& name) {
    return std::cmp_greater(CountCharacters(name), GuildManager::MaxNameLength());
}

bool GuildName::IsAllowed(const Text& name) {
    return !name.IsEmpty() && Settings::CheckTextOK(Tables(), Settings::CheckTextType::GuildName, name);
}

void GuildName::ShowRefusal(Result result) {
    GuildManager::CheckShowError(New<M2C_CreateGuild>({.Result = result}));
}

}  // namespace game
