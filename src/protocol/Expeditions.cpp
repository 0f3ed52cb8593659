/*
 * Registers the members and result codes of the expedition messages: editing teams, starting,
 * choosing a way, opening treasure, skipping and giving up. The enumerator lists repeat the
 * header's order and the FIELDS lists repeat the order of the members. Any change to a message in
 * the header has to be repeated here under the same name.
 */
#include "protocol/Expeditions.h"

#include "protocol/Fields.h"

namespace protocol {

// Several names have unusual spellings that are part of the declarations, such as
// ExpeditionNotCpomplete, ExpeditionIsRuning and ExpeditionNotRuning; correcting one here alone
// would no longer match the header. Names that look alike also differ between messages: the give
// up reply has NoEnoughItem, while the treasure reply has NoEnoughItems. The record lists vary in
// the same way, with Datas in most replies but UpdateExpeditions in the one for a skipped battle.
// M2C_LoadExpedition has no enumerator list because it carries no result.
FIELDS(C2M_ExpeditionEditTeam, Team, ExpeditionEditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_ExpeditionEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, TeamIdError, TeamEditWaveError,
                    TeamEditWaveCountError, TeamEditPositionError, TeamEditPositionRepeat, TeamEditPositionCountError, HeroRepeat,
                    EquipRepeat)
FIELDS(M2C_ExpeditionEditTeam, Result, Data)
FIELDS(C2M_ExpeditionGiveUp, ExpeditionId)
NESTED_ENUM_MEMBERS(M2C_ExpeditionGiveUp, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoExpeditionSelect, ExpeditionXmlNull,
                    NoEnoughItem, ExpeditionStageXmlNull)
FIELDS(M2C_ExpeditionGiveUp, Result, Datas, UpdateHeroStates, UpdateMonsterStates, CreateItemUpdateData)
FIELDS(C2M_ExpeditionOpenTreasure, ExpeditionId, Open)
NESTED_ENUM_MEMBERS(M2C_ExpeditionOpenTreasure, ResultType, Success, Load_Db_Fail, Account_Not_Find, NoExpeditionSelect, ExpeditionXmlNull,
                    ExpeditionStageXmlNull, ExpeditionStageTypeError, NoEnoughItems, TreasureError, TreasureIsGet)
FIELDS(M2C_ExpeditionOpenTreasure, Result, Datas, UpdateMonsterStates, CreateItemUpdateData, ShowResult)
FIELDS(C2M_ExpeditionSelect, ExpeditionId)
NESTED_ENUM_MEMBERS(M2C_ExpeditionSelect, ResultType, Success, Load_Db_Fail, Account_Not_Find, ExpeditionXmlNull, ExpeditionStageXmlNull,
                    ExpeditionStageXmlGroupLengthZero, ExpeditionIsRuning, PreExpeditionNotCpomplete, PreStageNotCpomplete,
                    UseTimesNotEnough, ExpeditionTimeNotOpen)
FIELDS(M2C_ExpeditionSelect, Result, SetData, Datas, UpdateHeroStates, UpdateMonsterStates, UpdateActivityDialogRecord)
FIELDS(C2M_ExpeditionSkip, ExpeditionId, Times, AutoOpen)
NESTED_ENUM_MEMBERS(M2C_ExpeditionSkip, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ExpeditionXmlNull,
                    ExpeditionTimeNotOpen, NoExpeditionSelect, UseTimesNotEnough, ExpeditionNotCpomplete, ExpeditionStageXmlNull,
                    IsExpeditionLogFinalFail, TreasureError)
FIELDS(M2C_ExpeditionSkip, Result, SetData, CreateItemUpdateData, ShowGetResults)
FIELDS(C2M_ExpeditionSkipBattle, ExpeditionId)
NESTED_ENUM_MEMBERS(M2C_ExpeditionSkipBattle, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, ExpeditionXmlNull,
                    ExpeditionTimeNotOpen, ExpeditionDataNull, ExpeditionNotCpomplete, ExpeditionSelectFalse, ExpeditionStageXmlNull,
                    ExpeditionBattleStageXmlNull)
FIELDS(M2C_ExpeditionSkipBattle, Result, UpdateExpeditions, CreateItemUpdateData, ShowGetResults)
FIELDS(C2M_ExpeditionStageSelect, ExpeditionId, SelectLeft)
NESTED_ENUM_MEMBERS(M2C_ExpeditionStageSelect, ResultType, Success, Load_Db_Fail, Account_Not_Find, ExpeditionNotRuning,
                    ExpeditionStageIsSelect, ExpeditionStageXmlNull, ExpeditionStageXmlNextIdError, ExpeditionStageXmlNextNull,
                    ExpeditionXmlNull, ExpeditionStageXmlGroupLengthZero)
FIELDS(M2C_ExpeditionStageSelect, Result, Datas, UpdateMonsterStates)
FIELDS(M2C_LoadExpedition, SetData, Datas, HeroStateDatas, MonsterStateDatas, Teams)

}  // namespace protocol
