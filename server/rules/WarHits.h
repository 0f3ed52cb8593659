#pragma once

#include "protocol/GuildWars.h"
#include "rules/guilds/GuildWarRows.h"
#include "server/people/Guilds.h"

// How a guild fights a war. The bosses come one after the other, and the last one again each time it falls. The course of a war
// follows from the time and from the player's own hits.

namespace server {

/// A week without its last hour.
inline constexpr TimeSpan kLengthOfWar = TimeSpan::Hours(7 * 24 - 1);

/// What the player has done in one war, for one guild.
struct OwnWar {
    DateTime Start;  // of the war
    Ref<GuildWarPlayerScoreData> Score = New<GuildWarPlayerScoreData>();
    Array<Ref<GuildWarBossDmgData>> Hits = Empty;         // one for each attack, also the running one, in their order
    Array<Ref<GuildWarBossDmgData>> EarlierHits = Empty;  // of the war before, and for other guilds
    Array<Ref<GuildWarBossData>> Finds = Empty;           // supplies found around each boss
    Array<Ref<GuildWarSkillData>> Gifts = Empty;          // supplies given to each skill
    Array<Ref<GuildWarExploreData>> Explores = Empty;
    uint32_t Rewarded = 0;                 // the last boss whose end was rewarded
    Ref<M2C_CreateGuildWarBattle> Battle;  // the running one, or null
    RECORD(OwnWar)
};

struct WarHit {
    Guid AccountId;
    DateTime Time;
    uint32_t SerialNo = 0;
    int64_t Damage = 0, Score = 0;
    bool IsLast = false;  // the boss fell
};

class WarHits {
    Player& _player;

public:
    explicit WarHits(Player& player) : _player(player) {}

    Row<GuildWarSetting> Xml = _player.Tables.GuildWars.All().First();

    Row<GuildWarBossSetting> RowOf(uint32_t serialNo) const {
        return _player.Tables.GuildWarBosses.Find(_player.Tables.GuildWarBossGroup.GetBossIndex(Xml->Id, serialNo));
    }
    int64_t FullHp(uint32_t serialNo);
    /// All hits for a guild in the war that began at `start`, in order of time. Only the player's may be later than `until`.
    std::vector<WarHit> Of(const Guid& guildId, DateTime start, DateTime until);

private:
    std::map<uint32_t, int64_t> _fullHp;
};

}  // namespace server
