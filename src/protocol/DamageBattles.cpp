/*
 * Registers the members and result codes of the damage battle messages, and turns a skip reply
 * into a verify reply. The FIELDS and NESTED_ENUM_MEMBERS lists repeat what the header declares,
 * so a member or enumerator that is added, renamed or moved there has to be changed here too. The
 * conversion lives here because it builds an M2C_VerifyDamageBattle, which is only forward
 * declared where the header declares the method.
 */
#include "protocol/DamageBattles.h"

#include "protocol/Fields.h"

namespace protocol {

// Names follow each struct's own spelling, which is not uniform: the Load requests for the ranking
// boards have settingId, while the matching Get requests have SettingId. The enumerator lists keep
// the header's order, with NoData before Success for the create, skip and verify replies and
// Success first for the others that have a result.
FIELDS(C2M_CreateDamageBattle, settingId)
NESTED_ENUM_MEMBERS(M2C_CreateDamageBattle, ResultType, NoData, Success, SystemError, NoOpen, NoStageXml, NoAtkCnt, Load_Db_Fail,
                    Account_Not_Find, Team_Has_No_Hero, HeroCanNotIn, HeroNeedNotIn)
FIELDS(M2C_CreateDamageBattle, Result, battleData, otherHash, selfRanking, UpdateQuest)
FIELDS(C2M_DamageBattleEditTeam, Team, EditTeamDatas)
NESTED_ENUM_MEMBERS(M2C_DamageBattleEditTeam, ResultType, Success, Load_Db_Fail, Account_Not_Find, DataError, TeamEditWaveError,
                    TeamEditPositionError, TeamEditPositionRepeat, TeamEditPositionCountError, HeroRepeat, EquipRepeat)
FIELDS(M2C_DamageBattleEditTeam, Result, Data)
FIELDS(C2M_DamageBattleTalentAdd, SettingId, TalentId, CurrentLv, AddLv)
NESTED_ENUM_MEMBERS(M2C_DamageBattleTalentAdd, ResultType, Success, SystemError, NoOpen, NoData, MaxLv, NoTP, Load_Db_Fail,
                    Account_Not_Find)
FIELDS(M2C_DamageBattleTalentAdd, Result, TalentId, FromLv, ToLv, state, selfRanking)
FIELDS(C2M_DamageBattleTalentReset, SettingId)
NESTED_ENUM_MEMBERS(M2C_DamageBattleTalentReset, ResultType, Success, SystemError, NoOpen, NoData, NoAdd, Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_DamageBattleTalentReset, Result, state, selfRanking)
FIELDS(M2C_LoadDamageBattle, TeamDatas)
FIELDS(C2M_LoadDamageBattleSelfRanking, SettingId)
FIELDS(M2C_LoadDamageBattleSelfRanking, settingId, state, selfRanking)
FIELDS(C2M_LoadDamageBattleMaxDmgRanking, settingId)
FIELDS(M2C_LoadDamageBattleMaxDmgRanking, settingId, rankings, selfRanking, selfRankings)
FIELDS(C2M_GetDamageBattleMaxDmgRanking, SettingId, page)
FIELDS(M2C_GetDamageBattleMaxDmgRanking, settingId, rankings)
FIELDS(C2M_LoadDamageBattleTotalDmgRanking, settingId)
FIELDS(M2C_LoadDamageBattleTotalDmgRanking, settingId, rankings, selfRanking, selfRankings)
FIELDS(C2M_GetDamageBattleTotalDmgRanking, SettingId, page)
FIELDS(M2C_GetDamageBattleTotalDmgRanking, settingId, rankings)
FIELDS(C2M_LoadDamageBattleMaxDmgRankingHistory, settingId)
FIELDS(M2C_LoadDamageBattleMaxDmgRankingHistory, settingId, rankings, selfRanking, selfRankings)
FIELDS(C2M_GetDamageBattleMaxDmgRankingHistory, SettingId, page)
FIELDS(M2C_GetDamageBattleMaxDmgRankingHistory, settingId, rankings)
FIELDS(C2M_LoadDamageBattleTotalDmgRankingHistory, settingId)
FIELDS(M2C_LoadDamageBattleTotalDmgRankingHistory, settingId, rankings, selfRanking, selfRankings)
FIELDS(C2M_GetDamageBattleTotalDmgRankingHistory, SettingId, page)
FIELDS(M2C_GetDamageBattleTotalDmgRankingHistory, settingId, rankings)
FIELDS(C2M_SkipDamageBattle, SettingId)
NESTED_ENUM_MEMBERS(M2C_SkipDamageBattle, ResultType, NoData, Success, SystemError, NoOpen, NoStageXml, NoAtkCnt, NoAtk, Load_Db_Fail,
                    Account_Not_Find)
FIELDS(M2C_SkipDamageBattle, Result, SettingId, Dmg, OldMaxDmg, OldTotalDmg, SelfRanking, TDLVRewardDmgs, UpdateQuest)
FIELDS(C2M_VerifyDamageBattle, IsWin, IsAuto, Orders, battleData, otherHash)
NESTED_ENUM_MEMBERS(M2C_VerifyDamageBattle, ResultType, NoData, Success, SystemError, VerifyFailed, NoOpen, NoStageXml, NoAtkCnt,
                    Load_Db_Fail, Account_Not_Find)
FIELDS(M2C_VerifyDamageBattle, result, settingId, dmg, oldMaxDmg, oldTotalDmg, playerWin, state, selfRanking, tdlvRewardDmgs)

Ref<M2C_VerifyDamageBattle> M2C_SkipDamageBattle::ToEndProtocol() const {
    // Result is not read: the new message says Success, a win and an open state whatever the skip
    // returned, so callers have to check Result first. A cast would not do, since the two enums
    // number their codes differently: 3 is NoOpen in the skip reply but VerifyFailed in the verify
    // reply. Designated initialisers must stay in the order in which M2C_VerifyDamageBattle
    // declares its members. UpdateQuest has no counterpart there and must be taken from the skip
    // reply itself.
    return New<M2C_VerifyDamageBattle>({.result = M2C_VerifyDamageBattle::ResultType::Success,
                                        .settingId = SettingId,
                                        .dmg = Dmg,
                                        .oldMaxDmg = OldMaxDmg,
                                        .oldTotalDmg = OldTotalDmg,
                                        .playerWin = true,
                                        .state = DamageBattleState::Open,
                                        .selfRanking = SelfRanking,
                                        .tdlvRewardDmgs = TDLVRewardDmgs});
}

}  // namespace protocol
