#include "ui/events/vote/VoteHeroInfoWnd.h"

#include "core/Widgets.h"
#include "engine/scroll/ScrollArea.h"
#include "settings/RowSearch.h"
#include "ui/shared/heroes/HeroTotem.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(VoteHeroInfoWnd, _iconAtlas, _heroPicObj, _titleText, _heroName, _cvText, _raceText, _powerText, _firstAcquaintanceText,
                 _personalityText, _likeText, _familiarText, _arms, _element, _totem, _leftBtn, _rightBtn, _faceMaskBtn)
const WindowSetup VoteHeroInfoWnd::Setup {.Template = "Assets/Bundles/GUI/VoteWnd/VoteHeroInfoWnd", .On = Layer::Front};

namespace {

Array<uint32_t> OtherIdsOf(const VoteTargetSetting& target) {
    Array<uint32_t> ids;
    for (const Text& piece : target.OtherHeroids.Split("#")) {
        if (uint32_t id = 0; TryParse(piece, id)) ids.Add(id);
    }
    return ids;
}

/// 0 for an item or equipment, whose id may also be that of some hero.
uint32_t FirstIdOf(const VoteTargetSetting& target) {
    const bool isThing = target.TargetType == VoteTargetType::Item || target.TargetType == VoteTargetType::Equip;
    return isThing ? 0 : target.TargetTypeId;
}

Array<Row<HeroBookSetting>> HeroesNamed(uint32_t heroId, const Array<uint32_t>& otherIds) {
    Array<uint32_t> ids {heroId};
    ids.AddRange(otherIds);
    return RowsNamed(Tables().HeroBook, ids);
}

}  // namespace

void VoteHeroInfoWnd::Create(Row<VoteTargetSetting> target) {
    Create(target->MainTitle, FirstIdOf(*target), OtherIdsOf(*target));
}

void VoteHeroInfoWnd::Create(const Text& voteTitle, uint32_t heroId, const Array<uint32_t>& otherIds) {
    const auto heroes = HeroesNamed(heroId, otherIds);
    if (!heroes.IsEmpty()) Open<VoteHeroInfoWnd>(voteTitle, heroes);
}

Array<Row<HeroBookSetting>> VoteHeroInfoWnd::HeroesOf(const VoteTargetSetting& target) {
    return HeroesNamed(FirstIdOf(target), OtherIdsOf(target));
}

void VoteHeroInfoWnd::OnCreated() {
    _leftBtn->Click.Add({this, [this] { Step(-1); }});
    _rightBtn->Click.Add({this, [this] { Step(1); }});
    _faceMaskBtn->Click.Add({this, [this] { _heroPicObj->TryChangeFaceMask(); }});
}

void VoteHeroInfoWnd::SetData(const Text& voteTitle, const Array<Row<HeroBookSetting>>& heroes) {
    _heroBookXmls = heroes;
    _titleText->text = voteTitle;
    for (const Handle<Button>& arrow : {_leftBtn, _rightBtn}) arrow->Show(heroes.Count() > 1);
    ShowHero(*heroes.First());
}

void VoteHeroInfoWnd::Step(int32_t by) {
    _showIndex = WrapStep(_showIndex, static_cast<int>(_heroBookXmls.Count()), by);
    ShowHero(*_heroBookXmls[_showIndex]);
}

void VoteHeroInfoWnd::ShowHero(const HeroBookSetting& hero) {
    const Row<HeroSetting> fighter = Tables().Hero.Find(hero.Id);
    _faceMaskBtn->Show(hero.HaveFaceMask);
    _heroName->text = hero.Name;
    SetArmsSprite(_arms, _iconAtlas, fighter ? fighter->Arms : ArmsType {});
    SetElementSprite(_element, _iconAtlas, hero.Element);
    _cvText->text = hero.CV;
    _raceText->text = hero.Race;
    _powerText->text = hero.Power;
    _firstAcquaintanceText->text = hero.FirstAcquaintanceData;
    _personalityText->text = hero.Personality;
    _likeText->text = hero.Like;
    _familiarText->text = hero.FamiliarData;
    ShowTotem(_totem, _totemSlot, hero.TotemIconName);
    _heroPicObj->SetData(hero.Id, /*useSkeleton=*/true);
    _heroName->Object().Above<ScrollArea>()->SetProgress(0);
}

}  // namespace game
