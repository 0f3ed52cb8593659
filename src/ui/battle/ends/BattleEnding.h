#pragma once

#include "core/ReturnTarget.h"
#include "engine/assets/Asset.h"

namespace protocol {
struct M2C_CreateArriveBossBattle;
struct M2C_CreateDamageBattle;
struct M2C_EndGuildWarRaid;
struct M2C_EndRaid;
struct M2C_VerifyArriveBossBattle;
struct M2C_VerifyDamageBattle;
}  // namespace protocol

namespace game {

class AutoBattleControl;
class BattleExit;
class BattleField;
class BattleLoseShow;
class BattleModel;
class BattleReport;
class DamageBattleReportWnd;
class GuildBossDamageResultWnd;
class LoopBattleArea;
class NextBattle;
class SharedFight;
struct BattleReportInfo;

/// Ends a decided battle: sends its steps to the server, and opens the panel for the verdict.
class BattleEnding final : public Component {
    COMPONENT(BattleEnding)

public:
    Asset<SpriteAtlas> PVPRankAtlas;

    void Initialize(std::shared_ptr<const BattleModel> model, const BattleEntry& entry);
    void SendBattleEnd();

private:
    Handle<BattleField> _field;
    Handle<SharedFight> _sharedFight;
    Handle<NextBattle> _nextBattle;
    Handle<BattleExit> _exit;
    Handle<AutoBattleControl> _autoBattleControl;
    Handle<LoopBattleArea> _loopBattleArea;
    /// What is hidden when the result opens.
    Array<Handle<SceneObject>> _controls;
    Handle<BattleReport> _battleReportTemplate;
    Handle<game::BattleLoseShow> _battleLoseShowTemplate;
    Handle<DamageBattleReportWnd> _damageBattleReportWndTemplate;
    Handle<GuildBossDamageResultWnd> _guildBossDamageResultWndTemplate;

    std::shared_ptr<const BattleModel> _model;
    bool _isReplay = false;
    Guid _attackerId;
    Ref<M2C_CreateArriveBossBattle> _createArriveBossBattle;
    Ref<M2C_CreateDamageBattle> _createDamageBattle;
    bool _isRaidReportOpen = false;

    /// Sends the request with the steps and who has won. Leaves the battle if the verdict can't be shown.
    template <class Request>
    Routine Submit(Ref<Request> request, void (BattleEnding::*recv)(Ref<typename Request::Reply>));
    template <class Request>
    Routine AwaitVerdict(Ref<Request> request, void (BattleEnding::*recv)(Ref<typename Request::Reply>));
    /// Gives up a request that waits too long for a connection. Its own time-out begins only when it has gone out.
    static Routine LimitWaitForConnection();
    /// Asks whether to send the end of the battle again or to leave.
    void SendBattleEndTimeouts();
    void EndReplay();

    // The server's verdicts.
    void BattleEnd(Ref<M2C_BattleEnd> recv);
    void VerifyArriveBossHandled(Ref<M2C_VerifyArriveBossBattle> protocol);
    void VerifyDamageBattleHandled(Ref<M2C_VerifyDamageBattle> protocol);
    void EndRaidHandled(const Ref<M2C_EndRaid>& protocol);
    void EndGuildWarRaidHandled(const Ref<M2C_EndGuildWarRaid>& protocol);
    /// The story that is due after this win; 0 for none.
    uint32_t StoryAfterWin(const M2C_BattleEnd& recv) const;

    // The panels.
    void HideControls();
    void OpenNormalBattleReport(const Ref<M2C_BattleEnd>& recv);
    void OpenReport(const BattleReportInfo& info, Action<> openEndAction, Action<> backAction);
    void CheckShowAlertGuildWarPt(const BattleReportInfo& info);
    void ReportBack(const Ref<M2C_BattleEnd>& recv);
    void BattleLoseShow();
};

}  // namespace game
