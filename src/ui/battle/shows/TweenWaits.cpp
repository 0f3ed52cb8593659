#include "ui/battle/shows/TweenWaits.h"

#include "engine/tween/Tween.h"

namespace game {

Array<Handle<Tween>> FiniteTweens(const SceneObject& object) {
    Array<Handle<Tween>> tweens = object.AllBelow<Tween>(true);
    tweens.RemoveIf([](const Handle<Tween>& tween) { return tween->style != TweenStyle::Once && tween->runs == 0; });
    return tweens;
}

Routine WhileTweensRun(Array<Handle<Tween>> tweens) {
    co_await Until {[&] { return std::ranges::none_of(tweens, [](const Handle<Tween>& tween) { return tween && tween->IsActive(); }); }};
}

}  // namespace game
