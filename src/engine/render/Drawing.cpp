#include "engine/render/Drawing.h"

#include "engine/render/PixelRows.h"

#include <bit>
#include <cmath>
#include <numbers>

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

}  // namespace

int PixelAt(float edge) {
    // What should fall on a centre but for rounding falls on it, so that neighbours share their edge.
    constexpr float kFar = 1e6f, kHalf = 0.501f;
    return static_cast<int>(std::ceil(std::clamp(edge, -kFar, kFar) - kHalf));
}

float PixelMap::Scale() const {
    return std::sqrt(std::abs(Cross(AxisX, AxisY)));
}

PixelMap PixelMap::Turned(float degrees, Vector2 origin) {
    float angle = degrees * (std::numbers::pi_v<float> / 180), x = std::cos(angle), y = std::sin(angle);
    return {{x, y}, {-y, x}, origin};
}

PixelRect PixelMap::Around(const Rect& area) const {
    Vector2 corners[] {*this * Vector2 {area.X, area.Y}, *this * Vector2 {area.Right(), area.Y}, *this * Vector2 {area.X, area.Top()},
                       *this * Vector2 {area.Right(), area.Top()}};
    auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X, corners[3].X});
    auto [top, bottom] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y, corners[3].Y});
    return {PixelAt(left), PixelAt(top), PixelAt(right), PixelAt(bottom)};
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
    _steps.clear();
    _pictures.clear();
    _cuts.clear();
}

void Drawing::Add(const Patch& given, const Ink& ink, const PixelRect& clip, std::span<const Cut> cuts) {
    Patch patch = given;
    bool isBox = cuts.empty() && patch.Across.Y == 0 && patch.Down.X == 0;
    if (isBox) {
        auto turnRound = [](float& corner, float& way, float& from, float& to) {
            if (way >= 0) return;
            corner += way;
            way = -way;
            std::swap(from, to);
        };
        turnRound(patch.Corner.X, patch.Across.X, patch.Left, patch.Right);
        turnRound(patch.Corner.Y, patch.Down.Y, patch.Top, patch.Bottom);
    }
    float area = Cross(patch.Across, patch.Down);
    if (!(std::abs(area) > 1e-6f) || !std::isfinite(area)) return;

    if (patch.From) {
        // Far smaller than it is: from a smaller copy, so that no line falls between the pixels.
        auto isFar = [&] {
            return patch.Across.Length() * 2 <= std::abs(patch.Right - patch.Left) &&
                   patch.Down.Length() * 2 <= std::abs(patch.Bottom - patch.Top) && patch.From.Width() > 1 && patch.From.Height() > 1;
        };
        while (isFar()) {
            patch.From = patch.From.Half();
            for (float* side : {&patch.Left, &patch.Top, &patch.Right, &patch.Bottom}) *side /= 2;
        }
        // In its own size a picture lies on whole pixels, which keeps texts and icons sharp.
        auto isWhole = [](float size, float from, float to) { return std::abs(size - (to - from)) < 0.02f && from == std::floor(from); };
        if (isBox && isWhole(patch.Across.X, patch.Left, patch.Right) && isWhole(patch.Down.Y, patch.Top, patch.Bottom)) {
            patch.Corner = {std::round(patch.Corner.X), std::round(patch.Corner.Y)};
            patch.Across.X = patch.Right - patch.Left;
            patch.Down.Y = patch.Bottom - patch.Top;
        }
    }

    const Color& tint = ink.Tint;
    float own = (1 - ink.Flash.A) * tint.A, flash = ink.Flash.A * tint.A;
    Step step {};
    step.Times = ToPixel(tint.R * own, tint.G * own, tint.B * own, ink.Glow ? 0 : tint.A);
    step.Plus = ToPixel(ink.Flash.R * flash, ink.Flash.G * flash, ink.Flash.B * flash, 0);
    if (step.Times == 0 && step.Plus == 0) return;

    Vector2 corners[] {patch.Corner, patch.Corner + patch.Across, patch.Corner + patch.Across + patch.Down, patch.Corner + patch.Down};
    auto [left, right] = std::minmax({corners[0].X, corners[1].X, corners[2].X, corners[3].X});
    auto [top, bottom] = std::minmax({corners[0].Y, corners[1].Y, corners[2].Y, corners[3].Y});
    float soft = isBox ? 0 : 0.5f;
    step.Bounds =
        PixelRect {PixelAt(left - soft), PixelAt(top - soft), PixelAt(right + soft), PixelAt(bottom + soft)}.Within(clip).Within(Area());
    if (step.Bounds.IsEmpty()) return;

    if (!isBox) {
        step.FirstCut = static_cast<uint32_t>(_cuts.size());
        for (int side = 0; side < 4; ++side) {
            constexpr uint8_t kSides[] {Patch::kTop, Patch::kRight, Patch::kBottom, Patch::kLeft};
            Cut cut = Cut::RightOf(corners[side], corners[(side + 1) % 4], patch.Joined & kSides[side]);
            _cuts.push_back(area > 0 ? cut : cut.Flipped());
        }
        _cuts.insert(_cuts.end(), cuts.begin(), cuts.end());
        step.CutCount = static_cast<uint32_t>(cuts.size()) + 4;
    }
    uint64_t content = patch.From.Content();
    std::memcpy(step.Content, &content, sizeof(content));
    step.Left = patch.Left;
    step.Top = patch.Top;
    step.Right = patch.Right;
    step.Bottom = patch.Bottom;
    step.Corner = patch.Corner;
    step.Across = patch.Across;
    step.Down = patch.Down;
    step.IsBox = isBox;
    step.IsSolid = isBox && step.Times >> 24 == 0xFF && (!patch.From || patch.From.IsOpaque());
    _steps.push_back(step);
    _pictures.push_back(std::move(patch.From));
}

