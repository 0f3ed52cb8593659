#pragma once

#include "engine/Geometry.h"
#include "engine/render/Picture.h"

namespace engine {

/// Where the points of a flat space lie on the screen, in pixels from the top left.
struct PixelMap {
    Vector2 AxisX {1, 0}, AxisY {0, 1}, Origin;

    constexpr Vector2 Turn(Vector2 v) const { return AxisX * v.X + AxisY * v.Y; }
    constexpr Vector2 operator*(Vector2 point) const { return Turn(point) + Origin; }
    constexpr PixelMap operator*(const PixelMap& b) const { return {Turn(b.AxisX), Turn(b.AxisY), *this * b.Origin}; }
    /// Counter-clockwise in a space whose y grows upwards.
    static PixelMap Turned(float degrees, Vector2 origin);
    /// The pixels around a rectangle of the space.
    PixelRect Around(const Rect& area) const;
    /// Finds the point of the space at a pixel. False when the space is seen from its edge.
    bool ToPoint(Vector2 pixel, Vector2& point) const;
};

/// The first pixel whose centre lies at or after an edge.
int PixelAt(float edge);

/// Lets a picture fade out towards two vertical lines of the screen, in pixels.
struct SideFade {
    float Left = 0, Right = 0;
    float Width = 0;  // of the band at each line; 0: no fade
};

/// What happens to the colours of a picture on the way to the screen.
struct Ink {
    Color Tint;
    Color Flash = Color::Clear;  // its alpha says how much of it takes the place of the picture's own colours
    bool Glow = false;           // adds light in place of covering what lies below
    float Grey = 0;              // how much of the colour is taken out, 0 to 1
    float Cutoff = 0;            // pixels of the picture with less alpha are left out; at 1 all are
    SideFade Fade;
};

/// One piece of a picture, or of a plain colour when there is none, laid on a parallelogram of the screen.
struct Patch {
    Picture From;
    float Left = 0, Top = 0, Right = 0, Bottom = 0;  // the piece, in the picture's pixels
    Vector2 Corner, Across, Down;                    // its left top corner, and the ways from there along its upper and left side

    /// Sides that touch another patch and must not fade into what lies below.
    enum Side : uint8_t { kLeft = 1, kTop = 2, kRight = 4, kBottom = 8 };
    uint8_t Joined = 0;
};

/// Keeps the side of a straight line, in pixels, where `X * x + Y * y + Offset` is not negative.
struct Cut {
    float X = 0, Y = 0, Offset = 0;
    bool Joined = false;  // as in `Patch`

    /// Keeps what lies on the right of the way from one point to another, as seen on the screen.
    static Cut RightOf(Vector2 from, Vector2 to, bool joined = false);
    Cut Flipped() const { return {-X, -Y, -Offset, Joined}; }
};

/// Everything that one frame shows, in pixels, later patches on top. Recording it is cheap; a surface then paints only the parts that
/// differ from the frame before.
class Drawing {
public:
    Drawing() = default;
    Drawing(int width, int height) { Begin(width, height); }

    /// Forgets everything.
    void Begin(int width, int height);
    PixelRect Area() const { return {0, 0, _width, _height}; }

    void Add(const Patch& patch, const Ink& ink, const PixelRect& clip, std::span<const Cut> cuts = {});

    /// Paints a part of the frame, on black. Several threads may paint different parts.
    void Paint(const Picture& target, const PixelRect& part) const;

    static constexpr int kTile = 64;
    /// A number for each square of `kTile` pixels, row by row. It changes when the square looks different.
    std::vector<uint64_t> TileMarks() const;

private:
    // All that decides how a patch looks, in fields of 4 bytes without gaps, since `TileMarks` reads the bytes.
    struct Entry {
        uint32_t Content[2];  // `Picture::Content`; 0 for a plain colour
        float Left, Top, Right, Bottom;
        Vector2 Corner, Across, Down;
        uint32_t Times, Plus;  // the picture's colours are multiplied by `Times`; `Plus` is added where the picture covers
        uint32_t Grey, LeastAlpha;
        SideFade Fade;
        uint32_t FirstCut, CutCount;
        PixelRect Bounds;
        uint32_t IsBox, IsSolid;  // box: upright and uncut; solid: hides everything behind it

        /// Takes over the ink. False when nothing is left to see.
        bool Dye(const Ink& ink);
    };
    class Painter;

    int _width = 0, _height = 0;
    std::vector<Entry> _entries;
    std::vector<Picture> _pictures;  // one for each entry
    std::vector<Cut> _cuts;
};

}  // namespace engine
