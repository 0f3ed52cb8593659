#pragma once

#include "ui/events/EventBuffListWnd.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

/// The bonuses of an event in a few places. When they do not suffice, the last one is a button that lists all.
///
///     <Include template="Assets/Bundles/GUI/EventBuffListWnd/EventBuffRow" name="_eventBuffs" places="5"/>
///     _eventBuffs->SetData(arriveXml, half);
class EventBuffRow final : public Component {
    COMPONENT(EventBuffRow)

public:
    /// Those of its book.
    void SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half);
    /// Some of them.
    void SetData(Row<ArriveSetting> arriveXml, ArriveBeforeAfterType half, const Array<EventBuffListWnd::Bonus>& bonuses);

protected:
    void OnCreated() override;

private:
    uint32_t _places = 5;
    Handle<EventBuff> _buffTemplate;
    Handle<Button> _moreBtn;
    RecycleList<EventBuff> _buffs;
    Row<ArriveSetting> _arriveXml;
    ArriveBeforeAfterType _half {};
};

}  // namespace game
