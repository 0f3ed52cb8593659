/*
 * Runs the window for calls for help and raid rewards: four tabs over three lists, as both help
 * tabs share `_helpList`. Showing a tab leads to `UpdatePage`, which draws a list that was already
 * requested or else calls `Load`. When the reply comes, the routine stores it and calls
 * `UpdatePage` again for the tab selected by then. `_loading` lets one list request run at a time,
 * while joining and claiming use `_busy`. Clearing `Inited` is how other methods have a list
 * fetched again.
 */
#include "ui/raids/RaidRescueWnd.h"

#include "core/Ask.h"
#include "core/Doors.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "engine/time/Clock.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/raids/RaidRows.h"
#include "state/managers/BannerManager.h"
#include "state/managers/RaidManager.h"
#include "ui/raids/CheckBpWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescueFilterWnd.h"
#include "ui/raids/RaidRescuePlayerWnd.h"
#include "ui/raids/RaidWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shop/ShopWnd.h"
#include "ui/team/HPEditTeamWnd.h"

namespace game {

COMPONENT_FIELDS(RaidRescueWnd, _tabBtns, _helpPage, _notGetRewardPage, _gotRewardPage, _emptyTip, _ascMark, _descMark, _helpScroller,
                 _notGetRewardScroller, _gotRewardScroller, _helpTemplate, _notGetRewardTemplate, _gotRewardTemplate, _bpInfoBtn,
                 _filterBtn, _sortBtn, _refreshBtn, _goToRaidBtn, _bp)
const WindowSetup RaidRescueWnd::Setup {.Template = "Assets/Bundles/GUI/RaidRescueWnd/RaidRescueWnd", .On = Layer::Front};

using enum RaidRescueWnd::TabType;

namespace {

using Joined = M2C_JoinRaid::ResultType;
// `No_BP` is absent because `JoinRaidCallBack` handles it before it consults this table.
const ResultTexts<M2C_JoinRaid> kJoinRaid {Others::Nothing,
                                           {{Joined::No_Data, 21093},
                                            {Joined::System_Error, 21098},
                                            {Joined::No_Open, 21094},
                                            {Joined::No_Hp, 21102},
                                            {Joined::No_Stage_Xml, 21096},
                                            {Joined::No_Pre_BattlePower, 21158},
                                            {Joined::Help_Num_Limit, 21103},
                                            {Joined::Cannot_Help, 21098},
                                            {Joined::Load_Db_Fail, 1008},
                                            {Joined::Account_Not_Find, 1008},
                                            {Joined::Team_Has_No_Hero, 21099}}};

using Claimed = M2C_GetRaidReward::ResultType;
const ResultTexts<M2C_GetRaidReward> kGetReward {Others::Log,
                                                 {{Claimed::NoData, 21093},
                                                  {Claimed::SystemError, 21098},
                                                  {Claimed::NoOpen, 21094},
                                                  {Claimed::StillAlive, 21104},
                                                  {Claimed::NoJoin, 21105},
                                                  {Claimed::AlreadyGet, 21107}}};

}  // namespace

void RaidRescueWnd::Create(std::optional<TabType> tabType) {
    Open<RaidRescueWnd>(tabType);
}

RaidRescueWnd::TabType RaidRescueWnd::TabOf(const ArriveSetting& arriveXml) {
    return arriveXml.Type == ArriveType::活動RAID ? EventHelpList : PermanentHelpList;
}

RaidRescueWnd::TabType RaidRescueWnd::PresentHelpList() {
    return Service<BannerManager>().GetActivityRaidBossIds().IsEmpty() ? PermanentHelpList : EventHelpList;
}

void RaidRescueWnd::OnCreated() {
    _helps.OnClick = {this, [this](const Ref<RaidClient>& raid, RaidRescueObj&) { ClickHelpListObj(raid); }};
    _notGetRewards.OnClick = {this, [this](const Ref<RaidClient>& raid, RaidRescueCheckObj&) { ClickGetReward(raid); }};
    _gotRewards.OnClick = [](const Ref<RaidClient>& raid, RaidRescueResultObj&) { RaidRescuePlayerWnd::Create(raid); };
    auto fill = [](const Ref<RaidClient>& raid, auto& row) { row.SetData(raid); };
    _helps.Init(_helpScroller, _helpTemplate, fill);
    _notGetRewards.Init(_notGetRewardScroller, _notGetRewardTemplate, fill);
    _gotRewards.Init(_gotRewardScroller, _gotRewardTemplate, fill);

    _tabs.Bind(_tabBtns, {{PermanentHelpList}, {EventHelpList}, {NotGetReward}, {GotReward}});
    // Only a change of tab goes back to the top here. `UpdatePage` itself does not, so a reply to
    // a background request leaves the scroll position alone.
    _tabs.OnShow = {this, [this](TabType tab) {
        StartOver();
        UpdatePage(tab);
    }};
    _bpInfoBtn->Click.Add(&CheckBpWnd::Create);
    // The argument is not needed, since `Load` reads the stored filter, which is saved before this
    // runs.
    auto loadHelps = [this](RaidRescueFilter) { Load(_lastHelpList); };
    _filterBtn->Click.Add({this, [this, loadHelps] { RaidRescueFilterWnd::Create({this, loadHelps}); }});
    _sortBtn->Click.Add({this, [this] {
        // Sorting reorders the raids already held, without a new request.
        _asc = !_asc;
        _helps.StartOver();
        ShowHelps();
    }});
    _refreshBtn->Click.Add({this, [this] { Load(_tabs.Selected()); }});
    _goToRaidBtn->Click.Add({this, &RaidRescueWnd::ClickGoToRaidWnd});
}

void RaidRescueWnd::SetData(const std::optional<TabType>& tabType) {
    const TabType tab = tabType.value_or(TabType {});
    // Must come before the tab is selected, because it sets the boss ids that requests carry.
    // `UpdatePage` does this only for help tabs, so a window opened on a reward tab would have
    // none; it gets those of the permanent raids.
    SetHelpList(tab == EventHelpList ? EventHelpList : PermanentHelpList);
    _tabs.Select(tab);
}

void RaidRescueWnd::OnOutdated() {
    if (_loading || !_news.Missed()) return;
    const TabType shown = _tabs.Selected();
    // Only the shown list is requested now. The other help tab needs no mark, because switching to
    // it clears the shared list anyway.
    for (TabType tab : {_lastHelpList, NotGetReward, GotReward}) {
        if (tab != shown) ListOf(tab).Inited = false;  // so it is requested when its tab is shown
    }
    Load(shown, kInBackground);
}

void RaidRescueWnd::OnFrame() {
    if (_pulse.Beats()) _bp->text = BpFacts::At(GData::ServerTime()).AmountText();
}

// The lists. Each is requested when its tab is first shown.

RaidRescueWnd::RaidList& RaidRescueWnd::ListOf(TabType tab) {
    if (tab == NotGetReward) return _notGetReward;
    return tab == GotReward ? _gotReward : _helpList;
}

void RaidRescueWnd::SetHelpList(TabType tab) {
    _lastHelpList = tab;
    _helpList = _notGetReward = _gotReward = {};  // the lists of rewards are about the same bosses
    _raidBossIds = tab == EventHelpList ? Service<BannerManager>().GetActivityRaidBossIds() : RaidManager::GetPermanentRaidBossIds();
}

void RaidRescueWnd::StartOver() {
    _helps.StartOver();
    _notGetRewards.StartOver();
    _gotRewards.StartOver();
}

void RaidRescueWnd::UpdatePage(TabType tab) {
    // Going from one help tab to the other replaces the shared list and drops both reward lists.
    // Coming back from a reward tab to the same help tab keeps everything.
    if (IsHelpTab(tab) && tab != _lastHelpList) {
        SetHelpList(tab);
        _helpList.Inited = tab == EventHelpList && _raidBossIds.IsEmpty();  // then there is nothing to request
    }
    for (const Handle<SceneObject>& ofHelp : std::initializer_list<Handle<SceneObject>> {_helpPage, _filterBtn, _sortBtn, _goToRaidBtn})
        ofHelp->Show(IsHelpTab(tab));
    _notGetRewardPage->Show(tab == NotGetReward);
    _gotRewardPage->Show(tab == GotReward);
    const RaidList& list = ListOf(tab);
    _emptyTip->text = GetString(IsHelpTab(tab) ? TextId("Raids.None") : TextId("Raids.NoRewards"));
    // A list that was never requested gets no tip, as nothing is known about it yet.
    _emptyTip->Show(list.Inited && list.Datas.IsEmpty());
    if (!list.Inited) return Load(tab);
    if (IsHelpTab(tab)) return ShowHelps();
    if (tab == NotGetReward) return _notGetRewards.Update(list.Datas);
    _gotRewards.Update(list.Datas);
}

void RaidRescueWnd::ShowHelps() {
    // Filters the stored list itself, so raids dropped here return only with a new request. That
    // is why a changed filter triggers `Load` and not just a redraw.
    _helpList.Datas = RaidRescueFilter::Load().CheckFilter(_helpList.Datas);
    _ascMark->Show(_asc);
    _descMark->Show(!_asc);
    // The descending order swaps the comparison instead of reversing the result, so raids with
    // equal start times keep their order: starts 10, 20, 20 become 20, 20, 10 with the two 20s as
    // they were.
    std::ranges::stable_sort(_helpList.Datas, [this](const Ref<RaidClient>& a, const Ref<RaidClient>& b) {
        return _asc ? a->StartTime < b->StartTime : b->StartTime < a->StartTime;
    });
    _helps.Update(_helpList.Datas);
    // Repeated after `UpdatePage` has set the tip, because the filter may have emptied the list
    // since.
    _emptyTip->Show(_helpList.Datas.IsEmpty());
}

void RaidRescueWnd::Load(TabType tab, const AskOptions& options) {
    // A call during a running request never sends a second one. If it would not cover the screen,
    // it is simply dropped.
    if (_loading) {
        if (options.CoversScreen) ListOf(tab).Inited = false;  // `UpdatePage` requests it when the reply has come
        return;
    }
    if (options.CoversScreen) StartOver();
    // Set before the reply, so that a failed request does not loop: `UpdatePage` runs after it too
    // and would otherwise call `Load` again at once.
    ListOf(tab).Inited = true;
    auto request =
        New<C2M_GetRaidList>({.RaidBossSettingIds = _raidBossIds, .NotGetReward = tab == NotGetReward, .GotReward = tab == GotReward});
    // The filter applies to calls for help only; rewards are requested whatever it says.
    if (IsHelpTab(tab)) {
        const RaidRescueFilter filter = RaidRescueFilter::Load();
        request->FilterHelps = filter.GetFilterHelps();
        request->FilterParameters = filter.GetFilterParameters();
        request->FilterDifficults = filter.GetFilterDifficults();
    } else if (_raidBossIds.IsEmpty()) {
        // Without an event that has raids, rewards can only wait in the areas.
        request->RaidBossSettingIds = RaidManager::GetPermanentRaidBossIds();
    }
    Start(Load(tab, request, options));
}

Routine RaidRescueWnd::Load(TabType tab, Ref<C2M_GetRaidList> request, AskOptions options) {
    // Held from before the first wait, so any `Load` called in the meantime sees that a request is
    // running.
    Busy::Hold hold = _loading.Take();
    const Ref<M2C_GetRaidList> reply = co_await Ask(request, options);
    // Has to be released before `UpdatePage`, which may call `Load` for another tab; that call
    // would otherwise find `_loading` set and return without asking.
    hold.reset();
    if (reply) {
        _tabs.SetTip(NotGetReward, reply->NotGetRewardCount > 0);
        // The player may have changed help tabs during the wait. If `PermanentHelpList` was
        // requested and `EventHelpList` is now current, `_helpList` belongs to the event and this
        // reply must not fill it. `UpdatePage` below then requests the event's raids if they are
        // still needed.
        const bool isOfOtherHelps = IsHelpTab(tab) && tab != _lastHelpList;
        if (!isOfOtherHelps) ListOf(tab).Datas = reply->raids;
    }
    UpdatePage(_tabs.Selected());
}

// Joining a raid.

void RaidRescueWnd::ClickHelpListObj(const Ref<RaidClient>& raid) {
    const Row<RaidBossSetting> boss = Tables().RaidBoss.Find(raid->SettingId);
    if (!boss) return;
    // Keeps just the id, as the request is sent only when the team window runs this action.
    auto join = [this, id = raid->Id] { Ask(this, New<C2M_JoinRaid>({.id = id}), &RaidRescueWnd::JoinRaidCallBack, _busy); };
    HPEditTeamWnd::CreateForRaid(boss, {this, join}, /*needLoop=*/false);
}

void RaidRescueWnd::JoinRaidCallBack(Ref<M2C_JoinRaid> reply) {
    if (reply->result == Joined::No_BP) {
        auto openShop = [this](uint32_t shopTabId) {
            Close();  // or it would cover the shop
            ShopWnd::Create(shopTabId);
        };
        return Doors::AddBP({}, {this, openShop});
    }
    // `reply->raid` and the battle data are read only after this check has ruled out an error.
    if (kJoinRaid.ShowError(reply)) return Load(_lastHelpList);  // the boss may have fallen
    StartBattle(reply->battleData, ReturnTo(&RaidRescueWnd::OpenAfterBattle, reply->raid->SettingId), reply);
}

// Claiming a reward.

void RaidRescueWnd::ClickGetReward(const Ref<RaidClient>& raid) {
    if (Tables().RaidBoss.Find(raid->SettingId))
        Ask(this, New<C2M_GetRaidReward>({.id = raid->Id}), &RaidRescueWnd::GetRaidRewardRepsonse, _busy);
}

void RaidRescueWnd::GetRaidRewardRepsonse(Ref<M2C_GetRaidReward> reply) {
    if (kGetReward.ShowError(reply)) return Load(NotGetReward);  // it may be claimed already
    // Resetting the whole list also clears `Inited`, so it is requested when its tab is next
    // shown.
    _gotReward = {};                                             // one more was claimed
    RaidBossBattleReportWnd::Create(reply->raid, {}, reply->reward, {}, {this, [this] { Load(NotGetReward); }}, {});
}

void RaidRescueWnd::ClickGoToRaidWnd() {
    if (_tabs.Selected() == PermanentHelpList) {
        Close();
        return PermanentRaidWnd::Create();
    }
    // The newest event may be one without raids.
    const uint32_t newest = Service<BannerManager>().GetActivityArriveId();
    // The button shows on help tabs only, so the event tab is selected here. Its first listed boss
    // leads to an event to fall back on, and id 0 stands in when there is none.
    const Row<RaidBossSetting> listed = _raidBossIds.IsEmpty() ? nullptr : Tables().RaidBoss.Find(_raidBossIds.First());
    for (uint32_t arriveId : {newest, listed ? listed->ArriveId : 0}) {
        const Row<ArriveSetting> event = Tables().Arrive.Find(arriveId);
        // Closes only once an event's window has opened. If neither event works, this window stays
        // and the id is logged.
        if (event && RaidWnd::CreateForEvent(event)) return Close();
    }
    LogManager::LogErrorFormat("BossXml Null ID:{0}", newest);
}

}  // namespace game
