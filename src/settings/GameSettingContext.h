/*
 * Declares the registry through which the rules reach the game's data: typed tables, read-only
 * lookups derived from them, and events described by environment variables. Loading fills the
 * tables first; OnLoadFinished then builds the rest from them, so the lookups hold nothing useful
 * before it has run. The derived objects sit behind a private pointer and are exposed as const
 * references, which keeps their definitions out of this header. GameSettingSyncer creates a fresh
 * registry for each reload and swaps it in when the load has ended.
 */
#pragma once

#include "libs/settings/SettingContext.h"
#include "settings/Prelude.h"

#include <atomic>

namespace game {

// The row types are only named here, which is enough to declare the tables. Code that reads a
// row's fields has to include the header that defines the row.
struct ASMRItemDialogSetting;
struct ASMRItemSetting;
struct ASMRUnlockHeroEffectSetting;
struct ActivityRewardBingoGiftSetting;
struct ActivityRewardBingoLinkSetting;
struct ActivityRewardBingoQuestSetting;
struct ActivityRewardDesignSetting;
struct ActivityRewardGroupSetting;
struct ActivityRewardListSetting;
struct ActivityRewardMonopolyCycleSetting;
struct ActivityRewardMonopolyNodeSetting;
struct ActivityRewardMonopolyTouchSetting;
struct ActivityRewardNewReturnCallSetting;
struct ArriveBookSetting;
struct ArriveBossSetting;
struct ArriveBrushMaterialSetting;
struct ArriveRaidRankingRewardSetting;
struct ArriveScoreRewardSetting;
struct ArriveSetting;
struct ArriveStorySetting;
struct BreakthroughLevelEffectSetting;
struct BuffSetting;
struct CGSetting;
struct CumulativeStoredGroupSetting;
struct CumulativeStoredRewardListSetting;
struct DamageBattleMDRKRewardSetting;
struct DamageBattleSetting;
struct DamageBattleTDLVRewardSetting;
struct DamageBattleTDRKRewardSetting;
struct DamageBattleTalentSetting;
struct DesignationSetting;
struct DrawCardSetting;
struct DrawExtraItemChangeSetting;
struct DrawExtraItemSetting;
struct DrawTurntableSetting;
struct ElementCounterSetting;
struct EnchantSetting;
struct EnvironmentVariableSetting;
struct EquipSetEffectSetting;
struct EquipSetSetting;
struct EquipSetting;
struct ExpSetting;
struct ExpeditionSetting;
struct ExpeditionStageSetting;
struct ExploreSetting;
struct FavorabilityEffectSetting;
struct FeatureSetting;
struct FilterSetting;
struct GuideSetting;
struct GuildStickersSetting;
struct GuildWarBossSetting;
struct GuildWarExploreSetting;
struct GuildWarRankingRewardSetting;
struct GuildWarSetting;
struct GuildWarSkillSetting;
struct HelpSetting;
struct HeroBookSetting;
struct HeroBreakthroughMaterialSetting;
struct HeroDialogSetting;
struct HeroSelectGrowSpSetting;
struct HeroSetting;
struct HeroStimulatePotentialSetting;
struct HeroTouchAniSetting;
struct IAPSetting;
struct ItemSetting;
struct ItemSynthesisSetSetting;
struct ItemSynthesisSetting;
struct LoadingCommentSetting;
struct LoginGiftSetting;
struct MainBgSetting;
struct MaterialSetting;
struct MonsterGroupSetting;
struct MonsterSetting;
struct MonthlyActivityQuestSetting;
struct MonthlyActivityRewardSetting;
struct MonthlyActivitySetting;
struct PVPAwardSetting;
struct PVPBotSetting;
struct PVPOverweightSetting;
struct PVPScoreSetting;
struct PVPSetSetting;
struct PVPTimeSetting;
struct ParameterSetting;
struct QuestNoviceSprintSetting;
struct QuestSetting;
struct QuestVeteranReturnsSetting;
struct RaidBossSetting;
struct RankUpEffectSetting;
struct ReservedSetting;
struct ResidentHeroEventSetting;
struct ResidentSetting;
struct ReviewDialogSetting;
struct SetAwardSetting;
struct ShopSetting;
struct ShopTabSetting;
struct SkillEffectSetting;
struct SkillSetting;
struct StageAreaIconSettings;
struct StageAreaSetting;
struct StageSetting;
struct StringSetting;
struct TempleSetting;
struct TempleStageSetting;
struct TempleStarRewardSetting;
struct TowerSetting;
struct TowerStageSetting;
struct TreasureSetting;
struct VIPSetting;
struct VoiceSetting;
struct VoteSetSetting;
struct VoteTargetRankingAwardSetting;
struct VoteTargetSetting;
struct WndBgmSetting;
struct WndOpenSetting;
struct WorldInfoSetting;
// The types of the lookups can stay incomplete as well, because the class holds only references to
// them. The source file includes their definitions, since its Derived struct holds the objects
// themselves.
struct ActivityRewardBingoGiftGroup;
struct ActivityRewardBingoLinkGroup;
struct ActivityRewardBingoQuestGroup;
struct ActivityRewardSettingGroup;
struct ActivityRewardMonopolyCycleGroup;
struct ActivityRewardMonopolyNodeGroup;
struct ActivityRewardMonopolyTouchGroup;
struct ArriveBossGroup;
struct ArriveRaidRankingRewardGroup;
struct ArriveStoryGroup;
struct DamageBattleMDRKRewardGroup;
struct DamageBattleTalentGroup;
struct DamageBattleTDLVRewardGroup;
struct DamageBattleTDRKRewardGroup;
struct GuildWarBossGroup;
struct GuildWarExploreGroup;
struct GuildWarRankingRewardGroup;
struct GuildWarSkillGroup;
struct MonsterGroups;
struct MonthlyActivityQuestGroup;
struct MonthlyActivityRewardGroup;
struct QuestSettingGroup;
struct RaidBossGroup;
struct TempleStageSettingGroup;
struct BeforehandData;
struct VeteranReturnsData;
struct QuestSettingRelationCollection;
class EquipSettingRelationCollection;
class PVPSettingRelationCollection;
// An enum can be declared ahead of its enumerators only with a known underlying type. It has to be
// the same int32_t as in EnvironmentVariableSetting.h, or code that includes both headers does not
// compile.
enum class EnvironmentVariableDefine : int32_t;

/// All tables of the game, and the lookups that are built after each load. What the registry returns stays readable as long as it lives,
/// even after another load. Nothing may read it during a load.
class GameSettingContext final : public SettingContext {
public:
    // Creates the derived objects empty and binds the references below to them. The tables get
    // their rows later, from a load.
    GameSettingContext();
    // Defined in the source file, where Derived is complete and can be deleted.
    ~GameSettingContext() override;

