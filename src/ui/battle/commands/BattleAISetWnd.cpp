#include "ui/battle/commands/BattleAISetWnd.h"

#include "core/Widgets.h"
#include "rules/battle/BattleUnit.h"
#include "ui/battle/BattleWnd.h"
#include "ui/widgets/cards/HeroTabBtn1.h"

#include <numeric>

namespace game {

COMPONENT_FIELDS(BattleAISetWnd, _heroTabTemplate, _heroTabRect, _sureBtn, _useCustomRect, _useOrderRect, _targetPositionOrderRect,
                 _targetTypeOrderRect, _targetHPOrderRect, _noUseTypeRect, _skillOrderRect, _hpAddTypeRect, _stAddTypeRect)
const WindowSetup BattleAISetWnd::Setup {.Template = "Assets/Bundles/GUI/Battle/BattleAISetWnd"};

namespace {

using Custom = BattleUnitCommandCustom;

using NoUseType = Custom::NoUseType;

constexpr NoUseType kNoUseTypes[] {NoUseType::DmgSkill, NoUseType::OnlyBuffSkill, NoUseType::HPAddSkill, NoUseType::STAddSKill,
                                   NoUseType::DmgAce,   NoUseType::OnlyBuffAce,   NoUseType::HPAddAce,   NoUseType::STAddAce};

constexpr int32_t BitOf(NoUseType type) {
    return 1 << static_cast<int>(type);
}

int32_t NoUseBits(const Custom& custom) {
    int32_t bits = 0;
    for (NoUseType type : kNoUseTypes) {
        if (custom.noUseTypes.Contains(type)) bits |= BitOf(type);
    }
    return bits;
}

Array<NoUseType> NoUseTypesOf(int32_t bits) {
    Array<NoUseType> types(std::begin(kNoUseTypes), std::end(kNoUseTypes));
    types.RemoveIf([&](NoUseType type) { return !(bits & BitOf(type)); });
    return types;
}

}  // namespace

void BattleAISetWnd::Create(Array<UnitSettings> units, Action<Array<Ref<SetHeroCommandCustom>>> onSetUnitCommandCustom) {
    Open<BattleAISetWnd>(std::move(onSetUnitCommandCustom), std::move(units));
}

template <class T>
void BattleAISetWnd::AddOption(const Handle<SceneObject>& rect, T Custom::* setting) {
    Array<int32_t> values(rect->AllBelow<ChoiceButton>(true).Count());
    std::iota(values.begin(), values.end(), 0);
    OptionRect& option = _options.emplace_back();
    option.Btns.Init(rect, values);
    option.Btns.OnChange = {this, [this, setting](int32_t value) { (*_currentCommandCustom).*setting = static_cast<T>(value); }};
    option.Read = [setting](const Custom& custom) { return static_cast<int32_t>(custom.*setting); };
}

void BattleAISetWnd::AddNoUseTypes() {
    Array<int32_t> bits;
    for (NoUseType type : kNoUseTypes) bits.Add(BitOf(type));
    OptionRect& option = _options.emplace_back();
    option.Btns.Init(_noUseTypeRect, bits, AnyOf(-1, Emptied::StaysEmpty));  // -1: no combination stands for "all"
    option.Btns.OnChange = {this, [this](int32_t chosen) { _currentCommandCustom->noUseTypes = NoUseTypesOf(chosen); }};
    option.Read = NoUseBits;
}

void BattleAISetWnd::OnCreated() {
    _currentCommandCustom = New<Custom>();  // takes the presses while there is no hero
    AddOption(_useCustomRect, &Custom::useCustom);
    AddOption(_useOrderRect, &Custom::useOrder);
    AddOption(_targetPositionOrderRect, &Custom::targetPositionOrder);
    AddOption(_targetTypeOrderRect, &Custom::targetTypeOrder);
    AddOption(_targetHPOrderRect, &Custom::targetHPOrder);
    AddOption(_skillOrderRect, &Custom::skillOrder);
    AddOption(_hpAddTypeRect, &Custom::hpAddType);
    AddOption(_stAddTypeRect, &Custom::stAddType);
    AddNoUseTypes();
    _sureBtn->Click.Add({this, &BattleAISetWnd::SureBtnClick});
    _originTimeScale = Clock::Scale();
    Clock::SetScale(0);
}

void BattleAISetWnd::OnDestroyed() {
    if (Clock::Scale() == 0) Clock::SetScale(_originTimeScale);  // otherwise the battle has ended and set it already
    AnswerWindow::OnDestroyed();
}

void BattleAISetWnd::SetData(Array<UnitSettings> units) {
    const auto battle = World::FindFirst<BattleWnd>();
    if (battle && battle->IsOver()) return Close();  // it has ended while this was loading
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
    for (OptionRect& option : _options) option.Btns.Set(option.Read(*_currentCommandCustom));
}

}  // namespace game
