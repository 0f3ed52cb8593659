/*
 * Shows a damage ranking for the battle selected among the open ones. DamageRankingPage handles
 * the tabs, the display and the clicks, while DamageRankingPageOf sends the messages of its kind
 * and hands the replies back through ShowBattle and AddPage. Init selects the first battle without
 * asking for it; LoadRanking then goes by that selection. Replies carry the battle's id, by which
 * a page for another battle is dropped.
 */
#include "ui/ranking/DamageRankingPages.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "settings/RowSearch.h"
#include "state/managers/Character.h"
#include "state/managers/DamageBattleManager.h"
#include "ui/ranking/HistoryRankingDamageBattleWnd.h"
#include "ui/ranking/PlayerTeamInfoWnd.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(DamageRankingPage, _mutiTabArea, _mutiTabTemplate, _historyBtn)
COMPONENT_FIELDS(RankingDamageBattleMaxDmgPage)
COMPONENT_FIELDS(RankingDamageBattleTotalDmgPage)

void DamageRankingPage::Init() {
    RankedPageOf::Init();
    _historyBtn->Click.Add({this, &DamageRankingPage::HistoryBtnClick});
    // Filters by _playType, which must be set by now. Later loads do not repeat the search, so
    // they work with the battles that were open here.
    auto battles = RowsWhere(Tables().DamageBattle, [this](Row<DamageBattleSetting> battle) {
        return battle->PlayType == _playType && battle->IsOpen(GData::ServerTime());
    });
    // Earliest start first, the lower id first among equal starts: starts 5, 3, 3 with ids 1, 9, 4
    // give the ids 4, 9, 1.
    std::ranges::stable_sort(battles, {}, [](Row<DamageBattleSetting> battle) { return std::pair(battle->StartTime, battle->Id); });
    // One battle leaves nothing to choose, so the tabs are hidden. It is still selected below,
    // because LoadRanking reads the selection.
    _mutiTabArea->Show(battles.Count() > 1);
    _multiTabBtns.Fill(battles, _mutiTabTemplate, _mutiTabArea,
                       [](Row<DamageBattleSetting> battle, TabButtonObj& tab) { tab.SetText(battle->Name); });
    Array<TabSet<Row<DamageBattleSetting>>::Entry> entries;
    for (Row<DamageBattleSetting> battle : battles) entries.Add({battle});
    _battleTabs.OnAsk = {this, [this](Row<DamageBattleSetting> battle) {
        // Ignores clicks while a ranking is loading, so the selected tab cannot move on before the
        // reply is there.
        if (_busy) return;
        _battleTabs.Select(battle);
        SetLoaded(false);
        LoadRanking();
    }};
    // Buttons and entries come from the same sorted list, so each button meets its own battle by
    // position.
    _battleTabs.Bind(_multiTabBtns.Cells(), entries);
    if (!battles.IsEmpty()) _battleTabs.Select(battles.First());
}

void DamageRankingPage::LoadRanking() {
    ShowEvent(Row<DamageBattleSetting>());
    const Row<DamageBattleSetting> battle = _battleTabs.Selected();
    // With no open battle there is nothing to ask for: an empty ranking is shown at once, under
    // the id 0.
    if (!battle) return ShowBattle(0, nullptr, {});
    AskRanking(battle->Id);
}

void DamageRankingPage::ShowBattle(uint32_t battleId, const Ref<DamageBattlePlayerRankings>& rankings,
                                   const Array<Ref<DamageBattlePlayerRanking>>& selfRankings) {
    // Follows the id it is given, not the selected tab. GetRankingPage and AddPage go by _xml from
    // here on.
    _xml = Tables().DamageBattle.Find(battleId);
    ShowEvent(_xml);
    ShowRewards(RewardsOf(battleId));
    // Null rankings become an empty list with a total of 0.
    LoadData(rankings ? rankings->rankings : Empty, rankings ? rankings->totalRanking : 0, DamageBattleManager::RankingMaxPage(),
             selfRankings);
}

