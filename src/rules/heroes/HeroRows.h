/*
 * Holds the rows of the settings about heroes, their voices and dialogs, and monsters, each type
 * naming the XML file it belongs to. A type with Index() is looked up by one unique number, while
 * one with GroupKey() has several rows under the same number, and a lookup yields the group.
 * OnLoadFinished() ties a row to a nonzero key, since 0 stands for "none" where rows refer to each
 * other. Times exist twice, as the text of the setting and as a DateTime; the open checks read the
 * DateTime and expect UTC, so TimeInitialize() has to come before them.
 */
#pragma once

#include "protocol/SharedKeys.h"
#include "rules/heroes/HeroKinds.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

struct HeroSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"hero.xml"}};

    uint32_t Id = 0;
    RareType Rare {};
    uint32_t ExHeroOriId = 0;  // the hero of which this one is the EX variant, or 0
    BattleCommandKind BattleCommand {};
    BattleTargetType BattleTarget {};
    BattlePositionType BattlePosition {};
    Array<uint32_t> Features;
    uint32_t NormalAtk = 0;
    Array<uint32_t> ActiveSkills, TriggerSkills;
    uint32_t AceSkill = 0;
    Array<uint32_t> PassiveSkills;
    Decimal InitialHP, HPAdd, InitialAtk, AtkAdd, InitialDef, DefAdd;  // at level 1, and for each level above it
    ArmsType Arms {};
    uint32_t FavorabilityEffectId = 0, RankUpEffectId = 0, BreakthroughLevelEffectId = 0;
    uint32_t RankUpItemId = 0;
    Text GrowSpStartTimeInfo, GrowSpEndTimeInfo;  // meanwhile, strengthening the hero gives more and costs less
    // An AddScale is a share put on top: 0.5 turns 100 experience into 150. A DiscountScale is the
    // share of the cost that remains: 0.75 turns 200 into 150. For a hero's own row a discount
    // scale of 1 therefore leaves the cost alone, while 0 brings it down to the minimum of 1 as
    // long as the window is open.
    float GrowSpExpItemAddScale = 0, GrowSpBreakthroughDiscountScale = 0, GrowSpRankExpItemAddScale = 0, GrowSpSkillReinDiscountScale = 0,
          GrowSpStimulatePotentialDiscountScale = 0, GrowSpFavorabilityExpItemAddScale = 0;
    Array<uint32_t> SelectGrowSpActivityIds;
    uint32_t Fragments = 0;  // how many a duplicate gives
    Array<uint32_t> AddFragmentNums, AddFragmentsDrawCardIds, AddFragmentsShopTabIds;

    // GrowSpOpen() compares with these and not with the texts above, so a changed text has no
    // effect until the times are set again.
    DateTime GrowSpStartTime, GrowSpEndTime;

    bool IsExHero() const { return ExHeroOriId != 0; }
    // One window governs all six scales. HeroStrengthenAddCal treats the hero's row as absent when
    // this is false, so outside the window even a scale of 0 does nothing.
    bool GrowSpOpen(DateTime utcNow) const { return InWindow(utcNow, GrowSpStartTime, GrowSpEndTime); }
    /// Normal attack, active skills, ace skill, trigger skills, passive skills.
    Array<uint32_t> GetAllSkills() const;

    uint32_t Index() const { return Id; }
    // No hero may have Id 0, because ExHeroOriId uses 0 to say that there is no original hero.
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(HeroSetting)
};

/// What a level of favourability, rank or breakthrough adds to a hero.
struct HeroGrowthEffect {
    // Shared by the rows of one growth path, which Level tells apart. A lookup by this number
    // alone gives the whole path and not a single step.
    uint32_t GroupId = 0;
    int32_t Level = 0;
    Decimal HP, Atk, Def, Crit, CritDamage;
    int32_t HPRecover = 0, STRecover = 0, STAdd = 0;
    Decimal NegativeBuffHit, AntiNegativeBuff;
    int32_t InitialST = 0;

