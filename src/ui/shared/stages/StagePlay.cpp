#include "ui/shared/stages/StagePlay.h"

#include "core/Ask.h"
#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Battles.h"
#include "protocol/Stages.h"
#include "rules/events/ActivityAdd.h"
#include "rules/purchases/VIPProcess.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/VIPManager.h"
#include "ui/shared/battle/StartBattle.h"

namespace game {

namespace {

constexpr uint32_t kLevelTooLow = 244, kNameAndPart = 7212, kStoryIsRead = 7106, kNotAStory = 7107;
constexpr int32_t kAllStars = 3, kRunsWithoutCost = 999;

Routine CreateBattle(Ref<C2M_CreateBattle> request, Ref<ReturnTarget> back, LateRefusal late) {
    if (Ref<M2C_CreateBattle> reply = co_await Ask(request)) StartBattle(reply, back, late);
    if (!IsBattleOpen()) EndRepeatsAndRun();
}

Text RefusalOf(M2C_StageStoryRead::ResultType result) {
    switch (result) {
        case M2C_StageStoryRead::ResultType::StageNotStory: return GetString(kNotAStory);
        case M2C_StageStoryRead::ResultType::StageIsRead: return GetString(kStoryIsRead);
        default: return Format("Unknow StageStoryRead Result, Result = {0}", result);
    }
}

/// Today's remaining plays of the area, without tickets and bought plays.
uint32_t PlainPlaysLeft(Row<StageAreaSetting> area) {
    const uint32_t total = StagePlay::PlaysADay(area);
    const Ref<StageAreaData> data = Service<StageManager>().GetAreaData(area->Id);
    const uint32_t used =
        data ? StageManager::GetDailyUseTimes(data->DailyTimes, data->DailyUpdateTime, GData::ServerTime(), ResetTime()) : 0;
    return total - std::min(used, total);
}

StageRuns CountRuns(Row<StageSetting> stage, int32_t costAp, int64_t items, uint32_t (*areaPlaysLeft)(Row<StageAreaSetting>)) {
    using enum StageRuns::Bar;
    if (!StagePlay::HasAllStars(stage)) return {Stars};

    const Row<StageAreaSetting> area = Tables().StageArea.Find(stage->AreaStage);
    const bool limitsStage = stage->DailyTimes != 0, limitsArea = area && area->DailyTimes != 0;
    const Ref<StageData> data = Service<StageManager>().GetData(stage->Id);
    const std::pair<StageRuns::Bar, int64_t> limits[] {
        {Stamina, costAp < 1 ? kRunsWithoutCost : Service<FatigueManager>().NowAP() / costAp},
        {Items, items},
        {StageLimit, limitsStage ? StageManager::GetStageRemainsTimes(stage, data, ResetTime()) : INT32_MAX},
        {AreaLimit, limitsArea ? areaPlaysLeft(area) : INT32_MAX},
    };
    int64_t most = INT32_MAX;
    for (auto [bar, limit] : limits) {
        if (limit <= 0) return {bar};
        most = std::min(most, limit);
    }
    return {None, static_cast<int32_t>(most), limitsStage || limitsArea};
}

}  // namespace

Array<Row<StageSetting>> StagePlay::StagesOf(uint32_t areaId, std::optional<StageDegreeType> degree) {
    auto fits = [&](Row<StageSetting> stage) { return stage->AreaStage == areaId && stage->Degree == degree.value_or(stage->Degree); };
    return SortedById(RowsWhere(Tables().Stage, fits));
}

Text StagePlay::PlaceOf(Row<StageSetting> stage) {
    const Row<StageAreaSetting> area = Tables().StageArea.Find(stage->AreaStage);
    return area ? stage->Chapter + " - " + area->Name : stage->Chapter;
}

Text StagePlay::NameAt(const Text& name, size_t difficulty) {
    static constexpr const char* kDifficulties[] {"Stages.Normal", "Stages.Hard", "Stages.VeryHard", "Raids.Nightmare"};
    return FormatString(kNameAndPart, name, GetString(TextId(kDifficulties[difficulty])));
}

bool StagePlay::HasAllStars(Row<StageSetting> stage) {
    const Ref<StageData> data = Service<StageManager>().GetData(stage->Id);
    return data && data->Star >= kAllStars;
}

int32_t StagePlay::CostAp(Row<StageSetting> stage, const ActivityAddStageAdd& stageAdd) {
    return stageAdd.GetCostAp(stage->CostAP, Tables().StageArea.Find(stage->AreaStage));
}

Array<Text> StagePlay::BonusLines(const ActivityAddStageAdd& stageAdd, Row<StageAreaSetting> area) {
    using enum ActivityAddType;
    return ActivityAddManager::GetActivityAddStageAddText(
        stageAdd, {Stage_Money_Ratio, Stage_Drop_Ratio, Stage_Ap_Cost_Ratio, Stage_Drop_Num_Ratio}, area);
}

uint32_t StagePlay::PlaysLeft(Row<StageAreaSetting> area) {
    const VIPPeriodAdd vipAdd = Service<VIPManager>().GetVIPPeriodAdd(GData::ServerTime());
    return Service<StageManager>().GetStageAreaRemainsTimes(area, ResetTime(), vipAdd);
}

uint32_t StagePlay::PlaysADay(Row<StageAreaSetting> area) {
    return area->DailyTimes + (area->AreaType == StageAreaType::Week ? PlaysOfPasses() : 0);
}

uint32_t StagePlay::PlaysOfPasses() {
    return Service<VIPManager>().GetVIPPeriodAdd(GData::ServerTime()).每日關卡次數增加;
}

uint32_t StagePlay::TicketId() {
    return GetParameter<uint32_t>(ParameterDefine::Item_StageWeekTimesItemId);
}

uint32_t StagePlay::TicketsHeld() {
    return Service<ItemManager>().GetItemAmount(TicketId());
}

bool StagePlay::CheckUnlocked(Row<StageSetting> stage) {
    const StageManager& stages = Service<StageManager>();
    if (!stages.CheckStageBeforeLock(stage)) return true;
    if (stage->BeforeStage != 0 && !stages.StageIsPass(stage->BeforeStage)) {
        ShowRefusal(CreateBattleResultType::Before_Stage_Not_Pass);
    } else {
        ShowLevelTooLow(stage);
    }
    return false;
}

CreateBattleResultType StagePlay::CheckOneMorePlay(Row<StageSetting> stage) {
    const VIPPeriodAdd vipAdd = Service<VIPManager>().GetVIPPeriodAdd(GData::ServerTime());
    return Service<StageManager>().CreateBattleStageCheck(Tables().StageArea.Find(stage->AreaStage), stage, 1, vipAdd, TicketsHeld());
}

void StagePlay::ShowLevelTooLow(Row<StageSetting> stage) {
    AlertWnd::Create({}, FormatString(kLevelTooLow, stage->BeforePlayerLv));
}

void StagePlay::ShowRefusal(CreateBattleResultType result) {
    AlertWnd::Create({}, BattleExtensions::ToMessage(result));
}

bool StagePlay::ShowStoryError(const Ref<M2C_StageStoryRead>& reply) {
    if (reply->CreateResult != CreateBattleResultType::Success) {
        ShowRefusal(reply->CreateResult);
    } else if (reply->Result != M2C_StageStoryRead::ResultType::Success) {
        AlertWnd::Create({}, RefusalOf(reply->Result));
    } else {
        return false;
    }
    return true;
}

void StagePlay::SendCreateBattle(const Ref<C2M_CreateBattle>& request, Ref<ReturnTarget> back, LateRefusal late) {
    GData::StartRoutine(CreateBattle(request, std::move(back), late));
}

void StagePlay::SendCreateBattle(Row<StageSetting> stage, uint32_t team, Ref<ReturnTarget> back, LateRefusal late) {
    auto request = New<C2M_CreateBattle>({.Kind = BattleKind::Normal});
    request->Team = team;
    request->Parameter1 = stage->Id;
    SendCreateBattle(request, std::move(back), late);
}

StageRuns StageRuns::ForFastPass(Row<StageSetting> stage, int32_t costAp) {
    const uint32_t items = Service<ItemManager>().GetItemAmount(GetParameter<uint32_t>(ParameterDefine::Item_BattleSkipItemId));
    return CountRuns(stage, costAp, items, &StagePlay::PlaysLeft);
}

StageRuns StageRuns::ForRepeat(Row<StageSetting> stage, int32_t costAp) {
    return CountRuns(stage, costAp, INT32_MAX, &PlainPlaysLeft);
}

}  // namespace game
