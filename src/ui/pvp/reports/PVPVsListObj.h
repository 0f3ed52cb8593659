#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scroll/ScrollList.h"
#include "protocol/records/PVP.h"
#include "ui/widgets/time/Pulse.h"

namespace protocol {
struct CreateBattleData;
}

namespace game {

class PVPLineup;
class PVPProfile;
class SlotRow;
struct PVPBotSetting;
struct PVPSetSetting;

/// A battle in the arena, seen from the player's side.
struct PVPBattle {
    Ref<PVPReportData> Report;
    Ref<PVPReportClient> Client;  // the other player; null for a bot
    Array<Ref<ShowGetResult>> ShowGetResults {};

    static PVPBattle Of(const Ref<PVPReportData>& report, const Array<Ref<PVPReportClient>>& clients);
    bool IsAttacker() const;
    bool HasWon() const { return IsAttacker() == Report->AtkerWin; }
    /// Null for a player, and for a bot without a row.
    Row<PVPBotSetting> Bot() const;
    bool IsAgainstBot() const { return IsAttacker() && Report->DefenderNpcId != 0; }
    /// The heroes of the other side. Those of a bot are made from its row.
    Array<ReportHero> RivalHeros() const;
    /// How long ago: "3h ago".
    static Text GetShowTime(DateTime updateTime);
};

/// One battle in the log, or in the results of several that were skipped.
class PVPVsListObj final : public ListCell {
    COMPONENT(PVPVsListObj)

public:
    using ReplayAction = Action<Ref<protocol::CreateBattleData>, Guid>;

    /// The action gets the battle and the attacker's account.
    void Init(const Asset<SpriteAtlas>& pvpRankAtlas, ReplayAction replayAction);
    void SetData(Row<PVPSetSetting> pvpSetXml, const PVPBattle& battle);
    void ClickReplayBtn();

protected:
    void OnFrame() override;

private:
    Handle<SceneObject> _winObj, _loseObj;
    Handle<Label> _role, _addScore, _time;
    Handle<PVPProfile> _profile;
    Handle<PVPLineup> _lineup;
    Handle<SlotRow> _rewards;
    Handle<Button> _replayBtn, _infoBtn;
    Asset<SpriteAtlas> _pvpRankAtlas;
    ReplayAction _replayAction;
    PVPBattle _battle;
    Pulse _pulse {1};
};

}  // namespace game
