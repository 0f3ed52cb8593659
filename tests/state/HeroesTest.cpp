#include "protocol/Heroes.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "state/extensions/HeroExtensions.h"
#include "state/heroes/HeroSortFilterData.h"
#include "state/managers/HeroManager.h"
#include "state/managers/TeamManager.h"
#include "state/teams/TeamClearShowData.h"
#include "tests/state/SampleLogin.h"
#include "tests/state/StateClient.h"

using namespace game;

TEST_F(StateClient, GetHeroFindsTheFirstHeroOfAKind) {
    auto hero = [](uint8_t id, uint32_t kind) { return New<HeroData>({.UniqueId = Id(id), .HeroId = kind}); };
    auto& heroes = Service<HeroManager>();
    Receive<M2C_LoadHero>({.Heros = {hero(1, 7), hero(2, 7)},
                           .HeroSelectGrowSps = {New<HeroSelectGrowSpData>({.GroupId = 1, .Selects = "[101,205]"}),
                                                 New<HeroSelectGrowSpData>({.GroupId = 2, .Selects = "[-1"})}});
    EXPECT_EQ(heroes.GetHero(7)->UniqueId, Id(1));
    Receive<M2C_UpdateHero>({.UpdateDatas = {hero(3, 8)}, .RemoveDatas = {Id(1), Id(3)}});
    EXPECT_EQ(heroes.GetHero(7)->UniqueId, Id(2));
    EXPECT_FALSE(heroes.GetHero(8));
    EXPECT_EQ(heroes.GetSelectGrowSpHeroIds(1), (Ids {101, 205}));
    EXPECT_TRUE(heroes.GetSelectGrowSpHeroIds(2).IsEmpty());
}

TEST_F(StateClient, AHeroSaysWhatFitsTheDay) {
    using enum VoiceUse;
    Service<HeroManager>().UpdateHero({New<HeroData>({.HeroId = 7, .FavorabilityLevel = 5})});
    GData::SetServerTime(DateTime(2028, 2, 29));
    struct Case {
        VoiceUse Use;
        Text Parameter;
        bool IsSaid;
        uint32_t Favorability = 0;
    };
    const Case cases[] {{Login, "", true, 5},
                        {Login, "", false, 6},
                        {Birthday, "", false},
                        {NewYear, "", false},
                        {SpecialDay, "2/29", true},
                        {SpecialDay, "2/29/2028", false},
                        {SpecialPeriod, "2/28-3/1", true},
                        {SpecialPeriod, "2/29-2/29", true},
                        {SpecialPeriod, "12/20-3/1", false},
                        {SpecialPeriod, "2/1-2/30", false},
                        {RelationalVoice, "x;7;8", true},
                        {RelationalVoice, "8;7", false}};
    for (const Case& at : cases) {
        game::Fill(Rows.Voice, {{.GroupId = 7, .FavorabilityLevelOpen = at.Favorability, .Use = at.Use, .UseParameter = at.Parameter}});
        EXPECT_EQ(bool(Service<HeroManager>().GetVoiceXmlsRandomOne(7, {at.Use})), at.IsSaid) << NameOf(at.Use) << at.Parameter;
        EXPECT_TRUE(Service<HeroManager>().GetVoiceXmls(7, {Die}).IsEmpty());
    }
}

TEST_F(StateClient, AHeroHasThreeLimitsOfItsLevel) {
    game::Fill(Rows.Parameter,
               {{ParameterDefine::Hero_Breakthrough_PlayerLv_Limit_1, 10}, {ParameterDefine::Hero_Breakthrough_PlayerLv_Limit_7, 50}});
    game::Fill(Rows.HeroBreakthroughMaterial, {{7, 8, 90}, {7, 0, 20}, {7, 1, 40}});
    BattleUnit hero;
    hero.Id = 7;
    auto limits = [&](int32_t level, int32_t breakthrough, int32_t playerLevel) {
        hero.Level = level;
        hero.BreakthroughLevel = breakthrough;
        return std::tuple(HeroManager::IsHeroMaxLevelWithBreakthrough(hero), HeroManager::IsHeroMaxLevelWithPlayerLevel(hero, playerLevel),
                          HeroManager::IsHeroMaxLevelWithMaxBreakthrough(hero));
    };
    EXPECT_EQ(limits(20, 0, 9), std::tuple(true, true, false));
    EXPECT_EQ(limits(20, 0, 10), std::tuple(true, false, false));
    EXPECT_EQ(limits(40, 1, 49), std::tuple(true, true, false));
    EXPECT_EQ(limits(90, 5, 0), std::tuple(false, false, true));
}

