#include "ui/team/HPEditTeamWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/LoopBattleManager.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/team/waves/EditPvpActionWnd.h"
#include "ui/team/waves/HPTeamMember.h"
#include "ui/team/waves/Modes.h"
#include "ui/team/waves/OpponentPanels.h"

namespace game {

COMPONENT_FIELDS(HPEditTeamWnd, _titleText, _pvpHideValue, _pvpHideObj, _teamMemberSet, _panels, _showStageAdd)
const WindowSetup HPEditTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/HPEditTeamWnd", .On = Layer::Front};

static constexpr uint32_t kNeedsAHeroText = 20056, kEachNeedsAHeroText = 13280, kFoughtTodayText = 1036;

void HPEditTeamWnd::CreateForTower(Row<TowerStageSetting> towerStageXml, int32_t wave, Action<> closeAction,
                                   const std::optional<TeamClearShowData>& clearShowData) {
    LoadWnd(std::make_shared<WndDataSet_Tower>(towerStageXml), wave, closeAction, clearShowData);
}

void HPEditTeamWnd::CreateForExpedition(Row<ExpeditionSetting> expeditionXml, int32_t wave, Action<> closeAction,
                                        const std::optional<TeamClearShowData>& clearShowData) {
    LoadWnd(std::make_shared<WndDataSet_Expedition>(expeditionXml), wave, closeAction, clearShowData);
}

void HPEditTeamWnd::CreateForTemple(Row<TempleStageSetting> templeStageXml, Action<> goBattleAction) {
    LoadWnd(std::make_shared<WndDataSet_Temple>(templeStageXml, goBattleAction));
}

void HPEditTeamWnd::CreateForPVP(uint32_t setId, Ref<PVPPlayerData> playerData, Ref<PVPRivalData> pvpRival, Action<> closeAction,
                                 Action<Guid> pvpGoBattleAction) {
    LoadWnd(std::make_shared<WndDataSet_PVP>(setId, playerData, pvpRival, pvpGoBattleAction), 1, closeAction);
}

void HPEditTeamWnd::CreateForGuildWar(Ref<GuildWarBossClient> guildWarBossData,
                                      Action<Ref<GuildWarBossClient>, uint32_t> guildWarGoBattleAction, bool test) {
    LoadWnd(std::make_shared<WndDataSet_GuildWar>(guildWarBossData, guildWarGoBattleAction, test));
}

void HPEditTeamWnd::CreateForRaid(Row<RaidBossSetting> bossXml, Action<> raidGoBattleAction, bool needLoop) {
    LoadWnd(std::make_shared<WndDataSet_Raid>(bossXml, raidGoBattleAction, needLoop));
}

void HPEditTeamWnd::CreateForRaid(Row<ArriveBossSetting> bossXml, Action<> raidGoBattleAction) {
    LoadWnd(std::make_shared<WndDataSet_Raid>(bossXml, raidGoBattleAction));
}

void HPEditTeamWnd::CreateForDamageBattle(Row<DamageBattleSetting> damageBattleXml, Action<> goBattleAction) {
    LoadWnd(std::make_shared<WndDataSet_DamageBattle>(damageBattleXml, goBattleAction));
}

void HPEditTeamWnd::LoadWnd(std::shared_ptr<WndDataSetBase> wndDataSet, int32_t wave, Action<> closeAction,
                            const std::optional<TeamClearShowData>& clearShowData) {
    Open<HPEditTeamWnd>(closeAction, wndDataSet, wave, clearShowData);
}

void HPEditTeamWnd::SetData(std::shared_ptr<WndDataSetBase> wndDataSet, int32_t wave,
                            const std::optional<TeamClearShowData>& clearShowData) {
    constexpr SaveQuestion kAboutDefence {.Comment = 13285, .Save = 13286, .Drop = 13287};
    constexpr SaveQuestion kAboutOthers {.Comment = 11213, .Save = 1002, .Drop = 11214};

    _wndDataSet = std::move(wndDataSet);
    const WndDataSetBase& mode = *_wndDataSet;
    _wave = wave;
    _selectTeam = mode.SelectTeam();
    _titleText->text = mode.TitleText();
    _pvpHideObj->Show(mode.Parts().HideNum > 0);
    for (const Handle<OpponentPanel>& panel : _panels) {
        panel->GoBattleBack = {this, &HPEditTeamWnd::GoBattleClick};
        panel->ChangeWave = {this, &HPEditTeamWnd::ChangeWave};
        panel->SetData(mode, wave);
    }
    _teamMemberSet->InitObj(mode, {this, &HPEditTeamWnd::ClickCommandBtn}, {this, &HPEditTeamWnd::UpdatePVPHideNum});
    InitEditor({_teamMemberSet->Slots().begin(), _teamMemberSet->Slots().end()},
               {.StageXml = mode.StageXml(),
                .SuggestUse = mode.GetTeamSuggessType(),
                .TeamAmount = mode.TeamAmount(),
                .Question = mode.IsDefence() ? kAboutDefence : kAboutOthers,
                .Rules = RulesOfMode()});
    SetTeamData();
    TryPassClearTeamData(clearShowData);
}

TeamRules HPEditTeamWnd::RulesOfMode() {
    return {.CheckBanAction = {this, [this](uint32_t id, const Guid& uid) { return _wndDataSet->CheckHeroBanAction(id, uid); }},
            .GetStateAction = {this, [this](const BattleUnit& hero) { return _wndDataSet->GetStateAction(hero); }},
            .CheckOtherWaveAction = {this, [this](const Guid& hero) { return _wndDataSet->CheckHeroOtherWaveAction(hero, _wave); }},
            .CheckEquipOtherWaveAction = {this, [this](const Guid& piece) { return _wndDataSet->CheckEquipOtherWaveAction(piece, _wave); }},
            .ShowStageAdd = _showStageAdd};
}

Text HPEditTeamWnd::TeamName() const {
    return _wndDataSet->TeamName(_wave);
}

Members HPEditTeamWnd::StoredMembers() const {
    return _wndDataSet->GetWaveTeam(_wave);
}

void HPEditTeamWnd::Refresh() {
    TeamEditor::Refresh();
    _teamMemberSet->UpdatePVPHideNum();
    for (const Handle<OpponentPanel>& panel : _panels) {
        if (panel->IsShown()) panel->UpdateCost();
    }
}

void HPEditTeamWnd::UpdatePVPHideNum(int32_t realHideNum, int32_t canHideNum) {
    _pvpHideValue->text = Format("{0}/{1}", realHideNum, canHideNum);
}

// Heroes, gear and commands.

void HPEditTeamWnd::SelectHeroCallBack(TeamHeros selectHeros, Array<Guid> setOtherWaveEmptys) {
    for (const Handle<HPTeamMember>& slot : _teamMemberSet->Slots()) {
        if (!_wndDataSet->IsDefence() && slot->ShowsCommand && slot->Data().IsEmptyData()) slot->PresetAttack();
    }
    _wndDataSet->SetOtherWaveHeroEmpty(setOtherWaveEmptys, _wave);
    TeamEditor::SelectHeroCallBack(selectHeros, {});
}

void HPEditTeamWnd::EditEquipCallBack(TeamEquips datas, Array<Guid> setOtherWaveEmptys) {
    _wndDataSet->SetOtherWaveEquipEmpty(setOtherWaveEmptys, _wave);
    TeamEditor::EditEquipCallBack(datas, {});
}

std::set<Guid> HPEditTeamWnd::EquipsOfOtherWaves() const {
    return _wndDataSet->EquipsOfOtherWaves(_wave);
}

void HPEditTeamWnd::ClickCommandBtn(HPTeamMember& member) {
    EditCommands commands;
    for (const Handle<HPTeamMember>& slot : _teamMemberSet->Slots()) {
        if (const Ref<BattleUnit> hero = slot->GetBattleUnit()) commands[slot->Data().Position] = {hero->Id, slot->Data().Command};
    }
    auto editCommandCallBack = [this](EditCommands edited) {
        for (const auto& [position, entry] : edited) _teamMemberSet->Slots()[position - 1]->SetCommand(entry.Command);
    };
    EditPvpActionWnd::Create(member.Data().Position, commands, !_wndDataSet->IsDefence(), {this, editCommandCallBack});
}

// Other waves and teams.

void HPEditTeamWnd::ChangeWave(int32_t wave) {
    if (wave == _wave) return;
    _wndDataSet->UpdateTempWaveTeam(EditedMembers(_wave), _wave);
    _wave = wave;
    for (const Handle<OpponentPanel>& panel : _panels) {
        if (panel->IsShown()) panel->UpdateWave(wave);
    }
    SetCanDrag(false);
    SetTeamData();
}

void HPEditTeamWnd::SelectTeam(uint32_t team) {
    _wndDataSet->SetSelectTeam(team);
    _selectTeam = _wndDataSet->SelectTeam();
    SetTeamData();
}

// Saving, and going to battle.

bool HPEditTeamWnd::HaveTeamChange() const {
    return TeamEditor::HaveTeamChange() || _wndDataSet->HaveTeamChange();
}

void HPEditTeamWnd::SaveTeamChange(Action<> saveEndAction) {
    if (_protocolLock) return;
    const Members slots = EditedMembers(_wave);
    _wndDataSet->UpdateTempWaveTeam(slots, _wave);
    if (const auto empty = _wndDataSet->FindEmptyWave()) {
        if (empty->Wave == _wave) {
            AlertWnd::Create(empty->Text);
            return;
        }
        ChangeWave(empty->Wave);
        return AlertMessage::Create(GetString(kEachNeedsAHeroText));
    }
    _saveEndAction = std::move(saveEndAction);
    _wndDataSet->SendTeam(slots, _wave, *this);
}

void HPEditTeamWnd::Saved() {
    _wndDataSet->OnSaved();
    _saveEndAction();
}

void HPEditTeamWnd::GoBattleClick(int32_t loopTimes) {
    if (IsAllEmpty()) return AlertMessage::Create(GetString(kNeedsAHeroText));
    // The server would refuse the hero too, but only after this window has closed.
    for (const Handle<HPTeamMember>& slot : _teamMemberSet->Slots()) {
        const Ref<BattleUnit> hero = slot->GetBattleUnit();
        if (!hero) continue;
        const HeroEligibility eligibility = _wndDataSet->CheckHeroBanAction(hero->Id, hero->UniqueId);
        if (eligibility.Usable) continue;
        if (eligibility.Spent) return AlertMessage::Create(GetString(kFoughtTodayText));
        return StagePlay::ShowRefusal(CreateBattleResultType::HeroCanNotIn);
    }
    if (!HaveTeamChange()) return GoBattle(loopTimes);
    SaveTeamChange({this, [this, loopTimes] { GoBattle(loopTimes); }});
}

void HPEditTeamWnd::GoBattle(int32_t loopTimes) {
    // Set only now: after a failed save, the count would repeat whichever battle came next.
    Service<LoopBattleManager>().Start(loopTimes);
    const std::shared_ptr<WndDataSetBase> mode = _wndDataSet;
    CloseWnd();
    mode->GoBattleDo();
}

}  // namespace game
