#include "ui/battle/commands/BattleAISetWnd.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/widgets/cards/HeroTabBtn1.h"

namespace game {

COMPONENT_FIELDS(OptionBtn, Index, Btn, SelectOn)
COMPONENT_FIELDS(OptionRect, CanMultiple, Btns)
COMPONENT_FIELDS(BattleAISetWnd, _heroTabTemplate, _heroTabRect, _sureBtn, _useCustomRect, _useOrderRect, _targetPositionOrderRect,
                 _targetTypeOrderRect, _targetHPOrderRect, _noUseTypeRect, _skillOrderRect, _hpAddTypeRect, _stAddTypeRect)
const WindowSetup BattleAISetWnd::Setup {.Template = "Assets/Bundles/GUI/Battle/BattleAISetWnd"};

namespace {

using Custom = BattleUnitCommandCustom;

/// An index that names no value changes nothing.
template <class T>
void Choose(T& setting, int32_t index) {
    if constexpr (std::is_enum_v<T>) {
        if (IsDefined(static_cast<T>(index))) setting = static_cast<T>(index);
    } else {
        setting = index > 0;
    }
}

}  // namespace

void OptionRect::Init(Action<const Array<int32_t>&> onClickOption) {
    for (const Handle<OptionBtn>& option : Btns) {
        option->Btn->Click.Add({this, [=, this, index = option->Index] {
                                    SetCurrent(index);
                                    onClickOption(_currents);
                                }});
    }
}

void OptionRect::SetCurrent(int32_t index) {
    if (!CanMultiple) _currents.Clear();
    if (!_currents.RemoveIf([&](int32_t current) { return current == index; })) _currents.Add(index);
    ShowCurrents();
}

void OptionRect::SetCurrents(Array<int32_t> indices) {
    if (CanMultiple) _currents = std::move(indices);
    ShowCurrents();
}

void OptionRect::ShowCurrents() {
    for (const Handle<OptionBtn>& option : Btns) option->SelectOn->Show(_currents.Contains(option->Index));
}

void BattleAISetWnd::Create(Array<UnitSettings> units, Action<Array<Ref<SetHeroCommandCustom>>> onSetUnitCommandCustom) {
    Open<BattleAISetWnd>(std::move(onSetUnitCommandCustom), std::move(units));
}

void BattleAISetWnd::ForEachChoice(auto run) {
    run(*_useCustomRect, &Custom::useCustom);
    run(*_useOrderRect, &Custom::useOrder);
    run(*_targetPositionOrderRect, &Custom::targetPositionOrder);
    run(*_targetTypeOrderRect, &Custom::targetTypeOrder);
    run(*_targetHPOrderRect, &Custom::targetHPOrder);
    run(*_skillOrderRect, &Custom::skillOrder);
    run(*_hpAddTypeRect, &Custom::hpAddType);
    run(*_stAddTypeRect, &Custom::stAddType);
}

void BattleAISetWnd::OnCreated() {
    ForEachChoice([this](OptionRect& group, auto field) {
        group.Init({this, [this, field](const Array<int32_t>& chosen) {
                        if (_currentCommandCustom) Choose((*_currentCommandCustom).*field, chosen.First());
                    }});
    });
    _noUseTypeRect->Init({this, &BattleAISetWnd::SetNoUseTypes});
    _sureBtn->Click.Add({this, &BattleAISetWnd::SureBtnClick});
}

void BattleAISetWnd::SetNoUseTypes(const Array<int32_t>& indices) {
    if (!_currentCommandCustom) return;
    Array<Custom::NoUseType>& types = _currentCommandCustom->noUseTypes = Empty;
    for (int32_t index : indices) {
        if (const auto type = static_cast<Custom::NoUseType>(index); IsDefined(type) && !types.Contains(type)) types.Add(type);
    }
}

void BattleAISetWnd::SetData(Array<UnitSettings> units) {
    std::ranges::stable_sort(units, std::greater(), [](const UnitSettings& entry) { return entry.Unit->InitialPosition; });
    _heroTabBtns.Fill(units, _heroTabTemplate, _heroTabRect, [this](const UnitSettings& entry, HeroTabBtn1& tab) {
        tab.Initialize({this, &BattleAISetWnd::ClickHeroTab});
        tab.SetData(entry.Unit);
        Ref<Custom> copy = entry.CommandCustom ? New<Custom>(Custom(*entry.CommandCustom)) : New<Custom>();
        _datas.Add(New<SetHeroCommandCustom>({.Id = entry.Unit->UniqueId, .CommandCustom = copy}));
    });
    if (!units.IsEmpty()) ClickHeroTab(*_heroTabBtns.Cells().Last());
}

void BattleAISetWnd::ClickHeroTab(HeroTabBtn1& tab) {
    for (const Handle<HeroTabBtn1>& other : _heroTabBtns.Cells()) other->SetSelect(other.Get() == &tab);
    _currentCommandCustom = _datas[_heroTabBtns.Cells().IndexOf(tab)]->CommandCustom;
    UpdateOption();
}

void BattleAISetWnd::UpdateOption() {
    const Custom& custom = *_currentCommandCustom;
    ForEachChoice([&](OptionRect& group, auto field) { group.SetCurrent(static_cast<int32_t>(custom.*field)); });
    Array<int32_t> neverUsed;
    for (Custom::NoUseType type : custom.noUseTypes) neverUsed.Add(static_cast<int32_t>(type));
    _noUseTypeRect->SetCurrents(neverUsed);
}

}  // namespace game
