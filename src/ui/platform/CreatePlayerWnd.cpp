#include "ui/platform/CreatePlayerWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/ui/TextInput.h"
#include "protocol/Login.h"
#include "rules/account/Birthday.h"
#include "rules/account/PlayerName.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "ui/widgets/selectors/OfferNumbers.h"

namespace game {

COMPONENT_FIELDS(CreatePlayerWnd, _sureBtn, _sureBtnMask, _note2, _inputName, _dropdownMonth, _dropdownDay)
const WindowSetup CreatePlayerWnd::Setup {.Template = "Assets/Bundles/GUI/CreatePlayerWnd/CreatePlayerWnd", .Back = BackKey::None};

namespace {

using CreateRoleResult = M2C_CreateRole::ResultType;

constexpr uint32_t kLongestName = 4144, kFirstName = 4148;

const ResultTexts<M2C_CreateRole> kCreateRole {Run(CreateRoleResult::Load_Db_Fail, 4151, 6)};

int32_t NameLimit() {
    return GetParameter(ParameterDefine::Player_Name_Max);
}

}  // namespace

void CreatePlayerWnd::Create(Action<> callback) {
    Open<CreatePlayerWnd>(std::move(callback));
}

void CreatePlayerWnd::OnCreated() {
    _sureBtn->Click.Add({this, &CreatePlayerWnd::SureBtnClick});
    _inputName->Changed.Add({this, &CreatePlayerWnd::NameChanged});
    _dropdownMonth->Changed.Add({this, &CreatePlayerWnd::MonthChanged});
}

void CreatePlayerWnd::SetData() {
    OfferNumbers(*_dropdownMonth, Birthday::Months);
    MonthChanged(0);
    _note2->text = FormatString(kLongestName, NameLimit());
    _inputName->limit = NameLimit();
    _inputName->SetSilently(GetString(kFirstName));
    NameChanged(_inputName->Text());
}

void CreatePlayerWnd::NameChanged(const Text& name) {
    _sureBtnMask->Show(name.IsEmpty());
}

void CreatePlayerWnd::MonthChanged(int32_t index) {
    OfferNumbers(*_dropdownDay, Birthday::DaysIn(index + 1));
}

void CreatePlayerWnd::SureBtnClick() {
    auto request = New<C2M_CreateRole>({.Name = _inputName->Text()});
    const bool hasBirthday =
        TryParse(_dropdownMonth->SelectedText(), request->Birthday_Month) && TryParse(_dropdownDay->SelectedText(), request->Birthday_Day);
    const CreateRoleResult check =
        hasBirthday ? CheckPlayerName(Tables(), request->Name, CreateRoleResult::NameIsNull) : CreateRoleResult::BirthdayError;
    if (check != CreateRoleResult::Success) return kCreateRole.Show(check, NameLimit());
    Ask(this, request, &CreatePlayerWnd::CreateRoleCallBack, _busy);
}

void CreatePlayerWnd::CreateRoleCallBack(Ref<M2C_CreateRole> reply) {
    if (kCreateRole.ShowError(reply, NameLimit())) return;
    PlayerPrefsManager::PlayerName.Set(Service<Character>().Name());
    Answer();
}

}  // namespace game
