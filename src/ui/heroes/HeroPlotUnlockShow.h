#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class HeroPicObj;

/// Tells that a story of a hero is unlocked, and offers to read it. A piece of the kit that fills its parent.
class HeroPlotUnlockShow final : public Component {
    COMPONENT(HeroPlotUnlockShow)

public:
    /// Gets the id of the hero whose story the player wants to read.
    Action<uint32_t> GoToStoryAction;

    /// Call it once. Also hides the panel.
    void Initialize();
    void Open(uint32_t heroId);
    void Close() { Show(false); }
    void UnloadAssetBundle();

private:
    Handle<HeroPicObj> _heroPicObj;
    Handle<Button> _bgBtn, _returnBtn, _goToStoryBtn;
    uint32_t _heroId = 0;

    void BgBtnClick();
};

}  // namespace game
