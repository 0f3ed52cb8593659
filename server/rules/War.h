#pragma once

#include "server/people/Habits.h"
#include "server/rules/WarHits.h"

namespace server {

/// The player's guild in the present war. It lasts from one weekly reset until an hour before the next.
class War {
    Player& _player;
    const Array<Guid> _members;
    WarHits _hits {_player};

public:
    War(Player& player, const Guid& guildId);
    /// Ends what the player did in an earlier war, or for another guild. Gives the start of the present one.
    static DateTime Begin(Player& player, const Guid& guildId);

    Ref<GuildWarClient> Record = New<GuildWarClient>({{}, Empty, Empty, Empty, nullptr, Empty});
    OwnWar& Own = _player.Kept<OwnWar>();
    Row<GuildWarSetting> Xml = _hits.Xml;

    bool IsOpen() const { return Record->State == GuildWarState::Open; }
    Row<GuildWarBossSetting> RowOf(uint32_t serialNo) const { return _hits.RowOf(serialNo); }
    /// A number of the table names the latest boss of that place.
    Ref<GuildWarBossClient> BossOf(uint32_t serialNo) const;
    bool IsBeaten(uint32_t serialNo) const;
    Ref<GuildWarSkillData> SkillOf(const GuildWarSkillSetting& skill) const;
    /// Whoever has hit a boss gets something when it falls, and the one who brought it down still more.
    void RewardFallen();

private:
    War(Player& player, const Guid& guildId, DateTime start);

    Ref<GuildWarPlayerScoreClient> ScoreOf(const Guid& who);
    int64_t Total(const Habit& habit, DateTime since) const;
    DateTime Until() const { return std::min(_player.Now, Record->EndTime); }

    void NextBoss(uint32_t serialNo);
    void Fight();
    void Count(GuildWarBossClient& boss, const WarHit& hit);
    void Rank();
    void CountFinds();
    Array<Ref<GuildWarSkillData>> Skills() const;
};

/// The player's place in the guild, with what was done in the war today. Null without a guild.
Ref<GuildMemberData> MembershipToday(Player& player);
/// Supplies for the war, as the windows show them.
Ref<ShowGetResult> GrantSupplies(Player& player, GuildWarPlayerScoreData& score, uint32_t amount);

}  // namespace server
