#pragma once

#include "core/Window.h"
#include "rules/stages/StageRows.h"
#include "ui/stages/StageMapParts.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// For designers: lays out the stages of a chapter's map. It writes no file; a button copies the places to the clipboard.
class StageMapEditorCanvas final : public Window {
    COMPONENT(StageMapEditorCanvas)

public:
    static const WindowSetup Setup;
    static void Create(Action<> end = {}) { Open<StageMapEditorCanvas>(end); }

protected:
    void OnCreated() override;

private:
    /// A stage on the map, and what joins it to the next one.
    struct tempData {
        uint32_t StageId = 0;
        Handle<StageMapPoint> Obj;
        Vector2 PointPos;
        Handle<SceneObject> Line;
        Handle<Label> PosText;
    };

    Handle<StageMapPoint> _pointTemplate;
    Handle<Label> _posTextTemplate;
    Handle<SceneObject> _lineTemplate;
    Handle<SceneObject> _dragEvent, _mainMap, _mainPoint, _areaMap, _lineTrans, _pointTrans;
    Handle<Label> _groupIdText, _mapPosText;
    Handle<TextInput> _groupIdInput;
    Handle<Button> _sureBtn, _copyBtn;
    Handle<Switch> _mapModeToggle, _gameModeToggle;
    Array<Handle<TabButtonObj>> _degreeTypes;

    std::map<uint32_t, Array<StageSetting>> _showDataDict;  // by area, in the order of their ids
    Array<StageAreaSetting> _showAreaDatas;
    TabSet<StageDegreeType> _selectDegreeType;
    Array<tempData> _pointsWithLines;
    Vector2 _mapPos, _mainPos;
    bool _gameMode = false;  // dragging moves the map with its stages, not the map alone

    void ReadFiles();
    void SureBtnClick();
    void SetData(uint32_t groupId);
    void AddPoint(const StageSetting& stage);

    void SetMode(bool gameMode);
    void MapDrag(Vector2 by);
    void MapEndDrag();
    void SetMapPos(Vector2 position);
    void SetMainPos(Vector2 position);
    /// Moves a dragged stage.
    void ObjActionBack(StageMapPoint& point, StageMapPoint::ActionType action, const PointerEvent& event);
    /// Stores a stage's new place, and updates its label and lines.
    void SetLine(const StageMapPoint& point, Vector2 position);
    /// Draws the line from a stage to the next; the last one has none.
    void SetObjLine(uint32_t index);
    void CopyBtnClick();
};

}  // namespace game
