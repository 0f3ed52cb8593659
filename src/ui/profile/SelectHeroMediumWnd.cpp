#include "ui/profile/SelectHeroMediumWnd.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/Character.h"
#include "state/managers/HeroManager.h"
#include "ui/shared/heroes/HeroPicker.h"
#include "ui/shared/heroes/HeroSortBtn.h"

namespace game {

COMPONENT_FIELDS(SelectHeroMediumWnd, _sureBtn, _heroSortBtn, _scroller, _noDataTip, _heroMediumObj)
const WindowSetup SelectHeroMediumWnd::Setup {.Template = "Assets/Bundles/GUI/SelectHeroMedium/SelectHeroMediumWnd"};

void SelectHeroMediumWnd::Create(HeroSortFilterData::WndUseType wndUseType, Guid defaultSelect, Action<Ref<BattleUnit>> selectHeroBack) {
    Open<SelectHeroMediumWnd>(selectHeroBack, wndUseType, defaultSelect);
}

void SelectHeroMediumWnd::CreateForMainHero(Action<Ref<BattleUnit>> chosen) {
    const Ref<HeroData> now = Service<HeroManager>().GetHero(Service<Character>().MainHeroBookId());
    auto chooseAnother = [chosen](Ref<BattleUnit> hero) {
        if (!hero) return Log::Info("Select Hero is null.");
        if (hero->PicId == Service<Character>().MainHeroBookId()) return Log::Info("Select Hero and Now Hero is same.");
        chosen(hero);
    };
    Create(HeroSortUse::PlayerInfoWnd, now ? now->UniqueId : Guid(), Action<Ref<BattleUnit>>::Around(chosen, chooseAnother));
}

void SelectHeroMediumWnd::SetData(HeroSortFilterData::WndUseType wndUseType, Guid defaultSelect) {
    _heroes.Init(_scroller, _heroMediumObj, {this, [this](const Ref<BattleUnit>& hero, HeroMediumObj& card) {
        card.SetData(hero, _heroSortBtn->Sort().SortType);
        card.SetSelect(_selectHero);
    }});
    _heroes.WhenEmpty = _noDataTip;
    _heroes.OnNew = [](HeroMediumObj& card) { card.Initialize(); };
    _heroes.OnClick = {this, [this](const Ref<BattleUnit>& hero, HeroMediumObj&) {
        _selectHero = hero;
        _heroes.Refresh();
    }};
    _heroSortBtn->Init(HeroSortFilterData(wndUseType), {this, [this] { _heroes.Show(ListAndSelect(SelectedId())); }});
    _sureBtn->Click.Add({this, [this] { AnswerFirst(_selectHero); }});
    _heroes.Show(ListAndSelect(defaultSelect));
}

void SelectHeroMediumWnd::SetSort(HeroSortFilterData sortFilterData) {
    _heroSortBtn->SetSort(sortFilterData);
}

Guid SelectHeroMediumWnd::SelectedId() const {
    return _selectHero ? _selectHero->UniqueId : Guid();
}

Array<Ref<BattleUnit>> SelectHeroMediumWnd::ListAndSelect(const Guid& selectId) {
    Array<Ref<BattleUnit>> units = Arranged(OwnedHeroUnits(), _heroSortBtn->Sort());
    auto selected = std::ranges::find(units, selectId, [](const Ref<BattleUnit>& unit) { return unit->UniqueId; });
    _selectHero = selected == units.end() ? nullptr : *selected;
    return units;
}

}  // namespace game
