#pragma once

#include "protocol/Message.h"
#include "protocol/SharedKeys.h"
#include "protocol/records/Account.h"
#include "protocol/records/Rewards.h"
#include "protocol/records/Stamina.h"

namespace protocol {

struct RaidTeamMemberData : ProtocolBase {
    Guid Id;
    Guid TeamId;
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    BattleCommandKind CommandKind {};
    BattleTargetType CommandTarget {};
    BattlePositionType CommandPosition {};
    MESSAGE(RaidTeamMemberData)
};

struct RaidTeamData : ProtocolBase {
    static constexpr uint32_t DefaultTeam = 1;

    Guid UniqueId;
    Guid AccountId;
    uint32_t Team = 0;
    Array<Ref<RaidTeamMemberData>> Members = Empty;
    MESSAGE(RaidTeamData)
};

struct EndRaidShowAddProficiencyResult : ProtocolBase {
    uint32_t HeroId = 0;
    uint32_t SkillId = 0;
    int64_t AddValue = 0;
    MESSAGE(EndRaidShowAddProficiencyResult)
};

/// A boss that one player found and others may help to fight.
struct RaidData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    uint32_t SettingId = 0;
    int64_t Hp = 0;
    DateTime StartTime;
    DateTime EndTime;
    DateTime KillTime;
    bool FriendHelp = false;
    bool GuildHelp = false;
    bool WorldHelp = false;
    int32_t HelpNum = 0;
    int32_t MaxHelpNum = 0;
    MESSAGE(RaidData)
};

/// What one player did in a raid.
struct RaidDmgData : ProtocolBase {
    Guid Id;
    Guid AccountId;
    int32_t Level = 0;
    Text DisplayName;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int32_t AtkCount = 0;
    int64_t Dmg = 0;
    bool LastLaunch = false;
    bool Kill = false;
    bool GetReward = false;
    bool LastDmgUpdateTimeIsRun = false;
    DateTime LastDmgUpdateTime;
    MESSAGE(RaidDmgData)
};

struct RaidClient : RaidData {
    Array<Ref<RaidDmgData>> Dmgs;
    MESSAGE(RaidClient, RaidData)
};

/// The player's contribution to the raids of one kind.
struct RaidContributionData : ProtocolBase {
    Guid AccountId;
    uint32_t SettingId = 0;
    int64_t Contribution = 0;
    DateTime ContributionTime;
    Array<uint32_t> PassBossIds;
    uint32_t SerialNo = 0;
    MESSAGE(RaidContributionData)
};

struct RaidRewardData : ProtocolBase {
    int64_t RaidContribution = 0;
    bool ReturnBp = false;
    Array<Ref<RaidContributionData>> UpdateContributions;
    Ref<AccountData> UpdateAccount;
    Ref<FatigueData> UpdateFatigue;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(RaidRewardData)
};

struct RaidRanking : ProtocolBase {
    Guid AccountId;
    Text DisplayName;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t TotalPower = 0;
    Text GuildName;
    int32_t Ranking = 0;
    int64_t Contribution = 0;
    DateTime ContributionTime;
    MESSAGE(RaidRanking)
};

struct RaidEditTeamData : ProtocolBase {
    int32_t Wave = 0;
    uint8_t Position = 0;
    Guid HeroId;
    Guid EquipId1;
    Guid EquipId2;
    Guid EquipId3;
    BattleCommandKind CommandKind {};
    BattleTargetType CommandTarget {};
    BattlePositionType CommandPosition {};
    MESSAGE(RaidEditTeamData)
};

enum class RaidFilterHelpType : int32_t { All, Guild, World };
ENUM(RaidFilterHelpType)

enum class RaidFilterParameterType : int32_t { All, ParameterId1, ParameterId2, ParameterId3, ParameterId4, ParameterId5, ParameterId6 };
ENUM(RaidFilterParameterType)

enum class RaidFilterDifficultType : int32_t { All, Normal, Hard, VeryHard, Nightmare };
ENUM(RaidFilterDifficultType)

}  // namespace protocol
