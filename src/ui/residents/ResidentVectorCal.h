#pragma once

#include "core/Prelude.h"

namespace game {

/// A piece of a room's floor on which heroes walk, by its corners. `ResidentVectorCal` sets the rest.
struct MoveAreaSet {
    Vector2 Pos_LeftTop, Pos_RightTop, Pos_RightBottom, Pos_LeftBottom;

    int Id = 0;
    Vector2 Least, Most;
    /// The corners from left to right. That is the outline that counts, so draw areas that are narrower at the back or at the front.
    Array<Vector2> VectSortX;
    RECORD(MoveAreaSet)
};

/// Where heroes go in a room. They cross from one piece of the floor to another at a corner that lies in both.
class ResidentVectorCal {
public:
    struct Way {
        Array<Vector3> Points;
        int AreaId = 0;  // in which it ends
    };

    explicit ResidentVectorCal(Array<MoveAreaSet> areas);

    /// Somewhere on the floor.
    Way GetRandomVector3() const;
    /// To somewhere else. Where the pieces do not touch, it stays in its own.
    Way RandomVector3s(int nowAreaId) const;

    static Vector3 RandomVector3(const MoveAreaSet& area);
    static bool ContainsPoint(const Array<Vector2>& polyPoints, Vector2 p);
    static std::optional<Vector2> CheckAreaLink(const MoveAreaSet& one, const MoveAreaSet& other);
    /// How near the viewer somebody stands at this height of the room: the lower, the nearer.
    static float GetZ(float valueY);

private:
    Array<MoveAreaSet> _moveAreas;

    const MoveAreaSet& AnyArea() const;
};

}  // namespace game
