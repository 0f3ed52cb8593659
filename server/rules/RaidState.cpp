#include "server/rules/RaidState.h"

#include "rules/arrive/ArriveRows.h"
#include "server/people/Dice.h"
#include "server/people/Guilds.h"
#include "server/rules/Battle.h"
#include "settings/RowSearch.h"

namespace server {

RECORD_FIELDS("Server.OwnRaid", OwnRaid, Data, GuildCall, WorldCall, Attacks, IsRewarded)
RECORD_FIELDS("Server.OwnRaids", OwnRaids, Raids, RaidId, Battle)

namespace {

constexpr Habit kFinds {.Name = "RaidFinds"};
constexpr double kLongestHours = 2;

constexpr int kBlows = 8;  // of one helper
constexpr double kSecondsBetweenBlows = 9, kSecondsToCome = 12;
constexpr uint32_t kWeakestBlow = 10, kBlowsDifferBy = 12;         // in thousandths of the boss's HP
constexpr uint32_t kOneHelperOf = 4, kOneWhoHelpsThePlayerOf = 2;  // of so many people who hear a call, one comes
constexpr double kHoursAround = 12;                                // after a visit, in which somebody hears calls

/// Who helps, and when they come. Whoever hears both calls comes at the earlier time.
std::map<Guid, DateTime> HelpersOf(Player& player, const OwnRaid& raid, int64_t seed) {
    std::map<Guid, DateTime> helpers;
    const double seconds = (raid.Data->EndTime - raid.Data->StartTime).TotalSeconds();
    const uint32_t oneOf = raid.Data->AccountId == player.Id() ? kOneWhoHelpsThePlayerOf : kOneHelperOf;
    auto call = [&](const Array<Guid>& people, DateTime since) {
        if (since == DateTime()) return;  // nobody was called
        for (const Guid& who : people) {
            if (who == player.Id() || Fate(who, "RaidHelp", seed) % oneOf != 0) continue;
            const double rest = Fate(who, "RaidRest", seed) % 1'000 / 1'000.0;  // most come soon
            const DateTime comes = since.AddSeconds(kSecondsToCome + rest * rest * seconds);
            if (LastVisit(who, comes) < comes.AddHours(-kHoursAround)) continue;
            const auto [helper, isNew] = helpers.emplace(who, comes);
            if (!isNew) helper->second = std::min(helper->second, comes);
        }
    };
    call(Neighbours(), raid.WorldCall);
    call(MatesOf(player, raid.Data->AccountId, raid.GuildCall), raid.GuildCall);
    if (raid.Data->AccountId != player.Id()) helpers[raid.Data->AccountId] = raid.Data->StartTime;
    return helpers;
}

RaidDmgData& EntryOf(Player& player, RaidClient& raid, const Guid& who) {
    if (const Ref<RaidDmgData> found = Find(raid.Dmgs, &RaidDmgData::AccountId, who)) return *found;
    auto entry = Show<RaidDmgData>(player, who);
    entry->Id = raid.Id;
    entry->AccountId = who;
    entry->AtkCount = 1;
    return *raid.Dmgs.Emplace(entry);
}

}  // namespace

Row<RaidBossSetting> BossOf(const Player& player, const OwnRaid& raid) {
    return player.Tables.RaidBoss.Find(raid.Data->SettingId);
}

bool MayFight(Player& player, const Guid& who, const RaidBossSetting& boss) {
    // The rival grows with the player, and that must not change what has happened before.
    return boss.PreBattlePower == 0 || who == PersonId(Known::Rival) || PossessionsOf(player, who).Power >= boss.PreBattlePower;
}

int64_t FullHpOf(const Player& player, const OwnRaid& raid) {
    return FullBossHp(player, BossOf(player, raid)->StageId);
}

std::vector<Act> BlowsOn(Player& player, const OwnRaid& raid, int64_t fullHp) {
    const auto seed = static_cast<int64_t>(Mix(raid.Data->Id));
    const DateTime until = std::min(player.Now, raid.Data->EndTime);
    std::vector<Act> blows;
    for (const auto& [who, comes] : HelpersOf(player, raid, seed)) {
        for (int blow = 0; blow < kBlows; ++blow) {
            const DateTime time = comes.AddSeconds(blow * kSecondsBetweenBlows);
            if (time <= until)
                blows.push_back({who, time, fullHp * (kWeakestBlow + Fate(who, "RaidBlow", seed + blow) % kBlowsDifferBy) / 1'000});
        }
    }
    for (const Ref<RaidDmgData>& attack : raid.Attacks) blows.push_back({player.Id(), attack->LastDmgUpdateTime, attack->Dmg});
    std::ranges::sort(blows, {}, [](const Act& blow) { return std::tie(blow.Time, blow.AccountId); });
    return blows;
}

Ref<RaidClient> StateOf(Player& player, const OwnRaid& raid) {
    auto state = New<RaidClient>();
    static_cast<RaidData&>(*state) = *raid.Data;
    state->Dmgs = Empty;
    state->Hp = FullHpOf(player, raid);
    EntryOf(player, *state, raid.Data->AccountId);
    for (const Act& blow : BlowsOn(player, raid, state->Hp)) {
        if (state->Hp == 0) break;
        RaidDmgData& entry = EntryOf(player, *state, blow.AccountId);
        entry.Dmg += std::min(blow.Amount, state->Hp);
        entry.LastDmgUpdateTime = blow.Time;
        state->Hp -= std::min(blow.Amount, state->Hp);
        if (state->Hp > 0) continue;
        state->KillTime = blow.Time;
        entry.Kill = true;
    }
    if (!raid.Attacks.IsEmpty()) {
        RaidDmgData& own = EntryOf(player, *state, player.Id());
        own.AtkCount = static_cast<int32_t>(raid.Attacks.Count());
        own.GetReward = raid.IsRewarded;
    }
    state->HelpNum = static_cast<int32_t>(state->Dmgs.Count());
    return state;
}

void LeaveRaid(Player& player) {
    player.Kept<OwnRaids>().Battle = nullptr;
}

Ref<OwnRaid> OpenRaid(const Guid& id, const Guid& finder, const RaidBossSetting& boss, DateTime time, bool guildHelp, bool worldHelp) {
    auto raid = New<OwnRaid>();
    raid->Data->Id = id;
    raid->Data->AccountId = finder;
    raid->Data->SettingId = boss.Id;
    raid->Data->StartTime = time;
    raid->Data->EndTime = time.AddMinutes(boss.RaidDur);
    raid->Data->MaxHelpNum = boss.MaxHelpNum;
    raid->Data->GuildHelp = guildHelp;
    raid->Data->WorldHelp = worldHelp;
    if (guildHelp) raid->GuildCall = time;
    if (worldHelp) raid->WorldCall = time;
    return raid;
}

Array<Ref<OwnRaid>> CallsOfOthers(Player& player) {
    static constexpr uint64_t kKind = Mix("Raid");
    Array<Ref<OwnRaid>> raids;
    for (const Act& find : ActsOf(Neighbours(), kFinds, player.Now.AddHours(-kLongestHours), player.Now)) {
        const uint32_t fate = Fate(find.AccountId, "RaidBoss", find.Time.Ticks);
        // Half of the raids belong to events.
        const Array<Row<RaidBossSetting>> bosses = RowsWhere(player.Tables.RaidBoss, [&](Row<RaidBossSetting> boss) {
            const Row<ArriveSetting> event = player.Tables.Arrive.Find(boss->ArriveId);
            return event && event->IsOpen(find.Time, player.ResetTime()) && (event->Type == ArriveType::活動RAID) == (fate % 2 == 0) &&
                   MayFight(player, find.AccountId, *boss);
        });
        if (bosses.IsEmpty()) continue;
        const Guid own = GuildOf(player, player.Id());
        const bool callsGuild = !own.IsEmpty() && GuildOf(player, find.AccountId) == own;
        const bool callsAll = !callsGuild || fate / 2 % 2 == 0;
        const Ref<OwnRaid> raid =
            OpenRaid(NumberedId(kKind, fate), find.AccountId, *bosses[fate / 4 % bosses.Count()], find.Time, callsGuild, callsAll);
        if (raid->Data->EndTime > player.Now) raids.Add(raid);
    }
    return raids;
}

Ref<OwnRaid> FindRaid(const Array<Ref<OwnRaid>>& raids, const Guid& id) {
    auto found = std::ranges::find(raids, id, [](const Ref<OwnRaid>& raid) { return raid->Data->Id; });
    return found == raids.end() ? nullptr : *found;
}

}  // namespace server
