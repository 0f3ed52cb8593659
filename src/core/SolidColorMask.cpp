#include "core/SolidColorMask.h"

#include "core/EscapeManager.h"
#include "engine/assets/Archive.h"
#include "engine/template/Template.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"

namespace game {

COMPONENT_FIELDS(SolidColorMask, _mask, _tweenA)

Handle<SolidColorMask> SolidColorMask::Create(const Handle<SceneObject>& parent) {
    auto mask = Duplicate<SolidColorMask>(BuiltIn::Load<Template>("GUI/Common/SolidColorMask"), parent);
    if (!mask) return {};
    mask->Object().SetLayerBelow(parent->Layer());
    mask->Show();
    return mask;
}

void SolidColorMask::Out(Action<> callBack) {
    if (std::exchange(_waitStarted, true)) return;
    _outCallBackAction = std::move(callBack);
}

Routine SolidColorMask::OnStart() {
    _mask->color = MaskColor;
    if (!IsAtOnce) {
        const EscapeManager::Entry inertBackKey {Action<>()};  // or it could still lead home from a report while the next battle begins
        co_await Fade(true);
    }
    Guard("SolidColorMask", "into", std::exchange(IntoCallBackAciton, {}));
    co_await Until {[this] { return _waitStarted; }};
    co_await Fade(false);
    Guard("SolidColorMask", "out", _outCallBackAction);
    Object().Destroy();
}

Routine SolidColorMask::Fade(bool into) {
    _tweenA->Restart(into);
    co_await Until {[tween = _tweenA] { return !tween->IsRunning(); }};
}

}  // namespace game
