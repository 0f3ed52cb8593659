#pragma once

#include "core/Window.h"

namespace game {

/// Shows the player's new level: a banner slides in, then a panel compares level and stamina. A tap closes it only after that.
class PlayerLevelUp final : public Window {
    COMPONENT(PlayerLevelUp)

public:
    struct LevelInfo {
        int32_t OldLevel = 0, NewLevel = 0;
        int32_t OldAP = 0;  // before the battle
    };

    static const WindowSetup Setup;
    /// Opens at once, from the template that the caller holds: `_playerLevelUp="@Assets/Bundles/GUI/Common/PlayerLevelUp"`.
    static Handle<PlayerLevelUp> Create(const Handle<PlayerLevelUp>& pattern, std::optional<LevelInfo> levelUpInfo, Action<> closeAction);
    void SetData(std::optional<LevelInfo> levelUpInfo, Action<> closeAction);
    /// Closes at any time; only the first call counts. The close action runs while the pop-up is still open.
    void Close();
    void CloseWnd() override { ClickEnterBtn(); }

protected:
    void OnCreated() override;
    Routine OnStart() override;

private:
    Handle<PositionTween> _levelTweenP;
    Handle<SceneObject> _levelUpInfoWnd;
    Handle<Button> _mask, _enterBtn;
    Handle<Label> _oldLevelShow, _newLevelShow, _oldLevel, _newLevel, _oldAP, _newAP, _oldMaxAP, _newMaxAP;
    std::optional<LevelInfo> _levelUpInfo;
    Action<> _closeAction;
    bool _started = false, _closed = false;

    void ShowNumbers(const LevelInfo& info);
    void LevelTweenEnd(Tween& tween);
    void ClickEnterBtn();
};

}  // namespace game
