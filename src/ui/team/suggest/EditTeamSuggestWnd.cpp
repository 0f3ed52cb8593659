/*
 * Lets the player edit a working copy of the team suggestion settings. `SetData` fills in missing
 * values and hands the settings to `Edit`. `OnPlaced` ties buttons to fields through member
 * pointers: the choice rows each belong to one field, and a preset overwrites one field with a
 * fixed set of stats. Both confirm buttons read the result back with `Copy` and save it.
 */
#include "ui/team/suggest/EditTeamSuggestWnd.h"

namespace game {

COMPONENT_FIELDS(EditTeamSuggestWnd, _heroElements, _heroValues, _equipArmsValues, _equipAccessoryValues, _equipAmuletValues, _sureBtn,
                 _sureToEditBtn, _equipArms_Sugges_Atk_Btn, _equipArms_Sugges_Cri_Btn, _equipAccessory_Sugges_Hp_Btn,
                 _equipAccessory_Sugges_St_Btn, _equipAccessory_Sugges_Def_Btn, _equipAmulet_Sugges_St_Btn)
const WindowSetup EditTeamSuggestWnd::Setup {.Template = "Assets/Bundles/GUI/Team/EditTeamSuggestWnd"};

namespace {

using Data = EditTeamSuggestData;
using Element = Data::HeroElementType;
using Value = Data::HeroValueType;
using Arms = Data::EquipArmsValueType;
using Accessory = Data::EquipAccessoryValueType;
using Amulet = Data::EquipAmuletValueType;

/// The values of a row of buttons: "all", and then each single bit.
template <class E>
Array<E> AllAndEach() {
    // With `All` = 7 the result is 7, 1, 2, 4. A bit that is not part of `All` gets no entry, so
    // gaps in the enum do no harm.
    Array<E> values {E::All};
    for (int32_t bit = 1; bit < static_cast<int32_t>(E::All); bit *= 2) {
        if (static_cast<int32_t>(E::All) & bit) values.Add(E {bit});
    }
    return values;
}

}  // namespace

void EditTeamSuggestWnd::Create(const EditTeamSuggestData& data, Action<EditTeamSuggestData> callBack) {
    Open<EditTeamSuggestWnd>(callBack, data);
}

void EditTeamSuggestWnd::OnPlaced() {
    // Saving is attached before closing and answering, and `Copy` runs at the click, so it takes
    // the choices as they stand then.
    for (const Handle<Button>& button : {_sureBtn, _sureToEditBtn}) button->Click.Add({this, [this] { Copy().Save(); }});
    _sureBtn->Click.Add({this, &Window::CloseWnd});
    _sureToEditBtn->Click.Add({this, [this] { Answer(Copy()); }});
    BindChoices();
    BindPresets();
}

void EditTeamSuggestWnd::SetData(EditTeamSuggestData data) {
    // Settings without an element or an arms value start as "all". Accessory and amulet are not
    // touched here, because their rows are bound with `StaysEmpty` and may have nothing chosen.
    if (data.HeroElement < Element::Fire) data.HeroElement = Element::All;
    if (data.EquipArmsValue == Arms {}) data.EquipArmsValue = Arms::All;
    Edit(data);
}

void EditTeamSuggestWnd::BindChoices() {
    Bind(_heroElements, &Data::HeroElement, AllAndEach<Element>(), AnyOf(Element::All));
    Bind(_heroValues, &Data::HeroValue, {Value::BattlePower, Value::Lv, Value::Atk, Value::Hp, Value::Def});
    Bind(_equipArmsValues, &Data::EquipArmsValue, AllAndEach<Arms>(), AnyOf(Arms::All));
    Bind(_equipAccessoryValues, &Data::EquipAccessoryValue, AllAndEach<Accessory>(), AnyOf(Accessory::All, Emptied::StaysEmpty));
    Bind(_equipAmuletValues, &Data::EquipAmuletValue, AllAndEach<Amulet>(), AnyOf(Amulet::All, Emptied::StaysEmpty));
}

void EditTeamSuggestWnd::BindPresets() {
    BindPreset(_equipArms_Sugges_Atk_Btn, &Data::EquipArmsValue, {Arms::InitialAtk, Arms::AtkRate});
    BindPreset(_equipArms_Sugges_Cri_Btn, &Data::EquipArmsValue, {Arms::Crit, Arms::CritDamage});
    BindPreset(_equipAccessory_Sugges_Hp_Btn, &Data::EquipAccessoryValue, {Accessory::InitialHP, Accessory::HPRate, Accessory::HPRecover});
    BindPreset(_equipAccessory_Sugges_St_Btn, &Data::EquipAccessoryValue, {Accessory::STRecover, Accessory::STAdd});
    BindPreset(_equipAccessory_Sugges_Def_Btn, &Data::EquipAccessoryValue, {Accessory::Def});
    BindPreset(_equipAmulet_Sugges_St_Btn, &Data::EquipAmuletValue, {Amulet::STRecover, Amulet::STAdd});
}

template <class E>
void EditTeamSuggestWnd::BindPreset(const Handle<Button>& button, E EditTeamSuggestData::* choice, std::initializer_list<E> stats) {
    // The stats merge into one mask, for example 1 and 4 into 5.
    int32_t bits = 0;
    for (E stat : stats) bits |= static_cast<int32_t>(stat);
    button->Click.Add({this, [this, choice, bits] {
        // Starting from the current copy keeps the other fields; the chosen field is replaced, not
        // added to.
        Data changed = Copy();
        changed.*choice = E {bits};
        Edit(changed);
    }});
}

}  // namespace game
