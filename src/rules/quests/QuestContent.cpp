/*
 * Fills the text template of a quest with its goal and the names of its targets. `FinishTarget` is
 * a key into different tables depending on the quest's type, so `NamesOf` first chooses the table,
 * and `GetContentShow` then passes the names on after the number.
 */
#include "rules/quests/QuestContent.h"

#include "libs/utilities/Format.h"
#include "rules/equips/EquipRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/NameIn.h"

namespace game {

namespace {

// Both start as empty texts, so a kind that names one target or none still supplies both arguments
// to `Format`.
struct Names {
    Text First = "", Second = "";
};

Names NamesOf(const GameSettingContext& settings, const QuestSetting& quest) {
    using enum QuestTargetType;
    const uint32_t target = quest.FinishTarget;
    auto hero = [&](uint32_t id) { return NameIn(settings.HeroBook, id, &HeroBookSetting::Name); };
    switch (quest.TargetType) {
        case StageFinishTimes:
        case StageFinishTimes_WithCheckTarget: return {NameIn(settings.Stage, target, &StageSetting::Chapter)};
        case StageFinishWithHeroTimes:
        case HaveHero:
        case HeroLevel:
        case HeroLevelUpTimes:
        case HeroRank:
        case HeroRankUpTimes:
        case HeroSkillLevel:
        case HeroSkillLevelUpTimes:
        case HeroSkillLevelTotal:
        case HeroFavorabilityLevel:
        case HeroFavorabilityLevelUpTimes: return {hero(target)};
        case HaveHeroEX:
        case HeroLevelEX:
        case HeroRankEX:
        case HeroFavorabilityLevelEX: return {hero(target), hero(quest.FinishTarget2)};
        // The target is compared with `PicId`, which is not the key of the table, hence the scan.
        // Several monsters can share it; the first in table order lends its name.
        case BattleMonsterGroupIdAmount: {
            auto monster = std::ranges::find_if(settings.Monster, [&](Row<MonsterSetting> row) { return row->PicId == target; });
            return {monster == settings.Monster.end() ? Text("") : (*monster)->Name};
        }
        case BattleMonsterIdAmount: return {NameIn(settings.Monster, target, &MonsterSetting::Name)};
        case BattleMonsterAmountWithFeature:
        case HaveHeroFeatureAmount: return {NameIn(settings.Feature, target, &FeatureSetting::FeatureName)};
        // The target is a level here, so the number itself is the text.
        case HaveOverLvHeroCount: return {Format("{0}", target)};
        case ItemGet:
        case ItemHave: return {NameIn(settings.Item, target, &ItemSetting::Name)};
        case EquipLvUpTimes:
        case EquipExceedTimes:
        case EquipRefinedTimes: return {NameIn(settings.Equip, target, &EquipSetting::Name)};
        case TowerPass: return {NameIn(settings.Tower, target, &TowerSetting::Title)};
        case TowerExPass: return {NameIn(settings.Tower, target, &TowerSetting::TitleEx)};
        default: return {};
    }
}

}  // namespace

Text QuestContent::GetContentShow(const GameSettingContext& settings, Row<QuestSetting> quest) {
    if (!quest) return "";
    // Without a target there is nothing to name, and the template receives only the number.
    if (quest->FinishTarget == 0) return Format(quest->Content, quest->FinishNum);
    auto [first, second] = NamesOf(settings, *quest);
    // The order of the arguments is fixed by the templates: {0} is the number, {1} and {2} are the
    // names. "Raise {1} to level {0}" with 30 and "Knight" becomes "Raise Knight to level 30".
    return Format(quest->Content, quest->FinishNum, first, second);
}

}  // namespace game
