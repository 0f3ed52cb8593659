#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// For an image or a button whose pictures hold texts: replaces them by those in the player's language.
class SpriteTextSet final : public Component {
    COMPONENT(SpriteTextSet)

public:
    /// Replaces the pictures. Call it after changing them.
    void CheckDo();

protected:
    void OnCreated() override { CheckDo(); }

private:
    bool _checkButton = false;  // also the pictures of the button's states

    void CheckImage();
    void CheckButton();
};

}  // namespace game
