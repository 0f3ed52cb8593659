#pragma once

#include "engine/assets/Asset.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

struct GuildStickersSetting;

/// A sticker to send.
class StikerIconObj final : public Component {
    COMPONENT(StikerIconObj)

public:
    void SetData(Row<GuildStickersSetting> sticker);

private:
    Asset<SpriteAtlas> _guildSticker;
    Handle<Image> _icon;
};

/// The stickers that the player can send, the recent ones first.
class StikerObj final : public Component {
    COMPONENT(StikerObj)

public:
    Action<uint32_t> SendSticker;
    void SetShow();

protected:
    void OnCreated() override;

private:
    Handle<Button> _maskBtn;
    Handle<ScrollList> _scroller;
    Handle<StikerIconObj> _slotTemplate;
    GridView<Row<GuildStickersSetting>, StikerIconObj> _stikerIcons;
};

}  // namespace game
