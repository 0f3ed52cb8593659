#pragma once

#include "ui/events/bingo/BingoWindow.h"

namespace game {

class PlayPrice;

/// The bingo whose numbers the player draws, each for the price of one play.
class CostBingoWnd final : public BingoWindow {
    COMPONENT(CostBingoWnd)

public:
    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(Row<ActivityRewardGroupSetting> xml, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void UpdatePage() override;
    void OnOutdated() override { ShowCard(); }
    BingoNumbers FinishNodeNos() const override { return _card.FinishNodeNos; }
    void LinkGet(uint32_t linkNo) override;
    void GiftGet(uint32_t linkNum) override;
    void AllGet(const Array<uint32_t>& linkNos, const Array<uint32_t>& linkNums) override;
    void ShowClaimed(const Winnings& won, bool isOfLines) override;

private:
    Handle<Button> _goBtn;
    Handle<StatePlayer> _goAniObj;
    Handle<SceneObject> _goEmptyObj, _drawBingoShow;
    Handle<PlayPrice> _price;
    Handle<Label> _goBtnNumVal, _timesNum;
    Text _goAnimation = "BingoCrystalAni";
    /// The seconds until a draw opens its cell, and until it ends and shows its rewards.
    float _goTellTime = 0.9f, _goAnimationDur = 1.1f;
    float _showTime = 1.5f;

    CostBingoCard _card;
    RoutineHandle _performance;
    /// For the gift for all lines, which can be claimed even while a ball is drawn.
    EventRequests _giftRequests;

    bool HasDraws() const { return _card.DrawsLeft() >= 1; }
    void ShowCard();
    void ShowMachine();
    void InitData();
    void ActivityRewardCostBingoInitRecv(Ref<M2C_ActivityRewardCostBingoInit>);
    void GoBtnClick();
    void ActivityRewardCostBingoCostRecv(Ref<M2C_ActivityRewardCostBingoCost> reply);
    Routine GoAni(uint32_t rewardListId, int32_t drawIndex);
    Routine LinkAni();
};

}  // namespace game
