#include "ui/stages/temple/TempleParts.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "protocol/records/Temples.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleProcess.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(TempleStars, _normalStar, _exStar, _star)
COMPONENT_FIELDS(TempleBackground, _pieceTemplate)
COMPONENT_FIELDS(TempleStageObj, SDTrans, _stageAtlas, _point, _bossMark, _lockObj, _stagePic, _title, _bossSDObj, _stars)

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

void TempleStars::SetData(TempleDiffType diffType, std::optional<uint8_t> count) {
    Show(count.has_value());
    for (size_t i = 0; i < _star.Count(); ++i) {
        _star[i]->sprite = diffType == TempleDiffType::一般難度 ? _normalStar : _exStar;
        _star[i]->Show(i < count.value_or(0));
    }
}

void TempleBackground::SetData(const Array<Asset<Sprite>>& pieces, int32_t bgLength) {
    Show(pieces.Count() == 3);
    if (pieces.Count() != 3) return;
    Array<Asset<Sprite>> sprites {pieces[0]};
    for (int32_t i = 0; i < bgLength; ++i) sprites.Add(pieces[1]);
    sprites.Add(pieces[2]);

    constexpr float kOverlap = 2;  // no seam shows between two pieces
    float width = 0;
    _pieces.Fill(sprites, _pieceTemplate, Object(), [&](const Asset<Sprite>& sprite, Image& piece) {
        piece.sprite = sprite;
        piece.Object().SetAnchorPosition({width, 0, 0});
        width += piece.Object().Width() - kOverlap;
    });
    Object().SetWidth(width);
}

void TempleStageObj::SetData(Row<TempleStageSetting> stage, const TempleProgress& progress) {
    TempleStageXml = stage;
    const Row<StageSetting> stageXml = Tables().Stage.Find(stage->StageId);
    _point->SetAnchorPosition({0, stage->OffsetY, 0});
    SetSprite(_stagePic, _stageAtlas, stage->StageBG);
    _title->text = stageXml ? stageXml->Name : Text("");
    ShowBoss(BossView::BossOf(stage->StageId));
    _stars->SetData(stage->DiffType, progress.Stars(stage));
    _lockObj->Show(progress.BarredBy(stage) != 0);
}

void TempleStageObj::ShowBoss(Row<MonsterGroupSetting> boss) {
    _bossMark->Show(bool(boss));
    _bossSDObj->Show(bool(boss));
    if (!boss) return;
    _bossSDObj->Object().SetScale({TempleStageXml->SDSize, std::abs(TempleStageXml->SDSize), 1});
    _bossSDObj->SetData(Tables().Monster.Find(boss->MonsterId), {});
}

}  // namespace game
