#pragma once

#include "core/Window.h"

namespace game {

struct GuildStickersSetting;

/// A sticker with its name and description.
class StikerInfoWnd final : public Window {
    COMPONENT(StikerInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<GuildStickersSetting> xml);
    void SetData(Row<GuildStickersSetting> xml);

private:
    Handle<Image> _icon;
    Handle<Label> _name, _comment;
};

}  // namespace game
