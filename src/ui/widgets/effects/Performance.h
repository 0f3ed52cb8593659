#pragma once

#include "core/Window.h"

namespace game {

class TweenGroup;

/// The base of the windows that put on a show. Like any window it is loaded, given back and runs its end; in between it waits for the
/// figures and pictures in it, plays, and is over. Its layout says the rest, and may leave out each:
///
/// - `_ani` stands still until it plays, and so does `_tweens`, a group that is disabled like its tweens;
/// - it is over after `_aniPlayTime`, or when the controller beside it calls `AnimationEnd`;
/// - a press on `_backBg` skips to the end; without that button it cannot be skipped;
/// - it closes when it is over, unless `_staysOpen`.
class Performance : public Window {
    COMPONENT(Performance)

public:
    bool IsOver() const { return _phase == Phase::Over; }
    void AnimationEnd();
    void Skip();

protected:
    OptionalHandle<StatePlayer> _ani;

    /// All figures stand: the place to hand their models to a control.
    virtual void OnReady() {}
    /// Once, skipped or not.
    virtual void OnOver() {}

    Routine OnStart() override;

    /// Plays one as a part of the caller's routine, which goes on when it is over. The back key is locked meanwhile. When that routine
    /// is cut short, as with its window, the show goes too, and neither the lock nor the loading overlay stays.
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
