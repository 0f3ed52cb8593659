#pragma once

#include "ui/team/MemberSlot.h"

namespace protocol {
struct TeamClearHeroData;
}

namespace game {

class HeroMediumObj;

struct TeamClearHeroSet {
    Handle<HeroMediumObj> _heroObj;
    EquipIcons _equips;

    /// Shows another player's hero, or an empty place for null or an unknown hero. With `checkHp` the fallen are marked.
    void SetData(const Ref<TeamClearHeroData>& clearHeroData, bool checkHp) const;
    /// Shows one of the player's heroes.
    void SetData(const EditEquipData& memberData) const;
    RECORD(TeamClearHeroSet)
};

/// One wave of another player's team.
class PassClearTeamWaveHero final : public Component {
    COMPONENT(PassClearTeamWaveHero)

public:
    /// Shows the heroes in the order of the record, not by position. With `checkHp` the fallen are marked.
    void SetData(const Ref<TeamClearWaveData>& wave, bool checkHp = false);

private:
    Array<TeamClearHeroSet> _teamHeroSets;
};

/// One of the player's stage teams.
class PassNormalTeamWaveHero final : public Component {
    COMPONENT(PassNormalTeamWaveHero)

public:
    void SetData(const Ref<TeamData>& team);

private:
    Array<TeamClearHeroSet> _teamHeroSets;
};

/// The other player's level and the team's power.
struct ClearFacts {
    Handle<Label> _levelText, _powerText;

    /// Adds up the power of the waves up to `lastWave`. Without waves it is blank.
    void Show(const TeamClearShowData& record, int32_t lastWave = 1) const;
    RECORD(ClearFacts)
};

/// How a list marks one wave of another player's team. `NotUsed` means that the wave before it had survived.
struct WaveMarks {
    bool Win = false, NotUsed = false, Auto = false, Manual = false;

    static WaveMarks Of(const TeamClearShowData& record, int32_t wave);
    bool operator==(const WaveMarks&) const = default;
};

}  // namespace game
