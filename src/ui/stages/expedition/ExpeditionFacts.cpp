#include "ui/stages/expedition/ExpeditionFacts.h"

#include "core/Tables.h"
#include "core/alerts/ResultTexts.h"
#include "rules/events/ActivityAdd.h"
#include "rules/expeditions/ExpeditionRoute.h"
#include "settings/ParameterSetting.h"
#include "state/StoredJson.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/StageManager.h"
#include "ui/stages/expedition/ExpeditionMapWnd.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

constexpr uint32_t kNeedsBoth = 13022, kNeedsPrevious = 13023, kNeedsStage = 13024;

using SelectResult = M2C_ExpeditionSelect::ResultType;
const ResultTexts<M2C_ExpeditionSelect> kSelect {Run(SelectResult::Load_Db_Fail, 13201, 4),
                                                 {SelectResult::ExpeditionStageXmlGroupLengthZero, 13206},
                                                 Run(SelectResult::ExpeditionIsRuning, 13206, 5)};

using SkipResult = M2C_ExpeditionSkip::ResultType;
const ResultTexts<M2C_ExpeditionSkip> kSkip {Run(SkipResult::Load_Db_Fail, 13321, 2), Run(SkipResult::ExpeditionXmlNull, 13323, 6)};

Array<uint32_t> StagesIn(const Text& json) {
    return FromStoredJson<Array<uint32_t>>(json);
}

}  // namespace

Row<ExpeditionStageSetting> ExpeditionFacts::StageReached(const ExpeditionSetting& xml) {
    const Ref<ExpeditionData> run = Service<ExpeditionManager>().GetData(xml.Id);
    return run ? Tables().ExpeditionStage.Find(run->ExpeditionStageId) : nullptr;
}

bool ExpeditionFacts::IsOver(const ExpeditionSetting& xml) {
    const Row<ExpeditionStageSetting> stage = StageReached(xml);
    return stage && stage->IsFinal() && !Service<ExpeditionManager>().GetData(xml.Id)->SelectFinish;
}

uint32_t ExpeditionFacts::FloorReached(const ExpeditionSetting& xml) {
    const Ref<ExpeditionData> run = Service<ExpeditionManager>().GetData(xml.Id);
    return run ? run->MaxFloor : 0;
}

bool ExpeditionFacts::IsCleared(const ExpeditionSetting& xml) {
    return ExpeditionRoute::Of(Tables(), xml.Id).IsClearedAt(FloorReached(xml));
}

Text ExpeditionFacts::LockText(const ExpeditionSetting& xml, Row<ExpeditionSetting> lastXml) {
    const bool lacksPrevious = lastXml && !IsCleared(*lastXml);
    if (xml.OpenStageId == 0) return lacksPrevious ? GetString(kNeedsPrevious) : Text("");
    if (!lacksPrevious && Service<StageManager>().StageIsPass(xml.OpenStageId)) return "";
    Row<StageSetting> stage = Tables().Stage.Find(xml.OpenStageId);
    return FormatString(lastXml ? kNeedsBoth : kNeedsStage, stage ? stage->Chapter : Text(""));
}

int64_t ExpeditionFacts::MostEntries() {
    return GetParameter<uint32_t>(ParameterDefine::Expedition_Max_UseTimes);
}

int64_t ExpeditionFacts::EntriesLeft() {
    return MostEntries() - Service<ExpeditionManager>().UseTimes();
}

Text ExpeditionFacts::EntriesText() {
    return Format("{0}/{1}", EntriesLeft(), MostEntries());
}

Array<Text> ExpeditionFacts::BonusLines(Row<ExpeditionSetting> event) {
    const ActivityAddStageAdd bonuses = Service<ActivityAddManager>().GetActivityAddStageAdd();
    const auto ratio = event ? bonuses.Expedition_Activity_Award_Add_Ratio(event->Id) : bonuses.Expedition_Normal_Award_Add_Ratio();
    if (ratio <= 1) return {};
    return event ? ActivityAddManager::GetActivityAddExpeditionActivityAddText(bonuses, event->Id)
                 : ActivityAddManager::GetActivityAddExpeditionNormalAddText(bonuses);
}

bool ExpeditionFacts::HasRoute(const Ref<ExpeditionData>& run) {
    Array<Row<ExpeditionStageSetting>> logStages;
    return ExpeditionManager::IsExpeditionLogFinal(run, logStages);
}

bool ExpeditionFacts::IsGetTreasure(const ExpeditionData& run, const ExpeditionStageSetting& stage) {
    return stage.ActionType != ExpeditionStageActionType::GetAward || !StagesIn(run.NoGetTreasureStages).Contains(stage.Id);
}

Text ExpeditionFacts::TreasureText(const ExpeditionData& run) {
    const auto opened = StagesIn(run.GetTreasureStages).Count();
    return Format("{0}/{1}", opened, opened + StagesIn(run.NoGetTreasureStages).Count());
}

void ExpeditionFacts::ShowSelectReply(const Ref<M2C_ExpeditionSelect>& reply) {
    if (kSelect.ShowError(reply)) return;
    if (reply->Datas.IsEmpty() || !reply->Datas.First()) return Log::Error("An expedition has begun without a record.");
    const auto& stories = reply->UpdateActivityDialogRecord;
    ExpeditionMapWnd::Create(reply->Datas.First()->ExpeditionId, {.PlayStartDialog = !stories.IsEmpty() && stories.First()->StartTag});
}

void ExpeditionFacts::ShowSkipReply(const Ref<M2C_ExpeditionSkip>& reply) {
    if (!kSkip.ShowError(reply)) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowGetResults);
}

}  // namespace game
