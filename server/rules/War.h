#pragma once

#include "server/people/Habits.h"
#include "server/rules/WarHits.h"

namespace server {

/// False when the tables hold no guild war.
inline bool HasWar(const Player& player) {
    return !player.Tables.GuildWars.All().IsEmpty();
}

/// A guild in a war, as of now. A war lasts from one weekly reset until an hour before the next.
class War {
    Player& _player;
    const std::vector<GuildStay> _stays;
    WarHits _hits {_player};

public:
    War(Player& player, const Guid& guildId);
    /// Settles what the player did in an earlier war or for another guild. Returns the start of the present war.
    static DateTime Begin(Player& player, const Guid& guildId);

    Ref<GuildWarClient> Record = New<GuildWarClient>({{}, Empty, Empty, Empty, nullptr, Empty});
    OwnWar& Own = _player.Kept<OwnWar>();
    Row<GuildWarSetting> Xml = _hits.Xml;

    bool IsOpen() const { return Record->State == GuildWarState::Open; }
    Row<GuildWarBossSetting> RowOf(uint32_t serialNo) const { return _hits.RowOf(serialNo); }
    /// The boss with this number in the table, or null. The last one comes again and again: this is its latest record.
    Ref<GuildWarBossClient> BossOf(uint32_t serialNo) const;
    bool IsBeaten(uint32_t serialNo) const;
    Ref<GuildWarSkillData> SkillOf(const GuildWarSkillSetting& skill) const;
    /// Sends the player's rewards for the bosses that have fallen since the last call.
    void RewardFallen();
    /// Sends the prizes for the guild's rank, and grants the titles that the player has won. For the end of the war.
    void RewardWinners();

private:
    War(Player& player, const Guid& guildId, DateTime start);

    Ref<GuildWarPlayerScoreClient> ScoreOf(const Guid& who);
    int64_t Total(const Habit& habit, DateTime since) const;
    DateTime Until() const { return std::min(_player.Now, Record->EndTime); }

    void AddBoss(uint32_t serialNo);
    void Fight();
    void Count(GuildWarBossClient& boss, const WarHit& hit);
    void Rank();
    void CountFinds();
    Array<Ref<GuildWarSkillData>> Skills() const;
};

/// A guild's rank in the war that began at `start`; -1 without a score.
int32_t RankInWar(Player& player, DateTime start, const Guid& guildId);
/// The player's membership, whose counts of the war begin anew each day. Null without a guild.
Ref<GuildMemberData> MembershipToday(Player& player);
/// Returns the supplies as the windows show them.
Ref<ShowGetResult> GrantSupplies(Player& player, GuildWarPlayerScoreData& score, uint32_t amount);

}  // namespace server
