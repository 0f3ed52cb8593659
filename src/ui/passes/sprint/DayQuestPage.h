#pragma once

#include "state/quests/QuestCal.h"
#include "ui/passes/season/PassRows.h"
#include "ui/passes/sprint/SprintWindow.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class ItemObj;
enum class ParameterDefine : uint32_t;
struct SprintAward;

/// The award for a number of claimed quests.
class CountAwardObj final : public Component {
    COMPONENT(CountAwardObj)

public:
    void SetData(const SprintAward& award, bool isReached);

protected:
    void OnCreated() override;

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _countText;
    Handle<SceneObject> _clearTag;
};

using DayTabBtn = MonthlyActivityQuestWeekTabBtn;
using NoviceSprintQuestObj = HeroQuestObj;
using VeteranReturnsQuestObj = HeroQuestObj;

/// The quests for a player's first seven days in an event. Each day opens new ones, and claimed quests add up to awards.
class DayQuestPage : public SprintPage {
    COMPONENT(DayQuestPage)

public:
    /// Call it once.
    void InitPage(Action<Row<QuestSetting>> questGoWnd);
    void UpdatePage() override;
    bool HaveTip() const override { return !GetAwardIds().IsEmpty(); }
    bool CanGetAll() const override { return HaveTip(); }
    void AllGetBtnClick() override { _claim.Send(GetAwardIds()); }

protected:
    /// What differs between the two events.
    struct Event {
        Array<QuestCal::Listed> (QuestCal::*QuestsOf)(int32_t day, DateTime utcNow, QuestCal::Memo& memo) const;
        ParameterDefine FirstAward;
        uint32_t FirstDayText = 0;
    };

    virtual const Event& ThisEvent() const = 0;
    /// The player's day in the event, from 1.
    virtual int32_t Today() const = 0;
    /// How many awards for claimed quests the player has received.
    virtual int32_t GetIndex() const = 0;
    void Init() override;
    void OnLeft() override { _showDatas.StartOver(); }

private:
    Asset<SpriteAtlas> _dayAtlas;
    Array<Handle<CountAwardObj>> _countAwardObjs;
    Array<Handle<DayTabBtn>> _dayTabBtns;
    Handle<Image> _countBar, _dayCompleteIm;
    Handle<ScrollList> _scroller;
    Handle<NoviceSprintQuestObj> _cellTemplate;
    Handle<SceneObject> _dayCompleteObj;
    Handle<Label> _dayCompleteText;

    uint32_t _selectDay = 1;
    GridView<Row<QuestSetting>, NoviceSprintQuestObj> _showDatas;
    Action<Row<QuestSetting>> _questGoWnd;
    QuestClaim _claim;

    Array<QuestCal::Listed> QuestsOf(uint32_t day, QuestCal::Memo& memo) const;
    /// The quests that can be claimed, of all days up to today.
    Array<uint32_t> GetAwardIds() const;
    void DayTabBtnClick(uint32_t day);
    void SetShowData();
    void SetDays();
    void SetCountBar();
    void ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> xml);
};

class NoviceSprintQuestPage final : public DayQuestPage {
    COMPONENT(NoviceSprintQuestPage)

public:
    Text TimeLine() const override;

protected:
    const Event& ThisEvent() const override;
    int32_t Today() const override;
    int32_t GetIndex() const override;
};

class VeteranReturnsQuestPage final : public DayQuestPage {
    COMPONENT(VeteranReturnsQuestPage)

public:
    Text TimeLine() const override;

protected:
    const Event& ThisEvent() const override;
    int32_t Today() const override;
    int32_t GetIndex() const override;
};

}  // namespace game
