#pragma once

#include "core/Ask.h"
#include "core/alerts/ResultTexts.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace game {

class HeroPicObj;

/// What a reply of an event brings the player.
struct Winnings {
    Grant Granted {};
    /// The story that the reply unlocks, mostly the event's last one; 0 for none.
    uint32_t FinishStory = 0;

    template <class Reply>
    static Winnings Of(const Reply& reply, uint32_t finishDialog) {
        Winnings won;
        if constexpr (requires { reply.ShowResult; }) won.Granted.Rewards = reply.ShowResult;
        if constexpr (requires { reply.DrawResults; }) {
            won.Granted.Drawn = reply.DrawResults;
            if (!reply.DrawResults.IsEmpty()) won.Granted.Offers = OffersOf(reply.CreateItemUpdateData);
        }
        if constexpr (requires { reply.UpdateActivityDialogRecord; }) {
            const auto& stories = reply.UpdateActivityDialogRecord;
            if (!stories.IsEmpty() && stories[0] && stories[0]->FinishTag) won.FinishStory = finishDialog;
        }
        return won;
    }

    /// Plays the story and then runs `next`. Without a story, `next` runs at once.
    void TellStory(Action<> next = {}) const;
    /// Shows the rewards and then the story, even if the window has closed.
    void Show() const;
    /// Plays the story, runs the window's `update` and shows the rewards, even if the window has closed meanwhile.
    void ShowAfterStory(Action<> update) const;
};

/// The requests of an event's window, one at a time. The player sees what a reply brings even if the window has closed meanwhile.
class EventRequests {
public:
    uint32_t FinishDialog = 0;

    bool IsBusy() const { return bool(_busy); }

    /// `recv` gets the reply of a success. `failed` runs after a refusal or a time-out.
    template <class T, class Request, class Reply = typename Request::Reply>
    void Send(T* wnd, const Ref<Request>& request, const ResultTexts<Reply>& refusals, void (T::*recv)(Ref<Reply>), Action<> failed = {}) {
        if (_busy) return;
        GData::PermanentControl->Start(Await(Handle<T>(wnd), request, refusals, recv, std::move(failed), FinishDialog, _busy.Take()));
    }

    /// Refuses further requests while the window plays an animation for a reply, and then runs `next`. Without a `next`, or if the window
    /// has closed meanwhile, it shows `won` instead. Both callbacks belong to the window.
    void ActOut(const Winnings& won, Func<bool()> isPlaying, Action<> next = {});

    template <class Reply>
    Winnings WinningsOf(const Ref<Reply>& reply) const {
        return Winnings::Of(*reply, FinishDialog);
    }

private:
    Busy _busy;

    template <class T, class Request, class Reply>
    static Routine Await(Handle<T> wnd, Ref<Request> request, ResultTexts<Reply> refusals, void (T::*recv)(Ref<Reply>), Action<> failed,
                         uint32_t finishDialog, Busy::Hold hold) {
        const Ref<Reply> reply = co_await Ask(request);
        hold.reset();
        if (reply) Log::Info(Format("{0}: {1}", TypeOf<Reply>().Name, Detail::ResultOf(*reply)));
        if (!reply || refusals.ShowError(reply)) {
            failed();
        } else if (wnd) {
            ((*wnd).*recv)(reply);
        } else {
            Winnings::Of(*reply, finishDialog).Show();
        }
    }
};

/// The base of the screens with an event's backdrop, banner, hero and period (GUI/Events/EventFrame.xml).
class EventScreen : public ScreenWindow {
    COMPONENT(EventScreen)

public:
    using CallBackWnd = ReturnTarget;

protected:
    struct Header {
        Text Name, Bg, TitleBanner;
        uint32_t HeroBookId = 0;
        bool MovesAtMaxRank = true;
        Text Period;
        /// The ids of the back button's texts.
        uint32_t BackToOpener = 0, BackHome = 0;
    };

    Handle<Image> _bg;
    OptionalHandle<HeroPicObj> _heroPicObj;
    EventRequests _requests;

    bool IsPerforming() const override { return _requests.IsBusy(); }
    /// The window's `Assets` must list the pictures `Bg` and `TitleBanner`.
    void ShowHeader(const Header& header, Ref<CallBackWnd> backWndObj);

private:
    Handle<Label> _title, _backBtnText, _timeText;
    Handle<Image> _activityBanner;
};

}  // namespace game
