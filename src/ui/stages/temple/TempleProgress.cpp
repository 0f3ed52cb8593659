#include "ui/stages/temple/TempleProgress.h"

#include "core/Widgets.h"
#include "protocol/records/Temples.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleProcess.h"

namespace game {

Row<TempleSetting> TempleProgress::Temple() const {
    return Tables().Temples.Find(_load && _load->Data ? _load->Data->TempleId : 0);
}

Array<TempleProgress::Stage> TempleProgress::Stages(TempleDiffType diffType) const {
    if (!Temple()) return Empty;
    Array<Stage> stages = Tables().TempleStageSettingGroup.GetStages(Temple()->Id);
    stages.RemoveIf([&](Stage stage) { return stage->DiffType != diffType; });
    return stages;
}

std::optional<uint8_t> TempleProgress::StarsAt(uint32_t stageId) const {
    for (const Ref<TempleStageData>& record : _load->StageDatas) {
        if (record && record->StageId == stageId && record->Pass) return record->Star;
    }
    return std::nullopt;
}

std::optional<uint8_t> TempleProgress::Stars(Stage stage) const {
    return StarsAt(stage->StageId);
}

uint32_t TempleProgress::StarTotal(TempleDiffType diffType) const {
    if (!Temple()) return 0;
    const TempleStarInfo info = TempleProcess::GetStarInfo(Tables(), *Temple(), _load->StageDatas);
    return diffType == TempleDiffType::一般難度 ? info.normalStar : info.exStar;
}

uint32_t TempleProgress::BarredBy(Stage stage) const {
    const Row<StageSetting> stageXml = Tables().Stage.Find(stage->StageId);
    return stageXml && !StarsAt(stageXml->BeforeStage) ? stageXml->BeforeStage : 0;
}

Text TempleProgress::LockText(Stage stage) const {
    constexpr uint32_t kPassFirst = 37018;
    const uint32_t barredBy = BarredBy(stage);
    const Row<StageSetting> before = Tables().Stage.Find(barredBy);
    return barredBy == 0 ? Text() : FormatString(kPassFirst, before ? before->Name : Text("[Undefined]"));
}

bool TempleProgress::IsLocked(TempleDiffType diffType) const {
    const Array<Stage> stages = Stages(diffType);
    return !stages.IsEmpty() && BarredBy(stages[0]) != 0;
}

TempleProgress::Stage TempleProgress::Reached(TempleDiffType diffType) const {
    Stage reached;
    for (Stage stage : Stages(diffType)) {
        if (!reached || Stars(stage)) reached = stage;
    }
    return reached;
}

}  // namespace game
