#include "protocol/Account.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadAccountExtension, Data, VeteranReturns, AccountLimits, MainWndAniSets)
FIELDS(C2M_SetAutoEquipSellSet, EquipRare, EquipKind)
NESTED_ENUM_MEMBERS(M2C_SetAutoEquipSellSet, ResultType, Success, Load_Db_Fail, Account_Not_Find, IsSetFlag, DataError)
FIELDS(M2C_SetAutoEquipSellSet, Result, AccountExtension)
FIELDS(C2M_ChangeBirthday, Birthday_Month, Birthday_Day)
NESTED_ENUM_MEMBERS(M2C_ChangeBirthday, ResultType, Success, Load_Db_Fail, Account_Not_Find, BirthdayError, TooOftenUpdatePlayerInfo)
FIELDS(M2C_ChangeBirthday, Result, UpdateAccount, AccountExtension)
FIELDS(C2M_ChangeDesignation, NewDesignationId)
NESTED_ENUM_MEMBERS(M2C_ChangeDesignation, ResultType, Success, Load_Db_Fail, Account_Not_Find, QuestDataError, QuestXmlError,
                    QuestNotFinish, DesignationNotChange, NoTitle)
FIELDS(M2C_ChangeDesignation, Result, OldDesignationId, AccountData)
FIELDS(C2M_ChangeMainBg, MainBgId)
NESTED_ENUM_MEMBERS(M2C_ChangeMainBg, ResultType, Success, Load_Db_Fail, Account_Not_Find, MainBgError, TooOftenUpdatePlayerInfo)
FIELDS(M2C_ChangeMainBg, Result, UpdateAccount, AccountExtension)
FIELDS(M2C_LoadDesignation, Datas, RecordData)
FIELDS(C2M_SetGuildDesignation, DesignationId)
NESTED_ENUM_MEMBERS(M2C_SetGuildDesignation, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoData, NoXml, CondNotComplete)
FIELDS(M2C_SetGuildDesignation, Result, UpdateAccount, LoadData)
FIELDS(C2M_GetDailyAP, flagIndex)
NESTED_ENUM_MEMBERS(M2C_GetDailyAP, ResultType, Success, Load_Db_Fail, Account_Not_Find, AP_Is_Full, TimeNotGet, AlreadyGet, AccountLimit,
                    DataError)
FIELDS(M2C_GetDailyAP, Result, OldAp, UpdateAccount, AccountExtension, UpdateFatigue)
FIELDS(C2M_GetSetAward, SettingId)
NESTED_ENUM_MEMBERS(M2C_GetSetAward, ResultType, Success, Load_Db_Fail, Account_Not_Find, AlreadyGet, DataError)
FIELDS(M2C_GetSetAward, Result, AccountExtension, CreateItemUpdateData, ShowResult)
FIELDS(C2M_GetVeteranReturnsAward)
NESTED_ENUM_MEMBERS(M2C_GetVeteranReturnsAward, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, IsGet)
FIELDS(M2C_GetVeteranReturnsAward, Result, AccountExtensionData, VeteranReturns, CreateItemUpdateData, ShowResult)
FIELDS(C2M_LoginDaysLoginGiftGet, GroupId)
NESTED_ENUM_MEMBERS(M2C_LoginDaysLoginGiftGet, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoDefGroupId, NoGroupXmls, OverDay,
                    NoAwardGet)
FIELDS(M2C_LoginDaysLoginGiftGet, Result, AccountExtension, VeteranReturns, CreateItemUpdateData, DrawResults, ShowResult)
FIELDS(C2M_PlayerHistoryRankingLoad, LoadRecord, LoadKey, LoadIndex)
NESTED_ENUM_MEMBERS(M2C_PlayerHistoryRankingLoad, ResultType, Success, Load_Db_Fail)
FIELDS(M2C_PlayerHistoryRankingLoad, Result, LoadKey, LoadIndex, LoadEnd, RecordData, RankingDatas)
FIELDS(C2M_PlayerRankingLoad, SelfRankLoad)
NESTED_ENUM_MEMBERS(M2C_PlayerRankingLoad, ResultType, Success, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_PlayerRankingLoad, Result, SelfRankLoad, RankingDatas)
FIELDS(C2M_Rename, UpdateName)
NESTED_ENUM_MEMBERS(M2C_Rename, ResultType, Success, Load_Db_Fail, Account_Not_Find, BannedWord, DataError, TooOftenUpdatePlayerInfo,
                    NameLengthError, NameNull)
FIELDS(M2C_Rename, Result, AccountData, AccountExtension)
FIELDS(C2M_SetMainHero, HeroUid)
NESTED_ENUM_MEMBERS(M2C_SetMainHero, ResultType, Success, Load_Db_Fail, Account_Not_Find, No_Hero_Datas, No_HeroBook_Xml_Datas)
FIELDS(M2C_SetMainHero, Result, UpdateAccount)
NESTED_ENUM_MEMBERS(C2M_SetMainStickers, StickersType, Hero, Stickers)
FIELDS(C2M_SetMainStickers, TarType, TarId)
NESTED_ENUM_MEMBERS(M2C_SetMainStickers, ResultType, Success, Load_Db_Fail, Account_Not_Find, No_Hero_Datas, No_HeroBook_Xml_Datas,
                    NoStickers_Xml_Datas)
FIELDS(M2C_SetMainStickers, Result, UpdateAccount)
FIELDS(C2M_SetMainWndAniSet, AniSets)
NESTED_ENUM_MEMBERS(M2C_SetMainWndAniSet, ResultType, Success, Load_Db_Fail, Account_Not_Find, DateError, No_Hero_Datas,
                    No_HeroBook_Xml_Datas)
FIELDS(M2C_SetMainWndAniSet, Result, AccountExtension, MainWndAniSets)
FIELDS(C2M_SetSetAwardFlag, SettingId)
NESTED_ENUM_MEMBERS(M2C_SetSetAwardFlag, ResultType, Success, Load_Db_Fail, Account_Not_Find, IsSetFlag, DataError)
FIELDS(M2C_SetSetAwardFlag, Result, AccountExtension)
FIELDS(M2C_UpdateAccount, AccountData)
FIELDS(C2M_UpdateMessage, UpdateMessage)
NESTED_ENUM_MEMBERS(M2C_UpdateMessage, ResultType, Success, Load_Db_Fail, Account_Not_Find, BannedWord, DataError, LengthError,
                    TooOftenUpdatePlayerInfo)
FIELDS(M2C_UpdateMessage, Result, AccountData, AccountExtension)

}  // namespace protocol
