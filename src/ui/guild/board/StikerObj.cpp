#include "ui/guild/board/StikerObj.h"

#include "core/GData.h"
#include "core/Widgets.h"
#include "rules/guilds/GuildRows.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/DesignationManager.h"

namespace game {

COMPONENT_FIELDS(StikerIconObj, _guildSticker, _icon)
COMPONENT_FIELDS(StikerObj, _maskBtn, _scroller, _slotTemplate)

static Array<Row<GuildStickersSetting>> StickersByUse() {
    const Array<uint32_t> recent = Service<AccountExtensionManager>().GetGuildStickersUse();
    Array<Row<GuildStickersSetting>> stickers = DesignationManager::UsableStickers(GData::ServerTime());
    std::ranges::sort(stickers, {}, [&](Row<GuildStickersSetting> sticker) {
        const int place = recent.IndexOf(sticker->Id);
        return std::pair(place < 0 ? static_cast<int>(recent.Count()) : place, sticker->Id);
    });
    return stickers;
}

void StikerIconObj::SetData(Row<GuildStickersSetting> sticker) {
    _icon->sprite = _guildSticker->Find(sticker->Icon);
}

void StikerObj::OnCreated() {
    _maskBtn->Click.Add({this, [this] { Hide(); }});
    _stikerIcons.Init(_scroller, _slotTemplate,
                      [](const Row<GuildStickersSetting>& sticker, StikerIconObj& slot) { slot.SetData(sticker); });
    _stikerIcons.OnClick = {this, [this](const Row<GuildStickersSetting>& sticker, StikerIconObj&) { SendSticker(sticker->Id); }};
}

void StikerObj::SetShow() {
    Show();
    _stikerIcons.Show(StickersByUse());
}

}  // namespace game
