#include "ui/profile/StikerInfoWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "rules/guilds/GuildRows.h"

namespace game {

COMPONENT_FIELDS(StikerInfoWnd, _icon, _name, _comment)
const WindowSetup StikerInfoWnd::Setup {.Template = "Assets/Bundles/GUI/StikerInfoWnd/StikerInfoWnd",
                                        .Assets = {GameDefine::GuildStickerAtlasPath}};

void StikerInfoWnd::Create(Row<GuildStickersSetting> xml) {
    Open<StikerInfoWnd>(xml);
}

void StikerInfoWnd::SetData(Row<GuildStickersSetting> xml) {
    const auto atlas = Loaded<SpriteAtlas>(GameDefine::GuildStickerAtlasPath);
    _icon->sprite = atlas ? atlas->Find(xml->Icon) : nullptr;
    _name->text = xml->ShowName;
    _comment->text = xml->Directions;
}

}  // namespace game
