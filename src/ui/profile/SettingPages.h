#pragma once

#include "core/Busy.h"
#include "core/audio/AudioManager.h"
#include "core/language/LanguageController.h"
#include "core/prefs/Pref.h"
#include "ui/profile/SettingWnd.h"
#include "ui/widgets/selectors/ChoiceGroup.h"

namespace protocol {
struct M2C_GetVitemForCode;
}

namespace game {

/// "Off" and "On" for a stored preference.
class PrefSwitch final : public Component {
    COMPONENT(PrefSwitch)

public:
    /// `changed` runs after each change.
    void Bind(const Pref<bool>& pref, Action<> changed = {});

private:
    ChoiceGroup<bool> _choice;
};

/// A slider with its value in percent, and two buttons that move it by one.
class SettingWnd::Stepper final : public Component {
    COMPONENT(Stepper)

public:
    /// While true, the two buttons do nothing; the slider still moves.
    bool IgnoresSteps = false;

    void Bind(float value, Action<float> changed);

private:
    Handle<Button> _addBtn, _reduceBtn;
    Handle<Slider> _selider;
    Handle<Label> _valueText;

    void Step(int hundredths);
    void ShowValue();
};

/// Volume and mute of one channel.
class SettingWnd::SoundSet final : public Component {
    COMPONENT(SoundSet)

public:
    /// `callBack` runs after each `SetMute`.
    void Bind(AudioPlayerType channel, Action<> callBack);
    bool Mute() const { return Parameter().Mute(); }
    void SetMute(bool mute);

private:
    Handle<Button> _muteBtn, _noMuteBtn;
    Handle<SceneObject> _muteSelect;
    Handle<Stepper> _volume;
    AudioPlayerType _channel {};
    Action<> _callBack;

    AudioParameter& Parameter() const;
    void ShowMute();
};

/// Language, sound and display.
class SettingWnd::NormalInfo final : public TabPage {
    COMPONENT(NormalInfo)

public:
    /// `goScene0` runs when another language has been set.
    void InitLanguage(bool mayChange, Action<> goScene0);

private:
    bool _languageActivity = true;  // the build offers a choice
    Array<Handle<SceneObject>> _languageObjs;
    Handle<DropDown> _languageDropDown;
    Handle<Button> _languageChangeBtn, _allMuteBtn, _allNoMuteBtn;
    Handle<SceneObject> _languageChangeBtnMask, _allMuteSelect;
    Handle<SoundSet> _bgmSet, _seSet, _voiceSet, _backgroundVoiceSet;
    Handle<Stepper> _dialogBlackAlpha;
    Handle<PrefSwitch> _itemExpireReminder, _thousands_comma, _mainWndDialogTextShow;
    Array<LanguageController::LanguageOption> _languageOptions;
    Action<> _goScene0;

    void Init() override;
    /// The selected language; empty while that is the present one.
    Text ChosenLanguage() const;
    void ChangeLanguage();
    std::array<Handle<SoundSet>, 4> SoundSets() const { return {_bgmSet, _seSet, _voiceSet, _backgroundVoiceSet}; }
    void MuteAll(bool mute);
    void ShowAllMute();
};

/// Automatic play and speed at the start of battles.
class SettingWnd::BattleInfo final : public TabPage {
    COMPONENT(BattleInfo)

private:
    Handle<PrefSwitch> _auto;
    Handle<SceneObject> _autoSpeed;
    ChoiceGroup<int32_t> _speed;

    void Init() override;
};

/// What a phone may announce while the game does not run.
class SettingWnd::NotificationInfo final : public TabPage {
    COMPONENT(NotificationInfo)

private:
    Handle<PrefSwitch> _ap, _explore, _activity, _night;

    void Init() override;
};

/// Gift codes, links, and binding a guest's account.
class SettingWnd::OtherInfo final : public TabPage {
    COMPONENT(OtherInfo)

private:
    Handle<TextInput> _vitemInput;
    Handle<Button> _sendVItemBtn, _contactCustomerServiceBtn, _discordBtn, _discussionForumBtn, _freeCoinBtn, _marivelBindBtn;
    Handle<SceneObject> _sendVItemBtnMask;
    Busy _busy;

    void Init() override;
    void UpdateSendBtn();
    void SendCode();
    void GetVitemForCodeRecv(Ref<M2C_GetVitemForCode> reply);
    void UpdateBindBtn();
};

}  // namespace game
