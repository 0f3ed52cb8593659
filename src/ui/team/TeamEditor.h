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

/// What the editor of stage teams and that of waves share: five slots, the ways to fill them, position mode, the arrows between teams, and
/// the question before edits are dropped. All edits stay in the slots until a save is accepted.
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
    /// Shows what is stored, as unchanged.
    void SetTeamData();
    virtual void SelectTeam(uint32_t team) {}
    /// `saveEndAction` runs only after the server has accepted.
    virtual void SaveTeamChange(Action<> saveEndAction) {}
    virtual bool HaveTeamChange() const;
    /// After each change of the slots.
    virtual void Refresh();

    // For teams of several waves. The lists name who or what the player has taken from another one.
    virtual void SelectHeroCallBack(TeamHeros selectHeros, Array<Guid> setOtherWaveEmptys);
    virtual void EditEquipCallBack(TeamEquips datas, Array<Guid> setOtherWaveEmptys);
    virtual std::set<Guid> EquipsOfOtherWaves() const { return {}; }

    /// What the slots hold, as this wave.
    Members EditedMembers(int32_t wave = 0) const;
    bool IsAllEmpty() const;
    void SetCanDrag(bool canDrag);
    void TryPassClearTeamData(const std::optional<TeamClearShowData>& clearShowData);
    /// A time-out only frees the lock.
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
