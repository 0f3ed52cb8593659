#include "ui/widgets/info/EventBuff.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/items/ItemRows.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(EventBuff, _itemAtlas, _btn, _heroIcon, _itemIcon, _coverHero, _coverItem, _lock)

void EventBuff::OnCreated() {
    _btn->Click.Add({this, [this] { _clickBack(*this); }});
}

void EventBuff::SetHeroEvent(uint32_t heroId, uint32_t skillId, bool isLock) {
    HeroId = heroId;
    SkillId = skillId;
    ItemId = ItemAmount = 0;
    Draw(/*isHero=*/true, HeroPicName(heroId), isLock);
}

void EventBuff::SetItemEvent(uint32_t heroId, uint32_t itemId, uint32_t itemAmount, bool isLock) {
    HeroId = heroId;
    SkillId = 0;
    ItemId = itemId;
    ItemAmount = itemAmount;
    Row<ItemSetting> item = Tables().Item.Find(itemId);
    Draw(/*isHero=*/false, item ? item->Icon : Text(), isLock);
}

void EventBuff::Draw(bool isHero, const Text& picture, bool isLock) {
    IsLock = isLock;
    _lock->Show(isLock);
    _heroIcon->Show(isHero);
    _coverHero->Show(isHero);
    _itemIcon->Show(!isHero);
    _coverItem->Show(!isHero);
    SetSprite(isHero ? _heroIcon : _itemIcon, _itemAtlas, picture);
}

}  // namespace game
