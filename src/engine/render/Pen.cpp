#include "engine/render/Pen.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

float Share(float value) {
    return value > 0 ? std::min(value, 1.0f) : 0;
}

/// Cuts a length in three: two borders that keep their size if there is room, and the rest.
struct Thirds {
    float At[4];

    Thirds(float from, float size, float first, float last) {
        float fit = first + last > size ? size / (first + last) : 1;
        At[0] = from;
        At[1] = from + first * fit;
        At[2] = from + size - last * fit;
        At[3] = from + size;
    }
};

/// Leaves out what lies beyond the picture, which counts as clear. False when nothing is left.
bool KeepWithinPicture(Patch& patch) {
    if (!patch.From) return true;
    auto keep = [&](float& from, float& to, Vector2& side, int size) {
        const float first = std::max(from, 0.0f), last = std::min(to, float(size));
        if (first == from && last == to) return true;
        if (!(first < last)) return false;
        patch.Corner = patch.Corner + side * ((first - from) / (to - from));
        side = side * ((last - first) / (to - from));
        from = first;
        to = last;
        return true;
    };
    return keep(patch.Left, patch.Right, patch.Across, patch.From.Width()) &&
           keep(patch.Top, patch.Bottom, patch.Down, patch.From.Height());
}

}  // namespace

ENUM_NAMES("FillKind", FillKind, As("none", None), As("left", Left), As("bottom", Bottom), As("radial", Radial))

bool Pen::Reaches(const Rect& area) const {
    return !_clip.Within(_map.Around(area)).IsEmpty();
}

Ink Pen::Dyed(const Color& tint) const {
    Ink ink = _ink;
    ink.Tint = ink.Tint * tint;
    return ink;
}

/// `piece` is in the picture's pixels and belongs to all of `area`, of which only `shown` is drawn.
void Pen::PutPiece(const Picture& picture, const Piece& piece, const Rect& area, const Rect& shown, const Ink& ink, uint8_t joined,
                   std::span<const Cut> cuts) {
    float left = std::max(area.X, shown.X), right = std::min(area.Right(), shown.Right());
    float bottom = std::max(area.Y, shown.Y), top = std::min(area.Top(), shown.Top());
    if (!(left < right && bottom < top)) return;
    auto across = [&](float x) { return piece.Left + (x - area.X) / area.Width * (piece.Right - piece.Left); };
    auto down = [&](float y) { return piece.Top + (area.Top() - y) / area.Height * (piece.Bottom - piece.Top); };
    Vector2 corner = _map * Vector2 {left, top};
    Patch patch {.From = picture,
                 .Left = across(left),
                 .Top = down(top),
                 .Right = across(right),
                 .Bottom = down(bottom),
                 .Corner = corner,
                 .Across = _map * Vector2 {right, top} - corner,
                 .Down = _map * Vector2 {left, bottom} - corner,
                 .Joined = joined};
    if (KeepWithinPicture(patch)) _drawing.Add(patch, ink, _clip, cuts);
}

/// Calls `draw` with the part of the area that is filled, and with the cuts that shape it further. May call it twice.
template <class F>
void Pen::EachFilledPart(const Rect& area, const Fill& fill, F&& draw) {
    float amount = Share(fill.Amount);
    if (fill.Kind == FillKind::None || amount == 1) return draw(area, {});
    if (amount == 0) return;
    if (fill.Kind == FillKind::Left) return draw(Rect {area.X, area.Y, area.Width * amount, area.Height}, {});
    if (fill.Kind == FillKind::Bottom) return draw(Rect {area.X, area.Y, area.Width, area.Height * amount}, {});

    // More than half a turn is drawn in two parts, since several cuts keep only what all of them keep.
    Vector2 center = area.Center();
    float way = fill.Clockwise ? 1 : -1, reach = area.Width + area.Height;
    bool isMirrored = _map.AxisX.X * _map.AxisY.Y - _map.AxisX.Y * _map.AxisY.X > 0;
    auto behind = [&](float turn, bool joined) {  // keeps what a clock's hand has passed after this share of a turn
        float angle = turn * way * 2 * std::numbers::pi_v<float>;
        Vector2 end = center + Vector2 {std::sin(angle), std::cos(angle)} * reach;
        Cut cut = Cut::RightOf(_map * center, _map * end, joined);
        return fill.Clockwise != isMirrored ? cut.Flipped() : cut;
    };
    bool isWhole = amount > 0.5f;
    Cut first[] {behind(0, isWhole).Flipped(), behind(std::min(amount, 0.5f), isWhole)};
    draw(area, first);
    if (amount > 0.5f) {
        Cut second[] {behind(0.5f, true).Flipped(), behind(amount, false)};
        draw(area, second);
    }
}

