#include "ui/shared/explores/ExplorePickers.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ItemManager.h"
#include "ui/shared/heroes/HeroSortBtn.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ExploreSelectHeroCell, _card, NumberTipAreaObj, ExploreBonusObj, NumberTipAreaText)
COMPONENT_FIELDS(ExploreSelectHeroWnd, _scroller, _cellTemplate, _heroSortBtn, _sureBtn, _resetBtn, _recommonBtn, _resetBtnMask, _countText)
COMPONENT_FIELDS(ExploreSelectAmountWnd, _titleText, _content, _time, _tip)
COMPONENT_FIELDS(ExploreSkipWnd, _titleText, _content, _time, _stockLine)
const WindowSetup ExploreSelectHeroWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreSelectHeroWnd"};
const WindowSetup ExploreSelectAmountWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreSelectAmountWnd/ExploreSelectAmountWnd"};
const WindowSetup ExploreSkipWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreSkipWnd/ExploreSkipWnd"};

static constexpr uint32_t kMinutes = 1012, kRunNumber = 9505, kSkipsEach = 9507, kAway = 9535, kBookTitle = 9561, kMinutesEach = 9562,
                          kRoomLeft = 9564, kAddTitle = 9565;

void ExploreSelectHeroCell::OnClick(Action<> click) {
    _card->Initialize();
    _card->OnClick(std::move(click));
}

void ExploreSelectHeroCell::SetData(const Ref<BattleUnit>& hero, HeroSortType sortType, bool earnsBonus, bool isAway) {
    _card->SetData(hero, sortType);
    _card->SetTip(isAway ? GetString(kAway) : Text(""));
    ExploreBonusObj->Show(earnsBonus);
}

void ExploreSelectHeroCell::SetNumber(int number) {
    NumberTipAreaObj->Show(number > 0);
    NumberTipAreaText->text = Format("{0}", number);
}

void ExploreSelectHeroWnd::Create(int32_t maxExploreHeroAmount, HeroSortFilterData::WndUseType wndUseType,
                                  const Array<Guid>& defaultSelects, Action<Array<Guid>> selectHeroBack, ExploreBonusTest getBonusAddFunc,
                                  Func<bool(const Guid&)> getInExploreFunc) {
    Open<ExploreSelectHeroWnd>(selectHeroBack, maxExploreHeroAmount, wndUseType, defaultSelects, getBonusAddFunc, getInExploreFunc);
}

void ExploreSelectHeroWnd::SetData(int32_t maxExploreHeroAmount, HeroSortFilterData::WndUseType wndUseType,
                                   const Array<Guid>& defaultSelects, const ExploreBonusTest& getBonusAddFunc,
                                   const Func<bool(const Guid&)>& getInExploreFunc) {
    _getBonusAddFunc = getBonusAddFunc;
    _picker.Rule = Picks::Several;
    _picker.Max = static_cast<size_t>(std::max(maxExploreHeroAmount, 0));
    _picker.Barred = {this, [getInExploreFunc](const Ref<BattleUnit>& hero) { return getInExploreFunc(hero->UniqueId); }};
    _picker.OnChange = {this, &ExploreSelectHeroWnd::UpdateWndInfo};
    _picker.Init(_scroller, _cellTemplate, {this, [this](const Ref<BattleUnit>& hero, ExploreSelectHeroCell& cell) {
                                                cell.SetData(hero, _heroSortBtn->Sort().SortType,
                                                             ExploreFacts::EarnsBonus(hero->Id, _getBonusAddFunc), _picker.Barred(hero));
                                            }});
    _heroSortBtn->Init(HeroSortFilterData(wndUseType), {this, [this] { UpdateData(_picker.AllChosen()); }});
    _resetBtn->Click.Add({this, [this] { UpdateData({}); }});
    _recommonBtn->Click.Add({this, &ExploreSelectHeroWnd::RecommonBtnClick});
    _sureBtn->Click.Add({this, &ExploreSelectHeroWnd::SureBtnClick});

    _heros = OwnedHeroUnits();
    Array<Ref<BattleUnit>> chosen;
    for (const Ref<BattleUnit>& hero : _heros) {
        if (defaultSelects.Contains(hero->UniqueId)) chosen.Add(hero);
    }
    UpdateData(chosen);
}

void ExploreSelectHeroWnd::UpdateData(const Array<Ref<BattleUnit>>& chosen) {
    _picker.Show(Arranged(_heros, _heroSortBtn->Sort()), chosen);
    UpdateWndInfo();
}

void ExploreSelectHeroWnd::UpdateWndInfo() {
    _resetBtnMask->Show(_picker.AllChosen().IsEmpty());
    _countText->text = Format("{0}<size=16>/{1}</size>", _picker.AllChosen().Count(), _picker.Max);
}

void ExploreSelectHeroWnd::RecommonBtnClick() {
    _picker.Recommend([this](const Ref<BattleUnit>& hero) { return ExploreFacts::MeritOf(*hero, _getBonusAddFunc); });
}

void ExploreSelectHeroWnd::SureBtnClick() {
    Array<Guid> ids = Empty;
    for (const Ref<BattleUnit>& hero : _picker.AllChosen()) ids.Add(hero->UniqueId);
    Answer(ids);
}

void ExploreSelectAmountWnd::Create(const ExploreSelectAmountShowData& data, int32_t maxAmount, bool useMax, Action<int32_t> callBack) {
    Open<ExploreSelectAmountWnd>(callBack, data, maxAmount, useMax);
}

void ExploreSelectAmountWnd::SetData(const ExploreSelectAmountShowData& data, int32_t maxAmount, bool useMax) {
    _maxAmount = std::max(maxAmount, 1);
    _titleText->text = GetString(data.AddMode ? kAddTitle : kBookTitle);
    _content->text = data.ExploreName;
    _time->text = FormatString(kMinutesEach, data.CostTime);
    AmountQuestion::SetData({.Most = _maxAmount, .StartAtMax = useMax});
}

void ExploreSelectAmountWnd::OnAmountChanged() {
    _tip->text = FormatString(kRoomLeft, _maxAmount - Amount(), _maxAmount);
}

void ExploreSkipWnd::Create(const ExploreSkipShowData& data, int32_t maxAmount, bool useMax, Action<int32_t> callBack) {
    Open<ExploreSkipWnd>(callBack, data, maxAmount, useMax);
}

void ExploreSkipWnd::SetData(const ExploreSkipShowData& data, int32_t maxAmount, bool useMax) {
    _data = data;
    _nowItemAmount = Service<ItemManager>().GetItemAmount(data.ItemXml->Id);
    _titleText->text = Format("{0}({1})", data.Xml->Name, FormatString(kMinutes, data.Xml->CostTime));
    _content->text = FormatString(kSkipsEach, data.ItemXml->Name, data.ItemXml->Parameter1);
    AmountQuestion::SetData({.Most = maxAmount, .StartAtMax = useMax});
    CountDown();
}

void ExploreSkipWnd::OnAmountChanged() {
    _stockLine->SetChange(_data.ItemXml->Id, _nowItemAmount, _nowItemAmount - Amount());
}

void ExploreSkipWnd::CountDown() {
    const ExploreRuns runs = ExploreRuns::At(GData::ServerTime(), *_data.Xml, *_data.Data);
    if (runs.AreAllDone()) return Close();
    const Text number = runs.Booked >= 2 ? FormatString(kRunNumber, runs.Done + 1) : Text("");
    Countdown::Start(_time, runs.CurrentEnd, {.Around = Text("{0}") + number, .Words = &ClockText}, {this, &ExploreSkipWnd::CountDown});
}

}  // namespace game
