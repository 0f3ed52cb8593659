#pragma once

#include "engine/Prelude.h"

#include <cmath>
#include <numbers>

namespace engine {

inline constexpr float kDegree = std::numbers::pi_v<float> / 180;  // in radians

struct Vector2 {
    float X = 0, Y = 0;

    friend constexpr bool operator==(const Vector2&, const Vector2&) = default;
    constexpr Vector2 operator+(Vector2 b) const { return {X + b.X, Y + b.Y}; }
    constexpr Vector2 operator-(Vector2 b) const { return {X - b.X, Y - b.Y}; }
    constexpr Vector2 operator-() const { return {-X, -Y}; }
    constexpr Vector2 operator*(Vector2 b) const { return {X * b.X, Y * b.Y}; }
    constexpr Vector2 operator*(float f) const { return {X * f, Y * f}; }
    constexpr Vector2 operator/(float f) const { return {X / f, Y / f}; }
    constexpr Vector2& operator+=(Vector2 b) { return *this = *this + b; }
    constexpr Vector2& operator-=(Vector2 b) { return *this = *this - b; }
    float Length() const { return std::sqrt(X * X + Y * Y); }

    static const Vector2 Zero, One;
};
inline constexpr Vector2 Vector2::Zero {}, Vector2::One {1, 1};

/// x right, y up, z away from the viewer.
struct Vector3 {
    float X = 0, Y = 0, Z = 0;

    constexpr Vector3() = default;
    constexpr Vector3(float x, float y, float z = 0) : X(x), Y(y), Z(z) {}
    constexpr Vector3(Vector2 v, float z = 0) : X(v.X), Y(v.Y), Z(z) {}

    friend constexpr bool operator==(const Vector3&, const Vector3&) = default;
    constexpr Vector3 operator+(Vector3 b) const { return {X + b.X, Y + b.Y, Z + b.Z}; }
    constexpr Vector3 operator-(Vector3 b) const { return {X - b.X, Y - b.Y, Z - b.Z}; }
    constexpr Vector3 operator-() const { return {-X, -Y, -Z}; }
    constexpr Vector3 operator*(Vector3 b) const { return {X * b.X, Y * b.Y, Z * b.Z}; }
    constexpr Vector3 operator*(float f) const { return {X * f, Y * f, Z * f}; }
    constexpr Vector3 operator/(float f) const { return {X / f, Y / f, Z / f}; }
    constexpr Vector3& operator+=(Vector3 b) { return *this = *this + b; }
    constexpr Vector3& operator-=(Vector3 b) { return *this = *this - b; }
    constexpr Vector2 XY() const { return {X, Y}; }
    float Length() const { return std::sqrt(X * X + Y * Y + Z * Z); }

    static const Vector3 Zero, One;
};
inline constexpr Vector3 Vector3::Zero {}, Vector3::One {1, 1, 1};

/// Red, green, blue and alpha from 0 to 1.
struct Color {
    float R = 1, G = 1, B = 1, A = 1;

    friend constexpr bool operator==(const Color&, const Color&) = default;
    constexpr Color operator*(const Color& b) const { return {R * b.R, G * b.G, B * b.B, A * b.A}; }
    constexpr Color WithAlpha(float alpha) const { return {R, G, B, alpha}; }

    /// "#RRGGBB" or "#RRGGBBAA"
    static bool TryParse(std::string_view text, Color& color);

    static const Color White, Black, Clear;
};
inline constexpr Color Color::White {}, Color::Black {0, 0, 0, 1}, Color::Clear {0, 0, 0, 0};

/// The value between `from` (share 0) and `to` (share 1), exact at both ends.
template <class T>
constexpr T Mix(const T& from, const T& to, float share) {
    return from * (1 - share) + to * share;
}
constexpr Color Mix(const Color& from, const Color& to, float share) {
    return {Mix(from.R, to.R, share), Mix(from.G, to.G, share), Mix(from.B, to.B, share), Mix(from.A, to.A, share)};
}

/// `X` and `Y` are its left bottom corner.
struct Rect {
    float X = 0, Y = 0, Width = 0, Height = 0;

    friend constexpr bool operator==(const Rect&, const Rect&) = default;
    constexpr float Right() const { return X + Width; }
    constexpr float Top() const { return Y + Height; }
    constexpr Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
    constexpr Vector2 Size() const { return {Width, Height}; }
    constexpr bool Contains(Vector2 p) const { return p.X >= X && p.X < Right() && p.Y >= Y && p.Y < Top(); }
};

struct Sides {
    float Left = 0, Bottom = 0, Right = 0, Top = 0;

    friend constexpr bool operator==(const Sides&, const Sides&) = default;
    constexpr bool IsEmpty() const { return *this == Sides(); }
};

/// A rotation. `a * b` turns by b first, then by a.
struct Quaternion {
    float X = 0, Y = 0, Z = 0, W = 1;

    friend constexpr bool operator==(const Quaternion&, const Quaternion&) = default;
    Quaternion operator*(const Quaternion& b) const;
    Vector3 operator*(Vector3 v) const;
    constexpr Quaternion Inverse() const { return {-X, -Y, -Z, W}; }

    /// Degrees, turned about z, then x, then y.
    static Quaternion FromAngles(Vector3 degrees);
    /// As `FromAngles` takes them, each from 0 to 360.
    Vector3 Angles() const;
};

/// Converts points from one space to another, in which its columns are the axes and the origin of the first.
struct Matrix {
    Vector3 AxisX {1, 0, 0}, AxisY {0, 1, 0}, AxisZ {0, 0, 1}, Origin;

    /// For directions: turns and scales, but does not move.
    constexpr Vector3 Turn(Vector3 v) const { return AxisX * v.X + AxisY * v.Y + AxisZ * v.Z; }
    constexpr Vector3 operator*(Vector3 point) const { return Turn(point) + Origin; }
    constexpr Matrix operator*(const Matrix& b) const { return {Turn(b.AxisX), Turn(b.AxisY), Turn(b.AxisZ), *this * b.Origin}; }
    /// Also works for an object without depth. For one without width or height, every point becomes 0.
    Matrix Inverse() const;

    static Matrix Of(Vector3 position, const Quaternion& rotation, Vector3 scale);
};

}  // namespace engine
