#include "ui/battle/Shows.h"

#include "engine/tween/Tween.h"

namespace game {

Routine OverTime(float seconds, std::function<void(float share)> step) {
    const double start = Clock::Now();
    while (!Clock::HasPassed(start + seconds, Clock::Now())) {
        step(static_cast<float>((Clock::Now() - start) / seconds));
        co_await NextFrame {};
    }
    step(1);
}

Array<Handle<Tween>> FiniteTweens(const SceneObject& object) {
    Array<Handle<Tween>> tweens = object.AllBelow<Tween>(true);
    tweens.RemoveIf([](const Handle<Tween>& tween) { return tween->style != TweenStyle::Once && tween->runs == 0; });
    return tweens;
}

Routine WhileTweensRun(Array<Handle<Tween>> tweens) {
    co_await Until {[&] { return std::ranges::none_of(tweens, [](const Handle<Tween>& tween) { return tween && tween->IsActive(); }); }};
}

}  // namespace game
