#pragma once

#include "core/EscapeManager.h"
#include "ui/story/parts/StoryPart.h"

namespace game {

/// What the player does beside reading: automatic play, the menu, hiding the interface, the Ctrl key and the wheel.
class StoryControls final : public StoryPart {
    COMPONENT(StoryControls)

public:
    /// True in automatic play and while Ctrl is held.
    bool IsMovingOn() const;
    void StopAuto();
    void Begin() override;
    void GiveBack() override;

protected:
    void OnFrame() override;

private:
    Handle<SceneObject> _dialogArea, _btnGrid, _logWndArea;
    Handle<Button> _menuBtn, _openLogBtn, _hideInterfaceBtn, _showInterfaceBtn, _setBtn;
    Handle<Button> _autoOffBtn, _autoOnX07Btn, _autoOnX1Btn, _autoOnX2Btn, _autoOnX3Btn, _autoOnX4Btn;
    bool _ctrlDown = false;
    EscapeManager::Entry _back;  // has no action; it is on top unless something lies over the story

    struct AutoSpeed {
        int32_t Setting;
        double Scale;
        Handle<Button> StoryControls::* Shown;
    };
    static const std::array<AutoSpeed, 6> kAutoSpeeds;

    void ClickAutoBtn(int32_t set);
    void SetAutoBtn(int32_t set);
    void ClickHideInterface();
    void ClickShowInterface();
    void MoveOnIfIdle();
    void StartCtrlDown();
    void MouseScrollDown();
};

}  // namespace game
