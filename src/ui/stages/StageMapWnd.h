#pragma once

#include "core/Busy.h"
#include "state/OpenStageMapInfo.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/stages/StageMapParts.h"
#include "ui/stages/StageMapShowData.h"
#include "ui/widgets/loading/AssetSlot.h"

namespace engine {
class PositionTween;
}
namespace protocol {
struct M2C_StageStoryRead;
}

namespace game {

class HeroSDObj;
class TabButtonObj;
class UnlockSystemWnd;

/// The map of the main stages, one chapter and one difficulty at a time. It opens at the selection that `StageManager` remembers.
class StageMapWnd final : public ScreenWindow {
    COMPONENT(StageMapWnd)

public:
    static const WindowSetup Setup;
    static void Create(const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`. Selects the stage that was fought, or the next one after its first win.
    static void OpenAfterBattle(const BattleOutcome& outcome);
    static Array<Text> Assets(const std::optional<OpenStageMapInfo>& info, const StageMapShowDataCollection& showData);
    void SetData(const std::optional<OpenStageMapInfo>& info, const StageMapShowDataCollection& showData);

    void SendCreateBattle(Row<StageSetting> stage, uint32_t teamId);
    void SkipBattleUpdate(uint32_t stageId);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    void Back() override;

private:
    struct StageMapPointData {
        Handle<StageMapPoint> Obj;
        Handle<SceneObject> Line;  // to the next stage
    };

    Handle<StageMapPoint> _pointTemplate;
    Handle<SceneObject> _stagePointSpotLine, _pointTrans, _lineTrans, _bgTrans, _sdTempTrans, _dragEvent, _aniArea;
    Handle<HeroSDObj> _heroSDObj;
    Handle<PositionTween> _movePos;      // the map, which the player drags
    Handle<PositionTween> _mapTweenPos;  // the backdrop of all chapters
    Array<Handle<TabButtonObj>> _degreeTypes;
    Array<Handle<SceneObject>> _lock;  // on those tabs
    Handle<Button> _leftBtn, _rightBtn, _stageMapChangeBtn;
    Handle<Label> _chapterName;
    Handle<UnlockSystemWnd> _unlockSystemWnd;

    StageMapShowDataCollection _showData;
    MapDragMoveLimit _dragLimit;
    Array<StageMapPointData> _points;
    Text _bgTemplateName;
    AssetSlot<Template> _bg;
    RoutineHandle _changeArea;
    bool _dragLock = false;
    Busy _busy;

    /// Takes over what to show, and remembers its stage. Without one it only returns false.
    bool TakeShowData(const StageMapShowDataCollection& showData);
    /// Calls `TakeShowData` for the remembered selection.
    bool ChooseAnew();
    /// Shows the rewards, if any, and then the offers that have opened with them.
    void ShowWinnings(const Array<Ref<ShowGetResult>>& rewards, const Array<Ref<IAPShopTimeOpenData>>& offers);
    void ShowAnew();
    void SetBg();
    /// Shows the difficulties and the arrows to other chapters.
    void SetWays();
    void ResetPoint();
    void CreateStagePoint();
    /// Null hides the hero.
    void SetSDInPoint(const Handle<StageMapPoint>& point);

    /// True if it is locked.
    bool CheckDegreeDataLock(StageDegreeType degree) const;
    void DegreeTypeCallBack(StageDegreeType degree);

    void LeftRightDo(bool toRight);
    void StageMapChangeBtnClick();
    void ChangeArea(Row<StageAreaSetting> area);
    Routine AniChangeArea();

    void Drag(const PointerEvent& event);
    void ObjActionBack(StageMapPoint& point, StageMapPoint::ActionType type, const PointerEvent& event);
    void ClickPoint(StageMapPoint& point);
    void StageStoryReadRecv(Ref<M2C_StageStoryRead> reply);
    void ShowStoryRewards(const Ref<M2C_StageStoryRead>& reply, Row<StageSetting> stage);
};

}  // namespace game
