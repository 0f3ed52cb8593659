#pragma once

#include "protocol/ActivityRewards.h"
#include "rules/events/EventBoards.h"
#include "ui/events/EventWindow.h"
#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/lists/RecycleList.h"

namespace engine {
class StatePlayer;
class Tween;
}  // namespace engine

namespace game {

class SuperIcon;

class FlopCardAwardCardObj final : public Component {
    COMPONENT(FlopCardAwardCardObj)

public:
    int32_t Pos = 0;

    void InitObj(int32_t pos, Action<FlopCardAwardCardObj&> callBack, const Asset<Sprite>& back);
    void SetIcon(const Asset<Sprite>& face);
    /// Turns the card without an animation.
    void SetData(bool open);
    bool IsOpen() const { return _isOpen; }
    bool CardAniPlaying() const { return _cardAniPlaying; }
    /// Turns the card up. Unless it is to stay `open`, `otherToClose` runs after a pause, and the card turns down again.
    void PlayFlopCardAni(bool open, Action<> otherToClose);
    void PlayFlopCardAniClose();

private:
    Handle<Button> _btn;
    Handle<Image> _cardBack, _cardIcon;
    Handle<Tween> _cardTR;
    float _cardTRToNextWait = 0.5f;
    bool _isOpen = false, _cardAniPlaying = false;

    Routine CardAniDo(bool open);
    Routine Flip(bool staysOpen, Action<> otherToClose);
    Routine TurnDown();
};

/// The event of turning cards over, within a limit of flips for each board.
class FlopCardAwardWnd final : public EventWindow {
    COMPONENT(FlopCardAwardWnd)

public:
    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void OnOutdated() override { ShowBoard(); }
    void ShowHelp(WndGroupValueType help) override;

private:
    Handle<FlopCardAwardCardObj> _cardTemplate;
    Handle<StatePlayer> _ani;
    Handle<SceneObject> _aniWnd, _boxArea, _boxTipMask, _boxAniMask, _startBtnMask, _exchangeBtnMask;
    Handle<Button> _detailedBtn, _startBtn, _exchangeBtn;
    Handle<Label> _boxTipMaskText, _startBtnText, _tipText, _remainNumText;
    RecycleList<FlopCardAwardCardObj> _showFlopCardAwardCardObjs;
    FlopCardData _showFlopCardData;
    Handle<FlopCardAwardCardObj> _aniObj;

    void UpdateData();
    void ShowBoardWithPlainFace();
    void ShowBoard();
    void SetShowData();
    /// Asks for the first board if the player can pay for it.
    void CheckEmptyDataToSend();
    void StartBtnClick();
    void ActivityRewardFlopCardStartRecv(Ref<M2C_ActivityRewardFlopCardStart>);
    void FlopCardAwardCardObjCallBack(FlopCardAwardCardObj& card);
    void ActivityRewardFlopCardGetRecv(Ref<M2C_ActivityRewardFlopCardGet> reply);
    void UpdateOtherCards();
    void ShowFlipped(bool hasPaid);
    void ExchangeBtnClick();
    void Exchange(int32_t amount);
    void ExchangeRecv(Ref<M2C_ActivityRewardFlopCardExchange> reply);
};

class FlopCardAwardInfoObj final : public Component {
    COMPONENT(FlopCardAwardInfoObj)

public:
    void SetData(Row<ActivityRewardListSetting> prize);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _name;
};

/// Lists the prizes of the cards.
class FlopCardAwardInfoWnd final : public Window {
    COMPONENT(FlopCardAwardInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ActivityRewardGroupSetting> xml);
    void SetData(Row<ActivityRewardGroupSetting> xml);

private:
    Handle<Label> _awardTitleObj;
    Handle<FlopCardAwardInfoObj> _entryTemplate;
    Handle<SceneObject> _content;
};

/// Asks how many times to exchange the event's items.
class FlopCardAwardExchangeWnd final : public AmountQuestion {
    COMPONENT(FlopCardAwardExchangeWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t costItemId, int32_t exchangeCostAmount, bool useMax, Action<int32_t> callBack);
    void SetData(uint32_t costItemId, int32_t exchangeCostAmount, bool useMax);

private:
    Handle<Label> _content;
};

}  // namespace game
