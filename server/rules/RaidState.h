#pragma once

#include "protocol/Raids.h"
#include "rules/raids/RaidRows.h"
#include "server/people/Habits.h"

// Somebody finds a boss and calls for help, and whoever comes has about an hour to bring it down together. Which bosses the neighbours
// find, who hears a call, and every blow that they strike follow from the raid's id and the time. Only the player's own attacks are stored.

namespace server {

/// A raid that the player has found or joined, or could join.
struct OwnRaid {
    Ref<RaidData> Data = New<RaidData>();
    DateTime GuildCall, WorldCall;            // when each was called, if at all
    Array<Ref<RaidDmgData>> Attacks = Empty;  // the player's, each with the time of its last blow
    bool IsRewarded = false;
    RECORD(OwnRaid)
};

struct OwnRaids {
    Array<Ref<OwnRaid>> Raids = Empty;
    Guid RaidId;                   // of the battle below
    Ref<CreateBattleData> Battle;  // the running one, or null
    RECORD(OwnRaids)
};

Row<RaidBossSetting> BossOf(const Player& player, const OwnRaid& raid);
int64_t FullHpOf(const Player& player, const OwnRaid& raid);
/// Whether somebody, or the player, has the power that the boss asks for. The rival always does.
bool MayFight(Player& player, const Guid& who, const RaidBossSetting& boss);
/// All blows so far, in order of time. Each attack of the player is one.
std::vector<Act> BlowsOn(Player& player, const OwnRaid& raid, int64_t fullHp);
/// The raid as it stands now.
Ref<RaidClient> StateOf(Player& player, const OwnRaid& raid);
inline bool HasFallen(const RaidClient& raid) {
    return raid.KillTime != DateTime();
}

/// Ends the player's part in the running raid battle, if there is one. If the boss falls later, its reward waits in the list.
void LeaveRaid(Player& player);

Ref<OwnRaid> OpenRaid(const Guid& id, const Guid& finder, const RaidBossSetting& boss, DateTime time, bool guildHelp, bool worldHelp);
/// The neighbours' raids that still have time. The boss may have fallen already.
Array<Ref<OwnRaid>> CallsOfOthers(Player& player);
/// Sends the title and the sticker for the player's place among those who have contributed most to an event's raids.
void RewardContributor(Player& player, uint32_t arriveId);
/// Null when it is not among them.
Ref<OwnRaid> FindRaid(const Array<Ref<OwnRaid>>& raids, const Guid& id);

}  // namespace server
