#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Shows the pictures of the first scene, one after the other, and then loads the next scene. Any key or press skips them.
class SplashSceneManager final : public Component {
    COMPONENT(SplashSceneManager)

public:
    void Skip() { _index = -1; }

protected:
    Routine OnStart() override;
    void OnFrame() override;

private:
    Array<Handle<SceneObject>> _splashList;
    Array<float> _splashTimeList;        // seconds
    Array<bool> _splashDisabledList;     // true leaves the picture out
    bool _isInactiveLastSplash = false;  // true hides the last picture, too
    Text _nextSceneName;
    int32_t _index = -1;

    /// Sets `_index` to the next picture that is not left out, or to -1 after the last one.
    void Next();
};

}  // namespace game
