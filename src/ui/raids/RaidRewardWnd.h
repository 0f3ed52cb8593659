/*
 * Declares two windows that each fill a scroll list from a single settings row: one for what a
 * boss gives, the other for a score and what the scores bring. Both draw their rows with the same
 * cell type, RewardBand, under two alias names.
 */
#pragma once

#include "core/Window.h"
#include "ui/shared/ranking/RewardBand.h"
#include "ui/widgets/lists/ListView.h"

namespace protocol {
struct BaseItem;
}

namespace game {

struct ArriveScoreRewardSetting;
struct ArriveSetting;
struct RaidBossSetting;

using RaidRewardList = RewardBand;
using RaidScoreList = RewardBand;

/// What a raid's boss leaves to whom.
class RaidRewardWnd final : public Window {
    COMPONENT(RaidRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<RaidBossSetting> bossXml);
    void SetData(Row<RaidBossSetting> bossXml);

private:
    using Reward = std::pair<Text, Array<Ref<protocol::BaseItem>>>;

    Handle<ScrollList> _scroller;
    Handle<RaidRewardList> _cellTemplate;
    // One row for each Reward, a text with the array of items that belongs to it.
    ListView<Reward, RaidRewardList> _showDatas;
};

/// The player's contribution to an event's raids, and what each score brings.
class RaidScoreWnd final : public Window {
    COMPONENT(RaidScoreWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ArriveSetting> arriveXml);
    void SetData(Row<ArriveSetting> arriveXml);

private:
    Handle<Label> _score;
    Handle<ScrollList> _scroller;
    Handle<RaidScoreList> _cellTemplate;
    // The entries are settings rows themselves, not pairs of text and items as in the window
    // above.
    ListView<Row<ArriveScoreRewardSetting>, RaidScoreList> _datas;
};

}  // namespace game
