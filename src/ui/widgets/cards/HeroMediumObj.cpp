/*
 * Draws the smaller card in three variants that differ in the info line: a value chosen by the
 * sort type, a name from the hero book, or a given power. All of them go through `Draw`, which
 * handles a missing and an unknown unit. The marks and bars are set separately and are not touched
 * by a change of unit.
 */
#include "ui/widgets/cards/HeroMediumObj.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

RECORD_FIELDS("HeroMediumObj.HeroState", HeroMediumObj::HeroState, _obj, _emptyObj, _hp, _st)
COMPONENT_FIELDS(HeroMediumObj, _cannnotSee, _rare2, _rankRect, _infoRect, _heroState, _deadObj, _banObj)

void HeroMediumObj::Initialize(Action<Ref<BattleUnit>> clickAction) {
    SetClickAction(std::move(clickAction));
    _btn->Show(IsListenedTo());
    SetBanActive(false);
    SetStateValue({});
    _select->Hide();
}

bool HeroMediumObj::Draw(const Ref<BattleUnit>& hero) {
    if (!SetUnit(hero)) return false;
    const bool isKnown = hero->Id != 0;
    _cannnotSee->Show(!isKnown);
    using Parts = std::initializer_list<Handle<SceneObject>>;
    for (const auto& part : Parts {_heroIcon, _rare, _rare2, _rankRect, _elemant, _breakthroughIcon, _potentialStimulationVal})
        part->Show(isKnown);
    // `SetData` hides this line for an unknown unit, so it must be shown again for the next one.
    _infoRect->Show();
    // True although little is drawn: the unit exists, and the caller still has to fill the info
    // line.
    if (!isKnown) return true;
    DrawUnit();
    SetRareSprite(_rare2, _heroRareAtlas, hero->Rare, "02");
    return true;
}

void HeroMediumObj::SetData(const Ref<BattleUnit>& hero, HeroSortType sortType) {
    if (!Draw(hero)) return;
    _infoRect->Show(hero->Id != 0);
    SetInfoText(_info, sortType, *hero);
}

void HeroMediumObj::SetDataForDraw(const Ref<BattleUnit>& hero) {
    if (!Draw(hero)) return;
    Row<HeroBookSetting> book = Tables().HeroBook.Find(hero->Id);
    _info->text = book ? book->Name : Text("");
}

void HeroMediumObj::SetDataForClearTeam(const Ref<BattleUnit>& hero, int64_t battlePower) {
    if (Draw(hero)) _info->text = PowerText(battlePower);
}

void HeroMediumObj::SetStateValue(const StateValue& state) {
    // The default state has 0 HP but is not shown, so resetting with `{}` does not mark the hero
    // as dead.
    SetDead(state.Shown && state.Hp == 0);
    _heroState._obj->Show(state.Shown);
    _heroState._emptyObj->Show(!state.Shown);
    // The maxima come from the card's unit, so set the unit first; without one both bars are
    // empty.
    _heroState._hp->fill = Hero() ? ShareOf(state.Hp, Hero()->MaxHP()) : 0;
    _heroState._st->fill = Hero() ? ShareOf(state.St, Hero()->MaxST) : 0;
}

void HeroMediumObj::SetPotentialStimulationVal(int64_t value) {
    // Replaces the sum with a plus sign that `DrawUnit` wrote, so call it after the unit is set.
    _potentialStimulationVal->text = Format("{0}", value);
}

}  // namespace game
