#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class HeroPicObj;

/// Tells that a hero's story has opened, and offers to read it. A piece of the kit that fills its parent.
class HeroPlotUnlockShow final : public Component {
    COMPONENT(HeroPlotUnlockShow)

public:
    /// Gets the hero's id.
    Action<uint32_t> GoToStoryAction;

    /// Once; it hides the panel.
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
