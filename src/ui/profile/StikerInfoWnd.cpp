#include "ui/profile/StikerInfoWnd.h"

#include "core/NotBuiltYet.h"

namespace game {

void StikerInfoWnd::Create(Row<GuildStickersSetting> xml) {
    NotBuiltYet("StikerInfoWnd");
}

}  // namespace game
