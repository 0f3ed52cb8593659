#pragma once

#include "core/Window.h"

namespace protocol {
struct DamageBattlePlayerRanking;
struct PVPRankingData;
}  // namespace protocol

namespace game {

class PlayerRow;
class TeamStrip;
struct RankedPlayer;

/// A player of a ranking, with the team.
class PlayerTeamInfoWnd final : public Window {
    COMPONENT(PlayerTeamInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<PVPRankingData> data);
    /// `canFassPass` shows a button that copies the team, if it has heroes.
    static void Create(Ref<DamageBattlePlayerRanking> data, bool canFassPass);
    void SetData(const Ref<PVPRankingData>& data);
    void SetData(const Ref<DamageBattlePlayerRanking>& data, bool canFassPass);

private:
    Handle<PlayerRow> _player;
    Handle<TeamStrip> _team;
    Handle<Button> _fastPassBtn;

    void ShowPlayer(RankedPlayer player, int64_t power, const Text& guildName);
};

}  // namespace game
