#pragma once

#include "engine/assets/ReadValue.h"

namespace engine {

struct ClipAsset;
struct TimelineTrack;

/// What one clip does while a `SequencePlayer` plays it. Made anew for each play.
class ClipBehaviour : public Owner {
public:
    virtual ~ClipBehaviour() = default;

    /// Before any clip starts.
    virtual void OnGraphStart() {}
    /// Also when a paused player goes on.
    virtual void OnClipStart() {}
    /// Runs each frame while the clip runs, for all clips before the first `OnProcess`.
    virtual void OnPrepare(double time, double duration) {}
    virtual void OnProcess(double time, double duration) {}
    /// Also when the player is paused or stopped. To tell these apart, set a flag before you do so.
    virtual void OnClipEnd() {}
};

/// The base of all clip kinds. A kind is a described record, named in timeline files by the last part of its full name:
///
///     struct ObjectScale final : ClipAsset {
///         Text ObjectId;
///         Vector3 Scale = Vector3::One;
///         RECORD(ObjectScale, ClipAsset)
///         std::unique_ptr<ClipBehaviour> Make(const Ref<ClipAsset>& self, SceneObject& player) const override;
///     };
struct ClipAsset {
    RECORD(ClipAsset)
    virtual ~ClipAsset() = default;
    /// `self` is this record.
    virtual std::unique_ptr<ClipBehaviour> Make(const Ref<ClipAsset>& self, SceneObject& player) const = 0;
};

/// The base of track kinds, which are described like clip kinds.
struct TrackAsset {
    RECORD(TrackAsset)
    virtual ~TrackAsset() = default;
    /// Runs before the clips' behaviours are made, and may change the clips.
    virtual void Prepare(TimelineTrack& track) const {}
};

struct TimelineClip {
    double Start = 0, End = 0;
    double ClipIn = 0, Speed = 1;  // where the clip's own time begins, and how fast it runs
    Ref<ClipAsset> Asset;
};

struct TimelineTrack {
    bool Muted = false;
    Ref<TrackAsset> Kind;
    std::vector<TimelineClip> Clips;
};

struct TimelineData {
    std::vector<TimelineTrack> Tracks;
    double Duration = 0;
    double FrameRate = 30;
};

/// Tracks of clips, as a file holds them.
class Timeline final : public AssetObject {
public:
    static const AssetKind Kind;

    /// A copy for one player. The clips name objects below it.
    TimelineData MakeFor(SceneObject& player) const;

private:
    friend class TimelineReader;
    /// A field that refers to an asset or an object, and so cannot be read with the file.
    struct Reference {
        Ref<ClipAsset> Clip;
        const FieldInfo* Field;
        Text Value;
    };
    TimelineData _data;
    std::vector<Reference> _assets, _objects;

    void Read(const Reference& reference, ClipAsset& clip, decltype(ValueContext::Point) point) const;
};

}  // namespace engine
