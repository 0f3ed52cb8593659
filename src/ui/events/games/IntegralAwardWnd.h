#pragma once

#include "protocol/ActivityRewards.h"
#include "ui/events/EventWindow.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class SuperIcon;

/// A row in a list of rewards, with a button that has three states (GUI/Events/LadderStep.xml).
class LadderStep : public ListCell {
    COMPONENT(LadderStep)

public:
    static constexpr uint32_t kAllSteps = 0;  // claims every reward that is reached

    void OnClick(Action<> claim);

protected:
    void ShowState(bool isReached, bool isTaken);

private:
    Handle<Button> _getAwardBtn;
    Handle<SceneObject> _getAwardBtnLock, _isGetObj;
};

/// A reward, and the points that it needs.
class IntegralAwardObj final : public LadderStep {
    COMPONENT(IntegralAwardObj)

public:
    void SetData(Row<ActivityRewardListSetting> xml, bool isReached, bool isTaken);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _content;
};

/// The event of collecting points. A reward needs a number of the event's items, but takes none.
class IntegralAwardWnd final : public EventWindow {
    COMPONENT(IntegralAwardWnd)

public:
    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void OnOutdated() override { ShowSteps(); }

private:
    using Step = Row<ActivityRewardListSetting>;

    Handle<ScrollList> _scroller;
    Handle<IntegralAwardObj> _cellTemplate;
    Handle<Button> _allGetBtn;
    Handle<SceneObject> _allGetBtnMask;
    ListView<Step, IntegralAwardObj> _list;
    Array<Step> _showDatas;

    bool IsReached(Step step) const;
    bool IsTaken(Step step) const;
    bool CanTakeAny() const;
    void ShowSteps();
    void ObjCallBack(uint32_t settingId);
    void AllGetBtnClick();
    void ActivityRewardIntegralGetRecv(Ref<M2C_ActivityRewardIntegralGet> reply);
};

}  // namespace game
