#pragma once

#include "core/Window.h"
#include "ui/home/display/DisplayChoices.h"
#include "ui/shared/heroes/HeroPicker.h"

namespace game {

class MainWndAniSetEditSelectHeroCell final : public Component {
    COMPONENT(MainWndAniSetEditSelectHeroCell)

public:
    void SetData(const HeroVariant& hero, bool isRelated);
    void SetSelect(bool select) { _selectObj->Show(select); }

private:
    Asset<SpriteAtlas> _heroAtlas;
    Handle<Image> _icon;
    Handle<SceneObject> _selectObj, SkeletonTag, LinkTag;
};

/// Asks who stands in one slot of a layout. The answer is the slot, the hero or 0, and whether it is animated.
class MainWndAniSetEditSelectHeroWnd final : public AnswerWindow<int32_t, uint32_t, bool> {
    COMPONENT(MainWndAniSetEditSelectHeroWnd)

public:
    static const WindowSetup Setup;
    /// Does not open for slot 1, which always has the set's own hero.
    static void Create(Ref<MainWndAniSetData> copy, int32_t setNum, Action<int32_t, uint32_t, bool> updateBack);
    void SetData(const Ref<MainWndAniSetData>& copy, int32_t setNum);

private:
    Handle<ScrollList> _scroller;
    Handle<MainWndAniSetEditSelectHeroCell> _slotTemplate;
    Handle<Button> _sureBtn;
    HeroPicker<HeroVariant, MainWndAniSetEditSelectHeroCell> _picker;
};

}  // namespace game
