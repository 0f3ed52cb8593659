#include "ui/guild/donation/GuildDonateSendWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "settings/ParameterSetting.h"
#include "state/managers/CoinManager.h"
#include "state/managers/GuildManager.h"
#include "ui/guild/players/GuildPlayer.h"
#include "ui/widgets/buttons/RepeatWhileHeld.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/selectors/NarrowDigits.h"

namespace game {

COMPONENT_FIELDS(GuildDonateSendWnd, _itemSmallAtlas, _sureBtn, _costIcon, _costOldAmount, _costNewAmount, _leftToday, _addTabBtns,
                 _addTabBtxTexts, _inputAmount, _amountSlider, _subBtn, _addBtn)
const WindowSetup GuildDonateSendWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildDonateSendWnd"};

static constexpr uint32_t kLess = 14563, kMore = 14564, kMoneyAfter = 14565;

void GuildDonateSendWnd::Create(Action<Ref<M2C_DonateGuild>> callBack) {
    Open<GuildDonateSendWnd>(callBack);
}

void GuildDonateSendWnd::SetData() {
    _renewal.Init(this, [] { return New<C2M_OpenWndLoadGuild>(); }, &GuildDonateSendWnd::RenewRecv);
    TakeLimits();
    SetItemIcon(_costIcon, _itemSmallAtlas, MoneyItemId());
    _amountSlider->Changed.Add({this, [this](float share) {
        if (!_amount.Slide(share)) return;
        ShowAmount();
        _amountSlider->SetSilently(share);  // the knob stays under the finger, also between two steps
    }});
    _inputAmount->Changed.Add({this, &GuildDonateSendWnd::AmountTyped});
    _inputAmount->Ended.Add({this, [this](const Text&) { ShowAmount(); }});
    _sureBtn->Click.Add({this, &GuildDonateSendWnd::Send});
    BindFastAdds();
    BindStep(_addBtn->Object(), 1);
    BindStep(_subBtn->Object(), -1);
    ShowAmount();
}

void GuildDonateSendWnd::OnOutdated() {
    Renew();
    _renewal.CatchUp();  // a login does not bring the player's donations
}

void GuildDonateSendWnd::Renew() {
    if (OwnDonationsToday() >= _sumAfter) return Close();
    const auto chosen = static_cast<uint64_t>(_amount.Selected());
    TakeLimits();
    _amount.Type(chosen);
    ShowAmount();
}

void GuildDonateSendWnd::TakeLimits() {
    const int64_t money = Service<CoinManager>().Money();
    _amount = DonationAmount(Tables(), money, OwnDonationsToday());
    _costOldAmount->text = Format("{0}", money);
    _leftToday->text = FormatString(TextId("Guild.LeftToGive"), _amount.LeftToday());
    _amountSlider->interactable = _amount.Min() < _amount.Max();
}

static int32_t FastAdd(size_t button) {
    using enum ParameterDefine;
    static const Array<ParameterDefine> kFastAdds {GuildDonateFastAdd_1, GuildDonateFastAdd_2, GuildDonateFastAdd_3, GuildDonateFastAdd_4};
    return GetParameter<int32_t>(kFastAdds[button]);
}

void GuildDonateSendWnd::BindFastAdds() {
    for (size_t i = 0; i < _addTabBtns.Count(); ++i) {
        const int32_t steps = FastAdd(i);
        _addTabBtxTexts[i]->text = FormatString(steps >= 0 ? kMore : kLess, steps);
        _addTabBtns[i]->Click.Add({this, [this, steps] { Step(steps); }});
    }
}

void GuildDonateSendWnd::BindStep(SceneObject& button, int32_t steps) {
    button.Pointer(PointerKind::Click).Add({this, [this, steps](const PointerEvent&) { Step(steps); }});
    button.Pointer(PointerKind::Down).Add({this, [this, steps](const PointerEvent&) {
        _repeat.Stop();
        _repeat = Start(RepeatWhileHeld([this, steps] { return Step(steps); }));
    }});
    button.Pointer(PointerKind::Up).Add({this, [this](const PointerEvent&) { _repeat.Stop(); }});
}

bool GuildDonateSendWnd::Step(int32_t steps) {
    const bool isPossible = _amount.Add(steps);
    if (isPossible) ShowAmount();
    return isPossible;
}

void GuildDonateSendWnd::AmountTyped(const Text& text) {
    uint64_t number = 0;
    if (TryParse(NarrowDigits(text), number)) {
        const bool isEnough = _amount.Type(number);
        if (!isEnough) return ShowMoneyAfter();  // the number stays, since the player may type on
    }
    ShowAmount();
    if (text.IsEmpty()) _inputAmount->SelectAll();  // so that the next digit replaces the amount
}

void GuildDonateSendWnd::ShowAmount() {
    _inputAmount->SetSilently(Format("{0}", _amount.Selected()));
    ShowMoneyAfter();
}

void GuildDonateSendWnd::ShowMoneyAfter() {
    _amountSlider->SetSilently(_amount.Share());
    const int64_t money = Service<CoinManager>().Money();
    _costNewAmount->text = FormatString(kMoneyAfter, money - _amount.Selected(), _amount.Selected());
    for (size_t i = 0; i < _addTabBtns.Count(); ++i) _addTabBtns[i]->interactable = _amount.CanAdd(FastAdd(i));
}

void GuildDonateSendWnd::Send() {
    _sumAfter = OwnDonationsToday() + _amount.Selected();
    Ask(this, New<C2M_DonateGuild>({.DonateValue = static_cast<uint32_t>(_amount.Selected())}), &GuildDonateSendWnd::DonateRecv, _busy);
}

void GuildDonateSendWnd::DonateRecv(Ref<M2C_DonateGuild> reply) {
    if (!GuildManager::CheckShowError(reply)) Answer(reply);
}

}  // namespace game
