#include "ui/shared/equipment/EquipSortFilterWnd.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(EquipSortFilterWndBase, _rareFilterBtns, _armsKindFilterBtns, _sortBtns, _positiveBtns)
COMPONENT_FIELDS(ArmsSortFilterWnd, _armsSkillFilterBtns)
COMPONENT_FIELDS(EquipCommonSortFilterWnd)
COMPONENT_FIELDS(EquipSortButton, _sortBtn, _sortText, _positiveTags, _filterTag)
const WindowSetup ArmsSortFilterWnd::Setup {.Template = "Assets/Bundles/GUI/EquipSortFilterWnd/ArmsSortFilterWnd"};
const WindowSetup EquipCommonSortFilterWnd::Setup {.Template = "Assets/Bundles/GUI/EquipSortFilterWnd/EquipCommonSortFilterWnd"};

void EquipSortFilterWndBase::OnPlaced() {
    EditCopy::OnPlaced();
    if (_rareFilterBtns) {
        using enum EquipRare;
        BindFlags(_rareFilterBtns, {All, N, R, SR, SSR}, &EquipSortFilterData::SetRareFilter, &EquipSortFilterData::CheckRareFilter);
    }
    if (_armsKindFilterBtns) {
        using enum EquipKind;
        BindFlags(_armsKindFilterBtns, {AllAmrs, Sword, Polearm, Fist, Wand, Bow, Gun, Special_Short, Special_Medium, Special_Remotely},
                  &EquipSortFilterData::SetArmsFilter, &EquipSortFilterData::CheckArmsFilter);
    }
    if (_sortBtns) {
        using enum EquipSortType;
        Bind(_sortBtns, &EquipSortFilterData::SortType,
             {Rare, Level, Rank, ArmsKind, InitialHP, HP, InitialAtk, Atk, Def, Crit, CritDamage, HPRecover, STRecover, STAdd,
              NegativeBuffHit, AntiNegativeBuff, InitialST});
    }
    if (_positiveBtns) Bind(_positiveBtns, &EquipSortFilterData::IsPositive, {false, true});
}

void EquipSortFilterWndBase::OnEdited() {
    for (const auto& mark : _marks) mark();
}

EquipSortFilterData EquipSortFilterWndBase::Defaults() const {
    EquipSortFilterData defaults = Copy();
    defaults.Reset();
    return defaults;
}

void ArmsSortFilterWnd::Create(const EquipSortFilterData& data, BackAction backAction) {
    Open<ArmsSortFilterWnd>(backAction, data);
}

void ArmsSortFilterWnd::SetData(const EquipSortFilterData& data) {
    using enum EquipSortFilterData::EquipSkillFilter;
    _armsKindFilterBtns->Show(data.TabType == EquipShowTabType::Arms);
    Bind(_armsSkillFilterBtns, &EquipSortFilterData::ArmsSkillFilterType, {All, PassiveSkill, TriggerSkill});
    Edit(data.CopyToEdit());
}

void EquipCommonSortFilterWnd::Create(const EquipSortFilterData& data, BackAction backAction) {
    Open<EquipCommonSortFilterWnd>(backAction, data);
}

void EquipSortButton::OnClick(Action<> click) {
    _sortBtn->Click.Add(std::move(click));
}

void EquipSortButton::SetData(const EquipSortFilterData& data) {
    _sortText->text = EquipExtensions::ToShowText(data.SortType);
    _positiveTags[0]->Show(data.IsPositive);
    _positiveTags[1]->Show(!data.IsPositive);
    _filterTag->Show(data.IsFiltering());
}

}  // namespace game
