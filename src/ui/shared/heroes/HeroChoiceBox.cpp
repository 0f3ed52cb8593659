#include "ui/shared/heroes/HeroChoiceBox.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/shared/heroes/HeroSortBtn.h"
#include "ui/widgets/cards/HeroMediumObj.h"

namespace game {

COMPONENT_FIELDS(HeroChoiceCell, _card, NumberTipAreaObj, ExploreBonusObj, NumberTipAreaText)
COMPONENT_FIELDS(HeroChoiceBox, _scroller, _cellTemplate, _heroSortBtn, _resetBtn, _recommonBtn, _resetBtnMask, _countText, _noDataTip)

void HeroChoiceCell::OnClick(Action<> click) {
    _card->Initialize();
    _card->OnClick(std::move(click));
}

void HeroChoiceCell::SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, bool earnsBonus, const Text& note) {
    _card->SetData(hero, sortType);
    _card->SetTip(note);
    ExploreBonusObj->Show(earnsBonus);
}

void HeroChoiceCell::SetNumber(int number) {
    NumberTipAreaObj->Show(number > 0);
    NumberTipAreaText->text = Format("{0}", number);
}

void HeroChoiceBox::SetData(const Rules& rules, const Array<Guid>& chosen) {
    _rules = rules;
    _picker.Rule = Picks::Several;
    _picker.Max = static_cast<size_t>(std::max(rules.Most, 0));
    _picker.Barred = {this, [this](const Ref<BattleUnit>& hero) { return _rules.Ban(hero->UniqueId).first; }};
    _picker.OnChange = {this, &HeroChoiceBox::UpdateWndInfo};
    _picker.Init(_scroller, _cellTemplate, {this, &HeroChoiceBox::FillCell});
    _picker.Grid().WhenEmpty = _noDataTip;
    _heroSortBtn->Init(HeroSortFilterData(rules.Use), {this, [this] { UpdateData(_picker.AllChosen()); }});
    _resetBtn->Click.Add({this, [this] { UpdateData({}); }});
    _recommonBtn->Click.Add({this, &HeroChoiceBox::RecommonBtnClick});

    _heroes = OwnedHeroUnits();
    Array<Ref<BattleUnit>> heroes;
    for (const Ref<BattleUnit>& hero : _heroes) {
        if (chosen.Contains(hero->UniqueId)) heroes.Add(hero);
    }
    UpdateData(heroes);
}

Array<Guid> HeroChoiceBox::Chosen() const {
    Array<Guid> ids = Empty;
    for (const Ref<BattleUnit>& hero : _picker.AllChosen()) ids.Add(hero->UniqueId);
    return ids;
}

void HeroChoiceBox::Renew() {
    _heroes = OwnedHeroUnits();
    Array<Ref<BattleUnit>> chosen;
    for (const Guid& id : Chosen()) {
        const auto hero = std::ranges::find(_heroes, id, [](const Ref<BattleUnit>& unit) { return unit->UniqueId; });
        if (hero != _heroes.end() && !_rules.Ban(id).first) chosen.Add(*hero);
    }
    _picker.Update(Arranged(_heroes, _heroSortBtn->Sort()), std::move(chosen));
    UpdateWndInfo();
}

void HeroChoiceBox::FillCell(const Ref<BattleUnit>& hero, HeroChoiceCell& cell) {
    cell.SetData(hero, _heroSortBtn->Sort().SortType, _rules.EarnsBonus(hero->Id), _rules.Ban(hero->UniqueId).second);
}

void HeroChoiceBox::UpdateData(const Array<Ref<BattleUnit>>& chosen) {
    _picker.Show(Arranged(_heroes, _heroSortBtn->Sort()), chosen);
    UpdateWndInfo();
}

void HeroChoiceBox::UpdateWndInfo() {
    _resetBtnMask->Show(_picker.AllChosen().IsEmpty());
    _countText->text = Format("{0}<size=16>/{1}</size>", _picker.AllChosen().Count(), _picker.Max);
}

void HeroChoiceBox::RecommonBtnClick() {
    _picker.Recommend([this](const Ref<BattleUnit>& hero) { return MeritOf(*hero, _rules.EarnsBonus(hero->Id)); });
}

}  // namespace game
