#include "engine/render/Drawing.h"
#include "engine/render/PixelRows.h"

#include <cmath>

namespace engine {

namespace {

/// Finds one coordinate in the picture for a pixel of the screen. In whole numbers, so that it does not matter in which parts a frame is
/// painted.
struct Track {
    static constexpr int kBits = PixelRows::Line::kBits;

    int64_t Start, AlongX, AlongY;
    int First, Last;  // pixels that belong to the piece

    /// `alongX` and `alongY` are picture pixels for each pixel of the screen.
    Track(float from, float to, int limit, Vector2 corner, double alongX, double alongY)
        : Start(Fixed(from - 0.5 + (0.5 - corner.X) * alongX + (0.5 - corner.Y) * alongY)), AlongX(Fixed(alongX)), AlongY(Fixed(alongY)) {
        constexpr float kNearly = 0.01f;
        First = std::clamp(static_cast<int>(std::floor(std::min(from, to) + kNearly)), 0, limit - 1);
        Last = std::clamp(static_cast<int>(std::ceil(std::max(from, to) - kNearly)) - 1, First, limit - 1);
    }
    static int64_t Fixed(double value) { return std::llround(std::clamp(value, -1e9, 1e9) * (1 << kBits)); }

    int64_t Place(int x, int y) const { return Start + AlongX * x + AlongY * y; }
    PixelRows::Line From(int x, int y) const { return {Place(x, y), AlongX, First, Last}; }
    PixelRows::Spot At(int64_t place) const {
        place = std::clamp(place, int64_t(First) << kBits, int64_t(Last) << kBits);
        return {static_cast<int32_t>(place >> kBits), static_cast<uint32_t>(place >> (kBits - 8) & 0xFF)};
    }
};

}  // namespace

class Drawing::Painter {
public:
    Painter(const Drawing& drawing, const Picture& target, const PixelRect& part) : _drawing(drawing), _target(target), _part(part) {
        size_t width = size_t(part.Width()) + PixelRows::kSpare;
        _row.resize(width);
        _spots.resize(width);
        _shares.resize(width);
        _fade.resize(width);
    }

    void Run() {
        // Begins with the last patch that hides everything before it.
        const auto& entries = _drawing._entries;
        size_t first = entries.size();
        while (first > 0 && !(entries[first - 1].IsSolid && entries[first - 1].Bounds.Within(_part) == _part)) --first;
        if (first > 0) {
            --first;
        } else {
            for (int y = _part.Top; y < _part.Bottom; ++y) std::fill_n(_target.RowAt(y) + _part.Left, _part.Width(), 0xFF000000);
        }
        for (size_t i = first; i < entries.size(); ++i) {
            PixelRect area = entries[i].Bounds.Within(_part);
            if (area.IsEmpty()) continue;
            const Picture& picture = _drawing._pictures[i];
            if (!picture) {
                PaintPlain(entries[i], area);
            } else if (entries[i].IsBox) {
                PaintBox(entries[i], picture, area);
            } else {
                PaintShape(entries[i], picture, area);
            }
        }
    }

private:
    const Drawing& _drawing;
    const Picture& _target;
    PixelRect _part;
    // Buffers for one row of the target.
    std::vector<uint32_t> _row, _source, _spots;
    std::vector<uint8_t> _shares, _fade;

    static Track Across(const Entry& entry, const Picture& picture) {
        double scale = double(entry.Right - entry.Left) / Area(entry);
        return {entry.Left, entry.Right, picture.Width(), entry.Corner, entry.Down.Y * scale, -entry.Down.X * scale};
    }
    static Track Down(const Entry& entry, const Picture& picture) {
        double scale = double(entry.Bottom - entry.Top) / Area(entry);
        return {entry.Top, entry.Bottom, picture.Height(), entry.Corner, -entry.Across.Y * scale, entry.Across.X * scale};
    }
    static double Area(const Entry& entry) { return double(entry.Across.X) * entry.Down.Y - double(entry.Across.Y) * entry.Down.X; }

