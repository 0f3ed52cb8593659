/*
 * Describes the tables for heroes, their growth, books, dialogs, voices, touch reactions and
 * monsters. For each table it lists the columns, the other tables or asset files that a column
 * points to, and the text columns that become times. In an asset path, {0} stands for the value of
 * the column, so a HeroPicId of 10001 leads to HeroSkeleton/10001/10001.xml. Most tables need
 * nothing more; breakthrough materials and voices also build a list from their raw columns in
 * OnLoadFinished, and HeroSetting can gather its skills.
 */
#include "rules/heroes/HeroRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

// One column may have several references: Id links a hero to its book entry, its breakthrough rows
// and its voices. ExHeroOriId points back into the hero table itself. GrowSpStartTime and
// GrowSpEndTime are not columns; they are derived from the two Info texts listed under
// TIME_FIELDS. A column that is added to the struct must also be named here to belong to the
// described row, and in the references if it holds the id of another table.
ROW_FIELDS("GameCore.Heros.HeroSetting", HeroSetting, Id, Rare, ExHeroOriId, BattleCommand, BattleTarget, BattlePosition, Features,
           NormalAtk, ActiveSkills, TriggerSkills, AceSkill, PassiveSkills, InitialHP, HPAdd, InitialAtk, AtkAdd, InitialDef, DefAdd, Arms,
           FavorabilityEffectId, RankUpEffectId, BreakthroughLevelEffectId, RankUpItemId, GrowSpStartTimeInfo, GrowSpEndTimeInfo,
           GrowSpExpItemAddScale, GrowSpBreakthroughDiscountScale, GrowSpRankExpItemAddScale, GrowSpSkillReinDiscountScale,
           GrowSpStimulatePotentialDiscountScale, GrowSpFavorabilityExpItemAddScale, SelectGrowSpActivityIds, Fragments, AddFragmentNums,
           AddFragmentsDrawCardIds, AddFragmentsShopTabIds)
ROW_REFERENCES(HeroSetting, {"AceSkill", "Skill"}, {"ActiveSkills", "Skill"}, {"AddFragmentsDrawCardIds", "DrawCard"},
               {"AddFragmentsShopTabIds", "ShopTab"}, {"BreakthroughLevelEffectId", "BreakthroughLevelEffect"}, {"ExHeroOriId", "Hero"},
               {"FavorabilityEffectId", "FavorabilityEffect"}, {"Features", "Feature"}, {"Id", "HeroBook"},
               {"Id", "HeroBreakthroughMaterial"}, {"Id", "Voice"}, {"NormalAtk", "Skill"}, {"PassiveSkills", "Skill"},
               {"RankUpEffectId", "RankUpEffect"}, {"RankUpItemId", "Item"}, {"SelectGrowSpActivityIds", "HeroSelectGrowSp"},
               {"TriggerSkills", "Skill"})
TIME_FIELDS(HeroSetting, {GrowSpStartTimeInfo, GrowSpStartTime}, {GrowSpEndTimeInfo, GrowSpEndTime})

Array<uint32_t> HeroSetting::GetAllSkills() const {
    // HeroProcess::CreateHero makes one skill for each entry of this list, so the order here is
    // the order of a new hero's skills: normal attack, active skills, ace skill, trigger skills,
    // passive skills. For NormalAtk 1, ActiveSkills {2, 3}, AceSkill 4, TriggerSkills {5} and
    // PassiveSkills {6} the result is 1, 2, 3, 4, 5, 6. Values are copied as they stand, without
    // removing zeros or duplicates.
    Array<uint32_t> skills {NormalAtk};
    skills.AddRange(ActiveSkills);
    skills.Add(AceSkill);
    skills.AddRange(TriggerSkills);
    skills.AddRange(PassiveSkills);
    return skills;
}

