#include "ui/events/EventBuffRow.h"

#include "core/Widgets.h"
#include "ui/events/EventBuffInfoWnd.h"
#include "ui/widgets/info/EventBuff.h"

namespace game {

COMPONENT_FIELDS(EventBuffRow, _places, _buffTemplate, _moreBtn)

void EventBuffRow::OnCreated() {
    _moreBtn->Click.Add({this, [this] { EventBuffListWnd::Create(_arriveXml, _half); }});
}

void EventBuffRow::SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half) {
    SetData(arriveXml, half, EventBuffListWnd::BonusesOf(arriveXml->Id, half));
}

void EventBuffRow::SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half, const Array<EventBuffListWnd::Bonus>& bonuses) {
    _arriveXml = arriveXml;
    _half = half;
    const bool hasMore = bonuses.Count() > _places;
    auto shown = std::views::take(bonuses, hasMore ? _places - 1 : _places);
    _buffs.Fill(shown, _buffTemplate, Object(), [](const EventBuffListWnd::Bonus& bonus, EventBuff& buff) {
        bonus.SkillId != 0 ? buff.SetHeroEvent(bonus.HeroId, bonus.SkillId, bonus.IsLock)
                           : buff.SetItemEvent(bonus.HeroId, bonus.ItemId, bonus.ItemAmount, bonus.IsLock);
        buff.Init({&buff, [](EventBuff& pressed) {
                       EventBuffInfoWnd::Create(pressed.HeroId, pressed.SkillId, pressed.ItemId, pressed.ItemAmount, pressed.IsLock);
                   }});
    });
    _moreBtn->Show(hasMore);
    _moreBtn->Object().MoveToLast();
}

}  // namespace game
