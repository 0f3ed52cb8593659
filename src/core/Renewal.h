#pragma once

#include "core/MissedNews.h"

namespace game {

/// For a window that shows a reply which no manager keeps. Asks for it again in the background, unless that is already under way.
///
///     _renewal.Init(this, [] { return New<C2M_LoadTempleWnd>(); }, &TempleWnd::RenewRecv);  // once, before the window is seen
///     void TempleWnd::OnOutdated() { _renewal.CatchUp(); }
class Renewal {
public:
    /// `request` makes a new request each time.
    template <class T, class MakeRequest, class Reply>
    void Init(T* wnd, MakeRequest request, void (T::*take)(Ref<Reply>)) {
        Init({wnd, [=](Busy& busy) { Ask(wnd, request(), take, busy, kInBackground); }});
    }
    /// For a renewal that takes more than one request: `ask` holds `busy` until the last reply.
    void Init(Action<Busy&> ask) { _ask = std::move(ask); }

    /// Renews what is shown, but only if `MissedNews` says that it may be out of date.
    void CatchUp() {
        if (!_busy && _news.Missed()) _ask(_busy);
    }
    /// Renews it in any case, like after a refusal or in a window that was opened with an older record.
    void Start() {
        if (!_busy) _ask(_busy);
    }

private:
    Action<Busy&> _ask;
    MissedNews _news;
    Busy _busy;
};

}  // namespace game