// Lists the bonuses that a group gives at one level. The three effect tables after it name no
// columns of their own here. HeroSetting refers to them through its effect id columns, one for
// favourability, one for rank and one for breakthrough.
ROW_FIELDS("GameCore.Heros.HeroGrowthEffect", HeroGrowthEffect, GroupId, Level, HP, Atk, Def, Crit, CritDamage, HPRecover, STRecover, STAdd,
           NegativeBuffHit, AntiNegativeBuff, InitialST)
ROW_FIELDS("GameCore.Heros.FavorabilityEffectSetting", FavorabilityEffectSetting)
ROW_FIELDS("GameCore.Heros.RankUpEffectSetting", RankUpEffectSetting)
ROW_FIELDS("GameCore.Heros.BreakthroughLevelEffectSetting", BreakthroughLevelEffectSetting)

ROW_FIELDS("GameCore.Heros.FeatureSetting", FeatureSetting, Id, FeatureName)

ENUM_NAMES("GameCore.Heros.HeroSelectGrowSpConditionType", HeroSelectGrowSpConditionType, None, 玩家等級)

ROW_FIELDS("GameCore.Heros.HeroSelectGrowSpSetting", HeroSelectGrowSpSetting, Id, ConditionType, ConditionTarget, ConditionNum, SelectNum,
           StartTimeInfo, EndTimeInfo, GrowSpExpItemAddScale, GrowSpBreakthroughDiscountScale, GrowSpRankExpItemAddScale,
           GrowSpSkillReinDiscountScale, GrowSpStimulatePotentialDiscountScale, GrowSpFavorabilityExpItemAddScale)
