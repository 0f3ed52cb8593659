#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "ui/shared/team/Members.h"

namespace game {

class EditEquipWnd;
class MemberSlot;
class TeamPage;
class TeamSelectHeroWnd;
struct EditTeamSuggestData;

/// The base of `TeamWnd` and `HPEditTeamWnd`: five slots, the ways to fill them, position mode, the arrows between teams, and the question
/// before edits are dropped. Nothing is stored before a save is accepted.
class TeamEditor : public Window {
    COMPONENT(TeamEditor)

protected:
    /// The texts of the question about unsaved changes.
    struct SaveQuestion {
        uint32_t Comment, Save, Drop;
    };
    struct Purpose {
        Row<StageSetting> StageXml;
        EditTeamUse SuggestUse = EditTeamUse::Normail;
        uint32_t TeamAmount = 1;
        SaveQuestion Question;
        TeamRules Rules;
    };

    uint32_t _selectTeam = 1;
    Handle<Label> _teamNameText;
    /// One save or rename at a time.
    Busy _protocolLock;

    void OnCreated() override;
    void OnOutdated() override;
    void InitEditor(Array<Handle<MemberSlot>> slots, Purpose purpose);

    virtual Text TeamName() const { return {}; }
    virtual Members StoredMembers() const { return {}; }
    /// Shows the stored team and drops all edits.
    void SetTeamData();
    virtual void SelectTeam(uint32_t team) {}
    /// `saveEndAction` runs only after the server has accepted.
    virtual void SaveTeamChange(Action<> saveEndAction) {}
    virtual bool HaveTeamChange() const;
    /// Runs after each change of the slots.
    virtual void Refresh();

    // Take the choice of a picker. `setOtherWaveEmptys` lists what the player has taken from other waves.
    virtual void SelectHeroCallBack(TeamHeros selectHeros, Array<Guid> setOtherWaveEmptys);
    virtual void EditEquipCallBack(TeamEquips datas, Array<Guid> setOtherWaveEmptys);
    /// The gear that a suggested team must not use.
    virtual std::set<Guid> EquipsOfOtherWaves() const { return {}; }

    /// The members in the slots, each marked with the number `wave`.
    Members EditedMembers(int32_t wave = 0) const;
    bool IsAllEmpty() const;
    void SetCanDrag(bool canDrag);
    /// Fills the slots like a team that has cleared the stage, if one is given.
    void TryPassClearTeamData(const std::optional<TeamClearShowData>& clearShowData);
    /// For requests whose time-out is logged, but not shown to the player.
    static AskOptions Quietly(const Text& request);

private:
    Handle<TeamSelectHeroWnd> _teamSelectHeroWndTemplate;
    Handle<EditEquipWnd> _editEquipWndTemplate;
    Handle<TeamPage> _teamPageTemplate;
    Handle<Label> _battlePowerText;
    Handle<Button> _backBtn, _fastPassBtn, _allClearBtn, _recommonSetBtn, _recommonBtn, _sureBtn, _changePositionBtn,
        _changePositionBackBtn, _previousBtn, _nextBtn;
    Handle<SceneObject> _previous_next_Area, _teamPageParent, _changePositionBackArea, _allClearBtnMask;
    Array<Handle<SceneObject>> _changePositionMasks;

    Purpose _purpose;
    Array<Handle<MemberSlot>> _slots;
    Array<Handle<TeamPage>> _teamPages;
    bool _canDrag = false;

    void TeamMemberClickBack(MemberSlot& member);
    void MemberEquipClickBack(MemberSlot& member);
    void Fill(const Lineup& lineup);
    void FastPassBtnClick();
    void ClickRecommonSetBtn();
    void ClickRecommonBtn();
    void EditTeamSuggestWndCallBack(EditTeamSuggestData data);
    void ClickAllClearBtn();
    void ClickSureBtn();
    void TurnTeam(int step);
    void CheckTeamChange(Action<> endAction);
};

}  // namespace game
