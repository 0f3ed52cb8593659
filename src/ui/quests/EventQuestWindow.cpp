#include "ui/quests/EventQuestWindow.h"

#include "core/Game.h"
#include "core/Widgets.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/widgets/figures/HeroPicObj.h"

namespace game {

COMPONENT_FIELDS(EventQuestWindow, _heroPicObj, _timeText, _scroller, _cellTemplate, _noDataTip, _getAllLock, _getAllBtn)

void EventQuestWindow::ShowEvent(const Event& event, Action<> onRefresh) {
    _eventId = event.Id;
    _heroPicObj->SetData(event.HeroBookId, /*useSkeleton=*/false);
    _timeText->text = event.Period;
    _showDatas.Init(_scroller, _cellTemplate, [](const Row<QuestSetting>& quest, QuestObj& row) { row.SetData(quest); });
    _showDatas.OnNew = {this,
                        [this](QuestObj& row) { row.Initialize(&QuestRouter::CanGoOutsideRaids, {this, &EventQuestWindow::ObjCallBack}); }};
    _showDatas.WhenEmpty = _noDataTip;
    _getAllBtn->Click.Add({this, [this] { _claim.Send(ClaimableIds(Quests())); }});
    _claim.HiddenByDraws = Object();
    _claim.Refresh = {this, [this, onRefresh] {
        UpdatePage();
        onRefresh();
    }};
    UpdatePage();
}

Array<QuestCal::Listed> EventQuestWindow::Quests() const {
    QuestCal::Memo memo;
    Array<QuestCal::Listed> listed = Service<QuestCal>().GetShowXml(QuestCal::QuestShowTabType::Activity, GData::ServerTime(), memo);
    listed.RemoveIf([&](const QuestCal::Listed& quest) { return !BelongsTo(_eventId, *quest.Xml); });
    return listed;
}

void EventQuestWindow::UpdatePage() {
    const Array<QuestCal::Listed> listed = Quests();
    _getAllLock->Show(ClaimableIds(listed).IsEmpty());
    _showDatas.Update(InShowOrder(listed));
}

void EventQuestWindow::ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest) {
    if (actType == QuestObj::ActionType::GoWnd) return QuestRouter::Go(quest, {.Leave = this, .Raids = false});
    _claim.Send({quest->Id});
}

}  // namespace game
