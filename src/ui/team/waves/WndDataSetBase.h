#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "ui/shared/team/Members.h"

namespace game {

class HPEditTeamWnd;

/// All that differs between the modes of the wave editor. It lives as long as its window, and never changes what the managers hold.
class WndDataSetBase : public Owner {
public:
    /// What the slots offer beside hero and gear.
    struct SlotParts {
        bool Command = false;
        /// Set for a team that may hide heroes from attackers: how many.
        std::optional<int32_t> HideNum;
    };
    /// A wave without a hero that keeps the team from being saved, and what is said when it is the one on screen.
    struct EmptyWave {
        int32_t Wave;
        uint32_t Text;
    };

    virtual ~WndDataSetBase() = default;

    Row<StageSetting> StageXml() const { return _stageXml; }
    /// The key of the stored team.
    uint32_t SelectTeam() const { return _selectTeam; }
    virtual void SetSelectTeam(uint32_t selectTeam) { _selectTeam = selectTeam; }
    virtual uint32_t TeamAmount() const { return 1; }
    /// The large slots; the others leave room for an opponent.
    virtual bool UseNormal() const { return false; }
    virtual Text TitleText() const = 0;
    virtual Text TeamName(int32_t wave) const { return TitleText(); }
    virtual EditTeamUse GetTeamSuggessType() const = 0;
    virtual SlotParts Parts() const { return {}; }
    /// A team that others attack; its heroes begin on the defensive.
    virtual bool IsDefence() const { return false; }

    virtual HeroState GetStateAction(const BattleUnit& hero) const;
    virtual HeroEligibility CheckHeroBanAction(uint32_t heroId, const Guid& heroUid) const;

    Members GetWaveTeam(int32_t wave) const { return InWave(AllWaves(), wave); }
    /// It holds a change that the slots do not show.
    virtual bool HaveTeamChange() const { return false; }
    /// The slots are about to show another wave, or to be saved.
    virtual void UpdateTempWaveTeam(const Members& datas, int32_t wave) {}

    // Where else in the team somebody or something is, and how it leaves there.
    int32_t CheckHeroOtherWaveAction(const Guid& heroId, int32_t filterWave) const;
    WavePlace CheckEquipOtherWaveAction(const Guid& equipId, int32_t filterWave) const;
    virtual void SetOtherWaveHeroEmpty(const Array<Guid>& heroIds, int32_t nowWave) {}
    virtual void SetOtherWaveEquipEmpty(const Array<Guid>& equipIds, int32_t nowWave) {}
    /// What a suggestion must leave alone.
    virtual std::set<Guid> EquipsOfOtherWaves(int32_t wave) const { return EquipsOf(OtherWaves(wave)); }

    // A save, in its order.
    virtual std::optional<EmptyWave> FindEmptyWave() const { return {}; }
    virtual void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const = 0;
    virtual void OnSaved() {}

    /// For the modes whose battle starts from the editor, after that has closed.
    virtual void GoBattleDo() {}

protected:
    Row<StageSetting> _stageXml;
    uint32_t _selectTeam = 1;

    /// What is stored, or was set aside.
    virtual Members AllWaves() const = 0;
    /// The rest of a team of several waves, as it would be saved now.
    virtual Members OtherWaves(int32_t wave) const { return {}; }
};

/// A mode whose waves are all edited in one visit. They are set aside in a copy, which is saved as a whole.
class TeamCopy : public WndDataSetBase {
public:
    bool HaveTeamChange() const override;
    void UpdateTempWaveTeam(const Members& datas, int32_t wave) override;
    void SetOtherWaveHeroEmpty(const Array<Guid>& heroIds, int32_t nowWave) override;
    void SetOtherWaveEquipEmpty(const Array<Guid>& equipIds, int32_t nowWave) override;
    std::optional<EmptyWave> FindEmptyWave() const override;

protected:
    explicit TeamCopy(uint32_t emptyWaveText) : _emptyWaveText(emptyWaveText) {}

    virtual Members StoredTeam() const = 0;
    virtual int32_t WaveAmount() const { return MaxWave; }
    void ReflashTeam() { _tempHpTeamMemberDatas = StoredTeam(); }
    /// Wave by wave.
    Members AllWaves() const override;
    Members OtherWaves(int32_t wave) const override { return OutsideWave(_tempHpTeamMemberDatas, wave); }

private:
    Members _tempHpTeamMemberDatas;
    uint32_t _emptyWaveText;
};

}  // namespace game