TEST_F(StateClient, SkillsAreDescribedLineByLine) {
    game::Fill(Rows.String, {{{1403, "a foe"}},
                             {{1453, "fire"}},
                             {{1471, "wait {0}"}},
                             {{1472, "{1}: {3}"}},
                             {{1473, "{0}, {1}:"}},
                             {{1476, "- {0}"}},
                             {{1530, "{0:0.##%} against {1}"}},
                             {{1601, "hit {0}"}},
                             {{1604, "gives {1}"}},
                             {{1611, "more on {1}"}},
                             {{1631, "below {2}"}}});
    game::Fill(Rows.Buff, {{.Id = 5, .Effect = BuffEffect::Element_Damage_Add, .Parameter1 = Decimal(1) / 10, .Parameter2 = 1}});
    game::Fill(Rows.SkillEffect, {{.GroupId = 1, .Effect = SkillEffectType::Attack, .Parameter1 = 2},
                                  {.GroupId = 1, .Effect = SkillEffectType::Add_Buff, .Parameter2 = 5},
                                  {.GroupId = 1, .Effect = SkillEffectType::Attack_Element_Add, .Parameter2 = 1}});
    SkillSetting skill {.Id = 1, .Type = SkillType::ActiveSkill, .Target = SkillTargetType::Enemy_One, .EffectGroupId = 1, .CDRound = 3};
    auto comment = [&] { return HeroExtensions::ParseSkillComment(Rows, &skill).Replace(" %", "%"); };
    EXPECT_EQ(comment(), "a foe: more on fire\n- hit 200.00%\n- gives 10% against fire");
    skill.CommentFormat = "{4} ({2})";
    EXPECT_EQ(comment(), "hit 200.00% (wait 3)");
    skill.CommentFormat = "{6}";
    EXPECT_EQ(comment(), "Skill Error");
    skill = {.Id = 1,
             .Type = SkillType::TriggerSkill,
             .Condition = SkillConditionType::HP_Between_Percent,
             .ConditionParameter1 = 30,
             .Target = SkillTargetType::Enemy_One,
             .CDRound = 2};
    EXPECT_EQ(comment(), "below 30, a foe:\nwait 2");

    ShowArguments({1009});
    EXPECT_EQ(HeroExtensions::ToMessage(HeroStrengthenResultType(20)), "1009: 20");
}

TEST_F(StateClient, EverySampleSkillCanBeDescribed) {
    SampleLogin::PrepareClient();
    for (Row<SkillSetting> skill : Rows.Skill) {
        const Text comment = HeroExtensions::ParseSkillComment(Rows, skill);
        EXPECT_FALSE(comment.IsEmpty() || comment.Contains("string#") || comment == "Skill Error") << skill->Id << ": " << comment;
        Text last = comment;
        for (int32_t level = 2; level <= skill->MaxLevel; ++level) {
            const Text raised = HeroExtensions::ParseSkillComment(Rows, SkillInfo(Rows, skill, ElementType::None, level, 0));
            EXPECT_NE(std::exchange(last, raised), raised) << skill->Id << " gains nothing by level " << level;
        }
        for (SkillEffectInfo effect : SkillInfo(Rows, skill, ElementType::None, 1, 0).EffectInfos) {
            if (effect.Parameter5 == 0) continue;
            const auto text = [&] { return HeroExtensions::ParseSkillEffectComment(Rows, effect, 1); };
            const Text before = text();
            ++effect.Parameter5;
            EXPECT_NE(text(), before) << skill->Id << " hides how often its buff works";
        }
    }
}

