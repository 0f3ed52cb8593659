/*
 * Copies heroes and skills for previews, tells whether a rise in favourability opens a story, and
 * words the results of strengthening a hero. The two `Clone` functions work together: the one for
 * heroes calls the one for skills, and both pass null through.
 */
#include "state/extensions/HeroExtensions.h"

#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "rules/heroes/HeroRows.h"

namespace game {

Ref<HeroData> HeroExtensions::Clone(const Ref<HeroData>& data) {
    if (!data) return nullptr;
    Ref<HeroData> copy = New(*data);
    // Every skill is cloned too, so that a preview can change a skill without touching the hero it
    // was copied from.
    for (Ref<HeroSkill>& skill : copy->Skills) skill = Clone(skill);
    copy->ARMS_Add = nullptr;
    copy->FaceMaskUse = false;
    copy->RankLevelForExOri = 0;
    return copy;
}

Ref<HeroSkill> HeroExtensions::Clone(const Ref<HeroSkill>& data) {
    return data ? New(*data) : nullptr;
}

bool HeroExtensions::IsOpenStory(Row<HeroDialogSetting> xml, uint32_t heroId, int32_t oldLv, int32_t newLv) {
    // The old level is excluded and the new one included: a rise from 2 to 4 opens the stories of
    // levels 3 and 4, not that of 2. The `std::cmp_` functions compare correctly even if the signs
    // of the types differ.
    return xml && xml->HeroId == heroId && std::cmp_less(oldLv, xml->FavorabilityLevelOpen) &&
           std::cmp_less_equal(xml->FavorabilityLevelOpen, newLv);
}

Text HeroExtensions::ToMessage(HeroStrengthenResultType result) {
    using enum HeroStrengthenResultType;
    constexpr std::pair<HeroStrengthenResultType, uint32_t> kTexts[] {
        {Load_DB_Fail, 1008},
        {DbAccount_Not_Find, 1008},
        {Hero_Not_Find, 436},
        {Item_Amount_Not_Enough, 438},
        {ItemSetting_Not_Find, 439},
        {ItemFeature_Error, 445},
        {Level_Max, 437},
        {Level_DataError, 501},
        {Breakthrough_PlayerLv_Limit, 504},
        {Rank_Level_Max, 442},
        {HeroSetting_Not_Find, 443},
        {Illegal_Item, 444},
        {Skill_Level_Max, 455},
        {SkillXml_Not_Find, 454},
        {BreakthroughLevel_Not_Met, 494},
        {MaterialXml_Not_Find, 456},
        {Material_Not_Enough, 457},
        {Money_Not_Enough, 458},
        {Favorability_Level_Max, 448},
    };
    if (result == Success) return "";
    for (auto [code, text] : kTexts) {
        if (code == result) return GetString(text);
    }
    // Reached by codes without a row, which are put into the general failure text.
    return FormatString(kAlertFailure, result);
}

}  // namespace game
