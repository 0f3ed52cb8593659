#pragma once

#include "core/Busy.h"
#include "ui/heroes/strengthen/HeroPage.h"
#include "ui/widgets/tabs/TabSet.h"

namespace protocol {
struct M2C_HeroStimulatePotential;
struct M2C_HeroStimulatePotentialReset;
}  // namespace protocol

namespace game {

class HeroKindsRow;
class ItemObj;
class MaterialItem;
class NeedText;
class PriceView;

/// One potential of a hero, and how far the player plans to raise it.
struct PotentialPlan {
    HeroStimulatePotentialType Type {};
    int32_t Level = 0, Planned = 0;
    Array<Row<HeroStimulatePotentialSetting>> Steps;
    HeroPrice Price;

    bool IsRaised() const { return Level < Planned; }
    bool CanAdd() const { return std::cmp_less(Planned, Steps.Count()); }
    const HeroPrice::Material& Material() const { return Price.Materials.First(); }
    uint32_t Stock() const;
    bool HasMaterial() const { return Stock() >= Material().Need.Real; }
};

class HeroStimulationPotentialAddObj final : public Component {
    COMPONENT(HeroStimulationPotentialAddObj)

public:
    enum class ActioType : uint8_t { Add, Cut, ItemClick, Update };

    void Initialize(Action<ActioType> calAction);
    /// Hides the row of a potential without steps. `planned` is the hero as all plans would make it.
    void UpdateObj(const PotentialPlan& plan, const BattleUnit& hero, const BattleUnit& planned);

private:
    Handle<Label> _title, _nowValue, _addValue, _nowLv, _addLv, _stock;
    Handle<ItemObj> _itemObj;
    Handle<NeedText> _need;
    Handle<Button> _addBtn, _cutBtn;
    Handle<SceneObject> _stockOver, _addMask, _cutMask;
};

/// Plans how far the hero's potentials rise and sends that as one request, or resets them.
class HeroStimulationPotentialPage final : public TabPage, public HeroPage {
    COMPONENT(HeroStimulationPotentialPage)

public:
    void UpdateData(const Ref<BattleUnit>& hero) override;
    void UpdateItem() override { ShowHero(StoredHero()); }

private:
    using ActioType = HeroStimulationPotentialAddObj::ActioType;

    Handle<HeroKindsRow> _kinds;
    Array<Handle<HeroStimulationPotentialAddObj>> _addObjs;
    Handle<PriceView> _price;
    Handle<MaterialItem> _resetItem;
    Handle<Button> _strengthenBtn, _resetBtn;
    Handle<SceneObject> _heroLvMask, _strengthenBtnMask, _resetBtnMask;
    Handle<Label> _heroLvMaskText, _nowTotal, _plannedTotal;

    Array<PotentialPlan> _plans;  // in the order of the rows
    Guid _askedFor;               // the hero of the request
    Busy _busy;

    void Init() override;
    void ShowHero(const Ref<BattleUnit>& hero);
    /// Makes the plans anew, with what the player has planned so far.
    void SetFakeData();
    void ShowPlans();
    void SetResetBtn(int32_t levels);
    void HeroStimulationPotentialAddObjCal(ActioType actioType, uint32_t row);
    void StrengthenBtnClick();
    void ResetBtnClick();
    template <class Request>
    void Send(const Ref<Request>& request, void (HeroStimulationPotentialPage::*recv)(Ref<typename Request::Reply>));
    void HeroStimulatePotentialRecv(Ref<M2C_HeroStimulatePotential> recv);
    void HeroStimulatePotentialResetRecv(Ref<M2C_HeroStimulatePotentialReset> recv);
    /// Null if the player no longer has the hero.
    Ref<BattleUnit> TakeChangedHero();
    void ResetData();
};

}  // namespace game
