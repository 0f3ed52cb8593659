#include "ui/heroes/strengthen/HeroStimulationPotentialPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Heroes.h"
#include "rules/heroes/HeroProcess.h"
#include "settings/ParameterSetting.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/PageParts.h"

namespace game {

COMPONENT_FIELDS(HeroStimulationPotentialAddObj, _title, _nowValue, _addValue, _nowLv, _addLv, _stock, _itemObj, _need, _addBtn, _cutBtn,
                 _stockOver, _addMask, _cutMask)
COMPONENT_FIELDS(HeroStimulationPotentialPage, _kinds, _addObjs, _price, _resetItem, _strengthenBtn, _resetBtn, _heroLvMask,
                 _strengthenBtnMask, _resetBtnMask, _heroLvMaskText, _nowTotal, _plannedTotal)

namespace {

using Raised = M2C_HeroStimulatePotential::ResultType;
using Reset = M2C_HeroStimulatePotentialReset::ResultType;
const ResultTexts<M2C_HeroStimulatePotential> kRaise {Run(Raised::Load_Db_Fail, 507, 10)};
const ResultTexts<M2C_HeroStimulatePotentialReset> kReset {Run(Reset::Load_Db_Fail, 521, 7)};
constexpr uint32_t kHeroLevelText = 505;
constexpr uint32_t kMostStockShown = 999;

}  // namespace

uint32_t PotentialPlan::Stock() const {
    return Service<ItemManager>().GetItemAmount(Material().ItemId);
}

void HeroStimulationPotentialAddObj::Initialize(Action<ActioType> calAction) {
    _addBtn->Click.Add({this, [calAction] { calAction(ActioType::Add); }});
    _cutBtn->Click.Add({this, [calAction] { calAction(ActioType::Cut); }});
    _itemObj->OnClick({this, [calAction] { calAction(ActioType::ItemClick); }});
}

void HeroStimulationPotentialAddObj::UpdateObj(const PotentialPlan& plan, const BattleUnit& hero, const BattleUnit& planned) {
    Show(!plan.Steps.IsEmpty());
    if (plan.Steps.IsEmpty()) return;
    StatValue value = StatOf(hero, plan.Type);
    _title->text = GetString(StatTitle(plan.Type));
    _nowValue->text = value.ToText();
    value.Amount = StatOf(planned, plan.Type).Amount - value.Amount;
    _addValue->text = plan.IsRaised() ? "+" + value.ToText() : "";
    _nowLv->text = plan.IsRaised() ? "" : Format("+{0}", plan.Level);
    _addLv->text = plan.IsRaised() ? Format("+{0}", plan.Planned - plan.Level) : "";
    _addMask->Show(!plan.CanAdd());
    _cutMask->Show(!plan.IsRaised());

    const uint32_t stock = plan.Stock();
    _itemObj->SetData(plan.Material().ItemId);
    _need->SetData(plan.Material().Need, plan.HasMaterial());
    _stock->text = Format("{0}", stock);
    _stock->Show(stock <= kMostStockShown);
    _stockOver->Show(stock > kMostStockShown);
}

void HeroStimulationPotentialPage::Init() {
    _price->Initialize(ClickItemAction);
    _resetItem->Initialize(ClickItemAction);
    _strengthenBtn->Click.Add({this, &HeroStimulationPotentialPage::StrengthenBtnClick});
    _resetBtn->Click.Add({this, &HeroStimulationPotentialPage::ResetBtnClick});
    for (uint32_t row = 0; row < _addObjs.Count(); ++row)
        _addObjs[row]->Initialize({this, [this, row](ActioType actioType) { HeroStimulationPotentialAddObjCal(actioType, row); }});
}

void HeroStimulationPotentialPage::UpdateData(const Ref<BattleUnit>& hero) {
    _plans.Clear();
    ShowHero(hero);
}

void HeroStimulationPotentialPage::ShowHero(const Ref<BattleUnit>& hero) {
    _originHero = hero;
    _kinds->SetData(*hero);
    const int32_t leastLevel = GetParameter(ParameterDefine::HeroStimulatePotential_HeroLvLimit);
    _heroLvMaskText->text = FormatString(kHeroLevelText, leastLevel);
    _heroLvMask->Show(hero->Level < leastLevel);
    SetFakeData();
}

void HeroStimulationPotentialPage::SetFakeData() {
    const Array<PotentialPlan> before = std::exchange(_plans, {});
    const Ref<HeroData> hero = OriginHeroData();
    if (!hero) return ShowPlans();
    for (HeroStimulatePotentialType type : HeroManager::CalStimulatePotentialTypes()) {
        const int32_t level = HeroManager::GetStimulatePotentialLevel(type, hero);
        const auto old = std::ranges::find(before, type, &PotentialPlan::Type);
        const int32_t planned = old == before.end() ? level : std::max(level, old->Planned);
        _plans.Add({.Type = type, .Level = level, .Planned = planned, .Steps = Prices().PotentialSteps(type)});
    }
    ShowPlans();
}

void HeroStimulationPotentialPage::ShowPlans() {
    const Ref<HeroData> copy = PreviewCopy(OriginHeroData());
    int32_t now = 0, planned = 0;
    uint32_t money = 0;
    for (PotentialPlan& plan : _plans) {
        plan.Price = Prices().OfPotential(plan.Type, plan.Level, plan.Planned);
        now += plan.Level;
        planned += plan.Planned;
        money += plan.Price.Money.Real;
        if (copy) HeroProcess::SetStimulatePotentialLevel(plan.Type, *copy, plan.Planned);
    }
    const Ref<BattleUnit> plannedHero = copy ? UnitOf(copy) : _originHero;
    for (uint32_t row = 0; row < _addObjs.Count(); ++row)
        _addObjs[row]->UpdateObj(row < _plans.Count() ? _plans[row] : PotentialPlan(), *_originHero, *plannedHero);
    _price->SetData({.Money = {money, money}});
    _nowTotal->text = Format("+{0}", now);
    _nowTotal->Show(now >= planned);
    _plannedTotal->text = Format("+{0}", planned);
    _plannedTotal->Show(now < planned);
    _strengthenBtnMask->Show(now >= planned || !std::ranges::all_of(_plans, &PotentialPlan::HasMaterial) || !_price->HasMoney());
    SetResetBtn(now);
}

void HeroStimulationPotentialPage::SetResetBtn(int32_t levels) {
    _resetItem->SetData({GetParameter<uint32_t>(ParameterDefine::Item_StimulatePotential_Reset_ItemId), {1, 1}});
    _resetBtnMask->Show(levels == 0 || !_resetItem->IsShown() || !_resetItem->IsEnough());
}

void HeroStimulationPotentialPage::HeroStimulationPotentialAddObjCal(ActioType actioType, uint32_t row) {
    PotentialPlan& plan = _plans[row];
    if (actioType == ActioType::ItemClick) return ClickItemAction(Tables().Item.Find(plan.Material().ItemId));
    if (actioType == ActioType::Add && plan.CanAdd()) ++plan.Planned;
    if (actioType == ActioType::Cut && plan.IsRaised()) --plan.Planned;
    ShowPlans();
}

template <class Request>
void HeroStimulationPotentialPage::Send(const Ref<Request>& request,
                                        void (HeroStimulationPotentialPage::*recv)(Ref<typename Request::Reply>)) {
    if (_busy) return;
    _askedFor = request->HeroId = _originHero->UniqueId;
    Ask(this, request, recv, _busy, {.TimeOut = {this, &HeroStimulationPotentialPage::ResetData}});
}

void HeroStimulationPotentialPage::StrengthenBtnClick() {
    auto request = New<C2M_HeroStimulatePotential>();
    for (const PotentialPlan& plan : _plans) {
        if (!plan.HasMaterial()) return kRaise.Show(Raised::ItemAmountNotEnough);
        if (plan.IsRaised())
            request->LevelAdds.Add(New<HeroStimulatePotentialLevelAdd>({.PotentialType = plan.Type, .TargetLevel = plan.Planned}));
    }
    if (!_price->HasMoney()) return kRaise.Show(Raised::NoEnoughMoney);
    if (!request->LevelAdds.IsEmpty()) Send(request, &HeroStimulationPotentialPage::HeroStimulatePotentialRecv);
}

void HeroStimulationPotentialPage::ResetBtnClick() {
    AlertYesNoWnd::Create(GetString(TextId("Strengthen.ResetQuestion")), {this, [this] {
        Send(New<C2M_HeroStimulatePotentialReset>(), &HeroStimulationPotentialPage::HeroStimulatePotentialResetRecv);
    }});
}

// After a refusal the plan stays, unless the code is unknown.

void HeroStimulationPotentialPage::HeroStimulatePotentialRecv(Ref<M2C_HeroStimulatePotential> recv) {
    if (recv->Result > Raised::PlayerLvLimit) ResetData();
    if (kRaise.ShowError(recv)) return;
    if (Ref<BattleUnit> hero = TakeChangedHero()) Speak(*hero, VoiceUse::StrengthenLevel);
}

void HeroStimulationPotentialPage::HeroStimulatePotentialResetRecv(Ref<M2C_HeroStimulatePotentialReset> recv) {
    if (recv->Result > Reset::ItemAmountNotEnough) ResetData();
    if (!kReset.ShowError(recv)) TakeChangedHero();
}

Ref<BattleUnit> HeroStimulationPotentialPage::TakeChangedHero() {
    Ref<BattleUnit> hero = UnitOf(Service<HeroManager>().GetHero(_askedFor));
    if (hero) UpdateHeroAfterStrenthen(hero);
    return hero;
}

void HeroStimulationPotentialPage::ResetData() {
    _plans.Clear();
    SetFakeData();
    UpdateBattlePowerAction(_originHero);
}

}  // namespace game
