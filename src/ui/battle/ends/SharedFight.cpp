#include "ui/battle/ends/SharedFight.h"

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/ScreenLocks.h"
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertTexts.h"
#include "network/Network.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "rules/battle/BattleModel.h"
#include "state/handlers/SharedBossHandlers.h"
#include "state/managers/Character.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/SelectTargetInfo.h"
#include "ui/battle/ends/BattleExit.h"
#include "ui/battle/ends/BattleRaidInfo.h"
#include "ui/raids/RaidRescuePlayerWnd.h"

namespace game {

COMPONENT_FIELDS(SharedFight, _exit, _raidInfo, _selectTargetInfo, _speedControl, _raidHelpTemplate)

namespace {

constexpr double kEndNoticeSeconds = 10;
constexpr uint32_t kBattleIsNotOver = 197, kUpdateRefused = 198, kOnlyOwnerCallsForHelp = 21117;

/// The boss of the first wave that has one, on the field or not.
Ref<BattleUnit> FirstBoss(const BattleModel& model) {
    for (const UnitWaveInfo& wave : model.RightWaves) {
        auto found = std::ranges::find_if(wave.Units, [](const Ref<BattleUnit>& unit) { return unit->IsBoss; });
        if (found != wave.Units.end()) return *found;
    }
    return nullptr;
}

/// Fills in the fields that both kinds of update have, and sends it.
template <class Update>
void Send(Update update, const auto& begin, const BattleModel& model, const BattleUnit& boss) {
    update.selfDmg = boss.StartHP + begin.selfInitDmg - boss.HP() - model.BossOtherDmg;
    update.Orders = model.BattleOrders;
    update.selfInitDmg = begin.selfInitDmg;
    update.otherInitDmg = begin.otherInitDmg;
    update.battleData = begin.battleData;
    update.otherHash = begin.otherHash;
    Network::SendProtocol(New(std::move(update)));
}

int64_t DamageOf(const auto& state, const Guid& accountId) {
    auto found = std::ranges::find_if(state.Dmgs, [&](const auto& entry) { return entry && entry->AccountId == accountId; });
    return found == state.Dmgs.end() ? 0 : (*found)->Dmg;
}

template <class T>
void CloseIfOpen() {
    if (const Handle<T> wnd = World::FindFirst<T>()) wnd->CloseWnd();
}

}  // namespace

void SharedFight::Initialize(std::shared_ptr<BattleModel> model, const Ref<ProtocolBase>& beginReply) {
    _model = std::move(model);
    if (_model->Kind() == BattleKind::GuildWar) InitializeGuildWar(beginReply);
    if (_model->Kind() == BattleKind::Raid) InitializeRaid(beginReply);
    const Func<Ref<RaidClient>()> getRaid {this, [this] { return _raid; }};
    const Action<> showPlayers {this, [this] { RaidRescuePlayerWnd::Create(_raid); }};
    _raidInfo->Initialize(getRaid, showPlayers, {this, &SharedFight::OpenRaidHelp});
}

void SharedFight::InitializeGuildWar(const Ref<ProtocolBase>& beginReply) {
    _createGuildWarBattle = beginReply.As<M2C_CreateGuildWarBattle>();
    _guildWarBossRaid = _createGuildWarBattle->raid;
    M2C_UpdateGuildWarRaidHandler::onHandled.Add({this, &SharedFight::UpdateGuildWarRaidHandled});
}

void SharedFight::InitializeRaid(const Ref<ProtocolBase>& beginReply) {
    _createRaidBattle = beginReply.As<M2C_CreateRaid>();
    _joinRaidBattle = beginReply.As<M2C_JoinRaid>();
    _raid = _createRaidBattle ? _createRaidBattle->raid : _joinRaidBattle->raid;
    M2C_UpdateRaidHandler::OnHandled.Add({this, &SharedFight::UpdateRaidHandled});
}

bool SharedFight::IsOn() const {
    return _model->Kind() == BattleKind::GuildWar || _model->Kind() == BattleKind::Raid;
}

// Updates.

Routine SharedFight::SendUpdates() {
    while (!IsDecided() && !_exit->HasBegun()) {
        SendUpdate(/*clientEnd=*/false);
        co_await RealSeconds {UpdateRaidTime};
    }
}

bool SharedFight::IsDecided() const {
    return _raidEnd || _model->Result != RulingResult::None;
}

bool SharedFight::SendUpdate(bool clientEnd) {
    const Ref<BattleUnit> boss = _guildWarBossRaid && !clientEnd ? _model->GetBoss() : FirstBoss(*_model);
    if (!boss || (!_raid && !_guildWarBossRaid)) return false;
    if (_guildWarBossRaid) {
        const M2C_CreateGuildWarBattle& begin = *_createGuildWarBattle;
        Send(C2M_UpdateGuildWarRaid {.test = begin.test, .id = _guildWarBossRaid->Id, .ClientEnd = clientEnd, .bossData = begin.bossData},
             begin, *_model, *boss);
    } else {
        const C2M_UpdateRaid update {.id = _raid->Id, .ClientEnd = clientEnd};
        if (_createRaidBattle) {
            Send(update, *_createRaidBattle, *_model, *boss);
        } else {
            Send(update, *_joinRaidBattle, *_model, *boss);
        }
    }
    return true;
}

void SharedFight::UpdateRaidHandled(const Ref<M2C_UpdateRaid>& protocol) {
    if (protocol->result == M2C_UpdateRaid::ResultType::Success) return ApplyUpdate(_raid, protocol->raid, protocol->battleEnd);
    LogManager::LogWarningFormat("M2C_UpdateRaid resutl error, result : {0}", protocol->result);
    if (protocol->ClientEnd) FinalUpdateRefused(static_cast<int32_t>(protocol->result));
}

void SharedFight::UpdateGuildWarRaidHandled(const Ref<M2C_UpdateGuildWarRaid>& protocol) {
    if (protocol->Result == M2C_UpdateGuildWarRaid::ResultType::Success) {
        return ApplyUpdate(_guildWarBossRaid, protocol->raid, protocol->battleEnd);
    }
    LogManager::LogWarningFormat("M2C_UpdateGuildWarRaid resutl error, result : {0}", protocol->Result);
    if (protocol->ClientEnd) FinalUpdateRefused(static_cast<int32_t>(protocol->Result));
}

void SharedFight::FinalUpdateRefused(int32_t code) {
    StopForEndScreen();
    _exit->AlertAndExit(FormatString(kUpdateRefused, code));
}

template <class State>
void SharedFight::ApplyUpdate(Ref<State>& held, const Ref<State>& raid, bool end) {
    if (!raid || !held || raid->Id != held->Id) return;
    const Ref<State> before = std::exchange(held, raid);
    if (_raidInfo->IsShown()) _raidInfo->UpdateData();  // once a report has hidden it, it stays hidden
    if (IsDecided()) return;
    _raidEnd = end;
    if (end) AwaitEndNotice();
    for (const auto& entry : raid->Dmgs) {
        if (!entry || entry->AccountId == Service<Character>().AccountId()) continue;
        const int64_t more = entry->Dmg - DamageOf(*before, entry->AccountId);
        if (more > 0) _model->TakeStep(BattleOrder::OrderType::Raid_Boss_OtherDmg, more);
    }
    _selectTargetInfo->UpdateBossHP();
}

// The end.

void SharedFight::SendEnd() {
    if (_raidEnd) return;
    const bool isSent = SendUpdate(/*clientEnd=*/true);
    if (!isSent) return _exit->AlertAndExit(GetString(kBattleIsNotOver));
    AwaitEndNotice();
}

void SharedFight::AwaitEndNotice() {
    if (!_hasEndScreen && !_endNoticeTimeOut.IsRunning()) _endNoticeTimeOut = Start(TimeOutEndNotice());
}

Routine SharedFight::TimeOutEndNotice() {
    {
        const ConnectingOverlay overlay;  // as for the requests that end other battles
        co_await AwakeSeconds {kEndNoticeSeconds};
    }
    if (!Network::IsSessionOver()) _exit->AlertAndExit(GetString(kAlertTimeOut));
}

void SharedFight::StopForEndScreen() {
    _hasEndScreen = _raidEnd = true;
    _endNoticeTimeOut.Stop();
    _exit->TakeBackAlert();  // or the end screen would open beneath it
    _exit->CloseOtherOverlay();
    BreakOffAction();
    CloseIfOpen<RaidRescuePlayerWnd>();
    CloseIfOpen<RaidHelpWnd>();
    _speedControl->SetNeedChangeSpeed(false);
}

// The raid's strip.

void SharedFight::OpenRaidHelp() {
    if (_raid->AccountId != Service<Character>().AccountId()) return AlertMessage::Create(GetString(kOnlyOwnerCallsForHelp));
    RaidHelpWnd::Create(_raidHelpTemplate, {this, [this](bool guild, bool world) { Start(CallForHelp(guild, world)); }}, _raid);
}

Routine SharedFight::CallForHelp(bool guildHelp, bool worldHelp) {
    auto reply = co_await Ask(New<C2M_UpdateRaidHelp>({.id = _raid->Id, .guildHelp = guildHelp, .worldHelp = worldHelp}));
    if (!reply) co_return;
    _raid->FriendHelp = reply->friendHelp;
    _raid->GuildHelp = reply->guildHelp;
    _raid->WorldHelp = reply->worldHelp;
    if (_raidInfo->IsShown()) _raidInfo->UpdateData();
}

}  // namespace game
