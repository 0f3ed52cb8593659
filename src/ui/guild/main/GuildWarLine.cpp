/*
 * Picks one of four texts about the player's war attempts by the first case that applies: no open
 * war, all attempts used, some left, or none earned.
 */
#include "ui/guild/main/GuildWarLine.h"

#include "core/Tables.h"
#include "rules/guilds/GuildProcess.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/GuildWarPoints.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/guild/war/WarFacts.h"

namespace game {

static constexpr uint32_t kUsedUp = 20049, kAttemptsLeft = 20050, kNoneEarned = 20051, kNoWar = 20052;

Text GuildWarLine(DateTime utcNow) {
    if (!IsGuildWarOpen(utcNow)) return GetString(kNoWar);
    const Ref<GuildMemberClient> self = OwnMember();
    const GuildWarToday today = GuildManager::GetNowTodayWar(utcNow, self, ResetTime());
    // Must come before the count of attempts left, or a player who has used them all could be told
    // that none were earned.
    if (today.Times >= GuildManager::GuildWarTimesMax()) {
        // The reset is counted from the player's last war update, or from now if there is no
        // member record. With 5 hours and 7 minutes to go, the text gets 05:07.
        const DateTime next = NextReset(Period::Daily, self ? self->TodayWarUpdateTime : utcNow, ResetTime());
        return FormatString(kUsedUp, (next - utcNow).ToText("hh\\:mm"));
    }
    const int32_t left = WarFacts::AttemptsLeft(today);
    return left > 0 ? FormatString(kAttemptsLeft, left) : GetString(kNoneEarned);
}

}  // namespace game
