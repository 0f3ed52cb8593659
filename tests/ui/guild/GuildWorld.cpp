#include "tests/ui/guild/GuildWorld.h"

#include "core/GData.h"
#include "server/GameServer.h"
#include "state/managers/Character.h"
#include "state/managers/GuildManager.h"

namespace game {

GuildWorld::GuildWorld(SampleClient& client, GuildMemberType rank) : _client(client) {
    using enum GuildMemberType;
    const DateTime now = GData::ServerTime();
    const Ref<GuildClient> guild = New<GuildClient>({{.Id = Guid::NewGuid(),
                                                      .Name = "Lamplighters",
                                                      .Announce = "Tea at eight. Bring a lantern.",
                                                      .DonateAccumulation = 60000,
                                                      .DonateYesterday = 52000,
                                                      .DonateToday = 21000,
                                                      .DonateUpdateTime = now},
                                                     5,
                                                     "Ann"});
    Data = New<GuildLoadData>({.HaveGuild = true, .Guilds = {guild}});
    Add(Service<Character>().Name(), rank, 10001, 0);
    Data->Members.Last()->AccountId = Self();
    Add("Ann", rank == Leader ? ViceLeader : Leader, 10005, 1);
    Add("Bo", ViceLeader, 10010, 30);
    Add("Cleo", Member, 10016, 5);
    Add("Dai", Member, 10003, 80);
    Add("Eve", Joiner, 10012, 2);
    Add("Finn", Inviter, 10014, 3);
    Tell();
}

void GuildWorld::Add(const Text& name, GuildMemberType rank, uint32_t hero, int hoursAway) {
    const Ref<GuildClient> guild = Data->Guilds.First();
    Data->Members.Add(New<GuildMemberClient>({{.GuildId = guild->Id, .AccountId = Guid::NewGuid(), .MemberType = rank},
                                              name,
                                              12,
                                              hero,
                                              hero * 10,
                                              0,
                                              0,
                                              GData::ServerTime().AddHours(-hoursAway)}));
}

Guid GuildWorld::Self() const {
    return Service<Character>().AccountId();
}

Ref<GuildMemberClient> GuildWorld::Member(const Text& name) const {
    return *std::ranges::find(Data->Members, name, [](const auto& member) { return member->Name; });
}

Guid GuildWorld::IdOf(const Text& name) const {
    return Member(name)->AccountId;
}

void GuildWorld::Tell() {
    Service<GuildManager>().UpdateData(Data);
    _client.Server.Reply<C2M_OpenWndLoadGuild>({.Data = Data});
}

}  // namespace game
