#pragma once

#include "protocol/ActivityRewards.h"
#include "rules/events/MonopolyBoard.h"
#include "ui/events/EventWindow.h"
#include "ui/events/monopoly/MonopolyPieces.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct M2C_SetMainHero;
}

namespace game {

class BattleUnit;
class PlayPrice;
struct ItemSetting;

/// The board game: the player's main hero walks around a ring of squares, as far as the server has rolled.
class MonopolyWnd final : public EventWindow {
    COMPONENT(MonopolyWnd)

public:
    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(Row<ActivityRewardGroupSetting> xml, Ref<CallBackWnd> backWndObj = {});
    static Array<Text> Assets(const Visit& visit);
    void GoRankingWnd();

protected:
    void SetUp() override;
    void OnOutdated() override { UpdatePage(); }

private:
    Handle<SceneObject> _mapArea, _board, _heroAnchor, _goNumArea, _cycleHint;
    Handle<HeroSDObj> _mainHeroSD;
    Handle<MonopolyNodeObj> _nodeTemplate;
    Handle<MonopolyTouchObj> _touchTemplate;
    Handle<MonopolyBonusObj> _bonusTemplate;
    Handle<ItemObj> _useItemTemplate;
    Handle<SceneObject> _bonusArea, _bonusList, _useItemArea, _useItemList;
    Array<Handle<SceneObject>> _goFaces;  // of the die, 1 to 6
    Handle<Label> _goNum, _cycleHintText;
    Handle<PlayPrice> _price;
    Handle<Button> _goBtn, _mainHeroBtn, _rewardBtn, _questBtn, _skipBtn, _endBtn;
    Handle<SceneObject> _skipFlag, _questHint;
    Handle<Image> _mainHeroIcon;
    Asset<SpriteAtlas> _heroIconAtlas;
    Text _sdNodeAni = "vic";
    float _goPerformDur = 1, _nodeMoveDur = 0.6f, _nodeAniDur = 0.6f, _cycleHintDur = 5, _touchAniDur = 0.6f, _touchIdleDelay = 0.2f;

    RecycleList<MonopolyNodeObj> _nodeObjs;
    RecycleList<MonopolyTouchObj> _touchObjs;
    RecycleList<MonopolyBonusObj> _bonusObjs;
    RecycleList<ItemObj> _useItemObjs;
    MonopolyPlace _place;
    uint32_t _toldCycle = 0;  // the laps that the animations have already shown
    bool _useSkip = false;    // several rolls at once, played faster
    RoutineHandle _playing, _hint;

    void MakeBoard();
    void UpdatePage();
    void ShowHoldings();
    void SetBonus();
    void SetUseItem();
    void UpdateQuests();
    void PlaceHero();
    /// Puts lower pieces in front of higher ones, and the hero in front of the square at `heroY`.
    void Arrange(float heroY);
    Handle<MonopolyNodeObj> NodeAt(int32_t nodeNo) const;
    /// Lets all squares come to rest after the hero has moved without a walk, or when the walk is cut short.
    void RestSquares();

    void RewardBtnClick();
    void QuestBtnClick();
    void SkipBtnClick();
    void MainHeroBtnClick();
    void SelectHeroBack(Ref<BattleUnit> hero);
    void SetMainHeroRecv(Ref<M2C_SetMainHero>) { UpdatePage(); }

    // MonopolyWndMoves.cpp

    bool CanGo() const { return !_requests.IsBusy() && _place.MaxNode > 0; }
    void GoBtnClick();
    void UseItemObjCallBack(Row<ItemSetting> item);
    void SureUseItemCallback(Row<ItemSetting> item);
    void Go(uint32_t skipTimes, uint32_t useItemId);
    void RecvActivityRewardMonopolyGo(Ref<M2C_ActivityRewardMonopolyGo> reply);
    uint32_t LapDialog(const M2C_ActivityRewardMonopolyGo& reply) const;
    Routine GoAni(Ref<M2C_ActivityRewardMonopolyGo> reply);
    Routine GoAniNodeMove(Array<int32_t> paths);
    Routine ShowRoll(int32_t number);
    Routine Walk(int32_t steps);
    Routine StepTo(Handle<MonopolyNodeObj> node);
    Routine PlayNode(Handle<MonopolyNodeObj> node, uint32_t cycle);
    Routine ShowCycleHint(uint32_t cycle);

    void ClickTouch(MonopolyTouchObj& figure);
    void RecvActivityRewardMonopolyTouch(Ref<M2C_ActivityRewardMonopolyTouch> reply);
    Routine TouchPlay(uint32_t serialNo);
};

}  // namespace game
