#pragma once

#include "ui/shared/equipment/EquipSortFilterData.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// The base of the pop-ups that edit an `EquipSortFilterData`. A layout can include the rows `RareChoices`, `ArmsChoices` and `SortChoices`
/// from GUI/EquipSortFilterWnd/, which need no more code. A class binds its other rows, and then calls `Edit`:
///
///     Bind(_haveEnchantBtns, &EquipSortFilterData::HaveEnchantFilterType, {All, Have, No});
///     BindFlags(_equipKindFilterBtns, kinds, &EquipSortFilterData::SetEquipFilter, &EquipSortFilterData::CheckEquipFilter);
///     Edit(data);
class EquipSortFilterWndBase : public EditCopy<EquipSortFilterData> {
    COMPONENT(EquipSortFilterWndBase)

public:
    using BackAction = Action<EquipSortFilterData>;

protected:
    OptionalHandle<SceneObject> _armsKindFilterBtns;

    /// Binds a row of flags. `press` applies a press to the data, and `isMarked` tells whether a button is marked.
    template <class Flags>
    void BindFlags(const Handle<SceneObject>& row, std::type_identity_t<Array<Flags>> values, void (EquipSortFilterData::*press)(Flags),
                   bool (EquipSortFilterData::*isMarked)(Flags) const) {
        const Array<Handle<ChoiceButton>> buttons = row->AllBelow<ChoiceButton>(true);
        for (uint32_t i = 0; i < values.Count(); ++i) {
            buttons[i]->OnClick({this, [this, press, value = values[i]] {
                EquipSortFilterData changed = Copy();
                (changed.*press)(value);
                Edit(changed);
            }});
            _marks.Add([this, isMarked, button = buttons[i], value = values[i]] { button->SetSelect((Copy().*isMarked)(value)); });
        }
    }

    void OnPlaced() override;
    void OnEdited() override;
    EquipSortFilterData Defaults() const override;

private:
    OptionalHandle<SceneObject> _rareFilterBtns, _sortBtns, _positiveBtns;
    Array<std::function<void()>> _marks;
};

/// Sort and filter for the list of gear and the warehouse.
class ArmsSortFilterWnd final : public EquipSortFilterWndBase {
    COMPONENT(ArmsSortFilterWnd)

public:
    static const WindowSetup Setup;
    static void Create(const EquipSortFilterData& data, BackAction backAction);
    void SetData(const EquipSortFilterData& data);

private:
    Handle<SceneObject> _armsSkillFilterBtns;
};

/// Offers only the order and a filter by rarity. For choosing what a hero wears.
class EquipCommonSortFilterWnd final : public EquipSortFilterWndBase {
    COMPONENT(EquipCommonSortFilterWnd)

public:
    static const WindowSetup Setup;
    static void Create(const EquipSortFilterData& data, BackAction backAction);
    void SetData(const EquipSortFilterData& data) { Edit(data.CopyToEdit()); }
};

/// The button that opens one of these pop-ups. It shows the order, and whether a filter is on.
class EquipSortButton final : public Component {
    COMPONENT(EquipSortButton)

public:
    void OnClick(Action<> click);
    void SetData(const EquipSortFilterData& data);

private:
    Handle<Button> _sortBtn;
    Handle<Label> _sortText;
    Array<Handle<SceneObject>> _positiveTags;  // ascending, descending
    Handle<SceneObject> _filterTag;
};

}  // namespace game
