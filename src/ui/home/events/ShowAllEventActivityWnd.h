#pragma once

#include "core/Window.h"

namespace game {

class EventActivityBtn;
struct MonthlyActivitySetting;

/// Lists the pass and all events with levels at once.
class ShowAllEventActivityWnd final : public Window {
    COMPONENT(ShowAllEventActivityWnd)

public:
    using EventBtn = EventActivityBtn;
    using EventBack = Action<Row<MonthlyActivitySetting>>;

    static const WindowSetup Setup;
    /// `callBack` claims all rewards, `callEventBack` opens the pass or an event. The window closes before either runs.
    static void Create(const Array<Row<MonthlyActivitySetting>>& showXmls, Action<> callBack, EventBack callEventBack);
    void SetData(Array<Row<MonthlyActivitySetting>> showXmls, const Action<>& callBack, const EventBack& callEventBack);

private:
    Asset<SpriteAtlas> _monthlyActivityAtlas;
    int32_t _rowCount = 4;                   // buttons in a line
    Array<Handle<SceneObject>> _tempHights;  // each makes room for one more line
    Handle<Button> _sureBtn, _battlePassBtn;
    Handle<SceneObject> _battlePassTip, _sureBtnMask;
    Handle<EventActivityBtn> _eventActivityBtnTemp;
    EventBack _callEventBack;

    EventActivityBtn& AddButton();
    void ClickEventList(Row<MonthlyActivitySetting> xml);
};

}  // namespace game
