#pragma once

#include "rules/events/ActivityRewardRows.h"
#include "ui/widgets/costs/AmountQuestion.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class ItemObj;
struct ItemSetting;

/// Asks how many rolls to make at once.
class MonopolySkipWnd final : public AmountQuestion {
    COMPONENT(MonopolySkipWnd)

public:
    static const WindowSetup Setup;
    /// `costItemAmount` is the price of one roll. With `useMax` it begins with as many as the player can pay for.
    static void Create(Row<ItemSetting> costItemXml, uint32_t costItemAmount, bool useMax, Action<int32_t> callBack);
};

/// The rewards of one lap.
class MonopolyRewardList final : public ListCell {
    COMPONENT(MonopolyRewardList)

public:
    Row<ActivityRewardMonopolyCycleSetting> CycleXml;

    void Initialize();
    void SetData(Row<ActivityRewardMonopolyCycleSetting> cycleXml, bool isGet);

private:
    Handle<Label> _pointText;
    Array<Handle<ItemObj>> _itemObjs;
    Handle<SceneObject> _getPic;

    void SetReward(const Array<Ref<BaseItem>>& rewardItems);
};

/// Lists the rewards of the laps. The server grants them with the move that completes a lap.
class MonopolyRewardWnd final : public Window {
    COMPONENT(MonopolyRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ActivityRewardGroupSetting> xml);
    void SetData(Row<ActivityRewardGroupSetting> xml);

private:
    using Lap = Row<ActivityRewardMonopolyCycleSetting>;

    Handle<Label> _cycleNum;
    Handle<ScrollList> _scroller;
    Handle<MonopolyRewardList> _cellTemplate;
    ListView<Lap, MonopolyRewardList> _laps;
};

}  // namespace game
