/*
 * Declares a screen window that lists quest rows as QuestObj cells in a scroll list, under tabs of
 * QuestCal's show types. Create opens it, on the Daily tab unless the caller names another, and
 * SetData takes the same tab type. The list can be filled in two ways, one that starts from the
 * top and one that keeps the scroll position, so a refresh need not lose the player's place.
 */
#pragma once

#include "state/quests/QuestCal.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/shared/quests/QuestObj.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

// The window holds these classes only through Handles, so their full headers are needed just where
// their members are used.
class DailyCountShow;
class HeroPicObj;
class RunningLine;

/// The player's quests and achievements.
class QuestWnd final : public ScreenWindow {
    COMPONENT(QuestWnd)

public:
    using Tab = QuestCal::QuestShowTabType;
    static constexpr Tab defaultOpenType = Tab::Daily;

    static const WindowSetup Setup;
    static void Create() { Create(defaultOpenType); }
    static void Create(Tab defaultTab);
    static Array<Text> Assets(Tab);
    void SetData(Tab defaultTab);

protected:
    void OnOutdated() override;

private:
    uint32_t _heroBookId = 0;
    Handle<Image> _bg;
    Handle<HeroPicObj> _heroPicObj;
    Handle<RunningLine> _periodActivityShow;
    Handle<DailyCountShow> _dailyCountShow;
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<ScrollList> _scroller;
    Handle<QuestObj> _cellTemplate;
    Handle<SceneObject> _noDataTip, _getAllLock;
    Handle<Button> _getAllBtn;
    TabSet<Tab> _tabs;
    ListView<Row<QuestSetting>, QuestObj> _showDatas;
    QuestClaim _claim;
    TodaysLogin _todaysLogin;

    void InitList();
    void InitTabs(Tab defaultTab);
    void UpdateGrowthFundTab();
    /// Lists the quests from the top.
    void SetShowData();
    /// Updates the list and keeps the scroll position.
    void UpdateShowData();
    void ShowDailyCount();
    void ShowBonus();
    void SetTips();
    Array<uint32_t> GetAwardIds() const;
    void ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest);
    void CheckGrowthFundEnd();
};

}  // namespace game
