#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "protocol/Votes.h"
#include "rules/events/VoteRows.h"
#include "ui/shared/ranking/PlayerRow.h"
#include "ui/shared/ranking/RewardBand.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class VoteTargetPic;

/// Lists the players who voted most for a target. It is loaded in pages.
class VoteHeroPlayerRankingWnd final : public Window {
    COMPONENT(VoteHeroPlayerRankingWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t voteTargetId);
    void SetData(const Ref<M2C_VoteLoadPlayerRanking>& reply);

private:
    Handle<VoteTargetPic> _pic;
    Handle<Label> _mainTitle;
    Handle<Button> _awardBtn;
    Handle<PlayerRow> _selfRow, _cellTemplate;
    Handle<ScrollList> _scroller;
    Handle<SceneObject> _noDataTip;
    ListView<Ref<VoteRankingPlayerData>, PlayerRow> _showDatas;
    uint32_t _voteTargetId = 0;
    bool _loadEnd = false;
    Busy _busy;

    void ShowRow(const Ref<VoteRankingPlayerData>& data, PlayerRow& row);
    void AddPage(const M2C_VoteLoadPlayerRanking& page);
    void VoteLoadPlayerRankingRecv(Ref<M2C_VoteLoadPlayerRanking> reply);
};

/// Lists the rewards for the players who voted most for a target.
class VoteRewardWnd final : public Window {
    COMPONENT(VoteRewardWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t voteTargetId);
    void SetData(uint32_t voteTargetId);
    /// The target's own rewards, or those of its set if it has none.
    static Array<Row<VoteTargetRankingAwardSetting>> AwardsOf(Row<VoteTargetSetting> target);

private:
    Handle<ScrollList> _scroller;
    Handle<RewardBand> _cellTemplate;
    ListView<Row<VoteTargetRankingAwardSetting>, RewardBand> _awards;
};

}  // namespace game
