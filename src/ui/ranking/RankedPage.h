#pragma once

#include "core/Ask.h"
#include "engine/ui/Label.h"
#include "ui/ranking/RankingRows.h"
#include "ui/shared/ranking/PagedRanking.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// The page of a ranking that comes in pages of its own: the places, those around the player, and what they win. It is asked for when the
/// page is first shown, and kept.
class RankedPage : public TabPage {
    COMPONENT(RankedPage)

public:
    enum class PageType : uint8_t { Ranking, Award };
    enum class RankTabType : uint8_t { Top, Self };

    /// Of an event: "2026/06/01 05:00~2026/07/01 05:00". Nothing for one that has no end.
    static Text PeriodText(DateTime startUtc, DateTime endUtc);
    void UpdatePage() override;

protected:
    Handle<Label> _eventName, _eventTime;
    Handle<ScrollList> _topList, _selfList;
    Handle<ListCell> _cellTemplate;
    Busy _busy, _pageBusy;

    void Init() override;
    void OnFrame() override;

    /// Asks for the first page by `_busy`, or shows that there is none.
    virtual void LoadRanking() = 0;
    /// Asks for another by `_pageBusy`.
    virtual void GetRankingPage(int32_t page) = 0;
    virtual bool HasRows(RankTabType tab) const = 0;
    virtual void CheckGetRankingPage() = 0;

    /// The row of the event that is ranked; null for none.
    void ShowEvent(const auto& event) {
        _eventName->text = event ? event->Name : Text("");
        _eventTime->text = event ? PeriodText(event->StartTime, event->EndTime) : Text("");
    }
    void ShowRewards(const Array<PlaceReward>& rewards) { _rewards.Show(rewards); }
    /// The first page is here, or is to be asked for again.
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

/// The same for rows of one kind.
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

    /// The first page, with the rows about the player.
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