    static bool IsTinted(const Entry& entry) { return entry.Times != ~0u || entry.Plus; }
    static bool IsDyed(const Entry& entry) { return IsTinted(entry) || entry.Grey || entry.LeastAlpha || entry.Fade.Width > 0; }
    /// `left` is where the row begins on the screen.
    void DyeRow(const Entry& entry, int left, int count) {
        if (entry.LeastAlpha) PixelRows::CutOff(_row.data(), entry.LeastAlpha, count);
        if (IsTinted(entry)) PixelRows::Dye(_row.data(), entry.Times, entry.Plus, count);
        if (entry.Grey) PixelRows::Decolor(_row.data(), uint16_t(entry.Grey), count);
        FadeRow(entry.Fade, left, count);
    }

    void FadeRow(const SideFade& fade, int left, int count) {
        if (fade.Width == 0) return;
        for (int i = 0; i < count; ++i) {
            float x = float(left + i) + 0.5f, share = std::min(x - fade.Left, fade.Right - x) / fade.Width;
            _fade[size_t(i)] = static_cast<uint8_t>(std::clamp(share, 0.0f, 1.0f) * 255);
        }
        PixelRows::Mask(_row.data(), _fade.data(), count);
    }

    void PaintPlain(const Entry& entry, const PixelRect& area) {
        uint32_t color = entry.Times + entry.Plus;  // that of a white picture
        if (entry.Grey) PixelRows::Decolor(&color, uint16_t(entry.Grey), 1);
        for (int y = area.Top; y < area.Bottom; ++y) {
            int left = area.Left, right = area.Right;
            if (!entry.IsBox || entry.Fade.Width > 0) {
                if (!FindShares(entry, y, left, right)) continue;
                std::fill_n(_row.data(), right - left, color);
                FadeRow(entry.Fade, left, right - left);
                PixelRows::Mask(_row.data(), _shares.data(), right - left);
                PixelRows::Cover(_target.RowAt(y) + left, _row.data(), right - left);
            } else if (entry.IsSolid) {
                std::fill_n(_target.RowAt(y) + left, right - left, color);
            } else {
                PixelRows::CoverAll(_target.RowAt(y) + left, color, right - left);
            }
        }
    }

    void PaintBox(const Entry& entry, const Picture& picture, const PixelRect& area) {
        Track across = Across(entry, picture), down = Down(entry, picture);
        int count = area.Width();
        int first = across.At(across.Place(area.Left, 0)).At, last = across.At(across.Place(area.Right - 1, 0)).At;
        constexpr int64_t kOne = int64_t(1) << Track::kBits;
        if (across.AlongX == kOne && across.Start % kOne == 0 && last - first == count - 1) {
            CopyBox(entry, picture, area, down, first);
            return;
        }

        if (first > last) std::swap(first, last);
        last = std::min(last + 1, across.Last);
        for (int x = 0; x < count; ++x) {
            PixelRows::Spot spot = across.At(across.Place(area.Left + x, 0));
            _spots[size_t(x)] = uint32_t(spot.At - first) << 8 | spot.Weight;
        }
        std::fill_n(_spots.begin() + count, PixelRows::kSpare, 0);
        int width = last - first + 1;
        _source.resize(std::max(_source.size(), size_t(width) + PixelRows::kSpare));
        bool isDirect = entry.IsSolid && !IsDyed(entry) && count % 8 == 0;  // groups of eight must not reach into the next part
        PixelRows::Spot before {-1, 0};
        for (int y = area.Top; y < area.Bottom; ++y) {
            PixelRows::Spot place = down.At(down.Place(0, y));
            if (place.At != before.At || place.Weight != before.Weight) {
                ReadRow(_source.data(), picture, place, down.Last, first, width);
                _source[size_t(width)] = _source[size_t(width) - 1];
                before = place;
            }
            uint32_t* to = _target.RowAt(y) + area.Left;
            PixelRows::Stretch(isDirect ? to : _row.data(), _source.data(), _spots.data(), count);
            if (!isDirect) PutRow(entry, to, area.Left, count);
        }
    }

