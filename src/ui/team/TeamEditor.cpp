#include "ui/team/TeamEditor.h"

#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "rules/battle/BattleUnit.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/team/MemberSlot.h"
#include "ui/team/TeamPages.h"
#include "ui/team/copies/PassNormalTeamWnd.h"
#include "ui/team/pickers/EditEquipWnd.h"
#include "ui/team/pickers/TeamSelectHeroWnd.h"
#include "ui/team/suggest/EditTeamSuggestWnd.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(TeamEditor, _teamNameText, _teamSelectHeroWndTemplate, _editEquipWndTemplate, _teamPageTemplate, _battlePowerText,
                 _backBtn, _fastPassBtn, _allClearBtn, _recommonSetBtn, _recommonBtn, _sureBtn, _changePositionBtn, _changePositionBackBtn,
                 _previousBtn, _nextBtn, _previous_next_Area, _teamPageParent, _changePositionBackArea, _allClearBtnMask,
                 _changePositionMasks)

static constexpr uint32_t kSkippedHeroesText = 6070;

void TeamEditor::OnCreated() {
    _backBtn->Click.Add({this, [this] { CheckTeamChange({this, &Window::CloseWnd}); }});
    _fastPassBtn->Click.Add({this, &TeamEditor::FastPassBtnClick});
    _allClearBtn->Click.Add({this, &TeamEditor::ClickAllClearBtn});
    _recommonSetBtn->Click.Add({this, &TeamEditor::ClickRecommonSetBtn});
    _recommonBtn->Click.Add({this, &TeamEditor::ClickRecommonBtn});
    _sureBtn->Click.Add({this, &TeamEditor::ClickSureBtn});
    _changePositionBtn->Click.Add({this, [this] { SetCanDrag(true); }});
    _changePositionBackBtn->Click.Add({this, [this] { SetCanDrag(false); }});
    _previousBtn->Click.Add({this, [this] { TurnTeam(-1); }});
    _nextBtn->Click.Add({this, [this] { TurnTeam(1); }});
}

void TeamEditor::InitEditor(Array<Handle<MemberSlot>> slots, Purpose purpose) {
    _slots = std::move(slots);
    _purpose = std::move(purpose);
    for (uint8_t position = 0; const Handle<MemberSlot>& slot : _slots) {
        slot->Initialize(++position, _purpose.Rules);
        slot->ClickAction = {this, &TeamEditor::TeamMemberClickBack};
        slot->ClickEquipAction = {this, &TeamEditor::MemberEquipClickBack};
    }
    const bool hasSeveral = _purpose.TeamAmount > 1;
    _previous_next_Area->Show(hasSeveral);
    while (hasSeveral && _teamPages.Count() < _purpose.TeamAmount)
        _teamPages.Emplace(Duplicate(_teamPageTemplate, _teamPageParent))->Show();
    SetCanDrag(false);
}

void TeamEditor::SetTeamData() {
    _teamNameText->text = TeamName();
    const Members stored = StoredMembers();
    for (const Handle<MemberSlot>& slot : _slots) slot->SetTeamMemberData(stored);
    for (uint32_t team = 0; const Handle<TeamPage>& page : _teamPages) page->SetSelect(++team == _selectTeam);
    Refresh();
}

void TeamEditor::Refresh() {
    int64_t power = 0;
    for (const Handle<MemberSlot>& slot : _slots) power += slot->BattlePower();
    _battlePowerText->text = Format("{0}", power);
    _allClearBtnMask->Show(_canDrag || IsAllEmpty());
}

void TeamEditor::OnOutdated() {
    _teamNameText->text = TeamName();
    const Members stored = StoredMembers();  // after a late reply to a save, these are the edits
    for (const Handle<MemberSlot>& slot : _slots) {
        slot->SetStored(stored);
        slot->UpdateData();
    }
    Refresh();
}

Members TeamEditor::EditedMembers(int32_t wave) const {
    Members members;
    for (const Handle<MemberSlot>& slot : _slots) members.Emplace(slot->Data()).Wave = wave;
    return members;
}

bool TeamEditor::IsAllEmpty() const {
    return std::ranges::all_of(EditedMembers(), &HpTeamMemberData::IsEmptyData);
}

bool TeamEditor::HaveTeamChange() const {
    return std::ranges::any_of(_slots, [](const Handle<MemberSlot>& slot) { return slot->HaveChange(); });
}

void TeamEditor::SetCanDrag(bool canDrag) {
    _canDrag = canDrag;
    _changePositionBtn->Show(!canDrag);
    _changePositionBackArea->Show(canDrag);
    for (const Handle<SceneObject>& mask : _changePositionMasks) mask->Show(canDrag);
    for (const Handle<MemberSlot>& slot : _slots) slot->SetCanDrag(canDrag);
    Refresh();
}

