#include "protocol/records/Guides.h"

#include "protocol/Fields.h"

namespace protocol {

FLAG_MEMBERS(MainGuideFlagType, None, Battle_1, CreateRole, DrawCard, HeroBook, Battle_2)
FLAG_MEMBERS(DispersionGuideFlagType, None, PlayerInfoWnd, WarehouseWnd, HeroBookWnd, ExploreWnd, DrawCardWnd, ShopWnd, TeamWnd,
             StageInfoWnd, HeroStrengthenWnd_Status, HeroStrengthenWnd_Lv, HeroStrengthenWnd_RankUp, HeroStrengthenWnd_Skill,
             HeroStrengthenWnd_Favorability, EquipSelectWnd, EquipStrengthenWnd_StrengthenAndRankUp, EquipStrengthenWnd_Enchant,
             StageAreaWnd, StageMapWnd, StageChallengeWnd, ExpeditionSelectWnd, TowerStageWnd, GuildWnd_None, GuildWnd_Msg,
             GuildWnd_CheckIn, GuildWnd_Donate, GuildWnd_Member, GuildBossMapWnd, GuildBossWnd, QuestWnd, PVPWnd, PermanentRaidWnd,
             ExpeditionMapWnd_Activity, ArriveWnd, ArriveWnd_Raid, TowerStageWnd_Activity, QuestBingoWnd, CostBingoWnd, MonopolyWnd,
             DrawAwardWnd, PokeAwardWnd, IntegralAwardWnd, MonthlyActivityWnd, EventActivityWnd, FlopCardAwardWnd, ResidentWnd,
             HeroStrengthenWnd_PotentialStimulation, StageChallengeAPWnd, DamageBattleWnd, MoraEventWnd, ASMRWnd)
FIELDS(GuideData, AccountId, MainGuideFlag, DispersionGuideFlag)

}  // namespace protocol
