#pragma once

#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "server/people/Ranking.h"
#include "server/rules/Battle.h"

// The arena. A season lasts a week, in which everybody's score grows with the duels that they fight; the strong begin higher. So all scores
// follow from the time, and only the player's own battles and those against the player's defense are fought and kept.

namespace server {

/// One arena, which the tables call a set, with the player's records there.
class Arena {
    Player& _player;

public:
    /// Refuses with `unknown` when there is no such set.
    Arena(Player& player, uint32_t setId, Refusal unknown);
    /// Refuses in the last hours of a season. Results can still be looked at then, and running battles end.
    void RequireEntry(Refusal closed) const;

    const PVPSetSetting& Set;
    Ref<PVPOpenData> Season;

    int32_t Waves() const { return Set.BattleType == PVPBattleType::_3v3 ? 3 : 1; }
    /// The heroes of the player's team with this number.
    Array<Ref<HeroWave>> OwnWaves(uint32_t team);
    /// The player's record; null until there is a defense team.
    Ref<PVPPlayerData> Record();

    uint32_t ScoreOf(const Guid& who, DateTime until) const;
    /// The ranking in the season that was running just before `until`.
    Ranking Standings(DateTime until);

    /// The heroes in somebody's team whom the set admits.
    Array<Ref<PVPRivalHero>> FightersOf(const Guid& who);
    /// With some heroes hidden, as the rival's tier allows.
    Ref<PVPRivalData> ShowRival(const Guid& id);
    Array<Ref<HeroWave>> WavesOf(const Guid& id);
    void DrawRivals();
    /// Draws the rival for a place, from 0: one who is stronger, one like the player, or a bot. None of the `former` ones comes back.
    void DrawRival(uint32_t place, const Array<Guid>& former = {});

    /// Settles the player's last season and grants its award. Null when that was done before.
    Ref<PVPEndAward> EndLastSeason();
    /// Fights the attacks on the player's defense since the last call.
    void SettleAttacks();
    /// The newest first. Those that are too old or too many are dropped.
    const Array<Ref<PVPReportData>>& Reports();
    Ref<PVPReportData> AddReport(const CreateBattleData& battle, const BattleEndReslutData& end, const Guid& attacker, const Guid& defender,
                                 DateTime time);
    /// The other people in these reports, without bots.
    Array<Ref<PVPReportClient>> ClientsOf(const Array<Ref<PVPReportData>>& reports);
    Ref<PVPReportClient> ClientOf(const Guid& who);
};

/// The set that the player opened last. A purchase that names no set refreshes its rivals.
uint32_t ArenaSetInView(Player& player);

}  // namespace server
