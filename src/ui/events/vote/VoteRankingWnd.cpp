#include "ui/events/vote/VoteRankingWnd.h"

#include "core/Widgets.h"
#include "ui/events/vote/VoteHeroPlayerRankingWnd.h"
#include "ui/events/vote/VoteTargetPic.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(VoteRankBadge, _badges, _rankText)
COMPONENT_FIELDS(VoteRankingObj, _rank, _pic, _mainTitle, _subTitle)
COMPONENT_FIELDS(VoteRankingWnd, _tabs, _cellTemplate, _content, _noDataTip, _detailBtn, _showTopCount)
COMPONENT_FIELDS(VoteConfirmObj, _numText, _numObj, _viewBtn)
COMPONENT_FIELDS(VoteConfirmWnd, _tabs, _titleText, _scroller, _cellTemplate, _noDataTip)
const WindowSetup VoteRankingWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteRankingWnd"};
const WindowSetup VoteConfirmWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteConfirmWnd"};

static constexpr uint32_t kPlaceText = 35124;

void VoteRankBadge::SetData(int32_t ranking) {
    SetData(ranking, Format("{0}", ranking));
}

void VoteRankBadge::SetData(int32_t ranking, const Text& number) {
    const auto others = static_cast<int32_t>(_badges.Count()) - 1;
    const bool isOwn = ranking >= 1 && ranking <= others;
    ShowOnly(_badges, isOwn ? ranking - 1 : others);
    _rankText->text = isOwn ? Text("") : FormatString(kPlaceText, number);
}

void VoteRankingObj::SetData(const VoteRankingData& rankingData) {
    TargetXml = Tables().VoteTargetSettings.Find(rankingData.VoteTargetId);
    _rank->SetData(rankingData.Ranking);
    _rank->Show(rankingData.Ranking >= 1);
    _pic->SetData(TargetXml);
    _mainTitle->text = TargetXml ? TargetXml->MainTitle : Text("");
    _subTitle->text = VoteTargetPic::SubTitleOf(TargetXml);
}

void VoteRankingWnd::Create(uint32_t groupId) {
    VoteSets {.GroupId = groupId, .Sets = VoteSets::Closed(groupId, GData::ServerTime())}.Load(
        [](const VoteSets& sets) { Open<VoteRankingWnd>(sets); });
}

void VoteRankingWnd::SetData(const VoteSets& sets) {
    _detailBtn->Click.Add({this, [group = sets.GroupId] { VoteConfirmWnd::Create(group, VoteRankingTimeType::FinalTime); }});
    _tabs->OnShow = {this, &VoteRankingWnd::ShowSet};
    _tabs->SetData(sets);
}

void VoteRankingWnd::ShowSet(Row<VoteSetSetting> set) {
    const auto ranking = _tabs->Sets().RankingOf(set, _showTopCount);
    _rankings.Fill(ranking, _cellTemplate, _content, [](const Ref<VoteRankingData>& row, VoteRankingObj& cell) { cell.SetData(*row); });
    _noDataTip->Show(ranking.IsEmpty());
}

void VoteConfirmObj::OnCreated() {
    _viewBtn->Click.Add({this, [this] { OnView(TargetXml); }});
}

void VoteConfirmObj::SetData(const VoteSetSetting& setXml, const VoteRankingData& rankingData) {
    VoteRankingObj::SetData(rankingData);
    const bool isFinal = rankingData.TimeType == VoteRankingTimeType::FinalTime && setXml.HasEnded(GData::ServerTime());
    _viewBtn->Show(isFinal);
    _numObj->Show(isFinal);
    _numText->text = Format("{0}", rankingData.TotalNum);
}

void VoteConfirmWnd::Create(uint32_t groupId, VoteRankingTimeType timeType) {
    const DateTime now = GData::ServerTime();
    const bool isMiddle = timeType == VoteRankingTimeType::MiddleTime;
    VoteSets {.GroupId = groupId, .TimeType = timeType, .Sets = isMiddle ? VoteSets::Running(groupId, now) : VoteSets::Closed(groupId, now)}
        .Load([](const VoteSets& sets) { Open<VoteConfirmWnd>(sets); });
}

void VoteConfirmWnd::SetData(const VoteSets& sets) {
    _titleText->text = GetString(TextId(sets.TimeType == VoteRankingTimeType::MiddleTime ? "Vote.SoFar" : "Vote.Results"));
    _rankings.Init(_scroller, _cellTemplate,
                   {this, [this](const Ref<VoteRankingData>& row, VoteConfirmObj& cell) { cell.SetData(*_tabs->Selected(), *row); }});
    _rankings.OnNew = {this, [](VoteConfirmObj& cell) {
        cell.OnView = [](Row<VoteTargetSetting> target) {
            if (target) VoteHeroPlayerRankingWnd::Create(target->VoteTargetId);
        };
    }};
    _rankings.WhenEmpty = _noDataTip;
    _rankings.Show(Empty);
    _tabs->OnShow = {this, [this](Row<VoteSetSetting> set) { _rankings.Show(_tabs->Sets().RankingOf(set)); }};
    _tabs->SetData(sets);
}

}  // namespace game
