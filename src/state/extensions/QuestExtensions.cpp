/*
 * Decides where a quest can lead the player, whether that place is open yet, and which icon an
 * achievement gets. The target type of a quest gives a place, the place gives a feature, and the
 * feature's row in `WndOpenSettings` gives the conditions on level and stage.
 */
#include "state/extensions/QuestExtensions.h"

#include "core/Tables.h"
#include "core/extensions/WordSprites.h"
#include "rules/quests/QuestKinds.h"
#include "state/managers/Character.h"
#include "state/managers/StageManager.h"

namespace game {

namespace {

/// Of a kind of stages.
WndOpenType FeatureOfStages(StageTypeValue stages) {
    using enum StageTypeValue;
    // Several kinds of stages share one feature. A kind that is not listed gives `None`.
    switch (stages) {
        case MainStageHard: return WndOpenType::主線HARD;
        case MainStageVaryHard: return WndOpenType::主線VH;
        case Daily_Stage:
        case Exp_Stage:
        case Money_Stage:
        case Equip_Stage:
        case Skill_Stage:
        case RoleGift_Stage: return WndOpenType::會館工作;
        case ChallengeAP_Stage: return WndOpenType::會館AP工作;
        case PVP_Stage: return WndOpenType::PVP;
        case Tower_Stage: return WndOpenType::塔;
        default: return WndOpenType::None;
    }
}

bool IsOpen(WndOpenType feature) {
    Row<WndOpenSetting> rule = Tables().WndOpenSettings.Find(feature);
    // A feature without a row has no conditions and counts as open.
    if (!rule) return true;
    if (std::cmp_less(Service<Character>().Level(), rule->PlayerLv)) return false;
    // A stage id of 0 means that the level alone decides.
    return rule->StageId == 0 || Service<StageManager>().StageIsOpen(rule->StageId);
}

}  // namespace

bool QuestExtensions::CanGoWnd(Row<QuestSetting> quest) {
    return quest && QuestKind::Of(quest->TargetType).Place != QuestPlace::Nowhere;
}

bool QuestExtensions::CheckQuestCanGoWndOpen(Row<QuestSetting> quest) {
    // The order matters: `CanGoWnd` rejects a missing row before `FeatureOf` dereferences it.
    return CanGoWnd(quest) && IsOpen(FeatureOf(quest));
}

WndOpenType QuestExtensions::FeatureOf(Row<QuestSetting> quest) {
    const QuestPlace place = QuestKind::Of(quest->TargetType).Place;
    // This place alone does not determine the feature; the quest's kind of stage is needed too.
    return place == QuestPlace::StageType ? FeatureOfStages(quest->StageType()) : QuestKind::FeatureOf(place);
}

Text QuestExtensions::GetDesignationKindIconName(Row<QuestSetting> quest) {
    static constexpr Text kLevels[] {"", "普通", "高級", "特級", "傳說"};
    static constexpr Text kKinds[] {"", "_職業", "_故事", "_行為", "_敘述", "_事蹟", "_關係"};
    if (!quest || quest->QuestType != QuestType::Achievement) return "";
    // Level 2 with type 3 gives 高級_行為; the underscore belongs to the second word.
    return WordOf(kLevels, quest->AchievementLevel) + WordOf(kKinds, quest->AchievementType);
}

}  // namespace game
