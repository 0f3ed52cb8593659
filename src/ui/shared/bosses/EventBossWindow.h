#pragma once

// Written in ui/raids/EventBossWindow.cpp.

#include "rules/arrive/ArriveKinds.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class BossView;
class EventBuffSet;
class ItemCost;
class RecommendHeroSet;
class ResShowObj;
struct ArriveSetting;

/// A boss of an event at one difficulty, made from a row of any table of bosses.
struct EventBoss {
    uint32_t Id = 0;
    Text Name, Background;
    int32_t Difficulty = 0;
    ArriveBeforeAfterType Half {};
    uint32_t StageId = 0;
    Array<uint32_t> RecommendHeros;
    uint32_t CostItemId = 0, CostAmount = 0;
    /// Tells what the player has to do first; empty when the boss can be fought.
    Text Lock;

    template <class Boss>
    static EventBoss Of(const Boss& row, uint32_t costItemId, uint32_t costAmount, Text lock) {
        return {.Id = row.Id,
                .Name = row.Name,
                .Background = row.Background,
                .Difficulty = static_cast<int32_t>(row.Difficulty),
                .Half = row.BeforeAfterType,
                .StageId = row.StageId,
                .RecommendHeros = row.RecommendHeros,
                .CostItemId = costItemId,
                .CostAmount = costAmount,
                .Lock = std::move(lock)};
    }
};

/// An entry in the list of an event's bosses. A piece of the kit.
class BossDifficultObj final : public ListCell {
    COMPONENT(BossDifficultObj)

public:
    void SetData(const EventBoss& boss, bool isSelected);
    void OnClick(Action<> click);

private:
    Handle<SceneObject> _lockArea, _selectMark;
    Array<Handle<SceneObject>> _difficultObjs;
    Handle<Button> _btn;
    Handle<Label> _name, _lockText;
    Handle<ItemCost> _cost;
    /// The button of the selected boss stands out of the row.
    Vector3 _selectBtnPos, _unselectBtnPos;
};

/// The base of the screens that show one boss of an event: its figure with an entrance, the other bosses, what a fight costs, the event's
/// exchange, and whom to take along. `EventBossScreen` is the frame of their layouts.
///
///     void ArriveBossWnd::SetData(Row<ArriveSetting> arriveXml, Row<ArriveBossSetting> bossXml) {
///         ...
///         ShowBoss(arriveXml, bosses, bossXml->Id);
///     }
class EventBossWindow : public ScreenWindow {
    COMPONENT(EventBossWindow)

protected:
    void OnCreated() override;

    /// The background pictures of these rows, for the window's `Assets`.
    static Array<Text> BackgroundsOf(const auto& rows) {
        Array<Text> paths;
        for (const auto& row : rows) AddPicture(paths, row->Background);
        return paths;
    }
    /// Lists the bosses and shows the one with this id. Call it again after each change.
    void ShowBoss(Row<ArriveSetting> arriveXml, const Array<EventBoss>& bosses, uint32_t bossId);
    const Handle<BossView>& Boss() const { return _boss; }

    /// Runs when the player presses a boss in the list that is not locked.
    virtual void ChooseBoss(uint32_t bossId) = 0;
    virtual void ClickFight() = 0;
    virtual void ClickEnemies(const Handle<SceneObject>& background) = 0;
    /// Leads back to this boss from the shop.
    virtual Ref<ReturnTarget> WayBack() const = 0;

private:
    Handle<SceneObject> _bgObj;
    Handle<Image> _bgPic;
    Handle<BossView> _boss;
    Handle<ScrollList> _difficultScroller;
    Handle<BossDifficultObj> _difficultTemplate;
    Handle<ResShowObj> _exchangeItem, _costItem;
    Handle<ItemCost> _fightCost;
    Handle<RecommendHeroSet> _recommendHeros;
    Handle<EventBuffSet> _eventBuffs;
    Handle<Button> _enemyInfoBtn, _fightBtn;

    uint32_t _bossId = 0;
    ListView<EventBoss, BossDifficultObj> _difficulties;
    RoutineHandle _entrance;

    static void AddPicture(Array<Text>& paths, const Text& name);
    void ShowExchange(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half);
};

}  // namespace game
