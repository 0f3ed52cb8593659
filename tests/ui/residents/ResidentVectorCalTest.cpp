#include "ui/residents/ResidentVectorCal.h"

#include <gtest/gtest.h>

using namespace game;

namespace {

// Each piece is wider in front, so that its corners from left to right follow its outline.
const MoveAreaSet kLeft {{-80, -20}, {0, -20}, {20, -100}, {-100, -100}};
const MoveAreaSet kRight {{-10, -40}, {180, -40}, {200, -90}, {-30, -90}};
const MoveAreaSet kFar {{400, -20}, {480, -20}, {500, -100}, {390, -100}};

/// True also on the edge.
bool IsOnFloor(const Array<MoveAreaSet>& floor, Vector3 point) {
    return std::ranges::any_of(floor, [&](const MoveAreaSet& area) {
        const Array<Vector2> outline {area.Pos_LeftBottom, area.Pos_LeftTop, area.Pos_RightTop, area.Pos_RightBottom};
        const Vector2 middle = (outline[0] + outline[1] + outline[2] + outline[3]) * 0.25f;
        return ResidentVectorCal::ContainsPoint(outline, point.XY() + (middle - point.XY()) * 0.001f);
    });
}

}  // namespace

TEST(RoomFloor, KnowsWhatLiesOnIt) {
    const Array<Vector2> outline {{-100, -100}, {-80, -20}, {0, -20}, {20, -100}};
    EXPECT_TRUE(ResidentVectorCal::ContainsPoint(outline, {-40, -60}));
    EXPECT_FALSE(ResidentVectorCal::ContainsPoint(outline, {-95, -30}));
    EXPECT_FALSE(ResidentVectorCal::ContainsPoint(outline, {-40, -10}));
}

TEST(RoomFloor, BringsHeroesNearerTheLowerTheyStand) {
    EXPECT_FLOAT_EQ(ResidentVectorCal::GetZ(10), -100);
    EXPECT_FLOAT_EQ(ResidentVectorCal::GetZ(-171), -500);
    EXPECT_FLOAT_EQ(ResidentVectorCal::GetZ(-400), -900);
}

TEST(RoomFloor, LeadsFromPieceToPieceWhereTheyMeet) {
    const Array<MoveAreaSet> floor {kLeft, kRight, kFar};
    const ResidentVectorCal walks(floor);
    std::set<int> reached;
    ResidentVectorCal::Way way {{}, 1};
    for (int i = 0; i < 200; ++i) {
        way = walks.RandomVector3s(way.AreaId);
        for (const Vector3& point : way.Points) EXPECT_TRUE(IsOnFloor(floor, point)) << point.X << " " << point.Y;
        reached.insert(way.AreaId);
    }
    EXPECT_EQ(reached, (std::set {1, 2}));  // nothing leads to the third
}