    uint32_t GroupKey() const { return GroupId; }
    // The three types below inherit this check and GroupKey(), so a change here affects all of
    // them.
    bool OnLoadFinished() { return GroupId != 0; }
    ROW(HeroGrowthEffect)
};
// Adds no fields of its own. The separate type gives favourability its own file, so the same
// GroupId can occur in the rank and breakthrough files without a clash.
struct FavorabilityEffectSetting : HeroGrowthEffect {
    static constexpr XmlSettingFileAttribute Files[] {{"favorability_effect.xml"}};
    RECORD(FavorabilityEffectSetting, HeroGrowthEffect)
};
struct RankUpEffectSetting : HeroGrowthEffect {
    static constexpr XmlSettingFileAttribute Files[] {{"rank_up_effect.xml"}};
    RECORD(RankUpEffectSetting, HeroGrowthEffect)
};
struct BreakthroughLevelEffectSetting : HeroGrowthEffect {
    static constexpr XmlSettingFileAttribute Files[] {{"breakthrough_level_effect.xml"}};
    RECORD(BreakthroughLevelEffectSetting, HeroGrowthEffect)
};

struct FeatureSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"feature.xml"}};

    uint32_t Id = 0;
    Text FeatureName;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(FeatureSetting)
};

enum class HeroSelectGrowSpConditionType : int32_t { None, 玩家等級 };  // the player's level
ENUM(HeroSelectGrowSpConditionType)

/// A campaign in which the player picks heroes that strengthen better. It has a row for each condition.
struct HeroSelectGrowSpSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"hero_select_grow_sp.xml"}};

    // Not unique: the rows for the conditions of one campaign repeat it, which is why it serves as
    // GroupKey() and not as Index().
    uint32_t Id = 0;
    HeroSelectGrowSpConditionType ConditionType {};
    uint32_t ConditionTarget = 0, ConditionNum = 0;
    int32_t SelectNum = 0;  // heroes that the player may pick once the condition is met
    Text StartTimeInfo, EndTimeInfo;
    // HeroStrengthenAddCal takes these from the first row of the campaign, so scales that stand
    // only in a later row have no effect there. Unlike in a hero's own row, 0 means no bonus and
    // no discount.
    float GrowSpExpItemAddScale = 0, GrowSpBreakthroughDiscountScale = 0, GrowSpRankExpItemAddScale = 0, GrowSpSkillReinDiscountScale = 0,
          GrowSpStimulatePotentialDiscountScale = 0, GrowSpFavorabilityExpItemAddScale = 0;

    DateTime StartTime, EndTime;

    // HeroStrengthenAddCal does not ask this. The time has to be checked before a campaign's id is
    // passed to it.
    bool IsOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }

    uint32_t GroupKey() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(HeroSelectGrowSpSetting)
};

struct HeroBreakthroughMaterialSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"hero_breakthrough_material.xml"}};

    // One hero has several rows, told apart by BreakthrougLevel.
    uint32_t GroupId = 0;  // the hero
    int32_t BreakthrougLevel = 0;
    int32_t LimitLevel = 0;  // the hero's highest level after this breakthrough
    uint32_t Money = 0;
    // Parallel lists: the amount at a position belongs to the item at the same position. Items 11,
    // 12 with Amounts 3, 5 mean three of item 11 and five of item 12, so an entry must be added to
    // or removed from both.
    Array<uint32_t> Items, Amounts;

    Array<AwardItem> MaterialItems;

    bool OnLoadFinished();

    uint32_t GroupKey() const { return GroupId; }
    ROW(HeroBreakthroughMaterialSetting)
};

struct HeroStimulatePotentialSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"hero_stimulate_potential.xml"}};

    // Does not identify a row by itself. PotentialType and PotentialLevel are needed as well to
    // find one step within the group.
    uint32_t GroupId = 0;
    HeroStimulatePotentialType PotentialType {};
    int32_t PotentialLevel = 0;
    Decimal addValue;
    uint32_t CostMoney = 0, CostItemAmount = 0;

    uint32_t GroupKey() const { return GroupId; }
    bool OnLoadFinished() { return GroupId != 0; }
    ROW(HeroStimulatePotentialSetting)
};

