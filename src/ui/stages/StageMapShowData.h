#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "rules/stages/StageRows.h"

// What the stage map works out; the window only draws it.

namespace game {

/// The selected stage, its chapter, and the stages that are drawn beside it.
struct StageMapShowDataCollection {
    Row<StageSetting> SelectStageXml;
    Row<StageAreaSetting> SelectAreaXml;
    Array<Row<StageSetting>> StageXmls = Empty;

    /// From the selection that `StageManager` remembers. Without any stage to show all stays empty.
    void SetShowMainStage();
    /// That of the day or of the night, below LoadData.
    Text GetBgTemplateName() const;

    /// This stage if the player can go there; else the best of its area, of its difficulty, or of the normal one. An id may be 0.
    static Row<StageSetting> GetShowMainStage(uint32_t areaId, uint32_t stageId, StageDegreeType degree);
    /// The first stage that is not won, else the last. Null when the chapter cannot be entered.
    static Row<StageSetting> GetCanGoStageForArea(Row<StageAreaSetting> area, StageDegreeType degree);
};

/// The ways from one chapter to another.
struct StageChapters {
    struct Arrows {
        bool Left = false, Right = false;
    };

    /// By id, up to the first that cannot be entered.
    static Array<Row<StageAreaSetting>> Enterable(StageDegreeType degree);
    static Arrows ArrowsOf(Row<StageAreaSetting> shown, StageDegreeType degree);
    /// Where an arrow leads, around the ends; null for nowhere.
    static Row<StageAreaSetting> Beside(Row<StageAreaSetting> shown, StageDegreeType degree, bool toRight);
};

/// How far the map can be dragged, in units of the design.
class MapDragMoveLimit {
public:
    static constexpr float x_border = 200, y_borderUp = 300, y_borderDown = 150;

    /// The place of the map at which the stages lie in the middle.
    Vector2 Center;

    /// Not without a stage.
    void SetData(const Array<Row<StageSetting>>& stages);
    /// For the screen as it is now.
    void CalMoveRange();
    void CheckTarPos(Vector2& target) const;
    /// Brings the stage as near to the middle as the limits allow.
    Vector2 GetStageDragPos(Row<StageSetting> stage) const;

private:
    Vector2 _size;
    float _x_MoveRange = 0, _y_MoveRangeUp = 0, _y_MoveRangeDown = 0;
};

/// Of a stage on its map, or of a chapter's backdrop.
template <class Setting>
Vector2 MapPositionOf(Row<Setting> row) {
    return {static_cast<float>(row->PositionX), static_cast<float>(row->PositionY)};
}

}  // namespace game
