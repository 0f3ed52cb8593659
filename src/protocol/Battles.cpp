#include "protocol/Battles.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(C2M_BattleEnd, Kind, IsWin, IsAuto, Orders, IsSkip, PVPExit)
NESTED_ENUM_MEMBERS(M2C_BattleEnd, ResultType, Win, Lose, Runing, Load_DB_Data_Fail, Account_Not_Find, BattleRecord_Not_Find,
                    Unknown_Battle_Kind, Battle_Kind_NotMatch, Tower_Stage_XmlNull, Tower_XmlNull, Expedition_ExpeditionStageXmlNull,
                    Expedition_ExpeditionDataNull, Expedition_XmlNull, PVP_Not_Open, PVP_OpenData_NoData, PVP_OpenData_Calculate,
                    PVP_OpenData_WaitOpen, PVP_DataError, PVP_NoSelfPVP, PVP_TargetIndexError, PVP_TargetDataEmpty, PVP_TargetBotXmlNull,
                    PVP_TargetTeamNull, GuildWarGuerrilla_NoGuild, GuildWarGuerrilla_XmlError, GuildWarGuerrilla_NoOpen,
                    GuildWarGuerrilla_NoBoss, GuildWarGuerrilla_BossAlive, Arrive_XmlError, Arrive_NoOpen, Temple_StageXmlNull,
                    Temple_StageSettingNotFound, Temple_XmlNull, Temple_NotOpen, Temple_StageClose, Temple_BeforeStageNotPass)
FIELDS(M2C_BattleEnd, Result, Kind, Parameter1, Parameter2, OldLevel, OldAP, OldPlayerExp, AddPlayerExp, AddMoney, IsFirstPass,
       UpdateAccount, AccountExtension, UpdateFatigueData, UpdateStageArea, UpdateStage, CreateItemUpdateData, ShowGetResults, GuildWarInfo,
       PVPInfo, PVPOverweightGetResults, UpdateTower, UpdateTowerHeroStates, UpdateTowerMonsterStates, UpdateExpeditions,
       UpdateExpeditionHeroStates, UpdateExpeditionMonsterStates, UpdateTempleStageData, UpdateActivityDialogRecord)
FIELDS(C2M_CreateBattle, Kind, Parameter1, Parameter2, Team)
FIELDS(M2C_CreateBattle, Result, Data, UpdateActivityDialogRecord, CreateItemUpdateData)
FIELDS(C2M_ExitBattle)
FIELDS(M2C_ExitBattle, UpdateFatigue, IsAlertGuildWarPt)
FIELDS(C2M_FastPass, StageId, Times)
NESTED_ENUM_MEMBERS(M2C_FastPass, ResultType, Success, Stage_Not_Full_Clear, Item_Not_Enough, GuildWarGuerrilla_NoGuild,
                    GuildWarGuerrilla_XmlError, GuildWarGuerrilla_NoOpen, GuildWarGuerrilla_NoBoss, GuildWarGuerrilla_BossAlive)
FIELDS(M2C_FastPass, CreateResult, Result, Parameter, OldLevel, OldAP, OldPlayerExp, AddPlayerExp, AddMoney, UpdateAccount,
       UpdateFatigueData, UpdateStageArea, UpdateStage, CreateItemUpdateData, ShowResult, NowHaveGuildWarPt, IsAlertGuildWarPt,
       GetGuildWarRes)
FIELDS(C2M_WeekAreaSkip, skips)
NESTED_ENUM_MEMBERS(M2C_WeekAreaSkip, ResultType, Success, Stage_Not_Full_Clear, Item_Not_Enough)
FIELDS(M2C_WeekAreaSkip, CreateResult, Result, OldLevel, OldAP, OldPlayerExp, AddPlayerExp, AddMoney, UpdateAccount, UpdateFatigueData,
       UpdateStageAreas, UpdateStages, CreateItemUpdateData, ShowResult, NowHaveGuildWarPt, IsAlertGuildWarPt)

}  // namespace protocol
