#pragma once

#include "protocol/ActivityRewards.h"
#include "ui/events/EventWindow.h"

namespace game {

class SuperIcon;
class SuperIconWithTag;

/// A button for a number of draws from the box, with their price.
class DrawAwardBtn final : public Component {
    COMPONENT(DrawAwardBtn)

public:
    void Init(const ActivityRewardGroupSetting& event, Action<> callBack);
    void SetDrawCount(int64_t count, bool isLocked);

private:
    Asset<SpriteAtlas> _itemSmallAtlas;
    Handle<Button> _btn;
    Handle<Label> _drawCount, _needCount;
    Handle<Image> _needIcon;
    Handle<SceneObject> _lock;
    uint32_t _costEach = 0;
};

/// The event of drawing from boxes, each of which has a stock of prizes and a special one.
class DrawAwardWnd final : public EventWindow {
    COMPONENT(DrawAwardWnd)

public:
    using DrawBtn = DrawAwardBtn;
    enum class DrawBtnType : uint8_t { One, Ten, All };

    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void OnOutdated() override { SetInfo(); }

private:
    Handle<Image> _awardBg, _awardWheel;
    Handle<StatePlayer> _drum;
    Handle<SceneObject> _spIconObj;
    Handle<SuperIconWithTag> _spIcon;
    Handle<Label> _sp_numText, _boxNum, _remainNumText;
    Handle<Button> _detailedBtn, _nextBtn;
    Handle<DrawBtn> drawBtn_One, drawBtn_Ten, drawBtn_Have;
    bool _sp_getTag = false;
    // Noted at each draw, for when the results have closed.
    uint32_t _finishStory = 0;
    ActivityRewardDrawAwardResultNext _nextType {};

    /// With `checkShowCanNext` the player is told when the special prize has just been won.
    void SetInfo(bool checkShowCanNext = false);
    void ShowSpecialPrize(uint32_t box, bool checkShowCanNext);
    void DrawBtnClickBack(DrawBtnType type);
    void Draw(int64_t count);
    void ActivityRewardDrawAwardGetRecv(Ref<M2C_ActivityRewardDrawAwardGet> reply);
    void ShowPrizes(const Ref<M2C_ActivityRewardDrawAwardGet>& reply);
    void NoteDraw(Ref<M2C_ActivityRewardDrawAwardGet> reply);
    void RecvGetUpdate();
    void ShowNewStock();
    void NextBtnClick();
    void GoToNext();
    void NextRecv(Ref<M2C_ActivityRewardDrawAwardNext>);
    void DetailedBtnClick();
};

class DrawItemResultObj final : public Component {
    COMPONENT(DrawItemResultObj)

public:
    void SetData(const Ref<ActivityRewardDrawTenResult>& result);

private:
    Handle<SuperIcon> _superIcon;
    Handle<SceneObject> _spTag;
};

/// Shows what ten draws from a box gave, and offers ten more.
class DrawItemResult final : public Window {
    COMPONENT(DrawItemResult)

public:
    using Results = Array<Ref<ActivityRewardDrawTenResult>>;
    using DrewAgain = Action<Ref<M2C_ActivityRewardDrawAwardGet>>;

    static const WindowSetup Setup;
    /// With `autoNext` the box has changed, and no further draw is offered.
    static void Create(Row<ActivityRewardGroupSetting> xml, const Results& showResult, bool autoNext, Action<> endDo,
                       DrewAgain drewAgain = {});
    void SetData(Row<ActivityRewardGroupSetting> xml, const Results& showResult, bool autoNext, DrewAgain drewAgain);

protected:
    bool CanClose() override { return !_requests.IsBusy(); }

private:
    Array<Handle<DrawItemResultObj>> icons;
    Handle<DrawAwardBtn> _drawbtn;
    Row<ActivityRewardGroupSetting> _rewardGroupXml;
    DrewAgain _drewAgain;
    EventRequests _requests;

    void SetShow(const Results& results, bool autoNext);
    void DrawbtnClick();
    void DrawRecv(Ref<M2C_ActivityRewardDrawAwardGet> reply);
};

}  // namespace game
