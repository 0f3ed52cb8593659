// Raids and guild wars: several players fight one boss, each in a battle of their own. Each tells the server its steps so far, and takes
// what the others have dealt as steps of its own battle. The server ends the fight by a notice.

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "network/Network.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "state/handlers/SharedBossHandlers.h"
#include "state/managers/Character.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleRaidInfo.h"
#include "ui/battle/ends/BattleReport.h"
#include "ui/battle/ends/BossResults.h"
#include "ui/battle/ends/LoopBattleArea.h"
#include "ui/raids/RaidBossBattleReportWnd.h"
#include "ui/raids/RaidRescuePlayerWnd.h"

namespace game {

namespace {

constexpr double kEndNoticeSeconds = 10;
// The first is a pattern that FinalUpdateRefused fills with the result code; the other two are
// shown as they stand.
constexpr uint32_t kUpdateRefused = 198, kRequestTimeOut = 1006, kOnlyOwnerCallsForHelp = 21117;

/// Of the first wave that has one, on the field or not.
Ref<BattleUnit> FirstBoss(const BattleModel& model) {
    // Goes through the right side's waves in their order and ends with null if none holds a boss,
    // in which case SendUpdateSharedBoss sends nothing.
    for (const UnitWaveInfo& wave : model.RightWaves) {
        auto found = std::ranges::find_if(wave.Units, [](const Ref<BattleUnit>& unit) { return unit->IsBoss; });
        if (found != wave.Units.end()) return *found;
    }
    return nullptr;
}

/// Completes an update with what both kinds tell, and sends it.
template <class Update>
void Send(Update update, const auto& begin, const BattleModel& model, const BattleUnit& boss) {
    // All that the boss has lost in this battle, less what came in from others, plus the damage
    // the begin reply credited to this player. With StartHP 700, selfInitDmg 100, HP 450 and
    // BossOtherDmg 50 this gives 700 + 100 - 450 - 50 = 300.
    update.selfDmg = boss.StartHP + begin.selfInitDmg - boss.HP() - model.BossOtherDmg;
    // The whole list goes out with each update, not just the steps since the last one.
    update.Orders = model.BattleOrders;
    update.selfInitDmg = begin.selfInitDmg;
    update.otherInitDmg = begin.otherInitDmg;
    update.battleData = begin.battleData;
    update.otherHash = begin.otherHash;
    Network::SendProtocol(New(std::move(update)));
}

// An account without an entry counts as 0, so the first damage of a player who has just appeared
// is taken in full by ReceivedUpdate.
int64_t DamageOf(const auto& state, const Guid& accountId) {
    auto found = std::ranges::find_if(state.Dmgs, [&](const auto& entry) { return entry && entry->AccountId == accountId; });
    return found == state.Dmgs.end() ? 0 : (*found)->Dmg;
}

}  // namespace

void BattleWnd::InitializeMode() {
    if (Kind() == BattleKind::GuildWar) InitializeGuildWar();
    if (Kind() == BattleKind::Raid) InitializeRaid();
    // Each cast gives null when the begin reply is of another type, so whether one of these is set
    // also tells how the battle began.
    _createArriveBossBattle = Ref<M2C_CreateArriveBossBattle>::From(_beginReply);
    _createDamageBattle = Ref<M2C_CreateDamageBattle>::From(_beginReply);
    if (_createDamageBattle) _outcome.SelfRanking = _createDamageBattle->selfRanking;  // until the end brings a newer one
}

void BattleWnd::InitializeGuildWar() {
    _createGuildWarBattle = Ref<M2C_CreateGuildWarBattle>::From(_beginReply);
    // From here on a set _guildWarBossRaid marks the battle as a guild war, and
    // SendUpdateSharedBoss picks its message by it.
    _guildWarBossRaid = _createGuildWarBattle->raid;
    _updateNotices = M2C_UpdateGuildWarRaidHandler::onHandled.Add({this, &BattleWnd::UpdateGuildWarRaidHandled});
    _endNotices = M2C_EndGuildWarRaidHandler::onHandled.Add({this, &BattleWnd::EndGuildWarRaidHandled});
}

void BattleWnd::InitializeRaid() {
    _createRaidBattle = Ref<M2C_CreateRaid>::From(_beginReply);
    _joinRaidBattle = Ref<M2C_JoinRaid>::From(_beginReply);
    // A raid is entered by creating or by joining it. The strip reads _raid through a callback, so
    // _raid has to be set before UpdateData.
    _raid = _createRaidBattle ? _createRaidBattle->raid : _joinRaidBattle->raid;
    _raidInfo->UpdateData();
    _updateNotices = M2C_UpdateRaidHandler::OnHandled.Add({this, &BattleWnd::UpdateRaidHandled});
    _endNotices = M2C_EndRaidHandler::OnHandled.Add({this, &BattleWnd::EndRaidHandled});
}

// The same two tokens serve raids and guild wars, and the removal does not ask which of the two
// had subscribed.
void BattleWnd::DeleteProtocolHandler() {
    M2C_UpdateRaidHandler::OnHandled.Remove(_updateNotices);
    M2C_EndRaidHandler::OnHandled.Remove(_endNotices);
    M2C_UpdateGuildWarRaidHandler::onHandled.Remove(_updateNotices);
    M2C_EndGuildWarRaidHandler::onHandled.Remove(_endNotices);
}

// Updates.

bool BattleWnd::IsSharedBossOver() const {
    // True once the server has declared the end, an end screen has been prepared, or the model has
    // reached a result of its own.
    return _raidEnd || _model->Result != RulingResult::None;
}

// Despite its name, _lastUpdateRaid holds the earliest time for the next update. If UpdateRaidTime
// were 5, an update at 100 would set it to 105, and calls before 105 would return here. It moves
// on before the sending, so an attempt that finds no boss also waits its turn.
void BattleWnd::CheckUpdateSharedBoss() {
    if (IsSharedBossOver() || _isExitBattle || Clock::RealNow() < _lastUpdateRaid) return;
    _lastUpdateRaid = Clock::RealNow() + UpdateRaidTime;
    SendUpdateSharedBoss(false);
}

// Returns whether an update went out. It does not without a boss or without a shared fight being
// held.
bool BattleWnd::SendUpdateSharedBoss(bool clientEnd) {
    // Only a guild war's running updates ask the model for its boss. Raids, and the final update
    // of either kind, search all the waves, so a boss who is not on the field is found too.
    const Ref<BattleUnit> boss = _guildWarBossRaid && !clientEnd ? _model->GetBoss() : FirstBoss(*_model);
    if (!boss || (!_raid && !_guildWarBossRaid)) return false;
    if (_guildWarBossRaid) {
        const M2C_CreateGuildWarBattle& begin = *_createGuildWarBattle;
        Send(C2M_UpdateGuildWarRaid {.test = begin.test, .id = _guildWarBossRaid->Id, .ClientEnd = clientEnd, .bossData = begin.bossData},
             begin, *_model, *boss);
    } else {
        const C2M_UpdateRaid update {.id = _raid->Id, .ClientEnd = clientEnd};
        // The two replies are of different types, so the choice is between two instances of Send
        // and not between two arguments.
        _createRaidBattle ? Send(update, *_createRaidBattle, *_model, *boss) : Send(update, *_joinRaidBattle, *_model, *boss);
    }
    return true;
}

// A refusal in mid-fight is only logged, since the next update carries all the orders again. After
// the final update no other follows, so its refusal leads out of the battle.
void BattleWnd::UpdateRaidHandled(const Ref<M2C_UpdateRaid>& protocol) {
    if (protocol->result == M2C_UpdateRaid::ResultType::Success) return ReceivedUpdate(_raid, protocol->raid, protocol->battleEnd);
    LogManager::LogWarningFormat("M2C_UpdateRaid resutl error, result : {0}", protocol->result);
    if (protocol->ClientEnd) FinalUpdateRefused(static_cast<int32_t>(protocol->result));
}

void BattleWnd::UpdateGuildWarRaidHandled(const Ref<M2C_UpdateGuildWarRaid>& protocol) {
    if (protocol->Result == M2C_UpdateGuildWarRaid::ResultType::Success) {
        return ReceivedUpdate(_guildWarBossRaid, protocol->raid, protocol->battleEnd);
    }
    LogManager::LogWarningFormat("M2C_UpdateGuildWarRaid resutl error, result : {0}", protocol->Result);
    if (protocol->ClientEnd) FinalUpdateRefused(static_cast<int32_t>(protocol->Result));
}

void BattleWnd::FinalUpdateRefused(int32_t code) {
    // This comes first because it can delete an open alert, which must not be the one raised on
    // the next line.
    StopForEndScreen();
    AlertAndExit(FormatString(kUpdateRefused, code));
}

// Replaces the held state and turns the growth of every other player's damage into a step of this
// battle. If an account stood at 300 and now stands at 450, a step of 150 is recorded and applied.
template <class State>
void BattleWnd::ReceivedUpdate(Ref<State>& held, const Ref<State>& raid, bool end) {
    if (!raid || !held || raid->Id != held->Id) return;
    // The old state is kept for the comparison below. The swap comes before the check for the end,
    // so the strip shows the newest numbers even when no more steps are taken.
    const Ref<State> before = std::exchange(held, raid);
    if (_raidInfo->IsShown()) _raidInfo->UpdateData();  // a report has hidden it for good
    if (IsSharedBossOver()) return;
    // Set only after the check above, so the damage that arrives together with the end still
    // enters the battle.
    _raidEnd = end;
    if (end) AwaitEndNotice();
    for (const auto& entry : raid->Dmgs) {
        // This player's own damage is already in the model through the battle itself, and would
        // count twice.
        if (!entry || entry->AccountId == Service<Character>().AccountId()) continue;
        if (const int64_t more = entry->Dmg - DamageOf(*before, entry->AccountId); more > 0) RaidBossOtherDmg(more);
    }
    _selectTargetInfo->UpdateBossHP();
}

// The step goes into the orders as well as the model, so the list sent to the server accounts for
// the HP that others took.
void BattleWnd::RaidBossOtherDmg(int64_t otherDmg) {
    _model->RecordBattleOrder(OrderType::Raid_Boss_OtherDmg, otherDmg);
    _model->RaidBossOtherDmg(otherDmg);
}

// The end.

void BattleWnd::AwaitEndNotice() {
    // Begins the ten seconds of waiting once. A second call changes nothing while they run, and
    // none are needed when an end screen is already there.
    if (!_hasEndScreen && !_endNoticeTimeOut.IsRunning()) _endNoticeTimeOut = Start(TimeOutEndNotice());
}

Routine BattleWnd::TimeOutEndNotice() {
    co_await RealSeconds {kEndNoticeSeconds};
    AlertAndExit(GetString(kRequestTimeOut));
}

// With both flags set, SkillAnimation starts no further skill, CheckUpdateSharedBoss sends nothing
// more and ReceivedUpdate adds no more steps.
void BattleWnd::StopForEndScreen() {
    _hasEndScreen = _raidEnd = true;
    _endNoticeTimeOut.Stop();
    if (_exitAfterAlert.IsRunning()) {  // the notice comes after all, and would open beneath the alert about it
        _exitAfterAlert.Stop();
        if (AlertWnd::Instance) AlertWnd::Instance->Delete();
    }
    CloseOtherOverlay();
    _speedControl->SetNeedChangeSpeed(false);
}

void BattleWnd::EndRaidHandled(const Ref<M2C_EndRaid>& protocol) {
    // A repeated notice must not open a second report.
    if (std::exchange(_isRaidReportOpen, true)) return;
    StopForEndScreen();
    // Repeated battles go on only if the raid carries a KillTime; without a raid, or with a
    // default KillTime, the loop ends here.
    if (!_raid || _raid->KillTime == DateTime()) _loopBattleArea->LoopEnd();
    RaidBossBattleReportWnd::Create(_raid, protocol->ShowAddProficiencyResult, protocol->reward, _model->LeftActionUnits,
                                    {this, &BattleWnd::ExitBattle}, {this, &BattleWnd::LoopBattleStartWait});
}

void BattleWnd::EndGuildWarRaidHandled(const Ref<M2C_EndGuildWarRaid>& protocol) {
    StopForEndScreen();
    const Action<> exit {this, &BattleWnd::ExitBattle};
    // While the boss has HP left, the damage window stands alone and its closing leaves the
    // battle. Otherwise the report comes first and holds the exit, and the damage window opened
    // from it gets an empty action.
    if (protocol->bossHP > 0) return GuildBossDamageResultWnd::Create(_guildBossDamageResultWndTemplate, exit, protocol);
    OpenReport(BattleReportInfo(BattleKind::GuildWar),
               {this, [this, protocol] { GuildBossDamageResultWnd::Create(_guildBossDamageResultWndTemplate, {}, protocol); }}, exit);
}

// The raid's strip.

void BattleWnd::InitializeRaidInfo() {
    // The callbacks read _raid when they are called, because ReceivedUpdate replaces the object
    // during the battle.
    _raidInfo->Initialize({this, [this] { return _raid; }}, {this, [this] { RaidRescuePlayerWnd::Create(_raid); }},
                          {this, &BattleWnd::OpenRaidHelp});
}

void BattleWnd::OpenRaidHelp() {
    if (_raid->AccountId != Service<Character>().AccountId()) return AlertMessage::Create(GetString(kOnlyOwnerCallsForHelp));
    RaidHelpWnd::Create(_raidHelpTemplate, {this, [this](bool guild, bool world) { Start(CallForHelp(guild, world)); }}, _raid);
}

Routine BattleWnd::CallForHelp(bool guildHelp, bool worldHelp) {
    auto reply = co_await Ask(New<C2M_UpdateRaidHelp>({.id = _raid->Id, .guildHelp = guildHelp, .worldHelp = worldHelp}));
    if (!reply) co_return;
    // Written to the raid held now, which an update may have replaced while the reply was awaited.
    _raid->FriendHelp = reply->friendHelp;
    _raid->GuildHelp = reply->guildHelp;
    _raid->WorldHelp = reply->worldHelp;
    if (_raidInfo->IsShown()) _raidInfo->UpdateData();
}

}  // namespace game
