#pragma once

#include "protocol/records/Guilds.h"
#include "settings/Prelude.h"

// Who may do what in a guild. This only decides what is shown: the server has the last word.

namespace game {

/// What a member may do to a row of the list of members, the own one included.
enum class MemberAction : uint8_t { Disband, Leave, Kick, SetViceLeader, SetNonViceLeader, SetLeader };

struct MemberRow {
    GuildMemberType Own {}, Row {};
    bool IsSelf = false;
    int32_t MemberCount = 0;
};

bool CanDo(MemberAction action, const MemberRow& row);
/// Whether the row has a button for such things at all.
bool CanDoAnything(const MemberRow& row);

inline bool CanEditGuild(GuildMemberType rank) {
    return rank == GuildMemberType::Leader;
}
/// Sees who has asked to join, and invites others.
inline bool CanAdmit(GuildMemberType rank) {
    return rank == GuildMemberType::Leader || rank == GuildMemberType::ViceLeader;
}

}  // namespace game
