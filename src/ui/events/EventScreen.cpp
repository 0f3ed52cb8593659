#include "ui/events/EventScreen.h"

#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "state/managers/HeroManager.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/loading/PicturePath.h"

namespace game {

COMPONENT_FIELDS(EventScreen, _heroPicObj, _title, _backBtnText, _timeText, _bg, _activityBanner)

static Routine WaitForAct(Winnings won, Func<bool()> isPlaying, Action<> next, Busy::Hold hold) {
    co_await Until {[&] { return !isPlaying(); }};
    hold.reset();
    if (next) {
        next();
    } else {
        won.Show();
    }
}

/// Waits until the player has closed what was opened during an animation. A pop-up would lie over the story.
static Routine PlayStoryOnTop(uint32_t group, Action<> next) {
    co_await Until {[] { return ScreenWindow::NowOpenWnd() && ScreenWindow::NowOpenWnd()->IsOnTop(); }};
    DialogLoadScreen::Create(group, std::move(next));
}

void Winnings::TellStory(Action<> next) const {
    if (FinishStory == 0) return next();
    GData::StartRoutine(PlayStoryOnTop(FinishStory, std::move(next)));
}

void Winnings::Show() const {
    ShowGrant(Granted, {&*GData::PermanentControl, [won = *this] { won.TellStory(); }});
}

void Winnings::ShowAfterStory(Action<> update) const {
    TellStory({&*GData::PermanentControl, [update, granted = Granted] {
        update();
        ShowGrant(granted);
    }});
}

void EventRequests::ActOut(const Winnings& won, Func<bool()> isPlaying, Action<> next) {
    GData::PermanentControl->Start(WaitForAct(won, std::move(isPlaying), std::move(next), _busy.Take()));
}

void EventScreen::ShowHeader(const Header& header, Ref<CallBackWnd> backWndObj) {
    _bg->sprite = Loaded<Sprite>(PicturePath(header.Bg));
    _activityBanner->sprite = Loaded<Sprite>(PicturePath(header.TitleBanner));
    _title->text = header.Name.Replace("\n", "").Replace("\r", "").Replace("\t", "");
    _backBtnText->text = GetString(backWndObj ? header.BackToOpener : header.BackHome);
    _timeText->text = header.Period;
    if (_heroPicObj)
        _heroPicObj->SetData(header.HeroBookId, header.MovesAtMaxRank && Service<HeroManager>().IsHeroMaxRank(header.HeroBookId));
    SetWayBack(std::move(backWndObj));
}

}  // namespace game
