#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "ui/shared/team/Members.h"

namespace game {

class HPEditTeamWnd;

/// What differs between the modes of `HPEditTeamWnd`. It never changes the managers' records.
class WndDataSetBase : public Owner {
public:
    /// What the slots offer beside hero and gear.
    struct SlotParts {
        bool Command = false;
        /// How many heroes may be hidden from attackers; empty if the team can't hide any.
        std::optional<int32_t> HideNum;
    };
    /// A wave without a hero, which prevents a save, and the text that says so.
    struct EmptyWave {
        int32_t Wave;
        uint32_t Text;
    };

    virtual ~WndDataSetBase() = default;

    Row<StageSetting> StageXml() const { return _stageXml; }
    /// The number of the stored team.
    uint32_t SelectTeam() const { return _selectTeam; }
    virtual void SetSelectTeam(uint32_t selectTeam) { _selectTeam = selectTeam; }
    virtual uint32_t TeamAmount() const { return 1; }
    /// True for the large slots, which leave no room for an opponent.
    virtual bool UseNormal() const { return false; }
    virtual Text TitleText() const = 0;
    virtual Text TeamName(int32_t wave) const { return TitleText(); }
    virtual EditTeamUse GetTeamSuggessType() const = 0;
    virtual SlotParts Parts() const { return {}; }
    /// True for a team that others attack. Its heroes begin with the command "defend".
    virtual bool IsDefence() const { return false; }

    virtual HeroState GetStateAction(const BattleUnit& hero) const;
    virtual HeroEligibility CheckHeroBanAction(uint32_t heroId, const Guid& heroUid) const;

    Members GetWaveTeam(int32_t wave) const { return InWave(AllWaves(), wave); }
    /// True when there are unsaved changes outside the slots.
    virtual bool HaveTeamChange() const { return false; }
    /// Takes over the slots, before they show another wave or are saved.
    virtual void UpdateTempWaveTeam(const Members& datas, int32_t wave) {}

    // Find heroes and gear in the other waves of the team, and remove them there. Wave 0 means none.
    int32_t CheckHeroOtherWaveAction(const Guid& heroId, int32_t filterWave) const;
    WavePlace CheckEquipOtherWaveAction(const Guid& equipId, int32_t filterWave) const;
    virtual void SetOtherWaveHeroEmpty(const Array<Guid>& heroIds, int32_t nowWave) {}
    virtual void SetOtherWaveEquipEmpty(const Array<Guid>& equipIds, int32_t nowWave) {}
    /// The gear that a suggested team must not use.
    virtual std::set<Guid> EquipsOfOtherWaves(int32_t wave) const { return EquipsOf(OtherWaves(wave)); }

    // The steps of a save, in their order.
    virtual std::optional<EmptyWave> FindEmptyWave() const { return {}; }
    virtual void SendTeam(const Members& slots, int32_t wave, HPEditTeamWnd& sender) const = 0;
    virtual void OnSaved() {}

    /// Starts the battle after the close, in modes that do so from the editor.
    virtual void GoBattleDo() {}

protected:
    Row<StageSetting> _stageXml;
    uint32_t _selectTeam = 1;

    /// All waves as they are stored; in a `TeamCopy`, with the edits.
    virtual Members AllWaves() const = 0;
    /// The other waves, as a save would store them now.
    virtual Members OtherWaves(int32_t wave) const { return {}; }
};

/// A mode whose waves are edited together, in a copy of the team that is saved as a whole.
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
    /// Sorted by waves.
    Members AllWaves() const override;
    Members OtherWaves(int32_t wave) const override { return OutsideWave(_tempHpTeamMemberDatas, wave); }

private:
    Members _tempHpTeamMemberDatas;
    uint32_t _emptyWaveText;
};

}  // namespace game
