/*
 * Ties the table of environment variables to its types: the numbers written as ids become
 * enumerators, and the two lower-case columns fill a row's fields. For some variables the value is
 * also part of an asset path, and the reference list gives the pattern, with the value in place of
 * {0}.
 */
#include "settings/EnvironmentVariableSetting.h"

#include "settings/References.h"

namespace game {

// The texts repeat the numbers of the enumerators in the header, so a new or moved variable has to
// change in both places. For example, LanguageSetForBundlePathes follows 51 there and is "52"
// here.
ENUM_NAMES("GameCore.EnvironmentVariableDefine", EnvironmentVariableDefine, As("1", TimeZone), As("2", TimeReset),
           As("3", Server_Status_Url), As("4", GooglePlayStoreUrl), As("5", AppleAppStoreUrl), As("6", ShareToTwitterUrl),
           As("7", InvitePageUrl), As("8", ContactCustomerServiceUrl), As("51", LanguageOption), As("52", LanguageSetForBundlePathes),
           As("101", AdUnitId_AP_Android), As("102", AdUnitId_AP_IOS), As("103", AdUnitId_FastPass_Android),
           As("104", AdUnitId_FastPass_IOS), As("105", AdUnitId_MakeUpAP_Android), As("106", AdUnitId_MakeUpAP_IOS),
           As("107", AdUnitId_Login_Banner_Android), As("108", AdUnitId_Login_Banner_IOS), As("201", NightNotificationStart),
           As("202", NightNotificationRange), As("301", PlayerGetAPId), As("302", ShowAPBPBuyOffObj), As("401", GuildCheckInBg),
           As("402", GuildCheckInBgTheme), As("501", MainBarStageTagShow), As("601", VeteranReturnsSet), As("701", BeforehandSet),
           As("801", HomeBtnAni), As("901", MainWndPlayerVideos), As("1001", MainBaseBg), As("1002", Other_1_Bg), As("1003", Shop_Out_Bg),
           As("1004", Shop_Exchange_Bg), As("1005", Shop_Shop_Bg))

ROW_FIELDS("GameCore.EnvironmentVariableSetting", EnvironmentVariableSetting, As("id", Id), As("value", Value))
ROW_REFERENCES(EnvironmentVariableSetting, {"Value", "Assets/Video/{0}", {"Id", "MainWndPlayerVideos"}},
               {"Value", "LoadData/{0}.png", {"Id", "MainBaseBg"}}, {"Value", "LoadData/{0}.png", {"Id", "Other_1_Bg"}},
               {"Value", "LoadData/{0}.png", {"Id", "Shop_Exchange_Bg"}}, {"Value", "LoadData/{0}.png", {"Id", "Shop_Shop_Bg"}},
               {"Value", "LoadData/{0}.xml", {"Id", "GuildCheckIn"}})

}  // namespace game
