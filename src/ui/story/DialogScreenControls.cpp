#include "engine/input/Keys.h"
#include "engine/ui/Button.h"
#include "ui/profile/SettingWnd.h"
#include "ui/story/DialogHero.h"
#include "ui/story/DialogScreen.h"

namespace game {

constexpr int32_t kAutoOff = 0;

// In the order in which presses go through them.
const std::array<DialogScreen::AutoSpeed, 6> DialogScreen::kAutoSpeeds {{
    {kAutoOff, 1, &DialogScreen::_autoOffBtn},
    {99, 0.7, &DialogScreen::_autoOnX07Btn},
    {1, 1, &DialogScreen::_autoOnX1Btn},
    {2, 2, &DialogScreen::_autoOnX2Btn},
    {3, 3, &DialogScreen::_autoOnX3Btn},
    {4, 4, &DialogScreen::_autoOnX4Btn},
}};

void DialogScreen::BindButtons() {
    _playNextDialogBtn->Click.Add({this, &DialogScreen::ClickPlayNextDialog});
    _menuBtn->Click.Add({this, [this] { _btnGrid->Show(!_btnGrid->IsShown()); }});
    _skipBtn->Click.Add({this, &DialogScreen::ClickSkipBtn});
    _openLogBtn->Click.Add({this, &DialogScreen::OpenLogWnd});
    _hideInterfaceBtn->Click.Add({this, &DialogScreen::ClickHideInterface});
    _showInterfaceBtn->Click.Add({this, &DialogScreen::ClickShowInterface});
    _setBtn->Click.Add({this, &DialogScreen::ClickSetBtn});
    _changeActionNameBtn->Click.Add({this, &DialogScreen::ClickChangeActionName});
    for (size_t i = 0; i < kAutoSpeeds.size(); ++i) {
        const int32_t next = kAutoSpeeds[(i + 1) % kAutoSpeeds.size()].Setting;
        (this->*kAutoSpeeds[i].Shown)->Click.Add({this, [this, next] { ClickAutoBtn(next); }});
    }
}

void DialogScreen::ClickPlayNextDialog() {
    if (_skiping) return;
    if (DialogAuto.Get() > 0) ClickAutoBtn(kAutoOff);
    if (_playing || std::ranges::any_of(Heros(), [](const Handle<DialogHero>& hero) { return hero->IsPlaying(); })) return;
    RestoreBackgroundVoices();
    if (_insertDialogRoutine) _dialogFinPic->Show();
    _playNextDialogBtn->Hide();
    CheckNextDialog();
}

void DialogScreen::ClickAutoBtn(int32_t set) {
    if (_skiping) return;
    const int32_t old = DialogAuto.Get();
    if (set != old) DialogAuto.Set(set);
    SetAutoBtn(set);
    if (old == kAutoOff && set > 0 && IsIdle()) CheckNextDialog();
}

void DialogScreen::SetAutoBtn(int32_t set) {
    auto chosen = std::ranges::find(kAutoSpeeds, set, &AutoSpeed::Setting);
    if (chosen == kAutoSpeeds.end()) chosen = kAutoSpeeds.begin();
    for (const AutoSpeed& speed : kAutoSpeeds) (this->*speed.Shown)->Show(speed.Setting == chosen->Setting);
    Clock::SetScale(chosen->Scale);
}

void DialogScreen::ClickSkipBtn() {
    if (_skiping) return;
    ClickAutoBtn(kAutoOff);
    StopDialogShowRoutine();
    _skiping = true;
    // They would go on after the skip, over what its steps have set.
    EndSideRoutines();
    RemoveOptions();
    _stageEffectAnchor->DestroyChildrenObjects();
    _situationAnchor->DestroyChildrenObjects();
    for (const Handle<DialogHero>& hero : Heros()) hero->SkipHandle();
    _skipDialogId = _playingDialogId;
    if (_playing) SkipQueuedSteps();
    CheckNextDialog();
}

void DialogScreen::OpenLogWnd() {
    if (_isEditor || _playing) return;
    ClickAutoBtn(kAutoOff);
    _logWndArea->Show();
    _dialogLogWnd->Reload();
}

void DialogScreen::ClickHideInterface() {
    if (_playing) return;
    if (DialogAuto.Get() > 0) ClickAutoBtn(kAutoOff);
    _dialogArea->Hide();
    _showInterfaceBtn->Show();
}

void DialogScreen::ClickShowInterface() {
    if (_playing) return;
    _dialogArea->Show();
    _showInterfaceBtn->Hide();
}

void DialogScreen::ClickSetBtn() {
    SettingWnd::Create(SettingWnd::OpenMode::Dialog);
}

// Keys and the wheel

void DialogScreen::OnFrame() {
    if (Keys::WentDown(Key::LeftControl) || Keys::WentDown(Key::RightControl)) StartCtrlDown();
    if (Keys::WentUp(Key::LeftControl) || Keys::WentUp(Key::RightControl)) StopCtrlDown();
    if (Keys::Wheel() != 0) {
        StopCtrlDown();
        Keys::Wheel() > 0 ? MouseScrollUp() : MouseScrollDown();
    }
    CheckCtrlDown();
}

void DialogScreen::StartCtrlDown() {
    if (_logWndArea->IsShown() || _ctrlDown) return;
    _ctrlDown = true;
    ClickAutoBtn(kAutoOff);
}

void DialogScreen::StopCtrlDown() {
    if (std::exchange(_ctrlDown, false)) SetAutoBtn(DialogAuto.Get());
}

void DialogScreen::CheckCtrlDown() {
    if (_ctrlDown && IsIdle()) CheckNextDialog();
}

void DialogScreen::MouseScrollUp() {
    if (!_logWndArea->IsShown()) OpenLogWnd();
}

void DialogScreen::MouseScrollDown() {
    if (_logWndArea->IsShown()) return;
    ClickAutoBtn(kAutoOff);
    if (IsIdle()) CheckNextDialog();
}

}  // namespace game