void DamageRankingPage::AddPage(uint32_t battleId, const Ref<DamageBattlePlayerRankings>& rankings) {
    // A page asked for before a change of tab can arrive after it. Without the test on the id, its
    // rows would be added to another battle's list.
    if (_xml && _xml->Id == battleId && rankings) RankedPageOf::AddPage(rankings->rankings, rankings->totalRanking);
}

void DamageRankingPage::ClickRow(const Ref<DamageBattlePlayerRanking>& record) {
    PlayerTeamInfoWnd::Create(record, /*canFassPass=*/true);
}

bool DamageRankingPage::IsOwn(const DamageBattlePlayerRanking& record) const {
    return record.AccountId == Service<Character>().AccountId();
}

void DamageRankingPage::HistoryBtnClick() {
    const auto past = HistoryRankingDamageBattleWnd::PastBattles(_playType, GData::ServerTime());
    // PastBattles puts the latest first, so this opens the most recent one. Without a past battle
    // the click does nothing.
    if (!past.IsEmpty()) AskHistory(past.First()->Id);
}

template <class Kind>
void DamageRankingPageOf<Kind>::AskRanking(uint32_t battleId) {
    Ask(this, New<typename Kind::Load>({.settingId = battleId}), &DamageRankingPageOf::LoadRecv, _busy);
}

template <class Kind>
void DamageRankingPageOf<Kind>::LoadRecv(Ref<typename Kind::Load::Reply> reply) {
    ShowBattle(reply->settingId, reply->rankings, reply->selfRankings);
}

template <class Kind>
void DamageRankingPageOf<Kind>::GetRankingPage(int32_t page) {
    Log::Info(Format(Kind::kPageLog, page));
    // Waits on _pageBusy and not on _busy, so a tab can still be changed while a page is on its
    // way.
    Ask(this, New<typename Kind::Get>({.SettingId = _xml ? _xml->Id : 0, .page = page}), &DamageRankingPageOf::GetRecv, _pageBusy);
}

template <class Kind>
void DamageRankingPageOf<Kind>::GetRecv(Ref<typename Kind::Get::Reply> reply) {
    AddPage(reply->settingId, reply->rankings);
}

template <class Kind>
void DamageRankingPageOf<Kind>::AskHistory(uint32_t battleId) {
    Ask(this, New<typename Kind::LoadHistory>({.settingId = battleId}), &DamageRankingPageOf::HistoryRecv, _historyBusy);
}

template <class Kind>
void DamageRankingPageOf<Kind>::HistoryRecv(Ref<typename Kind::LoadHistory::Reply> reply) {
    HistoryRankingDamageBattleWnd::Create(reply);
}

template <class Kind>
void DamageRankingPageOf<Kind>::ShowRow(const DamageBattlePlayerRanking& record, RankingDamageBattleRankingObj& cell) const {
    cell.SetData(record, GetString(Kind::kTitle), Kind::ValueOf(record));
}

template <class Kind>
Array<PlaceReward> DamageRankingPageOf<Kind>::RewardsOf(uint32_t battleId) const {
    Array<PlaceReward> places;
    for (const auto& band : Kind::Rewards(battleId)) {
        Array<Ref<ShowGetResult>> rewards = SuperIcon::CreateData(band.Setting->Items);
        // The quest has its own field beside Items, so it is added as a further reward after them.
        // An id of 0 means no quest.
        if (band.Setting->QuestId != 0) rewards.Add(New<ShowGetResult>({.ShowType = ShowGetType::Quest, .ShowId = band.Setting->QuestId}));
        places.Add({band.Ranking, band.Next, rewards});
    }
    // Turns the order of the bands round, so that 1, 2, 3 become 3, 2, 1. Each entry already holds
    // its own Ranking and Next, which stay as they are.
    std::ranges::reverse(places);
    return places;
}

}  // namespace game
