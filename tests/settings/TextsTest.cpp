#include "rules/arrive/ArriveRows.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "settings/Settings.h"
#include "settings/StringSetting.h"
#include "settings/StringWrap.h"
#include "settings/Texts.h"
#include "tests/settings/GameTables.h"

#include <gtest/gtest.h>

namespace game {
namespace {

class TextsTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        settings =
            LoadTables({{"string.xml",
                         "<string id='1' text='Hello'/><string id='2' text='{0} and {{1}}'/><string id='3' text=''/>"
                         "<string id='4' text='{5}'/><string id='12048' text='{0} x{1}'/>"},
                        {"parameter.xml", "<parameter id='5' value='-1'/><parameter id='4' value='70000'/>"},
                        {"reserved.xml", "<reserved id='1' text='adm'/>"},
                        {"filter.xml", "<filter id='1' text='rude'/>"},
                        {"item.xml", "<item Id='51' Name='Potion'/><item Id='52' Name='It&apos;s {a}'/><item Id='53'/>"},
                        {"arrive_raid_ranking_reward.xml", "<arrive_raid_ranking_reward Id='3' Ranking='2' RewardContentText='Gems'/>"}});
    }
    static void TearDownTestSuite() { settings = nullptr; }
    static std::string Render(const char* text) { return std::string(StringWrap::RenderToken(*settings, text)); }

    static std::unique_ptr<GameSettingContext> settings;
};
std::unique_ptr<GameSettingContext> TextsTest::settings;

TEST_F(TextsTest, AMissingTextShowsItsId) {
    EXPECT_EQ(GetString(*settings, 1), "Hello");
    EXPECT_EQ(GetString(*settings, 3), "string#3");  // an empty text is no text
    EXPECT_EQ(GetString(*settings, 3, "-"), "-");
    EXPECT_EQ(Format(*settings, 2, "a"), "a and {1}");
    EXPECT_EQ(Format(*settings, 1234, 5, nullptr, "x"), "string#1234 5,,x");
    EXPECT_EQ(Format(*settings, 1234), "string#1234 ");
    EXPECT_THROW(Format(*settings, 4, 1), FormatError);
}

TEST_F(TextsTest, ParametersMustFitTheirType) {
    EXPECT_EQ(GetIntParameter(*settings, ParameterDefine::Player_Max_Level, 99), -1);
    EXPECT_EQ(GetIntParameter(*settings, ParameterDefine::InitHeroID_1, 99), 99);
    EXPECT_EQ(GetParameter<uint32_t>(*settings, ParameterDefine::InitHeroID_1), 0u);
    EXPECT_EQ(GetParameter<int64_t>(*settings, ParameterDefine::Player_Max_Level), -1);
    EXPECT_EQ(GetParameter<float>(*settings, ParameterDefine::Team_Amount), 70000.0f);
    EXPECT_THROW(GetParameter<uint32_t>(*settings, ParameterDefine::Player_Max_Level), OverflowError);
    EXPECT_THROW(GetParameter<uint16_t>(*settings, ParameterDefine::Team_Amount), OverflowError);
}

TEST_F(TextsTest, NamesAndMessagesHaveTheirOwnForbiddenWords) {
    using enum Settings::CheckTextType;
    auto isOk = [](Settings::CheckTextType type, std::string_view text) { return Settings::CheckTextOK(*settings, type, text); };
    EXPECT_FALSE(isOk(PlayerName, "xadmy"));
    EXPECT_TRUE(isOk(PlayerMsg, "xadmy"));
    EXPECT_TRUE(isOk(GuildName, "rude"));
    EXPECT_FALSE(isOk(GuildAnnounce, "so rude"));
    EXPECT_FALSE(isOk(TeamName, "ab c"));
    EXPECT_TRUE(isOk(GuildSendMsg, "ab, c!"));
    EXPECT_FALSE(isOk(GuildSendMsg, "it's"));
    EXPECT_TRUE(isOk(PlayerName, ""));
    EXPECT_TRUE(isOk(Settings::CheckTextType(9), "adm'"));
}

TEST_F(TextsTest, TokensShowColumnsOfRows) {
    EXPECT_EQ(Render(""), "");
    EXPECT_EQ(Render("a @setting{ItemSetting#51.Name}, @setting{ItemSetting#51.Name}"), "a Potion, Potion");
    EXPECT_EQ(Render("@setting{ArriveRaidRankingRewardSetting#(3, 2).RewardContentText}"), "Gems");
    EXPECT_EQ(Render("@setting{ItemSetting#51.Icon} @setting{ItemSetting#51.Name}"), "@setting{ItemSetting#51.Icon} Potion");
    for (const char* unchanged :
         {"@setting{ItemSetting#50.Name}", "@setting{ItemSetting#abc.Name}", "@setting{ItemSetting#53.Name}", "@setting{ItemSetting#.Name}",
          "@setting{ItemSetting#51\n.Name}", "@setting{", "@setting{ItemSetting#51.Name"}) {
        EXPECT_EQ(Render(unchanged), unchanged);
    }
}

TEST_F(TextsTest, TokensFillFormats) {
    EXPECT_EQ(Render("@format{'{0}-{1}','a','b'}!"), "a-b!");
    EXPECT_EQ(Render("@format{'@setting{StringSetting#12048.text}','@setting{ItemSetting#51.Name}','16'}"), "Potion x16");
    EXPECT_EQ(Render("@format{'{0}','@setting{ItemSetting#52.Name}'}"), "It's {a}");
    EXPECT_EQ(Render("@format{'plain','a'}"), "plain");
    EXPECT_EQ(Render("@format{'{0}','a','b',}@format{'{1}','a''b'}"), "ab");
    for (const char* unchanged :
         {"@format{'x',}", "@format{'{0} {2}','a','b'}", "@format{'{0} {','a'}", "@format{'{0}','a'", "@format{'{0}','a\n'}"}) {
        EXPECT_EQ(Render(unchanged), unchanged);
    }
    std::string hostile;
    while (hostile.size() < 200'000) hostile += "@format{'a','";
    EXPECT_EQ(Render(hostile.c_str()), hostile);
}

TEST_F(TextsTest, TokensCanBeMadeForRowsAndFormats) {
    Text name = StringWrap::CreateSettingToken<ItemSetting>(51, &ItemSetting::Name);
    EXPECT_EQ(name, "@setting{ItemSetting#51.Name}");
    EXPECT_EQ(StringWrap::CreateFormatToken(12048, {name, "16"}),
              "@format{'@setting{StringSetting#12048.text}','@setting{ItemSetting#51.Name}','16'}");
    EXPECT_EQ(StringWrap::CreateFormatToken("x", {}), "@format{'x',}");
    EXPECT_EQ(StringWrap::CreateFormatToken("", {"a"}), "");
    EXPECT_EQ(StringWrap::CreateSettingToken(*settings->ArriveRaidRankingRewards.Find({3, 2}),
                                             &ArriveRaidRankingRewardSetting::RewardContentText),
              "@setting{ArriveRaidRankingRewardSetting#(3, 2).RewardContentText}");
    EXPECT_THROW(StringWrap::CreateSettingToken<ItemSetting>(51, &ItemSetting::Icon), NotSupported);
}

}  // namespace
}  // namespace game
