#pragma once

#include "core/Prelude.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// The base of the icons. Without a listener, an icon lets presses through to what lies under it, like the button of its cell.
class Icon : public Component {
    COMPONENT(Icon)

public:
    enum class ActionType : int32_t { Click, LongPress };

    /// Sets a callback for clicks alone. It runs after the icon's own callback.
    void OnClick(Action<> click);

protected:
    /// From now on presses reach `Report`.
    void TakePresses();
    virtual void Report(ActionType type) {}

    /// The amount as icons show it; empty for 0.
    static Text AmountOrNothing(int64_t amount);

private:
    Asset<AudioClip> _clickSound;
    Action<> _click;
    bool _takesPresses = false;
};

}  // namespace game
