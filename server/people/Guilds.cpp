#include "server/people/Guilds.h"

#include "protocol/Guilds.h"
#include "rules/guilds/GuildProcess.h"
#include "server/people/Dice.h"
#include "server/people/Habits.h"
#include "server/people/Names.h"

namespace server {

RECORD_FIELDS("Server.GuildTies", GuildTies, Own, Guilds, Moved, Asked, Messages, Seat, SettledUntil)
RECORD_FIELDS("Server.GuildStay", GuildStay, GuildId, AccountId, Since, Until)

namespace {

using enum GuildMemberType;

/// The stays that have ended. Somebody who has left several times has several.
struct PastStays {
    Array<Ref<GuildStay>> Stays = Empty;
    RECORD(PastStays)
};
RECORD_FIELDS("Server.PastStays", PastStays, Stays)

// The neighbours with numbers below the rival's are in the first guild. From the rival on they lead a guild each, and from the newcomer on
// they have none. Passers-by come in blocks, one for each guild but the first. Only the first few of a block are in its guild.
constexpr uint64_t kGuild = Mix("Guild");
constexpr auto kFirstGuild = static_cast<uint32_t>(Known::Rival), kGuildless = static_cast<uint32_t>(Known::Newcomer);
constexpr uint32_t kBlock = 24, kFewest = 6;
const DateTime kFounded(2024, 1, 1, 0, 0, 0, DateTimeKind::Utc);

uint32_t SizeOfBlock(uint32_t guild) {
    return kFewest + Fate(GuildId(guild), "Size") % (kBlock - kFewest);
}

std::optional<uint32_t> HomeOf(uint32_t person) {
    if (person < kFirstGuild) return 0;
    if (person < kGuildless) return person - kFirstGuild + 1;
    if (person < kNeighbours) return std::nullopt;
    const uint32_t guild = 1 + (person - kNeighbours) / kBlock;
    return guild < kGuilds && (person - kNeighbours) % kBlock < SizeOfBlock(guild) ? std::optional(guild) : std::nullopt;
}

/// The number of a guild's first, second, third ... person.
uint32_t PersonAt(uint32_t guild, uint32_t index) {
    if (guild == 0) return index;
    const uint32_t neighbour = kFirstGuild + guild - 1, block = kNeighbours + (guild - 1) * kBlock;
    if (neighbour >= kGuildless) return block + index;
    return index == 0 ? neighbour : block + index - 1;
}

Array<Guid> PeopleOf(uint32_t guild) {
    Array<Guid> people = Empty;
    for (uint32_t i = 0; HomeOf(PersonAt(guild, i)) == guild; ++i) people.Add(PersonId(PersonAt(guild, i)));
    return people;
}

/// The guild and rank that somebody has until the player changes it. Whoever was sent away has none.
GuildMemberData HomePlaceOf(Player& player, const Guid& who) {
    GuildMemberData place {.AccountId = who, .MemberType = Member, .CreateTime = kFounded};
    const std::optional<uint32_t> number = PersonNumber(who);
    const std::optional<uint32_t> home = number ? HomeOf(*number) : std::nullopt;
    if (!home || Find(player.Kept<PastStays>().Stays, &GuildStay::AccountId, who)) return place;
    place.GuildId = GuildId(*home);
    if (number == PersonAt(*home, 0)) place.MemberType = Leader;
    if (number == PersonAt(*home, 1)) place.MemberType = ViceLeader;
    return place;
}

GuildData FirstSettingsOf(Player& player, uint32_t number) {
    const Guid id = GuildId(number);
    GuildData guild;
    guild.Id = id;
    guild.Name = number < GuildWords().size() ? Say(player, GuildWords()[number].Name) : PlainName(player, number);
    guild.Announce = Say(player, GuildWords()[number % GuildWords().size()].Words);
    guild.CreateTime = kFounded;
    guild.JoinConditionType = GuildJoinConditionType::Apply;
    if (number == 0) return guild;  // anybody may apply
    guild.LevelLimitStepType = GuildLevelLimitStepType(Fate(id, "Level") % 4);
    guild.AtmosphereType = GuildAtmosphereType(Fate(id, "Atmosphere") % 3);
    guild.JoinConditionType = GuildJoinConditionType(Fate(id, "Condition") % 3);
    return guild;
}

}  // namespace

Guid GuildId(uint32_t number) {
    return NumberedId(kGuild, number);
}

Array<Guid> AllGuilds(Player& player) {
    Array<Guid> guilds;
    for (uint32_t number = 0; number < kGuilds; ++number) guilds.Add(GuildId(number));
    for (const Ref<GuildData>& changed : player.Kept<GuildTies>().Guilds) {
        if (!guilds.Contains(changed->Id)) guilds.Add(changed->Id);
    }
    return guilds;
}

GuildData SettingsOf(Player& player, const Guid& guildId) {
    const std::optional<uint32_t> number = NumberOf(kGuild, guildId);
    const GuildData first = number && *number < kGuilds ? FirstSettingsOf(player, *number) : GuildData();
    const auto changed = Find(player.Kept<GuildTies>().Guilds, &GuildData::Id, guildId);
    if (!changed) return first;
    GuildData settings = *changed;
    if (number) settings.Name = first.Name;  // in the player's present language
    return settings;
}

Text GuildName(Player& player, const Guid& guildId) {
    return SettingsOf(player, guildId).Name;
}

Ref<GuildClient> ShowGuild(Player& player, const Guid& guildId) {
    const Array<Guid> members = MembersOf(player, guildId);
    if (members.IsEmpty()) return nullptr;
    const Profile leader = ProfileOf(player, members.First());
    auto guild = New<GuildClient>();
    static_cast<GuildData&>(*guild) = SettingsOf(player, guildId);
    guild->MemberCnt = static_cast<int32_t>(members.Count());
    guild->LeaderName = leader.Name;
    guild->LeaderMainHeroBookId = leader.MainHeroBookId;
    guild->LeaderMainStickersId = leader.MainStickersId;
    return guild;
}

Guid GuildOf(Player& player, const Guid& who) {
    const GuildMemberData place = MembershipOf(player, who);
    return GuildProcess::IsMemberInGuild(place.MemberType) ? place.GuildId : Guid();
}

GuildMemberData MembershipOf(Player& player, const Guid& who) {
    GuildTies& ties = player.Kept<GuildTies>();
    if (who == player.Id()) return ties.Own ? *ties.Own : GuildMemberData {.AccountId = who, .MemberType = Member};
    const auto moved = Find(ties.Moved, &GuildMemberData::AccountId, who);
    return moved ? *moved : HomePlaceOf(player, who);
}

Array<Guid> MembersOf(Player& player, const Guid& guildId) {
    const GuildTies& ties = player.Kept<GuildTies>();
    const std::optional<uint32_t> number = NumberOf(kGuild, guildId);
    Array<Guid> members = number && *number < kGuilds ? PeopleOf(*number) : Empty;
    for (const Ref<GuildMemberData>& moved : ties.Moved) {
        if (!members.Contains(moved->AccountId)) members.Add(moved->AccountId);
    }
    members.Add(player.Id());
    members.RemoveIf([&](const Guid& who) { return guildId.IsEmpty() || GuildOf(player, who) != guildId; });
    std::vector<std::tuple<GuildMemberType, size_t, Guid>> order;
    for (const Guid& who : members) order.emplace_back(MembershipOf(player, who).MemberType, order.size(), who);
    std::ranges::sort(order);
    for (size_t i = 0; i < order.size(); ++i) members[i] = std::get<Guid>(order[i]);
    return members;
}

Ref<GuildMemberData> OwnMembership(Player& player) {
    return player.Kept<GuildTies>().Own;
}

void EnterGuild(Player& player, const Guid& guildId, GuildMemberType rank) {
    GuildTies& ties = player.Kept<GuildTies>();
    if (rank == Leader) {
        for (const Guid& who : MembersOf(player, guildId)) {
            if (MembershipOf(player, who).MemberType == Leader) ChangeMembership(player, who).MemberType = ViceLeader;
        }
    }
    if (ties.Own) EndStay(player, player.Id());
    ties.Own = guildId.IsEmpty()
                   ? nullptr
                   : New<GuildMemberData>({.GuildId = guildId, .AccountId = player.Id(), .MemberType = rank, .CreateTime = player.Now});
    ties.SettledUntil = player.Now;
    if (ties.Own) ties.Asked.Clear();
    M2C_LoadGuild& told = *player.Get<M2C_LoadGuild>();
    told.HaveGuild = !guildId.IsEmpty();
    told.GuildName = told.HaveGuild ? GuildName(player, guildId) : "";
}

GuildData& ChangeSettings(Player& player, const Guid& guildId) {
    Array<Ref<GuildData>>& guilds = player.Kept<GuildTies>().Guilds;
    if (const auto changed = Find(guilds, &GuildData::Id, guildId)) return *changed;
    return *guilds.Emplace(New(SettingsOf(player, guildId)));
}

GuildMemberData& ChangeMembership(Player& player, const Guid& who) {
    Array<Ref<GuildMemberData>>& moved = player.Kept<GuildTies>().Moved;
    if (const auto place = Find(moved, &GuildMemberData::AccountId, who)) return *place;
    return *moved.Emplace(New(HomePlaceOf(player, who)));
}

std::vector<GuildStay> StaysIn(Player& player, const Guid& guildId) {
    std::vector<GuildStay> stays;
    for (const Guid& who : MembersOf(player, guildId)) stays.push_back({guildId, who, MembershipOf(player, who).CreateTime, player.Now});
    for (const Ref<GuildStay>& past : player.Kept<PastStays>().Stays) {
        if (past->GuildId == guildId) stays.push_back(*past);
    }
    return stays;
}

Array<Guid> MatesOf(Player& player, const Guid& who, DateTime time) {
    auto isThen = [&](const GuildStay& stay) { return stay.Since <= time && time <= stay.Until; };
    Guid guildId = GuildOf(player, who);
    for (const Ref<GuildStay>& past : player.Kept<PastStays>().Stays) {
        if (past->AccountId == who && isThen(*past)) guildId = past->GuildId;
    }
    Array<Guid> mates;
    for (const GuildStay& stay : StaysIn(player, guildId)) {
        if (isThen(stay)) mates.Add(stay.AccountId);
    }
    if (!mates.Contains(who)) mates.Clear();  // had no guild then
    return mates;
}

void EndStay(Player& player, const Guid& who) {
    const GuildMemberData place = MembershipOf(player, who);
    player.Kept<PastStays>().Stays.Add(New<GuildStay>({place.GuildId, who, place.CreateTime, player.Now}));
}

}  // namespace server