std::vector<uint64_t> Drawing::TileMarks() const {
    int columns = (_width + kTile - 1) / kTile, rows = (_height + kTile - 1) / kTile;
    std::vector<uint64_t> marks(size_t(columns) * size_t(rows), 1);
    for (const Step& step : _steps) {
        auto words = std::bit_cast<std::array<uint32_t, sizeof(Step) / 4>>(step);
        words[offsetof(Step, FirstCut) / 4] = 0;  // a place in this frame's list, not a property
        uint64_t mark = 0;
        for (uint32_t word : words) mark = AddMark(mark, word);
        for (uint32_t i = 0; i < step.CutCount; ++i) {
            const Cut& cut = _cuts[step.FirstCut + i];
            for (float part : {cut.X, cut.Y, cut.Offset}) mark = AddMark(mark, std::bit_cast<uint32_t>(part) + cut.Joined);
        }
        for (int y = step.Bounds.Top / kTile; y <= (step.Bounds.Bottom - 1) / kTile; ++y) {
            for (int x = step.Bounds.Left / kTile; x <= (step.Bounds.Right - 1) / kTile; ++x) {
                uint64_t& tile = marks[size_t(y) * size_t(columns) + size_t(x)];
                tile = AddMark(tile, mark);
            }
        }
    }
    return marks;
}

class Drawing::Painter {
public:
    Painter(const Drawing& drawing, const Picture& target, const PixelRect& part) : _drawing(drawing), _target(target), _part(part) {
        size_t width = size_t(part.Width()) + PixelRows::kSpare;
        _row.resize(width);
        _spots.resize(width);
        _shares.resize(width);
    }

    void Run() {
        const auto& steps = _drawing._steps;
        size_t first = steps.size();
        while (first > 0 && !(steps[first - 1].IsSolid && steps[first - 1].Bounds.Within(_part) == _part)) --first;
        if (first > 0) {
            --first;  // hides everything before it
        } else {
            for (int y = _part.Top; y < _part.Bottom; ++y) std::fill_n(_target.RowAt(y) + _part.Left, _part.Width(), 0xFF000000);
        }
        for (size_t i = first; i < steps.size(); ++i) {
            PixelRect area = steps[i].Bounds.Within(_part);
            if (area.IsEmpty()) continue;
            if (!steps[i].IsBox) {
                PaintShape(steps[i], _drawing._pictures[i], area);
            } else if (_drawing._pictures[i]) {
                PaintBox(steps[i], _drawing._pictures[i], area);
            } else {
                for (int y = area.Top; y < area.Bottom; ++y) PutPlain(steps[i], _target.RowAt(y) + area.Left, area.Width());
            }
        }
    }

private:
    /// How places on the screen become places in the picture, in 65536ths of its pixels.
    struct Line {
        int64_t Start, Step;
        int First, Last;  // of the pixels that belong to the piece

        Line(float corner, float size, float from, float to, int at) {
            double step = double(to - from) / size;
            Step = std::llround(step * 65536);
            Start = std::llround((from + (at + 0.5 - corner) * step - 0.5) * 65536);
            First = static_cast<int>(std::floor(std::min(from, to) + 0.01f));
            Last = std::max(First, static_cast<int>(std::ceil(std::max(from, to) - 0.01f)) - 1);
        }
        void KeepWithin(int size) {
            First = std::clamp(First, 0, size - 1);
            Last = std::clamp(Last, 0, size - 1);
        }
        PixelRows::Spot At(int i) const {
            int64_t place = std::clamp<int64_t>(Start + Step * i, int64_t(First) << 16, int64_t(Last) << 16);
            return {static_cast<int32_t>(place >> 16), static_cast<uint32_t>(place >> 8 & 0xFF)};
        }
        bool IsPlain() const { return Step == 65536 && (Start & 0xFFFF) == 0; }
    };

