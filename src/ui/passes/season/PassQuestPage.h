#pragma once

#include "core/Busy.h"
#include "state/quests/QuestCal.h"
#include "ui/passes/season/PassRows.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_GetMonthlyActivityQuestAllFin;
}

namespace game {

/// What differs between the quest pages of the two passes.
struct PassQuestStyle {
    /// True: selects the latest week by the device's clock. False: the first.
    bool StartsAtLatestWeek = false;
    bool HidesEmptyPeriods = false;
    bool ClaimedLast = false;
    /// False: the list returns to the top after a claim, and when the page or another week is opened.
    bool KeepsPlace = true;
    bool TipsWhenClosed = false;
    /// False: only "claim all" also claims the bonus for all quests.
    bool AlwaysAsksForBonus = false;
    bool ShowsDraws = false;
};

/// The quests of a pass: daily, weekly, and for the whole season. Each period may have a bonus for all of its quests.
class PassQuestPage final : public TabPage {
    COMPONENT(PassQuestPage)

public:
    enum class QuestTabType : int32_t { Daily, Weekly, Period };
    using ActionType = MonthlyActivityQuestObj::ActionType;

    struct Setup {
        std::shared_ptr<const MonthlyActivityContent> MonthlyActivity;
        PassQuestStyle Style;
        /// The item that stands for the pass's experience.
        uint32_t ExpItemId = 0;
        /// Hosts the claims, which go on while the page is hidden.
        Handle<Component> Mono;
        /// Runs after a claim.
        Action<> OnRefresh;
        /// Runs when the list, and maybe `CanGetAll`, has changed.
        Action<> UpdateWndBtn;
    };

    /// Call it once.
    void SetPass(Setup setup);
    void UpdatePage() override;
    bool HaveTip() const override;
    bool CanGetAll() const override;
    void AllGetBtnClick() override;

protected:
    void Init() override;
    void OnLeft() override { StartOver(); }

private:
    using Groups = Array<Row<MonthlyActivityQuestSetting>>;

    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<SceneObject> _tabObjArea, _tabWeekObj, _noQuestObj;
    Handle<MonthlyActivityQuestWeekTabBtn> _tabWeekBtnTemp;
    Handle<ScrollList> _scroller;
    Handle<MonthlyActivityQuestObj> _cellTemplate;

    Setup _setup;
    TabSet<QuestTabType> _tabs;
    Array<Handle<MonthlyActivityQuestWeekTabBtn>> _tabWeekBtns;
    uint32_t _selectPeriodTarget = 1;                                 // the selected week
    ListView<Row<QuestSetting>, MonthlyActivityQuestObj> _showDatas;  // null is the bonus
    QuestClaim _claim;
    Busy _busy;

    void StartOver() {
        if (!_setup.Style.KeepsPlace) _showDatas.StartOver();
    }
    void MakeWeeks();
    void UpdateWeeks();
    void UpdateTips();
    bool HaveTip(std::initializer_list<QuestPeriodType> periods) const;
    Groups MonthlyActivityQuestXmls() const;
    Array<QuestCal::Listed> Listed() const;

    void ObjCallBack(ActionType type, Row<QuestSetting> quest);
    void SendGetAward(const Array<uint32_t>& questIds, bool isAll);
    Routine GetQuestReward(Array<uint32_t> questIds, bool isAll, Busy::Hold hold);
    void ShowRecvResult(const Ref<M2C_GetQuestReward>& reply, const Ref<M2C_GetMonthlyActivityQuestAllFin>& bonus);
    void QuestAllFinGetAward(const MonthlyActivityQuestSetting& group);
    void GetMonthlyActivityQuestAllFinRecv(Ref<M2C_GetMonthlyActivityQuestAllFin> reply);
};

}  // namespace game
