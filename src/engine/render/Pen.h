#pragma once

#include "engine/render/Drawing.h"
#include "engine/render/Sprite.h"

namespace engine {

enum class FillKind : uint8_t { None, Left, Bottom, Radial };
ENUM(FillKind)

/// How much of a sprite is shown, and from which side it comes. A radial one begins at the top.
struct Fill {
    FillKind Kind = FillKind::None;
    float Amount = 1;
    bool Clockwise = true;
};

/// What a drawable draws with. Its space is that of the object: x right, y up, the origin at the pivot.
class Pen {
public:
    Pen(Drawing& drawing, const PixelMap& map, const PixelRect& clip, const Ink& ink)
        : _drawing(drawing), _map(map), _clip(clip), _ink(ink) {}

    /// From the object's space to the screen.
    const PixelMap& Map() const { return _map; }
    /// False when nothing that is drawn there can be seen.
    bool Reaches(const Rect& area) const;
    /// The same pen in a space that lies in this one.
    Pen Within(const PixelMap& inner) const { return {_drawing, _map * inner, _clip, _ink}; }

    /// The same pen, but what it draws adds light in place of covering.
    Pen Glowing() const {
        Pen pen = *this;
        pen._ink.Glow = true;
        return pen;
    }

    void Plain(const Rect& area, const Color& color, const Fill& fill = {});
    void Put(const Picture& picture, const Rect& area, const Color& tint = Color::White);
    /// The sprite's borders keep their size, the rest is stretched.
    void Put(const Sprite& sprite, const Rect& area, const Color& tint = Color::White, const Fill& fill = {});
    enum class Diagonal : uint8_t { Rising, Falling };
    /// A sprite, or without one a plain colour, on any four corners: left bottom, left top, right top, right bottom. Two triangles are
    /// drawn, which meet at a diagonal.
    void Stretch(const Sprite* sprite, const Vector2 (&corners)[4], const Color& tint = Color::White, Diagonal fold = Diagonal::Rising);
    void Line(Vector2 from, Vector2 to, float width, const Color& color);

private:
    Drawing& _drawing;
    PixelMap _map;
    PixelRect _clip;
    Ink _ink;

    struct Piece {
        float Left, Top, Right, Bottom;
    };

    Ink Dyed(const Color& tint) const;
    void PutPiece(const Picture& picture, const Piece& piece, const Rect& area, const Rect& shown, const Ink& ink, uint8_t joined,
                  std::span<const Cut> cuts);
    template <class F>
    void EachFilledPart(const Rect& area, const Fill& fill, F&& draw);
};

}  // namespace engine
