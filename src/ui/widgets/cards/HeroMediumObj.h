#pragma once

#include "ui/widgets/cards/HeroCard.h"

namespace game {

/// The card of lists, pickers and teams. A unit with the id 0 is a silhouette; without a unit the card hides itself.
class HeroMediumObj final : public HeroCard {
    COMPONENT(HeroMediumObj)

public:
    /// What a hero has left after an earlier battle.
    struct StateValue {
        bool Shown = false;
        int64_t Hp = 0;
        int32_t St = 0;
    };

    /// Resets all marks. Without a click action the card takes no presses.
    void Initialize(Action<Ref<BattleUnit>> clickAction = {});

    void SetData(const Ref<BattleUnit>& hero, HeroSortType sortType = HeroSortType::Level);
    /// Shows the hero's name below the picture.
    void SetDataForDraw(const Ref<BattleUnit>& hero);
    /// Shows `battlePower`, not the unit's own.
    void SetDataForClearTeam(const Ref<BattleUnit>& hero, int64_t battlePower);

    void SetDead(bool active) { _deadObj->Show(active); }
    void SetBanActive(bool active) { _banObj->Show(active); }
    /// Shows bars of HP and Spirit, and marks a hero without HP as dead.
    void SetStateValue(const StateValue& state);
    void SetPotentialStimulationVal(int64_t value);

    struct HeroState {
        Handle<SceneObject> _obj, _emptyObj;
        Handle<Image> _hp, _st;
        RECORD(HeroState)
    };

private:
    Handle<SceneObject> _cannnotSee, _rankRect, _infoRect, _deadObj, _banObj;
    Handle<Image> _rare2;
    HeroState _heroState;

    /// Leaves the line below the picture to the caller. False without a unit.
    bool Draw(const Ref<BattleUnit>& hero);
};

}  // namespace game
