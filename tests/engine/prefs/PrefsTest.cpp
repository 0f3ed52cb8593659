#include "engine/prefs/Prefs.h"
#include "tests/engine/TemporaryFolder.h"

using namespace engine;

TEST(Prefs, KeepsEachTypeOverRuns) {
    TemporaryFolder folder;
    Prefs::Reload();
    Prefs::SetInt("level", -7);
    Prefs::SetFloat("volume", 0.1f);
    Prefs::SetText("name", "林\n\"x\"");
    Prefs::SetInt("gone", 1);
    Prefs::Delete("gone");
    Prefs::Save();
    Prefs::SetInt("level", 8);
    Prefs::Reload();

    EXPECT_EQ(Prefs::GetInt("level"), -7);
    EXPECT_EQ(Prefs::GetFloat("volume"), 0.1f);
    EXPECT_EQ(Prefs::GetText("name"), "林\n\"x\"");
    EXPECT_FALSE(Prefs::Has("gone"));
    EXPECT_EQ(Prefs::GetInt("volume", 3), 3);
    EXPECT_EQ(Prefs::GetText("none", "-"), "-");

    namespace fs = std::filesystem;
    auto rights = fs::status(std::string(folder.Path + "/preferences.json")).permissions();
    EXPECT_EQ(rights & (fs::perms::group_all | fs::perms::others_all), fs::perms::none);
    Prefs::Reload();
}

TEST(Platform, KeepsTheDeviceId) {
    TemporaryFolder folder;
    Text id = Platform::DeviceId();
    EXPECT_EQ(id.Length(), 36u);
    EXPECT_EQ(Platform::DeviceId(), id);
}
