#pragma once

#include "core/Window.h"

namespace game {

struct GuildStickersSetting;
class SuperIcon;

/// Shows the stickers that won stages have brought since the last time.
class GuildGetStikerWnd final : public Window {
    COMPONENT(GuildGetStikerWnd)

public:
    static const WindowSetup Setup;
    /// Each sticker is shown once. Without a new one nothing opens.
    static void CheckCreate();
    void SetData(const Array<Row<GuildStickersSetting>>& stickers);

private:
    Handle<SuperIcon> _cell;
};

}  // namespace game
