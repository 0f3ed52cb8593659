#pragma once

#include "ui/widgets/effects/Performance.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/lists/RecycleList.h"

namespace protocol {
struct ShowGetResult;
}

namespace game {

class HeroSDObj;
class SkeletonAnimationMutiControl;
class SuperIcon;
struct TowerStageSetting;

/// The daily reward of a floor.
class TowerRewardObj final : public ListCell {
    COMPONENT(TowerRewardObj)

public:
    void SetData(Row<TowerStageSetting> floor, int32_t nowFloor);

private:
    Handle<SceneObject> _selfTag;
    Handle<Label> _floor;
    Array<Handle<SuperIcon>> _rewardItems;
};

/// The daily reward of each floor of an event's tower, with that of the player's floor on top.
class TowerRewardWnd final : public Window {
    COMPONENT(TowerRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t towerId);
    void SetData(uint32_t towerId);

private:
    Handle<TowerRewardObj> _summary, _cellTemplate;
    Handle<ScrollList> _scroller;
    ListView<Row<TowerStageSetting>, TowerRewardObj> _list;
};

/// The daily reward that has just been granted.
class TowerDailyAwardWnd final : public Window {
    COMPONENT(TowerDailyAwardWnd)

public:
    static const WindowSetup Setup;
    static void Create(int32_t floor, const Array<Ref<ShowGetResult>>& showResult);
    void SetData(int32_t floor, const Array<Ref<ShowGetResult>>& showResult);

private:
    Handle<Label> _floorText;
    Handle<Button> _sureBtn;
    Handle<SuperIcon> _iconObj;
    RecycleList<SuperIcon> _icons;
};

/// Announces that an EX floor has opened, and shows its first monster.
class UnlockExBossShow final : public Performance {
    COMPONENT(UnlockExBossShow)

public:
    static const WindowSetup Setup;
    /// `callBack` runs after the close, if the player wants to go there.
    static void Create(Asset<Sprite> floorPicSp, Row<TowerStageSetting> openTowerStageExXml, Action<> callBack);
    void SetData(Asset<Sprite> floorPicSp, Row<TowerStageSetting> floor, Action<> callBack);

protected:
    void OnReady() override;

private:
    Handle<Image> _floorPic;
    Handle<HeroSDObj> _sdTrasn;
    Handle<SkeletonAnimationMutiControl> _skeletons;
    Handle<Button> _goBtn;
    Action<> _callBack;

    void GoBtnClick();
};

}  // namespace game