enum class GenderType : int32_t { None, Man, Woman };
ENUM(GenderType)

/// The hero's entry in the book, and how it is drawn.
struct HeroBookSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"herobook.xml"}};

    // Id is the key of the row. GroupId is plain data here and takes no part in the lookup.
    uint32_t Id = 0, GroupId = 0;
    Text Name, FullName;
    bool IsBookOpen = false;
    Text BookOpenTimeStr;
    uint32_t BookId = 0;
    Text BookTitle;
    ElementType Element {};
    GenderType Gender {};
    float BodyX = 0, BodyY = 0, FaceX = 0, FaceY = 0;
    uint32_t HeroPicId = 0;
    bool HaveHeroPic_n = false, HaveFaceMask = false;
    uint32_t SDPicId = 0;
    Text CV, Race, Power, TotemIconName, DrawHeroBlackHead, DrawHeroBlackBody, DrawSkeletonPicPar, FirstAcquaintanceData;
    int32_t FamiliarUnlockLevel = 0;
    Text Personality, Like, FamiliarData;
    Array<Text> HeroStory;
    Array<uint32_t> HeroStoryUnlockStageIds;
    bool HaveSkeleton = false, HaveSkeleton_n = false;
    float SkeletonX = 0, SkeletonY = 0, SDTopOffset = 0;
    // The scales are factors and start at 1, because 0 would shrink the drawing to nothing. The
    // distance is a length and can start at 0.
    float SDScale = 1, HitDistance = 0, ShadowScaleX = 1, ShadowScaleY = 1;

    DateTime BookOpenTime;

    // Both conditions must hold: without the flag the entry stays closed even after its time has
    // come. There is no end, so an entry that has opened stays open while the flag is set.
    bool IsOpen(DateTime utcNow) const { return IsBookOpen && utcNow >= BookOpenTime; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(HeroBookSetting)
};

struct HeroDialogSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"hero_dialog.xml"}};

    uint32_t Id = 0;
    Text DialogName;
    Solution SpDialog = Solution::No;
    uint32_t HeroId = 0, FavorabilityLevelOpen = 0, DialogId = 0, GetItem = 0, GetAmount = 0;
    Text OpenTimeInfo;

    DateTime OpenTime;

    // Looks at the time alone. FavorabilityLevelOpen is a further condition, which the caller has
    // to compare with the hero's level.
    bool IsOpen(DateTime utcNow) const { return utcNow >= OpenTime; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(HeroDialogSetting)
};

// The values count up from None = 0 in the order written. A new use in the middle would shift the
// numbers of all that follow, which matters wherever a number is kept or sent.
enum class VoiceUse : uint8_t {
    None,
    DrawCard,
    Login,
    Birthday,
    NewYear,
    ValentinesDay,
    Halloween,
    Christmas,
    SpecialDay,
    SpecialPeriod,
    ViewsOnSlavery,
    ViewsOnRevolution,
    Dialog,
    Favorability,
    ReceivedGift,
    StrengthenFavorability,
    Ring,
    StrengthenLevel,
    StrengthenRank,
    Battle,
    Attack,
    Skill,
    TriggerSkill,
    AceSkill,
    Hit,
    Choose,
    Respite,
    Die,
    Resurrection,
    BattleLose,
    BattleWin,
    RelationalVoice,
    Special,
};
ENUM(VoiceUse)

struct VoiceData {
    // These five fields mirror one numbered set of VoiceSetting, such as VoiceDelay1 to PicFace_1,
    // so that the parts of a voice can be handled in a loop.
    float VoiceDelay = 0, VoicePlay = 0;
    Text VoiceText, SkeletonFace, PicFace;
};

