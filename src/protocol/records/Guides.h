#pragma once

#include "protocol/Message.h"

namespace protocol {

/// The steps of the tutorial.
enum class MainGuideFlagType : int64_t { None = 0, Battle_1 = 1, CreateRole = 2, DrawCard = 4, HeroBook = 16, Battle_2 = 32 };
ENUM(MainGuideFlagType)
FLAG_OPERATORS(MainGuideFlagType)

/// Windows that explain themselves on the first visit.
enum class DispersionGuideFlagType : int64_t {
    None = 0,
    PlayerInfoWnd = 1LL << 0,
    WarehouseWnd = 1LL << 1,
    HeroBookWnd = 1LL << 2,
    ExploreWnd = 1LL << 3,
    DrawCardWnd = 1LL << 4,
    ShopWnd = 1LL << 5,
    TeamWnd = 1LL << 6,
    StageInfoWnd = 1LL << 7,
    HeroStrengthenWnd_Status = 1LL << 8,
    HeroStrengthenWnd_Lv = 1LL << 9,
    HeroStrengthenWnd_RankUp = 1LL << 10,
    HeroStrengthenWnd_Skill = 1LL << 11,
    HeroStrengthenWnd_Favorability = 1LL << 12,
    EquipSelectWnd = 1LL << 13,
    EquipStrengthenWnd_StrengthenAndRankUp = 1LL << 14,
    EquipStrengthenWnd_Enchant = 1LL << 15,
    StageAreaWnd = 1LL << 16,
    StageMapWnd = 1LL << 17,
    StageChallengeWnd = 1LL << 18,
    ExpeditionSelectWnd = 1LL << 19,
    TowerStageWnd = 1LL << 20,
    GuildWnd_None = 1LL << 21,
    GuildWnd_Msg = 1LL << 22,
    GuildWnd_CheckIn = 1LL << 23,
    GuildWnd_Donate = 1LL << 24,
    GuildWnd_Member = 1LL << 25,
    GuildBossMapWnd = 1LL << 26,
    GuildBossWnd = 1LL << 27,
    QuestWnd = 1LL << 28,
    PVPWnd = 1LL << 29,
    PermanentRaidWnd = 1LL << 30,
    ExpeditionMapWnd_Activity = 1LL << 31,
    ArriveWnd = 1LL << 32,
    ArriveWnd_Raid = 1LL << 33,
    TowerStageWnd_Activity = 1LL << 34,
    QuestBingoWnd = 1LL << 35,
    CostBingoWnd = 1LL << 36,
    MonopolyWnd = 1LL << 37,
    DrawAwardWnd = 1LL << 38,
    PokeAwardWnd = 1LL << 39,
    IntegralAwardWnd = 1LL << 40,
    MonthlyActivityWnd = 1LL << 41,
    EventActivityWnd = 1LL << 42,
    FlopCardAwardWnd = 1LL << 43,
    ResidentWnd = 1LL << 44,
    HeroStrengthenWnd_PotentialStimulation = 1LL << 45,
    StageChallengeAPWnd = 1LL << 46,
    DamageBattleWnd = 1LL << 47,
    MoraEventWnd = 1LL << 48,
    ASMRWnd = 1LL << 49,
};
ENUM(DispersionGuideFlagType)
FLAG_OPERATORS(DispersionGuideFlagType)

/// Steps of the tutorial that are done and windows whose guide was shown.
struct GuideData : ProtocolBase {
    Guid AccountId;
    MainGuideFlagType MainGuideFlag {};
    DispersionGuideFlagType DispersionGuideFlag {};
    MESSAGE(GuideData)
};

}  // namespace protocol
