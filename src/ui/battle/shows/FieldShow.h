#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace engine {
class Controller;
}

namespace game {

class BattleField;
class BattleLoadScreen;
class UnitControl;

/// Moves units and camera when a battle opens, when the wave or team changes, and when a boss comes.
class FieldShow final : public Component {
    COMPONENT(FieldShow)

public:
    void Initialize();
    /// Replaces the load screen by the field, behind a white flash.
    Routine EndLoad(Handle<BattleLoadScreen> loadScreen, Handle<UnitControl> boss);
    /// The heroes run in. Meanwhile the boss plays its debut, if there is one.
    Routine OpenBattleShowBoss(Handle<UnitControl> boss);

    // A change of wave or team: await `OutShow` or `WipeIn`, replace the units, and await `IntoShow`.
    /// The heroes run off, and the wipe covers the field.
    Routine OutShow();
    Routine WipeIn();
    Routine IntoShow();
    /// The camera visits the boss of a new wave.
    Routine BossShow(Handle<UnitControl> boss);

    void PlayCamera(const Text& state);
    void StopCamera();

private:
    Handle<BattleField> _field;
    Asset<Controller> _cameraController;
    Handle<StatePlayer> _cameraAnimator;

    Vector3 _openBattleCameraPosition, _bossStartShowCameraOffset {0, -12, 25}, _bossStartShowPositionOffset;
    float _openBattleWaitTime = 1, _bossShowHeroRunInWaitTime = 0.5f;
    float _heroShowMoveDistance = 10, _heroShowRunTime = 0.5f;

    Handle<SceneObject> _blackMask, _bossShowParticle;
    Handle<PositionTween> _blackMaskTweenP;
    Handle<AlphaTween> _blackMaskTweenA;
    Vector3 _blackMaskRightPosition {1600, 0, 0}, _blackMaskLeftPosition {-1600, 0, 0};
    Vector3 _bossShowCameraOffset {0, -4, 10};
    float _bossShowCameraTime = 0.5f;

    Routine WhiteMask(bool covers);
    Routine OpenBattleNormalCameraAnimation();
    Routine OpenBattleShowBossWaitHeroRun();
    void OpenBattleShowHeroRun();
    void PlaceHeroesOutside();
    Routine WaitForHeroesAndCamera();
    Routine MoveCamera(Vector3 from, Vector3 to);
};

}  // namespace game
