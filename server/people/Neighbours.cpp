#include "server/people/Neighbours.h"

#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "protocol/Teams.h"
#include "rules/account/AccountRows.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "server/Samples.h"
#include "server/Strength.h"
#include "server/people/Dice.h"
#include "server/people/Guilds.h"
#include "server/people/Habits.h"
#include "server/people/Names.h"
#include "settings/RowSearch.h"

#include <charconv>
#include <mutex>

namespace server {

namespace {

constexpr uint64_t kFirstInviteId = 2'000'000'371, kInviteIdStep = 9'973;
constexpr uint64_t kPerson = Mix("Person");
constexpr int32_t kMostWaves = 3;

/// For people whose own words tell of their level. All others have a random one.
constexpr std::pair<Known, int32_t> kLevels[] {{Known::GuildLeader, 72}, {Known::Veteran, 90}, {Known::Newcomer, 2}};

int32_t LevelOf(Player& player, uint32_t number) {
    const auto most = player.Parameter<int32_t>(ParameterDefine::Player_Max_Level);
    if (number == static_cast<uint32_t>(Known::Rival)) return std::min(player.Account()->Level + 1, most);
    const auto known = std::ranges::find(kLevels, Known(number), &std::pair<Known, int32_t>::first);
    if (known != std::end(kLevels)) return known->second;
    const bool leads = number > static_cast<uint32_t>(Known::Rival) && number < static_cast<uint32_t>(Known::Newcomer);
    const int32_t least = leads ? 30 : 5;
    return least + static_cast<int32_t>(Fate(PersonId(number), "Level") % (most - least));
}

/// What a person owns, and all who can fight, in the order in which they join.
struct Person {
    Possessions Own;
    Array<Ref<PVPRivalHero>> Fighters = Empty;
};

/// The heroes of the first team, one wave after the other.
Array<Ref<PVPRivalHero>> FightersOf(Player& owner) {
    Array<Ref<PVPRivalHero>> fighters = Empty;
    const Array<Ref<TeamData>>& teams = owner.Get<M2C_LoadTeam>()->Teams;
    if (teams.IsEmpty()) return fighters;
    for (const Ref<TeamMemberData>& member : teams.First()->Members) {
        const Ref<HeroData> hero = owner.Hero(member->HeroId);
        if (!hero) continue;
        const int32_t place = member->Position - 1;
        fighters.Add(New<PVPRivalHero>({.Wave = 1 + place / kTeamSize,
                                        .Position = static_cast<uint8_t>(1 + place % kTeamSize),
                                        .Hero = hero,
                                        .Equip1 = owner.Equip(member->EquipId1),
                                        .Equip2 = owner.Equip(member->EquipId2),
                                        .Equip3 = owner.Equip(member->EquipId3)}));
    }
    return fighters;
}

/// All heroes, in the order in which the person likes them.
Array<uint32_t> FavouritesOf(uint32_t number) {
    Array<uint32_t> heroes;
    for (Row<HeroSetting> row : SampleTables().Hero) heroes.Add(row->Id);
    std::ranges::sort(heroes, {}, [who = PersonId(number)](uint32_t heroId) { return Fate(who, "Hero", heroId); });
    const auto isOfWater = [](uint32_t heroId) { return SampleTables().HeroBook.Find(heroId)->Element == ElementType::Water; };
    // Passers-by have the same words on their profiles.
    if (Known(number % kNeighbours) == Known::WaterFan) std::ranges::stable_partition(heroes, isOfWater);
    return heroes;
}

Person MakePerson(uint32_t number, int32_t level) {
    MersenneTwister random(static_cast<int>(number));
    Probability::DrawFrom drawFrom(random);
    Player owner(Records(PersonId(number)), SampleTables(), kSampleTime);
    const Array<uint32_t> heroes = FavouritesOf(number);
    const auto amount = std::min<uint32_t>(kTeamSize + level / 4, heroes.Count());
    const auto fighters = static_cast<uint8_t>(std::min<uint32_t>(amount, kTeamSize * kMostWaves));
    const int32_t most = owner.Parameter<int32_t>(ParameterDefine::Player_Max_Level);
    const Strength strength {amount, fighters * 3u, std::min(level * 5 / 4, most), 1 + level / 10};
    AddHeroes(owner, strength, heroes);
    AddEquips(owner, strength, static_cast<uint32_t>(random.Next()));
    FormTeam(owner, fighters);
    return {{owner.Heroes(), owner.Equips(), HeroProcess::CalTotalBattlePower(owner.Tables, owner.Heroes())}, FightersOf(owner)};
}

/// Each is made when somebody first asks, and then shared by all servers of the process. Passers-by are forgotten now and then.
std::shared_ptr<const Person> PersonOf(Player& player, uint32_t number) {
    constexpr size_t kRemembered = 300;
    static std::mutex lock;
    static std::map<std::pair<uint32_t, int32_t>, std::shared_ptr<const Person>> made;
    const std::pair key {number, LevelOf(player, number)};
    std::lock_guard guard(lock);
    if (made.size() >= kRemembered) std::erase_if(made, [](const auto& each) { return each.first.first >= kNeighbours; });
    std::shared_ptr<const Person>& found = made[key];
    if (!found) found = std::make_shared<const Person>(MakePerson(number, key.second));
    return found;
}

/// A title that some quest awards. Grand ones need a high level.
uint32_t TitleOf(const Guid& who, int32_t level) {
    constexpr int32_t kLevelsEach = 20;
    static const auto titles = [] {
        Array<Row<QuestSetting>> found =
            RowsWhere(SampleTables().Quest, [](Row<QuestSetting> quest) { return !quest->AchievementGet.IsEmpty(); });
        std::ranges::stable_sort(found, {}, [](Row<QuestSetting> quest) { return quest->AchievementLevel; });
        return found;
    }();
    const auto tooGrand = std::ranges::find_if(
        titles, [&](Row<QuestSetting> quest) { return static_cast<int32_t>(quest->AchievementLevel) > 1 + level / kLevelsEach; });
    return titles[Fate(who, "Title") % (tooGrand - titles.begin())]->Id;
}

/// The profile picture is the main hero or a sticker that everybody has.
uint32_t PictureOf(const Guid& who, uint32_t mainHero) {
    constexpr uint32_t kStickers = 2;
    const uint32_t fate = Fate(who, "Picture");
    return fate % 4 == 0 ? (1 + fate / 4 % kStickers) * 10 + 1 : mainHero * 10;
}

}  // namespace

Guid PersonId(uint32_t number) {
    return NumberedId(kPerson, number);
}

std::optional<uint32_t> PersonNumber(const Guid& id) {
    return NumberOf(kPerson, id);
}

const Array<Guid>& Neighbours() {
    static const auto neighbours = [] {
        Array<Guid> ids;
        for (uint32_t number = 0; number < kNeighbours; ++number) ids.Add(PersonId(number));
        return ids;
    }();
    return neighbours;
}

Guid FindByInviteId(Player& player, const Text& inviteId) {
    if (inviteId == player.Account()->InviteId) return player.Id();
    uint64_t code = 0;
    const std::string_view digits = inviteId;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code);
    if (error != std::errc() || end != digits.data() + digits.size() || code < kFirstInviteId) return {};
    const uint64_t number = (code - kFirstInviteId) / kInviteIdStep;
    const bool isCode = kFirstInviteId + number * kInviteIdStep == code;
    return isCode && number < kPeople ? PersonId(static_cast<uint32_t>(number)) : Guid();
}

