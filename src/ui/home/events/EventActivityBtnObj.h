#pragma once

#include "ui/home/MainWnd.h"

namespace protocol {
struct M2C_GetQuestReward;
}

namespace game {

class EventActivityBtn;

/// The buttons of the events with levels in the home window, one that lists them all, and one that claims what `Passes::Covered` lists.
class MainWnd::EventActivityBtnObj final : public Component {
    COMPONENT(EventActivityBtnObj)

public:
    void Init(const Handle<Component>& mono, const Asset<SpriteAtlas>& monthlyActivityAtlas, Action<> updateBack,
              Action<Ref<BannerActivityListData>> actionBack, Action<Row<MonthlyActivitySetting>> actionEventBack);
    void SetData();

private:
    Handle<EventActivityBtn> _eventActivityBtnTemp;
    Handle<SceneObject> _eventActivityPassBtnsObj, _eventActivityAllGetTag, _eventActivityAllGetMask;
    Array<Handle<SceneObject>> _eventActivityTempObj;  // each makes room for one button
    Handle<Button> _eventActivityAllGetBtn, _showEventAllBtn;

    Handle<Component> _mono;
    Asset<SpriteAtlas> _monthlyActivityAtlas;
    Action<> _updateBack;
    Action<Ref<BannerActivityListData>> _actionBack;
    Action<Row<MonthlyActivitySetting>> _actionEventBack;
    RecycleList<EventActivityBtn> _objs;
    RoutineHandle _claiming;

    void ShowEventAllBtnClick();
    void EventActivityAllGetBtnClick();
    Routine ClaimAll(Array<Row<MonthlyActivitySetting>> activities);
    Routine TotalResult(Array<Row<MonthlyActivitySetting>> activities, Ref<M2C_GetQuestReward> questReply);
};

}  // namespace game
