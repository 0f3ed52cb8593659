#pragma once

#include "core/Prelude.h"

namespace game {

struct GuildStickersSetting;

/// Tells about a sticker.
class StikerInfoWnd final {
public:
    static void Create(Row<GuildStickersSetting> xml);
};

}  // namespace game