TIME_FIELDS(HeroSelectGrowSpSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ROW_FIELDS("GameCore.Heros.HeroBreakthroughMaterialSetting", HeroBreakthroughMaterialSetting, GroupId, BreakthrougLevel, LimitLevel, Money,
           Items, Amounts)
ROW_REFERENCES(HeroBreakthroughMaterialSetting, {"GroupId", "Hero"}, {"Items", "Item"})

bool HeroBreakthroughMaterialSetting::OnLoadFinished() {
    // Items and amounts belong together by position, so both lists are required to have the same
    // length. The message takes the group and breakthrough level, which lets whoever edits the
    // table find the row. HeroPrices reads the joined MaterialItems and not the raw columns.
    MaterialItems = Zip<AwardItem>(SameLength {"英雄突破素材表 群組ID:{0} 突破等級:{1} 道具設定有誤，請檢查", GroupId, BreakthrougLevel},
                                   Zeros::SkipFirst, Items, Amounts);
    // The check comes last, so the columns are joined even for a row whose GroupId is 0.
    return GroupId != 0;
}

// Several rows share a GroupId, one for each type and level. HeroPrices looks for a group equal to
// the hero's Id and otherwise takes group 1, then sorts the rows by PotentialLevel, so their order
// in the table does not matter.
ROW_FIELDS("GameCore.Heros.HeroStimulatePotentialSetting", HeroStimulatePotentialSetting, GroupId, PotentialType, PotentialLevel, addValue,
           CostMoney, CostItemAmount)

ENUM_NAMES("GameCore.Heros.GenderType", GenderType, As("無", None), As("男", Man), As("女", Woman))

ROW_FIELDS("GameCore.Heros.HeroBookSetting", HeroBookSetting, Id, GroupId, Name, FullName, IsBookOpen, BookOpenTimeStr, BookId, BookTitle,
           Element, Gender, BodyX, BodyY, FaceX, FaceY, HeroPicId, HaveHeroPic_n, HaveFaceMask, SDPicId, CV, Race, Power, TotemIconName,
           DrawHeroBlackHead, DrawHeroBlackBody, DrawSkeletonPicPar, FirstAcquaintanceData, FamiliarUnlockLevel, Personality, Like,
           FamiliarData, HeroStory, HeroStoryUnlockStageIds, HaveSkeleton, HaveSkeleton_n, SkeletonX, SkeletonY, SDTopOffset, SDScale,
           HitDistance, ShadowScaleX, ShadowScaleY)
ROW_REFERENCES(HeroBookSetting, {"HeroStoryUnlockStageIds", "Stage"}, {"Id", "Hero"},
               {"DrawHeroBlackBody", "DirectLinkData/Hero/Shadow/Shadow.spriteatlas#{0}"},
               {"DrawHeroBlackHead", "DirectLinkData/Hero/Shadow/Shadow.spriteatlas#{0}"},
               {"HeroPicId", "DirectLinkData/Hero/Battle/Battle.spriteatlas#{0}"},
               {"HeroPicId", "DirectLinkData/Hero/Large/Large.spriteatlas#{0}"},
               {"HeroPicId", "DirectLinkData/Hero/Medium/Medium.spriteatlas#{0}"},
               {"HeroPicId", "DirectLinkData/Hero/Small/Small.spriteatlas#{0}"}, {"HeroPicId", "HeroPic/{0}/{0}.spriteatlas#011"},
               {"HeroPicId", "HeroPic/{0}/{0}.spriteatlas#body"}, {"HeroPicId", "HeroSkeleton/{0}/{0}.xml"},
               {"SDPicId", "HeroSD/{0}/{0}.xml"}, {"TotemIconName", "LoadData/{0}.png"})
TIME_FIELDS(HeroBookSetting, {BookOpenTimeStr, BookOpenTime})

ROW_FIELDS("GameCore.Heros.HeroDialogSetting", HeroDialogSetting, Id, DialogName, SpDialog, HeroId, FavorabilityLevelOpen, DialogId,
           GetItem, GetAmount, OpenTimeInfo)
ROW_REFERENCES(HeroDialogSetting, {"GetItem", "Item"}, {"HeroId", "Hero"}, {"DialogId", "Assets/DialogXml/{0}/dialog_show.xml"})
TIME_FIELDS(HeroDialogSetting, {OpenTimeInfo, OpenTime})

ENUM_NAMES("GameCore.Heros.VoiceUse", VoiceUse, None, As("招募", DrawCard), As("登入", Login), As("玩家生日", Birthday),
           As("元月新年", NewYear), As("情人節", ValentinesDay), As("萬聖節", Halloween), As("聖誕節", Christmas),
           As("特殊節日", SpecialDay), As("特殊期間", SpecialPeriod), As("對於奴隸看法", ViewsOnSlavery),
           As("對於革命看法", ViewsOnRevolution), As("一般對話", Dialog), As("好感", Favorability), As("收到禮物", ReceivedGift),
           As("好感提升", StrengthenFavorability), As("戒子", Ring), As("角色強化", StrengthenLevel), As("突破", StrengthenRank),
           As("出戰", Battle), As("普攻", Attack), As("技能", Skill), As("觸發技", TriggerSkill), As("奧義", AceSkill), As("受擊", Hit),
           As("選擇", Choose), As("喘息", Respite), As("死亡", Die), As("復活", Resurrection), As("敗北", BattleLose),
           As("戰勝", BattleWin), As("關聯語音", RelationalVoice), As("特殊語音", Special))

ROW_FIELDS("GameCore.Heros.VoiceSetting", VoiceSetting, GroupId, OpenTimeString, FavorabilityLevelOpen, RankLevelOpen, R18_Only, Show, Use,
           UseText, UseParameter, UseParameter2, VoiceFile, VoiceDelay1, VoicePlay1, VoiceText_1, SkeletonFace_1, PicFace_1, VoiceDelay2,
           VoicePlay2, VoiceText_2, SkeletonFace_2, PicFace_2, VoiceDelay3, VoicePlay3, VoiceText_3, SkeletonFace_3, PicFace_3)
ROW_REFERENCES(VoiceSetting, {"PicFace_*", "HeroPic/10001/10001.spriteatlas#{0}"}, {"SkeletonFace_*", "Rigs/Portrait.rig#{0}"},
               {"VoiceFile", "Voice/{0}.mp3"}, {"UseParameter", "Hero", {"Use", "RelationalVoice"}})
TIME_FIELDS(VoiceSetting, {OpenTimeString, OpenTime})

bool VoiceSetting::OnLoadFinished() {
    // Starts from an empty list, so that a second call on the same row does not add its lines
    // twice.
    VoiceDatas.Clear();
    // The table has three numbered sets of columns. Gathering them into one list lets later code
    // loop over the lines instead of naming each set, and it keeps their order.
    for (const VoiceData& line : {VoiceData {VoiceDelay1, VoicePlay1, VoiceText_1, SkeletonFace_1, PicFace_1},
                                  VoiceData {VoiceDelay2, VoicePlay2, VoiceText_2, SkeletonFace_2, PicFace_2},
                                  VoiceData {VoiceDelay3, VoicePlay3, VoiceText_3, SkeletonFace_3, PicFace_3}}) {
        // A line counts when it has a text or a face; a delay or play value alone is not enough.
        // If sets 1 and 3 are filled and 2 is blank, the list has two entries and set 3 is at
        // index 1, so an index is not the number of a set.
        if (!line.VoiceText.IsEmpty() || !line.SkeletonFace.IsEmpty() || !line.PicFace.IsEmpty()) VoiceDatas.Add(line);
    }
    // A voice without any lines is still accepted; only a GroupId of 0 is not.
    return GroupId != 0;
}

// None is a real choice here and not a missing value: its label means the ordinary picture, while
// Skeleton is labelled as the moving one.
ENUM_NAMES("GameCore.Heros.HeroTouchPicType", HeroTouchPicType, As("一般", None), As("動態", Skeleton))

ROW_FIELDS("GameCore.Heros.HeroTouchAniSetting", HeroTouchAniSetting, Id, TouchContent, PicType, TouchAni, TouchVoiceUseParameter,
           TouchSound, TouchPar, TouchArea)
ROW_REFERENCES(HeroTouchAniSetting, {"Id", "HeroBook"}, {"TouchSound", "LoadData/{0}.mp3"})

ROW_FIELDS("GameCore.Heros.MonsterSetting", MonsterSetting, Id, PicId, Name, Element, Features, ActionTimes, NormalAtk, ActiveSkills,
           TriggerSkills, AceSkill, PassiveSkills, InitialHP, HPAdd, InitialAtk, AtkAdd, Def, HPRecover, STRecover, STAdd, NegativeBuffHit,
           AntiNegativeBuff, SDTopOffset, BodyX, BodyY, FaceX, FaceY, Comment, SDScale, HitDistance, ShadowScaleX, ShadowScaleY, VoiceId,
           DebutPath, UIEffectPath)
ROW_REFERENCES(MonsterSetting, {"AceSkill", "Skill"}, {"ActiveSkills", "Skill"}, {"Features", "Feature"}, {"NormalAtk", "Skill"},
               {"PassiveSkills", "Skill"}, {"TriggerSkills", "Skill"}, {"UIEffectPath", "LoadData/{0}/"},
               {"PicId", "DirectLinkData/Hero/Battle/Battle.spriteatlas#{0}"}, {"PicId", "DirectLinkData/Hero/Large/Large.spriteatlas#{0}"},
               {"PicId", "DirectLinkData/Hero/Medium/Medium.spriteatlas#{0}"}, {"PicId", "DirectLinkData/Hero/Small/Small.spriteatlas#{0}"},
               {"PicId", "HeroPic/{0}/{0}.spriteatlas#body"}, {"PicId", "HeroSD/{0}/{0}.xml"}, {"DebutPath", "LoadData/{0}.xml"},
               {"VoiceId", "Voice"})

ROW_FIELDS("GameCore.Heros.MonsterGroupSetting", MonsterGroupSetting, Id, GroupId, Wave, MonsterId, Boss, Show, Position, Level, DropItemId,
           DropRate, DropAmount)
ROW_REFERENCES(MonsterGroupSetting, {"DropItemId", "Item"}, {"MonsterId", "Monster"})

}  // namespace game
