#include "tests/client/gallery/Sheets.h"

#include "engine/text/TextLayout.h"

namespace game {

Picture DrawSheet(std::span<const Tile> tiles) {
    constexpr int kColumns = 3, kWidth = 640, kHeight = 360, kGap = 8, kCaption = 32;
    const int count = static_cast<int>(tiles.size());
    Picture sheet(std::min(count, kColumns) * (kWidth + kGap) + kGap, (count + kColumns - 1) / kColumns * (kHeight + kCaption) + kGap);
    Drawing drawing(sheet.Width(), sheet.Height());
    // From the left top corner, y up.
    Pen pen(drawing, {.AxisY = {0, -1}}, sheet.Area(), {});
    pen.Plain({0, -float(sheet.Height()), float(sheet.Width()), float(sheet.Height())}, {0.2f, 0.2f, 0.2f});
    for (int i = 0; i < count; ++i) {
        const Tile& tile = tiles[static_cast<size_t>(i)];
        const auto left = float(kGap + i % kColumns * (kWidth + kGap)), top = -float(kGap + i / kColumns * (kHeight + kCaption));
        if (tile.Shown) {
            Vector2 size {float(tile.Shown.Width()), float(tile.Shown.Height())};
            size = size * std::min(kWidth / size.X, kHeight / size.Y);
            pen.Put(tile.Shown, {left + (kWidth - size.X) / 2, top - (kHeight + size.Y) / 2, size.X, size.Y});
        }
        TextLayout(tile.Caption, {.Size = 18, .Color = tile.IsFaulty ? Color {1, 0.4f, 0.4f} : Color::White})
            .Draw(pen, {left, top - kHeight - kCaption, kWidth, kCaption});
    }
    drawing.Paint(sheet, sheet.Area());
    sheet.Changed();
    return sheet;
}

}  // namespace game
