#include "protocol/records/Raids.h"

#include "protocol/Fields.h"

namespace protocol {

FIELDS(RaidTeamMemberData, Id, TeamId, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3, CommandKind, CommandTarget, CommandPosition)
FIELDS(RaidTeamData, UniqueId, AccountId, Team, Members)
FIELDS(EndRaidShowAddProficiencyResult, HeroId, SkillId, AddValue)
FIELDS(RaidData, Id, AccountId, SettingId, Hp, StartTime, EndTime, KillTime, FriendHelp, GuildHelp, WorldHelp, HelpNum, MaxHelpNum)
FIELDS(RaidDmgData, Id, AccountId, Level, DisplayName, MainHeroBookId, MainStickersId, DesignationId, AtkCount, Dmg, LastLaunch, Kill,
       GetReward, LastDmgUpdateTimeIsRun, LastDmgUpdateTime)
FIELDS(RaidClient, Dmgs)
FIELDS(RaidContributionData, AccountId, SettingId, Contribution, ContributionTime, PassBossIds, SerialNo)
FIELDS(RaidRewardData, RaidContribution, ReturnBp, UpdateContributions, UpdateAccount, UpdateFatigue, CreateItemUpdateData, ShowResult)
FIELDS(RaidRanking, AccountId, DisplayName, Lv, MainHeroBookId, MainStickersId, DesignationId, TotalPower, GuildName, Ranking, Contribution,
       ContributionTime)
FIELDS(RaidEditTeamData, Wave, Position, HeroId, EquipId1, EquipId2, EquipId3, CommandKind, CommandTarget, CommandPosition)
ENUM_MEMBERS(RaidFilterHelpType, All, Guild, World)
ENUM_MEMBERS(RaidFilterParameterType, All, ParameterId1, ParameterId2, ParameterId3, ParameterId4, ParameterId5, ParameterId6)
ENUM_MEMBERS(RaidFilterDifficultType, All, Normal, Hard, VeryHard, Nightmare)

}  // namespace protocol
