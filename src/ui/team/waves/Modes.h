#pragma once

// The seven modes of the wave editor.

#include "ui/team/HPEditTeamWnd.h"
#include "ui/team/waves/WndDataSetBase.h"

namespace game {

struct PVPSetSetting;
enum class PVPBattleType : int32_t;

/// Edits one wave. The other two of an EX team are saved as they are stored, without what was taken from them.
class WndDataSet_Tower final : public WndDataSetBase {
public:
    explicit WndDataSet_Tower(Row<TowerStageSetting> towerStageXml);

    bool UseNormal() const override;
    Text TitleText() const override;
    Text TeamName(int32_t wave) const override;
    EditTeamUse GetTeamSuggessType() const override { return UseNormal() ? EditTeamUse::Tower : EditTeamUse::TowerEx; }
    HeroState GetStateAction(const BattleUnit& hero) const override;
    bool HaveTeamChange() const override { return !_clearOtherWaveHeroIds.IsEmpty() || !_clearOtherWaveEquipIds.IsEmpty(); }
    void SetOtherWaveHeroEmpty(const Array<Guid>& heroIds, int32_t) override { _clearOtherWaveHeroIds.AddRange(heroIds); }
    void SetOtherWaveEquipEmpty(const Array<Guid>& equipIds, int32_t) override { _clearOtherWaveEquipIds.AddRange(equipIds); }
    std::set<Guid> EquipsOfOtherWaves(int32_t wave) const override;
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;
    void OnSaved() override;

protected:
    Members AllWaves() const override;
    Members OtherWaves(int32_t wave) const override;

private:
    Row<TowerStageSetting> _towerStageXml;
    Array<Guid> _clearOtherWaveHeroIds, _clearOtherWaveEquipIds;

    Text TowerName() const;
};

/// One wave, whose heroes keep HP and Spirit for the run.
class WndDataSet_Expedition final : public WndDataSetBase {
public:
    explicit WndDataSet_Expedition(Row<ExpeditionSetting> expeditionXml);

    bool UseNormal() const override { return true; }
    Text TitleText() const override;
    Text TeamName(int32_t wave) const override;
    EditTeamUse GetTeamSuggessType() const override { return EditTeamUse::Expedition; }
    HeroState GetStateAction(const BattleUnit& hero) const override;
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;

protected:
    Members AllWaves() const override;

private:
    Row<ExpeditionSetting> _expeditionXml;

    bool IsOfEvent() const;
};

/// A team for each of the three waves of a stage.
class WndDataSet_Temple final : public TeamCopy {
public:
    WndDataSet_Temple(Row<TempleStageSetting> templeStageXml, Action<> goBattleAction);

    Text TitleText() const override;
    Text TeamName(int32_t wave) const override;
    EditTeamUse GetTeamSuggessType() const override;
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;
    void GoBattleDo() override { _goBattleAction(); }

protected:
    Members StoredTeam() const override;

private:
    Action<> _goBattleAction;
};

/// Edits the attacking team if there is a rival, else the defense team.
class WndDataSet_PVP final : public TeamCopy {
public:
    WndDataSet_PVP(uint32_t setId, Ref<PVPPlayerData> playerData, Ref<PVPRivalData> pvpRival, Action<Guid> pvpGoBattleAction);

    const Ref<PVPRivalData>& PVPRival() const { return _pvpRival; }
    PVPBattleType BattleType() const;
    /// How many heroes the defense team may hide in the player's tier.
    int32_t GetDefTeamHideNum() const;

    Text TitleText() const override { return Title(""); }
    Text TeamName(int32_t wave) const override;
    EditTeamUse GetTeamSuggessType() const override { return EditTeamUse::PVP; }
    SlotParts Parts() const override;
    bool IsDefence() const override { return !_pvpRival; }
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;
    void OnSaved() override { ReflashTeam(); }
    void GoBattleDo() override;

protected:
    Members StoredTeam() const override;
    int32_t WaveAmount() const override;

private:
    Row<PVPSetSetting> _pvpSetXml;
    Ref<PVPPlayerData> _playerData;
    Ref<PVPRivalData> _pvpRival;
    Action<Guid> _pvpGoBattleAction;

    Text Title(const Text& wave) const;
};

/// The only mode with several teams. A hero fights once a day; the limits of the stage don't apply.
class WndDataSet_GuildWar final : public WndDataSetBase {
public:
    using GoAction = Action<Ref<GuildWarBossClient>, uint32_t>;

    WndDataSet_GuildWar(Ref<GuildWarBossClient> guildWarBossData, GoAction guildWarGoBattleAction, bool test);

    const Ref<GuildWarBossClient> GuildWarBossData;
    /// A practice, which costs nothing and which spent heroes may join.
    const bool Test;

    void SetSelectTeam(uint32_t selectTeam) override;
    uint32_t TeamAmount() const override;
    Text TitleText() const override;
    EditTeamUse GetTeamSuggessType() const override { return EditTeamUse::GuildBoss; }
    HeroEligibility CheckHeroBanAction(uint32_t heroId, const Guid& heroUid) const override;
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;
    void GoBattleDo() override { _guildWarGoBattleAction(GuildWarBossData, _selectTeam); }

protected:
    Members AllWaves() const override;

private:
    GoAction _guildWarGoBattleAction;
};

/// Against the boss of a raid or of an event. Each permanent raid has a team of its own; the others share one.
class WndDataSet_Raid final : public WndDataSetBase {
public:
    WndDataSet_Raid(Row<RaidBossSetting> bossXml, Action<> raidGoBattleAction, bool needLoop);
    WndDataSet_Raid(Row<ArriveBossSetting> bossXml, Action<> raidGoBattleAction);

    // For battles in a row: whether they are offered, what each costs, and what they are called.
    bool NeedLoopBattle = false;
    uint32_t CostItemId = 0, CostItemAmount = 0;
    Text LoopBattleContent;

    Text TitleText() const override;
    EditTeamUse GetTeamSuggessType() const override { return EditTeamUse::Raid; }
    SlotParts Parts() const override { return {.Command = true}; }
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;
    void GoBattleDo() override { _raidGoBattleAction(); }

protected:
    Members AllWaves() const override;

private:
    Action<> _raidGoBattleAction;
};

/// Each damage battle has a team of its own.
class WndDataSet_DamageBattle final : public WndDataSetBase {
public:
    WndDataSet_DamageBattle(Row<DamageBattleSetting> damageBattleXml, Action<> goBattleAction);

    Text TitleText() const override;
    EditTeamUse GetTeamSuggessType() const override { return EditTeamUse::Raid; }
    void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const override;
    void GoBattleDo() override { _goBattleAction(); }

protected:
    Members AllWaves() const override;

private:
    Action<> _goBattleAction;
};

}  // namespace game
