#pragma once

#include "core/Window.h"
#include "state/quests/QuestCal.h"
#include "ui/shared/quests/QuestClaim.h"
#include "ui/shared/quests/QuestObj.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class HeroPicObj;

/// The base of the pop-ups that list the quests of one event.
class EventQuestWindow : public Window {
    COMPONENT(EventQuestWindow)

public:
    struct Event {
        uint32_t Id = 0, HeroBookId = 0;
        Text Period;
        Text Background {}, Logo {};
    };

protected:
    Handle<HeroPicObj> _heroPicObj;

    /// `onRefresh` runs after every successful claim.
    void ShowEvent(const Event& event, Action<> onRefresh);
    virtual bool BelongsTo(uint32_t eventId, const QuestSetting& quest) const = 0;
    void OnOutdated() override {
        if (!_todaysLogin.Renew()) UpdatePage();
    }

private:
    Handle<Label> _timeText;
    Handle<ScrollList> _scroller;
    Handle<QuestObj> _cellTemplate;
    Handle<SceneObject> _noDataTip, _getAllLock;
    Handle<Button> _getAllBtn;
    ListView<Row<QuestSetting>, QuestObj> _showDatas;
    QuestClaim _claim;
    TodaysLogin _todaysLogin;
    uint32_t _eventId = 0;

    Array<QuestCal::Listed> Quests() const;
    void UpdatePage();
    void ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest);
};

}  // namespace game
