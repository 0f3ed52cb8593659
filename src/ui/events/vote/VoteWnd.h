#pragma once

#include "ui/events/vote/VoteSetTabs.h"
#include "ui/shared/screens/ScreenWindow.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class HeroPicObj;
class ResShowObj;
class VoteTargetPic;

/// A target on the ballot.
class VoteTaggetObj final : public ListCell {
    COMPONENT(VoteTaggetObj)

public:
    enum class ActionType : int32_t { Info, Favor, Vote };

    Row<VoteTargetSetting> TargetXml;

    void Initialize(Action<ActionType, const VoteTaggetObj&> clickAction);
    void SetData(Row<VoteTargetSetting> targetXml);

private:
    Handle<VoteTargetPic> _pic;
    Handle<Label> _mainTitle, _subTitle, _addNumText;
    Handle<SceneObject> _favorTag;
    Handle<Button> _infoBtn, _favorBtn, _voteBtn;
};

/// The ballot: a tab for each set that is open, with its targets in an order that differs from player to player.
class VoteWnd final : public ScreenWindow {
    COMPONENT(VoteWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t groupId);
    void SetData(const VoteSets& sets);

protected:
    /// Goes to the first page of the vote if a banner leads there, else the usual way back.
    void Back() override;
    void OnFrame() override;
    void OnOutdated() override;

private:
    Handle<VoteSetTabs> _tabs;
    Handle<Label> _title, _topMainTitle, _topSubTitle;
    Handle<SceneObject> _topObj, _noSetObj, _questHint;
    Handle<ResShowObj> _resShowObj;
    Handle<HeroPicObj> _heroPicObj;
    Handle<Button> _questBtn;
    Handle<ScrollList> _scroller;
    Handle<VoteTaggetObj> _targetTemplate;
    ListView<Row<VoteTargetSetting>, VoteTaggetObj> _targets;
    Row<VoteSetSetting> _shownSet;
    Busy _busy;

    // The large picture shows the leading heroes in turn.
    int32_t _showRankingTop = 5;
    float _updateHeroSec = 5;
    Array<Ref<VoteRankingData>> _showRankings;
    bool _isPlaying = false;
    double _nextUpdateTime = 0;
    int32_t _showIndex = 0;

    void ShowSet(Row<VoteSetSetting> xml);
    void UpdateShowcase(Row<VoteSetSetting> xml);
    void ShowNextHero();
    void UpdateQuestHint();
    void OpenQuests();

    void VoteTaggetObjBack(VoteTaggetObj::ActionType actionType, const VoteTaggetObj& obj);
    void SendVoteTarget(Row<VoteTargetSetting> target, int32_t amount, bool usePoint);
    void SendFavor(const VoteTargetSetting& target);
    void VoteTargetRecv(Ref<M2C_VoteTarget> reply);
    void VoteFavorRecv(Ref<M2C_VoteFavor> reply);
    void ShowChange(const Array<Ref<VoteData>>& votes);
};

}  // namespace game