TEST_F(StateClient, APreviewLeavesTheHeroAlone) {
    auto hero = New<HeroData>({.Level = 9, .Skills = {New<HeroSkill>()}, .ARMS_Add = "1", .FaceMaskUse = true});
    Ref<HeroData> preview = HeroExtensions::Clone(hero);
    ++preview->Skills[0]->Level;
    EXPECT_EQ(hero->Skills[0]->Level, 1);
    EXPECT_EQ(std::tuple(preview->Level, preview->ARMS_Add.IsNull(), preview->FaceMaskUse), std::tuple(9, true, false));
}

TEST_F(StateClient, HeroListsAreSortedFilteredAndRemembered) {
    game::Fill(Rows.HeroBook, {{.Id = 1, .BookId = 20}, {.Id = 2, .BookId = 10}, {.Id = 3, .BookId = 10}, {.Id = 4, .BookId = 30}});
    Array<Ref<BattleUnit>> heroes;
    for (auto [id, rare] : {std::pair {1u, RareType::SSR}, {2u, RareType::SSR}, {3u, RareType::SSR}, {4u, RareType::None}}) {
        BattleUnit& hero = *heroes.Emplace(New<BattleUnit>());
        hero.Id = id;
        hero.Rare = rare;
    }
    HeroSortFilterData list(HeroSortUse::HeroSelectWnd);
    auto shown = [&] { return Each(list.Sort(list.Filter(heroes), Rows), &BattleUnit::Id); };
    EXPECT_EQ(shown(), (Ids {1, 3, 2, 4}));
    list.SortType = HeroSortType::HeroBook;
    EXPECT_EQ(shown(), (Ids {3, 2, 1, 4}));
    list.IsPositive = true;
    EXPECT_EQ(shown(), (Ids {2, 3, 1, 4}));
    list.IsRare_SSR = false;
    EXPECT_EQ(shown(), Ids {4});

    list.SavePlayerPrefs();
    EXPECT_EQ(HeroSortFilterData(HeroSortUse::HeroSelectWnd).SortType, HeroSortType::HeroBook);
    PlayerPrefsManager::SetHeroSortType(HeroSortUse::HeroSelectWnd, 1141);
    EXPECT_EQ(HeroSortFilterData(HeroSortUse::HeroSelectWnd).SortType, HeroSortType::Level);
}

TEST_F(StateClient, ABrokenTeamOfAnotherPlayerReadsAsEmpty) {
    auto waves = [](const Text& json) { return TeamClearShowData(New<TeamClearData>({.WaveHeroInfo = json})).HeroWaves(); };
    EXPECT_EQ(waves(R"({"Wavres": [null, {"IsAuto": true, "Heros": [null, {"HeroId": 7}]}]})")[1]->Heros[0]->HeroId, 7u);
    for (Text json : {Text(), Text("null"), Text("[1]"), Text(R"({"Wavres": [{"Heros": [{"Position": 300}]}]})")})
        EXPECT_TRUE(waves(json).IsEmpty()) << json;
}

TEST_F(StateClient, AFreeSlotIsNoMemberAndWearsNothing) {
    auto& teams = Service<TeamManager>();
    teams.LoadData({New<TeamData>({.Team = 1, .Members = {nullptr, New<TeamMemberData>({.HeroId = Id(1), .EquipId3 = Id(7)})}}),
                    New<TeamData>({.Team = 2, .Members = {New<TeamMemberData>()}}), New<TeamData>({.Team = 3, .Members = nullptr})});
    for (uint32_t team : {1, 2, 3, 4}) EXPECT_EQ(teams.CheckTeamHasMember(team), team == 1) << team;
    for (uint8_t id : {0, 1, 7}) EXPECT_EQ(teams.IsEquipInTeam(Id(id)), id == 7) << int {id};
}
