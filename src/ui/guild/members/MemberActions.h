#pragma once

#include "protocol/records/Guilds.h"
#include "settings/Prelude.h"

// Who may do what in a guild. This only decides what is shown: the server has the last word.

namespace game {

/// The buttons in the list of members. `Disband` and `Leave` are in the player's own row.
enum class MemberAction : uint8_t { Disband, Leave, Kick, SetViceLeader, SetNonViceLeader, SetLeader };

struct MemberRow {
    GuildMemberType Own {}, Row {};  // the ranks of the player and of the row's member
    bool IsSelf = false;
    int32_t MemberCount = 0;
};

bool CanDo(MemberAction action, const MemberRow& row);
/// True when the row offers any action.
bool CanDoAnything(const MemberRow& row);

inline bool CanEditGuild(GuildMemberType rank) {
    return rank == GuildMemberType::Leader;
}
/// Whether players of this rank answer applications and invite others.
inline bool CanAdmit(GuildMemberType rank) {
    return rank == GuildMemberType::Leader || rank == GuildMemberType::ViceLeader;
}

}  // namespace game
