#include "ui/stages/temple/TempleParts.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "protocol/records/Temples.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroSDObj.h"

namespace game {

COMPONENT_FIELDS(TempleStars, _normalStar, _exStar, _star)
COMPONENT_FIELDS(TempleBackground, _pieceTemplate)
COMPONENT_FIELDS(TempleStageObj, SDTrans, _stageAtlas, _point, _bossMark, _lockObj, _stagePic, _title, _bossSDObj, _stars)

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
