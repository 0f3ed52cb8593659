/*
 * Hands the enumerators of `WndGroupValueType` to the `ENUM_NAMES` macro, together with the type's
 * name as a string. The list repeats the header's enumerators by hand and in the same order, so a
 * value that is added, renamed or removed there has to be changed here as well.
 */
#include "state/WndGroupValueType.h"

namespace game {

ENUM_NAMES("WndGroupValueType", WndGroupValueType, PlayerInfoWnd, WarehouseWnd, HeroBookWnd, ExploreWnd, DrawCardWnd, ShopWnd, TeamWnd,
           StageInfoWnd, HeroStrengthenWnd_Status, HeroStrengthenWnd_Lv, HeroStrengthenWnd_RankUp, HeroStrengthenWnd_Skill,
           HeroStrengthenWnd_Favorability, HeroStrengthenWnd_PotentialStimulation, EquipSelectWnd, EquipStrengthenWnd_StrengthenAndRankUp,
           EquipStrengthenWnd_Enchant, StageAreaWnd, StageMapWnd, StageChallengeWnd, ExpeditionSelectWnd, TowerStageWnd, GuildWnd_None,
           GuildWnd_Msg, GuildWnd_CheckIn, GuildWnd_Donate, GuildWnd_Member, GuildBossMapWnd, GuildBossWnd, QuestWnd, PVPWnd,
           PermanentRaidWnd, ExpeditionMapWnd_Activity, ArriveWnd, ArriveWnd_Raid, TowerStageWnd_Activity, QuestBingoWnd, CostBingoWnd,
           MonopolyWnd, DrawAwardWnd, PokeAwardWnd, IntegralAwardWnd, MonthlyActivityWnd, EventActivityWnd, FlopCardAwardWnd, ResidentWnd,
           StageChallengeAPWnd, DamageBattleWnd, MoraEventWnd, ASMRWnd, TempleWnd)

}  // namespace game
