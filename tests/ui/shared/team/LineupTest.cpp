#include "core/Tables.h"
#include "rules/battle/BattleUnit.h"
#include "rules/equips/EquipProcess.h"
#include "rules/stages/StageRows.h"
#include "state/managers/EquipManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/team/TeamSamples.h"
#include "ui/team/copies/HeroLines.h"
#include "ui/team/pickers/EquipChoice.h"
#include "ui/team/pickers/HeroChoice.h"
#include "ui/team/suggest/EditTeamSuggestData.h"

using namespace game;

namespace {

constexpr uint32_t kSword = 30101, kOtherSword = 30201, kUnknown = 99;

/// Replaces all gear of the player by swords of these levels, and returns their ids.
Array<Guid> OwnSwords(std::initializer_list<int32_t> levels) {
    Array<Ref<EquipData>> pieces;
    Array<Guid> ids;
    for (int32_t level : levels) pieces.Add(New<EquipData>({.UniqueId = ids.Emplace(Guid::NewGuid()), .EquipId = kSword, .Level = level}));
    Service<EquipManager>().LoadData(pieces, Empty);
    return ids;
}

bool Nobody(const BattleUnit&) {
    return false;
}

}  // namespace

TEST_F(TestClient, FitsAClearWaveToWhatThePlayerOwns) {
    const Array<Guid> swords = OwnSwords({3, 9, 9});
    const TeamClearShowData record(
        ClearRecord({{ClearHero(5, OwnHero(0).HeroId, {kSword}), ClearHero(1, kUnknown, {kSword}),
                      ClearHero(2, OwnHero(1).HeroId, {kUnknown, kSword}), ClearHero(9, OwnHero(2).HeroId),
                      ClearHero(3, OwnHero(3).HeroId, {kOtherSword, kSword}), ClearHero(4, OwnHero(4).HeroId, {kSword})}}));
    std::set<Guid> used {swords[0]};
    EXPECT_EQ(ToWave(FitClearWave(ClearWaveOf(record, 1), used), 1), (Members {{1, 1},
                                                                               {1, 2, OwnHero(1).UniqueId, swords[1]},
                                                                               {1, 3, OwnHero(3).UniqueId},
                                                                               {1, 4, OwnHero(4).UniqueId, swords[2]},
                                                                               {1, 5, OwnHero(0).UniqueId}}));
}

TEST_F(TestClient, ACopyPassesOverBadPositionsAndOtherWaves) {
    auto team = New<TeamData>();
    for (uint32_t i = 0; uint8_t position : {0, 6, 2, 3})
        team->Members.Add(New<TeamMemberData>({.Position = position, .HeroId = OwnHero(i++).UniqueId}));
    const Lineup copy = CopyStageTeam(team, {.CheckOtherWaveAction = [](const Guid& hero) { return hero == OwnHero(3).UniqueId ? 2 : 0; }});
    EXPECT_EQ(ToWave(copy, 1), (Members {{1, 1}, {1, 2, OwnHero(2).UniqueId}, {1, 3}, {1, 4}, {1, 5}}));
    EXPECT_TRUE(copy.HasSkipped);
}

TEST_F(LatePlayer, SuggestsTheBestByEachOrder) {
    using Value = EditTeamSuggestData::HeroValueType;
    const std::pair<Value, int64_t (*)(const BattleUnit&)> cases[] {
        {Value::BattlePower, [](const BattleUnit& hero) { return hero.BattlePower; }},
        {Value::Lv, [](const BattleUnit& hero) { return int64_t {hero.Level}; }},
        {Value::Atk, [](const BattleUnit& hero) { return int64_t {hero.BaseAtk()}; }},
        {Value::Hp, [](const BattleUnit& hero) { return hero.MaxHP(); }},
        {Value::Def, [](const BattleUnit& hero) { return int64_t {hero.BaseDef()}; }},
    };
    for (const auto& [value, key] : cases) {
        auto rank = [&](const Ref<BattleUnit>& hero) { return std::tuple(key(*hero), hero->Rare, hero->Level, hero->Id); };
        Array<Ref<BattleUnit>> all;
        for (const Ref<HeroData>& hero : Service<HeroManager>().Datas()) all.Add(OwnUnit(hero->UniqueId));
        std::ranges::sort(all, std::greater(), rank);
        EditTeamSuggestData data;
        data.HeroValue = value;
        std::set<Guid> used;
        const Lineup lineup = data.TrySetSuggessTeamData({}, [&](const BattleUnit& hero) { return hero.Id == all[0]->Id; }, used);
        for (size_t i = 0; i < MaxPosition; ++i) {
            EXPECT_EQ(lineup.Heros.at(i)->Id, all[i + 1]->Id) << int(value);
            EXPECT_EQ(EquipRowsOf(*lineup.Equips.at(i))[0]->Kind, HeroArmsToEquipKind(all[i + 1]->Arms));
        }
        EXPECT_EQ(EquipsOf(ToWave(lineup, 1)).size(), 15u);
    }
}

