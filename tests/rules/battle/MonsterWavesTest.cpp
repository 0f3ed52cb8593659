/*
 * Loads a small set of settings from XML held in memory and checks how the rows of one monster
 * group become waves. Rows are gathered by their wave number, gaps in the numbers close up, and
 * the given HP goes to the boss alone.
 */
#include "protocol/records/Battles.h"
#include "settings/GameSettingContext.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

TEST(MonsterWaves, ComeInOrderAndTheBossHasTheHPThatIsLeft) {
    const std::map<std::string_view, std::string_view> files {
        {"environment_variable.xml", "<root><environment_variable id='1' value='+09'/><environment_variable id='2' value='4:00'/></root>"},
        {"monster_group.xml", R"(<root>
            <monster_group Id="1" GroupId="7" Wave="3" Boss="是"/>
            <monster_group Id="2" GroupId="7" Wave="1"/>
            <monster_group Id="3" GroupId="8" Wave="1"/>
            <monster_group Id="4" GroupId="7" Wave="3"/>
        </root>)"},
    };
    GameSettingContext settings;
    settings.LoadFromXmlFiles([&](const LoadXmlFileStep& step) {
        auto file = files.find(step.FileName);
        // Files that the map lacks get an empty root, so their tables simply stay without rows.
        step.LoadXml(file == files.end() ? "<root/>" : file->second);
    });
    auto waves = MonsterWave::GenerateMonsterWave(settings, 7, 500);
    std::vector<std::tuple<int, uint32_t, int64_t>> monsters;
    for (uint32_t wave = 0; wave < waves.Count(); ++wave) {
        for (const auto& monster : waves[wave]->Monsters) monsters.emplace_back(wave, monster->MonsterGroupId, monster->StartHP);
    }
    // Wave 3 becomes index 1, since group 7 has no wave 2; -1 marks monsters without a given HP.
    EXPECT_EQ(monsters, (decltype(monsters) {{0, 2, -1}, {1, 1, 500}, {1, 4, -1}}));

    auto none = MonsterWave::GenerateMonsterWave(settings, 9);
    EXPECT_TRUE(none.IsEmpty() && !none.IsNull());
}

}  // namespace
