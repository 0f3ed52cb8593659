#pragma once

#include "ui/team/MemberSlot.h"

namespace protocol {
struct TeamClearHeroData;
}

namespace game {

class HeroMediumObj;

/// A hero and its gear in a line of a team.
struct TeamClearHeroSet {
    Handle<HeroMediumObj> _heroObj;
    EquipIcons _equips;

    /// Of another player; null, and a hero whom the tables lack, is an empty place.
    void SetData(const Ref<TeamClearHeroData>& clearHeroData, bool checkHp) const;
    void SetData(const EditEquipData& memberData) const;
    RECORD(TeamClearHeroSet)
};

/// One wave of another player's team.
class PassClearTeamWaveHero final : public Component {
    COMPONENT(PassClearTeamWaveHero)

public:
    /// In the order of the record, whatever positions it names. With `checkHp` the fallen are marked.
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

/// The level of the player whose team it is, and its power.
struct ClearFacts {
    Handle<Label> _levelText, _powerText;

    /// The power of the waves up to this one; nothing for a record without waves.
    void Show(const TeamClearShowData& record, int32_t lastWave = 1) const;
    RECORD(ClearFacts)
};

/// What a list says about one wave of a clear team.
struct WaveMarks {
    bool Win = false, NotUsed = false, Auto = false, Manual = false;

    static WaveMarks Of(const TeamClearShowData& record, int32_t wave);
    bool operator==(const WaveMarks&) const = default;
};

}  // namespace game
