#pragma once

#include "engine/Geometry.h"
#include "engine/animation/KeyLine.h"
#include "engine/render/Sprite.h"

namespace engine {

/// A model of bones, the plates that hang on them, and its animations. `RigView` shows it.
class Rig final : public AssetObject {
public:
    static const AssetKind Kind;

    struct Bone {
        Text Name;
        int Parent = -1;  // an earlier bone; -1 for none
        Vector2 At;       // from the parent
        float Turn = 0, Scale = 1;
        bool IsHidden = false;  // until an animation shows it
    };
    struct Plate {
        size_t Bone = 0;
        Vector2 At;  // its middle, from the bone
        Vector2 Size;
        Color Tint;
        Text SpritePath;
        Asset<Sprite> Picture;
    };
    /// What an animation does to one bone: turn in degrees, move, size, and whether it is there at all.
    struct Key {
        size_t Bone = 0;
        KeyLine Turn, Move, Size, Shown;
    };
    struct Animation {
        Text Name;
        float Seconds = 0;
        bool IsSmooth = false;
        std::vector<Key> Keys;
    };

    std::vector<Bone> Bones;
    std::vector<Plate> Plates;
    std::vector<Animation> Animations;
    float Height = 0;  // in the setup pose

    /// Ignores case; -1 when there is none.
    int FindBone(std::string_view name) const;
    const Animation* Find(std::string_view name) const;

    struct Pose {
        std::vector<float> Turn;
        std::vector<Vector2> Move, Size;
    };
    Pose SetupPose() const;
    /// Moves the bones for which the animation has keys.
    static void Bend(Pose& pose, const Animation& animation, float time);
    /// Where each bone lies, given the space of the model.
    std::vector<Matrix> Place(const Pose& pose, const Matrix& space) const;
    /// Around all plates.
    Rect BoundsOf(std::span<const Matrix> places) const;
};

}  // namespace engine
