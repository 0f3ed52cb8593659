/*
 * Declares a small window about one weapon kind; Create opens it and SetData fills the picture and
 * the name.
 */
#pragma once

#include "core/Window.h"

namespace game {

enum class ArmsType : uint8_t;

class EquipKindInfoWnd final : public Window {
    COMPONENT(EquipKindInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(ArmsType arms);
    void SetData(ArmsType arms);

private:
    Asset<SpriteAtlas> _equipKindAtlas;
    Handle<Image> _arms;
    Handle<Label> _armsText;
};

}  // namespace game
