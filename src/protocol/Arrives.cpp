#include "protocol/Arrives.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_ArriveStory, ArriveId, SerialNo)
NESTED_ENUM_MEMBERS(M2C_ArriveStory, ResultType, NoArrive, Success, NoStory, AlreadyGet, PreStage, PreQuest, PreBoss, NotMatchSerialNo,
                    SystemError, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_ArriveStory, ArriveId, SerialNo, result, UpdateStories, CreateItemUpdateData, ShowResult)
FIELDS(C2M_CreateArriveBossBattle, settingId)
NESTED_ENUM_MEMBERS(M2C_CreateArriveBossBattle, ResultType, No_Data, Success, No_Open, No_Pre, No_CostItem, No_Stage_Xml, Load_Db_Fail,
                    Account_Not_Find, Team_Has_No_Hero)
FIELDS(M2C_CreateArriveBossBattle, Result, bossData, battleData, otherHash)
FIELDS(C2M_FinishArriveBook, Id)
NESTED_ENUM_MEMBERS(M2C_FinishArriveBook, ResultType, NoData, Success, NoOpen, AlreadyFinish, NoCollectHero, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_FinishArriveBook, result, UpdateBooks, CreateItemUpdateData, ShowResult)
FIELDS(M2C_LoadArriveBook, Datas)
FIELDS(M2C_LoadArriveBoss, Datas)
FIELDS(M2C_LoadArriveStory, Datas)
FIELDS(C2M_SkipArriveBoss, settingId, times)
NESTED_ENUM_MEMBERS(M2C_SkipArriveBoss, ResultType, No_Data, Success, No_Open, No_Pre, No_CostItem, CannotSkip, No_SkipNow, No_SkipItem,
                    System_Error, No_Stage_Xml, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_SkipArriveBoss, result, times, bossData, CreateItemUpdateData, ShowResult)
FIELDS(M2C_UpdateArriveBoss, Datas)
FIELDS(C2M_VerifyArriveBossBattle, IsWin, Orders, bossData, battleData, otherHash)
NESTED_ENUM_MEMBERS(M2C_VerifyArriveBossBattle, ResultType, No_Data, Success, Verify_Failed, No_Open, No_Pre, No_CostItem, System_Error,
                    No_Stage_Xml, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_VerifyArriveBossBattle, result, playerWin, bossData, CreateItemUpdateData, ShowResult)

}  // namespace protocol
