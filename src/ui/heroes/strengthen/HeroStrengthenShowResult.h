#pragma once

#include "ui/widgets/stats/StatLines.h"

namespace game {

class BattleUnit;

/// The short show after a step: a burst, and when a level was gained, what that has brought. It removes itself.
class HeroStrengthenShowResult final : public Component {
    COMPONENT(HeroStrengthenShowResult)

public:
    enum class ShowType : uint8_t { Lv, Rank, Favorability, BreakthroughLevel };
    struct Step {
        ShowType Show {};
        int32_t OldLevel = 0, MaxLevel = 0;
        Ref<BattleUnit> NewHero;
    };

    /// Empty when no level was gained.
    static StatList RowsOf(const Step& step);
    void Play(const Step& step, Action<Handle<HeroStrengthenShowResult>> endAction);
    /// Removes the show without calling `endAction`.
    void Delete() { Object().Destroy(); }

private:
    float _showTime = 4;
    Array<Handle<SceneObject>> _bursts, _levelUps;  // by the kind of show; a breakthrough has neither
    Handle<SceneObject> _rowsArea;
    Handle<StatLines> _rows;

    Routine EndLater(Action<Handle<HeroStrengthenShowResult>> endAction);
};

}  // namespace game
