#pragma once

#include "ui/shared/team/Lineup.h"

namespace game {

/// A line-up while the hero picker changes it.
class HeroChoice {
public:
    /// How the grid marks a hero.
    struct Marks {
        Text Tip = "";            // where the hero stands
        bool OffersMove = false;  // shows the button that moves the hero here
    };

    HeroChoice() = default;
    HeroChoice(const TeamHeros& originSelectHeros, TeamRules rules)
        : _originSelectHeroes(originSelectHeros), _nowUseHeroes(originSelectHeros), _rules(std::move(rules)) {}

    /// `position` counts from 0.
    void SelectPosition(int32_t position) {
        _position = position;
        _nowSelectHeroValue = nullptr;
    }
    /// Puts the hero at the position, if the rules allow it; null empties the position. A hero who stands elsewhere is only selected,
    /// unless `changeSetBtn` is true; the old place then stays empty.
    void ClickHeroObj(const Ref<BattleUnit>& hero, bool changeSetBtn);

    int32_t Position() const { return _position; }
    const TeamRules& Rules() const { return _rules; }
    const TeamHeros& NowUseHeros() const { return _nowUseHeroes; }
    const Array<Guid>& TakenFromOtherWaves() const { return _takenFromOtherWaves; }
    /// Who stood at the position when the picker opened.
    const Ref<BattleUnit>& Origin() const { return _originSelectHeroes.at(_position); }
    Ref<BattleUnit> Selected() const { return _nowSelectHeroValue ? _nowSelectHeroValue : _nowUseHeroes.at(_position); }
    Marks MarksOf(const Ref<BattleUnit>& hero) const;
    bool HasChange() const;

    static bool IsSame(const Ref<BattleUnit>& a, const Ref<BattleUnit>& b);

private:
    TeamHeros _originSelectHeroes, _nowUseHeroes;
    TeamRules _rules;
    int32_t _position = 0;
    Ref<BattleUnit> _nowSelectHeroValue;
    Array<Guid> _takenFromOtherWaves = Empty;

    bool IsInTeam(const Ref<BattleUnit>& hero) const;
    /// The other wave in which the hero stands, or 0. Heroes taken from there don't count.
    int32_t CheckOtherWaveDo(const Guid& heroId) const;
};

}  // namespace game
