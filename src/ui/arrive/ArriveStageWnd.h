#pragma once

#include "rules/events/ActivityAdd.h"
#include "state/OpenStageMapInfo.h"
#include "ui/arrive/ArriveStages.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/shared/stages/StageChallengeObj.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

class ArriveScenery;
class EventBuffSet;
class ResShowObj;
class RunningLine;

/// A stage of an event, and how often it can still be played today.
class ArriveStageList final : public StageChallengeObj {
    COMPONENT(ArriveStageList)

public:
    void SetData(Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd);
    /// The plays left today, like "2/3": of the stage, else of its area. Empty without a limit.
    static Text PlaysText(Row<StageSetting> stageXml);

private:
    Handle<SceneObject> _dailyTimesObj;
    Handle<Label> _dailyTimes;
};

/// The stages of a story event, in two halves with up to three difficulties each.
class ArriveStageWnd final : public ScreenWindow {
    COMPONENT(ArriveStageWnd)

public:
    using BeforeAfterTabType = ArriveBeforeAfterType;
    enum class TabType : uint8_t { Normal, Hard, VeryHard };

    static const WindowSetup Setup;
    /// Opens at the half and the difficulty of the stage that was fought, if any.
    static void Create(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info = {});
    /// For `ReturnTo`.
    static void OpenAfterBattle(const BattleOutcome& outcome, Row<ArriveSetting> arriveXml);
    static Array<Text> Assets(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info);
    void SetData(Row<ArriveSetting> arriveXml, const std::optional<OpenStageMapInfo>& info);

protected:
    void OnCreated() override;
    void OnOutdated() override;
    void Back() override;

private:
    Handle<ArriveScenery> _scenery;
    Array<Handle<TabButtonObj>> _beforeAfterTabs, _tabBtns;
    Array<Handle<SceneObject>> _tabLocks;
    Handle<SceneObject> _beforeAfterTabObj, _tabObj, _emptyNote;
    Handle<Button> _afterMaskBtn;
    Handle<ResShowObj> _resShowObj, _costShowObj;
    Handle<EventBuffSet> _eventBuffs;
    Handle<RunningLine> _periodActivityShow;
    Handle<ScrollList> _scroller;
    Handle<ArriveStageList> _cellTemplate;

    Row<ArriveSetting> _arriveXml;
    ActivityAddStageAdd _stageAdd;
    ArriveStagePlace _place;
    Array<ArriveStages> _stages;  // of the shown half, by difficulty
    TabSet<BeforeAfterTabType> _halves;
    TabSet<TabType> _difficulties;
    ListView<Row<StageSetting>, ArriveStageList> _list;

    void ClickBeforeAfterTab(BeforeAfterTabType half);
    void ClickTab(TabType tab);
    void TellWhyLocked(const StageSetting& first) const;
    Text NameWithDifficulty(Row<StageSetting> stage) const;

    void UpdatePage();
    void UpdateTabs(bool hasShown);
    void ShowStages(const ArriveStages& stages);
    /// Shows the bonuses of the listed area.
    void ShowBonuses();
    void SetEventBuff();

    void ClickStageList(Row<StageSetting> stage);
    void SendCreateBattle(Row<StageSetting> stage, uint32_t teamId);
    /// The items of which this player's heroes bring more.
    Array<uint32_t> BonusItems() const;
};

}  // namespace game
