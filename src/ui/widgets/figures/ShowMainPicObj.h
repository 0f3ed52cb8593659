#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace game {

class HeroObj;

/// The picture that a player has chosen to be shown with: a hero or a guild sticker.
///
///     <ShowMainPicObj name="_mainPic" size="72 72"/>
///     _mainPic->SetData(true, player->MainHeroBookId, player->MainStickersId, Loaded<SpriteAtlas>(GameDefine::GuildStickerAtlasPath));
class ShowMainPicObj final : public Component {
    COMPONENT(ShowMainPicObj)

public:
    /// `displayValue` is the code of a `DisplayPic`. 0 shows nothing.
    void SetData(uint32_t displayValue, const Asset<SpriteAtlas>& stickerAtlas);
    /// Shows the hero `heroId` if `displayValue` is 0 or not to be used.
    void SetData(bool useDisplayValue, uint32_t heroId, uint32_t displayValue, const Asset<SpriteAtlas>& stickerAtlas);

private:
    Handle<HeroObj> _heroObj;
    Handle<SceneObject> _stickerIconObj;
    Handle<Image> _stickerIcon;

    void ShowHero(uint32_t heroId);
};

}  // namespace game
