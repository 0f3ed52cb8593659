#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "protocol/Gifts.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ExploreManager.h"
#include "state/managers/FatigueManager.h"
#include "ui/platform/QTMFacade.h"
#include "ui/profile/SettingPages.h"
#include "ui/shared/screens/MainScreen.h"
#include "ui/story/DialogScreen.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"

namespace game {

namespace {

constexpr uint32_t kLanguageQuestion = 12033, kCommunityAddress = 12203, kForumAddress = 12204, kFreeCoinAddress = 12205;

using Code = M2C_GetVitemForCode::ResultType;
const ResultTexts<M2C_GetVitemForCode> kGetVitemForCode {
    {Code::Load_Db_Fail, 12101}, {Code::Account_Not_Find, 12102},     {Code::IsUse, 12106},     {Code::IsGet, 12103},
    {Code::IsTimeOut, 12104},    {Code::AlreadyGotOtherLimit, 12107}, {Code::CodeError, 12105}, {Code::VitemSettingError, 12108}};

void OpenLink(const Text& address) {
    if (!address.IsEmpty()) Device::OpenAddress(address);
}

/// A link without an address is hidden.
void BindLink(Button& button, uint32_t addressId) {
    const Text address = GetString(Tables(), addressId, "").Trim();
    button.Show(!address.IsEmpty());
    button.Click.Add({&button, [address] { OpenLink(address); }});
}

/// Replaces the notifications that were set before the player changed the options.
void ScheduleNotifications() {
    Service<FatigueManager>().UpdateNotification();
    PlatformNative::Instance().DeleteNotification(MobileNotificationIdType::ExploreFin);  // the update may leave it
    Service<ExploreManager>().UpdateNotification();
}

}  // namespace

COMPONENT_FIELDS(SettingWnd, _tabBtns, _normalInfo, _battleInfo, _notificationInfo, _otherInfo)
const WindowSetup SettingWnd::Setup {.Template = "Assets/Bundles/GUI/SettingWnd/SettingWnd"};

void SettingWnd::Create(OpenMode openMode) {
    Open<SettingWnd>(SettingTabType::Normal, openMode);
}

void SettingWnd::SetData(SettingTabType tab, OpenMode openMode) {
    using enum SettingTabType;
    const bool offersAll = openMode == OpenMode::None || openMode == OpenMode::Dialog;
    _tabs.Bind(_tabBtns, {{Normal, _normalInfo}, {Battle, _battleInfo}, {Notification, _notificationInfo}, {Other, _otherInfo}});
    _tabs.SetAvailable(Battle, openMode != OpenMode::LoginWnd);
    _tabs.SetAvailable(Notification, offersAll && Platform::Kind() == PlatformKind::Android);
    _tabs.SetAvailable(Other, offersAll);
    _normalInfo->InitLanguage(openMode == OpenMode::None || openMode == OpenMode::LoginWnd, {this, &SettingWnd::GoScene0});
    _tabs.Select(tab);
}

void SettingWnd::GoScene0() {
    Close();
    if (MainScreen::Instance) return MainScreen::GoChangeLanguage();
    World::LoadScene("Scene/Splash");
}

COMPONENT_FIELDS(PrefSwitch)

void PrefSwitch::Bind(const Pref<bool>& pref, Action<> changed) {
    _choice.Init(Object(), {false, true});
    _choice.Set(pref.Get());
    _choice.OnChange = {this, [pref, changed](bool isOn) {
        if (isOn == pref.Get()) return;
        pref.Set(isOn);
        changed();
    }};
}

COMPONENT_FIELDS(SettingWnd::Stepper, _addBtn, _reduceBtn, _selider, _valueText)

void SettingWnd::Stepper::Bind(float value, Action<float> changed) {
    _selider->SetSilently(value);
    ShowValue();
    _selider->Changed.Add({this, [this, changed](float now) {
        ShowValue();
        changed(now);
    }});
    _addBtn->Click.Add({this, [this] { Step(1); }});
    _reduceBtn->Click.Add({this, [this] { Step(-1); }});
}

void SettingWnd::Stepper::Step(int hundredths) {
    if (!IgnoresSteps) _selider->SetValue(_selider->Value() + static_cast<float>(hundredths) / 100);
}

void SettingWnd::Stepper::ShowValue() {
    // Sums of hundredths fall just short of whole numbers, and a step would then not show.
    constexpr float kSlack = 0.001f;
    _valueText->text = Format("{0}", static_cast<int32_t>(_selider->Value() * 100 + kSlack));
}

COMPONENT_FIELDS(SettingWnd::SoundSet, _muteBtn, _noMuteBtn, _muteSelect, _volume)

AudioParameter& SettingWnd::SoundSet::Parameter() const {
    return Service<AudioManager>()[_channel];
}

void SettingWnd::SoundSet::Bind(AudioPlayerType channel, Action<> callBack) {
    _channel = channel;
    _callBack = std::move(callBack);
    _volume->Bind(Parameter().Volume(), {this, [this](float volume) { Parameter().SetVolume(volume); }});
    _muteBtn->Click.Add({this, [this] { SetMute(true); }});
    _noMuteBtn->Click.Add({this, [this] { SetMute(false); }});
    ShowMute();
}

void SettingWnd::SoundSet::SetMute(bool mute) {
    if (mute != Mute()) Parameter().SetMute(mute);
    ShowMute();
    _callBack();
}

void SettingWnd::SoundSet::ShowMute() {
    _muteSelect->Show(Mute());
    _muteBtn->Show(!Mute());
    _volume->IgnoresSteps = Mute();
}

COMPONENT_FIELDS(SettingWnd::NormalInfo, _languageActivity, _languageObjs, _languageDropDown, _languageChangeBtn, _allMuteBtn,
                 _allNoMuteBtn, _languageChangeBtnMask, _allMuteSelect, _bgmSet, _seSet, _voiceSet, _backgroundVoiceSet, _dialogBlackAlpha,
                 _itemExpireReminder, _thousands_comma, _mainWndDialogTextShow)

void SettingWnd::NormalInfo::Init() {
    const Action<> showAllMute {this, &NormalInfo::ShowAllMute};
    _bgmSet->Bind(AudioPlayerType::Bgm, showAllMute);
    _seSet->Bind(AudioPlayerType::Sound, showAllMute);
    _voiceSet->Bind(AudioPlayerType::Voice, showAllMute);
    _backgroundVoiceSet->Bind(AudioPlayerType::Background_Voice, showAllMute);
    _allMuteBtn->Click.Add({this, [this] { MuteAll(true); }});
    _allNoMuteBtn->Click.Add({this, [this] { MuteAll(false); }});
    ShowAllMute();

    _dialogBlackAlpha->Bind(PlayerPrefsManager::DialogBlackAlpha.Get(), [](float alpha) {
        PlayerPrefsManager::DialogBlackAlpha.Set(alpha);
        DialogScreen::UpdateDialogBlackAlpha();
    });
    _itemExpireReminder->Bind(PlayerPrefsManager::ItemExpireReminderNotification);
    // After the event, all counters of money and items show their amounts anew.
    _thousands_comma->Bind(PlayerPrefsManager::ThousandsComma, [] { CoinManager::UpdateCoinAction.Raise(); });
    _mainWndDialogTextShow->Bind(PlayerPrefsManager::MainWndDialogTextShow);
}

void SettingWnd::NormalInfo::InitLanguage(bool mayChange, Action<> goScene0) {
    if (_languageActivity && mayChange) _languageOptions = Service<LanguageController>().LanguageOptions().Options;
    const bool offersChoice = _languageOptions.Count() >= 2;
    for (const Handle<SceneObject>& object : _languageObjs) object->Show(offersChoice);
    if (!offersChoice) return;

    _goScene0 = std::move(goScene0);
    for (const LanguageController::LanguageOption& option : _languageOptions) {
        if (option.Key == LanguageController::LanguageKey()) _languageDropDown->SetSilently(_languageDropDown->options.Count());
        _languageDropDown->options.Add(option.ShowName);
    }
    auto updateMask = [this](int32_t = 0) { _languageChangeBtnMask->Show(ChosenLanguage().IsEmpty()); };
    updateMask();
    _languageDropDown->Changed.Add({this, updateMask});
    _languageChangeBtn->Click.Add({this, [this] {
        if (!ChosenLanguage().IsEmpty()) AlertYesNoWnd::Create(kLanguageQuestion, {this, &NormalInfo::ChangeLanguage});
    }});
}

Text SettingWnd::NormalInfo::ChosenLanguage() const {
    const Text& key = _languageOptions[_languageDropDown->Index()].Key;
    return key == LanguageController::LanguageKey() ? "" : key;
}

void SettingWnd::NormalInfo::ChangeLanguage() {
    const bool isSet = Service<LanguageController>().SetLanguageKey(ChosenLanguage());
    if (!isSet) return;
    const Action<> goScene0 = std::exchange(_goScene0, {});
    goScene0();
}

void SettingWnd::NormalInfo::MuteAll(bool mute) {
    for (const Handle<SoundSet>& set : SoundSets()) set->SetMute(mute);
}

void SettingWnd::NormalInfo::ShowAllMute() {
    const bool isAllMute = std::ranges::all_of(SoundSets(), [](const Handle<SoundSet>& set) { return set->Mute(); });
    _allMuteSelect->Show(isAllMute);
    _allMuteBtn->Show(!isAllMute);
}

COMPONENT_FIELDS(SettingWnd::BattleInfo, _auto, _autoSpeed)

void SettingWnd::BattleInfo::Init() {
    _auto->Bind(PlayerPrefsManager::AutoBattle);
    const float stored = PlayerPrefsManager::BattleSpeed.Get();
    _speed.Init(_autoSpeed, {1, 2, 3});
    _speed.Set(stored <= 1 ? 1 : stored <= 2 ? 2 : 3);
    _speed.OnChange = [](int32_t speed) { PlayerPrefsManager::BattleSpeed.Set(static_cast<float>(speed)); };
}

COMPONENT_FIELDS(SettingWnd::NotificationInfo, _ap, _explore, _activity, _night)

void SettingWnd::NotificationInfo::Init() {
    _ap->Bind(PlayerPrefsManager::ApNotification, &ScheduleNotifications);
    _explore->Bind(PlayerPrefsManager::ExploreNotification, &ScheduleNotifications);
    _activity->Bind(PlayerPrefsManager::ActivityNotification);
    _night->Bind(PlayerPrefsManager::NightNotification, &ScheduleNotifications);
}

COMPONENT_FIELDS(SettingWnd::OtherInfo, _vitemInput, _sendVItemBtn, _contactCustomerServiceBtn, _discordBtn, _discussionForumBtn,
                 _freeCoinBtn, _marivelBindBtn, _sendVItemBtnMask)

void SettingWnd::OtherInfo::Init() {
    _vitemInput->Changed.Add({this, [this](const Text&) { UpdateSendBtn(); }});
    _sendVItemBtn->Click.Add({this, &OtherInfo::SendCode});
    UpdateSendBtn();

    _contactCustomerServiceBtn->Click.Add([] { OpenLink(PlayerPrefsManager::CustomServiceUrl()); });
    BindLink(*_discordBtn, kCommunityAddress);
    BindLink(*_discussionForumBtn, kForumAddress);
    BindLink(*_freeCoinBtn, kFreeCoinAddress);

    _marivelBindBtn->Click.Add(
        {this, [this] { QTMFacade::Get().OpenBind(Service<Character>().Account(), {this, &OtherInfo::UpdateBindBtn}); }});
    UpdateBindBtn();
}

void SettingWnd::OtherInfo::UpdateSendBtn() {
    _sendVItemBtnMask->Show(_vitemInput->Text().Replace(" ", "").IsEmpty());
}

void SettingWnd::OtherInfo::SendCode() {
    if (_vitemInput->Text().IsEmpty()) return;
    Ask(this, New<C2M_GetVitemForCode>({.VitemCode = _vitemInput->Text()}), &OtherInfo::GetVitemForCodeRecv, _busy);
}

void SettingWnd::OtherInfo::GetVitemForCodeRecv(Ref<M2C_GetVitemForCode> reply) {
    if (!kGetVitemForCode.ShowError(reply)) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowResult);
}

void SettingWnd::OtherInfo::UpdateBindBtn() {
    _marivelBindBtn->Show(QTMFacade::Get().IsMarivel() && QTMFacade::Get().IsMarivelGuest());
}

}  // namespace game
