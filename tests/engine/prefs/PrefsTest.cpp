#include "engine/platform/Files.h"
#include "engine/platform/UserFiles.h"
#include "engine/prefs/Prefs.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/libs/utilities/TemporaryVariable.h"

using namespace engine;

TEST(Prefs, KeepsValuesOfEachTypeBetweenRuns) {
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

TEST(Prefs, KeepsACopyOfWhatItCannotRead) {
    TemporaryFolder folder;
    WriteFile(folder.Path + "/preferences.json", AsBytes("[{"));
    Log::Capture log;
    Prefs::Reload();
    Prefs::SetInt("level", 1);
    Prefs::Save();
    EXPECT_EQ(AsText(ReadFile(folder.Path + "/preferences.json.damaged-1")), "[{");
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetInt("level"), 1);
    Prefs::Reload();
}

TEST(Prefs, AreSavedSomeSecondsAfterAChange) {
    TemporaryFolder folder;
    TestEngine engine;
    Prefs::Reload();
    Prefs::SetInt("level", 1);
    Prefs::SaveInTime();
    EXPECT_TRUE(ReadFile(folder.Path + "/preferences.json").IsNull());
    engine.Advance(4, 4);
    Prefs::SaveInTime();
    Prefs::Reload();
    EXPECT_EQ(Prefs::GetInt("level"), 1);
    Prefs::Reload();
}

TEST(Platform, KeepsTheDeviceId) {
    TemporaryFolder folder;
    Text id = Platform::DeviceId();
    EXPECT_EQ(id.Length(), 36u);
    EXPECT_EQ(Platform::DeviceId(), id);
    Log::Capture log;
    Platform::Settings().UserData = "/proc/nowhere";
    id = Platform::DeviceId();
    EXPECT_EQ(Platform::DeviceId(), id);  // it cannot be saved, but stays while the program runs
}

TEST(Platform, NeverTakesAnotherFolderForTheUsersData) {
    TemporaryFolder folder;
    const TemporaryVariable home("XDG_DATA_HOME", "/dev/null/data");
    Platform::Settings().UserData = "";
    EXPECT_EQ(Platform::UserData(), "/dev/null/data/lindenhall");
    EXPECT_THROW(ClaimFolder(Platform::UserData()), IoError);
}

TEST(Files, AFolderIsTrustedUnlessOthersCanChangeItButNotTheProgram) {
    namespace fs = std::filesystem;
    const TemporaryFolder temporary;
    const std::string above(temporary.Path), folder = above + "/folder";
    fs::create_directory(folder);
    EXPECT_TRUE(IsTrusted(folder));
    EXPECT_FALSE(IsTrusted(folder + "/missing"));

    fs::permissions(folder, fs::perms::all);
    EXPECT_FALSE(IsTrusted(folder));
    fs::permissions(above, fs::perms::all);
    EXPECT_TRUE(IsTrusted(folder));  // everybody could put another one in its place
    fs::permissions(above, fs::perms::all | fs::perms::sticky_bit);
    EXPECT_FALSE(IsTrusted(folder));

    fs::permissions(folder, fs::perms::owner_all);
    constexpr uid_t kSomebody = 1;
    if (chown(folder.c_str(), kSomebody, -1) != 0) return;  // only root can give a folder away
    EXPECT_FALSE(IsTrusted(folder));
    const std::string link = above + "/link";
    fs::create_directory_symlink("/", link);
    EXPECT_TRUE(IsTrusted(link));
    ASSERT_EQ(lchown(link.c_str(), kSomebody, -1), 0);
    EXPECT_FALSE(IsTrusted(link));  // its owner can lead it elsewhere
    ASSERT_EQ(chown(above.c_str(), kSomebody, -1), 0);
    EXPECT_TRUE(IsTrusted(folder));
}

TEST(Files, OnlyOneProgramCanClaimAFolder) {
    TemporaryFolder folder;
    WriteFile(folder.Path + "/cache/half.1-1.new", AsBytes("secret"));
    const auto whole = {"/whole", "/player.records.new", "/player.records.2026-12-31.new"};
    for (const char* name : whole) WriteFile(folder.Path + name, {});
    EXPECT_TRUE(ClaimFolder(folder.Path));
    EXPECT_FALSE(ClaimFolder(folder.Path));  // nor can the same program claim it twice
    EXPECT_TRUE(ReadFile(folder.Path + "/cache/half.1-1.new").IsNull());
    for (const char* name : whole) EXPECT_FALSE(ReadFile(folder.Path + name).IsNull()) << name;
}
