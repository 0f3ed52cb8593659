/*
 * Opens the window of rankings on one tab and hides the tabs that have nothing behind them at the
 * moment. `Assets` names what has to be loaded, then `SetData` prepares the pages, binds them to
 * the tabs, selects the first tab and settles which buttons are shown. Three helpers choose the
 * two arenas and the event's battle from the tables, the seasons and the server time. A null row
 * from one of them is a normal result: whatever depends on it is left out.
 */
#include "ui/ranking/RankingWnd.h"

#include "core/EnvironmentValue.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "rules/pvp/PVPRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "state/managers/PVPManager.h"
#include "ui/ranking/DamageRankingPages.h"
#include "ui/ranking/RankingPVPPage.h"

namespace game {

COMPONENT_FIELDS(RankingWnd, _bg, _ani, _backBtnText, _rankTabBtns, _rankTabBtnArriveTexts, _pvpPage, _pvp3v3Page, _playerPage, _guildPage,
                 _selfGuildPage, _maxDmgPage, _totalDmgPage, _maxDmgArrivePage, _totalDmgArrivePage)
const WindowSetup RankingWnd::Setup {.Template = "Assets/Bundles/GUI/RankingWnd/RankingWnd", .On = Layer::Main};

namespace {

using enum RankingWnd::RankingType;
constexpr uint32_t kBack = 17002, kHome = 17008;

// Null if the table has no row for the default id, so callers check the result.
Row<PVPSetSetting> DefaultSet() {
    return Tables().PVPSets.Find(PVPOpenData::PVPDefaultSetId);
}

/// The arena for three teams whose season has begun; null for none.
Row<PVPSetSetting> ThreeTeamSet() {
    // If several seasons are for three teams, the first in the manager's order wins. A season
    // without a row in the table is passed over.
    for (const Ref<PVPOpenData>& season : Service<PVPManager>().OpenDatasForShowRanking()) {
        const Row<PVPSetSetting> set = Tables().PVPSets.Find(season->Id);
        if (set && set->BattleType == PVPBattleType::_3v3) return set;
    }
    return nullptr;
}

/// The damage battle of an event: the latest that is open, else the latest that has begun.
Row<DamageBattleSetting> ArriveBattle() {
    // Read once, so that the filter and the sort judge by the same moment.
    const DateTime now = GData::ServerTime();
    auto battles = RowsWhere(Tables().DamageBattle, [&](Row<DamageBattleSetting> battle) {
        return battle->PlayType == DamageBattlePlayType::Arrive && battle->StartTime <= now;
    });
    // Pairs compare by `IsOpen` first and by `StartTime` second, and `greater` puts the largest in
    // front. An open battle that began on day 3 thus comes before a closed one that began on day
    // 5; of two open ones, the later start wins.
    std::ranges::stable_sort(battles, std::greater {},
                             [&](Row<DamageBattleSetting> battle) { return std::pair(battle->IsOpen(now), battle->StartTime); });
    return battles.IsEmpty() ? nullptr : battles.First();
}

}  // namespace

void RankingWnd::Create(RankingType rankingType, Ref<ReturnTarget> back) {
    Open<RankingWnd>(rankingType, back);
}

Array<Text> RankingWnd::Assets(RankingType, const Ref<ReturnTarget>&) {
    Array<Text> assets {MainBaseBgPath()};
    // `InitPages` takes these atlases with `Loaded`, so both places must build the same paths from
    // the same sets.
    for (Row<PVPSetSetting> set : {DefaultSet(), ThreeTeamSet()}) {
        if (set) assets.Add(GameDefine::PVPRankAtlasPath(set->RankAtlasName));
    }
    return assets;
}

// `InitPages` has to come before `Select`: the tabs need their pages bound, and a page needs its
// arena or play type by the time it is first shown, since it then asks for its ranking.
void RankingWnd::SetData(RankingType tarType, const Ref<ReturnTarget>& back) {
    SetWayBack(back);
    _bg->sprite = Loaded<Sprite>(MainBaseBgPath());
    _backBtnText->text = GetString(back ? kBack : kHome);
    InitPages();
    _tabs.OnShow = {this, [this](RankingType) {
        _ani->Hide();
        _ani->Show();  // plays from the start
    }};
    const bool isOfEvent = tarType == DamageBattleMaxDmg_Arrive || tarType == DamageBattleTotalDmg_Arrive;
    // An event's ranking needs a battle. Without one, both event types open `DamageBattleMaxDmg`,
    // even if `DamageBattleTotalDmg_Arrive` was asked for.
    _tabs.Select(isOfEvent && !ArriveBattle() ? DamageBattleMaxDmg : tarType);
    ShowTabs();
}

void RankingWnd::OnOutdated() {
    if (_news.Missed()) _tabs.Refresh();  // the page asks again if the reply to its first request was lost
}

void RankingWnd::InitPages() {
    auto setUp = [this](RankingPVPPage& page, Row<PVPSetSetting> set) {
        if (set) page.SetArena(set->Id, Loaded<SpriteAtlas>(GameDefine::PVPRankAtlasPath(set->RankAtlasName)));
    };
    setUp(*_pvpPage, DefaultSet());
    setUp(*_pvp3v3Page, ThreeTeamSet());
    _maxDmgArrivePage->SetPlayType(DamageBattlePlayType::Arrive);
    _totalDmgArrivePage->SetPlayType(DamageBattlePlayType::Arrive);
    _tabs.Bind(_rankTabBtns, {{PVP, _pvpPage},
                              {PVP3v3, _pvp3v3Page},
                              {Player, _playerPage},
                              {Guild, _guildPage},
                              {SelfGuild, _selfGuildPage},
                              {DamageBattleMaxDmg, _maxDmgPage},
                              {DamageBattleTotalDmg, _totalDmgPage},
                              {DamageBattleMaxDmg_Arrive, _maxDmgArrivePage},
                              {DamageBattleTotalDmg_Arrive, _totalDmgArrivePage}});
}

void RankingWnd::ShowTabs() {
    const bool hasWar = GetParameter(ParameterDefine::GuildWarBtnShow) != 0,
               hasDamage = GetParameter(ParameterDefine::DamageBattleSwitch) != 0;
    const Row<DamageBattleSetting> arrive = ArriveBattle();
    // Written in both cases, so that no earlier name stays on the tabs when there is no battle.
    for (const Handle<Label>& text : _rankTabBtnArriveTexts) text->text = arrive ? arrive->Name : Text("");
    const std::pair<RankingType, bool> available[] {{PVP3v3, bool(ThreeTeamSet())},
                                                    {Guild, hasWar},
                                                    {SelfGuild, hasWar},
                                                    {DamageBattleMaxDmg, hasDamage},
                                                    {DamageBattleTotalDmg, hasDamage},
                                                    {DamageBattleMaxDmg_Arrive, hasDamage && arrive},
                                                    {DamageBattleTotalDmg_Arrive, hasDamage && arrive}};
    // A type's number is the index of its button, so `_rankTabBtns` must keep the order of
    // `RankingType`: `PVP3v3` is 1, `Guild` is 3. A type inserted in the enum moves all that
    // follow it. `PVP` and `Player` are not in the list, so their buttons stay as they are.
    for (const auto& [type, isThere] : available) _rankTabBtns[static_cast<size_t>(type)]->Show(isThere);
}

}  // namespace game
