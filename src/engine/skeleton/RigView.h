#pragma once

#include "engine/render/Drawable.h"
#include "engine/skeleton/Rig.h"

namespace engine {

class RigView;

/// An animation on one track of a `RigView`.
struct RigEntry {
    Text Animation;
    bool Loop = false;
    /// The part that is played, in seconds; equal ends freeze the pose.
    float From = 0, To = 0;
    double Elapsed = 0;  // of this pass

    /// The moment of the animation that is shown.
    float At() const;
};

/// Shows a model of bones. Several tracks play at once, the later ones over the earlier. An animation that has ended holds its last pose.
class RigView final : public Drawable {
    COMPONENT(RigView)
public:
    Asset<Rig> file;
    bool loop = false;  // whether the first track repeats
    float speed = 1;    // of all tracks
    float Alpha = 1;
    float ScaleX = 1, ScaleY = 1;  // a negative one flips
    Array<Asset<engine::Material>> Materials;

    bool HasRig() const { return static_cast<bool>(file); }
    /// Names in stored order.
    Array<Text> Animations() const;
    /// In seconds; 0 for an animation that is missing.
    float Length(std::string_view name) const;
    Text Current() const { return _tracks.empty() ? Text() : _tracks[0].Animation; }
    /// Plays an animation on the first track from its start. Changes nothing if the model lacks it.
    void Play(std::string_view name, bool loop) { Track(0).Play(name, loop); }

    struct TrackPlace {
        RigView& View;
        size_t Number;
        /// Use the entry only until the next call to the view.
        RigEntry& Play(std::string_view name, bool loop) const;
    };
    TrackPlace Track(int number);
    void ClearTracks() { _tracks.clear(); }

    float SetupHeight() const { return file ? file->Height : 0; }
    /// Around the model in its present pose, in the object's space.
    Rect Bounds() const;
    /// An object that follows the bone in each motion step; empty for an unknown bone. Ignores case.
    Handle<SceneObject> Bone(std::string_view name);

    void Draw(Pen& pen) override;
    /// Draws the model in its present pose, in another colour.
    void DrawTinted(Pen& pen, const Color& tint) const { Draw(pen, Places(), tint); }
    /// Whether the model shows something there in its present pose.
    bool Covers(Vector2 point) const override;

    static constexpr Motion MotionStep = Motion::Rig;

protected:
    void OnMotion() override;

private:
    friend class GhostTrail;
    struct Follower {
        size_t Bone;
        Handle<SceneObject> Object;
    };
    std::vector<RigEntry> _tracks;
    std::vector<Follower> _followers;

    std::vector<Matrix> Places() const;
    void Follow();
    void Draw(Pen& pen, std::span<const Matrix> places, const Color& tint) const;
};

/// Leaves fading after-images of the `RigView` on the same object.
class GhostTrail final : public Drawable {
    COMPONENT(GhostTrail)
public:
    float interval = 0.1f;
    int32_t number = 3;
    float fade = 0.3f;  // seconds until an image is gone

    void Draw(Pen& pen) override;

    static constexpr Motion MotionStep = Motion::Rig;

protected:
    void OnMotion() override;
    void OnHidden() override { _images.clear(); }

private:
    struct Image {
        std::vector<Matrix> Places;  // in the world, so that it stays where the model was
        double Since;
    };
    std::vector<Image> _images;
};

}  // namespace engine
