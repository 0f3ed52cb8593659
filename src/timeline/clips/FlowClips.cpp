#include "engine/scene/Duplicate.h"
#include "timeline/clips/Bodies.h"
#include "timeline/clips/OtherTimelineEnd.h"

namespace game::clips {
namespace {

class OtherTimelineEndBehaviour final : public SwitchClip<OtherTimelineEnd> {
    void Act() override { Editor().ClipTimelineEnd(); }
};

/// Plays another timeline with the same units, for no longer than the clip lasts.
struct OtherInsertTimeline final : NXPlayableAsset {
    /// An object of the timeline's template.
    Handle<SceneObject> InserTimeline;
    bool StartReset = true;
    CLIP(OtherInsertTimeline, NXPlayableAsset)
};
class OtherInsertTimelineBehaviour final : public NXPlayableBehaviour<OtherInsertTimeline> {
    Handle<TimelineEditor> _insertedTimeline;

    bool Begin() override {
        if (Clip().StartReset) Editor().InserTimelineStartReset();
        Handle<SceneObject> parent = Editor().Object().Parent();
        Handle<SceneObject> instance = Duplicate(Clip().InserTimeline, parent, Vector3::Zero);
        if (!instance) {
            Log::Warning("Insert timeline fail, the instance is missing.");
            return false;
        }
        instance->SetLayerBelow(parent ? parent->Layer() : Editor().Object().Layer());
        instance->Show();
        _insertedTimeline = instance->Get<TimelineEditor>();
        if (!_insertedTimeline) Log::Warning("Insert timeline fail, Inser TimelineEditor is null.");
        if (!_insertedTimeline || !_insertedTimeline->SetData(Editor().Parameter())) {
            instance->Destroy();
            return false;
        }
        Editor().RecordInsertTimeline(_insertedTimeline);
        _insertedTimeline->Play();
        return true;
    }
    void End() override {
        Editor().RemoveInsertTimeline(_insertedTimeline);
        if (_insertedTimeline) _insertedTimeline->Stop();
    }
    bool EndsWhenHalted() const override { return true; }
};
CLIP_FIELDS(OtherInsertTimeline, InserTimeline, StartReset)

/// Slows down or speeds up the whole game, and puts back the speed that it found.
struct OtherTimeScale final : NXPlayableAsset {
    float Scale = 1;
    /// 0 is the speed that it found, 1 that speed times `Scale`.
    engine::Curve Curve = engine::Curve::Linear();
    CLIP(OtherTimeScale, NXPlayableAsset)
};
class OtherTimeScaleBehaviour final : public NXPlayableBehaviour<OtherTimeScale> {
    /// The clock that is to end the clip must not stop.
    static constexpr double kSlowest = 0.05;
    /// 0 when the game stood still, behind its menu: then the clip leaves the clock alone.
    double _oldTimeScale = 0;

    bool Begin() override {
        _oldTimeScale = Clock::Scale();
        Advance(0);
        return true;
    }
    void Advance(float progress) override {
        // The frame in which the menu opens still has its time.
        if (!OwnsClock() || Clock::Scale() == 0) return;
        const double target = _oldTimeScale * Clip().Scale;
        Clock::SetScale(std::max(kSlowest, std::lerp(_oldTimeScale, target, double {ShareAt(Clip().Curve, progress)})));
    }
    // Not `End`, since the speed must come back also when the editor is gone.
    void OnClipEnd() override {
        if (OwnsClock()) Clock::SetScale(_oldTimeScale);
    }
    bool OwnsClock() const { return _oldTimeScale != 0; }
};
CLIP_FIELDS(OtherTimeScale, Scale, Curve)

}  // namespace

CLIP_FIELDS(OtherTimelineEnd)

}  // namespace game::clips
