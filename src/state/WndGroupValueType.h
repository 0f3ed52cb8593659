/*
 * Gives each group of help pages a fixed number of four digits. The first two digits mark a block
 * and the last two count within it from 01, so the pages of `HeroStrengthenWnd` run from 1901 to
 * 1906. All values are written out, so a new enumerator between two others does not shift the
 * rest.
 */
#pragma once

#include "settings/Prelude.h"

namespace game {

/// The groups of help pages, one for each window or page. `HelpWnd::WndGroupValueType` is the same type.
enum class WndGroupValueType : int32_t {
    PlayerInfoWnd = 1001,
    WarehouseWnd = 1201,
    HeroBookWnd = 1301,
    ExploreWnd = 1401,
    DrawCardWnd = 1501,
    ShopWnd = 1601,
    TeamWnd = 1701,
    StageInfoWnd = 1801,
    HeroStrengthenWnd_Status = 1901,
    HeroStrengthenWnd_Lv = 1902,
    HeroStrengthenWnd_RankUp = 1903,
    HeroStrengthenWnd_Skill = 1904,
    HeroStrengthenWnd_Favorability = 1905,
    HeroStrengthenWnd_PotentialStimulation = 1906,
    // Block 20 is shared by two windows: 2001 belongs to `EquipSelectWnd`, 2002 and 2003 to the
    // pages of `EquipStrengthenWnd`.
    EquipSelectWnd = 2001,
    EquipStrengthenWnd_StrengthenAndRankUp = 2002,
    EquipStrengthenWnd_Enchant = 2003,
    StageAreaWnd = 2101,
    StageMapWnd = 2201,
    StageChallengeWnd = 2301,
    ExpeditionSelectWnd = 2401,
    TowerStageWnd = 2501,
    GuildWnd_None = 2601,
    GuildWnd_Msg = 2602,
    GuildWnd_CheckIn = 2603,
    GuildWnd_Donate = 2604,
    GuildWnd_Member = 2605,
    GuildBossMapWnd = 2701,
    GuildBossWnd = 2702,
    QuestWnd = 2801,
    PVPWnd = 2901,
    PermanentRaidWnd = 3001,
    ExpeditionMapWnd_Activity = 3101,
    ArriveWnd = 3201,
    // Comes right after 3201, so the numbers within a block may have gaps.
    ArriveWnd_Raid = 3203,
    TowerStageWnd_Activity = 3301,
    QuestBingoWnd = 3401,
    CostBingoWnd = 3501,
    MonopolyWnd = 3601,
    DrawAwardWnd = 3701,
    PokeAwardWnd = 3801,
    IntegralAwardWnd = 3901,
    MonthlyActivityWnd = 4001,
    EventActivityWnd = 4002,
    FlopCardAwardWnd = 4101,
    ResidentWnd = 4201,
    StageChallengeAPWnd = 4301,
    DamageBattleWnd = 4401,
    MoraEventWnd = 4501,
    ASMRWnd = 4601,
    TempleWnd = 4701,
};
ENUM(WndGroupValueType)

}  // namespace game
