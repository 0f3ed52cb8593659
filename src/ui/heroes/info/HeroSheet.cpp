/*
 * Fills the head and the skill icons of a hero window from a BattleUnit. SetData of either part
 * can be called again for a changed hero; HeroSkills initializes its icons only the first time. A
 * click on an icon collects the skills now shown and passes them to the skill window with the
 * position of the clicked one.
 */
#include "ui/heroes/info/HeroSheet.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/SkillInfoWnd.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/info/SkillObj.h"

namespace game {

COMPONENT_FIELDS(HeroHead, _atlas, _rarePic, _element, _heroName, _battlePower, _rankLv, _favorabilityLv, _lv, _maxLv)
COMPONENT_FIELDS(HeroSkills, _normalSkill, _aceSkill, _activeSkills, _passiveSkills, _triggerSkills, _passiveSkillArea, _triggerSkillArea)

void HeroHead::SetData(const BattleUnit& hero, int32_t maxLevel, const Text& rareVariant) {
    SetNativeRareSprite(_rarePic, _atlas, hero.Rare, rareVariant);
    SetElementSprite(_element, _atlas, hero.Element);
    _heroName->text = hero.Name;
    _battlePower->text = Format("{0}", hero.BattlePower);
    _rankLv->text = Format("{0}", hero.RankLevel);
    _favorabilityLv->text = Format("{0}", hero.FavorabilityLevel);
    _lv->text = Format("{0}", hero.Level);
    _maxLv->text = Format("{0}", maxLevel);
}

/// Returns false when there are no skills.
static bool FillSkills(const Array<Handle<SkillObj>>& icons, const Array<Ref<SkillInfo>>& skills) {
    // Icons without a skill get null, which replaces what an earlier call set: with 4 icons and 2
    // skills, the last two get null. Skills beyond the icons are not shown.
    for (uint32_t i = 0; i < icons.Count(); ++i) icons[i]->SetData(i < skills.Count() ? skills[i] : nullptr);
    return !skills.IsEmpty();
}

void HeroSkills::SetData(const BattleUnit& hero) {
    // The exchange returns the old flag while setting it, so only the first call enters.
    if (!std::exchange(_isInitialized, true)) {
        for (const Handle<SkillObj>& icon : Icons())
            icon->Initialize(HeroManager::MaxSkillProficiency(), {this, &HeroSkills::ShowSkillInfo});
    }
    _normalSkill->SetData(hero.NormalAtk);
    _aceSkill->SetData(hero.AceSkill);
    FillSkills(_activeSkills, hero.ActiveSkills());
    _passiveSkillArea->Show(FillSkills(_passiveSkills, hero.PassiveSkills()));
    _triggerSkillArea->Show(FillSkills(_triggerSkills, hero.TriggerSkills()));
}

// The order here is also the order in which ShowSkillInfo hands the skills on.
Array<Handle<SkillObj>> HeroSkills::Icons() const {
    Array<Handle<SkillObj>> icons {_normalSkill};
    icons.AddRange(_activeSkills);
    icons.Add(_aceSkill);
    icons.AddRange(_passiveSkills);
    icons.AddRange(_triggerSkills);
    return icons;
}

void HeroSkills::ShowSkillInfo(Ref<SkillInfo> skill) {
    if (!skill) return;
    Array<Ref<SkillInfo>> skills;
    for (const Handle<SkillObj>& icon : Icons()) {
        // Empty icons are skipped, so positions count skills, not icons. With one active skill on
        // three icons, the ace skill is at 2, though its icon is at 4.
        if (icon->Skill) skills.Add(icon->Skill);
    }
    // A skill that is not found falls back to the first one.
    SkillInfoWnd::Create(skills, std::max(skills.IndexOf(skill), 0));
}

}  // namespace game
