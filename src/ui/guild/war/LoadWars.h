#pragma once

#include "core/Ask.h"
#include "protocol/records/GuildWars.h"

namespace game {

struct GuildWarSetting;

/// Loads the guild and then its wars. The guild comes first since only its replies tell what the player has done in the war today. Without
/// a war, `loaded` gets an empty list. If a request fails, it does not run. `busy` is held until the last reply.
Routine LoadWars(Busy::Hold busy, Action<const Array<Ref<GuildWarClient>>&> loaded, AskOptions options = {});

/// Waits until the war ends, and then has the open windows load it again. Ends at once if the war is over.
Routine RenewAtEnd(Ref<GuildWarClient> war, Row<GuildWarSetting> warXml);

}  // namespace game