TEST_F(TestClient, RequiredHeroesComeFirstAndPassNoFilter) {
    game::Fill(Service<GameSettingContext>().Stage, {{.Id = 1, .NeedHeros = {OwnHero(9).HeroId, kUnknown, OwnHero(6).HeroId}}});
    EditTeamSuggestData data;
    data.HeroElement = EditTeamSuggestData::HeroElementType::None;
    std::set<Guid> used;
    const TeamHeros heros = data.TrySetSuggessTeamData(Tables().Stage.Find(1), [](const BattleUnit&) { return true; }, used).Heros;
    EXPECT_EQ(heros[0]->Id, OwnHero(6).HeroId);
    EXPECT_EQ(heros[1]->Id, OwnHero(9).HeroId);
    EXPECT_FALSE(heros[2]);
}

TEST_F(TestClient, OrdersGearByTheChosenStatsAlone) {
    using Arms = EditTeamSuggestData::EquipArmsValueType;
    const Array<Guid> swords = OwnSwords({1, 9, 5, 9});
    EditTeamSuggestData::Pieces pieces;
    for (const Ref<EquipData>& piece : Service<EquipManager>().Datas()) pieces.emplace_back(Tables(), piece);
    EditTeamSuggestData data;
    data.EquipArmsValue = Arms::InitialAtk;
    EXPECT_EQ(data.EquipArmsOrder(pieces, EquipKind::Sword), (Array {swords[1], swords[3], swords[2], swords[0]}));
    EXPECT_TRUE(data.EquipArmsOrder(pieces, EquipKind::Bow).IsEmpty());
    data.EquipArmsValue = {};
    EXPECT_EQ(data.EquipArmsOrder(pieces, EquipKind::Sword), swords);

    std::set<Guid> used(swords.begin(), swords.end());
    EXPECT_TRUE(EquipsOf(ToWave(data.TrySetSuggessTeamData({}, Nobody, used), 1)).empty());
}

TEST_F(TestClient, AHeroOfAnotherWaveIsTakenOnlyByItsButtonAndForGood) {
    auto unit = [](uint32_t index) { return OwnUnit(OwnHero(index).UniqueId); };
    auto bansHero2 = [](uint32_t id, const Guid&) { return HeroEligibility {.Usable = id != OwnHero(2).HeroId}; };
    auto hero3IsDead = [](const BattleUnit& hero) { return HeroState {true, hero.Id == OwnHero(3).HeroId ? 0 : 5}; };
    auto hero1IsInWave2 = [](const Guid& hero) { return hero == OwnHero(1).UniqueId ? 2 : 0; };
    HeroChoice choice({unit(0)}, {.CheckBanAction = bansHero2, .GetStateAction = hero3IsDead, .CheckOtherWaveAction = hero1IsInWave2});
    EXPECT_EQ(choice.MarksOf(unit(0)).Tip, GetString(6021));
    for (uint32_t index : {2, 3, 1}) choice.ClickHeroObj(unit(index), false);
    EXPECT_FALSE(choice.HasChange());
    EXPECT_EQ(choice.MarksOf(unit(1)).Tip, FormatString(6082, GetString(6022)));
    EXPECT_TRUE(choice.MarksOf(unit(1)).OffersMove);

    choice.ClickHeroObj(unit(1), true);
    choice.ClickHeroObj(unit(0), false);
    EXPECT_EQ(choice.TakenFromOtherWaves(), Array {OwnHero(1).UniqueId});
    EXPECT_EQ(choice.MarksOf(unit(1)).Tip, "");
    EXPECT_TRUE(choice.HasChange());
}

TEST_F(TestClient, APieceOfAnotherWaveIsTakenOnlyByItsButton) {
    const Guid piece = Guid::NewGuid();
    EquipChoice choice({EditEquipData {}},
                       {.CheckEquipOtherWaveAction = [](const Guid& id) { return id.IsEmpty() ? WavePlace() : WavePlace {3, 4}; }});
    choice.ClickEquip(piece, false);
    EXPECT_FALSE(choice.HasChange());
    EXPECT_EQ(choice.MarksOf(piece).Tip, FormatString(6083, GetString(6067)));
    choice.ClickEquip(piece, true);
    EXPECT_EQ(choice.DataInUse().Equip1, piece);
    EXPECT_EQ(choice.TakenFromOtherWaves(), Array {piece});
    EXPECT_FALSE(choice.MarksOf(piece).OffersMove);
}

TEST(WaveMarks, TellWhichWavesFought) {
    using Wave = Array<Ref<TeamClearHeroData>>;
    const Wave lives {ClearHero(1, 1)}, fell {ClearHero(1, 1, Empty, 0)}, nobody = Empty;
    const struct {
        Array<Wave> Waves;
        int32_t Number;
        WaveMarks Marks;
    } cases[] {
        {{}, 1, {.Manual = true}},
        {{lives}, 1, {.Win = true, .Manual = true}},
        {{fell}, 1, {.Manual = true}},
        {{lives}, 2, {}},
        {{lives, nobody}, 2, {}},
        {{lives, fell}, 2, {.Manual = true}},
        {{fell, lives}, 2, {.Manual = true}},
        {{fell, lives, lives}, 3, {.NotUsed = true}},
    };
    for (int i = 0; const auto& [waves, number, marks] : cases)
        EXPECT_EQ(WaveMarks::Of(TeamClearShowData(ClearRecord(waves)), number), marks) << i++;
}
