#pragma once

#include "protocol/ActivityRewards.h"
#include "ui/events/EventWindow.h"
#include "ui/events/games/EventPieces.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class PokeAwardBoxObj final : public Component {
    COMPONENT(PokeAwardBoxObj)

public:
    /// The layout's pictures stay unless both are given.
    void InitObj(Action<> poke, const Asset<Sprite>& open, const Asset<Sprite>& closed);
    bool IsOpen() const { return _isOpen; }
    void SetOpen(bool open);
    void PlayOpenAni() { _openAin->Show(); }

protected:
    void OnCreated() override;

private:
    Handle<Button> _btn;
    Handle<Image> _openPic, _closePic;
    Handle<SceneObject> _openAin;
    Action<> _poke;
    bool _isOpen = false;
};

/// The event of poking boxes open, a group of them at a time.
class PokeAwardWnd final : public EventWindow {
    COMPONENT(PokeAwardWnd)

public:
    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void OnOutdated() override { SetShowData(); }

private:
    float _boxOpenAniTime = 0.5f;
    Handle<PokeAwardBoxObj> _boxTemplate;
    Handle<SuperIconWithTag> _spIconParent;
    Handle<SceneObject> _box16, _box25, _spObj, _spIconTrans, _mutiPokeBtnMask;
    Handle<Button> _detailedBtn, _nextBtn, _mutiPokeBtn;
    Handle<Label> _tipText, _boxNum, _boxNum2, _remainNumText;
    RecycleList<SuperIconWithTag> _spIcons;
    RecycleList<PokeAwardBoxObj> _showPokeDatas;
    bool _showsUntakenSpecial = false;

    /// With `checkShowCanNext` the player is told when the last special prize has just been won.
    void SetShowData(bool checkShowCanNext = false);
    void ShowSpecials(uint32_t group, bool checkShowCanNext);
    void CheckPokeIcons(const Ref<ActivityRewardData>& data, uint32_t count);
    void PokeObjCallBack(int32_t dataIndex);
    void Poke(int32_t pos);
    void ActivityRewardIntegralGetRecv(Ref<M2C_ActivityRewardPokeGet> reply);
    void ShowPoked(const Ref<M2C_ActivityRewardPokeGet>& reply);
    void RecvGetUpdate(ActivityRewardPokeResultNext next);
    void NextBtnClick();
    void GoToNext();
    void ActivityRewardIntegralNextRecv(Ref<M2C_ActivityRewardPokeNext>);
    void DetailedBtnClick();
};

}  // namespace game
