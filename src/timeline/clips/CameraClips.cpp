/*
 * Holds the clips that act on the camera of the editor's map: moving, turning and shaking it, and
 * lighting from it. Each clip pairs an asset, which holds the settings, with a behaviour that
 * applies them. Move and rotation only say how the map is read and written and where the change
 * ends, and leave the timing to `PathClip` and `VectorClip`. Shake and light handle their own
 * start and end, because they must take back what they did.
 */
#include "engine/animation/StatePlayer.h"
#include "timeline/clips/Bodies.h"

namespace game::clips {
namespace {

/// Moves the camera rig. World positions of units and effects are used as local positions of the rig.
struct CameraMove final : NXPlayableAsset, PathChange {
    TimelineEnum::CameraMoveType MoveType = TimelineEnum::CameraMoveType::OffsetFromCurrent;
    Text ObjectId;
    // The flag is inherited, so its default for this clip can only be changed in the constructor.
    CameraMove() { ReferTargetBaseScaleY = false; }
    CLIP(CameraMove, NXPlayableAsset)
};
class CameraMoveBehaviour final : public PathClip<CameraMove, Handle<MapInfo>> {
    // Without a map the handle is empty, and `VectorClip` then makes no leg for it, so nothing is
    // moved.
    Array<Handle<MapInfo>> Subjects() const override { return {Editor().Map()}; }
    Vector3 Read(MapInfo& map) const override { return map.CameraControlLocalPosition(); }
    void Write(MapInfo& map, Vector3 position) const override { map.SetCameraContorlLocalPosition(position); }

    Vector3 GetStartOffset(const Handle<MapInfo>&) const override {
        // A clip that jumps must skip the start offset, because `OffsetFromCurrent` counts from
        // the shifted start. From x = 10 with a start offset of 2 and an offset of 5, a timed move
        // runs from 12 to 17, while a jump lands on 15.
        return Clip().FollowTime ? Clip().OnUsedAxes(Clip().StartOffset, Vector3::Zero) : Vector3::Zero;
    }
    Destination DestinationOf(const Handle<MapInfo>&, uint32_t, Vector3 start) const override {
        using enum TimelineEnum::CameraMoveType;
        switch (Clip().MoveType) {
            // A destination without a point stays fixed, even with `DynamicFollow`.
            case OffsetFromCurrent: return {start + AttackersOffset()};
            case FollowCaster: return ToUnitWhileThere(Editor().Attacker());
            case FollowMainTarget: return ToUnitWhileThere(Editor().UnitOf(TimelineEnum::HeroType::MainTarget));
            case FollowTargetsCenter: return ToTargetsCenter();
            case FollowCasterAndMainTargetCenter: return ToCasterAndMainTargetCenter();
            case FollowObject: return ToObject();
            case ToWorldPosition: return {AttackersOffset()};
            case BackToOrigin: break;
        }
        // An empty destination is the zero offset, so the rig returns to local position zero on
        // the axes in use.
        return {};
    }
    Destination ToUnitWhileThere(const Handle<SkillHero>& unit) const {
        // Unlike `ToUnit`, this tests the unit at each lookup. When the unit goes away during the
        // clip, the camera keeps heading for the last point found.
        return {Clip().GetOffset(unit, IsFlipShow()),
                [this, unit] { return unit ? std::optional(Clip().GetReferPoint(unit)) : std::nullopt; }};
    }
};
CLIP_FIELDS(CameraMove, MoveType, ObjectId, UseX, UseY, UseZ, Named("MirrorX", Mirror), PATH_FIELDS)

struct CameraRotation final : NXPlayableAsset, RotationChange {
    CameraRotation() {
        MirrorY = MirrorZ = true;
        UseNearestAngle = false;
    }
    CLIP(CameraRotation, NXPlayableAsset)
};
class CameraRotationBehaviour final : public VectorClip<CameraRotation, Handle<MapInfo>> {
    Array<Handle<MapInfo>> Subjects() const override { return {Editor().Map()}; }
    Vector3 Read(MapInfo& map) const override { return map.CameraControlLocalAngle(); }
    // Goes through the editor and not straight to the map, so that the units are turned to the
    // camera as well.
    void Write(MapInfo&, Vector3 angle) const override { Editor().SetCameraLocalAngle(angle); }
    Span Plan(Vector3 current) const override { return Clip().Plan(current, IsFlipShow()); }
};
CLIP_FIELDS(CameraRotation, ROTATION_FIELDS)

struct CameraShake final : NXPlayableAsset, ShakeChange {
    CLIP(CameraShake, NXPlayableAsset)
};
class CameraShakeBehaviour final : public NXPlayableBehaviour<CameraShake> {
    void Advance(float progress) override {
        Write(Clip().OffsetAt(progress, IsFlipShow(), Clip().AmplitudeCurveX, Clip().AmplitudeCurveY));
    }
    // The shake is a separate offset that each write replaces, so one write of zero removes it.
    void End() override { Write(Vector3::Zero); }
    void Write(Vector3 offset) const {
        if (Editor().Map()) Editor().Map()->SetCameraShake(offset);
    }
};
CLIP_FIELDS(CameraShake, SHAKE_FIELDS)

/// Puts a light on the camera while the clip runs.
struct CameraUnitLight final : NXPlayableAsset {
    engine::Color Color;
    float Intensity = 1.25f, IndirectMultiplier = 1;
    Asset<engine::Controller> Controller;
    CLIP(CameraUnitLight, NXPlayableAsset)
};
class CameraUnitLightBehaviour final : public NXPlayableBehaviour<CameraUnitLight> {
    Handle<Light> _light;

    bool Begin() override {
        _light = Editor().Map() ? Editor().Map()->CreateCameraUnitLight() : nullptr;
        if (!_light) return false;
        _light->color = Clip().Color;
        _light->strength = Clip().Intensity;
        _light->indirect = Clip().IndirectMultiplier;
        // Without a controller in the clip, the light's player keeps the one it has.
        if (auto player = _light->Object().Get<StatePlayer>(); player && Clip().Controller) player->file = Clip().Controller;
        return true;
    }
    // Not `End`, so that the light also goes when the editor is gone. `_light` is empty if `Begin`
    // found no map or got no light.
    void OnClipEnd() override {
        if (_light) _light->Object().Destroy();
    }
};
CLIP_FIELDS(CameraUnitLight, Color, Intensity, IndirectMultiplier, Controller)

}  // namespace
}  // namespace game::clips
