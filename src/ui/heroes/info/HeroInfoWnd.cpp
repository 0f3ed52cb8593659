/*
 * Shows a hero built from settings rather than from the player's own data, and switches it between
 * full growth and level 1. SetData creates one HeroData and keeps it; SetGrowth rewrites its
 * levels and makes a new BattleUnit from it, from which UpdateData fills the labels, head and
 * skills. The pictures come from a separate book row, which a hero may lack.
 */
#include "ui/heroes/info/HeroInfoWnd.h"

#include "core/Widgets.h"
#include "core/extensions/HeroIcons.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/info/HeroSheet.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/shared/heroes/HeroTotem.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(HeroInfoWnd, _equipKindAtlas, _breakthrougAtlas, _head, _skills, _heroPicObj, _heroSDObj, _arms, _breakthroughIcon,
                 _totemPic, _nowRank, _maxRankLv, _hp, _atk, _def, _crit, _cdmg, _hpRecoverAdd, _stRecoverAdd, _stAdd, _negativeBuffHit,
                 _antiNegativeBuff, _rareColor1, _rareColor2, _maxTip, _heroViewBtn, _changeLvBtn, _changeFaseMaskBtn)
const WindowSetup HeroInfoWnd::Setup {.Template = "Assets/Bundles/GUI/HeroInfoWnd/HeroInfoWnd", .On = Layer::Front};

void HeroInfoWnd::Create(uint32_t heroId) {
    if (Row<HeroSetting> hero = Tables().Hero.Find(heroId)) Open<HeroInfoWnd>(hero);
}

void HeroInfoWnd::SetData(Row<HeroSetting> heroXml) {
    int32_t breakthroughLevel = 0;
    // Comes first, since the data created next, the growth switch and the breakthrough icon all
    // use its results.
    _heroMaxLevel = HeroManager::HeroMaxBreakthroughMaxLevel(heroXml->Id, breakthroughLevel);
    _heroData = HeroManager::CreateHero(heroXml, _heroMaxLevel);
    _maxRankLv->text = Format("{0}", HeroManager::HeroMaxRankLevel());
    HeroIcons::SetBreakthrougPic(breakthroughLevel, _breakthroughIcon, _breakthrougAtlas);
    // The current level decides the direction: from level 1 to full growth, from a higher level
    // back to 1.
    _changeLvBtn->Click.Add({this, [this] { SetGrowth(_heroData->Level == 1); }});
    ShowKind(*heroXml);
    // Writes through `_heroData`, so it must follow CreateHero.
    SetGrowth(/*isMax=*/true);
    ShowPictures(Tables().HeroBook.Find(heroXml->Id));
}

void HeroInfoWnd::ShowKind(const HeroSetting& hero) {
    SetArmsSprite(_arms, _equipKindAtlas, hero.Arms);
    ShowOnly(_rareColor1, RareIndex(hero.Rare));
    ShowOnly(_rareColor2, RareIndex(hero.Rare));
}

// Without a book row both buttons are hidden and the pictures are left unset. With a row but no
// face mask, only the mask button is hidden.
void HeroInfoWnd::ShowPictures(Row<HeroBookSetting> book) {
    _changeFaseMaskBtn->Show(book && book->HaveFaceMask);
    _heroViewBtn->Show(bool(book));
    if (!book) return;
    _changeFaseMaskBtn->Click.Add({this, [this] { _heroPicObj->TryChangeFaceMask(); }});
    _heroViewBtn->Click.Add({this, [book] { HeroViewWnd::Create(book, /*useSkeleton=*/false); }});
    _heroSDObj->ClickAction = {this, [this] { _heroSDObj->PlayAtkAniToWait(0); }};
    _heroSDObj->SetData(book, {.Shadow = false});
    _heroPicObj->SetData(book, /*useSkeleton=*/true);
    ShowTotem(_totemPic, _totem, book->TotemIconName);
}

void HeroInfoWnd::SetGrowth(bool isMax) {
    _heroData->Level = isMax ? _heroMaxLevel : 1;
    _heroData->RankLevel = isMax ? HeroManager::HeroMaxRankLevel() : 0;
    _heroData->FavorabilityLevel = isMax ? HeroManager::HeroMaxFavorabilityLevel() : 0;
    // The unit is rebuilt on each switch so that its values follow the new levels. It is a
    // temporary, so UpdateData must not keep a reference to it.
    UpdateData(BattleUnit(Tables(), _heroData));
}

void HeroInfoWnd::UpdateData(const BattleUnit& hero) {
    auto whole = [](const Handle<Label>& label, int64_t value) { label->text = Format("{0}", value); };
    // Takes a fraction, not a percentage: 0.155 stands for 15.50 percent.
    auto percent = [](const Handle<Label>& label, const Decimal& rate) { label->text = Format("{0:P2}", rate); };
    _head->SetData(hero, _heroMaxLevel, "01");
    _skills->SetData(hero);
    // SetGrowth sets either 1 or the maximum, so a level above 1 means full growth.
    _maxTip->Show(hero.Level > 1);
    whole(_nowRank, hero.RankLevel);
    whole(_hp, hero.MaxHP());
    whole(_atk, hero.BaseAtk());
    whole(_def, hero.BaseDef());
    whole(_hpRecoverAdd, hero.HPRecoverAdd());
    whole(_stRecoverAdd, hero.STRecoverAdd());
    whole(_stAdd, hero.STAdd());
    percent(_crit, hero.Crit());
    percent(_cdmg, hero.CritDamage());
    percent(_negativeBuffHit, hero.NegativeBuffHit());
    percent(_antiNegativeBuff, hero.AntiNegativeBuff());
}

}  // namespace game
