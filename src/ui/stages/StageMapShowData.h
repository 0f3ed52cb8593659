#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "rules/stages/StageRows.h"

// What the stage map works out; the window only draws it.

namespace game {

/// The selected stage, its chapter, and the chapter's open stages of the same difficulty.
struct StageMapShowDataCollection {
    Row<StageSetting> SelectStageXml;
    Row<StageAreaSetting> SelectAreaXml;
    Array<Row<StageSetting>> StageXmls = Empty;

    /// Follows the selection that `StageManager` remembers. Everything is empty if there is no stage to show.
    void SetShowMainStage();
    /// The backdrop by day or by night, as a path below LoadData.
    Text GetBgTemplateName() const;

    /// This stage if open, else the one reached in the area, else in the latest chapter, if need be at normal difficulty. Ids may be 0.
    static Row<StageSetting> GetShowMainStage(uint32_t areaId, uint32_t stageId, StageDegreeType degree);
    /// The stage reached in a chapter: the first that is not won, else the last. Null when the chapter cannot be entered.
    static Row<StageSetting> GetCanGoStageForArea(Row<StageAreaSetting> area, StageDegreeType degree);
};

/// The ways from one chapter to another.
struct StageChapters {
    struct Arrows {
        bool Left = false, Right = false;
    };

    /// Sorted by id, up to the first chapter that cannot be entered.
    static Array<Row<StageAreaSetting>> Enterable(StageDegreeType degree);
    static Arrows ArrowsOf(Row<StageAreaSetting> shown, StageDegreeType degree);
    /// The chapter to which an arrow leads, also around the ends. Null for none.
    static Row<StageAreaSetting> Beside(Row<StageAreaSetting> shown, StageDegreeType degree, bool toRight);
};

/// How far the map can be dragged, in units of the design.
class MapDragMoveLimit {
public:
    static constexpr float x_border = 200, y_borderUp = 300, y_borderDown = 150;

    /// The map's position with its stages in the middle of the screen.
    Vector2 Center;

    /// `stages` must not be empty.
    void SetData(const Array<Row<StageSetting>>& stages);
    /// Call it when the size of the screen has changed.
    void CalMoveRange();
    /// Moves `target` into the limits.
    void CheckTarPos(Vector2& target) const;
    /// The map's position with the stage as near to the middle as the limits allow.
    Vector2 GetStageDragPos(Row<StageSetting> stage) const;

private:
    Vector2 _size;
    float _x_MoveRange = 0, _y_MoveRangeUp = 0, _y_MoveRangeDown = 0;
};

/// The position of a stage on its map, or of a chapter's backdrop.
template <class Setting>
Vector2 MapPositionOf(Row<Setting> row) {
    return {static_cast<float>(row->PositionX), static_cast<float>(row->PositionY)};
}

}  // namespace game
