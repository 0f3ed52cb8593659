/*
 * Fills the tall card by way of the shared `HeroCard` steps, then adds its own rarity picture,
 * name and info line. `SetData` ends by hiding the selection, so call `SetSelect` after it.
 */
#include "ui/widgets/cards/HeroLargeObj.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(HeroLargeObj, _rare3, _heroNameText)

void HeroLargeObj::Initialize(Action<Ref<BattleUnit>> clickAction) {
    SetClickAction(std::move(clickAction));
    _btn->Show(IsListenedTo());
}

void HeroLargeObj::SetData(const Ref<BattleUnit>& hero, HeroSortType sortType) {
    if (!SetUnit(hero)) return;
    DrawUnit();
    SetRareSprite(_rare3, _heroRareAtlas, hero->Rare, "03");
    _heroNameText->text = hero->Name;
    SetInfoText(_info, sortType, *hero);
    _select->Hide();
}

}  // namespace game
