#include "rules/account/AccountRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/purchases/IAPRows.h"
#include "tests/settings/GameTables.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

std::string Environment(std::string_view zone, std::string_view reset, std::string_view more = "") {
    return std::string(
        Format("<environment_variable id='1' value='{0}'/><environment_variable id='2' value='{1}'/>{2}", zone, reset, more));
}

TEST(GameSettingContext, ReadsItsTablesInAFixedOrder) {
    GameSettingContext settings;
    auto metas = settings.Metas();
    ASSERT_EQ(metas.size(), 115u);
    EXPECT_EQ(metas[0].Name, "ASMRItemDialogSettings");
    EXPECT_EQ(metas[3].Name, "ActivityRewardBingoGift");
    EXPECT_EQ(metas[114].Name, "WorldInfo");
    size_t files = 0;
    for (const PropertyMeta& meta : metas) files += meta.Row->Files.size();
    EXPECT_EQ(files, 117u);
}

TEST(GameSettingContext, DerivesGroupsTimesAndEventsFromTheTables) {
    auto settings =
        LoadTables({{"monster_group.xml",
                     "<monster_group Id='1' GroupId='7'/><monster_group Id='2' GroupId='8'/>"
                     "<monster_group Id='3' GroupId='7'/>"},
                    {"hero_dialog.xml", "<hero_dialog Id='1' OpenTimeInfo='2024/3/1 12:00:00'/>"},
                    {"environment_variable.xml", Environment("+09", "4:00",
                                                             "<environment_variable id='701' value='3#11#12#2024/3/1 12:00#more'/>"
                                                             "<environment_variable id='601' value='1#2#2024/3/1 12:00:00'/>")}});
    EXPECT_EQ(GameSettingContext::TimeZone, 9);
    EXPECT_EQ(settings->MonsterGroups.GetMonsterGroups(7).Count(), 2u);
    EXPECT_EQ(settings->HeroDialog.Find(1)->OpenTime, DateTime(2024, 3, 1, 3));
    EXPECT_EQ(settings->Beforehand.BeforehandId_2, 12u);
    EXPECT_EQ(settings->Beforehand.ProbUpTime, DateTime(2024, 3, 1, 3));
    EXPECT_EQ(settings->VeteranReturns.DrawShowHours, 0);  // too few parts: the event is not on

    settings->Clear();
    EXPECT_TRUE(settings->MonsterGroups.GetMonsterGroups(7).IsEmpty());
    EXPECT_EQ(settings->Beforehand.BeforehandId_2, 0u);
}

TEST(GameSettingContext, ChecksTheEnvironment) {
    auto load = [](std::string environment) {
        try {
            LoadTables({{"environment_variable.xml", environment}});
        } catch (const Error& error) {
            return std::string(error.what());
        }
        return std::to_string(GameSettingContext::TimeZone);
    };
    EXPECT_EQ(load(Environment("-5", "4:00")), "-5");
    EXPECT_EQ(load(Environment(" +9 ", "4:00:30")), "9");
    EXPECT_EQ(load(Environment("abc", "4:00")), "0");
    EXPECT_EQ(load(Environment("+09", "0400")), "TimeReset Value Error:0400");
    EXPECT_NE(load(Environment("+09", "a:b")), "9");
    EXPECT_NE(load("<environment_variable id='1' value='+09'/>").find("TimeReset"), std::string::npos);
}

TEST(GameSettingContext, RefusesAProductThatIsSoldTwice) {
    auto load = [](std::string_view second) {
        LoadTables({{"iap.xml", std::string(Format("<iap Id='7' ProductId='gem'/><iap Id='9' ProductId='{0}'/>", second))}});
    };
    EXPECT_NO_THROW(load("Gem"));
    try {
        load("gem");
        FAIL();
    } catch (const InvalidOperation& error) {
        EXPECT_EQ(error.Message(), "儲值商品 Id: 9 與 7 平台商品ID(gem)重複，請檢查");
    }
}

}  // namespace
