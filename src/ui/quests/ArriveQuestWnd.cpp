#include "ui/quests/ArriveQuestWnd.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/events/VoteRows.h"
#include "rules/heroes/HeroRows.h"
#include "state/managers/Character.h"
#include "ui/quests/VoteQuestWnd.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/shared/heroes/HomeVoices.h"
#include "ui/shared/quests/QuestLists.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/shared/ways/QuestRouter.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(EventQuestWindow, _heroPicObj, _timeText, _scroller, _cellTemplate, _noDataTip, _getAllLock, _getAllBtn)
COMPONENT_FIELDS(ArriveQuestWnd, _bg, _logo, _heroBtn, _heroAni, _dialogVoiceObj, _dialogHeroNameText, _dialogVoiceText)
COMPONENT_FIELDS(VoteQuestWnd)
const WindowSetup ArriveQuestWnd::Setup {.Template = "Assets/Bundles/GUI/QuestWnd/ArriveQuestWnd", .On = Layer::Front};
const WindowSetup VoteQuestWnd::Setup {.Template = "Assets/Bundles/GUI/QuestWnd/VoteQuestWnd", .On = Layer::Front};

void EventQuestWindow::ShowEvent(const Event& event, Action<> onRefresh) {
    _eventId = event.Id;
    _heroPicObj->SetData(event.HeroBookId, false);
    _timeText->text = EventPeriodText(event.StartTime, event.EndTime);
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
    std::exchange(_reload, false) ? _showDatas.Show(InShowOrder(listed)) : _showDatas.Update(InShowOrder(listed));
}

void EventQuestWindow::ObjCallBack(QuestObj::ActionType actType, Row<QuestSetting> quest) {
    actType == QuestObj::ActionType::GoWnd ? QuestRouter::Go(quest, {.Leave = this, .Raids = false}) : _claim.Send({quest->Id});
}

void ArriveQuestWnd::Create(Row<ArriveSetting> xml, Action<> onRefresh) {
    OpenOnTodaysLogin(
        OpenInLine<ArriveQuestWnd>(Event {xml->Id, xml->HeroId, xml->StartTime, xml->EndTime, xml->Background, xml->Icon}, onRefresh));
}

void ArriveQuestWnd::Create(Row<ActivityRewardGroupSetting> xml, Action<> onRefresh) {
    OpenOnTodaysLogin(OpenInLine<ArriveQuestWnd>(
        Event {xml->ArriveId, xml->HeroBookId, xml->StartTime, xml->EndTime, xml->Bg, xml->TitleBanner}, onRefresh));
}

Array<Text> ArriveQuestWnd::Assets(const Event& event, const Action<>&) {
    return {PicturePath(event.Background), PicturePath(event.Logo)};
}

void ArriveQuestWnd::SetData(const Event& event, Action<> onRefresh) {
    ShowPicture(*_bg, event.Background);
    ShowPicture(*_logo, event.Logo);
    ShowEvent(event, std::move(onRefresh));
    _dialogVoiceObj->Hide();
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, Func<bool()>([] { return true; }));
    _heroVoicePlayAni->SetHeroObj(_heroPicObj);
    _heroVoicePlayAni->SetVoiceText(_dialogVoiceObj, nullptr, _dialogVoiceText);
    _heroBtn->Click.Add({this, &ArriveQuestWnd::HeroPicClick});
}

bool ArriveQuestWnd::BelongsTo(uint32_t eventId, const QuestSetting& quest) const {
    return eventId == 0 || eventId == quest.ArriveId;
}

void ArriveQuestWnd::ShowPicture(Image& image, const Text& name) const {
    image.sprite = Loaded<Sprite>(PicturePath(name));
    image.Show(bool(image.sprite));
}

void ArriveQuestWnd::HeroPicClick() {
    const Row<HeroBookSetting> hero = _heroPicObj->HeroBookXml();
    if (!hero || _heroVoicePlayAni->LoadingVoiceData()) return;
    _dialogHeroNameText->text = hero->FullName;
    _heroVoicePlayAni->PlayHeroVoice(HomeVoices::Chat(hero->Id), false);
    if (!_heroPicObj->UseSkeleton()) _heroAni->Fire("touch 0");
}

void VoteQuestWnd::Create(Row<VoteSetSetting> xml, Action<> onRefresh) {
    OpenOnTodaysLogin(
        OpenInLine<VoteQuestWnd>(Event {xml->Id, Service<Character>().MainHeroBookId(), xml->StartTime, xml->EndTime}, onRefresh));
}

bool VoteQuestWnd::BelongsTo(uint32_t eventId, const QuestSetting& quest) const {
    return eventId == quest.VoteSetId;
}

}  // namespace game
