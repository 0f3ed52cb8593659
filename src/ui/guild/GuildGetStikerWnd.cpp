#include "ui/guild/GuildGetStikerWnd.h"

#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/guilds/GuildRows.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(GuildGetStikerWnd, _cell)
const WindowSetup GuildGetStikerWnd::Setup {.Template = "Assets/Bundles/GUI/Guild/GuildGetStikerWnd"};

void GuildGetStikerWnd::CheckCreate() {
    const Array<uint32_t> ids = PlayerPrefsManager::GetGuildGetStikerNew();
    PlayerPrefsManager::ClearGuildGetStikerNew();
    Array<Row<GuildStickersSetting>> stickers;
    for (uint32_t id : ids) {
        if (Row<GuildStickersSetting> sticker = Tables().GuildStickers.Find(id)) stickers.Add(sticker);
    }
    std::ranges::sort(stickers, {}, [](Row<GuildStickersSetting> sticker) { return std::pair(sticker->Order, sticker->Id); });
    if (!stickers.IsEmpty()) Open<GuildGetStikerWnd>(stickers);
}

void GuildGetStikerWnd::SetData(const Array<Row<GuildStickersSetting>>& stickers) {
    for (Row<GuildStickersSetting> sticker : stickers) {
        const auto icon = Duplicate(_cell, _cell->Object().Parent());
        icon->SetSticker(sticker);
        icon->Show();
    }
}

}  // namespace game
