#include "ui/shared/explores/ExplorePickers.h"

#include "core/Widgets.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ItemManager.h"
#include "ui/shared/heroes/HeroChoiceBox.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ExploreSelectHeroWnd, _choice, _sureBtn)
COMPONENT_FIELDS(ExploreSelectAmountWnd, _titleText, _content, _time, _tip)
COMPONENT_FIELDS(ExploreSkipWnd, _titleText, _content, _time, _stockLine)
const WindowSetup ExploreSelectHeroWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreWnd/ExploreSelectHeroWnd"};
const WindowSetup ExploreSelectAmountWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreSelectAmountWnd/ExploreSelectAmountWnd"};
const WindowSetup ExploreSkipWnd::Setup {.Template = "Assets/Bundles/GUI/ExploreSkipWnd/ExploreSkipWnd"};

static constexpr uint32_t kMinutesText = 1012, kRunNumber = 9505, kSkipsEach = 9507, kAway = 9535, kBookTitle = 9561, kMinutesEach = 9562,
                          kRoomLeft = 9564, kAddTitle = 9565;

void ExploreSelectHeroWnd::Create(int32_t maxExploreHeroAmount, HeroSortFilterData::WndUseType wndUseType,
                                  const Array<Guid>& defaultSelects, Action<Array<Guid>> selectHeroBack, ExploreBonusTest getBonusAddFunc,
                                  Func<bool(const Guid&)> getInExploreFunc) {
    Open<ExploreSelectHeroWnd>(selectHeroBack, maxExploreHeroAmount, wndUseType, defaultSelects, getBonusAddFunc, getInExploreFunc);
}

void ExploreSelectHeroWnd::SetData(int32_t maxExploreHeroAmount, HeroSortFilterData::WndUseType wndUseType,
                                   const Array<Guid>& defaultSelects, const ExploreBonusTest& getBonusAddFunc,
                                   const Func<bool(const Guid&)>& getInExploreFunc) {
    auto earnsBonus = [getBonusAddFunc](uint32_t heroId) { return ExploreFacts::EarnsBonus(heroId, getBonusAddFunc); };
    auto ban = [getInExploreFunc](const Guid& hero) {
        const bool isAway = getInExploreFunc(hero);
        return std::pair(isAway, isAway ? GetString(kAway) : Text(""));
    };
    _choice->SetData({.Most = maxExploreHeroAmount, .Use = wndUseType, .EarnsBonus = earnsBonus, .Ban = ban}, defaultSelects);
    _sureBtn->Click.Add({this, [this] { Answer(_choice->Chosen()); }});
}

void ExploreSelectHeroWnd::OnOutdated() {
    _choice->Renew();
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
    _titleText->text = FormatString(TextId("Explore.RouteAndTime"), data.Xml->Name, FormatString(kMinutesText, data.Xml->CostTime));
    _content->text = FormatString(kSkipsEach, data.ItemXml->Name, data.ItemXml->Parameter1);
    AmountQuestion::SetData({.Most = maxAmount, .StartAtMax = useMax});
    CountDown();
}

void ExploreSkipWnd::OnAmountChanged() {
    const int64_t held = Service<ItemManager>().GetItemAmount(_data.ItemXml->Id);
    _stockLine->SetChange(_data.ItemXml->Id, held, held - Amount());
}

void ExploreSkipWnd::CountDown() {
    const ExploreRuns runs = ExploreRuns::At(GData::ServerTime(), *_data.Xml, *_data.Data);
    if (runs.AreAllDone()) return Close();
    const Text number = runs.Booked >= 2 ? FormatString(kRunNumber, runs.Done + 1) : Text("");
    Countdown::Start(_time, runs.CurrentEnd, {.Around = Text("{0}") + number, .Words = &ClockText}, {this, &ExploreSkipWnd::CountDown});
}

}  // namespace game
