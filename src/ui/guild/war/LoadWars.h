#pragma once

#include "core/Ask.h"
#include "protocol/records/GuildWars.h"

namespace game {

struct GuildWarSetting;

/// Asks for the guild's wars, and before them for the guild: what the player has done today stands in the member's record, which only its
/// replies renew. `loaded` gets none where there is no war; without a reply it does not run. `busy` is held until then.
Routine LoadWars(Busy::Hold busy, Action<const Array<Ref<GuildWarClient>>&> loaded, AskOptions options = {});

/// Waits until the war ends, and then lets the open windows ask anew.
Routine RenewAtEnd(Ref<GuildWarClient> war, Row<GuildWarSetting> warXml);

}  // namespace game
