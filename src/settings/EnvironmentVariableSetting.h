/*
 * Defines the key and the row of a table that holds one text per variable. The registry finds a
 * row by its enumerator and leaves it to the reader of the value to parse the text.
 */
#pragma once

#include "settings/Prelude.h"

namespace game {

/// The settings of the whole game whose values are texts.
enum class EnvironmentVariableDefine : int32_t {
    // The numbers are the ids in the data. An enumerator without a number takes the one before
    // plus 1, so inserting one in the middle shifts those after it.
    TimeZone = 1,
    TimeReset,  // when a day begins; help.xml, loading_comment.xml and the news of server/ name the hour
    Server_Status_Url,
    GooglePlayStoreUrl,
    AppleAppStoreUrl,
    ShareToTwitterUrl,
    InvitePageUrl,
    ContactCustomerServiceUrl,
    LanguageOption = 51,
    LanguageSetForBundlePathes,
    AdUnitId_AP_Android = 101,
    AdUnitId_AP_IOS,
    AdUnitId_FastPass_Android,
    AdUnitId_FastPass_IOS,
    AdUnitId_MakeUpAP_Android,
    AdUnitId_MakeUpAP_IOS,
    AdUnitId_Login_Banner_Android,
    AdUnitId_Login_Banner_IOS,
    NightNotificationStart = 201,
    NightNotificationRange,
    PlayerGetAPId = 301,
    ShowAPBPBuyOffObj,
    GuildCheckInBg = 401,
    GuildCheckInBgTheme,
    MainBarStageTagShow = 501,
    VeteranReturnsSet = 601,
    BeforehandSet = 701,
    HomeBtnAni = 801,
    MainWndPlayerVideos = 901,
    MainBaseBg = 1001,
    Other_1_Bg,
    Shop_Out_Bg,
    Shop_Exchange_Bg,
    Shop_Shop_Bg,
};
ENUM(EnvironmentVariableDefine)

struct EnvironmentVariableSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"environment_variable.xml"}};

    EnvironmentVariableDefine Id {};
    Text Value;

    EnvironmentVariableDefine Index() const { return Id; }
    // Id starts at 0, which no enumerator uses, so a row whose id was not filled in gives false.
    bool OnLoadFinished() { return static_cast<int32_t>(Id) > 0; }
    ROW(EnvironmentVariableSetting)
};

}  // namespace game
