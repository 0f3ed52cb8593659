#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Stands beside an image or a button whose pictures hold texts, and shows those of the player's language in their place.
class SpriteTextSet final : public Component {
    COMPONENT(SpriteTextSet)

public:
    /// Does it again, for code that has changed the picture.
    void CheckDo();

protected:
    void OnCreated() override { CheckDo(); }

private:
    bool _checkButton = false;  // also the pictures of the button's states

    void CheckImage();
    void CheckButton();
};

}  // namespace game
