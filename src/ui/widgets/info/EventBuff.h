#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// The mark of an event's bonus that a hero or an amount of an item brings; locked while the player lacks it.
class EventBuff final : public Component {
    COMPONENT(EventBuff)

public:
    uint32_t HeroId = 0, SkillId = 0, ItemId = 0, ItemAmount = 0;
    bool IsLock = false;

    void Init(Action<EventBuff&> clickBack) { _clickBack = std::move(clickBack); }
    void SetHeroEvent(uint32_t heroId, uint32_t skillId, bool isLock);
    void SetItemEvent(uint32_t heroId, uint32_t itemId, uint32_t itemAmount, bool isLock);

protected:
    void OnCreated() override;

private:
    Asset<SpriteAtlas> _itemAtlas;  // has the pictures of the heroes, too
    Handle<Button> _btn;
    Handle<Image> _heroIcon, _itemIcon;
    Handle<SceneObject> _coverHero, _coverItem, _lock;
    Action<EventBuff&> _clickBack;

    void Draw(bool isHero, const Text& picture, bool isLock);
};

}  // namespace game
