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

    /// Fills it from the selection that `StageManager` remembers. If there is no stage to show, everything is empty.
    void SetShowMainStage();
    /// The backdrop by day or by night, as a path below LoadData.
    Text GetBgTemplateName() const;

    /// This stage if it is open, else the one that the player has reached in the area. Without either it is the one reached in the latest
    /// chapter, at this difficulty or else the normal one. Both ids may be 0.
    static Row<StageSetting> GetShowMainStage(uint32_t areaId, uint32_t stageId, StageDegreeType degree);
    /// The stage that the player has reached in a chapter: the first that is not won, else the last. Null when it cannot be entered.
    static Row<StageSetting> GetCanGoStageForArea(Row<StageAreaSetting> area, StageDegreeType degree);
};

/// The ways from one chapter to another.
struct StageChapters {
    struct Arrows {
        bool Left = false, Right = false;
    };

    /// The chapters sorted by id, up to the first that cannot be entered.
    static Array<Row<StageAreaSetting>> Enterable(StageDegreeType degree);
    static Arrows ArrowsOf(Row<StageAreaSetting> shown, StageDegreeType degree);
    /// The chapter to which an arrow leads; null for none. To the right of the last one comes the first. To the left of the first comes the
    /// latest that can be entered.
    static Row<StageAreaSetting> Beside(Row<StageAreaSetting> shown, StageDegreeType degree, bool toRight);
};

/// How far the map can be dragged, in units of the design.
class MapDragMoveLimit {
public:
    static constexpr float x_border = 200, y_borderUp = 300, y_borderDown = 150;

    /// The position of the map at which its stages lie in the middle of the screen.
    Vector2 Center;

    /// `stages` must not be empty.
    void SetData(const Array<Row<StageSetting>>& stages);
    /// Call it when the size of the screen has changed.
    void CalMoveRange();
    /// Moves `target` into the limits.
    void CheckTarPos(Vector2& target) const;
    /// The position of the map that brings the stage as near to the middle as the limits allow.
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
