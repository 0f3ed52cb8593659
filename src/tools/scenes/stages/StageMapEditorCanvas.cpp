#include "tools/scenes/stages/StageMapEditorCanvas.h"

#include "core/Widgets.h"
#include "core/screen/ScreenExtension.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Switch.h"
#include "engine/ui/TextInput.h"
#include "libs/settings/SettingIO.h"

namespace game {

COMPONENT_FIELDS(StageMapEditorCanvas, _pointTemplate, _posTextTemplate, _lineTemplate, _dragEvent, _mainMap, _mainPoint, _areaMap,
                 _lineTrans, _pointTrans, _groupIdText, _mapPosText, _groupIdInput, _sureBtn, _copyBtn, _mapModeToggle, _gameModeToggle,
                 _degreeTypes)
const WindowSetup StageMapEditorCanvas::Setup {.Template = "Assets/Bundles/GUI/StageMapEditorCanvas/StageMapEditorCanvas",
                                               .On = Layer::Main};

/// The tables hold whole numbers.
static Vector2 Whole(Vector2 position) {
    return {std::trunc(position.X), std::trunc(position.Y)};
}

/// How far the pointer has moved, in units of the map.
static Vector2 WayOf(const PointerEvent& event) {
    return event.DeltaUnits * (1 / ScreenExtension::NowScreenCalScale());
}

static Text PlaceText(Vector2 position) {
    return Format("{0},{1}", static_cast<int32_t>(position.X), static_cast<int32_t>(position.Y));
}

void StageMapEditorCanvas::OnCreated() {
    _sureBtn->Click.Add({this, &StageMapEditorCanvas::SureBtnClick});
    _copyBtn->Click.Add({this, &StageMapEditorCanvas::CopyBtnClick});
    _dragEvent->Pointer(PointerKind::Drag).Add({this, [this](const PointerEvent& event) { MapDrag(WayOf(event)); }});
    _dragEvent->Pointer(PointerKind::EndDrag).Add({this, [this](const PointerEvent&) { MapEndDrag(); }});
    _mapModeToggle->Changed.Add({this, [this](bool isOn) { SetMode(!isOn); }});
    _gameModeToggle->Changed.Add({this, [this](bool isOn) { SetMode(isOn); }});
    SetMode(/*gameMode=*/false);
    ReadFiles();
    _selectDegreeType.Bind(_degreeTypes, {{StageDegreeType::Normal}, {StageDegreeType::Hard}, {StageDegreeType::Very_Hard}});
    _selectDegreeType.OnShow = {this, [this](StageDegreeType) { SureBtnClick(); }};
    _selectDegreeType.Select(StageDegreeType::Normal);
}

void StageMapEditorCanvas::ReadFiles() {
    const Text folder = Platform::ProgramData() + "/Resources/setting/tw/";
    for (StageSetting& stage : SettingIO::ReadXmlFile<StageSetting>(folder + "stage.xml", "stage")) {
        if (stage.Id != 0) _showDataDict[stage.AreaStage].Add(std::move(stage));
    }
    for (auto& [area, stages] : _showDataDict) std::ranges::stable_sort(stages, {}, &StageSetting::Id);
    _showAreaDatas = SettingIO::ReadXmlFile<StageAreaSetting>(folder + "stage_area.xml", "stage_area");
}

void StageMapEditorCanvas::SureBtnClick() {
    if (uint32_t groupId; TryParse(_groupIdInput->Text(), groupId)) SetData(groupId);
}

void StageMapEditorCanvas::SetData(uint32_t groupId) {
    const auto area = std::ranges::find(_showAreaDatas, groupId, &StageAreaSetting::Id);
    if (area == _showAreaDatas.end()) return Log::Error(Format("No areaXml {0}", groupId));
    const auto stages = _showDataDict.find(groupId);
    if (stages == _showDataDict.end()) return Log::Error(Format("No groupId {0}", groupId));

    _groupIdText->text = Format("{0}", groupId);
    SetMainPos({});
    SetMapPos({static_cast<float>(area->PositionX), static_cast<float>(area->PositionY)});
    for (const tempData& point : _pointsWithLines) point.Obj->Object().Destroy();
    _pointsWithLines = Empty;
    _lineTrans->DestroyChildrenObjects();
    for (const StageSetting& stage : stages->second) {
        if (stage.Degree == _selectDegreeType.Selected()) AddPoint(stage);
    }
    for (uint32_t i = 0; i < _pointsWithLines.Count(); ++i) SetObjLine(i);
}

void StageMapEditorCanvas::AddPoint(const StageSetting& stage) {
    const Vector2 position(static_cast<float>(stage.PositionX), static_cast<float>(stage.PositionY));
    const Handle<StageMapPoint> point = Duplicate(_pointTemplate, _pointTrans);
    point->Show();
    point->InitObj({this, &StageMapEditorCanvas::ObjActionBack});
    point->SetDataForEditor(&stage);
    point->Object().SetPosition(position);
    const Handle<Label> label = Duplicate(_posTextTemplate, point);
    label->Show();
    label->Object().SetPosition({0, -30, 0});
    label->text = PlaceText(position);
    _pointsWithLines.Add({stage.Id, point, position, Duplicate(_lineTemplate, _lineTrans), label});
}

void StageMapEditorCanvas::SetObjLine(uint32_t index) {
    SceneObject& line = *_pointsWithLines[index].Line;
    line.Show(index + 1 < _pointsWithLines.Count());
    if (!line.IsShown()) return;
    StageMapPoint::Join(line, _pointsWithLines[index].PointPos, _pointsWithLines[index + 1].PointPos);
}

// Dragging

void StageMapEditorCanvas::SetMode(bool gameMode) {
    _gameMode = gameMode;
    _mapModeToggle->SetSilently(!_gameMode);
    _gameModeToggle->SetSilently(_gameMode);
}

void StageMapEditorCanvas::MapDrag(Vector2 by) {
    if (_gameMode) return SetMainPos(_mainPos + by);
    SetMapPos(_mapPos + by);
}

void StageMapEditorCanvas::MapEndDrag() {
    if (_gameMode) return SetMainPos(Whole(_mainPos));
    SetMapPos(Whole(_mapPos));
}

void StageMapEditorCanvas::SetMapPos(Vector2 position) {
    _mapPos = position;
    _areaMap->SetPosition(_mapPos);
    _mapPosText->text = PlaceText(_mapPos);
}

void StageMapEditorCanvas::SetMainPos(Vector2 position) {
    _mainPos = position;
    _mainMap->SetPosition(_mainPos);
    _mainPoint->SetPosition(_mainPos);
}

void StageMapEditorCanvas::ObjActionBack(StageMapPoint& point, StageMapPoint::ActionType action, const PointerEvent& event) {
    const Vector3 place = point.Object().Position();
    Vector2 position = place.XY();
    if (action == StageMapPoint::ActionType::Drag) {
        position = position + WayOf(event);
    } else if (action == StageMapPoint::ActionType::EndDrag) {
        position = Whole(position);
    } else {
        return;
    }
    point.Object().SetPosition({position.X, position.Y, place.Z});
    SetLine(point, position);
}

void StageMapEditorCanvas::SetLine(const StageMapPoint& point, Vector2 position) {
    for (uint32_t i = 0; i < _pointsWithLines.Count(); ++i) {
        tempData& moved = _pointsWithLines[i];
        if (&*moved.Obj != &point) continue;
        moved.PosText->text = PlaceText(position);
        moved.PointPos = position;
        SetObjLine(i);
        if (i > 0) SetObjLine(i - 1);
    }
}

void StageMapEditorCanvas::CopyBtnClick() {
    Text places = Format("大地圖 {0} {1}", _mapPos.X, _mapPos.Y);
    for (const tempData& point : _pointsWithLines) places += Format("\n{0} {1} {2}", point.StageId, point.PointPos.X, point.PointPos.Y);
    Log::Info("已複製");
    Device::SetClipboard(places);
}

}  // namespace game
