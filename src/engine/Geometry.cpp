#include "engine/Geometry.h"

namespace engine {
namespace {

// Converts radians to degrees from 0 to 360. What is 0 but for rounding errors becomes 0.
float Degrees(float angle) {
    float degrees = angle / kDegree;
    if (std::abs(degrees) < 1e-4f) return 0;
    return degrees < 0 ? degrees + 360 : degrees;
}

constexpr Vector3 Cross(Vector3 a, Vector3 b) {
    return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
}

constexpr float Dot(Vector3 a, Vector3 b) {
    return a.X * b.X + a.Y * b.Y + a.Z * b.Z;
}

}  // namespace

bool Color::TryParse(std::string_view text, Color& color) {
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    float parts[4] {0, 0, 0, 1};
    for (size_t i = 1; i < text.size(); i += 2) {
        int value = 0;
        for (char c : text.substr(i, 2)) {
            int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
            if (digit < 0) return false;
            value = value * 16 + digit;
        }
        parts[i / 2] = static_cast<float>(value) / 255;
    }
    color = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

Quaternion Quaternion::operator*(const Quaternion& b) const {
    return {W * b.X + X * b.W + Y * b.Z - Z * b.Y, W * b.Y - X * b.Z + Y * b.W + Z * b.X, W * b.Z + X * b.Y - Y * b.X + Z * b.W,
            W * b.W - X * b.X - Y * b.Y - Z * b.Z};
}

Vector3 Quaternion::operator*(Vector3 v) const {
    Vector3 axis {X, Y, Z};
    Vector3 t = Cross(axis, v) * 2;
    return v + t * W + Cross(axis, t);
}

Quaternion Quaternion::FromAngles(Vector3 degrees) {
    Vector3 half = degrees * (kDegree / 2);
    Quaternion x {std::sin(half.X), 0, 0, std::cos(half.X)};
    Quaternion y {0, std::sin(half.Y), 0, std::cos(half.Y)};
    Quaternion z {0, 0, std::sin(half.Z), std::cos(half.Z)};
    return y * x * z;
}

Vector3 Quaternion::Angles() const {
    Vector3 x = *this * Vector3(1, 0, 0), y = *this * Vector3(0, 1, 0), z = *this * Vector3(0, 0, 1);
    float tilt = std::asin(std::clamp(-z.Y, -1.0f, 1.0f));
    // Looking straight up or down, turns about y and z are the same; all of it counts as y.
    if (std::abs(z.Y) > 0.99999f) return {Degrees(tilt), Degrees(std::atan2(-x.Z, x.X)), 0};
    return {Degrees(tilt), Degrees(std::atan2(z.X, z.Z)), Degrees(std::atan2(x.Y, y.Y))};
}

Matrix Matrix::Inverse() const {
    Vector3 z = Cross(AxisX, AxisY);
    Vector3 depth = AxisZ == Vector3::Zero ? z : AxisZ;
    Vector3 x = Cross(AxisY, depth), y = Cross(depth, AxisX);
    float volume = Dot(AxisX, x);
    float f = volume != 0 ? 1 / volume : 0;
    Matrix inverse {Vector3(x.X, y.X, z.X) * f, Vector3(x.Y, y.Y, z.Y) * f, Vector3(x.Z, y.Z, z.Z) * f, {}};
    inverse.Origin = -inverse.Turn(Origin);
    return inverse;
}

Matrix Matrix::Of(Vector3 position, const Quaternion& rotation, Vector3 scale) {
    if (rotation == Quaternion()) return {{scale.X, 0, 0}, {0, scale.Y, 0}, {0, 0, scale.Z}, position};
    return {rotation * Vector3(scale.X, 0, 0), rotation * Vector3(0, scale.Y, 0), rotation * Vector3(0, 0, scale.Z), position};
}

}  // namespace engine
