#pragma once

#include "ui/home/MainWnd.h"

namespace game {

/// The strip in the corner of the home window: the player's picture and level, and the buttons that change the view.
class MainWnd::PlayerInfoObj final : public Component {
    COMPONENT(PlayerInfoObj)

public:
    using ActionType = MainWnd::ActionType;
    Action<ActionType> OpenAction;

    void UpdatePlayerInfo();

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _heroAtlas;
    Handle<Label> _playerLevel, _expValue;
    Handle<Image> _heroIcon, _expBar;
    Handle<Button> _playerInfoBtn, _hideBtn, _mainAniSetBtn, _lvBtn;
    Handle<SceneObject> _expTipObj;
};

}  // namespace game
