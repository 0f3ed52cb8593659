#pragma once

#include "core/Ask.h"
#include "protocol/records/GuildWars.h"

namespace game {

struct GuildWarSetting;

/// Loads the guild and then its wars, since only the guild's replies tell what the player has done today. `loaded` gets an empty list
/// without a war, and does not run if a request fails. `busy` is held until the last reply.
Routine LoadWars(Busy::Hold busy, Action<const Array<Ref<GuildWarClient>>&> loaded, AskOptions options = {});

/// Waits until the war ends, and then has the open windows load it again.
Routine RenewAtEnd(Ref<GuildWarClient> war, Row<GuildWarSetting> warXml);

}  // namespace game
