#include "ui/battle/units/BattleField.h"

#include "engine/platform/Screen.h"
#include "engine/template/Template.h"
#include "rules/battle/BattleModel.h"
#include "ui/battle/shows/TimelineSound.h"
#include "ui/battle/units/UnitControl.h"

namespace game {

RECORD_FIELDS("BattlePositionSetting", BattlePositionSetting, PVP_RightPosition)
COMPONENT_FIELDS(BattleField, _unitControlTemplate, _battlePositionSetting, _fieldHalfWidth)

void BattleField::Initialize(const BattleModel& model, const std::shared_ptr<BattleLoadInfo>& loadInfo) {
    _battlePositionSetting.Initialize(model.Kind());
    _leftUnits = MakeUnits(model, /*isLeft=*/true, loadInfo);
    _rightUnits = MakeUnits(model, /*isLeft=*/false, loadInfo);
}

BattleField::Views BattleField::MakeUnits(const BattleModel& model, bool isLeft, const std::shared_ptr<BattleLoadInfo>& loadInfo) {
    Views views;
    const uint32_t slots = isLeft ? BattleModel::HeroActionUnitLength : BattleModel::MonsterActionUnitLength;
    for (uint32_t i = 0; i < slots; ++i) {
        Handle<UnitControl> view = Duplicate(_unitControlTemplate, Map().BattleLayerParent);
        view->Object().SetName(Format(isLeft ? "Left_{0}" : "Right_{0}", i + 1));
        view->Initialize(!isLeft, _battlePositionSetting.GetPosition(isLeft, i), loadInfo, Map().MainCamera, /*showHP=*/true);
        view->LoadBuffAction = {
            this, [this](Text path, BuffLoader::LoadEnd end) { Start(_buffLoader.LoadBuff(std::move(path), std::move(end))); }};
        view->SetData(model.GetBattleUnit(isLeft, static_cast<int32_t>(i)));
        if (isLeft) view->PlayVoiceAction = &PlayTimelineAudio;
        views.Add(view);
    }
    return views;
}

void BattleField::BindUnits(const BattleModel& model, bool isLeft) {
    int32_t slot = 0;
    for (const Handle<UnitControl>& view : Units(isLeft)) {
        view->SetData(model.GetBattleUnit(isLeft, slot));
        ++slot;
    }
}

void BattleField::ReleaseResource() {
    StopRoutines();
    _buffLoader.ReleaseResource();
    _leftUnits = _rightUnits = {};
}

BattleField::Views BattleField::AllUnits() const {
    Views all = _leftUnits;
    all.AddRange(_rightUnits);
    return all;
}

Handle<UnitControl> BattleField::GetUnitControl(const Guid& uniqueId) const {
    for (const Views* side : {&_leftUnits, &_rightUnits}) {
        for (const Handle<UnitControl>& view : *side) {
            if (view->Unit() && view->UniqueId() == uniqueId) return view;
        }
    }
    return {};
}

Handle<UnitControl> BattleField::NowBoss() const {
    for (const Handle<UnitControl>& view : _rightUnits) {
        if (view->IsAlive() && view->IsBoss()) return view;
    }
    return {};
}

// On a narrow screen the camera sees more of sky and ground, so that both sides of the field fit in.
void BattleField::OnFrame() {
    const Handle<Camera> camera = Map().MainCamera;
    if (!camera) return;
    if (!_viewSize) _viewSize = camera->ViewSize;
    const Vector2 screen = Screen::Size();
    camera->ViewSize = std::max(_viewSize, _fieldHalfWidth * screen.Y / std::max(screen.X, 1.0f));
}

}  // namespace game
