#include "engine/render/Drawing.h"

#include <bit>
#include <cmath>

namespace engine {

namespace {

uint32_t ToByte(float share) {
    return share > 0 ? static_cast<uint32_t>(std::min(share, 1.0f) * 255 + 0.5f) : 0;
}

uint32_t ToPixel(float r, float g, float b, float a) {
    return ToByte(a) << 24 | ToByte(r) << 16 | ToByte(g) << 8 | ToByte(b);
}

uint64_t AddMark(uint64_t mark, uint64_t value) {
    mark = (mark ^ value) * 0x9E3779B97F4A7C15u;
    return mark ^ mark >> 32;
}

float Cross(Vector2 a, Vector2 b) {
    return a.X * b.Y - a.Y * b.X;
}

using Corners = std::array<Vector2, 4>;

/// Clockwise from the left top one.
Corners CornersOf(const Patch& patch) {
    return {patch.Corner, patch.Corner + patch.Across, patch.Corner + patch.Across + patch.Down, patch.Corner + patch.Down};
}

/// The pixels that these corners and a border around them reach.
PixelRect PixelsAround(const Corners& corners, float border = 0) {
    auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X, corners[3].X});
    auto [top, bottom] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y, corners[3].Y});
    return {PixelAt(left - border), PixelAt(top - border), PixelAt(right + border), PixelAt(bottom + border)};
}

/// The cuts along the sides of a patch, which keep what lies inside.
std::array<Cut, 4> CutsAlong(const Patch& patch) {
    constexpr uint8_t kSides[] {Patch::kTop, Patch::kRight, Patch::kBottom, Patch::kLeft};
    Corners corners = CornersOf(patch);
    bool isMirrored = Cross(patch.Across, patch.Down) < 0;
    std::array<Cut, 4> cuts;
    for (size_t side = 0; side < 4; ++side) {
        Cut cut = Cut::RightOf(corners[side], corners[(side + 1) % 4], patch.Joined & kSides[side]);
        cuts[side] = isMirrored ? cut.Flipped() : cut;
    }
    return cuts;
}

/// Makes the sides of a mirrored box lead right and down, so that its corner is the left top one, and mirrors the picture instead.
void TurnRound(Patch& box) {
    auto turn = [](float& corner, float& way, float& from, float& to) {
        if (way >= 0) return;
        corner += way;
        way = -way;
        std::swap(from, to);
    };
    turn(box.Corner.X, box.Across.X, box.Left, box.Right);
    turn(box.Corner.Y, box.Down.Y, box.Top, box.Bottom);
}

/// Takes a smaller copy of a picture that is drawn far smaller than it is, so that no line falls between the pixels.
void TakeSmallerCopy(Patch& patch) {
    auto isFar = [&] {
        return patch.Across.Length() * 2 <= std::abs(patch.Right - patch.Left) &&
               patch.Down.Length() * 2 <= std::abs(patch.Bottom - patch.Top) && patch.From.Width() > 1 && patch.From.Height() > 1;
    };
    while (isFar()) {
        patch.From = patch.From.Half();
        for (float* side : {&patch.Left, &patch.Top, &patch.Right, &patch.Bottom}) *side /= 2;
    }
}

/// Moves a picture that is drawn in its own size to whole pixels, which keeps texts and icons sharp.
void Sharpen(Patch& box) {
    auto isWhole = [](float size, float from, float to) { return std::abs(size - (to - from)) < 0.02f && from == std::floor(from); };
    if (!isWhole(box.Across.X, box.Left, box.Right) || !isWhole(box.Down.Y, box.Top, box.Bottom)) return;
    box.Corner = {float(PixelAt(box.Corner.X)), float(PixelAt(box.Corner.Y))};
    box.Across.X = box.Right - box.Left;
    box.Down.Y = box.Bottom - box.Top;
}

}  // namespace

int PixelAt(float edge) {
    // An edge that misses a centre only by rounding counts as lying on it, so that neighbours share their edge.
    constexpr float kFar = 1e6f, kHalf = 0.501f;
    return static_cast<int>(std::ceil(std::clamp(edge, -kFar, kFar) - kHalf));
}

PixelMap PixelMap::Turned(float degrees, Vector2 origin) {
    float angle = degrees * kDegree, x = std::cos(angle), y = std::sin(angle);
    return {{x, y}, {-y, x}, origin};
}

PixelRect PixelMap::Around(const Rect& area) const {
    return PixelsAround({*this * Vector2 {area.X, area.Y}, *this * Vector2 {area.Right(), area.Y}, *this * Vector2 {area.X, area.Top()},
                         *this * Vector2 {area.Right(), area.Top()}});
}

