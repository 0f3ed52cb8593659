#include "libs/settings/SettingIO.h"
#include "libs/utilities/Cipher.h"
#include "settings/GameSettingSyncer.h"
#include "settings/GameTools.h"
#include "settings/SettingLoader.h"
#include "settings/Texts.h"
#include "tests/settings/GameTables.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace game {
namespace {

constexpr std::string_view kText = "<string id='1' text='Hello'/>";

/// Runs each test in an empty folder of its own.
class SettingLoaderTest : public testing::Test {
protected:
    std::filesystem::path _old = std::filesystem::current_path(), _folder;

    void SetUp() override {
        std::string name = (std::filesystem::temp_directory_path() / "tables-XXXXXX").string();
        _folder = mkdtemp(name.data());
        std::filesystem::current_path(_folder);
    }
    void TearDown() override {
        std::filesystem::current_path(_old);
        std::filesystem::remove_all(_folder);
    }

    static std::string FileContent(std::string_view file) {
        std::string rows;
        if (file == "string.xml") rows = kText;
        if (file == "environment_variable.xml")
            rows = "<environment_variable id='1' value='+08'/><environment_variable id='2' value='5:00'/>";
        return "<root>" + rows + "</root>";
    }
    static void WriteTables(const std::string& folder) {
        std::filesystem::create_directories(folder);
        GameSettingContext settings;
        for (const PropertyMeta& meta : settings.Metas()) {
            for (const XmlSettingFileAttribute& file : meta.Row->Files)
                SettingIO::SaveFile(Format("{0}/{1}", folder, file.FileName), FileContent(file.FileName));
        }
    }
    static std::string Load(const Text& path, const SettingLoader::Download& download = {}) {
        GameSettingContext settings;
        try {
            if (!SettingLoader::LoadGameSetting(settings, path, {}, download)) return "false";
        } catch (const Error& error) {
            return error.what();
        }
        return std::string(GetString(settings, 1) + settings.SettingBytesHash);
    }
};

TEST_F(SettingLoaderTest, LoadsFoldersDataFilesAndAddresses) {
    WriteTables("http-tables");
    EXPECT_EQ(Load("http-tables"), "Hello");
    WriteTables("client/Assets/Resources/setting/jp");
    EXPECT_EQ(Load("{GUESS_CLIENT_PROJECT_SETTING}"), "Hello");
    SettingIO::SaveFile("client/Assets/Resources/setting/default.txt", "tw\r\n");
    EXPECT_TRUE(Load("{GUESS_CLIENT_PROJECT_SETTING}").ends_with("setting/tw"));

    Bytes file = SettingContextSeriailizationExtensions::SaveToSerializeStream(*LoadTables({{"string.xml", std::string(kText)}}));
    std::string_view content(reinterpret_cast<const char*>(file.begin()), file.Count());
    SettingIO::SaveFile("settings.bytes", content);
    std::string loaded = Load("settings.bytes");
    EXPECT_EQ(loaded.size(), std::string_view("Hello").size() + 32);

    std::string asked;
    auto download = [&](const Text& address) {
        asked = std::string(address);
        std::string_view name = address.View().substr(address.View().rfind('/') + 1);
        std::string xml = FileContent(name.substr(0, name.find('?')));
        return asked.find(".bytes") != std::string::npos ? file : Bytes(xml.begin(), xml.end());
    };
    EXPECT_EQ(Load("https://host/a.bytes", download), loaded);
    EXPECT_TRUE(asked.starts_with("https://host/a.bytes?v=6"));
    EXPECT_EQ(Load("http://host/tables?x=1", download), "Hello");
    EXPECT_EQ(asked, "http://host/tables/world_info.xml?x=1");
}

TEST_F(SettingLoaderTest, SaysWhatItCannotLoad) {
    EXPECT_EQ(Load(""), "false");
    EXPECT_EQ(Load("{GUESS_CLIENT_PROJECT_SETTING}"), "Try guess client project setting not found");
    EXPECT_EQ(Load("HTTP://host/a.bytes"), "Unrecognized setting file path: HTTP://host/a.bytes");
}

TEST(GameSettingSyncer, KeepsTheOldTablesUntilTheNewOnesAreThere) {
    GameSettingSyncer syncer;
    auto first = syncer.Settings();
    EXPECT_TRUE(syncer.Hash().IsNull());
    auto next = syncer.BeginReload();
    syncer.EndReload(nullptr, "h");
    EXPECT_EQ(syncer.Settings(), first);
    syncer.EndReload(next, "h");
    EXPECT_EQ(syncer.Settings(), next);
    EXPECT_EQ(syncer.Hash(), "h");
}

TEST(GameTools, EncipherTexts) {
    constexpr std::string_view key = "AAECAwQFBgcICQoLDA0ODw==", iv = "AAAAAAAAAAAAAAAAAAAAAA==";
    Text secret = GameTools::EncryptAES("Hello", key, iv);
    EXPECT_EQ(secret.Length(), 32u);
    EXPECT_EQ(GameTools::DecryptAES(secret, key, iv), "Hello");
    EXPECT_TRUE(GameTools::EncryptAES(Bytes(), key, iv).IsEmpty());
    EXPECT_THROW(GameTools::EncryptAES("a", "AAEC", iv), Error);
    EXPECT_THROW(GameTools::DecryptAES("00ff", key, iv), Error);
    EXPECT_EQ(GameTools::ByteArrayToString(GameTools::StringToByteArray("0AfF")), "0aff");
}

TEST(GameTools, DrawNumbers) {
    auto largest = [](std::span<uint8_t> bytes) { std::ranges::fill(bytes, 0xFF); };
    EXPECT_EQ(GameTools::Next(largest), 1);  // 4294967295 % 2147483647
    EXPECT_EQ(GameTools::Next(largest, 0), -1);
    EXPECT_EQ(GameTools::Next(largest, 10), 5);
    EXPECT_EQ(GameTools::Next(largest, 5, 8), 5);
    int32_t random = GameTools::Next(Utility::FillRandom, 5, 8);
    EXPECT_TRUE(random >= 5 && random < 8);
}

}  // namespace
}  // namespace game
