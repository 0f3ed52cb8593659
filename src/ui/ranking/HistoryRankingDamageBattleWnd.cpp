/*
 * Shows the rankings of past damage battles beside a tree that offers both kinds of damage for
 * each battle. SetData builds the tree and passes the ranking it was opened with to ShowRanking; a
 * click in the tree asks for another one, whose reply ends in ShowRanking too. _selectType and
 * _selectXml record what is shown and so which further pages to ask for. WithKind turns the type,
 * known at run time, into the template argument that picks the messages.
 */
#include "ui/ranking/HistoryRankingDamageBattleWnd.h"

#include "core/Widgets.h"
#include "settings/RowSearch.h"
#include "settings/Settings.h"
#include "state/managers/Character.h"
#include "state/managers/DamageBattleManager.h"
#include "ui/ranking/HistoryTree.h"
#include "ui/ranking/PlayerTeamInfoWnd.h"

namespace game {

COMPONENT_FIELDS(HistoryRankingDamageBattleWnd, _tree, _scroller, _selfRankingObj, _cellTemplate, _noDataTip)
const WindowSetup HistoryRankingDamageBattleWnd::Setup {.Template = "Assets/Bundles/GUI/RankingWnd/HistoryRankingDamageBattleWnd"};

using enum HistoryRankingDamageBattleWnd::HistoryRankingType;
static constexpr uint32_t kPeriod = 17203, kMaxDmg = 17212, kTotalDmg = 17213;

// The reverse of WithKind: from the kind, known at compile time, to the enum value.
template <class Kind>
static constexpr auto kTypeOf = std::same_as<Kind, TotalDmgRanking> ? TotalDmg : MaxDmg;

// Passes an empty object whose type alone matters; the lambdas take it as their `Kind`. Both calls
// are compiled whatever `type` is, so `call` must work with either kind.
static void WithKind(HistoryRankingDamageBattleWnd::HistoryRankingType type, auto call) {
    if (type == TotalDmg) return call(TotalDmgRanking());
    call(MaxDmgRanking());
}

/// `number` counts the battles from the earliest.
static Text PeriodTitle(const DamageBattleSetting& battle, int32_t number) {
    // Turns UTC into game time and cuts it to the hour: with the game eight hours ahead, 20:30 UTC
    // reads as hour 04 of the next day. A default time gives an empty text.
    auto hourText = [](DateTime utc) { return utc > DateTime() ? Settings::UtcToGame(utc).ToText("yyyy/MM/dd HH") : Text(""); };
    const Text start = hourText(battle.StartTime);
    if (battle.EndTime == DateTime()) return FormatString(TextId("Ranking.Since"), start, number);
    return FormatString(kPeriod, start, hourText(battle.EndTime), number);
}

void HistoryRankingDamageBattleWnd::Create(Ref<M2C_LoadDamageBattleMaxDmgRankingHistory> protocol) {
    Open<HistoryRankingDamageBattleWnd>(MaxDmg, protocol->settingId, protocol->rankings, protocol->selfRankings);
}

void HistoryRankingDamageBattleWnd::Create(Ref<M2C_LoadDamageBattleTotalDmgRankingHistory> protocol) {
    Open<HistoryRankingDamageBattleWnd>(TotalDmg, protocol->settingId, protocol->rankings, protocol->selfRankings);
}

// Latest start first, without battles still to come. For starts 1, 5 and 9 at time 7, the 9 is
// left out and 5, 1 remain; if 5 is still open, it is removed as well and 1 is left.
Array<Row<DamageBattleSetting>> HistoryRankingDamageBattleWnd::PastBattles(DamageBattlePlayType playType, DateTime utcNow) {
    auto battles = RowsWhere(Tables().DamageBattle,
                             [&](Row<DamageBattleSetting> battle) { return battle->PlayType == playType && battle->StartTime <= utcNow; });
    std::ranges::stable_sort(battles, std::greater {},
                             [](Row<DamageBattleSetting> battle) { return std::pair(battle->StartTime, battle->Id); });
    if (!battles.IsEmpty() && battles.First()->IsOpen(utcNow)) battles.RemoveAt(0);
    return battles;
}

void HistoryRankingDamageBattleWnd::SetData(HistoryRankingType type, uint32_t settingId, const Ref<DamageBattlePlayerRankings>& rankings,
                                            const Array<Ref<DamageBattlePlayerRanking>>& selfRankings) {
    const Row<DamageBattleSetting> shown = Tables().DamageBattle.Find(settingId);
    // The reply carries no play type, so it is taken from the row of the battle to be shown.
    if (shown) _battles = PastBattles(shown->PlayType, GData::ServerTime());
    Array<HistoryTree::Period> periods;
    // The list runs from the latest while the numbers count from the earliest, so they go down:
    // three battles get 3, 2, 1.
    auto number = static_cast<int32_t>(_battles.Count());
    for (Row<DamageBattleSetting> battle : _battles) {
        periods.Add({PeriodTitle(*battle, number), battle->Name});
        --number;
    }
    // The tree reports positions. The first is an index into _battles, so the periods must keep
    // that order; the second is cast to the enum, so the two titles below must stand in the order
    // of its values.
    _tree->OnAsk = {this, [this](int32_t battle, int32_t kind) { TypeClick(_battles[battle], HistoryRankingType(kind)); }};
    _tree->SetData(periods, {GetString(kMaxDmg), GetString(kTotalDmg)}, _battles.IndexOf(shown));

    const Action<const Ref<DamageBattlePlayerRanking>&> showTeam = [](const Ref<DamageBattlePlayerRanking>& data) {
        PlayerTeamInfoWnd::Create(data, /*canFassPass=*/false);
    };
    _ranking.OnAsk = {this, &HistoryRankingDamageBattleWnd::GetRankingPage};
    _ranking.OnClick = showTeam;
    _ranking.Init(_scroller, _cellTemplate, {this, &HistoryRankingDamageBattleWnd::Fill});
    // Reads _selfRanking at the click, so this one handler serves each ranking shown later.
    _selfRankingObj->OnClick({this, [this, showTeam] { showTeam(_selfRanking); }});
    ShowRanking(type, settingId, rankings, selfRankings);
}

void HistoryRankingDamageBattleWnd::OnFrame() {
    // GetRankingPage uses _selectXml without a test, so a null must be held back here. _pageBusy
    // keeps a second page from being asked for while one is on its way.
    if (_selectXml && !_pageBusy) _ranking.CheckGetRankingPage();
}

void HistoryRankingDamageBattleWnd::Fill(const DamageBattlePlayerRanking& data, RankingDamageBattleRankingObj& row) {
    WithKind(_selectType, [&]<class Kind>(Kind) { row.SetData(data, GetString(Kind::kTitle), Kind::ValueOf(data)); });
}

void HistoryRankingDamageBattleWnd::ShowRanking(HistoryRankingType type, uint32_t settingId,
                                                const Ref<DamageBattlePlayerRankings>& rankings,
                                                const Array<Ref<DamageBattlePlayerRanking>>& selfRankings) {
    // Comes first, because Fill reads it to choose the title and the value of the rows below.
    _selectType = type;
    _selectXml = Tables().DamageBattle.Find(settingId);
    _tree->Select(_battles.IndexOf(_selectXml), static_cast<int32_t>(type));
    const auto own = std::ranges::find_if(selfRankings, [](const Ref<DamageBattlePlayerRanking>& data) {
        return data && data->AccountId == Service<Character>().AccountId();
    });
    // Null when the player has no record in this ranking; the row for it is then hidden and not
    // filled.
    _selfRanking = own == selfRankings.end() ? nullptr : *own;
    _selfRankingObj->Show(bool(_selfRanking));
    if (_selfRanking) Fill(*_selfRanking, *_selfRankingObj);
    _ranking.Load(rankings ? rankings->rankings : Empty, rankings ? rankings->totalRanking : 0, DamageBattleManager::RankingMaxPage());
    // Asked after Load, so it goes by the new list and not by the one before.
    _noDataTip->Show(_ranking.IsEmpty());
}

// Sends the request and leaves the selection alone. ShowRanking moves it together with the rows
// once the reply is there.
void HistoryRankingDamageBattleWnd::TypeClick(Row<DamageBattleSetting> battle, HistoryRankingType type) {
    WithKind(type, [&]<class Kind>(Kind) {
        Ask(this, New<typename Kind::LoadHistory>({.settingId = battle->Id}), &HistoryRankingDamageBattleWnd::LoadRecv<Kind>, _busy);
    });
}

void HistoryRankingDamageBattleWnd::GetRankingPage(int32_t page) {
    WithKind(_selectType, [&]<class Kind>(Kind) {
        Log::Info(Format(Kind::kPageLog, page));
        // Waits on _pageBusy, not on the _busy of TypeClick, so another ranking can be chosen
        // while a page is on its way.
        Ask(this, New<typename Kind::GetHistory>({.SettingId = _selectXml->Id, .page = page}),
            &HistoryRankingDamageBattleWnd::GetRecv<Kind>, _pageBusy);
    });
}

template <class Kind>
void HistoryRankingDamageBattleWnd::LoadRecv(Ref<typename Kind::LoadHistory::Reply> reply) {
    ShowRanking(kTypeOf<Kind>, reply->settingId, reply->rankings, reply->selfRankings);
}

template <class Kind>
void HistoryRankingDamageBattleWnd::GetRecv(Ref<typename Kind::GetHistory::Reply> reply) {
    // Such a late page must match in both battle and kind: the two rankings of one battle share
    // its id, so the id alone would let rows of one into the other.
    const bool isShown = _selectXml && _selectXml->Id == reply->settingId && _selectType == kTypeOf<Kind>;
    if (isShown && reply->rankings) _ranking.Add(reply->rankings->rankings, reply->rankings->totalRanking);
}

}  // namespace game