struct VoiceSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"voice.xml"}};

    uint32_t GroupId = 0;
    Text OpenTimeString;
    uint32_t FavorabilityLevelOpen = 0, RankLevelOpen = 0;
    // The defaults differ on purpose of meaning: a voice without a value is shown and is not
    // restricted.
    Solution R18_Only = Solution::No, Show = Solution::Yes;
    VoiceUse Use {};
    Text UseText, UseParameter;
    int32_t UseParameter2 = 0;
    Text VoiceFile;
    // The first of three sets with the same five fields. A field added to one set needs its
    // counterpart in the other two and in VoiceData.
    float VoiceDelay1 = 0, VoicePlay1 = 0;
    Text VoiceText_1, SkeletonFace_1, PicFace_1;
    float VoiceDelay2 = 0, VoicePlay2 = 0;
    Text VoiceText_2, SkeletonFace_2, PicFace_2;
    float VoiceDelay3 = 0, VoicePlay3 = 0;
    Text VoiceText_3, SkeletonFace_3, PicFace_3;

    DateTime OpenTime;
    Array<VoiceData> VoiceDatas;

    bool IsShow() const { return Show == Solution::Yes; }
    // Independent of IsShow() and of the two level fields. A voice that is open by time can still
    // be hidden, or need a higher favourability or rank.
    bool IsOpen(DateTime utcNow) const { return utcNow >= OpenTime; }
    bool OnLoadFinished();

    uint32_t GroupKey() const { return GroupId; }
    void TimeInitialize(const Text& timeZone);
    ROW(VoiceSetting)
};

enum class HeroTouchPicType : int32_t { None, Skeleton };
ENUM(HeroTouchPicType)

struct HeroTouchAniSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"hero_touch_ani.xml"}};

    // Serves as the group key, so several touch reactions can share it, for instance one for each
    // TouchArea.
    uint32_t Id = 0;
    Text TouchContent;
    HeroTouchPicType PicType {};
    Text TouchAni = "", TouchVoiceUseParameter = "", TouchSound = "", TouchPar = "", TouchArea = "";

    uint32_t GroupKey() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(HeroTouchAniSetting)
};

struct MonsterSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"monster.xml"}};

    uint32_t Id = 0, PicId = 0;
    Text Name;
    ElementType Element {};
    Array<uint32_t> Features;
    // Starts at 1, so that a monster acts once unless its row says otherwise.
    uint32_t ActionTimes = 1;
    uint32_t NormalAtk = 0;
    Array<uint32_t> ActiveSkills, TriggerSkills;
    uint32_t AceSkill = 0;
    Array<uint32_t> PassiveSkills;
    Decimal InitialHP, HPAdd, InitialAtk, AtkAdd;
    // Only HP and attack have a part for each level. Defence is a single whole number here,
    // whereas a hero has InitialDef and DefAdd.
    int32_t Def = 0, HPRecover = 0, STRecover = 0, STAdd = 0;
    Decimal NegativeBuffHit, AntiNegativeBuff;
    float SDTopOffset = 0, BodyX = 0, BodyY = 0, FaceX = 0, FaceY = 0;
    Text Comment;
    float SDScale = 1, HitDistance = 0, ShadowScaleX = 1, ShadowScaleY = 1;
    uint32_t VoiceId = 0;
    Text DebutPath, UIEffectPath;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(MonsterSetting)
};

/// A monster in a wave of a group.
struct MonsterGroupSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"monster_group.xml"}};

    // Id finds one row, while GroupId ties together the monsters that belong to one group.
    // MonsterGroups provides the lookup by GroupId, as Index() covers only Id.
    uint32_t Id = 0, GroupId = 0;
    int32_t Wave = 0;
    uint32_t MonsterId = 0;
    // Show starts at No, the opposite of VoiceSetting, so a monster has to be marked to count as
    // shown.
    Solution Boss = Solution::No, Show = Solution::No;
    MonsterPositionType Position {};
    int32_t Level = 0;
    uint32_t DropItemId = 0;
    float DropRate = 0;
    uint32_t DropAmount = 0;

    bool IsBoss() const { return Boss == Solution::Yes; }
    bool IsShow() const { return Show == Solution::Yes; }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(MonsterGroupSetting)
};

/// The monsters of a group, every wave together.
struct MonsterGroups final : GroupIndex<&MonsterGroupSetting::GroupId> {
    // The rows of different waves come in one list, so the caller has to separate them by Wave.
    Array<Row<MonsterGroupSetting>> GetMonsterGroups(uint32_t group) const { return Find(group); }
};

}  // namespace game
