#pragma once

// Written in ui/stages/ChallengeAreasWnd.cpp.

#include "rules/events/ActivityAdd.h"
#include "state/OpenStageMapInfo.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/stages/StageChallengeObj.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class RunningLine;
enum class ParameterDefine : uint32_t;
struct StageAreaSetting;
struct StageSetting;

/// The tab of an area, which the window sets or a parameter names.
class ChallengeAreaTab final : public Component {
    COMPONENT(ChallengeAreaTab)

public:
    /// Null when the tables lack it.
    Row<StageAreaSetting> StageAreaXml;
    /// True while the area is closed.
    bool IsLock = true;

    void SetArea(Row<StageAreaSetting> area, const Asset<Sprite>& picture);
    void Init(Action<> click);
    /// Shows whether the area is open today. If it is, its bonuses take turns with `moreLines`.
    void SetDay(const ActivityAddStageAdd& stageAdd, const Array<Text>& moreLines);
    bool IsHide() const;
    void SetSelect(bool select);

    /// Names the first two weekdays on which the area opens.
    static Text OpenDaysNote(const StageAreaSetting& area);

private:
    ParameterDefine _area {};
    Vector2 _selectedPos {20, 0};
    Handle<Button> _btn;
    Handle<Image> _picture;
    Handle<SceneObject> _lock, _select;
    Handle<Label> _name, _note;
    Handle<RunningLine> _periodActivityShow;
};

/// The base of the screens with areas as tabs and the stages of the selected one as a list. The tabs are part of the layout, or the window
/// adds them to `_areaTabs` before it calls `Fill`. Without a `_showLockBtn` in the layout, closed areas are always listed.
class ChallengeAreasWnd : public ScreenWindow {
    COMPONENT(ChallengeAreasWnd)

protected:
    Array<Handle<ChallengeAreaTab>> _areaTabs;
    /// Null when all are closed.
    Row<StageAreaSetting> nowSelectStageAreaXml;

    /// Selects the area of the stage that was fought if that is open, else the first open one.
    void Fill(const std::optional<OpenStageMapInfo>& info, Ref<ReturnTarget> afterBattle, const Array<Text>& moreTabLines = Empty);
    /// Shows what stands above the stages of the selected area.
    virtual void SetAreaInfo();
    void CreateStage();

    Routine OnStart() override;
    void OnOutdated() override;
    void Back() override;

private:
    Handle<Label> _areaTitle;
    OptionalHandle<Button> _showLockBtn;
    OptionalHandle<SceneObject> _showLockMark;
    Handle<SceneObject> _emptyNote;
    Handle<ScrollList> _scroller;
    Handle<StageChallengeObj> _cellTemplate;
    ListView<Row<StageSetting>, StageChallengeObj> _list;
    ActivityAddStageAdd _stageAdd;
    Ref<ReturnTarget> _afterBattle;
    Array<Text> _moreTabLines;
    uint32_t _firstPassStageId = 0;
    bool _showLock = false;

    void SetTabs();
    void SetShowArea();
    Row<StageAreaSetting> FirstOpenArea(uint32_t preferredAreaId) const;
    void SetSelectArea(Row<StageAreaSetting> area);
    void PlayUnlockAfter(uint32_t stageId);
    void ObjClickBack(Row<StageSetting> stage);
    void SendCreateBattle(Row<StageSetting> stage, uint32_t team);
};

}  // namespace game