    const Drawing& _drawing;
    const Picture& _target;
    PixelRect _part;
    std::vector<uint32_t> _row, _source;
    std::vector<PixelRows::Spot> _spots;
    std::vector<uint8_t> _shares;

    static void PutPlain(const Step& step, uint32_t* to, int count) {
        // A plain colour is a white picture.
        uint32_t color = step.Times + step.Plus;
        if (color >> 24 == 0xFF) {
            std::fill_n(to, count, color);
        } else {
            PixelRows::CoverAll(to, color, count);
        }
    }

    static bool IsDyed(const Step& step) { return step.Times != ~0u || step.Plus; }
    void DyeRow(const Step& step, int count) {
        if (IsDyed(step)) PixelRows::Dye(_row.data(), step.Times, step.Plus, count);
    }

    void PaintBox(const Step& step, const Picture& picture, const PixelRect& area) {
        Line across(step.Corner.X, step.Across.X, step.Left, step.Right, area.Left);
        Line down(step.Corner.Y, step.Down.Y, step.Top, step.Bottom, area.Top);
        across.KeepWithin(picture.Width());
        down.KeepWithin(picture.Height());
        int count = area.Width();
        int first = across.At(0).At, last = across.At(count - 1).At;
        bool isPlain = across.IsPlain() && across.Start >> 16 >= across.First && (across.Start >> 16) + count - 1 <= across.Last;
        if (!isPlain) {
            if (first > last) std::swap(first, last);
            last = std::min(last + 1, across.Last);
            for (int x = 0; x < count; ++x) {
                _spots[size_t(x)] = across.At(x);
                _spots[size_t(x)].At -= first;
            }
            _spots[size_t(count)] = {};
            _source.resize(std::max(_source.size(), size_t(last - first + 1) + PixelRows::kSpare));
        }

        PixelRows::Spot inSource {-1, 0};
        for (int y = 0; y < area.Height(); ++y) {
            PixelRows::Spot place = down.At(y);
            uint32_t* to = _target.RowAt(area.Top + y) + area.Left;
            const uint32_t* upper = picture.RowAt(place.At) + first;
            const uint32_t* lower = picture.RowAt(std::min(place.At + 1, down.Last)) + first;
            if (isPlain) {
                if (place.Weight) {
                    PixelRows::Between(_row.data(), upper, lower, uint16_t(place.Weight), count);
                } else if (IsDyed(step)) {
                    std::copy_n(upper, count, _row.data());
                } else if (step.IsSolid) {
                    std::copy_n(upper, count, to);
                    continue;
                } else {
                    PixelRows::Cover(to, upper, count);
                    continue;
                }
            } else if (place.At != inSource.At || place.Weight != inSource.Weight) {
                int width = last - first + 1;
                if (place.Weight) {
                    PixelRows::Between(_source.data(), upper, lower, uint16_t(place.Weight), width);
                } else {
                    std::copy_n(upper, width, _source.data());
                }
                _source[size_t(width)] = _source[size_t(width) - 1];
                inSource = place;
            }
            if (!isPlain) {
                bool isDirect = step.IsSolid && !IsDyed(step) && count % 2 == 0;
                PixelRows::Stretch(isDirect ? to : _row.data(), _source.data(), _spots.data(), count);
                if (isDirect) continue;
            }
            DyeRow(step, count);
            if (step.IsSolid) {
                std::copy_n(_row.data(), count, to);
            } else {
                PixelRows::Cover(to, _row.data(), count);
            }
        }
    }

