#pragma once

#include "core/ReturnTarget.h"

namespace protocol {
struct GuildWarBossRaidClient;
struct M2C_CreateGuildWarBattle;
struct M2C_CreateRaid;
struct M2C_JoinRaid;
struct M2C_UpdateGuildWarRaid;
struct M2C_UpdateRaid;
struct RaidClient;
}  // namespace protocol

namespace game {

class BattleExit;
class BattleModel;
class BattleRaidInfo;
class RaidHelpWnd;
class SelectTargetInfo;
class SpeedControl;

/// The boss of a raid or a guild war: several players fight it, each in a battle of their own. Each client sends the server its steps so
/// far, and takes the damage of the others as steps of its own battle. The server ends the fight by a notice. In other battles this does
/// nothing.
class SharedFight final : public Component {
    COMPONENT(SharedFight)

public:
    /// Raids and guild wars need the reply that began the battle.
    void Initialize(std::shared_ptr<BattleModel> model, const Ref<ProtocolBase>& beginReply);
    bool IsOn() const;
    const Ref<RaidClient>& Raid() const { return _raid; }

    /// Sends an update every few seconds until the fight is decided.
    Routine SendUpdates();
    /// Sends the last update, after the ruling. Without a notice of the end, an alert leads out of the battle.
    void SendEnd();

    /// True once the server has ended the fight. Commands are refused then.
    bool HasEnded() const { return _raidEnd; }
    /// True once the end screen opens. No further action begins then.
    bool HasEndScreen() const { return _hasEndScreen; }
    /// Stops the battle and the action that is being shown.
    Action<> BreakOffAction;
    /// Stops the battle and closes what lies over it. The end screen can come at any moment, also over the open menu.
    void StopForEndScreen();

private:
    static constexpr double UpdateRaidTime = 5;  // real seconds
    Handle<BattleExit> _exit;
    Handle<BattleRaidInfo> _raidInfo;
    Handle<SelectTargetInfo> _selectTargetInfo;
    Handle<SpeedControl> _speedControl;
    Handle<RaidHelpWnd> _raidHelpTemplate;

    std::shared_ptr<BattleModel> _model;
    Ref<M2C_CreateGuildWarBattle> _createGuildWarBattle;
    Ref<GuildWarBossRaidClient> _guildWarBossRaid;
    Ref<M2C_CreateRaid> _createRaidBattle;  // a raid has either this or the next
    Ref<M2C_JoinRaid> _joinRaidBattle;
    Ref<RaidClient> _raid;
    bool _raidEnd = false, _hasEndScreen = false;
    RoutineHandle _endNoticeTimeOut;

    void InitializeGuildWar(const Ref<ProtocolBase>& beginReply);
    void InitializeRaid(const Ref<ProtocolBase>& beginReply);
    /// True once the server or this battle's own model has decided the fight.
    bool IsDecided() const;
    /// Returns false, and sends nothing, when there is no boss.
    bool SendUpdate(bool clientEnd);
    void UpdateRaidHandled(const Ref<M2C_UpdateRaid>& protocol);
    void UpdateGuildWarRaidHandled(const Ref<M2C_UpdateGuildWarRaid>& protocol);
    void FinalUpdateRefused(int32_t code);
    template <class State>
    void ApplyUpdate(Ref<State>& held, const Ref<State>& raid, bool end);
    void AwaitEndNotice();
    Routine TimeOutEndNotice();
    void OpenRaidHelp();
    Routine CallForHelp(bool guildHelp, bool worldHelp);
};

}  // namespace game
