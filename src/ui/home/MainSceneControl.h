#pragma once

#include "core/ReturnTarget.h"
#include "engine/scene/Component.h"

namespace game {

/// The controller of the home scene, where the player is whenever there is no battle. `PermanentControl::OpenMainScene` leads here.
class MainSceneControl final : public Component {
    COMPONENT(MainSceneControl)

public:
    static constexpr Text MainScenePath = "Assets/Bundles/Scene/MainScene";

    /// Loads the scene, builds the main screen in it and runs `end`. Without `formWndData` the home window opens.
    static void Create(Ref<ReturnTarget> formWndData, Action<> end);

protected:
    void OnCreated() override;

private:
    static inline Handle<MainSceneControl> _ins;
    Handle<SceneObject> MainCanvas;

    static Routine Enter(Ref<ReturnTarget> formWndData, Action<> end);
};

}  // namespace game
