#include "ui/residents/ResidentVectorCal.h"

#include "libs/utilities/Probability.h"

namespace game {

RECORD_FIELDS("ResidentObj.MoveAreaSet", MoveAreaSet, Pos_LeftTop, Pos_RightTop, Pos_RightBottom, Pos_LeftBottom)

namespace {

Vector3 OnFloor(Vector2 point) {
    return {point.X, point.Y, ResidentVectorCal::GetZ(point.Y)};
}

std::optional<Vector2> CornerWithin(const MoveAreaSet& one, const MoveAreaSet& other) {
    for (const Vector2& corner : one.VectSortX) {
        if (ResidentVectorCal::ContainsPoint(other.VectSortX, corner)) return corner;
    }
    return std::nullopt;
}

}  // namespace

ResidentVectorCal::ResidentVectorCal(Array<MoveAreaSet> areas) : _moveAreas(std::move(areas)) {
    int id = 0;
    for (MoveAreaSet& area : _moveAreas) {
        area.Id = ++id;
        area.VectSortX = {area.Pos_LeftTop, area.Pos_RightTop, area.Pos_RightBottom, area.Pos_LeftBottom};
        std::ranges::sort(area.VectSortX, {}, [](const Vector2& corner) { return std::pair(corner.X, corner.Y); });
        const auto [low, high] = std::ranges::minmax(area.VectSortX | std::views::transform(&Vector2::Y));
        area.Least = {area.VectSortX.First().X, low};
        area.Most = {area.VectSortX.Last().X, high};
    }
}

ResidentVectorCal::Way ResidentVectorCal::GetRandomVector3() const {
    const MoveAreaSet& area = AnyArea();
    return {{RandomVector3(area)}, area.Id};
}

ResidentVectorCal::Way ResidentVectorCal::RandomVector3s(int nowAreaId) const {
    const MoveAreaSet& now = *std::ranges::find(_moveAreas, nowAreaId, &MoveAreaSet::Id);
    const MoveAreaSet& target = AnyArea();
    if (std::optional<Vector2> link = CheckAreaLink(now, target)) return {{OnFloor(*link), RandomVector3(target)}, target.Id};
    return {{RandomVector3(now)}, now.Id};
}

const MoveAreaSet& ResidentVectorCal::AnyArea() const {
    return _moveAreas[static_cast<size_t>(Probability::GetRandomInt(0, static_cast<int>(_moveAreas.Count()) - 1))];
}

Vector3 ResidentVectorCal::RandomVector3(const MoveAreaSet& area) {
    constexpr int kTries = 4;
    for (int i = 0; i < kTries; ++i) {
        const float x = Probability::GetRandomFloat(area.Least.X, area.Most.X), y = Probability::GetRandomFloat(area.Least.Y, area.Most.Y);
        if (ContainsPoint(area.VectSortX, {x, y})) return OnFloor({x, y});
    }
    return OnFloor(area.VectSortX[static_cast<size_t>(Probability::GetRandomInt(0, 3))]);
}

bool ResidentVectorCal::ContainsPoint(const Array<Vector2>& polyPoints, Vector2 p) {
    bool isInside = false;
    Vector2 from = polyPoints.Last();
    for (const Vector2& to : polyPoints) {
        const bool crosses = (p.Y >= to.Y) != (p.Y >= from.Y);
        if (crosses && p.X < to.X + (p.Y - to.Y) * (from.X - to.X) / (from.Y - to.Y)) isInside = !isInside;
        from = to;
    }
    return isInside;
}

std::optional<Vector2> ResidentVectorCal::CheckAreaLink(const MoveAreaSet& one, const MoveAreaSet& other) {
    const std::optional<Vector2> corner = CornerWithin(one, other);
    return corner ? corner : CornerWithin(other, one);
}

float ResidentVectorCal::GetZ(float valueY) {
    constexpr float kBack = 0, kFront = -342, kFar = -100, kNear = -900;
    return std::lerp(kFar, kNear, std::clamp((valueY - kBack) / (kFront - kBack), 0.0f, 1.0f));
}

}  // namespace game
