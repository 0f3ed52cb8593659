#include "ui/events/EventBuffListWnd.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveHalves.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/events/EventBuffInfoWnd.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/info/EventBuff.h"
#include "ui/widgets/popups/HeroTipWnd.h"

namespace game {

COMPONENT_FIELDS(EventBuffListObj, _eventBuff, _heroObj, _name)
COMPONENT_FIELDS(EventBuffListWnd, _titleText, _scroller, _cellTemplate)
const WindowSetup EventBuffListWnd::Setup {.Template = "Assets/Bundles/GUI/EventBuffListWnd/EventBuffListWnd"};

static constexpr uint32_t kRecommended = 21024, kBonuses = 21172;

void EventBuffListObj::OnCreated() {
    _eventBuff->Init(&EventBuffInfoWnd::CreateFor);
    _heroObj->Initialize({this, [](HeroObj& hero, HeroObj::ActionType type) {
        if (type == HeroObj::ActionType::Click && hero.Xml) HeroTipWnd::Create(hero.Xml, /*lv=*/0);
    }});
}

void EventBuffListObj::SetRecommendHero(uint32_t heroId) {
    _eventBuff->Hide();
    _heroObj->SetData(Tables().Hero.Find(heroId));
    _heroObj->SetMaskActive(!Service<HeroManager>().GetHero(heroId));
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    _name->text = book ? book->FullName : Text("");
}

void EventBuffListObj::SetEventBuff(uint32_t heroId, uint32_t skillId, uint32_t itemId, uint32_t itemAmount, bool isLock) {
    _heroObj->Hide();
    _eventBuff->Show();
    EventBuffInfoWnd::ShowIcon(*_eventBuff, heroId, skillId, itemId, itemAmount, isLock);
    _name->text = EventBuffInfoWnd::CommentOf(skillId, itemId);
}

void EventBuffListWnd::Create(Array<uint32_t> recommendHeros, ArriveBeforeAfterType) {
    Open<EventBuffListWnd>(recommendHeros);
}

void EventBuffListWnd::Create(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType beforeAfterType) {
    Open<EventBuffListWnd>(arriveXml, beforeAfterType);
}

void EventBuffListWnd::SetData(const Array<uint32_t>& recommendHeros) {
    _titleText->text = GetString(kRecommended);
    _showRecommendHeroes.Init(_scroller, _cellTemplate, [](const uint32_t& hero, EventBuffListObj& cell) { cell.SetRecommendHero(hero); });
    _showRecommendHeroes.Show(recommendHeros);
}

void EventBuffListWnd::SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType beforeAfterType) {
    _titleText->text = GetString(kBonuses);
    _showEventBuffs.Init(_scroller, _cellTemplate, [](const Bonus& bonus, EventBuffListObj& cell) {
        cell.SetEventBuff(bonus.HeroId, bonus.SkillId, bonus.ItemId, bonus.ItemAmount, bonus.IsLock);
    });
    _showEventBuffs.Show(BonusesOf(arriveXml->Id, beforeAfterType));
}

Array<EventBuffListWnd::Bonus> EventBuffListWnd::BonusesOf(uint32_t arriveId, ArriveBeforeAfterType beforeAfterType) {
    const Row<ArriveBookSetting> book = ArriveHalves::Book(Tables(), arriveId, beforeAfterType);
    if (!book) return {};
    Array<Bonus> skills, items;
    for (const CollectBook& entry : book->CollectBooks) {
        if (entry.CollectHero == 0) continue;
        const bool isLock = !Service<HeroManager>().GetHero(entry.CollectHero);
        if (entry.BonusSkillId != 0) skills.Add({entry.CollectHero, entry.BonusSkillId, entry.BonusItemId, entry.BonusItemNum, isLock});
        if (entry.BonusItemId != 0) items.Add({entry.CollectHero, /*SkillId=*/0, entry.BonusItemId, entry.BonusItemNum, isLock});
    }
    skills.AddRange(items);
    return skills;
}

}  // namespace game
