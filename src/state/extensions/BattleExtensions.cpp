/*
 * Turns the result codes of battles into messages, chooses the sprites for a skill's target and
 * background, and packs a `SkillInfo` into a `HeroSkill`. The messages come from tables that pair
 * a code with the id of a text. For a picture, the type is first turned into a word, which goes to
 * `SetWordSprite` along with the format of the sprite's name. The background overloads for a skill
 * and for a settings row both end in the one that takes a type and an element.
 */
#include "state/extensions/BattleExtensions.h"

#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/SkillInfo.h"

namespace game {

namespace {

template <class Code>
Text MessageOf(Code result, std::span<const std::pair<Code, uint32_t>> texts) {
    // Checked before the search, so success needs no row in the tables.
    if (result == Code::Success) return "";
    auto found = std::ranges::find(texts, result, &std::pair<Code, uint32_t>::first);
    // A code without a row still gives a message: the general failure text, formatted with the
    // code itself.
    return found == texts.end() ? FormatString(kAlertFailure, result) : GetString(found->second);
}

// `Self` counts as a single target. Whatever is neither one nor all, an unexpected value included,
// ends up with the word for several.
Text TargetWord(SkillTargetType type) {
    using enum SkillTargetType;
    if (type == Self || type == My_One || type == Enemy_One) return "單體";
    return type == My_All || type == Enemy_All ? Text("全體") : Text("多體");
}

// The type of the skill goes before its element: a passive skill of fire gets 被動, not 火. The
// element decides only for the remaining types.
Text BackgroundWord(SkillType type, ElementType element) {
    // Looked up by the value of `ElementType`, so the words must stay in the order of that enum.
    static constexpr Text kElements[] {"無", "火", "水", "木", "渾", "光", "暗"};
    if (type == SkillType::TriggerSkill) return "觸發";
    if (type == SkillType::PassiveSkill) return "被動";
    // A value above `Dark` has no word in the array and is shown like `None`.
    return WordOf(kElements, element <= ElementType::Dark ? element : ElementType::None);
}

}  // namespace

Text BattleExtensions::ToMessage(CreateBattleResultType result) {
    using enum CreateBattleResultType;
    // The search compares codes one by one, so the order of the rows is free. The ids do not
    // follow it either: 227 and 239 stand between 213 and 214.
    static constexpr std::pair<CreateBattleResultType, uint32_t> kTexts[] {
        {Character_Not_Find, 201},
        {Unknown_Battle_Kind, 202},
        {StageAreaSetting_Not_Find, 203},
        {StageArea_Close, 204},
        {Over_StageArea_Times, 205},
        {StageSetting_Not_Find, 206},
        {Stage_Close, 207},
        {Before_Stage_Not_Pass, 208},
        {Over_Stage_Times, 209},
        {Load_DBData_Fail, 210},
        {Account_Not_Find, 211},
        {AP_Not_Enough, 212},
        {Team_Has_No_Hero, 213},
        {HeroCanNotIn, 227},
        {HeroNeedNotIn, 239},
        {Tower_TeamIdError, 214},
        {Tower_TowerNotOpen, 215},
        {Tower_XmlNull, 216},
        {Tower_HeroDead, 217},
        {Tower_HeroCanNotIn, 218},
        {Tower_EXFloorPreFloorNotArrive, 219},
        {Tower_HeroNeedNotIn, 240},
        {Expedition_TeamIdError, 220},
        {Expedition_DataNull, 221},
        {Expedition_SelectFalse, 222},
        {Expedition_XmlNull, 223},
        {Expedition_StageXmlNull, 224},
        {Expedition_HeroDead, 225},
        {Expedition_HeroCanNotIn, 226},
        {Expedition_HeroNeedNotIn, 241},
        {PVP_Not_Open, 228},
        {PVP_OpenData_NoData, 229},
        {PVP_OpenData_Calculate, 242},
        {PVP_OpenData_WaitOpen, 230},
        {PVP_DataError, 231},
        {PVP_NoSelfPVP, 232},
        {PVP_TimesNotEnough, 233},
        {PVP_TargetIndexError, 234},
        {PVP_TargetIdEmpty, 235},
        {PVP_TargetDataEmpty, 236},
        {PVP_TargetBotXmlNull, 237},
        {PVP_TargetTeamNull, 238},
        {PVP_RepeatHero, 260},
        {Before_PlayerLv_Not_Pass, 243},
    };
    // The template argument has to be written out, because the compiler cannot deduce `Code`
    // through the conversion from an array to a span.
    return MessageOf<CreateBattleResultType>(result, kTexts);
}

Text BattleExtensions::ToMessage(M2C_BattleEnd::ResultType result) {
    using enum M2C_BattleEnd::ResultType;
    static constexpr std::pair<M2C_BattleEnd::ResultType, uint32_t> kTexts[] {
        {Runing, 197},
        {Load_DB_Data_Fail, 130},
        {Account_Not_Find, 131},
        {BattleRecord_Not_Find, 132},
        {Unknown_Battle_Kind, 148},
        {Battle_Kind_NotMatch, 149},
        {Tower_XmlNull, 150},
        {Expedition_ExpeditionStageXmlNull, 157},
        {Expedition_ExpeditionDataNull, 190},
        {Expedition_XmlNull, 158},
        {PVP_Not_Open, 165},
        {PVP_OpenData_NoData, 166},
        {PVP_OpenData_Calculate, 168},
        {PVP_OpenData_WaitOpen, 167},
    };
    // Does not go through `MessageOf`, which would answer an unlisted code with the general
    // failure text. Here such a code stays silent, so a code that the player should see needs a
    // row.
    auto found = std::ranges::find(kTexts, result, &std::pair<M2C_BattleEnd::ResultType, uint32_t>::first);
    return found == std::end(kTexts) ? Text("") : GetString(found->second);
}

Text BattleExtensions::ToMessage(M2C_FastPass::ResultType result) {
    using Result = M2C_FastPass::ResultType;
    static constexpr std::pair<Result, uint32_t> kTexts[] {{Result::Stage_Not_Full_Clear, 7331}, {Result::Item_Not_Enough, 7332}};
    return MessageOf<Result>(result, kTexts);
}

void BattleExtensions::SetTargetTypePic(SkillTargetType targetType, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas,
                                        const Text& format) {
    SetWordSprite(image, atlas, format, TargetWord(targetType), {.NativeSize = true});
}

void BattleExtensions::SetIconBackground(SkillType skillType, ElementType element, const Handle<Image>& background,
                                         const Asset<SpriteAtlas>& atlas, const Text& format) {
    SetWordSprite(background, atlas, format, BackgroundWord(skillType, element), {.NativeSize = true});
}

void BattleExtensions::SetIconBackground(const SkillInfo& skill, const Handle<Image>& background, const Asset<SpriteAtlas>& atlas,
                                         const Text& format) {
    SetIconBackground(skill.Type(), skill.Element, background, atlas, format);
}

void BattleExtensions::SetIconBackground(const SkillSetting& skillXml, const Handle<Image>& background, const Asset<SpriteAtlas>& atlas,
                                         const Text& format) {
    // No `SkillInfo` is built for a mere row: its element is converted here, and its type is
    // passed on as it is.
    SetIconBackground(skillXml.Type, SkillInfo::ToElementType(skillXml.Element, ElementType::None), background, atlas, format);
}

Ref<HeroSkill> BattleExtensions::ToHeroSkill(const SkillInfo& skill, const Guid& heroId) {
    // Two ids are at work: `Id` becomes the record's `UniqueId`, while `SkillId()` becomes its
    // `SkillId`. The owner is not read from the skill, so the caller has to pass the hero's id.
    return New<HeroSkill>(
        {.UniqueId = skill.Id, .HeroId = heroId, .SkillId = skill.SkillId(), .Level = skill.Level, .Proficiency = skill.Proficiency});
}

}  // namespace game