// The pickers.

void TeamEditor::TeamMemberClickBack(MemberSlot& member) {
    TeamHeros heros;
    std::ranges::transform(_slots, heros.begin(), [](const Handle<MemberSlot>& slot) { return slot->GetBattleUnit(); });
    TeamSelectHeroWnd::Create(_teamSelectHeroWndTemplate, {this, &TeamEditor::SelectHeroCallBack}, member.Data().Position - 1, heros,
                              _purpose.Rules);
}

void TeamEditor::SelectHeroCallBack(TeamHeros selectHeros, Array<Guid>) {
    for (size_t i = 0; i < _slots.Count(); ++i) _slots[i]->ChangeHeroId(selectHeros.at(i) ? selectHeros.at(i)->UniqueId : Guid());
    Refresh();
}

void TeamEditor::MemberEquipClickBack(MemberSlot& member) {
    TeamEquips worn;
    std::ranges::transform(_slots, worn.begin(), [](const Handle<MemberSlot>& slot) { return slot->Data().Worn(); });
    EditEquipWnd::Create(_editEquipWndTemplate, {this, &TeamEditor::EditEquipCallBack}, member.Data().Position - 1, worn, _purpose.Rules);
}

void TeamEditor::EditEquipCallBack(TeamEquips datas, Array<Guid>) {
    for (size_t i = 0; i < _slots.Count(); ++i) {
        if (datas.at(i)) _slots[i]->EditEquipEndUpdate(*datas.at(i));
    }
    Refresh();
}

// Filling all places at once.

void TeamEditor::Fill(const Lineup& lineup) {
    SelectHeroCallBack(lineup.Heros, {});
    EditEquipCallBack(lineup.Equips, {});
}

void TeamEditor::TryPassClearTeamData(const std::optional<TeamClearShowData>& clearShowData) {
    std::set<Guid> usedEquips;
    if (clearShowData) Fill(FitClearWave(ClearWaveOf(*clearShowData, 1), usedEquips, _purpose.Rules));
}

void TeamEditor::FastPassBtnClick() {
    PassNormalTeamWnd::Create({this, [this](Ref<TeamData> team) {
        const Lineup lineup = CopyStageTeam(team, _purpose.Rules);
        Fill(lineup);
        if (lineup.HasSkipped) AlertMessage::Create(GetString(kSkippedHeroesText));
    }});
}

void TeamEditor::ClickRecommonSetBtn() {
    EditTeamSuggestWnd::Create(EditTeamSuggestData(_purpose.SuggestUse), {this, &TeamEditor::EditTeamSuggestWndCallBack});
}

void TeamEditor::ClickRecommonBtn() {
    EditTeamSuggestWndCallBack(EditTeamSuggestData(_purpose.SuggestUse));
}

void TeamEditor::EditTeamSuggestWndCallBack(EditTeamSuggestData data) {
    const TeamRules& rules = _purpose.Rules;
    auto filterHero = [&](const BattleUnit& hero) { return rules.CheckOtherWaveAction(hero.UniqueId) > 0 || !rules.MayPlace(hero); };
    std::set<Guid> equipUse = EquipsOfOtherWaves();
    Fill(data.TrySetSuggessTeamData(_purpose.StageXml, filterHero, equipUse));
}

void TeamEditor::ClickAllClearBtn() {
    for (const Handle<MemberSlot>& slot : _slots) slot->Clear();
    Refresh();
}

// Saving and leaving.

void TeamEditor::ClickSureBtn() {
    if (HaveTeamChange()) SaveTeamChange({this, &TeamEditor::SetTeamData});
}

void TeamEditor::TurnTeam(int step) {
    auto turn = [this, step] {
        const int index = static_cast<int>(_selectTeam) - 1;
        SelectTeam(WrapStep(index, static_cast<int>(_purpose.TeamAmount), step) + 1);
    };
    CheckTeamChange({this, turn});
}

void TeamEditor::CheckTeamChange(Action<> endAction) {
    if (!HaveTeamChange()) return endAction();
    const SaveQuestion& texts = _purpose.Question;
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(texts.Comment), GetString(texts.Save), GetString(texts.Drop),
                          {this, [this, endAction] { SaveTeamChange(endAction); }}, endAction, {});
}

AskOptions TeamEditor::Quietly(const Text& request) {
    return {.TimeOut = {GData::PermanentControl.Get(), [request] { Log::Warning(Format("{0} SendProtocol Timeout.", request)); }},
            .ShowsTimeOut = false};
}

}  // namespace game
