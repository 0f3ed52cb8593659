#include "ui/guild/members/MemberActions.h"

#include <algorithm>

namespace game {

namespace {

using enum MemberAction;

enum Rank : uint8_t { L = 1, V = 2, M = 4 };  // leader, vice leader, member

struct Rule {
    MemberAction Action;
    bool OnSelf;
    uint8_t By, To;          // which ranks can do it, and to which
    bool OnlyAlone = false;  // only as the last member
};

// A leader cannot leave. Nobody can remove a vice leader, so the leader takes the rank away first.
constexpr Rule kRules[] {
    {Disband, true, L, L, true},      {Leave, true, V | M, V | M},     {Kick, false, L, L | M},  {Kick, false, V, M},
    {SetViceLeader, false, L, L | M}, {SetNonViceLeader, false, L, V}, {SetLeader, false, L, V},
};

uint8_t RankOf(GuildMemberType type) {
    if (type == GuildMemberType::Leader) return L;
    return type == GuildMemberType::ViceLeader ? V : M;
}

bool Allows(const Rule& rule, const MemberRow& row) {
    if (rule.OnSelf != row.IsSelf) return false;
    if (rule.OnlyAlone && row.MemberCount != 1) return false;
    return (rule.By & RankOf(row.Own)) != 0 && (rule.To & RankOf(row.Row)) != 0;
}

}  // namespace

bool CanDo(MemberAction action, const MemberRow& row) {
    return std::ranges::any_of(kRules, [&](const Rule& rule) { return rule.Action == action && Allows(rule, row); });
}

bool CanDoAnything(const MemberRow& row) {
    return std::ranges::any_of(kRules, [&](const Rule& rule) { return Allows(rule, row); });
}

}  // namespace game
