/*
 * Lists the members and result values of the tower messages for the macros. The three replies with
 * results repeat many of the names, but not at the same places: TowerNotOpen is fifth in two lists
 * and last in that of M2C_TowerEditTeam. The order follows the enums in the header, so a value
 * added there needs the same place here.
 */
#include "protocol/Towers.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(M2C_LoadTower, Datas, HeroStateDatas, MonsterStateDatas, Teams)
FIELDS(C2M_TowerCreateAndDailyAward, TowerId)
NESTED_ENUM_MEMBERS(M2C_TowerCreateAndDailyAward, ResultType, Success, Load_Db_Fail, Account_Not_Find, Tower_XmlNull, TowerNotOpen)
FIELDS(M2C_TowerCreateAndDailyAward, Result, Data, CreateItemUpdateData, ShowResult, UpdateActivityDialogRecord)
FIELDS(C2M_TowerCureHero, TowerId)
NESTED_ENUM_MEMBERS(M2C_TowerCureHero, ResultType, Success, Load_Db_Fail, Account_Not_Find, Tower_XmlNull, TowerNotOpen,
                    CureUpdateTimeNotEnd, NoHeroCure, NoEnoughItems)
FIELDS(M2C_TowerCureHero, Result, UpdateItems, CreateItemUpdateData, Data, UpdateHeroStates)
FIELDS(C2M_TowerEditTeam, TowerId, Team, TowerEditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_TowerEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, TeamIdError, TeamEditWaveError,
                    TeamEditWaveCountError, TeamEditPositionError, TeamEditPositionRepeat, TeamEditPositionCountError, HeroRepeat,
                    EquipRepeat, TowerNotOpen)
FIELDS(M2C_TowerEditTeam, Result, Data)

}  // namespace protocol
