#pragma once

#include "protocol/ActivityRewards.h"
#include "rules/events/EventBoards.h"
#include "ui/events/EventWindow.h"

namespace game {

/// A picture that the player can pick as the answer.
class GuessingObj final : public Component {
    COMPONENT(GuessingObj)

public:
    void InitObj(Action<> pick);
    /// Without a design it is blank.
    void UpdateData(Row<ActivityRewardDesignSetting> design, const Asset<Sprite>& picture, bool taken);

private:
    Handle<Button> _btn;
    Handle<Image> _icon;
    Handle<Label> _rewardText;
    Handle<SceneObject> _getMask;
};

/// The event of riddles: the player picks the picture that answers one.
class GuessingAwardWnd final : public EventWindow {
    COMPONENT(GuessingAwardWnd)

public:
    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void OnOutdated() override { SetShowData(); }

private:
    Array<Handle<GuessingObj>> _guessingObjs;
    Handle<Label> _tipText, _timesText, _topicText, _allBtnText;
    Handle<Button> _allBtn;
    Handle<SceneObject> _allBtnMask;
    GuessingAwardData _showGuessingAwardData;
    int32_t _pickedIndex = 0;

    Row<ActivityRewardDesignSetting> DesignAt(int32_t index) const;
    Asset<Sprite> PictureOf(Row<ActivityRewardDesignSetting> design) const;
    void SetShowData();
    void GuessingObjCallBack(int32_t dataIndex);
    void Pick(int32_t dataIndex);
    void ActivityRewardGuessingAwardGetRecv(Ref<M2C_ActivityRewardGuessingAwardGet> reply);
    void ShowAnswer(bool isRight, const Grant& granted);
    void AllBtnClick();
    void TakeAll();
    void ActivityRewardGuessingAwardAllGetRecv(Ref<M2C_ActivityRewardGuessingAwardAllGet> reply);
};

/// Asks the player to confirm the picture.
class GuessingAwardSelectAlert final : public AnswerWindow<> {
    COMPONENT(GuessingAwardSelectAlert)

public:
    static const WindowSetup Setup;
    static void Create(Row<ActivityRewardDesignSetting> design, const Asset<Sprite>& picture, Action<> callBack);
    void SetData(Row<ActivityRewardDesignSetting> design, const Asset<Sprite>& picture);

private:
    Handle<Image> _icon;
    Handle<Label> _rewardText;
    Handle<Button> _sureBtn;
};

}  // namespace game
