#pragma once

#include "core/Window.h"

namespace game {

class TweenGroup;

/// The base of the windows that play a show. The show begins when all figures and pictures in it are loaded. The layout says the rest, and
/// may leave out each:
///
/// - `_ani` and `_tweens` start with the show. Disable the group `_tweens` and its tweens in the layout;
/// - the show is over after `_aniPlayTime`, or when the controller beside it calls `AnimationEnd`;
/// - a press on `_backBg` skips to the end; without that button it cannot be skipped;
/// - the window closes when the show is over, unless `_staysOpen`.
class Performance : public Window {
    COMPONENT(Performance)

public:
    bool IsOver() const { return _phase == Phase::Over; }
    void AnimationEnd();
    void Skip();

protected:
    OptionalHandle<StatePlayer> _ani;

    /// All figures are loaded. Hand their models to a control here.
    virtual void OnReady() {}
    /// Runs once, also after a skip.
    virtual void OnOver() {}

    Routine OnStart() override;

    /// Plays a show inside the caller's routine, which goes on when the show has closed. The back key is locked meanwhile. If the routine
    /// is stopped, for example with its window, the show closes, and nothing stays locked or covered.
    template <class T, class... A>
    static Routine PlayInLine(A... args) {
        return Host(OpenInLine<T>(std::move(args)...), [] { return Handle<Performance>(GData::AlertCanvas->Below<T>()); });
    }

private:
    enum class Phase : uint8_t { Loading, Playing, Over };

    OptionalHandle<TweenGroup> _tweens;
    OptionalHandle<Button> _backBg;
    float _aniPlayTime = 0;  // seconds of the wall clock; 0: no limit
    bool _staysOpen = false;
    Phase _phase = Phase::Loading;

    bool IsLoading() const;
    static Routine Host(Routine open, Handle<Performance> (*find)());
};

}  // namespace game
