// The arena, the guild war, raids and damage battles.

#include "core/Tables.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/PVP.h"
#include "protocol/Raids.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/raids/RaidRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/RaidManager.h"
#include "ui/team/waves/Modes.h"

namespace game {

static constexpr uint32_t kDefenceTitle = 11218, kAttackTitle = 11219, kWaveNumber = 11229, kEachNeedsAHeroText = 13280;
static constexpr uint32_t kPracticeTitle = 11220, kGuildWarTitle = 11221, kRaidTitle = 11222, kTeamForText = 11224,
                          kDamageBattleName = 25001;

// The body must read the members, since the parameters have been moved from by then: testing
// `pvpRival` instead of `_pvpRival` could pick the defense team for an attack. `setId` must name
// an existing row, which is read at once. The team is selected before `ReflashTeam` loads the
// copy.
WndDataSet_PVP::WndDataSet_PVP(uint32_t setId, Ref<PVPPlayerData> playerData, Ref<PVPRivalData> pvpRival, Action<Guid> pvpGoBattleAction)
    : TeamCopy(kEachNeedsAHeroText),
      _pvpSetXml(Tables().PVPSets.Find(setId)),
      _playerData(std::move(playerData)),
      _pvpRival(std::move(pvpRival)),
      _pvpGoBattleAction(std::move(pvpGoBattleAction)) {
    _stageXml = Tables().Stage.Find(_pvpSetXml->StageId);
    _selectTeam = _pvpRival ? PVPTeamData::AtkTeam : PVPTeamData::DefTeam;
    ReflashTeam();
}

PVPBattleType WndDataSet_PVP::BattleType() const {
    return _pvpSetXml->BattleType;
}

int32_t WndDataSet_PVP::WaveAmount() const {
    // Types other than 3v3 count as one wave.
    return BattleType() == PVPBattleType::_3v3 ? MaxWave : 1;
}

int32_t WndDataSet_PVP::GetDefTeamHideNum() const {
    // Without player data the score counts as 0. If no tier is found either, no hero may be
    // hidden.
    const Row<PVPScoreSetting> rank = PVPManager::GetNowScoreSetting(_pvpSetXml->Id, _playerData ? _playerData->Score : 0);
    return rank ? rank->DefTeamHideNum : 0;
}

Text WndDataSet_PVP::Title(const Text& wave) const {
    // The window title passes an empty wave, so one text serves both the title and the names of
    // the waves.
    return FormatString(IsDefence() ? kDefenceTitle : kAttackTitle, _pvpSetXml->Title, wave);
}

Text WndDataSet_PVP::TeamName(int32_t wave) const {
    switch (BattleType()) {
        case PVPBattleType::_1v1: return TitleText();
        case PVPBattleType::_3v3: return Title(FormatString(kWaveNumber, wave));
    }
    // Reached by battle types other than the two above, which get no name.
    return "";
}

WndDataSetBase::SlotParts WndDataSet_PVP::Parts() const {
    // An empty `HideNum` and 0 differ: for an attack it is empty and `UpdatePVPHideNum` does
    // nothing, while a defense limit of 0 still counts and reports, but offers no switch to heroes
    // who are not hidden.
    return {.Command = true, .HideNum = IsDefence() ? std::optional(GetDefTeamHideNum()) : std::nullopt};
}

Members WndDataSet_PVP::StoredTeam() const {
    const PVPManager& arena = Service<PVPManager>();
    // The mode decides which stored team is read, in line with `_selectTeam` from the constructor.
    return MembersOf(IsDefence() ? arena.GetDefTeam(_pvpSetXml->Id) : arena.GetAtkTeam(_pvpSetXml->Id));
}

void WndDataSet_PVP::SendTeam(const Members&, int32_t, HPEditTeamWnd& sender) const {
    // A save covers the waves together, so it takes `AllWaves` and ignores the slots of the one on
    // screen.
    sender.Send(
        New<C2M_PVPEditTeam>({.SetId = _pvpSetXml->Id, .Team = _selectTeam, .PVPEditTeamDatas = RecordsOf<PVPEditTeamData>(AllWaves())}));
}

void WndDataSet_PVP::GoBattleDo() {
    // Valid for an attack only, as a defense has no rival to read the account from.
    _pvpGoBattleAction(_pvpRival->AccountId);
}

WndDataSet_GuildWar::WndDataSet_GuildWar(Ref<GuildWarBossClient> guildWarBossData, GoAction guildWarGoBattleAction, bool test)
    : GuildWarBossData(std::move(guildWarBossData)), Test(test), _guildWarGoBattleAction(std::move(guildWarGoBattleAction)) {
    const int32_t lastUsed = PlayerPrefsManager::GuildWarLastUseTeam.Get();
    // The remembered team may no longer exist. With 3 teams, a stored 2 is kept, while 0 and 4
    // fall back to `DefaultTeam`. `std::cmp_less_equal` compares the signed and the unsigned
    // number by value.
    _selectTeam = lastUsed >= 1 && std::cmp_less_equal(lastUsed, TeamAmount()) ? lastUsed : GuildWarTeamData::DefaultTeam;
    // Without a boss the teams can still be edited, but no stage is set.
    if (!GuildWarBossData) return;
    const GuildWarBossIndex index = Tables().GuildWarBossGroup.GetBossIndex(GuildWarBossData->WarId, GuildWarBossData->SerialNo);
    if (Row<GuildWarBossSetting> boss = Tables().GuildWarBosses.Find(index)) _stageXml = Tables().Stage.Find(boss->StageId);
}

void WndDataSet_GuildWar::SetSelectTeam(uint32_t selectTeam) {
    // Stored at each switch, so that the constructor opens the same team next time.
    PlayerPrefsManager::GuildWarLastUseTeam.Set(static_cast<int32_t>(selectTeam));
    _selectTeam = selectTeam;
}

uint32_t WndDataSet_GuildWar::TeamAmount() const {
    return GetParameter<uint32_t>(ParameterDefine::GuildWarTeamNum);
}

Text WndDataSet_GuildWar::TitleText() const {
    return GetString(Test ? kPracticeTitle : kGuildWarTitle);
}

HeroEligibility WndDataSet_GuildWar::CheckHeroBanAction(uint32_t, const Guid& heroUid) const {
    const Ref<GuildMemberClient> member = Service<GuildManager>().GetMember(Service<Character>().AccountId());
    // Outside a guild no hero can be used, and this holds in a practice too, since `Test` is not
    // looked at before this point.
    if (!member) return {.Usable = false, .Spent = true};
    // Until the player has attacked this boss, the heroes in `SelfLastLaunchHeros` may fight again.
    const bool mayGoAgain =
        GuildWarBossData && !GuildWarBossData->SelfLastLaunch && GuildWarBossData->SelfLastLaunchHeros.Contains(heroUid);
    // The exception comes first: a hero it covers does not count as spent even if today's record
    // lists them.
    const bool spent = !mayGoAgain && GuildManager::GetNowTodayWar(GData::ServerTime(), member, ResetTime()).Heros.Contains(heroUid);
    // In a practice, a hero who has fought today is usable and spent at once: the slot still shows
    // the mark, but the hero may join.
    return {.Usable = Test || !spent, .Spent = spent};
}

Members WndDataSet_GuildWar::AllWaves() const {
    // Reads the team by `_selectTeam`, so the result changes after `SetSelectTeam`.
    return MembersOf(Service<GuildManager>().GetTeam(_selectTeam));
}

void WndDataSet_GuildWar::SendTeam(const Members& slots, int32_t, HPEditTeamWnd& sender) const {
    // Sends the slots for the selected team alone; the other teams are not part of the message.
    sender.Send(New<C2M_GuildWarEditTeam>({.Team = _selectTeam, .GuildWarEditTeamDatas = RecordsOf<GuildWarEditTeamData>(slots)}));
}

WndDataSet_Raid::WndDataSet_Raid(Row<RaidBossSetting> bossXml, Action<> raidGoBattleAction, bool needLoop)
    : NeedLoopBattle(needLoop), _raidGoBattleAction(std::move(raidGoBattleAction)) {
    // Without a boss row the costs stay 0 and the text for battles in a row keeps its default,
    // though `NeedLoopBattle` holds what was passed.
    if (!bossXml) return;
    _stageXml = Tables().Stage.Find(bossXml->StageId);
    // Permanent raids use their area's id as the team number, so bosses of the same area share a
    // team. In other cases `_selectTeam` keeps the default of the base class, which is the shared
    // team.
    if (Row<ArriveSetting> area = Tables().Arrive.Find(bossXml->ArriveId); area && area->Type == ArriveType::常駐RAID)
        _selectTeam = bossXml->ArriveId;
    CostItemId = bossXml->TicketId;
    CostItemAmount = bossXml->TicketNum;
    LoopBattleContent = bossXml->Name;
}

WndDataSet_Raid::WndDataSet_Raid(Row<ArriveBossSetting> bossXml, Action<> raidGoBattleAction)
    : _raidGoBattleAction(std::move(raidGoBattleAction)) {
    // Sets nothing but the stage: event bosses use the shared team, offer no battles in a row and
    // have no ticket cost.
    if (bossXml) _stageXml = Tables().Stage.Find(bossXml->StageId);
}

Text WndDataSet_Raid::TitleText() const {
    return GetString(kRaidTitle);
}

Members WndDataSet_Raid::AllWaves() const {
    return MembersOf(Service<RaidManager>().GetTeam(_selectTeam));
}

void WndDataSet_Raid::SendTeam(const Members& slots, int32_t, HPEditTeamWnd& sender) const {
    // `_selectTeam` is the same key that `AllWaves` reads by, so a save goes back to the team that
    // was loaded.
    sender.Send(New<C2M_RaidEditTeam>({.Team = _selectTeam, .RaidEditTeamDatas = RecordsOf<RaidEditTeamData>(slots)}));
}

WndDataSet_DamageBattle::WndDataSet_DamageBattle(Row<DamageBattleSetting> damageBattleXml, Action<> goBattleAction)
    : _goBattleAction(std::move(goBattleAction)) {
    // The row is read without a check, so the caller must pass an existing one.
    _stageXml = Tables().Stage.Find(damageBattleXml->StageId);
    // The id of the battle doubles as the team number, which keeps the teams of different battles
    // apart.
    _selectTeam = damageBattleXml->Id;
}

Text WndDataSet_DamageBattle::TitleText() const {
    return FormatString(kTeamForText, GetString(kDamageBattleName));
}

Members WndDataSet_DamageBattle::AllWaves() const {
    return MembersOf(Service<DamageBattleManager>().GetTeam(_selectTeam));
}

void WndDataSet_DamageBattle::SendTeam(const Members& slots, int32_t, HPEditTeamWnd& sender) const {
    // The slots are the whole team here, so nothing has to be merged in before sending.
    sender.Send(New<C2M_DamageBattleEditTeam>({.Team = _selectTeam, .EditTeamDatas = RecordsOf<DamageBattleEditTeamData>(slots)}));
}

}  // namespace game
