#pragma once

#include "core/Window.h"
#include "protocol/records/Rewards.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class SlotRow;

/// The rewards that one score brings in each area with raids that are always there.
struct PermanentRewardData {
    struct Area {
        Array<Ref<BaseItem>> Items;
        bool IsClear = false;  // the player has that score there
    };

    uint32_t Score = 0;
    /// By the area's number, from 1 on. Areas without a reward are missing.
    std::map<int32_t, Area> Areas;

    /// Adds the rewards of an area to `rewards`, by their scores.
    static void SetArriveScoreReward(std::map<uint32_t, PermanentRewardData>& rewards, int32_t area, uint32_t arriveId);
};

/// The rewards of one area for one score.
class AreaItemObj final : public Component {
    COMPONENT(AreaItemObj)

public:
    /// `reward` is null for an area without one.
    void SetData(const PermanentRewardData::Area* reward);

private:
    Handle<SlotRow> _objs;
    Handle<SceneObject> _clearMark;
};

/// One score, with all areas.
class PermanentRaidRewardList final : public ListCell {
    COMPONENT(PermanentRaidRewardList)

public:
    void SetData(const PermanentRewardData& reward);

private:
    Handle<Label> _score;
    Array<Handle<AreaItemObj>> _areas;  // in the order of their numbers
};

/// What the contribution to the raids that are always there brings, all areas side by side.
class PermanentRaidRewardWnd final : public Window {
    COMPONENT(PermanentRaidRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

private:
    Array<Handle<Label>> _areaNames, _areaScores;
    Handle<ScrollList> _scroller;
    Handle<PermanentRaidRewardList> _cellTemplate;
    ListView<PermanentRewardData, PermanentRaidRewardList> _showDatas;
};

}  // namespace game
