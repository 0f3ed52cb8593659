#pragma once

#include "core/Prelude.h"

namespace game {

/// An area on which heroes walk. The layout sets the corners, and `ResidentVectorCal` the rest.
struct MoveAreaSet {
    Vector2 Pos_LeftTop, Pos_RightTop, Pos_RightBottom, Pos_LeftBottom;

    int Id = 0;
    Vector2 Least, Most;
    /// The corners from left to right, taken as the outline. That fails for a plain rectangle: make areas narrower at the back or at the
    /// front.
    Array<Vector2> VectSortX;
    RECORD(MoveAreaSet)
};

/// Chooses where heroes walk in a room. They cross from one area to another at a corner that lies in both.
class ResidentVectorCal {
public:
    struct Way {
        Array<Vector3> Points;
        int AreaId = 0;  // the area in which it ends
    };

    explicit ResidentVectorCal(Array<MoveAreaSet> areas);

    /// A random point on the floor.
    Way GetRandomVector3() const;
    /// A way to a random point, in another area only if that touches this one.
    Way RandomVector3s(int nowAreaId) const;

    static Vector3 RandomVector3(const MoveAreaSet& area);
    static bool ContainsPoint(const Array<Vector2>& polyPoints, Vector2 p);
    /// A corner of one area that lies in the other; none if they do not touch.
    static std::optional<Vector2> CheckAreaLink(const MoveAreaSet& one, const MoveAreaSet& other);
    /// How near the viewer somebody stands at this height of the room: the lower, the nearer.
    static float GetZ(float valueY);

private:
    Array<MoveAreaSet> _moveAreas;

    const MoveAreaSet& AnyArea() const;
};

}  // namespace game
