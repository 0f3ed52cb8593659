#include "ui/quests/ArriveQuestWnd.h"

#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestRows.h"
#include "ui/shared/heroes/HeroVoicePlayAni.h"
#include "ui/shared/heroes/HomeVoices.h"
#include "ui/shared/quests/TodaysLogin.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/loading/PicturePath.h"
#include "ui/widgets/time/PeriodText.h"

namespace game {

COMPONENT_FIELDS(ArriveQuestWnd, _bg, _logo, _heroBtn, _heroAni, _dialogVoiceObj, _dialogHeroNameText, _dialogVoiceText)
const WindowSetup ArriveQuestWnd::Setup {.Template = "Assets/Bundles/GUI/QuestWnd/ArriveQuestWnd", .On = Layer::Front};

void ArriveQuestWnd::Create(Row<ArriveSetting> xml, Action<> onRefresh) {
    OpenOnTodaysLogin(
        OpenInLine<ArriveQuestWnd>(Event {xml->Id, xml->HeroId, EventPeriodText(*xml), xml->Background, xml->Icon}, onRefresh));
}

void ArriveQuestWnd::Create(Row<ActivityRewardGroupSetting> xml, Action<> onRefresh) {
    OpenOnTodaysLogin(OpenInLine<ArriveQuestWnd>(
        Event {xml->ArriveId, xml->HeroBookId, EventPeriodText(xml->StartTime, xml->EndTime), xml->Bg, xml->TitleBanner}, onRefresh));
}

Array<Text> ArriveQuestWnd::Assets(const Event& event, const Action<>&) {
    return {PicturePath(event.Background), PicturePath(event.Logo)};
}

void ArriveQuestWnd::SetData(const Event& event, Action<> onRefresh) {
    ShowPicture(*_bg, event.Background);
    ShowPicture(*_logo, event.Logo);
    ShowEvent(event, std::move(onRefresh));
    _dialogVoiceObj->Hide();
    const Func<bool()> canAlwaysPlay = [] { return true; };
    _heroVoicePlayAni = std::make_shared<HeroVoicePlayAni>(this, canAlwaysPlay);
    _heroVoicePlayAni->SetHeroObj(_heroPicObj);
    _heroVoicePlayAni->SetVoiceText(_dialogVoiceObj, nullptr, _dialogVoiceText);
    _heroBtn->Click.Add({this, &ArriveQuestWnd::HeroPicClick});
}

bool ArriveQuestWnd::BelongsTo(uint32_t eventId, const QuestSetting& quest) const {
    return eventId == 0 || eventId == quest.ArriveId;  // 0 means all events
}

void ArriveQuestWnd::ShowPicture(Image& image, const Text& name) const {
    image.sprite = Loaded<Sprite>(PicturePath(name));
    image.Show(bool(image.sprite));
}

void ArriveQuestWnd::HeroPicClick() {
    const Row<HeroBookSetting> hero = _heroPicObj->HeroBookXml();
    if (!hero || _heroVoicePlayAni->LoadingVoiceData()) return;
    _dialogHeroNameText->text = hero->FullName;
    _heroVoicePlayAni->PlayHeroVoice(HomeVoices::Chat(hero->Id), /*showLoading=*/false);
    if (!_heroPicObj->UseSkeleton()) _heroAni->Fire("touch 0");
}

}  // namespace game
