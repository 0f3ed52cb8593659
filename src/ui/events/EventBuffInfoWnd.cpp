#include "ui/events/EventBuffInfoWnd.h"

#include "core/Widgets.h"
#include "rules/battle/BattleRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/extensions/HeroExtensions.h"
#include "ui/widgets/info/EventBuff.h"

namespace game {

COMPONENT_FIELDS(EventBuffInfoWnd, _eventBuff, _name, _lock, _comment)
const WindowSetup EventBuffInfoWnd::Setup {.Template = "Assets/Bundles/GUI/EventBuffInfoWnd/EventBuffInfoWnd"};

static constexpr uint32_t kSkillOf = 21201, kItemOf = 21202, kNeedsHero = 21203, kItem = 21204;

void EventBuffInfoWnd::Create(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock) {
    Open<EventBuffInfoWnd>(heroId, skillId, itemId, itemAmount, isLock);
}

void EventBuffInfoWnd::CreateFor(EventBuff& icon) {
    Create(icon.HeroId, icon.SkillId, icon.ItemId, icon.ItemAmount, icon.IsLock);
}

void EventBuffInfoWnd::SetData(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock) {
    ShowIcon(*_eventBuff, heroId, skillId, itemId, itemAmount, isLock);
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    const Text hero = book ? book->Name : Text("");
    _name->text = FormatString(skillId != 0 ? kSkillOf : kItemOf, hero);
    _lock->text = isLock ? FormatString(kNeedsHero, hero) : Text("");
    _comment->text = CommentOf(skillId, itemId);
}

Text EventBuffInfoWnd::CommentOf(uint32_t skillId, uint32_t itemId) {
    if (skillId != 0) {
        const Row<SkillSetting> skill = Tables().Skill.Find(skillId);
        return skill ? HeroExtensions::ParseSkillComment(Tables(), skill) : Text("");
    }
    const Row<ItemSetting> item = Tables().Item.Find(itemId);
    return FormatString(kItem, item ? item->Name : Text(""));
}

void EventBuffInfoWnd::ShowIcon(EventBuff& icon, uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock) {
    if (skillId != 0) return icon.SetHeroEvent(heroId, skillId, isLock);
    icon.SetItemEvent(heroId, itemId, itemAmount, isLock);
}

}  // namespace game
