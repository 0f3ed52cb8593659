#pragma once

#include "ui/widgets/cards/HeroCard.h"

namespace game {

/// The tall card, with the hero's name. Without a unit it hides itself.
class HeroLargeObj final : public HeroCard {
    COMPONENT(HeroLargeObj)

public:
    /// Without a click action the card takes no presses.
    void Initialize(Action<Ref<BattleUnit>> clickAction = {});
    /// Also clears the mark of selection.
    void SetData(const Ref<BattleUnit>& hero, HeroSortType sortType = HeroSortType::Level);

private:
    Handle<Image> _rare3;
    Handle<Label> _heroNameText;
};

}  // namespace game