Profile ProfileOf(Player& player, const Guid& who) {
    const Guid guild = GuildOf(player, who);
    const Text guildName = guild.IsEmpty() ? "" : GuildName(player, guild);
    const std::optional<uint32_t> number = PersonNumber(who);
    if (!number) {
        if (who != player.Id()) throw KeyNotFound("Nobody has the id " + who.ToText());
        const AccountData& own = *player.Account();
        return {.AccountId = who,
                .InviteId = own.InviteId,
                .Name = own.Name,
                .Message = own.Message,
                .GuildName = guildName,
                .Lv = own.Level,
                .MainHeroBookId = own.MainHeroBookId,
                .MainStickersId = own.MainStickersId,
                .DesignationId = own.DesignationId,
                .GuildDesignationId = own.GuildDesignationId,
                .LoginTime = player.Now};
    }
    const bool isNeighbour = *number < kNeighbours;
    const uint32_t mainHero = FavouritesOf(*number).First();
    const auto guildTitles = player.Tables.Designations.All();
    return {.AccountId = who,
            .InviteId = Format("{0}", kFirstInviteId + *number * kInviteIdStep),
            .Name = isNeighbour ? Say(player, NeighbourWords()[*number].Name) : PlainName(player, *number - kNeighbours),
            .Message = Say(player, NeighbourWords()[*number % kNeighbours].Words),
            .GuildName = guildName,
            .Lv = LevelOf(player, *number),
            .MainHeroBookId = mainHero,
            .MainStickersId = PictureOf(who, mainHero),
            .DesignationId = TitleOf(who, LevelOf(player, *number)),
            .GuildDesignationId = guild.IsEmpty() ? 0 : guildTitles[Fate(who, "GuildTitle") % guildTitles.Count()]->Id,
            .LoginTime = LastVisit(who, player.Now)};
}

