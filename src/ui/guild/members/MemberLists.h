#pragma once

#include "settings/Prelude.h"
#include "state/managers/GuildManager.h"

namespace game {

/// The accounts whose records in the guild have a wanted type, the latest login first.
inline Array<Guid> MembersByLogin(const std::function<bool(GuildMemberType)>& isWanted) {
    Array<Ref<GuildMemberClient>> members;
    for (const Ref<GuildMemberClient>& member : Service<GuildManager>().Members()) {
        if (isWanted(member->MemberType)) members.Add(member);
    }
    std::ranges::stable_sort(members, std::greater(), [](const auto& member) { return member->LoginTime; });
    Array<Guid> ids;
    for (const auto& member : members) ids.Add(member->AccountId);
    return ids;
}

inline Array<Guid> MembersByLogin(GuildMemberType type) {
    return MembersByLogin([type](GuildMemberType other) { return other == type; });
}

}  // namespace game
