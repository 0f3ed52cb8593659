#pragma once

#include "core/MissedNews.h"

namespace game {

/// For a window that shows what only a reply tells and no manager keeps: it asks for that again, while the player goes on.
///
///     _renewal.Init(this, [] { return New<C2M_LoadTempleWnd>(); }, &TempleWnd::RenewRecv);  // once, before the window is seen
///     void TempleWnd::OnOutdated() { _renewal.CatchUp(); }
class Renewal {
public:
    /// The request is made anew each time.
    template <class T, class MakeRequest, class Reply>
    void Init(T* wnd, MakeRequest request, void (T::*take)(Ref<Reply>)) {
        Init({wnd, [=](Busy& busy) { Ask(wnd, request(), take, busy, kInBackground); }});
    }
    /// For what takes more than one request. It holds `busy` until the last reply.
    void Init(Action<Busy&> ask) { _ask = std::move(ask); }

    /// Asks if the server may have gone on without the window.
    void CatchUp() {
        if (!_busy && _news.Missed()) _ask(_busy);
    }
    /// Asks in any case: something was refused, or the window was opened with an older record.
    void Start() {
        if (!_busy) _ask(_busy);
    }

private:
    Action<Busy&> _ask;
    MissedNews _news;
    Busy _busy;
};

}  // namespace game