int32_t LevelOf(Player& player, const Guid& who) {
    const std::optional<uint32_t> number = PersonNumber(who);
    return number ? LevelOf(player, *number) : player.Account()->Level;
}

int64_t ByStrength(Player& player, const Guid& who, int64_t amount) {
    constexpr int64_t kUsual = 60;
    return amount * LevelOf(player, who) / kUsual;
}

Possessions PossessionsOf(Player& player, const Guid& who) {
    const std::optional<uint32_t> number = PersonNumber(who);
    if (!number) return {player.Heroes(), player.Equips(), HeroProcess::CalTotalBattlePower(player.Tables, player.Heroes())};
    Possessions possessions = PersonOf(player, *number)->Own;
    // The rival keeps up with the player, as in every ranking.
    if (*number == static_cast<uint32_t>(Known::Rival)) possessions.Power = PossessionsOf(player, player.Id()).Power;
    return possessions;
}

Array<Ref<PVPRivalHero>> TeamOf(Player& player, const Guid& who, int32_t waves) {
    const std::optional<uint32_t> number = PersonNumber(who);
    Array<Ref<PVPRivalHero>> fighters = number ? PersonOf(player, *number)->Fighters : FightersOf(player);
    fighters.RemoveIf([&](const Ref<PVPRivalHero>& fighter) { return fighter->Wave > waves; });
    return fighters;
}

Array<Ref<HeroWave>> WavesOf(const Array<Ref<PVPRivalHero>>& team, int32_t waves) {
    Array<Ref<HeroWave>> all;
    for (int32_t wave = 1; wave <= waves; ++wave) all.Add(New<HeroWave>());
    for (const Ref<PVPRivalHero>& hero : team) {
        auto member = New<CreateBattleHero>({.Hero = hero->Hero, .Position = hero->Position});
        for (const Ref<EquipData>& piece : {hero->Equip1, hero->Equip2, hero->Equip3}) {
            if (piece) member->Equips.Add(piece);
        }
        all[hero->Wave - 1]->Heros.Add(member);
    }
    return all;
}

static Ref<TeamClearHeroData> LineOf(Player& player, uint8_t position, const Ref<HeroData>& hero, const Array<Ref<EquipData>>& pieces) {
    BattleUnit unit(player.Tables, hero);
    unit.InitializeEquip(player.Tables, pieces);
    unit.InitializeBattlePower();
    auto line = New<TeamClearHeroData>({.Position = position,
                                        .HeroId = hero->HeroId,
                                        .Level = hero->Level,
                                        .RankLevel = hero->RankLevel,
                                        .BreakthroughLevel = hero->BreakthroughLevel,
                                        .Power = unit.BattlePower,
                                        .HP = unit.MaxHP()});
    for (const Ref<EquipData>& piece : pieces) line->EquipIds.Add(piece ? piece->EquipId : 0);
    return line;
}

int64_t PowerOf(Player& player, const Array<Ref<PVPRivalHero>>& team) {
    int64_t power = 0;
    for (const Ref<PVPRivalHero>& fighter : team)
        power += LineOf(player, fighter->Position, fighter->Hero, {fighter->Equip1, fighter->Equip2, fighter->Equip3})->Power;
    return power;
}

Text LineupOf(Player& player, const Guid& who) {
    auto wave = New<TeamClearWaveData>();
    for (const Ref<PVPRivalHero>& fighter : TeamOf(player, who))
        wave->Heros.Add(LineOf(player, fighter->Position, fighter->Hero, {fighter->Equip1, fighter->Equip2, fighter->Equip3}));
    return ToJson(TeamClearWaveHeroInfoData {.Wavres = {wave}});
}

Text LineupOf(Player& player, const Array<Ref<HeroWave>>& waves) {
    TeamClearWaveHeroInfoData lineup;
    for (const Ref<HeroWave>& wave : waves) {
        const Ref<TeamClearWaveData> line = lineup.Wavres.Emplace(New<TeamClearWaveData>());
        for (const Ref<CreateBattleHero>& hero : wave->Heros) line->Heros.Add(LineOf(player, hero->Position, hero->Hero, hero->Equips));
    }
    return ToJson(lineup);
}

}  // namespace server
