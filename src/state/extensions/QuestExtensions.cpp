#include "state/extensions/QuestExtensions.h"

#include "core/Tables.h"
#include "rules/quests/QuestRows.h"
#include "settings/SmallRows.h"
#include "state/managers/Character.h"
#include "state/managers/StageManager.h"

namespace game {

namespace {

/// From one kind to another, both included, and the feature that their place belongs to; `None` is always open.
template <class Kind>
struct Place {
    Kind First, Last;
    WndOpenType Feature = WndOpenType::None;
};

using enum QuestTargetType;

constexpr Place<QuestTargetType> kPlaces[] {
    {StageFinishTimes, CostAp},
    {CostBp, CostBp, WndOpenType::常駐RAID},
    {ExploreStartTimes, ExploreStartTimes, WndOpenType::探索},
    {BattleMonsterGroupIdAmount, BattleMonsterAmountWithFeature},
    {DrawCradTimes, HaveOverLvHeroCount},
    {EquipLvUpTimes, EquipTypeRefinedTimes, WndOpenType::裝備強化},
    {GuildCheckInTimes, GuildWarBoss, WndOpenType::公會},
    {PVPTimes, PVPTimes, WndOpenType::PVP},
    {ArriveMutiRaidBossJoin, ArriveSingleRaidBossKill, WndOpenType::常駐RAID},
    {CreateDamageBattle, CreateDamageBattle},
    {ResidentStartTimes, ResidentStartTimes, WndOpenType::派駐},
    {ArriveBrushMaterialTimes, ItemSynthesisTimes},
    {TowerPass, TowerExPass, WndOpenType::塔},
    {DailyTypeStageTimes, DailyTypeStageTimes},
};

/// For the quests that ask for a kind of stages.
constexpr Place<StageTypeValue> kStagePlaces[] {
    {StageTypeValue::MainStageHard, StageTypeValue::MainStageHard, WndOpenType::主線HARD},
    {StageTypeValue::MainStageVaryHard, StageTypeValue::MainStageVaryHard, WndOpenType::主線VH},
    {StageTypeValue::Daily_Stage, StageTypeValue::RoleGift_Stage, WndOpenType::會館工作},
    {StageTypeValue::ChallengeAP_Stage, StageTypeValue::ChallengeAP_Stage, WndOpenType::會館AP工作},
    {StageTypeValue::PVP_Stage, StageTypeValue::PVP_Stage, WndOpenType::PVP},
    {StageTypeValue::Tower_Stage, StageTypeValue::Tower_Stage, WndOpenType::塔},
};

template <class Kind, size_t N>
std::optional<WndOpenType> FeatureOf(const Place<Kind> (&places)[N], Kind kind) {
    for (const Place<Kind>& place : places) {
        if (place.First <= kind && kind <= place.Last) return place.Feature;
    }
    return {};
}

bool IsOpen(WndOpenType feature) {
    Row<WndOpenSetting> rule = Tables().WndOpenSettings.Find(feature);
    if (!rule) return true;
    if (std::cmp_less(Service<Character>().Level(), rule->PlayerLv)) return false;
    return rule->StageId == 0 || Service<StageManager>().StageIsOpen(rule->StageId);
}

Text WordOf(std::span<const Text> words, auto kind) {
    return static_cast<size_t>(kind) < words.size() ? words[static_cast<size_t>(kind)] : Text("");
}

}  // namespace

bool QuestExtensions::CanGoWnd(Row<QuestSetting> quest) {
    return quest && FeatureOf(kPlaces, quest->TargetType);
}

bool QuestExtensions::CheckQuestCanGoWndOpen(Row<QuestSetting> quest) {
    if (!CanGoWnd(quest)) return false;
    const bool asksForStages = quest->TargetType == StageTypeFinishTimes || quest->TargetType == DailyTypeStageTimes;
    const auto feature = asksForStages ? FeatureOf(kStagePlaces, quest->StageType()) : FeatureOf(kPlaces, quest->TargetType);
    return IsOpen(feature.value_or(WndOpenType::None));
}

Text QuestExtensions::GetDesignationKindIconName(Row<QuestSetting> quest) {
    static constexpr Text kLevels[] {"", "普通", "高級", "特級", "傳說"};
    static constexpr Text kKinds[] {"", "_職業", "_故事", "_行為", "_敘述", "_事蹟", "_關係"};
    if (!quest || quest->QuestType != QuestType::Achievement) return "";
    return WordOf(kLevels, quest->AchievementLevel) + WordOf(kKinds, quest->AchievementType);
}

}  // namespace game
