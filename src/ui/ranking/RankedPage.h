#pragma once

#include "core/Ask.h"
#include "engine/ui/Label.h"
#include "ui/ranking/RankingRows.h"
#include "ui/shared/ranking/PagedRanking.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// A tab with a ranking: the top places, those around the player, and the rewards. The first page is loaded when the tab is first shown,
/// the others while the player scrolls.
class RankedPage : public TabPage {
    COMPONENT(RankedPage)

public:
    enum class PageType : uint8_t { Ranking, Award };
    enum class RankTabType : uint8_t { Top, Self };

    /// The period of an event, like "2026/06/01 05:00~2026/07/01 05:00". Empty without an end.
    static Text PeriodText(DateTime startUtc, DateTime endUtc);
    void UpdatePage() override;

protected:
    Handle<Label> _eventName, _eventTime;
    Handle<ScrollList> _topList, _selfList;
    Handle<ListCell> _cellTemplate;
    Busy _busy, _pageBusy;

    void Init() override;
    void OnFrame() override;

    /// Requests the first page with `_busy`, or shows an empty ranking.
    virtual void LoadRanking() = 0;
    /// Requests a further page with `_pageBusy`.
    virtual void GetRankingPage(int32_t page) = 0;
    virtual bool HasRows(RankTabType tab) const = 0;
    virtual void CheckGetRankingPage() = 0;

    /// Shows the event's name and period. Null clears both.
    void ShowEvent(const auto& event) {
        _eventName->text = event ? event->Name : Text("");
        _eventTime->text = event ? PeriodText(event->StartTime, event->EndTime) : Text("");
    }
    void ShowRewards(const Array<PlaceReward>& rewards) { _rewards.Show(rewards); }
    /// Notes whether the first page has come. Until then, `UpdatePage` requests it.
    void SetLoaded(bool isLoaded);

private:
    Array<Handle<TabButtonObj>> _tabBtns, _rankTabBtns;
    Handle<SceneObject> _rankTabArea, _noDataTip;
    Handle<ScrollList> _rewardList;
    Handle<RankingRewardObj> _rewardTemplate;
    TabSet<PageType> _tabs;
    TabSet<RankTabType> _rankTabs;
    ListView<PlaceReward, RankingRewardObj> _rewards;
    bool _isLoaded = false;

    void PageShow();
};

/// A `RankedPage` whose rows each show a `Record`.
template <class Record, class RowObj>
class RankedPageOf : public RankedPage {
protected:
    void Init() override {
        const auto row = _cellTemplate.template As<RowObj>();
        _ranking.OnAsk = {this, [this](int32_t page) { GetRankingPage(page); }};
        _ranking.OnClick = {this, [this](const Ref<Record>& record) { ClickRow(record); }};
        _selfRows.OnClick = {this, [this](const Ref<Record>& record, RowObj&) { ClickRow(record); }};
        _ranking.Init(_topList, row, {this, [this](const Record& record, RowObj& cell) { ShowRow(record, cell); }});
        _selfRows.Init(_selfList, row, {this, [this](const Ref<Record>& record, RowObj& cell) { ShowRow(*record, cell); }});
        RankedPage::Init();
    }

    virtual void ShowRow(const Record& record, RowObj& cell) const = 0;
    virtual void ClickRow(const Ref<Record>& record) = 0;
    virtual bool IsOwn(const Record& record) const = 0;

    /// `selfRecords` holds the places around the player.
    void LoadData(const Array<Ref<Record>>& records, int32_t total, int32_t maxPage, Array<Ref<Record>> selfRecords) {
        std::ranges::stable_sort(selfRecords, {}, [](const Ref<Record>& record) { return record->Ranking; });
        _ranking.Load(records, total, maxPage);
        _selfRows.Show(selfRecords);
        SetLoaded(true);
        JumpToOwn(_selfRows, [this](const Ref<Record>& record) { return IsOwn(*record); });
    }
    void AddPage(const Array<Ref<Record>>& records, int32_t total) { _ranking.Add(records, total); }

private:
    PagedRanking<Record, RowObj> _ranking;
    ListView<Ref<Record>, RowObj> _selfRows;

    bool HasRows(RankTabType tab) const final { return tab == RankTabType::Top ? !_ranking.IsEmpty() : !_selfRows.Items().IsEmpty(); }
    void CheckGetRankingPage() final { _ranking.CheckGetRankingPage(); }
};

}  // namespace game
