#include "ui/pvp/reports/PVPVsListObj.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/records/Battles.h"
#include "rules/pvp/PVPRows.h"
#include "rules/pvp/StoredBattle.h"
#include "state/StoredJson.h"
#include "state/managers/Character.h"
#include "ui/pvp/reports/PVPVs3v3ReportWnd.h"
#include "ui/pvp/rivals/PVPProfile.h"
#include "ui/shared/ranking/PVPLineup.h"
#include "ui/widgets/rewards/SlotRow.h"

namespace game {

COMPONENT_FIELDS(PVPVsListObj, _winObj, _loseObj, _role, _addScore, _time, _profile, _lineup, _rewards, _replayBtn, _infoBtn)

namespace {

constexpr uint32_t kDaysAgo = 16101, kHoursAgo = 16102, kMinutesAgo = 16103, kSecondsAgo = 16104;
constexpr uint32_t kDefended = 16264, kAttacked = 16265, kLostScore = 16266, kWonScore = 16267;

}  // namespace

PVPBattle PVPBattle::Of(const Ref<PVPReportData>& report, const Array<Ref<PVPReportClient>>& clients) {
    PVPBattle battle {.Report = report};
    if (battle.IsAgainstBot()) return battle;
    const Guid rival = battle.IsAttacker() ? report->DefenderId : report->AtkerId;
    const auto found = std::ranges::find_if(clients, [&](const auto& client) { return client && client->AccountId == rival; });
    if (found != clients.end()) battle.Client = *found;
    return battle;
}

bool PVPBattle::IsAttacker() const {
    return Report->AtkerId == Service<Character>().AccountId();
}

Row<PVPBotSetting> PVPBattle::Bot() const {
    return IsAgainstBot() ? Tables().PVPBots.Find(Report->DefenderNpcId) : nullptr;
}

Array<ReportHero> PVPBattle::RivalHeros() const {
    if (!IsAgainstBot()) return FromStoredJson<Array<ReportHero>>(IsAttacker() ? Report->DefenderHeros : Report->AtkerHeros);
    Array<ReportHero> heroes;
    for (const Ref<PVPRivalHero>& hero : PVPLineup::OfBot(Bot())) heroes.Add({hero->Wave, hero->Position, hero->Hero});
    return heroes;
}

Text PVPBattle::GetShowTime(DateTime updateTime) {
    const TimeSpan age = GData::ServerTime() - updateTime;
    const int64_t seconds = std::max<int64_t>(age.Ticks / TimeSpan::TicksPerSecond, 1);
    if (seconds >= 86400) return FormatString(kDaysAgo, seconds / 86400);
    if (seconds >= 3600) return FormatString(kHoursAgo, seconds / 3600);
    return seconds >= 60 ? FormatString(kMinutesAgo, seconds / 60) : FormatString(kSecondsAgo, seconds);
}

void PVPVsListObj::Init(const Asset<SpriteAtlas>& pvpRankAtlas, ReplayAction replayAction) {
    _pvpRankAtlas = pvpRankAtlas;
    _replayAction = std::move(replayAction);
    _replayBtn->Click.Add({this, &PVPVsListObj::ClickReplayBtn});
    _infoBtn->Click.Add({this, [this] { PVPVs3v3ReportWnd::Create(_battle); }});
}

void PVPVsListObj::SetData(Row<PVPSetSetting> pvpSetXml, const PVPBattle& battle) {
    _battle = battle;
    const PVPReportData& report = *battle.Report;
    PVPLineup::Heroes heroes;
    for (const ReportHero& hero : battle.RivalHeros())
        heroes.Add(New<PVPRivalHero>({.Wave = hero.Wave, .Position = hero.Position, .Hero = hero.Hero}));
    // A bot's row may have heroes for waves that the arena doesn't have.
    const int64_t power = PVPLineup::PowerOf(heroes, pvpSetXml->BattleType == PVPBattleType::_3v3 ? 0 : 1);
    const PVPPerson rival = battle.IsAgainstBot() ? PVPPerson::Of(battle.Bot()) : PVPPerson::Of(battle.Client);
    _profile->SetData(report.SetId, rival, power, _pvpRankAtlas);
    _lineup->SetData(pvpSetXml->BattleType, heroes);

    const int64_t change = battle.IsAttacker() ? report.AtkerAddScore : report.DefenderAddScore;
    _winObj->Show(battle.HasWon());
    _loseObj->Show(!battle.HasWon());
    _role->text = GetString(battle.IsAttacker() ? kAttacked : kDefended);
    // A loss that costs nothing is no "-0".
    _addScore->text = FormatString(battle.HasWon() || change == 0 ? kWonScore : kLostScore, std::abs(change));
    _time->text = PVPBattle::GetShowTime(report.UpdateTime);

    _infoBtn->Show(pvpSetXml->BattleType == PVPBattleType::_3v3);
    _replayBtn->Show(!report.BattleData.IsEmpty());
    _rewards->Show(!battle.ShowGetResults.IsEmpty());
    _rewards->SetData(battle.ShowGetResults);
}

void PVPVsListObj::OnFrame() {
    if (_battle.Report && _pulse.Beats()) _time->text = PVPBattle::GetShowTime(_battle.Report->UpdateTime);
}

void PVPVsListObj::ClickReplayBtn() {
    if (!_battle.Report || _battle.Report->BattleData.IsEmpty()) return;
    Ref<CreateBattleData> data;
    try {
        data = StoredBattle::Read(_battle.Report->BattleData);
    } catch (const std::exception&) {
        AlertWnd::Create({}, FormatString(kAlertFailure, "BattleData"));
        return;
    }
    _replayAction(data, _battle.Report->AtkerId);
}

}  // namespace game
