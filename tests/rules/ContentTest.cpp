#include "engine/platform/Files.h"
#include "libs/settings/XmlSettingSerializer.h"
#include "libs/utilities/Format.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "settings/SettingLoader.h"
#include "settings/StringSetting.h"
#include "settings/Texts.h"
#include "tools/sources/Content.h"
#include "tools/sources/MadeFiles.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>
#include <unordered_set>

// The sample world as a whole: what no table can check alone.

namespace game {
namespace {

constexpr std::string_view kFolder = "content/Assets/Resources/setting/tw";

const GameSettingContext& World() {
    static const auto settings = [] {
        auto loaded = std::make_unique<GameSettingContext>();
        SettingLoader::LoadGameSetting(*loaded, kFolder, {});
        return loaded;
    }();
    return *settings;
}

/// A column whose numbers name rows of another table, by that table's first column or the one given. 0 names none. `When` names a
/// column of the same row and the member for which this holds, or what the names of several members share.
struct Reference {
    std::string_view From, To;
    std::pair<std::string_view, std::string_view> When {};
};

constexpr Reference kReferences[] {
    {"ASMRItemDialogSettings.ASMRItemId", "ASMRItemSettings"},
    {"ASMRItemSettings.MonthlyActivityId", "MonthlyActivities"},
    {"ASMRItemSettings.TargetHeroId", "Hero"},
    {"ASMRItemSettings.UnlockHeroEffectId", "ASMRUnlockHeroEffectSettings"},
    {"ASMRItemSettings.Unlock_1_Par1", "Item", {"Unlock_1_Type", "Item"}},
    {"ASMRItemSettings.Unlock_1_Par3", "Item", {"Unlock_1_Type", "Item"}},
    {"ASMRItemSettings.Unlock_2_Par1", "Item", {"Unlock_2_Type", "Item"}},
    {"ActivityRewardBingoGift.ItemIds", "Item"},
    {"ActivityRewardBingoLink.ItemIds", "Item"},
    {"ActivityRewardBingoQuest.QuestId", "Quest"},
    {"ActivityRewardDesigns.ActivityRewardId", "ActivityRewardGroups"},
    {"ActivityRewardDesigns.MistakeItemId", "Item"},
    {"ActivityRewardDesigns.RewardItemId", "Item"},
    {"ActivityRewardGroups.ArriveId", "Arrive"},
    {"ActivityRewardGroups.BingoGuaranteedItemId", "Item"},
    {"ActivityRewardGroups.CostItemDiscountHero", "HeroBook"},
    {"ActivityRewardGroups.CostItemId", "Item"},
    {"ActivityRewardGroups.HeroBookId", "HeroBook"},
    {"ActivityRewardGroups.Id", "ActivityRewardNewReturnCalls", {"ActivityType", "NewReturnCall"}},
    {"ActivityRewardGroups.ListId", "ActivityRewardLists.ListId"},
    {"ActivityRewardGroups.Parameter", "ActivityRewardBingoLink", {"ActivityType", "Bingo"}},
    {"ActivityRewardGroups.Parameter", "ActivityRewardBingoQuest", {"ActivityType", "QuestBingo"}},
    {"ActivityRewardGroups.Parameter", "ActivityRewardMonopolyNode", {"ActivityType", "Monopoly"}},
    {"ActivityRewardGroups.Parameter", "ShopTab", {"ActivityType", "Exchange"}},
    {"ActivityRewardLists.RewardId", "Equip", {"RewardType", "Equip"}},
    {"ActivityRewardLists.RewardId", "Hero", {"RewardType", "Hero"}},
    {"ActivityRewardLists.RewardId", "Item", {"RewardType", "Item"}},
    {"ActivityRewardMonopolyCycle.ItemIds", "Item"},
    {"ActivityRewardMonopolyNode.EventParam1", "Item", {"EventType", "道具"}},
    {"ActivityRewardMonopolyNode.NodeParam1", "HeroBook", {"NodeType", "角色"}},
    {"ActivityRewardMonopolyNode.SpEventHero", "Hero"},
    {"ActivityRewardMonopolyNode.SpEventParam1", "Item", {"EventType", "道具"}},
    {"ActivityRewardMonopolyTouch.HeroId", "Hero"},
    {"ActivityRewardMonopolyTouch.TouchParam1", "Item", {"TouchType", "道具"}},
    {"ActivityRewardNewReturnCalls.CallShopId", "ShopTab"},
    {"ActivityRewardNewReturnCalls.NewShopId", "ShopTab"},
    {"ActivityRewardNewReturnCalls.ReturnShopId", "ShopTab"},
    {"Arrive.ActivityRewardId", "ActivityRewardGroups"},
    {"Arrive.BossCostItemId", "Item"},
    {"Arrive.DrawId", "DrawCard"},
    {"Arrive.HeroId", "Hero"},
    {"Arrive.LastArriveId", "Arrive"},
    {"Arrive.NextArriveId", "Arrive"},
    {"Arrive.ShopTabIdAfter", "ShopTab"},
    {"Arrive.ShopTabIdBefore", "ShopTab"},
    {"Arrive.StageAreaHardAfter", "StageArea"},
    {"Arrive.StageAreaHardBefore", "StageArea"},
    {"Arrive.StageAreaNormalAfter", "StageArea"},
    {"Arrive.StageAreaNormalBefore", "StageArea"},
    {"Arrive.StageAreaVeryHardAfter", "StageArea"},
    {"Arrive.StageAreaVeryHardBefore", "StageArea"},
    {"Arrive.StoryId", "ArriveStories"},
    {"Arrive.TypePar1", "ActivityRewardGroups", {"Type", "活動獎勵群組"}},
    {"Arrive.TypePar1", "DamageBattle", {"Type", "活動封印戰"}},
    {"Arrive.TypePar1", "Expedition", {"Type", "活動地下城"}},
    {"Arrive.TypePar1", "Tower", {"Type", "活動塔"}},
    {"ArriveBook.ArriveId", "Arrive"},
    {"ArriveBook.BonusItemIds", "Item"},
    {"ArriveBook.BonusSkillIds", "Skill"},
    {"ArriveBook.CollectHeros", "Hero"},
    {"ArriveBook.ItemIds", "Item"},
    {"ArriveBoss.ArriveId", "Arrive"},
    {"ArriveBoss.FirstPassItemIds", "Item"},
    {"ArriveBoss.ItemIds", "Item"},
    {"ArriveBoss.PreId", "ArriveBoss"},
    {"ArriveBoss.RecommendHero", "Hero"},
    {"ArriveBoss.RecommendSkill", "Skill"},
    {"ArriveBoss.StageId", "Stage"},
    {"ArriveBrushMaterial.AreaStageIds", "StageArea"},
    {"ArriveBrushMaterial.ShopTabIds", "ShopTab"},
    {"ArriveRaidRankingRewards.AchievementQuestId", "Quest"},
    {"ArriveRaidRankingRewards.GuildStickersId", "GuildStickers"},
    {"ArriveRaidRankingRewards.Id", "Arrive"},
    {"ArriveScoreReward.Id", "Arrive"},
    {"ArriveScoreReward.ItemIds", "Item"},
    {"ArriveStories.ItemIds", "Item"},
    {"ArriveStories.PreQuest", "Quest"},
    {"ArriveStories.PreStage", "Stage"},
    {"Buff.Parameter2", "Buff", {"Effect", "Add_Buff"}},
    {"Buff.Parameter2", "Feature", {"Effect", "Feature_"}},
    {"CG.OpenCondValue", "HeroDialog", {"OpenCondType", "HeroDialogId"}},
    {"CG.OpenCondValue", "Stage", {"OpenCondType", "ClearStage"}},
    {"CumulativeStoredGroups.HeroBookId", "HeroBook"},
    {"CumulativeStoredGroups.ListGroupId", "CumulativeStoredRewardLists.GroupId"},
    {"DamageBattle.RecommendHero", "Hero"},
    {"DamageBattle.RecommendSkill", "Skill"},
    {"DamageBattle.StageId", "Stage"},
    {"DamageBattle.TalentIds", "DamageBattleTalent"},
    {"DamageBattleMDRKReward.Id", "DamageBattle"},
    {"DamageBattleMDRKReward.ItemId", "Item"},
    {"DamageBattleMDRKReward.QuestId", "Quest"},
    {"DamageBattleTDLVReward.Id", "DamageBattle"},
    {"DamageBattleTDLVReward.ItemId", "Item"},
    {"DamageBattleTDLVReward.QuestId", "Quest"},
    {"DamageBattleTDRKReward.Id", "DamageBattle"},
    {"DamageBattleTDRKReward.ItemId", "Item"},
    {"DamageBattleTDRKReward.QuestId", "Quest"},
    {"DamageBattleTalent.SkillId", "Skill"},
    {"Designations.ItemIds", "Item"},
    {"DrawCard.Draw_1_Cost_Type_Id", "Shop", {"Draw_1_Cost_Type", "Shop"}},
    {"DrawCard.Draw_1_Guarantee_Treasure_Id", "Treasures"},
    {"DrawCard.Draw_1_Replace_Item_Id", "Item"},
    {"DrawCard.Draw_1_Treasure_Id", "Treasures"},
    {"DrawCard.Draw_2_Cost_Type_Id", "Shop", {"Draw_2_Cost_Type", "Shop"}},
    {"DrawCard.Draw_2_Guarantee_Treasure_Id", "Treasures"},
    {"DrawCard.Draw_2_Replace_Item_Id", "Item"},
    {"DrawCard.Draw_2_Treasure_Id", "Treasures"},
    {"DrawCard.Draw_3_Cost_Type_Id", "Shop", {"Draw_3_Cost_Type", "Shop"}},
    {"DrawCard.Draw_3_Treasure_Id", "Treasures"},
    {"DrawCard.Draw_4_Cost_Type_Id", "IAP", {"Draw_4_Cost_Type", "IAP"}},
    {"DrawCard.Draw_4_Treasure_Id", "Treasures"},
    {"DrawCard.Draw_Extra_Change_Group_Id", "DrawExtraItemChange.GroupId"},
    {"DrawCard.Draw_Extra_Id", "DrawExtraItem"},
    {"DrawCard.GuaranteedPointItemId", "Item"},
    {"DrawCard.Show_Cost_Item_Id", "Item"},
    {"DrawCard.Show_Extra_Item_Id", "Item"},
    {"DrawCard.Show_Go_Exchange_Item_Id", "Item"},
    {"DrawCard.Show_Item_Id_1", "Item"},
    {"DrawExtraItem.ItemIds", "Item"},
    {"DrawExtraItemChange.ChangeHeroId", "Hero"},
    {"DrawExtraItemChange.NeedItemId", "Item"},
    {"DrawTurntable.DrawId", "DrawCard"},
    {"DrawTurntable.TurntableItemId", "Item"},
    {"Equip.EnchantId", "Enchant"},
    {"Equip.ExclusiveHero", "Hero"},
    {"Equip.ExclusiveSkills", "Skill"},
    {"Equip.MaterialId", "Materials"},
    {"Equip.PassiveSkills", "Skill"},
    {"Equip.TriggerSkills", "Skill"},
    {"EquipSet.Effect_2_Id", "EquipSetEffect"},
    {"EquipSet.Effect_3_Id", "EquipSetEffect"},
    {"EquipSet.EquipIds", "Equip"},
    {"EquipSetEffect.PassiveSkills", "Skill"},
    {"EquipSetEffect.TriggerSkills", "Skill"},
    {"Expedition.ActivityCoinItemId", "Item"},
    {"Expedition.ActivityCoinShopTabId", "ShopTab"},
    {"Expedition.ActivityKeyItemId", "Item"},
    {"Expedition.ActivityKeyShopTabId", "ShopTab"},
    {"Expedition.ActivityResetItemId", "Item"},
    {"Expedition.ActivityResetItemShopTabId", "ShopTab"},
    {"Expedition.AddHeros", "Hero"},
    {"Expedition.LeaveAniMonsterId", "Monster"},
    {"Expedition.OpenStageId", "Stage"},
    {"ExpeditionStage.ActionTypePar1", "Item", {"ActionType", "GetAward"}},
    {"ExpeditionStage.ActionTypePar2", "Treasures", {"ActionType", "GetAward"}},
    {"ExpeditionStage.ExpeditionId", "Expedition"},
    {"ExpeditionStage.LeftNextId", "ExpeditionStage"},
    {"ExpeditionStage.MonsterGroupIds", "MonsterGroup.GroupId"},
    {"ExpeditionStage.RightNextId", "ExpeditionStage"},
    {"ExpeditionStage.StageId", "Stage"},
    {"Explore.Features", "Feature"},
    {"Explore.ItemDropIds", "Item"},
    {"Explore.OpenCondPar1", "Hero", {"OpenCond1", "HaveHero"}},
    {"Explore.OpenCondPar1", "Quest", {"OpenCond1", "ClearQuest"}},
    {"Explore.OpenCondPar1", "Stage", {"OpenCond1", "ClearStage"}},
    {"Guide.ActionParameter_1", "Help.GroupId", {"ActionType", "Help"}},
    {"GuildStickers.UseCondPar", "Quest", {"UseCond", "Complete"}},
    {"GuildStickers.UseCondPar", "QuestNoviceSprint.Day", {"UseCond", "NoviceSprintQuest"}},
    {"GuildStickers.UseCondPar", "Shop", {"UseCond", "BuyShop"}},
    {"GuildStickers.UseCondPar", "Stage", {"UseCond", "ClearStage"}},
    {"GuildWarBosses.ExploreGroup", "GuildWarExplores.Group"},
    {"GuildWarBosses.GuerrillaStageArea", "StageArea"},
    {"GuildWarBosses.Id", "GuildWars"},
    {"GuildWarBosses.KillItemId", "Item"},
    {"GuildWarBosses.NormalItemId", "Item"},
    {"GuildWarBosses.StageId", "Stage"},
    {"GuildWarExplores.Features", "Feature"},
    {"GuildWarExplores.ItemDropIds", "Item"},
    {"GuildWarRankingRewards.AchievementQuestId", "Quest"},
    {"GuildWarRankingRewards.GuildStickersId", "GuildStickers"},
    {"GuildWarRankingRewards.Id", "GuildWars"},
    {"GuildWarRankingRewards.ItemId", "Item"},
    {"GuildWarSkills.Id", "GuildWars"},
    {"GuildWarSkills.PreBossSerialNo", "GuildWarBosses.SerialNo"},
    {"GuildWarSkills.SkillId", "Skill"},
    {"Hero.AceSkill", "Skill"},
    {"Hero.ActiveSkills", "Skill"},
    {"Hero.AddFragmentsDrawCardIds", "DrawCard"},
    {"Hero.AddFragmentsShopTabIds", "ShopTab"},
    {"Hero.BreakthroughLevelEffectId", "BreakthroughLevelEffect"},
    {"Hero.ExHeroOriId", "Hero"},
    {"Hero.FavorabilityEffectId", "FavorabilityEffect"},
    {"Hero.Features", "Feature"},
    {"Hero.Id", "HeroBook"},
    {"Hero.Id", "HeroBreakthroughMaterial"},
    {"Hero.Id", "Voice"},
    {"Hero.NormalAtk", "Skill"},
    {"Hero.PassiveSkills", "Skill"},
    {"Hero.RankUpEffectId", "RankUpEffect"},
    {"Hero.RankUpItemId", "Item"},
    {"Hero.SelectGrowSpActivityIds", "HeroSelectGrowSp"},
    {"Hero.TriggerSkills", "Skill"},
    {"HeroBook.HeroStoryUnlockStageIds", "Stage"},
    {"HeroBook.Id", "Hero"},
    {"HeroBreakthroughMaterial.GroupId", "Hero"},
    {"HeroBreakthroughMaterial.Items", "Item"},
    {"HeroDialog.GetItem", "Item"},
    {"HeroDialog.HeroId", "Hero"},
    {"HeroTouchAni.Id", "HeroBook"},
    {"IAP.Parameter1", "DrawCard", {"Effect", "DrawCard"}},
    {"IAP.Parameter1", "Item", {"Effect", "GiveItem"}},
    {"IAP.Parameter1", "MonthlyActivities", {"Effect", "MonthlyActivity"}},
    {"IAP.Parameter1", "Treasures", {"Effect", "GiftPackage"}},
    {"IAP.Parameter1", "VIP.GroupId", {"Effect", "MonthCard"}},
    {"IAP.Parameter1", "VIP.GroupId", {"Effect", "PeriodTicket"}},
    {"IAP.ShopTabId", "ShopTab"},
    {"Item.ExpireConversionItemId", "Item"},
    {"Item.Parameter1", "Treasures", {"ItemFeature", "Teasure"}},
    {"ItemSynthesisSets.Id", "Item"},
    {"ItemSynthesisSets.SynthesisSourceId", "Item"},
    {"ItemSynthesises.Items", "Item"},
    {"LoginGift.ItemXid", "Item"},
    {"MainBg.OpenCondPar", "Shop", {"OpenCond", "BuyShop"}},
    {"MainBg.OpenCondPar", "Stage", {"OpenCond", "ClearStage"}},
    {"Materials.Items", "Item"},
    {"Monster.AceSkill", "Skill"},
    {"Monster.ActiveSkills", "Skill"},
    {"Monster.Features", "Feature"},
    {"Monster.NormalAtk", "Skill"},
    {"Monster.PassiveSkills", "Skill"},
    {"Monster.TriggerSkills", "Skill"},
    {"MonsterGroup.DropItemId", "Item"},
    {"MonsterGroup.MonsterId", "Monster"},
    {"MonthlyActivities.EXPItemId", "Item"},
    {"MonthlyActivities.ElderIapId", "IAP"},
    {"MonthlyActivities.ElderShowItemIds", "Item"},
    {"MonthlyActivities.HeroId", "HeroBook"},
    {"MonthlyActivities.HeroId2", "HeroBook"},
    {"MonthlyActivities.HigherIapId", "IAP"},
    {"MonthlyActivities.HigherShowItemIds", "Item"},
    {"MonthlyActivities.LoopItemId", "Item"},
    {"MonthlyActivities.TotalIapId", "IAP"},
    {"MonthlyActivityQuests.Id", "MonthlyActivities"},
    {"MonthlyActivityQuests.Quests", "Quest"},
    {"MonthlyActivityRewards.BaseItemIds", "Item"},
    {"MonthlyActivityRewards.BuyShopId", "Shop"},
    {"MonthlyActivityRewards.ElderItemIds", "Item"},
    {"MonthlyActivityRewards.HigherItemIds", "Item"},
    {"MonthlyActivityRewards.Id", "MonthlyActivities"},
    {"PVPAwards.DailyGetItemId", "Item"},
    {"PVPAwards.GetItemIds", "Item"},
    {"PVPAwards.ScoreUpGetItemId", "Item"},
    {"PVPAwards.SetId", "PVPSets"},
    {"PVPBots.Hero_1_Id", "Hero"},
    {"PVPBots.Hero_15_Id", "Hero"},
    {"PVPBots.Hero_5_Id", "Hero"},
    {"PVPBots.MainHeroId", "HeroBook"},
    {"PVPBots.SetId", "PVPSets"},
    {"PVPOverweights.AwardTypePar1", "Item", {"AwardType", "Item"}},
    {"PVPOverweights.SetId", "PVPSets"},
    {"PVPScores.SetId", "PVPSets"},
    {"PVPSets.BattleItemId", "Item"},
    {"PVPSets.ExclusiveItemId", "Item"},
    {"PVPSets.ShopTabId", "ShopTab"},
    {"PVPSets.ShopWndGetBattleItemShopTabId", "ShopTab"},
    {"PVPSets.StageId", "Stage"},
    {"PVPTimes.PVPId", "PVPSets"},
    {"Parameter.Value", "ActivityRewardLists.ListId", {"Id", "ActivityRewardListId"}},
    {"Parameter.Value", "Arrive", {"Id", "ArriveId"}},
    {"Parameter.Value", "DrawCard", {"Id", "GuideDrawId"}},
    {"Parameter.Value", "Hero", {"Id", "GuideHero"}},
    {"Parameter.Value", "Hero", {"Id", "HeroID"}},
    {"Parameter.Value", "Hero", {"Id", "heroId"}},
    {"Parameter.Value", "IAP", {"Id", "GrowthFund"}},
    {"Parameter.Value", "Item", {"Id", "ItemId"}},
    {"Parameter.Value", "Item", {"Id", "ItemAwardId"}},
    {"Parameter.Value", "LoginGift.GroupId", {"Id", "LoginGift_GroupId"}},
    {"Parameter.Value", "Quest", {"Id", "InitAchievement"}},
    {"Parameter.Value", "ShopTab", {"Id", "ShopTabId"}},
    {"Parameter.Value", "Stage", {"Id", "Guide_Main_Battle"}},
    {"Parameter.Value", "StageArea", {"Id", "StageArea_"}},
    {"Parameter.Value", "Treasures", {"Id", "ComeBackTreasure"}},
    {"Quest.ActivityRewardGroup", "ActivityRewardGroups"},
    {"Quest.ArriveId", "Arrive"},
    {"Quest.FinishTarget", "Hero", {"TargetType", "HeroFavorabilityLevel"}},
    {"Quest.FinishTarget", "Stage", {"TargetType", "StageFinishTimes"}},
    {"Quest.GetItemIds", "Item"},
    {"Quest.GuildStickersGet", "GuildStickers"},
    {"Quest.PreQuest", "Quest"},
    {"Quest.VoteSetId", "VoteSetSettings"},
    {"QuestNoviceSprint.QuestId", "Quest"},
    {"QuestVeteranReturns.QuestId", "Quest"},
    {"RaidBoss.ArriveId", "Arrive"},
    {"RaidBoss.CopperId", "Item"},
    {"RaidBoss.GoldId", "Item"},
    {"RaidBoss.PreId", "RaidBoss"},
    {"RaidBoss.PreStageId", "Stage"},
    {"RaidBoss.RainbowId", "Item"},
    {"RaidBoss.RecommendHero", "Hero"},
    {"RaidBoss.RecommendSkill", "Skill"},
    {"RaidBoss.SilverId", "Item"},
    {"RaidBoss.StageId", "Stage"},
    {"RaidBoss.TicketId", "Item"},
    {"Resident.OpenCondPar", "Stage", {"OpenCond", "ClearStage"}},
    {"Resident.hero_add_item_hero_Id_", "Hero"},
    {"Resident.hero_add_item_item_id_", "Item"},
    {"Resident.hero_add_var_id_", "Hero"},
    {"Resident.item_id_drop_", "Item"},
    {"Resident.item_id_prob_drop_", "Item"},
    {"ResidentHeroEvent.HeroId", "Hero"},
    {"ResidentHeroEvent.LinkedHeros", "Hero"},
    {"ReviewDialog.OpenCondValue1", "ActivityRewardGroups", {"OpenCondType", "ActivityReward"}},
    {"ReviewDialog.OpenCondValue1", "Expedition", {"OpenCondType", "Expedition"}},
    {"ReviewDialog.OpenCondValue1", "Stage", {"OpenCondType", "ClearStage"}},
    {"ReviewDialog.OpenCondValue1", "Tower", {"OpenCondType", "Tower"}},
    {"ReviewDialog.OpenCondValue2", "TowerStage", {"OpenCondType", "TowerStageId"}},
    {"SetAwardSettings.ItemIds", "Item"},
    {"Shop.CoinParameter", "Item"},
    {"Shop.Parameter1", "Equip", {"Effect", "GiveEquip"}},
    {"Shop.Parameter1", "GuildStickers", {"Effect", "GuildStickers"}},
    {"Shop.Parameter1", "Item", {"Effect", "GiveItem"}},
    {"Shop.Parameter1", "MainBg", {"Effect", "MainBG"}},
    {"Shop.ShopTabId", "ShopTab"},
    {"ShopTab.OpenCondValue", "Stage", {"OpenCondType", "ClearStage"}},
    {"ShopTab.TarItemId", "Item"},
    {"Skill.EffectGroupId", "SkillEffect"},
    {"Skill.MaterialGroupId", "Materials"},
    {"SkillEffect.Parameter2", "Buff", {"Effect", "Add_Buff"}},
    {"SkillEffect.Parameter2", "Feature", {"Effect", "Attack_Feature_Add"}},
    {"Stage.AreaStage", "StageArea"},
    {"Stage.BeforeStage", "Stage"},
    {"Stage.FirstPassItemIds", "Item"},
    {"Stage.ItemDropIds", "Item"},
    {"Stage.MonsterGroup", "MonsterGroup.GroupId"},
    {"Stage.NextStage", "Stage"},
    {"StageArea.TypeParam1", "Arrive", {"AreaType", "Arrive"}},
    {"StageArea.TypeParam1", "ArriveBrushMaterial", {"AreaType", "ArriveBrushMaterial"}},
    {"StageAreaIcon.TarPar1", "Stage", {"TarType", "Main"}},
    {"TempleStages.StageId", "Stage"},
    {"TempleStages.TempleId", "Temples"},
    {"TempleStarRewards.ItemIds", "Item"},
    {"Temples.AddSkills", "Skill"},
    {"Temples.ExStarReward", "TempleStarRewards"},
    {"Temples.NormalStarReward", "TempleStarRewards"},
    {"Tower.ActivityCoinItemId", "Item"},
    {"Tower.ActivityCoinShopTabId", "ShopTab"},
    {"Tower.HPItemId", "Item"},
    {"Tower.HPItemShopTabId", "ShopTab"},
    {"TowerStage.FloorDailyAwardItemIds", "Item"},
    {"TowerStage.StageId", "Stage"},
    {"TowerStage.TowerId", "Tower"},
    {"Treasures.ArticleId", "Equip", {"ArticleType", "Equip"}},
    {"Treasures.ArticleId", "Hero", {"ArticleType", "Hero"}},
    {"Treasures.ArticleId", "Item", {"ArticleType", "Item"}},
    {"VIP._article_id", "Item", {"ArticleType", "道具"}},
    {"VoteSetSettings.VoteItemId", "Item"},
    {"VoteTargetRankingAwardSettings.VoteSetId", "VoteSetSettings"},
    {"VoteTargetSettings.OtherHeroids", "Hero"},
    {"VoteTargetSettings.TargetTypeId", "Equip", {"TargetType", "Equip"}},
    {"VoteTargetSettings.TargetTypeId", "Hero", {"TargetType", "Hero"}},
    {"VoteTargetSettings.TargetTypeId", "Item", {"TargetType", "Item"}},
    {"VoteTargetSettings.VoteSetId", "VoteSetSettings"},
    {"WndOpenSettings.StageId", "Stage"},
    {"WorldInfo.OpenCondValue_1", "Hero", {"OpenCondType", "FavorabilityLevel"}},
    {"WorldInfo.OpenCondValue_1", "Stage", {"OpenCondType", "ClearStage"}},
};

/// A column whose texts name assets, and the path that the client makes of them, from "Assets/Bundles/" on unless it is whole. Behind a "#"
/// stands a sprite of an atlas; a path that ends in "/" is a folder. An empty text names none.
struct AssetColumn {
    std::string_view From, Path;
    std::pair<std::string_view, std::string_view> When {};
};

constexpr std::string_view kStory = "Assets/DialogXml/{0}/dialog_show.xml";

constexpr AssetColumn kAssetColumns[] {
    {"ASMRItemDialogSettings.DialogId", kStory},
    {"ASMRItemDialogSettings.SampleDialogId", kStory},
    {"ASMRItemSettings.Banner", "LoadData/ASMRBanner/ASMRBanner.spriteatlas#{0}"},
    {"ASMRItemSettings.MonthlyActivityBtnPic", "LoadData/ASMRBanner/ASMRBanner.spriteatlas#{0}"},
    {"ActivityRewardGroups.FinishDialog", kStory},
    {"ActivityRewardGroups.StartDialog", kStory},
    {"ActivityRewardMonopolyCycle.CycleDialog", kStory},
    {"ArriveStories.DialogId", kStory},
    {"Expedition.FinishDialog", kStory},
    {"Expedition.StartDialog", kStory},
    {"HeroDialog.DialogId", kStory},
    {"MonthlyActivities.Background", "LoadData/{0}.png"},
    {"MonthlyActivities.BuyBanner", "LoadData/{0}.png"},
    {"MonthlyActivities.Logo", "LoadData/{0}.png"},
    {"MonthlyActivities.Icon", "DirectLinkData/MonthlyActivity/MonthlyActivity.spriteatlas#{0}"},
    {"ResidentHeroEvent.LinkedDialog", kStory},
    {"ResidentHeroEvent.Linkedemoticons", "GUI/ResidentWnd/Emoticons.spriteatlas#{0}"},
    {"ResidentHeroEvent.even_dialog_", kStory},
    {"ReviewDialog.DialogId", kStory},
    {"Stage.EndDialog", kStory},
    {"Stage.StartDialog", kStory},
    {"Tower.StartDialog", kStory},
    {"ActivityRewardMonopolyNode.EventParam1", kStory, {"EventType", "對話"}},
    {"ActivityRewardMonopolyTouch.TouchParam1", kStory, {"TouchType", "對話"}},
    {"Guide.ActionParameter_1", kStory, {"CallFunction", "OpenBattle_1_"}},

    {"ActivityRewardGroups.BGM", "BGM/{0}.mp3"},
    {"Arrive.BGM", "BGM/{0}.mp3"},
    {"Arrive.Background", "LoadData/{0}.png"},
    {"Arrive.Icon", "LoadData/{0}.png"},
    {"ArriveStories.Pic", "LoadData/{0}.png"},
    {"ArriveBoss.Background", "LoadData/{0}.png"},
    {"ArriveBrushMaterial.BGM", "BGM/{0}.mp3"},
    {"ArriveBrushMaterial.Background", "LoadData/{0}.png"},
    {"ArriveBrushMaterial.Icon", "LoadData/{0}.png"},
    {"Buff.BuffShow", "Buff/{0}/"},
    {"Buff.Icon", "DirectLinkData/Buff/Buff.spriteatlas#{0}"},
    {"Designations.Pic", "DirectLinkData/DesignationKind/DesignationKind.spriteatlas#{0}"},
    {"Monster.UIEffectPath", "LoadData/{0}/"},
    {"Equip.Icon", "DirectLinkData/Equip/Equip.spriteatlas#{0}"},
    {"GuildStickers.Icon", "LoadData/GuildSticker/GuildSticker.spriteatlas#{0}"},
    {"Help.Pic", "LoadData/{0}.png"},
    {"HeroBook.DrawHeroBlackBody", "DirectLinkData/Hero/Shadow/Shadow.spriteatlas#{0}"},
    {"HeroBook.DrawHeroBlackHead", "DirectLinkData/Hero/Shadow/Shadow.spriteatlas#{0}"},
    {"HeroBook.HeroPicId", "DirectLinkData/Hero/Battle/Battle.spriteatlas#{0}"},
    {"HeroBook.HeroPicId", "DirectLinkData/Hero/Large/Large.spriteatlas#{0}"},
    {"HeroBook.HeroPicId", "DirectLinkData/Hero/Medium/Medium.spriteatlas#{0}"},
    {"HeroBook.HeroPicId", "DirectLinkData/Hero/Small/Small.spriteatlas#{0}"},
    {"HeroBook.HeroPicId", "HeroPic/{0}/{0}.spriteatlas#011"},
    {"HeroBook.HeroPicId", "HeroPic/{0}/{0}.spriteatlas#body"},
    {"HeroBook.HeroPicId", "HeroSkeleton/{0}/{0}.xml"},
    {"HeroBook.SDPicId", "HeroSD/{0}/{0}.xml"},
    {"HeroBook.TotemIconName", "LoadData/{0}.png"},
    {"Item.Icon", "DirectLinkData/Item/Item.spriteatlas#{0}"},
    {"Item.Icon", "DirectLinkData/ItemSmall/ItemSmall.spriteatlas#{0}"},
    {"MainBg.BgPath", "LoadData/{0}.png"},
    {"MainBg.BgPathFull", "LoadData/{0}.png"},
    {"MainBg.BgPic", "DirectLinkData/MainBgPic/MainBgPic.spriteatlas#{0}"},
    {"Monster.PicId", "DirectLinkData/Hero/Battle/Battle.spriteatlas#{0}"},
    {"Monster.PicId", "DirectLinkData/Hero/Large/Large.spriteatlas#{0}"},
    {"Monster.PicId", "DirectLinkData/Hero/Medium/Medium.spriteatlas#{0}"},
    {"Monster.PicId", "DirectLinkData/Hero/Small/Small.spriteatlas#{0}"},
    {"Monster.PicId", "HeroPic/{0}/{0}.spriteatlas#body"},
    {"Monster.PicId", "HeroSD/{0}/{0}.xml"},
    {"PVPScores.Pic", "LoadData/PVPRankAtlas/PVPRank1/PVPRank1.spriteatlas#{0}"},
    {"PVPSets.RankAtlasName", "LoadData/PVPRankAtlas/{0}/{0}.spriteatlas"},
    {"Skill.Icon", "DirectLinkData/Skill/Skill.spriteatlas#{0}"},
    {"Skill.Icon", "DirectLinkData/SkillLarge/SkillLarge.spriteatlas#{0}"},
    {"Monster.DebutPath", "LoadData/{0}.xml"},
    {"Skill.SkillPath", "Skill/{0}.xml"},
    {"Stage.BattleMap", "BattleMap/{0}/{0}.scene"},
    {"Stage.BGM", "BGM/{0}.mp3"},
    {"Stage.BossBGM", "BGM/{0}.mp3"},
    {"Voice.PicFace_1", "HeroPic/10001/10001.spriteatlas#{0}"},
    {"Voice.VoiceFile", "Voice/{0}.mp3"},
    {"WndBgmSettings.Bgm", "BGM/{0}.mp3"},
};

struct Column {
    std::span<const void* const> Rows;
    const TypeInfo* Row = nullptr;
    const FieldInfo* Field = nullptr;
};

/// "Item" is the key of the table, "VIP.GroupId" any column.
Column FindColumn(std::string_view name) {
    std::string_view table = name.substr(0, name.find('.'));
    auto metas = const_cast<GameSettingContext&>(World()).Metas();
    auto meta = std::ranges::find(metas, table, &PropertyMeta::Name);
    if (meta == metas.end()) return {};
    const TypeInfo& row = meta->Row->Type();
    const FieldInfo* key = row.Fields.empty() ? &row.Base().Fields[0] : &row.Fields[0];
    return {World().FindTable(row).Entries(), &row, table == name ? key : row.FindField(name.substr(table.size() + 1))};
}

void AddNumbers(const TypeInfo& type, const void* value, std::vector<int64_t>& numbers) {
    if (type.Kind == TypeKind::Array) {
        const TypeInfo& item = type.Element();
        NX::Items items = type.Ops->View(value);
        for (uint32_t i = 0; i < items.Count; ++i) AddNumbers(item, static_cast<const char*>(items.First) + i * item.Size, numbers);
    } else if (type.Kind == TypeKind::Text) {
        for (const Text& id : static_cast<const Text*>(value)->Replace("#", "/").Replace(";", "/").Split("/")) {
            int64_t number = 0;
            if (!id.IsEmpty()) numbers.push_back(TryParse(id, number) ? number : -1);
        }
    } else {
        WithNumber(type.Kind, [&](auto number) {
            std::memcpy(&number, value, sizeof number);
            numbers.push_back(static_cast<int64_t>(number));
        });
    }
}

std::vector<int64_t> Numbers(const void* row, const FieldInfo& field) {
    std::vector<int64_t> numbers;
    AddNumbers(field.Type(), static_cast<const char*>(row) + field.Offset, numbers);
    return numbers;
}

bool Holds(const void* row, const TypeInfo& type, const Reference& reference) {
    if (reference.When.first.empty()) return true;
    const FieldInfo& field = *type.FindField(reference.When.first);
    const TypeInfo& kind = field.Type();
    const void* value = static_cast<const char*>(row) + field.Offset;
    if (&kind == &TypeOf<Text>()) return static_cast<const Text*>(value)->Contains(reference.When.second);
    Text member = MemberName(kind, ReadMember(kind, value));
    bool isOne = std::ranges::find(kind.Members, reference.When.second, &MemberInfo::Name) != kind.Members.end();
    return isOne ? member == reference.When.second : member.Contains(reference.When.second);
}

/// The tables set the game's time zone for the whole program.
class Content : public testing::Test {
    void TearDown() override { GameSettingContext::TimeZone = 0; }
};

TEST_F(Content, FillsEveryTable) {
    for (const PropertyMeta& meta : const_cast<GameSettingContext&>(World()).Metas())
        EXPECT_FALSE(World().FindTable(meta.Row->Type()).IsEmpty()) << meta.Name;
}

TEST_F(Content, HasWhatThePlayersStateCountsOn) {
    using enum EnvironmentVariableDefine;
    TimeSpan time;
    for (auto define : {TimeReset, NightNotificationStart}) EXPECT_TRUE(TimeSpan::TryParse(World().GetEnvironment(define), time));
    int32_t hours = 0;
    EXPECT_TRUE(TryParse(World().GetEnvironment(NightNotificationRange), hours) && hours > 0);
    for (auto define : {ParameterDefine::BannerLoadCount, ParameterDefine::Equip_MaxGetAmount})
        EXPECT_GT(GetParameter<int32_t>(World(), define), 0);
    for (Row<HeroSetting> hero : World().Hero) {
        const auto steps = World().HeroBreakthroughMaterial.Find(hero->Id);
        EXPECT_TRUE(std::ranges::any_of(steps, [](auto step) { return step->BreakthrougLevel == 0; })) << hero->Id;
    }
    for (Row<QuestSetting> quest : World().Quest) {
        Row<QuestSetting> before = quest;
        for (uint32_t i = 0; before && i < World().Quest.Count(); ++i) before = World().Quest.Find(before->PreQuest);
        EXPECT_FALSE(before) << quest->Id << " leads into a ring of quests";
    }
}

TEST_F(Content, NamesOnlyRowsThatExist) {
    for (const Reference& reference : kReferences) {
        Column from = FindColumn(reference.From), to = FindColumn(reference.To);
        ASSERT_TRUE(from.Field && to.Field) << reference.From << " -> " << reference.To;
        std::unordered_set<int64_t> known {0};
        for (const void* row : to.Rows) std::ranges::copy(Numbers(row, *to.Field), std::inserter(known, known.end()));
        size_t checked = 0;
        for (const void* row : from.Rows) {
            if (!Holds(row, *from.Row, reference)) continue;
            ++checked;
            for (int64_t id : Numbers(row, *from.Field))
                EXPECT_TRUE(known.contains(id)) << reference.From << " names " << id << ", which " << reference.To << " lacks";
        }
        EXPECT_GT(checked, 0u) << reference.From << " -> " << reference.To << " applies to no row";
    }
}

/// Of a text, a number or a list of numbers.
Array<Text> NamesIn(const void* row, const FieldInfo& field) {
    if (field.Type().Kind == TypeKind::Text) return {*reinterpret_cast<const Text*>(static_cast<const char*>(row) + field.Offset)};
    Array<Text> names;
    for (int64_t number : Numbers(row, field)) names.Add(number ? Format("{0}", number) : "");
    return names;
}

bool HasAsset(const std::map<Text, Recipe>& files, const Text& path) {
    Array<Text> halves = path.Split("#");
    auto file = files.lower_bound(halves.First());
    if (file == files.end()) return false;
    if (path.EndsWith("/")) return file->first.StartsWith(path);
    if (file->first != halves.First()) return false;
    return halves.Count() == 1 || Text(engine::AsText(file->second())).Contains(Format(" name=\"{0}\"", halves.Last()));
}

TEST_F(Content, NamesOnlyAssetsThatExist) {
    std::map<Text, Recipe> files;
    for (auto& [path, recipe] : RecipesOf(OpenContent("content"))) files[path.Replace("/tw/", "/")] = recipe;  // where the client seeks it
    for (const AssetColumn& assets : kAssetColumns) {
        Column from = FindColumn(assets.From);
        ASSERT_TRUE(from.Field) << assets.From;
        std::set<Text> names;
        for (const void* row : from.Rows) {
            if (!Holds(row, *from.Row, {assets.From, {}, assets.When})) continue;
            for (const Text& name : NamesIn(row, *from.Field)) names.insert(name);
        }
        names.erase("");
        EXPECT_FALSE(names.empty()) << assets.From << " names nothing";
        for (const Text& name : names) {
            Text path = (assets.Path.starts_with("Assets/") ? "" : "Assets/Bundles/") + Text(assets.Path).Replace("{0}", name);
            if (name.StartsWith("BackgroundPreafab") || name.StartsWith("BackgroundTemplate"))
                path = path.Replace(".png", ".xml");  // a moving background is a template
            EXPECT_TRUE(HasAsset(files, path)) << assets.From << " names " << path << ", which is missing";
        }
    }
}

bool HasColumn(const TypeInfo& row, std::string_view name) {
    for (const TypeInfo* type = &row; type; type = type->Base ? &type->Base() : nullptr) {
        if (std::ranges::find(type->Fields, name, &FieldInfo::FileName) != type->Fields.end()) return true;
    }
    return false;
}

/// A game whose tickets nobody can get is a dead screen.
TEST_F(Content, GivesWhatEventsTake) {
    std::unordered_set<uint32_t> given;
    for (Row<QuestSetting> quest : World().Quest) given.insert(quest->GetItemIds.begin(), quest->GetItemIds.end());
    for (Row<ShopSetting> good : World().Shop) {
        if (good->Effect == ShopEffect::GiveItem) given.insert(good->Parameter1);
    }
    for (Row<StageSetting> stage : World().Stage) given.insert(stage->ItemDropIds.begin(), stage->ItemDropIds.end());
    for (Row<ActivityRewardGroupSetting> event : World().ActivityRewardGroups)
        EXPECT_TRUE(event->CostItemId == 0 || given.contains(event->CostItemId)) << event->Name;
}

/// The load passes over columns that it does not know, so a slip of the pen would go unnoticed; a translation that is missing, too.
TEST_F(Content, HasNoUnknownColumnsAndNoUntranslatedTexts) {
    for (const PropertyMeta& meta : const_cast<GameSettingContext&>(World()).Metas()) {
        for (const XmlSettingFileAttribute& file : meta.Row->Files) {
            pugi::xml_document document;
            ASSERT_TRUE(document.load_file(std::string(Format("{0}/{1}", kFolder, file.FileName)).c_str()));
            std::set<std::string> translated;
            auto eachValue = [&](auto use) {
                for (pugi::xml_node row : document.document_element().children()) {
                    for (pugi::xml_attribute value : row.attributes()) use(row, std::string(value.name()), value.value());
                    for (pugi::xml_node value : row.children()) use(row, std::string(value.name()), "");
                }
            };
            eachValue([&](pugi::xml_node, const std::string& name, std::string_view) {
                std::string column = name.substr(0, name.find('.'));
                if (column != name) translated.insert(column);
                EXPECT_TRUE(HasColumn(meta.Row->Type(), column)) << file.FileName << ": " << name;
            });
            eachValue([&](pugi::xml_node row, const std::string& name, std::string_view value) {
                bool hasWords = std::ranges::any_of(value, [](char c) { return c & 0x80; });
                if (hasWords && translated.contains(name))
                    EXPECT_TRUE(row.attribute((name + ".jp").c_str())) << file.FileName << ": " << name;
            });
        }
    }
}

TEST_F(Content, HasTextsWhosePlaceholdersCanBeFilled) {
    const std::vector<FormatArg> numbers(10, FormatArg(1));
    for (Row<StringSetting> text : World().String) EXPECT_NO_THROW(FormatString(World().String, text->id, numbers)) << text->id;
}

/// Every row of every table, as the table files would hold it.
std::vector<Text> AllRows(const GameSettingContext& settings) {
    std::vector<Text> tables;
    for (const PropertyMeta& meta : const_cast<GameSettingContext&>(settings).Metas()) {
        const TypeInfo& row = meta.Row->Type();
        tables.push_back(XmlSettingSerializer(row).WriteXml(settings.FindTable(row).Entries(), meta.Name));
    }
    return tables;
}

TEST_F(Content, IsTheSameFromTheDataFile) {
    using Extensions = SettingContextSeriailizationExtensions;
    SettingContextSeriailizationOptions options {.SerializeSecret = "abc", .SingletonSerializer = false};
    options.SerializerOptions.LocalDateTimeTransform = Serialization::LocalDateTimeTransform::KindAndTicks;
    GameSettingContext loaded;
    Extensions::LoadFromSerializeStream(loaded, Extensions::SaveToSerializeStream(const_cast<GameSettingContext&>(World()), options),
                                        options);
    std::vector<Text> written = AllRows(World()), read = AllRows(loaded);
    for (size_t i = 0; i < written.size(); ++i) EXPECT_EQ(written[i], read[i]);
}

}  // namespace
}  // namespace game