    // A table's member name is not always the name of its row type, so look for the type in the
    // angle brackets. Dictionaries are searched by the key that a row's Index returns, as
    // GetEnvironment does with EnvironmentVariable.
    SettingDictionary<ASMRItemDialogSetting> ASMRItemDialogSettings;
    SettingDictionary<ASMRItemSetting> ASMRItemSettings;
    SettingDictionary<ASMRUnlockHeroEffectSetting> ASMRUnlockHeroEffectSettings;
    SettingDictionary<ActivityRewardBingoGiftSetting> ActivityRewardBingoGift;
    SettingDictionary<ActivityRewardBingoLinkSetting> ActivityRewardBingoLink;
    SettingDictionary<ActivityRewardBingoQuestSetting> ActivityRewardBingoQuest;
    SettingDictionary<ActivityRewardDesignSetting> ActivityRewardDesigns;
    // A table of its own, not to be confused with the derived lookup ActivityRewardSettingGroup
    // further down.
    SettingDictionary<ActivityRewardGroupSetting> ActivityRewardGroups;
    SettingDictionary<ActivityRewardListSetting> ActivityRewardLists;
    SettingDictionary<ActivityRewardMonopolyCycleSetting> ActivityRewardMonopolyCycle;
    SettingDictionary<ActivityRewardMonopolyNodeSetting> ActivityRewardMonopolyNode;
    SettingDictionary<ActivityRewardMonopolyTouchSetting> ActivityRewardMonopolyTouch;
    SettingDictionary<ActivityRewardNewReturnCallSetting> ActivityRewardNewReturnCalls;
    SettingDictionary<ArriveSetting> Arrive;
    SettingDictionary<ArriveBookSetting> ArriveBook;
    SettingDictionary<ArriveBossSetting> ArriveBoss;
    SettingDictionary<ArriveBrushMaterialSetting> ArriveBrushMaterial;
    SettingDictionary<ArriveRaidRankingRewardSetting> ArriveRaidRankingRewards;
    SettingDictionary<ArriveScoreRewardSetting> ArriveScoreReward;
    SettingDictionary<ArriveStorySetting> ArriveStories;
    // SettingGroup is the other kind of table. CheckProductIds, for example, walks the rows of one
    // from first to last and does not search by key.
    SettingGroup<BreakthroughLevelEffectSetting> BreakthroughLevelEffect;
    SettingDictionary<BuffSetting> Buff;
    SettingDictionary<CGSetting> CG;
    SettingDictionary<CumulativeStoredGroupSetting> CumulativeStoredGroups;
    SettingDictionary<CumulativeStoredRewardListSetting> CumulativeStoredRewardLists;
    SettingDictionary<DamageBattleSetting> DamageBattle;
    SettingDictionary<DamageBattleMDRKRewardSetting> DamageBattleMDRKReward;
    SettingDictionary<DamageBattleTDLVRewardSetting> DamageBattleTDLVReward;
    SettingDictionary<DamageBattleTDRKRewardSetting> DamageBattleTDRKReward;
    SettingDictionary<DamageBattleTalentSetting> DamageBattleTalent;
    SettingDictionary<DesignationSetting> Designations;
    SettingDictionary<DrawCardSetting> DrawCard;
    SettingGroup<DrawExtraItemSetting> DrawExtraItem;
    SettingDictionary<DrawExtraItemChangeSetting> DrawExtraItemChange;
    SettingDictionary<DrawTurntableSetting> DrawTurntable;
    SettingDictionary<ElementCounterSetting> ElementCounter;
    SettingGroup<EnchantSetting> Enchant;
    // Has to contain TimeReset and TimeZone, because OnLoadFinished asks for both and
    // GetEnvironment throws when a row is missing. The texts for the two events are read more
    // leniently: one that can't be parsed leaves its event cleared.
    SettingDictionary<EnvironmentVariableSetting> EnvironmentVariable;
    SettingDictionary<EquipSetting> Equip;
    // The source of EquipSettingRelation, which is rebuilt from it after each load.
    SettingDictionary<EquipSetSetting> EquipSet;
    SettingDictionary<EquipSetEffectSetting> EquipSetEffect;
    // The row found under a level holds the experience needed to reach it from the level before:
    // for a hero or item at level 3, GetNextExp reads row 4. A missing row gives 0, and a 0 ends
    // the curve, so a gap in the table stops AddExp there.
    SettingDictionary<ExpSetting> Exp;
    SettingDictionary<ExpeditionSetting> Expedition;
    SettingDictionary<ExpeditionStageSetting> ExpeditionStage;
    SettingDictionary<ExploreSetting> Explore;
    SettingGroup<FavorabilityEffectSetting> FavorabilityEffect;
    SettingDictionary<FeatureSetting> Feature;
    SettingDictionary<FilterSetting> Filter;
    SettingDictionary<GuideSetting> Guide;
    SettingDictionary<GuildStickersSetting> GuildStickers;
    SettingDictionary<GuildWarBossSetting> GuildWarBosses;
    SettingDictionary<GuildWarExploreSetting> GuildWarExplores;
    SettingDictionary<GuildWarRankingRewardSetting> GuildWarRankingRewards;
    SettingDictionary<GuildWarSkillSetting> GuildWarSkills;
    SettingDictionary<GuildWarSetting> GuildWars;
    SettingDictionary<HelpSetting> Help;
    SettingDictionary<HeroSetting> Hero;
    SettingDictionary<HeroBookSetting> HeroBook;
    SettingGroup<HeroBreakthroughMaterialSetting> HeroBreakthroughMaterial;
    SettingDictionary<HeroDialogSetting> HeroDialog;
    SettingGroup<HeroSelectGrowSpSetting> HeroSelectGrowSp;
    SettingGroup<HeroStimulatePotentialSetting> HeroStimulatePotential;
    SettingGroup<HeroTouchAniSetting> HeroTouchAni;
    // No two rows may share a ProductId. OnLoadFinished throws for a duplicate and names the ids
    // of both rows.
    SettingGroup<IAPSetting> IAP;
    SettingDictionary<ItemSetting> Item;
    SettingDictionary<ItemSynthesisSetSetting> ItemSynthesisSets;
    SettingDictionary<ItemSynthesisSetting> ItemSynthesises;
    SettingDictionary<LoadingCommentSetting> LoadingComment;
    SettingGroup<LoginGiftSetting> LoginGift;
    SettingDictionary<MainBgSetting> MainBg;
    SettingGroup<MaterialSetting> Materials;
    SettingDictionary<MonsterSetting> Monster;
    // The table of rows; MonsterGroups, with an s, is the lookup derived after the load.
    SettingDictionary<MonsterGroupSetting> MonsterGroup;
    SettingDictionary<MonthlyActivitySetting> MonthlyActivities;
    SettingDictionary<MonthlyActivityQuestSetting> MonthlyActivityQuests;
    SettingDictionary<MonthlyActivityRewardSetting> MonthlyActivityRewards;
    SettingDictionary<PVPAwardSetting> PVPAwards;
    SettingDictionary<PVPBotSetting> PVPBots;
    // The source of PVPSettingRelation.
    SettingGroup<PVPOverweightSetting> PVPOverweights;
    SettingGroup<PVPScoreSetting> PVPScores;
    SettingDictionary<PVPSetSetting> PVPSets;
    SettingGroup<PVPTimeSetting> PVPTimes;
    SettingDictionary<ParameterSetting> Parameter;
    // Goes into QuestSettingRelation together with the next two tables, so a change to the key or
    // the rows of one of the three also concerns that lookup.
    SettingDictionary<QuestSetting> Quest;
    SettingDictionary<QuestNoviceSprintSetting> QuestNoviceSprint;
    SettingDictionary<QuestVeteranReturnsSetting> QuestVeteranReturns;
    SettingDictionary<RaidBossSetting> RaidBoss;
    SettingGroup<RankUpEffectSetting> RankUpEffect;
    SettingDictionary<ReservedSetting> Reserved;
    SettingDictionary<ResidentSetting> Resident;
    SettingDictionary<ResidentHeroEventSetting> ResidentHeroEvent;
    SettingDictionary<ReviewDialogSetting> ReviewDialog;
    SettingDictionary<SetAwardSetting> SetAwardSettings;
    SettingDictionary<ShopSetting> Shop;
    SettingDictionary<ShopTabSetting> ShopTab;
    SettingDictionary<SkillSetting> Skill;
    SettingGroup<SkillEffectSetting> SkillEffect;
    SettingDictionary<StageSetting> Stage;
    SettingDictionary<StageAreaSetting> StageArea;
    // Here the row type itself has a plural name; the member is still a table of many rows.
    SettingGroup<StageAreaIconSettings> StageAreaIcon;
    SettingDictionary<StringSetting> String;
    SettingDictionary<TempleStageSetting> TempleStages;
    SettingDictionary<TempleStarRewardSetting> TempleStarRewards;
    SettingDictionary<TempleSetting> Temples;
    SettingDictionary<TowerSetting> Tower;
    SettingDictionary<TowerStageSetting> TowerStage;
    SettingGroup<TreasureSetting> Treasures;
    SettingDictionary<VIPSetting> VIP;
    SettingGroup<VoiceSetting> Voice;
    SettingDictionary<VoteSetSetting> VoteSetSettings;
    SettingDictionary<VoteTargetRankingAwardSetting> VoteTargetRankingAwardSettings;
    SettingDictionary<VoteTargetSetting> VoteTargetSettings;
    SettingDictionary<WndBgmSetting> WndBgmSettings;
    SettingDictionary<WndOpenSetting> WndOpenSettings;
    SettingDictionary<WorldInfoSetting> WorldInfo;
    // Belongs with SETTING_TABLE_LIST in the source file, which names the tables above in the same
    // order.
    SETTING_TABLES

private:
    // Holds the objects behind the references below. Its definition is in the source file, so a
    // change to its layout does not touch this header.
    struct Derived;
    // Has to stay above the references. Members are initialized in the order of their declaration,
    // whatever the constructor's list says, and each reference is bound through this pointer.
    // Declared below them, it would be read before it is set.
    std::unique_ptr<Derived> _derived;

public:
    // Lookups over one table each.
    const game::ActivityRewardBingoGiftGroup& ActivityRewardBingoGiftGroup;
    // The prefix game:: names the type, because the member has the same name and hides it inside
    // the class. The reference is const, so readers can't change a lookup; the registry itself
    // fills it through _derived.
    const game::ActivityRewardBingoLinkGroup& ActivityRewardBingoLinkGroup;
    const game::ActivityRewardBingoQuestGroup& ActivityRewardBingoQuestGroup;
    // Each of these references needs an entry in GROUPS in the source file, which creates the
    // object, binds the reference and includes the lookup in filling and clearing.
    const game::ActivityRewardSettingGroup& ActivityRewardSettingGroup;
    const game::ActivityRewardMonopolyCycleGroup& ActivityRewardMonopolyCycleGroup;
    const game::ActivityRewardMonopolyNodeGroup& ActivityRewardMonopolyNodeGroup;
    const game::ActivityRewardMonopolyTouchGroup& ActivityRewardMonopolyTouchGroup;
    const game::ArriveBossGroup& ArriveBossGroup;
    const game::ArriveRaidRankingRewardGroup& ArriveRaidRankingRewardGroup;
    const game::ArriveStoryGroup& ArriveStoryGroup;
    const game::DamageBattleMDRKRewardGroup& DamageBattleMDRKRewardGroup;
    const game::DamageBattleTalentGroup& DamageBattleTalentGroup;
    const game::DamageBattleTDLVRewardGroup& DamageBattleTDLVRewardGroup;
    const game::DamageBattleTDRKRewardGroup& DamageBattleTDRKRewardGroup;
    const game::GuildWarBossGroup& GuildWarBossGroup;
    const game::GuildWarExploreGroup& GuildWarExploreGroup;
    const game::GuildWarRankingRewardGroup& GuildWarRankingRewardGroup;
    const game::GuildWarSkillGroup& GuildWarSkillGroup;
    // Derived data, unlike the table MonsterGroup above.
    const game::MonsterGroups& MonsterGroups;
    const game::MonthlyActivityQuestGroup& MonthlyActivityQuestGroup;
    const game::MonthlyActivityRewardGroup& MonthlyActivityRewardGroup;
    const game::QuestSettingGroup& QuestSettingGroup;
    const game::RaidBossGroup& RaidBossGroup;
    // The last of the groups. SetGroup runs for it after the others, and before the relations
    // below are loaded.
    const game::TempleStageSettingGroup& TempleStageSettingGroup;

