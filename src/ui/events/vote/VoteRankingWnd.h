#pragma once

#include "ui/events/vote/VoteSetTabs.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class VoteTargetPic;

/// The badge of a place: one for each of the first three, and one with the number for all others.
class VoteRankBadge final : public Component {
    COMPONENT(VoteRankBadge)

public:
    void SetData(int32_t ranking);
    /// Shows `number` instead of the ranking.
    void SetData(int32_t ranking, const Text& number);

private:
    Array<Handle<SceneObject>> _badges;
    Handle<Label> _rankText;
};

class VoteRankingObj : public ListCell {
    COMPONENT(VoteRankingObj)

public:
    Row<VoteTargetSetting> TargetXml;

    void SetData(const VoteRankingData& rankingData);

private:
    Handle<VoteRankBadge> _rank;
    Handle<VoteTargetPic> _pic;
    Handle<Label> _mainTitle, _subTitle;
};

/// The winners of a vote, set by set.
class VoteRankingWnd final : public Window {
    COMPONENT(VoteRankingWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t groupId);
    void SetData(const VoteSets& sets);

private:
    Handle<VoteSetTabs> _tabs;
    Handle<VoteRankingObj> _cellTemplate;
    Handle<SceneObject> _content, _noDataTip;
    Handle<Button> _detailBtn;
    int32_t _showTopCount = 5;
    RecycleList<VoteRankingObj> _rankings;

    void ShowSet(Row<VoteSetSetting> set);
};

/// A target in the full ranking. Final results also show the votes and a button that leads to the voters.
class VoteConfirmObj final : public VoteRankingObj {
    COMPONENT(VoteConfirmObj)

public:
    /// Runs when the player wants to see who voted for the target.
    Action<Row<VoteTargetSetting>> OnView;

    void SetData(const VoteSetSetting& setXml, const VoteRankingData& rankingData);

protected:
    void OnCreated() override;

private:
    Handle<Label> _numText;
    Handle<SceneObject> _numObj;
    Handle<Button> _viewBtn;
};

/// The full ranking, in the middle of a vote or at its end.
class VoteConfirmWnd final : public Window {
    COMPONENT(VoteConfirmWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t groupId, VoteRankingTimeType timeType);
    void SetData(const VoteSets& sets);

private:
    Handle<VoteSetTabs> _tabs;
    Handle<Label> _titleText;
    Handle<ScrollList> _scroller;
    Handle<VoteConfirmObj> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<Ref<VoteRankingData>, VoteConfirmObj> _rankings;
};

}  // namespace game
