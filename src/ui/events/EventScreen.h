#pragma once

#include "core/Ask.h"
#include "core/alerts/ResultTexts.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shared/screens/ScreenWindow.h"

namespace game {

class HeroPicObj;

/// All that a reply of an event has for the player.
struct Winnings {
    Grant Granted {};
    /// The event's last story, when this reply brings it; else 0.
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

    /// Goes on after the story, or at once when there is none.
    void TellStory(Action<> next = {}) const;
    /// The rewards and then the story. It needs no window.
    void Show() const;
    /// The story, the window's `update` and then the rewards, which come also when the window goes meanwhile.
    void ShowAfterStory(Action<> update) const;
};

/// The requests of an event's window, one at a time. A reply that finds its window gone is shown to the player all the same.
class EventRequests {
public:
    uint32_t FinishDialog = 0;

    bool IsBusy() const { return bool(_busy); }

    /// `recv` gets a success. `failed` runs after a refusal or a time-out has been told.
    template <class T, class Request, class Reply = typename Request::Reply>
    void Send(T* wnd, const Ref<Request>& request, const ResultTexts<Reply>& refusals, void (T::*recv)(Ref<Reply>), Action<> failed = {}) {
        if (_busy) return;
        GData::PermanentControl->Start(Await(Handle<T>(wnd), request, refusals, recv, std::move(failed), FinishDialog, _busy.Take()));
    }

    /// Holds further requests back while the window acts a reply out. Both callbacks belong to the window. Without a `next`, and when the
    /// window goes meanwhile, the winnings are shown.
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
        /// The back button's captions, with a way back and without.
        uint32_t BackToOpener = 0, BackHome = 0;
    };

    Handle<Image> _bg;
    OptionalHandle<HeroPicObj> _heroPicObj;
    EventRequests _requests;

    bool IsPerforming() const override { return _requests.IsBusy(); }
    /// The two pictures are among the window's assets.
    void ShowHeader(const Header& header, Ref<CallBackWnd> backWndObj);

private:
    Handle<Label> _title, _backBtnText, _timeText;
    Handle<Image> _activityBanner;
};

}  // namespace game
