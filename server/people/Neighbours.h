#pragma once

#include "protocol/records/Battles.h"
#include "protocol/records/PVP.h"
#include "server/Player.h"

// Everybody but the player. There are as many people as a ranking asks for, each with a number and an id that go together. The first sixty,
// the neighbours, come up everywhere; all others are passers-by, made by their numbers. Nothing about them is stored or simulated: who they
// are follows from the tables, and what they have done by now from the time (Habits.h). What the player did to them is stored with the
// player, in the feature's records.

namespace server {

inline constexpr uint32_t kNeighbours = 60;
/// Enough to fill the longest ranking.
inline constexpr uint32_t kPeople = 10'000;

/// Neighbours with a part to play, by their numbers.
enum class Known : uint32_t {
    GuildLeader,    // of the guild that a new player finds first
    Veteran,        // the leader's right hand, and has seen everything
    Rival = 28,     // stands one place above the player in every ranking
    WaterFan = 42,  // prefers heroes of water
    Newcomer = 52,
};

Guid PersonId(uint32_t number);
inline Guid PersonId(Known known) {
    return PersonId(static_cast<uint32_t>(known));
}
/// None for the player and for unknown ids.
std::optional<uint32_t> PersonNumber(const Guid& id);
/// All neighbours, by their numbers.
const Array<Guid>& Neighbours();
/// The person with this invite code, who may be the player; an empty id for an unknown code.
Guid FindByInviteId(Player& player, const Text& inviteId);

// The following also take the player's id, so that the player's own row in a list is made like all others.

/// What everybody may see of somebody.
struct Profile {
    Guid AccountId;
    Text InviteId, Name, Message, GuildName;  // in the player's language
    int32_t Lv = 1;
    uint32_t MainHeroBookId = 0, MainStickersId = 0, DesignationId = 0, GuildDesignationId = 0;
    DateTime LoginTime;
};
Profile ProfileOf(Player& player, const Guid& who);
/// The level alone, which costs next to nothing.
int32_t LevelOf(Player& player, const Guid& who);
/// Scales what a person of level 60 achieves in battle to somebody's level: twice the level achieves twice as much.
int64_t ByStrength(Player& player, const Guid& who, int64_t amount);

/// What somebody owns. Only to be read.
struct Possessions {
    Array<Ref<HeroData>> Heroes;  // the best first, but for the player's
    Array<Ref<EquipData>> Equips;
    int64_t Power = 0;  // of all heroes
};
Possessions PossessionsOf(Player& player, const Guid& who);

/// The heroes that somebody fights with, in waves of five at most, with their equipment. Who has too few leaves the last places empty.
Array<Ref<PVPRivalHero>> TeamOf(Player& player, const Guid& who, int32_t waves = 1);
/// The same heroes as a battle takes them.
Array<Ref<HeroWave>> WavesOf(const Array<Ref<PVPRivalHero>>& team, int32_t waves);
/// The power of a team, with its equipment.
int64_t PowerOf(Player& player, const Array<Ref<PVPRivalHero>>& team);
/// The team of `TeamOf` as the records of rankings hold it: JSON of a `TeamClearWaveHeroInfoData`.
Text LineupOf(Player& player, const Guid& who);
/// The same JSON for heroes who have fought, like the player's own.
Text LineupOf(Player& player, const Array<Ref<HeroWave>>& waves);

/// Makes a record that shows somebody, like `RaidRanking` or `GuildMemberClient`. Whatever it has of name, level, pictures, titles, guild,
/// power and team is set. The feature adds what the person did: `auto row = Show<RaidRanking>(player, id); row->Contribution = points;`
template <class T>
Ref<T> Show(Player& player, const Guid& who, T record = {}) {
    const Profile profile = ProfileOf(player, who);
    if constexpr (requires { record.AccountId = who; }) {
        record.AccountId = who;
    } else if constexpr (requires { record.Id = who; }) {
        record.Id = who;
    }
#define SET(Field, From) \
    if constexpr (requires { record.Field = profile.From; }) record.Field = profile.From
    SET(InviteId, InviteId);
    SET(Name, Name);
    SET(DisplayName, Name);
    SET(Message, Message);
    SET(GuildName, GuildName);
    SET(Lv, Lv);
    SET(Level, Lv);
    SET(MainHeroBookId, MainHeroBookId);
    SET(MainStickersId, MainStickersId);
    SET(DesignationId, DesignationId);
    SET(GuildDesignationId, GuildDesignationId);
    SET(LoginTime, LoginTime);
#undef SET
    if constexpr (requires { record.Power = int64_t(); }) record.Power = PossessionsOf(player, who).Power;
    if constexpr (requires { record.TotalPower = int64_t(); }) record.TotalPower = PossessionsOf(player, who).Power;
    if constexpr (requires { record.TeamHeros = TeamOf(player, who); }) record.TeamHeros = TeamOf(player, who);
    if constexpr (requires { record.MaxWaveHeroInfo = LineupOf(player, who); }) record.MaxWaveHeroInfo = LineupOf(player, who);
    return New(std::move(record));
}

}  // namespace server
