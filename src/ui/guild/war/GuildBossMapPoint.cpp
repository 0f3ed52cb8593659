/*
 * Draws one boss on the guild war map, and the line that joins two such points. SetData combines
 * the open flag, the boss's row and record, the explores and the server time into one state, which
 * decides the visible parts and what CanStage and CanExplore report to the map. Button presses
 * only hand the point to callbacks that the owner sets. A line reads the positions of both its
 * points, so they must have been placed before it.
 */
#include "ui/guild/war/GuildBossMapPoint.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/heroes/HeroRows.h"
#include "rules/stages/StageRows.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/layout/StretchAlong.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(GuildBossMapPoint, _heroSDObj, StageSpot, BtnList, ParEffect, _spot01, _spot02, _pointFinish, _exploreRect, _exploreTip,
                 _exploreFinishTip, _goFightBtn, _stageBtn, _exploreBtn, _exploreFinishBtn, _name, _exploreValue, _exploreBar)
COMPONENT_FIELDS(GuildBossMapPointSpotLine)

void GuildBossMapPoint::OnCreated() {
    _goFightBtn->Click.Add({this, [this] { onGoFight(*this); }});
    _stageBtn->Click.Add({this, [this] { onStage(*this); }});
    for (const Handle<Button>& button : {_exploreBtn, _exploreFinishBtn}) button->Click.Add({this, [this] { onExplore(*this); }});
    ParEffect->Hide();
}

void GuildBossMapPoint::SetData(bool isOpen, Row<GuildWarBossSetting> bossXml, Ref<GuildWarBossClient> bossData,
                                const Array<Ref<GuildWarExploreData>>& explores) {
    BossXml = bossXml;
    BossData = std::move(bossData);
    GuerrillaStageAreaXml = Tables().StageArea.Find(BossXml->GuerrillaStageArea);
    MonsterXml = BossView::MonsterOf(BossXml->StageId);
    // Must come before the state is worked out, because WarPointState::Of reads the loaded
    // explores.
    _explores.LoadData(explores);
    _state = WarPointState::Of(isOpen, *BossXml, BossData, _explores, GData::ServerTime());

    Object().SetPosition(Vector2(static_cast<float>(BossXml->PosX), static_cast<float>(BossXml->PosY)));
    _name->text = BossXml->Name;
    // The highest serial number of the group marks the last boss: with bosses 1 to 5, only number
    // 5 shows _spot02.
    const bool isLast = BossXml->SerialNo >= Tables().GuildWarBossGroup.GetMaxSerialNo(BossXml->Id);
    _spot01->Show(!isLast);
    _spot02->Show(isLast);
    // The figure needs a living boss and a monster row; without the row it stays hidden even if
    // the boss lives.
    _heroSDObj->Show(_state.Lives && MonsterXml);
    if (_heroSDObj->IsShown()) _heroSDObj->SetData(MonsterXml, {});
    _pointFinish->Show(_state.IsBeaten);
    _stageBtn->Show(_state.HasStages);
    _exploreRect->Show(_state.HasExplores);
    _exploreFinishBtn->Show(_state.IsExplored);
    _exploreTip->Show(_state.HasReturned);
    _exploreFinishTip->Show(_state.HasReturned);
    if (!_state.HasExplores) return;
    _exploreBar->fill = ShareOf(BossData->Res, BossXml->ExploreMaxRes);
    _exploreValue->text = Format("{0}/{1}", BossData->Res, BossXml->ExploreMaxRes);
}

void GuildBossMapPoint::ShowGround(bool show) {
    StageSpot->Show(show);
    BtnList->Show(show);
    ParEffect->Show(show);
}

void GuildBossMapPointSpotLine::SetData(const Handle<GuildBossMapPoint>& fromPoint, const Handle<GuildBossMapPoint>& toPoint) {
    FromPoint = fromPoint;
    ToPoint = toPoint;
    // The line starts on the first point and is stretched along the difference: from (100, 50) to
    // (400, 450) that is (300, 400).
    const Vector3 from = fromPoint->Object().Position();
    Object().SetPosition(from);
    StretchAlong(Object(), (toPoint->Object().Position() - from).XY());
}

}  // namespace game