    // Lookups over several tables, and events that an environment variable describes.
    const QuestSettingRelationCollection& QuestSettingRelation;
    // Loaded from EquipSet, and the next one from PVPOverweights, after the groups have been
    // filled.
    const EquipSettingRelationCollection& EquipSettingRelation;
    const PVPSettingRelationCollection& PVPSettingRelation;
    // Comes from the variable BeforehandSet and is cleared before each attempt to read it. An
    // event that is not on therefore shows as the cleared state, not as an exception or a null
    // reference.
    const BeforehandData& Beforehand;
    // Comes from VeteranReturnsSet in the same way. Its four times are converted from game time to
    // UTC while they are read.
    const VeteranReturnsData& VeteranReturns;

    /// The game's offset from UTC in hours, as the last load in this process has set it.
    static std::atomic<int32_t> TimeZone;

    /// Identifies the data file that the tables came from; empty when they came from elsewhere.
    Text SettingBytesHash = "";

    /// Throws for a variable that the table lacks.
    const Text& GetEnvironment(EnvironmentVariableDefine define) const;

    // Call this after the tables are filled and before readers get the registry. It throws for a
    // TimeReset without a colon, a missing TimeZone row or a duplicate product id, and may then
    // leave lookups filled from a load that failed.
    void OnLoadFinished() override;

protected:
    // Resets the hash and the derived objects so that nothing in them describes rows of an earlier
    // load. The references above stay bound to the same objects.
    void OnClear() override;

private:
    // Both methods need the time zone to be set, since the times in the variables are game time.
    // OnLoadFinished calls them after InitializeTimes for that reason.
    void CreateBeforehand();
    void CreateVeteranReturns();
};

}  // namespace game