bool PixelMap::ToPoint(Vector2 pixel, Vector2& point) const {
    float area = Cross(AxisX, AxisY);
    if (!(std::abs(area) > 1e-12f)) return false;
    Vector2 way = pixel - Origin;
    point = {Cross(way, AxisY) / area, Cross(AxisX, way) / area};
    return true;
}

Cut Cut::RightOf(Vector2 from, Vector2 to, bool joined) {
    Vector2 way = to - from;
    float length = way.Length();
    if (!(length > 0)) return {0, 0, 1, joined};
    Vector2 side {-way.Y / length, way.X / length};  // y grows downwards
    return {side.X, side.Y, -(side.X * from.X + side.Y * from.Y), joined};
}

void Drawing::Begin(int width, int height) {
    _width = width;
    _height = height;
    _entries.clear();
    _pictures.clear();
    _cuts.clear();
}

void Drawing::Add(const Patch& given, const Ink& ink, const PixelRect& clip, std::span<const Cut> cuts) {
    Patch patch = given;
    bool isBox = cuts.empty() && patch.Across.Y == 0 && patch.Down.X == 0;
    if (isBox) TurnRound(patch);
    float area = Cross(patch.Across, patch.Down);
    if (!(std::abs(area) > 1e-6f) || !std::isfinite(area + patch.Corner.X + patch.Corner.Y)) return;
    if (patch.From) {
        TakeSmallerCopy(patch);
        if (isBox) Sharpen(patch);
    }

    Entry entry {.Left = patch.Left,
                 .Top = patch.Top,
                 .Right = patch.Right,
                 .Bottom = patch.Bottom,
                 .Corner = patch.Corner,
                 .Across = patch.Across,
                 .Down = patch.Down,
                 .IsBox = isBox};
    if (!entry.Dye(ink)) return;
    constexpr float kSoftEdge = 0.5f;
    entry.Bounds = PixelsAround(CornersOf(patch), isBox ? 0 : kSoftEdge).Within(clip).Within(Area());
    if (entry.Bounds.IsEmpty()) return;
    if (!isBox) {
        std::array<Cut, 4> sides = CutsAlong(patch);
        entry.FirstCut = static_cast<uint32_t>(_cuts.size());
        _cuts.insert(_cuts.end(), sides.begin(), sides.end());
        _cuts.insert(_cuts.end(), cuts.begin(), cuts.end());
        entry.CutCount = static_cast<uint32_t>(_cuts.size()) - entry.FirstCut;
    }
    entry.IsSolid = isBox && entry.Times >> 24 == 0xFF && entry.Fade.Width == 0 && (!patch.From || patch.From.IsOpaque());
    uint64_t content = patch.From.Content();
    std::memcpy(entry.Content, &content, sizeof(content));
    _entries.push_back(entry);
    _pictures.push_back(std::move(patch.From));
}

bool Drawing::Entry::Dye(const Ink& ink) {
    if (ink.Cutoff >= 1) return false;
    const Color &tint = ink.Tint, &flash = ink.Flash;
    float own = (1 - flash.A) * tint.A, added = flash.A * tint.A;
    Times = ToPixel(tint.R * own, tint.G * own, tint.B * own, ink.Glow ? 0 : tint.A);
    Plus = ToPixel(flash.R * added, flash.G * added, flash.B * added, 0);
    Grey = ToByte(ink.Grey);
    LeastAlpha = ToByte(ink.Cutoff);
    if (ink.Fade.Width > 0) Fade = ink.Fade;
    return Times != 0 || Plus != 0;
}

std::vector<uint64_t> Drawing::TileMarks() const {
    int columns = (_width + kTile - 1) / kTile, rows = (_height + kTile - 1) / kTile;
    std::vector<uint64_t> marks(size_t(columns) * size_t(rows), 1);
    for (const Entry& entry : _entries) {
        auto words = std::bit_cast<std::array<uint32_t, sizeof(Entry) / 4>>(entry);
        words[offsetof(Entry, FirstCut) / 4] = 0;  // an index in this frame's list, which does not change the look
        uint64_t mark = 0;
        for (uint32_t word : words) mark = AddMark(mark, word);
        for (uint32_t i = 0; i < entry.CutCount; ++i) {
            const Cut& cut = _cuts[entry.FirstCut + i];
            for (float part : {cut.X, cut.Y, cut.Offset}) mark = AddMark(mark, std::bit_cast<uint32_t>(part) + cut.Joined);
        }
        for (int y = entry.Bounds.Top / kTile; y <= (entry.Bounds.Bottom - 1) / kTile; ++y) {
            for (int x = entry.Bounds.Left / kTile; x <= (entry.Bounds.Right - 1) / kTile; ++x) {
                uint64_t& tile = marks[size_t(y) * size_t(columns) + size_t(x)];
                tile = AddMark(tile, mark);
            }
        }
    }
    return marks;
}

}  // namespace engine
