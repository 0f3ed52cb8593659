#include "ui/story/parts/StoryControls.h"

#include "engine/input/Keys.h"
#include "engine/ui/Button.h"
#include "ui/profile/SettingWnd.h"

namespace game {

COMPONENT_FIELDS(StoryControls, _dialogArea, _btnGrid, _logWndArea, _menuBtn, _openLogBtn, _hideInterfaceBtn, _showInterfaceBtn, _setBtn,
                 _autoOffBtn, _autoOnX07Btn, _autoOnX1Btn, _autoOnX2Btn, _autoOnX3Btn, _autoOnX4Btn)

constexpr int32_t kAutoOff = 0;

// In the order in which presses go through them.
const std::array<StoryControls::AutoSpeed, 6> StoryControls::kAutoSpeeds {{
    {kAutoOff, 1, &StoryControls::_autoOffBtn},
    {99, 0.7, &StoryControls::_autoOnX07Btn},
    {1, 1, &StoryControls::_autoOnX1Btn},
    {2, 2, &StoryControls::_autoOnX2Btn},
    {3, 3, &StoryControls::_autoOnX3Btn},
    {4, 4, &StoryControls::_autoOnX4Btn},
}};

void StoryControls::Begin() {
    _back = EscapeManager::Entry(Action<>());
    _menuBtn->Click.Add({this, [this] { _btnGrid->Show(!_btnGrid->IsShown()); }});
    _openLogBtn->Click.Add({&Screen(), &DialogScreen::OpenLogWnd});
    _hideInterfaceBtn->Click.Add({this, &StoryControls::ClickHideInterface});
    _showInterfaceBtn->Click.Add({this, &StoryControls::ClickShowInterface});
    _setBtn->Click.Add({this, [] { SettingWnd::Create(SettingWnd::OpenMode::Dialog); }});
    for (size_t i = 0; i < kAutoSpeeds.size(); ++i) {
        const Handle<Button>& button = this->*kAutoSpeeds[i].Shown;
        const AutoSpeed& next = kAutoSpeeds[(i + 1) % kAutoSpeeds.size()];
        button->Click.Add({this, [this, &next] {
            MovePressRun((this->*next.Shown)->Object());
            ClickAutoBtn(next.Setting);  // may end the story
        }});
    }
    SetAutoBtn(DialogScreen::DialogAuto.Get());
}

void StoryControls::GiveBack() {
    _back = {};
    Clock::SetScale(1);
}

// Automatic play

bool StoryControls::IsMovingOn() const {
    return DialogScreen::DialogAuto.Get() > 0 || _ctrlDown;
}

void StoryControls::StopAuto() {
    ClickAutoBtn(kAutoOff);
}

void StoryControls::ClickAutoBtn(int32_t set) {
    const int32_t old = DialogScreen::DialogAuto.Get();
    if (set != old) DialogScreen::DialogAuto.Set(set);
    SetAutoBtn(set);
    if (old == kAutoOff && set > 0) MoveOnIfIdle();
}

void StoryControls::SetAutoBtn(int32_t set) {
    auto chosen = std::ranges::find(kAutoSpeeds, set, &AutoSpeed::Setting);
    if (chosen == kAutoSpeeds.end()) chosen = kAutoSpeeds.begin();
    for (const AutoSpeed& speed : kAutoSpeeds) (this->*speed.Shown)->Show(speed.Setting == chosen->Setting);
    Clock::SetScale(chosen->Scale);
}

void StoryControls::MoveOnIfIdle() {
    if (Screen().Phase() == StoryPhase::Reading) Screen().CheckNextDialog();
}

// The interface

void StoryControls::ClickHideInterface() {
    if (Screen().Phase() == StoryPhase::Steps) return;
    StopAuto();
    _dialogArea->Hide();
    _showInterfaceBtn->Show();
}

void StoryControls::ClickShowInterface() {
    if (Screen().Phase() == StoryPhase::Steps) return;
    _dialogArea->Show();
    _showInterfaceBtn->Hide();
}

// Keys and the wheel

void StoryControls::OnFrame() {
    if (_back && !_back.IsOnTop()) {  // the options or an alert lie over the story
        _ctrlDown = false;
        return;
    }
    if (Keys::WentDown(Key::LeftControl) || Keys::WentDown(Key::RightControl)) StartCtrlDown();
    if (Keys::WentUp(Key::LeftControl) || Keys::WentUp(Key::RightControl) || Keys::Wheel() != 0) _ctrlDown = false;
    if (_logWndArea->IsShown()) {
        if (Keys::BackWentUp()) _logWndArea->Hide();  // the `EscapeManager` has no action for a story
    } else {
        if (Keys::Wheel() > 0) Screen().OpenLogWnd();
        if (Keys::Wheel() < 0) MouseScrollDown();
    }
    if (_ctrlDown) MoveOnIfIdle();
}

void StoryControls::StartCtrlDown() {
    if (_ctrlDown || _logWndArea->IsShown()) return;
    _ctrlDown = true;
    StopAuto();
}

void StoryControls::MouseScrollDown() {
    StopAuto();
    MoveOnIfIdle();
}

}  // namespace game
