/*
 * Declares a window that is opened for a single element through Create and shows its icon and a
 * comment.
 */
#pragma once

#include "core/Window.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

class ElementKindInfoWnd final : public Window {
    COMPONENT(ElementKindInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(ElementType element);
    void SetData(ElementType element);

private:
    Asset<SpriteAtlas> _atlas;
    Handle<Image> _icon;
    Handle<Label> _comment;
};

}  // namespace game
