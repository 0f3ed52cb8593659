#include "ui/shared/bosses/BossHints.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/HeroManager.h"
#include "ui/events/EventBuffInfoWnd.h"
#include "ui/events/EventBuffListWnd.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/info/EventBuff.h"
#include "ui/widgets/popups/HeroTipWnd.h"

namespace game {

COMPONENT_FIELDS(RecommendHeroSet, _iconCount, _heroTemplate, _infoBtn)
COMPONENT_FIELDS(EventBuffSet, _iconCount, _buffTemplate, _infoBtn)

static void ShowHeroTip(HeroObj& hero, HeroObj::ActionType type) {
    if (type == HeroObj::ActionType::Click && hero.Xml) HeroTipWnd::Create(hero.Xml, /*lv=*/0);
}

void RecommendHeroSet::OnCreated() {
    _infoBtn->Click.Add({this, [this] { EventBuffListWnd::Create(_ids, _half); }});
}

void RecommendHeroSet::SetData(const Array<uint32_t>& heros, ArriveBeforeAfterType half) {
    _ids = heros;
    _half = half;
    _heroes.Fill(heros, _iconCount, _heroTemplate, _infoBtn, [](uint32_t id, HeroObj& icon) {
        icon.Initialize(&ShowHeroTip);
        icon.SetData(Tables().Hero.Find(id));
        icon.SetMaskActive(!Service<HeroManager>().GetHero(id));
    });
}

void EventBuffSet::OnCreated() {
    _infoBtn->Click.Add({this, [this] { EventBuffListWnd::Create(_arriveXml, _half); }});
}

void EventBuffSet::SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half, const Func<bool(uint32_t itemId)>& isGiven) {
    using Bonus = EventBuffListWnd::Bonus;
    _arriveXml = arriveXml;
    _half = half;
    Array<Bonus> bonuses = arriveXml ? EventBuffListWnd::BonusesOf(arriveXml->Id, half) : Empty;
    auto isOnItem = [](const Bonus& bonus) { return bonus.SkillId == 0; };
    if (isGiven && std::ranges::none_of(bonuses, [&](const Bonus& bonus) { return isOnItem(bonus) && isGiven(bonus.ItemId); }))
        bonuses.RemoveIf(isOnItem);
    Show(!bonuses.IsEmpty());
    _buffs.Fill(bonuses, _iconCount, _buffTemplate, _infoBtn, [](const Bonus& bonus, EventBuff& icon) {
        icon.Init(&EventBuffInfoWnd::CreateFor);
        EventBuffInfoWnd::ShowIcon(icon, bonus.HeroId, bonus.SkillId, bonus.ItemId, bonus.ItemAmount, bonus.IsLock);
    });
}

}  // namespace game
