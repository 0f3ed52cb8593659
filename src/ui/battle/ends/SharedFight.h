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

/// The boss of a raid or a guild war: several players fight it, each in a battle of their own. Each tells the server its steps so far, and
/// takes what the others have dealt as steps of its own battle. The server ends the fight by a notice. In other battles it does nothing.
class SharedFight final : public Component {
    COMPONENT(SharedFight)

public:
    /// Takes what the kind needs of the reply that began the battle, which is there and of the right type.
    void Initialize(std::shared_ptr<BattleModel> model, const Ref<ProtocolBase>& beginReply);
    bool IsOn() const;
    const Ref<RaidClient>& Raid() const { return _raid; }

    /// Tells the server every few seconds, until the fight is over.
    Routine SendUpdates();
    /// The last update, after the ruling. The notice of the end follows, or an alert leads out.
    void SendEnd();

    /// The server has ended the fight: commands are refused.
    bool HasEnded() const { return _raidEnd; }
    /// The end screen stands: no further action begins.
    bool HasEndScreen() const { return _hasEndScreen; }
    /// Ends the one that is being shown.
    Action<> BreakOffAction;
    /// Makes way for the end screen, which can come at any moment, also into the open menu.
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
    Ref<M2C_CreateRaid> _createRaidBattle;  // one of these two
    Ref<M2C_JoinRaid> _joinRaidBattle;
    Ref<RaidClient> _raid;
    bool _raidEnd = false, _hasEndScreen = false;
    RoutineHandle _endNoticeTimeOut;

    void InitializeGuildWar(const Ref<ProtocolBase>& beginReply);
    void InitializeRaid(const Ref<ProtocolBase>& beginReply);
    /// By the server, or by this battle's own model.
    bool IsDecided() const;
    /// False when there is no boss to tell of.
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
