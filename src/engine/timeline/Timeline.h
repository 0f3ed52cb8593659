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
    /// Each frame while the clip runs: of all clips first this, then `OnProcess`.
    virtual void OnPrepare(double time, double duration) {}
    virtual void OnProcess(double time, double duration) {}
    /// Also when the player is paused or stopped. Whoever must tell these apart sets a flag before the call.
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
    /// May still write to the clips, before their behaviours are made.
    virtual void Prepare(TimelineTrack& track) const {}
};

struct TimelineClip {
    double Start = 0, End = 0;
    double ClipIn = 0, Speed = 1;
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

    /// For one player, whose template holds the objects that the clips name.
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
