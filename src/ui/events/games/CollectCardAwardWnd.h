#pragma once

#include "protocol/ActivityRewards.h"
#include "rules/events/EventBoards.h"
#include "ui/events/EventWindow.h"
#include "ui/events/games/EventPieces.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class ItemObj;

/// A stage's block: its cards and its main reward.
class CollectCardObj final : public Component {
    COMPONENT(CollectCardObj)

public:
    struct IconSet {
        Handle<Button> _btn;
        Handle<Image> _icon;
        Handle<SceneObject> _mask;
        Handle<Label> _maskText;
        RECORD(IconSet)
    };

    /// `pictures` has one for each card; without any, the block hides. `callBack` gets the index of a card that the player presses.
    void InitObj(int32_t dataIndex, const Array<Asset<Sprite>>& pictures, Row<ActivityRewardListSetting> reward, Action<int32_t> callBack);
    void UpdateData(const CollectCardData& album);

private:
    Handle<Label> _title;
    Array<IconSet> _iconSets;
    Handle<SuperIcon> _superIcon;
    Handle<SceneObject> _clearTag, _waitMask, _lockMask;
    int32_t _dataIndex = 0;
};

/// The event of collecting cards, stage by stage.
class CollectCardAwardWnd final : public EventWindow {
    COMPONENT(CollectCardAwardWnd)

public:
    struct CollectBtn {
        Handle<Button> _btn;
        Handle<Label> _collectCount;
        Handle<SceneObject> _lock;
        int64_t _collectAmount = 0;

        void UpdateAmount(const ActivityRewardGroupSetting& event, int64_t amount, bool isLocked);
        RECORD(CollectBtn)
    };

    static const WindowSetup Setup;
    static const EventDoor Door;
    static void Create(uint32_t activityRewardId, Ref<CallBackWnd> backWndObj = {});

protected:
    void SetUp() override;
    void OnOutdated() override { SetShowData(); }

private:
    CollectBtn _collectBtn_One, _collectBtn_Ten, _collectBtn_Have;
    Array<Handle<CollectCardObj>> _collectCardObjs;
    Handle<SuperIconWithTag> _stageAwardTemp;
    Handle<SceneObject> _stageAwardTrans;
    RecycleList<SuperIconWithTag> _objPoolCreate;

    CollectCardData Album() const;
    void SetShowData();
    void ShowSpecials(const CollectCardData& album);
    void CollectCardObjBack(int32_t stage, int32_t card);
    void CollectBtnClick(int64_t amount);
    void ActivityRewardCollectCardGetRecv(Ref<M2C_ActivityRewardCollectCardGet> reply);
};

/// Tells about one card: how often the player has collected it, and what it gives.
class CollectCardAwardTip final : public Window {
    COMPONENT(CollectCardAwardTip)

public:
    static const WindowSetup Setup;
    static void Create(const Asset<Sprite>& iconSp, Row<ActivityRewardDesignSetting> xml, int32_t finAmount);
    void SetData(const Asset<Sprite>& iconSp, Row<ActivityRewardDesignSetting> xml, int32_t finAmount);

private:
    Handle<ItemObj> _itemObj;
    Handle<Image> _icon;
    Handle<Label> _worldsText, _amountText;
    Handle<SceneObject> _tagGet, _tagNonGet;
};

}  // namespace game
