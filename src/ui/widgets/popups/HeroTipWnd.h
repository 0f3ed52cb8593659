#pragma once

#include "core/Window.h"

namespace game {

class HeroObj;
struct HeroSetting;

/// A short card about a hero, also one that the player does not own.
class HeroTipWnd final : public Window {
    COMPONENT(HeroTipWnd)

public:
    static const WindowSetup Setup;
    /// Level 0 is not shown.
    static void Create(Row<HeroSetting> heroXml, uint32_t lv);
    void SetData(Row<HeroSetting> heroXml, uint32_t lv);

private:
    Asset<SpriteAtlas> _heroElementAtlas;
    Handle<HeroObj> _heroObj;
    Handle<Image> _elemant;
    Handle<Label> _heroName, _heroLv, _comment;
};

}  // namespace game
