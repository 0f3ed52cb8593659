#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"

// The points of the stage map, and its two pop-ups.

namespace game {

enum class StageDegreeType : uint8_t;
struct StageAreaSetting;
struct StageSetting;

/// One stage on the map.
class StageMapPoint final : public Component {
    COMPONENT(StageMapPoint)

public:
    enum class ActionType : int32_t { Click, BeginDrag, Drag, EndDrag };
    /// In the order of the layout's pictures.
    enum class Picture : uint8_t { StoryLocked, BattleLocked, Story, Battle, StoryRead };

    /// Null while the point is hidden.
    Row<StageSetting> StageXml;

    void InitObj(Action<StageMapPoint&, ActionType, const PointerEvent&> actionBack) { _actionBack = std::move(actionBack); }
    void SetData(Row<StageSetting> stageXml);
    /// Shows the stage as open and with all stars.
    void SetDataForEditor(Row<StageSetting> stageXml);
    /// Holds the hero who stands here.
    const Handle<SceneObject>& SDTrans() const { return _sdTrans; }

    static Picture PictureOf(Row<StageSetting> stageXml);
    /// Lays the line from one point to the next.
    static void Join(SceneObject& line, Vector2 from, Vector2 to);

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _btn, _starGrid, _limitCountObj, _bossTag, _sdTrans;
    Array<Handle<SceneObject>> _stageTypePics, _stars, _ranks;
    Array<Handle<Label>> _stageChapters;  // played, not played
    Handle<Label> _limitCountText;
    Action<StageMapPoint&, ActionType, const PointerEvent&> _actionBack;

    /// Without a stage, hides the point and returns false.
    bool SetXmlData(Row<StageSetting> stageXml);
    void SetProgress(Picture picture, bool isPlayed, uint32_t stars, uint32_t playsLeft);
};

/// A row of `StageMapChangeChapterWnd`.
class StageMapChangeChapterObj final : public ListCell {
    COMPONENT(StageMapChangeChapterObj)

public:
    void SetData(int32_t index, Row<StageAreaSetting> area, bool select);

private:
    Handle<Label> _name, _chapter;
    Handle<SceneObject> _select;
};

/// Lets the player choose one of the chapters that can be entered.
class StageMapChangeChapterWnd final : public AnswerWindow<Row<StageAreaSetting>> {
    COMPONENT(StageMapChangeChapterWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t defaultSelectAreaId, StageDegreeType degreeType, Action<Row<StageAreaSetting>> callBack);
    void SetData(uint32_t defaultSelectAreaId, StageDegreeType degreeType);

private:
    Handle<ScrollList> _scroller;
    Handle<StageMapChangeChapterObj> _cellTemplate;
    ListView<Row<StageAreaSetting>, StageMapChangeChapterObj> _allDatas;
};

/// The rule by which the harder difficulties open, and a pop-up that announces one.
class UnlockNewDifficultyLevelShow final : public Window {
    COMPONENT(UnlockNewDifficultyLevelShow)

public:
    /// False for the normal one, which is never locked.
    static bool CheckUnlockDifficulty(StageDegreeType degree, int32_t nowLv);

    static const WindowSetup Setup;
    static void Create(StageDegreeType degree, Action<> callBack = {});
    void SetData(StageDegreeType degree);

private:
    Array<Handle<SceneObject>> _degree;  // hard, very hard
};

}  // namespace game
