#include "engine/render/Surface.h"
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(TextLayout, Look) {
    Drawing d(1280, 720);
    Pen pen(d, {{1, 0}, {0, -1}, {0, 720}}, d.Area(), {});
    pen.Plain({0, 0, 1280, 720}, {0.15f, 0.2f, 0.3f});
    float y = 680;
    for (float size : {12.f, 16.f, 20.f, 24.f, 32.f, 48.f}) {
        TextStyle s {.Size = size, .Align = Anchor::Left};
        TextLayout("勇者等級提升 Level 45 さくらの花 ﹝<color=#FFCC33>稀有</color>﹞ <b>Bold 粗體</b> <i>It</i>", s).Draw(pen, {20, y - size * 1.5f, 1000, size * 1.5f});
        y -= size * 1.6f;
    }
    TextStyle s {.Size = 22, .Color = {1, 1, 1}, .Align = Anchor::TopLeft, .Outline = Color::Black};
    pen.Plain({20, 20, 380, 240}, {0.5f, 0.5f, 0.7f});
    TextLayout("「您的行動力不足，是否使用道具回復？」This is a rather long sentence which must wrap.\n第二段：<size=34>大字</size>與小字 a<b 3 > 2", s, 380).Draw(pen, {20, 20, 380, 240});
    pen.Plain({420, 20, 200, 60}, {0.2f, 0.5f, 0.3f});
    TextLayout::Fitting("確定要離開隊伍嗎？Really?", {.Size = 40}, {200, 60}).Draw(pen, {420, 20, 200, 60});
    pen.Plain({420, 100, 200, 60}, {0.2f, 0.5f, 0.3f});
    TextLayout("確定", {.Font = Font::Test(), .Size = 30}, 200).Draw(pen, {420, 100, 200, 60});
    Pen turned = pen.Within(PixelMap::Turned(20, {800, 100}));
    turned.Plain({0, 0, 200, 60}, {0.6f, 0.5f, 0.3f});
    TextLayout("Turned 旋轉", {.Size = 30, .Outline = {0.3f, 0, 0}}, 200).Draw(turned, {0, 0, 200, 60});
    Surface surface;
    surface.Show(d);
    surface.Shown().Save("/tmp/render/text.png");
}

}  // namespace
}  // namespace engine
