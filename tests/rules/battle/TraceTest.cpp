#include "libs/settings/SettingIO.h"
#include "libs/utilities/Json.h"
#include "rules/battle/BattleModel.h"
#include "tests/battle/BattleWorld.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace game {

namespace {

namespace fs = std::filesystem;

/// Runs battle-trace on the tables of `World`, written to files.
class BattleTrace : public testing::Test {
protected:
    const fs::path Folder = fs::temp_directory_path() / ("battle-trace-" + std::string(Guid::NewGuid().ToText()));
    BattleWorld World;

    BattleTrace() {
        fs::create_directories(Folder / "tables");
        auto& settings = const_cast<GameSettingContext&>(World.Settings());
        for (const PropertyMeta& meta : settings.Metas()) {
            const XmlSettingFileAttribute& file = meta.Row->Files.front();
            Text xml = XmlSettingSerializer(meta.Row->Type()).WriteXml(meta.Table(settings).Entries(), file.NodeName);
            SettingIO::SaveFile((Folder / "tables" / file.FileName).string(), xml.View());
        }
        fs::remove(Folder / "tables" / "environment_variable.xml");  // battles go without it
    }
    ~BattleTrace() override { fs::remove_all(Folder); }

    std::string Run(const std::string& options) {
        const fs::path program = fs::read_symlink("/proc/self/exe").parent_path() / "battle" / "battle-trace";
        const std::string command =
            "cd '" + Folder.string() + "' && '" + program.string() + "' tables record.json " + options + " > trace.txt";
        EXPECT_EQ(std::system(command.c_str()), 0);
        return std::string(SettingIO::LoadFile((Folder / "trace.txt").string()));
    }
};

TEST_F(BattleTrace, WritesTheSameForABattleAndItsReplay) {
    const Ref<CreateBattleData> data = World.MakeBattle(3);
    SettingIO::SaveFile((Folder / "record.json").string(), ToJson(*data).View());
    BattleModel model(World.Settings(), data);
    model.SimulateBattle();

    const std::string trace = Run("--orders orders.json");
    EXPECT_EQ(std::ranges::count(trace, '\n'), model.BattleOrders.Count() + 2);
    EXPECT_TRUE(trace.starts_with(R"({"start":[[[{"Id":)"));
    const std::string end = R"({"end":{"Result":)" + std::to_string(static_cast<int>(model.GetBattleEndResult()));
    EXPECT_NE(trace.find(end), std::string::npos);
    EXPECT_TRUE(trace.ends_with(R"("draws":)" + std::to_string(model.Seed().Draws()) + "}\n"));
    EXPECT_EQ(Run("--replay orders.json"), trace);
}

}  // namespace

}  // namespace game
