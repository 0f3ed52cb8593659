/*
 * Lets the player pick a month and a day from two lists and sends the new date to the server.
 * SetData fills the lists from the stored birthday and remembers it in _present; the mask over the
 * button then follows each choice. The window finishes on a good reply, or when the stored
 * birthday turns out to differ from _present, and both ways go through Finish.
 */
#include "ui/profile/PlayerBirthdayChangeWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "rules/account/Birthday.h"
#include "state/managers/Character.h"
#include "ui/profile/PlayerInfoChangeWnd.h"
#include "ui/widgets/selectors/OfferNumbers.h"

namespace game {

namespace {

constexpr uint32_t kBadDate = 4156, kBirthdayChanged = 4537, kBirthdayTooOften = 4554;

// Handed to the table below as a function, so the time in the text is worked out when the refusal
// is shown, not when the table is built.
Text BirthdayTooOften() {
    return PlayerInfoChangeWnd::NextChangeText(kBirthdayTooOften);
}

using Change = M2C_ChangeBirthday::ResultType;
const ResultTexts<M2C_ChangeBirthday> kChangeBirthday {Run(Change::Load_Db_Fail, 4551, 3),
                                                       {Change::TooOftenUpdatePlayerInfo, &BirthdayTooOften, As::Toast}};

std::pair<uint32_t, uint32_t> Present() {
    const auto& character = Service<Character>();
    return {character.BirthdayMonth(), character.BirthdayDay()};
}

}  // namespace

COMPONENT_FIELDS(PlayerBirthdayChangeWnd, _sureBtn, _sureBtnMask, _dropdownMonth, _dropdownDay)
const WindowSetup PlayerBirthdayChangeWnd::Setup {.Template = "Assets/Bundles/GUI/Main/PlayerBirthdayChangeWnd"};

void PlayerBirthdayChangeWnd::Create(Action<> updateBack) {
    Open<PlayerBirthdayChangeWnd>(updateBack);
}

void PlayerBirthdayChangeWnd::SetData() {
    _present = Present();
    const auto [month, day] = _present;
    OfferNumbers(*_dropdownMonth, Birthday::Months);
    OfferNumbers(*_dropdownDay, Birthday::DaysIn(month));
    // List positions start at 0 and dates at 1, so 3 May selects positions 4 and 2. The selections
    // are made before the change handlers are added below.
    _dropdownMonth->SetSilently(static_cast<int32_t>(month) - 1);
    _dropdownDay->SetSilently(static_cast<int32_t>(day) - 1);
    UpdateSureBtn();

    _dropdownMonth->Changed.Add({this, &PlayerBirthdayChangeWnd::MonthChanged});
    _dropdownDay->Changed.Add({this, [this](int32_t) { UpdateSureBtn(); }});
    _sureBtn->Click.Add({this, &PlayerBirthdayChangeWnd::Send});
}

std::optional<std::pair<uint32_t, uint32_t>> PlayerBirthdayChangeWnd::Chosen() const {
    uint32_t month = 0, day = 0;
    if (!TryParse(_dropdownMonth->SelectedText(), month) || !TryParse(_dropdownDay->SelectedText(), day)) return std::nullopt;
    return std::pair(month, day);
}

void PlayerBirthdayChangeWnd::MonthChanged(int32_t index) {
    // The index is one less than the month: index 1 offers the days of month 2. The button is
    // checked again afterwards because the day list has been filled anew.
    OfferNumbers(*_dropdownDay, Birthday::DaysIn(index + 1));
    UpdateSureBtn();
}

void PlayerBirthdayChangeWnd::UpdateSureBtn() {
    // The first test is needed as well: an empty choice is unequal to _present and would by itself
    // leave the mask off.
    _sureBtnMask->Show(!Chosen() || Chosen() == _present);
}

void PlayerBirthdayChangeWnd::Send() {
    if (const auto date = Chosen()) {
        Ask(this, New<C2M_ChangeBirthday>({.Birthday_Month = date->first, .Birthday_Day = date->second}),
            &PlayerBirthdayChangeWnd::ChangeBirthdayRecv, _busy);
    } else {
        AlertWnd::Create(kBadDate);
    }
}

void PlayerBirthdayChangeWnd::ChangeBirthdayRecv(Ref<M2C_ChangeBirthday> reply) {
    if (!kChangeBirthday.ShowError(reply)) Finish();
}

void PlayerBirthdayChangeWnd::OnOutdated() {
    if (Present() != _present) Finish();
}

void PlayerBirthdayChangeWnd::Finish() {
    Answer();
    AlertWnd::Create(kBirthdayChanged);
}

}  // namespace game
