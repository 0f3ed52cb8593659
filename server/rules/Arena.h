#pragma once

#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "server/people/Ranking.h"
#include "server/rules/Battle.h"

// The arena. A season lasts a week, in which everybody's score grows with the duels that they fight; the strong begin higher. So all scores
// follow from the time, and only the player's own battles and those against the player's defense are fought and kept.

namespace server {

/// A set of the arena, as the player has it.
class Arena {
    Player& _player;

public:
    /// Refuses a set that there is not.
    Arena(Player& player, uint32_t setId, Refusal unknown);
    /// In the last hours of a season nobody begins a battle; results can be looked at, and what has begun ends.
    void RequireEntry(Refusal closed) const;

    const PVPSetSetting& Set;
    Ref<PVPOpenData> Season;

    int32_t Waves() const { return Set.BattleType == PVPBattleType::_3v3 ? 3 : 1; }
    /// Of the player's team with that number.
    Array<Ref<HeroWave>> OwnWaves(uint32_t team);
    /// Null until the player has a defense.
    Ref<PVPPlayerData> Record();

    uint32_t ScoreOf(const Guid& who, DateTime until) const;
    /// In the season that was running just before.
    Ranking Standings(DateTime until);

    /// Those whom the set admits.
    Array<Ref<PVPRivalHero>> FightersOf(const Guid& who);
    /// With some heroes hidden, as their tier allows.
    Ref<PVPRivalData> ShowRival(const Guid& id);
    Array<Ref<HeroWave>> WavesOf(const Guid& id);
    void DrawRivals();
    /// Draws the rival for a place, from 0: one who is stronger, one like the player, or a bot. None of the `former` ones comes back.
    void DrawRival(uint32_t place, const Array<Guid>& former = {});

    /// What the season before this one has brought; null when that is settled.
    Ref<PVPEndAward> EndLastSeason();
    /// Fights those who have come since the last call.
    void SettleAttacks();
    /// The newest first, without those that are too old or too many.
    const Array<Ref<PVPReportData>>& Reports();
    Ref<PVPReportData> AddReport(const CreateBattleData& battle, const BattleEndReslutData& end, const Guid& attacker, const Guid& defender,
                                 DateTime time);
    /// The others in these reports.
    Array<Ref<PVPReportClient>> ClientsOf(const Array<Ref<PVPReportData>>& reports);
    Ref<PVPReportClient> ClientOf(const Guid& who);
};

/// The set whose rivals a purchase refreshes when it names none.
uint32_t ArenaSetInView(Player& player);

}  // namespace server
