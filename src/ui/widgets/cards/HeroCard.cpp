/*
 * Holds what the hero cards share: the current unit, its pictures and numbers, the tip, the mark
 * of selection and the event badge. A derived card calls `SetClickAction` once to set up, then
 * `SetUnit` for each new unit, and `DrawUnit` only if there is one. Clicks on the button come back
 * through `BtnClick` with the stored unit.
 */
#include "ui/widgets/cards/HeroCard.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleUnit.h"
#include "state/extensions/HeroExtensions.h"
#include "state/managers/HeroManager.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

RECORD_FIELDS("HeroStrengthenEvent", HeroStrengthenEvent, _obj, _textLvExp, _textSkillExp, _textVal)
COMPONENT_FIELDS(HeroCard, _heroAtlas, _heroElementAtlas, _heroRareAtlas, _heroBreakthroughAtlas, _btn, _heroIcon, _elemant, _rare, _rank,
                 _breakthroughIcon, _potentialStimulationVal, _info, _tipArea, _tipText, _tipExclamation, _select, _heroStrengthenEvent)

namespace {

constexpr uint32_t kLevelText = 1201, kPowerText = 1202, kFavorabilityText = 1203, kHpText = 1204, kAtkText = 1205, kRatioText = 1319;

int64_t PotentialOf(const BattleUnit& unit) {
    // The levels belong to the hero that the manager holds under this id, not to the battle unit,
    // so a unit unknown to the manager counts as 0.
    Ref<HeroData> owned = Service<HeroManager>().GetHero(unit.UniqueId);
    if (!owned) return 0;
    int64_t sum = 0;
    for (auto kind : HeroManager::CalStimulatePotentialTypes()) sum += HeroManager::GetStimulatePotentialLevel(kind, owned);
    return sum;
}

Text InfoOf(HeroSortType sortType, const BattleUnit& hero) {
    switch (sortType) {
        case HeroSortType::BattlePower: return HeroCard::PowerText(hero.BattlePower);
        case HeroSortType::Favorability: return FormatString(kFavorabilityText, hero.FavorabilityLevel);
        case HeroSortType::Hp: return FormatString(kHpText, hero.MaxHP());
        case HeroSortType::Atk: return FormatString(kAtkText, hero.BaseAtk());
        default: return FormatString(kLevelText, hero.Level);
    }
}

}  // namespace

void HeroStrengthenEvent::SetRatio(float ratio, bool isSkillExp) const {
    _obj->Show(ratio != 1);
    // The comparison is exact. At 1 the labels keep their old content, since the badge around them
    // is hidden; at 1.5 the badge appears with just one of its two captions.
    if (ratio == 1) return;
    _textLvExp->Show(!isSkillExp);
    _textSkillExp->Show(isSkillExp);
    _textVal->text = FormatString(kRatioText, ratio);
}

void HeroCard::OnCreated() {
    _btn->Click.Add({this, &HeroCard::BtnClick});
}

void HeroCard::BtnClick() {
    // A card whose unit was cleared ignores the click, so the action does not receive an empty
    // reference.
    if (!_hero) return;
    _clickAction(_hero);
    _click();
}

void HeroCard::OnClick(Action<> click) {
    _click = std::move(click);
    // The derived cards hide the button in `Initialize` if nobody listens, so a callback that is
    // added later has to show it again.
    _btn->Show();
}

void HeroCard::SetClickAction(Action<Ref<BattleUnit>> clickAction) {
    _clickAction = std::move(clickAction);
    // Starts the card without badge and exclamation mark; owners that want them must set them
    // after this.
    SetLvExpRadio(1);
    SetTipExclamation(false);
}

Guid HeroCard::UniqueId() const {
    return _hero ? _hero->UniqueId : Guid();
}

bool HeroCard::SetUnit(const Ref<BattleUnit>& hero) {
    _hero = hero;
    Show(bool(hero));
    // A card may be given another unit, and the tip of the previous one must not stay on it.
    SetTip("");
    return bool(hero);
}

// Dereferences `_hero`, so call it only after `SetUnit` has returned true.
void HeroCard::DrawUnit() {
    SetSprite(_heroIcon, _heroAtlas, UnitPicName(*_hero));
    SetRareSprite(_rare, _heroRareAtlas, _hero->Rare, "01");
    SetElementSprite(_elemant, _heroElementAtlas, _hero->Element);
    HeroExtensions::SetBreakthrougPic(_hero->BreakthroughLevel, _breakthroughIcon, _heroBreakthroughAtlas);
    _rank->text = Format("{0}", _hero->RankLevel);
    _potentialStimulationVal->text = Format("+{0}", PotentialOf(*_hero));
}

void HeroCard::SetTip(const Text& text) {
    _tipText->text = text;
    _tipArea->Show(!text.IsEmpty());
}

void HeroCard::SetSelect(const Ref<BattleUnit>& selectHero) {
    // Compares ids rather than references, so two separate objects for the same hero match. If
    // either side is empty, the card is not selected.
    _select->Show(_hero && selectHero && _hero->UniqueId == selectHero->UniqueId);
}

Text HeroCard::PowerText(int64_t battlePower) {
    return FormatString(kPowerText, battlePower);
}

void HeroCard::SetInfoText(const Handle<Label>& text, HeroSortType sortType, const BattleUnit& hero) {
    text->text = InfoOf(sortType, hero);
}

}  // namespace game
