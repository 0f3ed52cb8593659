#pragma once

// The questions before another player's team is copied or used. See also AlertCopyHPClearTeamWnd.h.

#include "core/Busy.h"
#include "core/Window.h"
#include "state/teams/TeamClearShowData.h"
#include "ui/team/copies/HeroLines.h"

namespace protocol {
struct M2C_EditTeam;
struct M2C_TowerEditTeam;
}  // namespace protocol

namespace game {

/// Saves the first wave as a stage team, whose number and name the player may choose.
class AlertCopyClearTeamWnd final : public AnswerWindow<> {
    COMPONENT(AlertCopyClearTeamWnd)

public:
    static const WindowSetup Setup;
    /// `callBack` runs after an accepted save.
    static void Create(uint32_t targetTeamId, const TeamClearShowData& data, Action<> callBack);
    void SetData(uint32_t targetTeamId, const TeamClearShowData& data);
    /// While the list of team numbers is open, closes only that.
    void CloseWnd() override;

protected:
    /// Stays open until the reply, since the opener has to hear of a success.
    bool CanClose() override { return !_busy; }

private:
    ClearFacts _facts;
    Handle<PassClearTeamWaveHero> _heroLine;
    Handle<TextInput> _nameInput;
    Handle<Label> _teamIdText;
    Handle<Button> _sureBtn, _teamIdBtn, _teamIdMaskBtn, _teamBtnTemplate;
    Handle<SceneObject> _teamIdPicker;

    Ref<TeamClearWaveData> _wave;
    uint32_t _targetTeamId = 0;
    Busy _busy;

    void AddTeamButton(uint32_t teamId);
    void SetTeamName(uint32_t teamId);
    void SureBtnClick();
    void EditTeamRecv(Ref<M2C_EditTeam> reply);
};

/// Saves all three waves as a tower's EX team, and then answers with the record.
class PassAlertClearTeamExWnd final : public AnswerWindow<TeamClearShowData> {
    COMPONENT(PassAlertClearTeamExWnd)

public:
    static const WindowSetup Setup;
    static void Create(uint32_t targetTowerId, const TeamClearShowData& data, Action<TeamClearShowData> callBack);
    void SetData(uint32_t targetTowerId, const TeamClearShowData& data);

protected:
    bool CanClose() override { return !_busy; }

private:
    Array<Handle<PassClearTeamWaveHero>> _passClearTeamWaveHeros;
    Handle<Button> _sureBtn;

    uint32_t _targetTowerId = 0;
    std::optional<TeamClearShowData> _data;
    Busy _busy;

    void SureBtnClick();
    void EditTeamRecv(Ref<M2C_TowerEditTeam> reply);
};

/// Shows the first wave, and answers with the record.
class PassAlertClearTeamWnd final : public AnswerWindow<TeamClearShowData> {
    COMPONENT(PassAlertClearTeamWnd)

public:
    static const WindowSetup Setup;
    static void Create(const TeamClearShowData& data, Action<TeamClearShowData> callBack);
    void SetData(const TeamClearShowData& data);

private:
    Handle<PassClearTeamWaveHero> _heroLine;
    Handle<Button> _sureBtn;
};

}  // namespace game
