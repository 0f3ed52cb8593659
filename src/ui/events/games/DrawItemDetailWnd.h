#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class SuperIcon;
struct ActivityRewardGroupSetting;
struct ActivityRewardListSetting;

/// A reward of an event's box, and how many of it are still there.
struct BoxReward {
    Row<ActivityRewardListSetting> Xml;
    uint32_t Left = 0, Copies = 0;

    /// The rewards of one box, sorted by id, with used-up ones at the end.
    static Array<BoxReward> AllOf(const ActivityRewardGroupSetting& event, uint32_t groupId);
};

/// How far the player is through the boxes of an event.
struct BoxProgress {
    uint32_t Box = 1, LastBox = 1;
    uint64_t Left = 0, Size = 0;  // of the current box

    static BoxProgress Of(const ActivityRewardGroupSetting& event);
};

class DrawItemDetailBoxObj final : public Component {
    COMPONENT(DrawItemDetailBoxObj)

public:
    void SetData(const BoxReward& reward);

private:
    Handle<SuperIcon> _superIcon;
    Handle<Label> _numText;
    Handle<SceneObject> _spTag, _getTag;
};

/// Lists what a box of a reward event holds. The totals are those of the player's current box.
class DrawItemDetailWnd final : public Window {
    COMPONENT(DrawItemDetailWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ActivityRewardGroupSetting> rewardGroupXml, uint32_t groupId);
    void SetData(Row<ActivityRewardGroupSetting> rewardGroupXml, uint32_t groupId);

private:
    Handle<Label> _boxNum, _lastTotalNum;
    Handle<ScrollList> _scroller;
    Handle<DrawItemDetailBoxObj> _slotTemplate;
    GridView<BoxReward, DrawItemDetailBoxObj> _showDatas;
};

}  // namespace game