    /// The pixels of a row that lie within all cuts, and how much of each does.
    bool FindShares(const Step& step, int y, int& left, int& right) {
        std::span<const Cut> cuts {_drawing._cuts.data() + step.FirstCut, step.CutCount};
        int start = left;
        for (const Cut& cut : cuts) {
            // Its distance at the centre of the first pixel; half a pixel outside nothing is left.
            float distance = cut.X * (float(start) + 0.5f) + cut.Y * (float(y) + 0.5f) + cut.Offset;
            float reach = cut.Joined ? 0 : 0.5f;
            if (std::abs(cut.X) < 1e-5f) {
                if (distance < -reach) return false;
                continue;
            }
            float edge = std::clamp((-reach - distance) / cut.X, -1e6f, 1e6f);
            if (cut.X > 0) {
                left = std::max(left, start + static_cast<int>(std::ceil(edge)));
            } else {
                right = std::min(right, start + static_cast<int>(std::floor(edge)) + 1);
            }
        }
        if (left >= right) return false;
        std::fill_n(_shares.data(), right - left, uint8_t(255));
        for (const Cut& cut : cuts) {
            if (cut.Joined) continue;
            float distance = cut.X * (float(left) + 0.5f) + cut.Y * (float(y) + 0.5f) + cut.Offset + 0.5f;
            // From the end where least of the row is left to where all of it is.
            int count = right - left, way = cut.X < 0 ? -1 : 1;
            for (int x = way > 0 ? 0 : count - 1; x >= 0 && x < count; x += way) {
                float share = distance + cut.X * float(x);
                if (share >= 1) break;
                _shares[size_t(x)] = std::min(_shares[size_t(x)], static_cast<uint8_t>(std::max(share, 0.0f) * 255));
            }
        }
        return true;
    }

    void PaintShape(const Step& step, const Picture& picture, const PixelRect& area) {
        float size = Cross(step.Across, step.Down);
        float width = step.Right - step.Left, height = step.Bottom - step.Top;
        int firstX = 0, lastX = 0, firstY = 0, lastY = 0;
        if (picture) {
            auto find = [](float from, float to, int limit, int& first, int& last) {
                first = std::clamp(static_cast<int>(std::floor(std::min(from, to) + 0.01f)), 0, limit - 1);
                last = std::clamp(static_cast<int>(std::ceil(std::max(from, to) - 0.01f)) - 1, first, limit - 1);
            };
            find(step.Left, step.Right, picture.Width(), firstX, lastX);
            find(step.Top, step.Bottom, picture.Height(), firstY, lastY);
        }
        for (int y = area.Top; y < area.Bottom; ++y) {
            int left = area.Left, right = area.Right;
            if (!FindShares(step, y, left, right)) continue;
            int count = right - left;
            if (picture) {
                Vector2 way = Vector2 {float(left) + 0.5f, float(y) + 0.5f} - step.Corner;
                float u = step.Left + Cross(way, step.Down) / size * width - 0.5f;
                float v = step.Top + Cross(step.Across, way) / size * height - 0.5f;
                Sample(picture, {firstX, firstY, lastX, lastY}, u, v, step.Down.Y / size * width, -step.Across.Y / size * height, count);
                DyeRow(step, count);
            } else {
                std::fill_n(_row.data(), count, step.Times + step.Plus);
            }
            PixelRows::Mask(_row.data(), _shares.data(), count);
            PixelRows::Cover(_target.RowAt(y) + left, _row.data(), count);
        }
    }

    /// Fills the row from points that lie on a straight line through the picture; `last` belongs to the piece here.
    void Sample(const Picture& picture, const PixelRect& piece, float u, float v, float stepU, float stepV, int count) {
        using namespace PixelRows;
        auto fixed = [](float value) { return static_cast<int64_t>(std::clamp(value, -1e5f, 1e5f) * 65536); };
        int64_t x = fixed(u), y = fixed(v), stepX = fixed(stepU), stepY = fixed(stepV);
        ptrdiff_t stride = picture.Width();
        const uint32_t* pixels = picture.Pixels().data();
        for (int i = 0; i < count; ++i, x += stepX, y += stepY) {
            int64_t atX = std::clamp<int64_t>(x, int64_t(piece.Left) << 16, int64_t(piece.Right) << 16);
            int64_t atY = std::clamp<int64_t>(y, int64_t(piece.Top) << 16, int64_t(piece.Bottom) << 16);
            int row = static_cast<int>(atY >> 16);
            const uint32_t* upper = pixels + row * stride + (atX >> 16);
            const uint32_t* lower = row < piece.Bottom ? upper + stride : upper;
            auto weight = static_cast<uint16_t>(atY >> 8 & 0xFF);
            HalfWords two = (Wide(Load<HalfBytes>(upper)) * uint16_t(256 - weight) + Wide(Load<HalfBytes>(lower)) * weight) >> 8;
            HalfWords sum = Weighed(two, static_cast<uint32_t>(atX >> 8 & 0xFF));
            _row[size_t(i)] = static_cast<uint32_t>(Joined(sum, sum));
        }
    }
};

void Drawing::Paint(const Picture& target, const PixelRect& part) const {
    PixelRect visible = part.Within(Area()).Within(target.Area());
    if (!visible.IsEmpty()) Painter(*this, target, visible).Run();
}

}  // namespace engine