    /// Paints a box that shows the picture in its own width, so that rows can be copied.
    void CopyBox(const Entry& entry, const Picture& picture, const PixelRect& area, const Track& down, int first) {
        int count = area.Width();
        for (int y = area.Top; y < area.Bottom; ++y) {
            PixelRows::Spot place = down.At(down.Place(0, y));
            uint32_t* to = _target.RowAt(y) + area.Left;
            if (place.Weight || IsDyed(entry)) {
                ReadRow(_row.data(), picture, place, down.Last, first, count);
                PutRow(entry, to, area.Left, count);
            } else if (entry.IsSolid) {
                std::copy_n(picture.RowAt(place.At) + first, count, to);
            } else {
                PixelRows::Cover(to, picture.RowAt(place.At) + first, count);
            }
        }
    }

    static void ReadRow(uint32_t* row, const Picture& picture, PixelRows::Spot place, int last, int first, int count) {
        const uint32_t* upper = picture.RowAt(place.At) + first;
        if (place.Weight) {
            PixelRows::Between(row, upper, picture.RowAt(std::min(place.At + 1, last)) + first, uint16_t(place.Weight), count);
        } else {
            std::copy_n(upper, count, row);
        }
    }

    void PutRow(const Entry& entry, uint32_t* to, int left, int count) {
        DyeRow(entry, left, count);
        if (entry.IsSolid) {
            std::copy_n(_row.data(), count, to);
        } else {
            PixelRows::Cover(to, _row.data(), count);
        }
    }

    void PaintShape(const Entry& entry, const Picture& picture, const PixelRect& area) {
        Track across = Across(entry, picture), down = Down(entry, picture);
        const uint32_t* pixels = picture.Pixels().data();
        const int width = picture.Width();
        for (int y = area.Top; y < area.Bottom; ++y) {
            int left = area.Left, right = area.Right;
            if (!FindShares(entry, y, left, right)) continue;
            PixelRows::Sample(_row.data(), pixels, width, across.From(left, y), down.From(left, y), right - left);
            DyeRow(entry, left, right - left);
            PixelRows::Mask(_row.data(), _shares.data(), right - left);
            PixelRows::Cover(_target.RowAt(y) + left, _row.data(), right - left);
        }
    }

    /// Narrows `left` and `right` down to the pixels that lie within all cuts, and finds how much of each does. False when none does.
    bool FindShares(const Entry& entry, int y, int& left, int& right) {
        std::span<const Cut> cuts {_drawing._cuts.data() + entry.FirstCut, entry.CutCount};
        auto inRow = [&](const Cut& cut) { return cut.Y * (float(y) + 0.5f) + cut.Offset; };
        for (const Cut& cut : cuts) {
            float reach = inRow(cut) + (cut.Joined ? 0 : 0.5f);  // half a pixel outside nothing is left
            if (std::abs(cut.X) < 1e-5f) {
                if (reach < 0) return false;
                continue;
            }
            float edge = std::clamp(-reach / cut.X - 0.5f, -1e6f, 1e6f);
            if (cut.X > 0) {
                left = std::max(left, static_cast<int>(std::ceil(edge)));
            } else {
                right = std::min(right, static_cast<int>(std::floor(edge)) + 1);
            }
        }
        if (left >= right) return false;
        std::fill_n(_shares.data(), right - left, uint8_t(255));
        for (const Cut& cut : cuts) {
            if (cut.Joined) continue;
            // Goes inwards from the side that is cut, up to the first pixel that is left whole.
            float reach = inRow(cut) + 0.5f;
            int way = cut.X < 0 ? -1 : 1;
            for (int x = way > 0 ? left : right - 1; x >= left && x < right; x += way) {
                float share = reach + cut.X * (float(x) + 0.5f);
                if (share >= 1) break;
                uint8_t& least = _shares[size_t(x - left)];
                least = std::min(least, static_cast<uint8_t>(std::max(share, 0.0f) * 255));
            }
        }
        return true;
    }
};

void Drawing::Paint(const Picture& target, const PixelRect& part) const {
    PixelRect visible = part.Within(Area()).Within(target.Area());
    if (!visible.IsEmpty()) Painter(*this, target, visible).Run();
}

}  // namespace engine
