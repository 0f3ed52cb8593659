#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "protocol/records/DrawCards.h"

namespace game {

class DrawPortrait;
class ItemObj;
class SuperIcon;
struct HeroSetting;

/// Shows a result of any kind in an icon.
void SetDrawnIcon(SuperIcon& icon, const DrawCardResultData& result, bool showsAutoSell = true);

/// The card of one result: a hero with what a second copy has turned into, or the icon of something else.
class DrawCardResultHeroSet final : public Component {
    COMPONENT(DrawCardResultHeroSet)

public:
    /// Call it only once. Without a result the card is hidden.
    void SetData(const Ref<DrawCardResultData>& result, const Asset<SpriteAtlas>& portraits);
    /// Ends the card's entrance.
    void PlayEnd();

private:
    Asset<SpriteAtlas> _drawAtlas, _heroElementAtlas, _heroRareAtlas;
    Asset<AudioClip> _equip_remove;
    Handle<Button> _btn;
    Handle<SceneObject> _heroObj, _itemMask;
    Handle<DrawPortrait> _heroPic;
    Handle<SuperIcon> _superIcon;
    Array<Handle<ItemObj>> _items;
    Handle<Image> _chainElemant, _elemant, _rare;
    Array<Handle<SceneObject>> _rare_pars;
    Array<Handle<PositionTween>> _moveTws;
    bool _isPlayAudio = false;

    void ShowHero(const DrawCardResultData& result, const Asset<SpriteAtlas>& portraits);
    void ShowConversions(const DrawCardResultData& result, Row<HeroSetting> hero);
    void PlayAudio();
    void Smile();
};

}  // namespace game
