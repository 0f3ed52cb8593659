#include "ui/heroes/strengthen/HeroStrengthenAllPreview.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/Switch.h"
#include "protocol/Heroes.h"
#include "state/managers/HeroManager.h"
#include "ui/heroes/strengthen/Changes.h"
#include "ui/heroes/strengthen/HeroPage.h"
#include "ui/heroes/strengthen/HeroStrengthenAllResult.h"
#include "ui/heroes/strengthen/PageParts.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/widgets/info/SkillObj.h"

namespace game {

COMPONENT_FIELDS(HeroStrengthenCostItem, _itemObj, _cost)
RECORD_FIELDS("HeroStrengthenAllPreview.ToggleBtn", HeroStrengthenAllPreview::ToggleBtn, _kind, _toggle, _lock)
COMPONENT_FIELDS(HeroStrengthenAllPreview, _toggleBtns, _costTemplate, _costParent, _sureMask, _growUpTip, _sureBtn)
COMPONENT_FIELDS(SkillPlaceObj, _skillObj, Btn, SelectMask, NoSelectMask, MaxMask)
RECORD_FIELDS("HeroStrengthenAllPreview2.AmountArea", HeroStrengthenAllPreview2::AmountArea, _kind, _setAmountBtns, _lockCover, _growthBar)
COMPONENT_FIELDS(HeroStrengthenAllPreview2, _areas, _skillLv, _skillMaxLv, _skillTemplate, _skillParent, _aceParent)

const WindowSetup HeroStrengthenAllPreview::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenAllPreview",
                                                   .On = Layer::Front};
const WindowSetup HeroStrengthenAllPreview2::Setup {.Template = "Assets/Bundles/GUI/HeroStrengthenWnd/HeroStrengthenAllPreview2",
                                                    .On = Layer::Front};

void HeroStrengthenCostItem::SetData(const HeroStrengthenCostItemData& data) {
    _itemObj->SetData(data.Item);
    _cost->text = Format("{0}", data.CostAmount);
}

bool HeroStrengthenAllPreview::HasHero(const OpenInfo& info) {
    const bool hasHero = info.Hero && Service<HeroManager>().GetHero(info.Hero->UniqueId);
    if (!hasHero) Log::Error(Format("Hero is null:{0}", info.Hero ? info.Hero->UniqueId : Guid()));
    return hasHero;
}

void HeroStrengthenAllPreview::Create(const OpenInfo& info) {
    if (HasHero(info)) Open<HeroStrengthenAllPreview>(info);
}

void HeroStrengthenAllPreview::SetData(const OpenInfo& info) {
    _info = info;
    _plan.emplace(info.Hero, info.HeroGrowSpCalCheck, info.DefaultKinds, Limits());
    for (const ToggleBtn& button : _toggleBtns) BindSwitch(button);
    _sureBtn->Click.Add({this, &HeroStrengthenAllPreview::ClickSureBtn});
    const HeroStrengthenAddCal& bonus = *info.HeroGrowSpCalCheck;
    _growUpTip->Show(bonus.HaveActivityGrowUp() || bonus.HaveXmlGrowUp(info.Hero->Id, GData::ServerTime()) ||
                     bonus.HaveSelectGrowUp(info.Hero->Id));
    UpdateData();
}

void HeroStrengthenAllPreview::BindSwitch(const ToggleBtn& button) {
    const bool isLock = StrengthenAllPlan::IsFinished(*_info.Hero, button._kind);
    button._lock->Show(isLock);
    button._toggle->interactable = !isLock;
    button._toggle->SetSilently(_plan->IsOn(button._kind));
    button._toggle->Changed.Add({this, [this, kind = button._kind](bool on) {
        _plan->SetOn(kind, on);
        UpdateData();
    }});
}

void HeroStrengthenAllPreview::UpdateData() {
    _costItems.Fill(_plan->Costs(), _costTemplate, _costParent,
                    [](const HeroStrengthenCostItemData& cost, HeroStrengthenCostItem& cell) { cell.SetData(cost); });
    _sureMask->Show(!_plan->Result().CanStrengthen());
}

void HeroStrengthenAllPreview::ClickSureBtn() {
    if (!_plan->Result().CanStrengthen()) return Log::Info("Result can not strengthen.");
    Ask(this, _plan->Result().ToProtocol(_info.Hero->UniqueId), &HeroStrengthenAllPreview::StrengthenCallBack, _busy);
}

void HeroStrengthenAllPreview::StrengthenCallBack(Ref<M2C_HeroStrengthen> reply) {
    if (ShowRefusal(reply->Result)) return;
    Close();
    HeroStrengthenAllResult::Create(reply);
    if (const Ref<BattleUnit> hero = UnitOf(reply->UpdateHero)) {
        _info.UpdateAction(hero);
        UnlockHeroSkeletonShow::CreateAtMaxRank(reply->OldHero, *hero);
    }
}

void SkillPlaceObj::OnCreated() {
    Btn->Click.Add({this, [this] { ClickAction(_skillObj->Skill); }});
}

void SkillPlaceObj::SetData(const Ref<SkillInfo>& skill, StrengthenAllPlan::SkillChoice choice) {
    using enum StrengthenAllPlan::SkillChoice;
    _skillObj->SetData(skill, false);
    SelectMask->Show(choice == Select);
    NoSelectMask->Show(choice == NoSelect);
    MaxMask->Show(choice == Max);
}

void HeroStrengthenAllPreview2::Create(const OpenInfo& info) {
    if (HasHero(info)) Open<HeroStrengthenAllPreview2>(info);
}

void HeroStrengthenAllPreview2::OnPlaced() {
    for (const AmountArea& area : _areas) {
        for (uint8_t i = 0; i < area._setAmountBtns.Count(); ++i) {
            area._setAmountBtns[i]->Click.Add({this, [this, kind = area._kind, i] {
                _plan->SetAmountCall(kind, StrengthenAllPlan::ActioType(i));
                UpdateData();
            }});
        }
    }
}

void HeroStrengthenAllPreview2::UpdateData() {
    for (const AmountArea& area : _areas) {
        area._lockCover->Show(!_plan->IsOn(area._kind));
        if (area._growthBar) area._growthBar->SetData(area._kind, *_plan->FakeHeroData());
    }
    UpdateSkillList();
    HeroStrengthenAllPreview::UpdateData();
}

void HeroStrengthenAllPreview2::UpdateSkillList() {
    constexpr uint32_t kLevelText = 422;
    Array<Ref<SkillInfo>> ordinary, ace;
    for (const Ref<SkillInfo>& skill : SkillsWithMaterials(*UnitOf(_plan->FakeHeroData())))
        (skill->Type() == SkillType::AceSkill ? ace : ordinary).Add(skill);
    auto fill = [this](const Ref<SkillInfo>& skill, SkillPlaceObj& slot) {
        slot.ClickAction = {this, &HeroStrengthenAllPreview2::ClickSkill};
        slot.SetData(skill, _plan->ChoiceOf(*skill));
    };
    _skills.Fill(ordinary, _skillTemplate, _skillParent, fill);
    _aceSkills.Fill(ace, _skillTemplate, _aceParent, fill);
    const auto [lowest, highest] = _plan->SkillLevels();
    _skillLv->text = FormatString(kLevelText, lowest);
    _skillMaxLv->text = Format("/{0}", highest);
}

void HeroStrengthenAllPreview2::ClickSkill(Ref<SkillInfo> skill) {
    _plan->ClickSkill(*skill);
    UpdateData();
}

}  // namespace game