void Pen::Plain(const Rect& area, const Color& color, const Fill& fill) {
    EachFilledPart(area, fill,
                   [&](const Rect& shown, std::span<const Cut> cuts) { PutPiece({}, {0, 0, 1, 1}, area, shown, Dyed(color), 0, cuts); });
}

void Pen::Put(const Picture& picture, const Rect& area, const Color& tint) {
    if (!picture) return;
    PutPiece(picture, {0, 0, float(picture.Width()), float(picture.Height())}, area, area, Dyed(tint), 0, {});
}

void Pen::Put(const Sprite& sprite, const Rect& area, const Color& tint, const Fill& fill) {
    if (!sprite.Page) return;
    Ink ink = Dyed(tint);
    Piece piece {float(sprite.Piece.Left), float(sprite.Piece.Top), float(sprite.Piece.Right), float(sprite.Piece.Bottom)};
    EachFilledPart(area, fill, [&](const Rect& shown, std::span<const Cut> cuts) {
        const Sides& border = sprite.Border;
        if (border.IsEmpty()) return PutPiece(sprite.Page, piece, area, shown, ink, 0, cuts);
        Thirds fromX(piece.Left, piece.Right - piece.Left, border.Left, border.Right), toX(area.X, area.Width, border.Left, border.Right);
        Thirds fromY(piece.Top, piece.Bottom - piece.Top, border.Top, border.Bottom), toY(area.Y, area.Height, border.Bottom, border.Top);
        for (int y = 0; y < 3; ++y) {  // from the top
            for (int x = 0; x < 3; ++x) {
                auto joined = static_cast<uint8_t>((x > 0 ? Patch::kLeft : 0) | (x < 2 ? Patch::kRight : 0) | (y > 0 ? Patch::kTop : 0) |
                                                   (y < 2 ? Patch::kBottom : 0));
                Rect place {toX.At[x], toY.At[2 - y], toX.At[x + 1] - toX.At[x], toY.At[3 - y] - toY.At[2 - y]};
                PutPiece(sprite.Page, {fromX.At[x], fromY.At[y], fromX.At[x + 1], fromY.At[y + 1]}, place, shown, ink, joined, cuts);
            }
        }
    });
}

void Pen::Stretch(const Sprite* sprite, const Vector2 (&corners)[4], const Color& tint, Diagonal fold) {
    Vector2 leftBottom = _map * corners[0], leftTop = _map * corners[1], rightTop = _map * corners[2], rightBottom = _map * corners[3];
    Patch patch {.Right = 1, .Bottom = 1};
    if (sprite) {
        const PixelRect& piece = sprite->Piece;
        patch = {sprite->Page, float(piece.Left), float(piece.Top), float(piece.Right), float(piece.Bottom)};
    }
    // Two triangles, each of them half of a parallelogram.
    Cut diagonal = fold == Diagonal::Rising ? Cut::RightOf(leftBottom, rightTop, true) : Cut::RightOf(leftTop, rightBottom, true);
    auto put = [&](Vector2 inside, Vector2 corner, Vector2 across, Vector2 down) {
        Patch half = patch;
        half.Corner = corner;
        half.Across = across;
        half.Down = down;
        bool isRight = diagonal.X * inside.X + diagonal.Y * inside.Y + diagonal.Offset >= 0;
        Cut cut = isRight ? diagonal : diagonal.Flipped();
        if (KeepWithinPicture(half)) _drawing.Add(half, Dyed(tint), _clip, {&cut, 1});
    };
    if (fold == Diagonal::Rising) {
        put(leftTop, leftTop, rightTop - leftTop, leftBottom - leftTop);
        put(rightBottom, leftBottom + rightTop - rightBottom, rightBottom - leftBottom, rightBottom - rightTop);
    } else {
        put(rightTop, leftTop, rightTop - leftTop, rightBottom - rightTop);
        put(leftBottom, leftTop, rightBottom - leftBottom, leftBottom - leftTop);
    }
}

void Pen::Line(Vector2 from, Vector2 to, float width, const Color& color) {
    Vector2 way = to - from;
    float length = way.Length();
    if (!(length > 0)) return;
    Vector2 side = Vector2 {-way.Y, way.X} * (width / 2 / length);
    Vector2 corner = _map * (from + side);
    _drawing.Add({.Right = 1, .Bottom = 1, .Corner = corner, .Across = _map * (to + side) - corner, .Down = _map * (from - side) - corner},
                 Dyed(color), _clip);
}

}  // namespace engine
