#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// One colour that fades in over the whole screen and stays until `Out`. `PermanentControl` shows it while scenes change.
class SolidColorMask final : public Component {
    COMPONENT(SolidColorMask)

public:
    /// The caller sets the colour and the action right after. Empty when there is no template.
    static Handle<SolidColorMask> Create(const Handle<SceneObject>& parent);

    Color MaskColor;
    Action<> IntoCallBackAciton;
    bool IsAtOnce = false;  // covers the screen from its first frame on
    /// Fades out as soon as it has faded in, and then calls back. Only the first call counts.
    void Out(Action<> callBack);

protected:
    Routine OnStart() override;

private:
    Handle<Image> _mask;
    Handle<AlphaTween> _tweenA;
    Action<> _outCallBackAction;
    bool _waitStarted = false;  // `Out` was called

    Routine Fade(bool into);
};

}  // namespace game
