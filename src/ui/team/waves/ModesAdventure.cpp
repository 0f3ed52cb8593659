// Towers, expeditions and the temple.

#include "core/Tables.h"
#include "libs/utilities/Format.h"
#include "protocol/Expeditions.h"
#include "protocol/Temples.h"
#include "protocol/Towers.h"
#include "rules/battle/BattleUnit.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/TempleManager.h"
#include "state/managers/TowerManager.h"
#include "ui/stages/expedition/ExpeditionFacts.h"
#include "ui/team/waves/Modes.h"

namespace game {

namespace {

constexpr uint32_t kTowerTitle = 11201, kTowerTeam = 11203, kTowerExTeam = 11204;
constexpr uint32_t kExpeditionTitle = 11216, kExpeditionTeam = 11217, kEventExpeditionTitle = 11223;
constexpr uint32_t kTeamOf = 11224, kTempleName = 37002, kNeedsAHeroText = 20056;

/// No record, and a negative HP, stand for a hero who is unhurt.
HeroState KeptState(const BattleUnit& hero, const auto& record) {
    // An HP of 0 passes the test and stays 0, so a fallen hero is not healed. A record with HP -1
    // and ST 30 gives full HP and 30 ST; without a record ST is 0.
    return {.IsKept = true, .Hp = record && record->HP >= 0 ? record->HP : hero.MaxHP(), .St = record ? record->ST : 0};
}

}  // namespace

// `UseNormal` reads `_towerStageXml`, which the initializer list has already set. The difficulty
// picks the team for good, so one object serves either the normal or the EX team.
WndDataSet_Tower::WndDataSet_Tower(Row<TowerStageSetting> towerStageXml) : _towerStageXml(towerStageXml) {
    _stageXml = Tables().Stage.Find(towerStageXml->StageId);
    _selectTeam = UseNormal() ? TowerTeamData::NormalTeam : TowerTeamData::ExTeam;
}

bool WndDataSet_Tower::UseNormal() const {
    return _towerStageXml->DiffType == DifficultType::Normal;
}

Text WndDataSet_Tower::TowerName() const {
    Row<TowerSetting> tower = Tables().Tower.Find(_towerStageXml->TowerId);
    // A stage whose tower has no row gets an empty name, and the title is still built around it.
    if (!tower) return "";
    return UseNormal() ? tower->Title : tower->TitleEx;
}

Text WndDataSet_Tower::TitleText() const {
    return FormatString(kTowerTitle, TowerName());
}

Text WndDataSet_Tower::TeamName(int32_t wave) const {
    return UseNormal() ? FormatString(kTowerTeam, TowerName()) : FormatString(kTowerExTeam, TowerName(), wave);
}

HeroState WndDataSet_Tower::GetStateAction(const BattleUnit& hero) const {
    // HP and ST carry over in the normal tower only; an EX team uses the state of the base class.
    if (!UseNormal()) return WndDataSetBase::GetStateAction(hero);
    return KeptState(hero, Service<TowerManager>().GetHeroStates(_towerStageXml->TowerId, hero.UniqueId));
}

Members WndDataSet_Tower::AllWaves() const {
    const TowerManager& towers = Service<TowerManager>();
    return MembersOf(UseNormal() ? towers.GetNormalTeam(_towerStageXml->TowerId) : towers.GetExTeam(_towerStageXml->TowerId));
}

Members WndDataSet_Tower::OtherWaves(int32_t wave) const {
    // A normal team has a single wave, so there is nothing beside it.
    Members others = UseNormal() ? Members() : OtherExWaves(_towerStageXml->TowerId, wave);
    for (HpTeamMemberData& member : others) {
        // Heroes and gear moved into the edited wave are removed from the stored ones here, on a
        // copy. Otherwise the saved team would hold them twice. A hero who stays can still lose
        // gear, so `TakeOff` runs for each member.
        if (_clearOtherWaveHeroIds.Contains(member.HeroId)) member = member.Emptied();
        member.TakeOff(_clearOtherWaveEquipIds);
    }
    return others;
}

std::set<Guid> WndDataSet_Tower::EquipsOfOtherWaves(int32_t wave) const {
    // Compares against the stored EX team, leaving out the wave being edited.
    return UseNormal() ? std::set<Guid>() : EquipsOf(OutsideWave(AllWaves(), wave));
}

void WndDataSet_Tower::SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const {
    // The message carries the whole team: for EX the two other waves come first and the edited
    // slots after them, for a normal team just the slots.
    Members members = OtherWaves(wave);
    members.AddRange(slots);
    sender.Send(New<C2M_TowerEditTeam>(
        {.TowerId = _towerStageXml->TowerId, .Team = _selectTeam, .TowerEditTeamDatas = RecordsOf<TowerEditTeamData>(members)}));
}

void WndDataSet_Tower::OnSaved() {
    // The removals were part of the saved team. Emptying both lists also makes `HaveTeamChange`
    // false again.
    _clearOtherWaveHeroIds.Clear();
    _clearOtherWaveEquipIds.Clear();
}

WndDataSet_Expedition::WndDataSet_Expedition(Row<ExpeditionSetting> expeditionXml) : _expeditionXml(expeditionXml) {
    // If no stage is reached, `_stageXml` is left as the base class set it; the team is chosen in
    // either case.
    if (Row<ExpeditionStageSetting> node = ExpeditionFacts::StageReached(*expeditionXml)) _stageXml = Tables().Stage.Find(node->StageId);
    _selectTeam = ExpeditionTeamOf(expeditionXml);
}

bool WndDataSet_Expedition::IsOfEvent() const {
    return ExpeditionFacts::IsEvent(*_expeditionXml);
}

Text WndDataSet_Expedition::TitleText() const {
    // Event expeditions carry their own name in the text, while the others share a fixed one.
    return IsOfEvent() ? FormatString(kEventExpeditionTitle, _expeditionXml->ExpeditionName) : GetString(kExpeditionTitle);
}

Text WndDataSet_Expedition::TeamName(int32_t) const {
    return IsOfEvent() ? FormatString(kTeamOf, _expeditionXml->ExpeditionName) : GetString(kExpeditionTeam);
}

HeroState WndDataSet_Expedition::GetStateAction(const BattleUnit& hero) const {
    // Unlike the tower, this has no exception: the heroes of an expedition take their state from
    // its records.
    return KeptState(hero, Service<ExpeditionManager>().GetHeroStates(_expeditionXml, hero.UniqueId));
}

Members WndDataSet_Expedition::AllWaves() const {
    return MembersOf(Service<ExpeditionManager>().GetTeam(_selectTeam));
}

void WndDataSet_Expedition::SendTeam(const Members& slots, int32_t, HPEditTeamWnd& sender) const {
    // There is one wave, so the slots are the complete team and the wave number is not needed.
    sender.Send(New<C2M_ExpeditionEditTeam>({.Team = _selectTeam, .ExpeditionEditTeamDatas = RecordsOf<ExpeditionEditTeamData>(slots)}));
}

// `ReflashTeam` is called here and not left to the base constructor, because a virtual call made
// there would not reach this class's `StoredTeam`. `_selectTeam` has to be set first, as
// `StoredTeam` looks the team up by it.
WndDataSet_Temple::WndDataSet_Temple(Row<TempleStageSetting> templeStageXml, Action<> goBattleAction)
    : TeamCopy(kNeedsAHeroText), _goBattleAction(std::move(goBattleAction)) {
    _stageXml = Tables().Stage.Find(templeStageXml->StageId);
    _selectTeam = templeStageXml->DiffType == TempleDiffType::EX難度 ? TempleTeamData::ExTeam : TempleTeamData::NormalTeam;
    ReflashTeam();
}

Text WndDataSet_Temple::TitleText() const {
    return FormatString(kTeamOf, GetString(kTempleName));
}

Text WndDataSet_Temple::TeamName(int32_t wave) const {
    // Wave 2 gives the title, a space and "2".
    return Format("{0} {1}", TitleText(), wave);
}

EditTeamUse WndDataSet_Temple::GetTeamSuggessType() const {
    // The temple has no use of its own and borrows those of the tower, matched by difficulty.
    return _selectTeam == TempleTeamData::ExTeam ? EditTeamUse::TowerEx : EditTeamUse::Tower;
}

Members WndDataSet_Temple::StoredTeam() const {
    return MembersOf(Service<TempleManager>().GetTeam(_selectTeam));
}

void WndDataSet_Temple::SendTeam(const Members&, int32_t, HPEditTeamWnd& sender) const {
    // Saves what `AllWaves` returns instead of the passed slots, which cover a single wave.
    sender.Send(New<C2M_TempleEditTeam>({.Team = _selectTeam, .EditTeamDatas = RecordsOf<TempleEditTeamData>(AllWaves())}));
}

}  // namespace game
