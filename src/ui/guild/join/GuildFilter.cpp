#include "ui/guild/join/GuildFilter.h"

namespace game {

// The choices are the protocol's types with "All" before them.
template <class Type, class Choice>
static Type TypeOf(Choice choice) {
    return choice == Choice::All ? Type {} : static_cast<Type>(static_cast<int>(choice) - 1);
}

bool GuildFilter::Matches(const GuildClient& guild) const {
    if (Atmosphere != AtmosphereChoice::All && guild.AtmosphereType != TypeOf<GuildAtmosphereType>(Atmosphere)) return false;
    return JoinCondition == JoinConditionChoice::All || guild.JoinConditionType == TypeOf<GuildJoinConditionType>(JoinCondition);
}

Ref<C2M_SearchGuild> GuildFilter::Search() const {
    return New<C2M_SearchGuild>({.JoinConditionAll = JoinCondition == JoinConditionChoice::All,
                                 .JoinConditionType = TypeOf<GuildJoinConditionType>(JoinCondition),
                                 .AtmosphereAll = Atmosphere == AtmosphereChoice::All,
                                 .AtmosphereType = TypeOf<GuildAtmosphereType>(Atmosphere)});
}

Array<Ref<SearchGuildData>> ShownGuilds(Array<Ref<SearchGuildData>> guilds, const GuildFilter& filter, bool largestFirst) {
    Array<Ref<SearchGuildData>> shown;
    for (const Ref<SearchGuildData>& row : guilds) {
        if (row->Guild && filter.Matches(*row->Guild)) shown.Add(row);
    }
    auto sortKey = [=](const Ref<SearchGuildData>& row) { return largestFirst ? -row->Guild->MemberCnt : row->Guild->MemberCnt; };
    std::ranges::stable_sort(shown, {}, sortKey);
    return shown;
}

Array<Ref<SearchGuildData>> GuildsInTouch(const Ref<GuildLoadData>& data, const Guid& accountId) {
    Array<Ref<SearchGuildData>> rows;
    if (!data) return rows;
    for (const Ref<GuildClient>& guild : data->Guilds) {
        auto own = std::ranges::find_if(data->Members, [&](const Ref<GuildMemberClient>& member) {
            return member->GuildId == guild->Id && member->AccountId == accountId;
        });
        if (own != data->Members.end()) rows.Add(New<SearchGuildData>({.Guild = guild, .SelfMember = *own}));
    }
    return rows;
}

}  // namespace game
