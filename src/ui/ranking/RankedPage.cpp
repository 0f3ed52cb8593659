/*
 * Runs the parts of a ranking tab that do not depend on the record type. Two tab sets decide which
 * list is visible, and both report to `PageShow`, which works out the visibility of each part
 * anew. Derived classes load the data and then call `SetLoaded`.
 */
#include "ui/ranking/RankedPage.h"

#include "core/GameTime.h"
#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(RankedPage, _topList, _selfList, _cellTemplate, _eventName, _eventTime, _tabBtns, _rankTabBtns, _rankTabArea, _noDataTip,
                 _rewardList, _rewardTemplate)

void RankedPage::Init() {
    _eventName->text = _eventTime->text = "";
    _rewards.Init(_rewardList, _rewardTemplate, [](const PlaceReward& reward, RankingRewardObj& cell) { cell.SetData(reward); });
    _tabs.OnShow = {this, [this](PageType) { PageShow(); }};
    _rankTabs.OnShow = {this, [this](RankTabType) { PageShow(); }};
    _tabs.Bind(_tabBtns, {{PageType::Ranking}, {PageType::Award}});
    _rankTabs.Bind(_rankTabBtns, {{RankTabType::Top}, {RankTabType::Self}});
    _rankTabs.Select(RankTabType::Top);
    // Selected last, so that the `PageShow` it leads to finds a choice in both tab sets.
    _tabs.Select(PageType::Ranking);
}

void RankedPage::UpdatePage() {
    if (!_isLoaded) LoadRanking();
}

void RankedPage::SetLoaded(bool isLoaded) {
    _isLoaded = isLoaded;
    PageShow();
}

void RankedPage::PageShow() {
    const bool isRanking = _tabs.Selected() == PageType::Ranking, isTop = _rankTabs.Selected() == RankTabType::Top;
    _rankTabArea->Show(isRanking);
    _topList->Show(isRanking && isTop);
    _selfList->Show(isRanking && !isTop);
    _rewardList->Show(!isRanking);
    const bool hasRows = isRanking ? HasRows(_rankTabs.Selected()) : !_rewards.Items().IsEmpty();
    // Before the first page has come, missing rows mean nothing yet, so the tip stays hidden.
    _noDataTip->Show(_isLoaded && !hasRows);
}

void RankedPage::OnFrame() {
    // Further pages belong to the top list, so they are not looked for while it is hidden.
    if (_isLoaded && _topList->IsShown() && !_pageBusy) CheckGetRankingPage();
}

Text RankedPage::PeriodText(DateTime startUtc, DateTime endUtc) {
    // A default `DateTime` stands for a period without an end.
    if (endUtc == DateTime()) return "";
    return Format("{0}~{1}", GameTimeText(startUtc), GameTimeText(endUtc));
}

}  // namespace game
