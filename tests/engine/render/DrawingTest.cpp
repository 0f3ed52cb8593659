#include "engine/render/Pen.h"
#include "engine/render/Surface.h"

#include <gtest/gtest.h>
#include <random>

namespace engine {
namespace {

constexpr int kWidth = 300, kHeight = 200;

struct DrawingTest : testing::Test {
    Drawing drawing {kWidth, kHeight};
    Pen pen {drawing, {{1, 0}, {0, -1}, {0, kHeight}}, drawing.Area(), {}};

    static Picture Paint(const Drawing& what) {
        Picture picture(kWidth, kHeight);
        what.Paint(picture, picture.Area());
        return picture;
    }
    /// Adds up the blue of all pixels, from 0 to 1 each.
    static float Covered(const Drawing& what) {
        Picture picture = Paint(what);
        uint64_t sum = 0;
        for (uint32_t pixel : picture.Pixels()) sum += pixel & 0xFF;
        return float(sum) / 255;
    }
    /// A picture in which the colour of each pixel holds its x and y.
    static Picture Map(int width, int height) {
        Picture picture(width, height);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) picture.RowAt(y)[x] = 0xFF000000 | uint32_t(x) << 8 | uint32_t(y);
        }
        return picture;
    }
};

TEST_F(DrawingTest, PutsEveryPixelInItsPlace) {
    pen.Put(Map(40, 30), {10, 20, 40, 30});
    Picture picture = Paint(drawing);
    for (int y = 0; y < kHeight; ++y) {
        for (int x = 0; x < kWidth; ++x) {
            bool isInside = x >= 10 && x < 50 && y >= 150 && y < 180;
            ASSERT_EQ(picture.RowAt(y)[x], isInside ? 0xFF000000 | uint32_t(x - 10) << 8 | uint32_t(y - 150) : 0xFF000000) << x << " " << y;
        }
    }
}

TEST_F(DrawingTest, HalfATurnEqualsMirroringBothAxes) {
    Picture map = Map(64, 64);
    pen.Within(PixelMap::Turned(180, {150, 100})).Put(map, {-64, -64, 128, 128});
    Drawing mirrored(kWidth, kHeight);
    Pen(mirrored, {{-1, 0}, {0, 1}, {150, 100}}, mirrored.Area(), {}).Put(map, {-64, -64, 128, 128});
    Picture a = Paint(drawing), b = Paint(mirrored);
    int difference = 0;
    for (size_t i = 0; i < a.Pixels().size(); ++i) {
        for (int shift : {0, 8})
            difference = std::max(difference, std::abs(int(a.Pixels()[i] >> shift & 255) - int(b.Pixels()[i] >> shift & 255)));
    }
    EXPECT_LE(difference, 1);
}

TEST_F(DrawingTest, BordersKeepTheirSize) {
    Picture picture(9, 9);
    for (int i = 0; i < 81; ++i) picture.Pixels()[size_t(i)] = i / 9 % 8 && i % 9 % 8 ? 0xFF0000FF : 0xFFFF0000;
    Sprite sprite(picture);
    sprite.Border = {1, 1, 1, 1};
    pen.Put(sprite, {0, 0, 200, 100});
    EXPECT_FLOAT_EQ(Covered(drawing), 198 * 98);
}

TEST_F(DrawingTest, FillsShowTheirShare) {
    constexpr float kArea = 100 * 100;
    for (FillKind kind : {FillKind::None, FillKind::Left, FillKind::Bottom, FillKind::Radial}) {
        for (float amount : {0.0f, 0.25f, 0.5f, 0.625f, 1.0f}) {
            for (float degrees : {0.0f, 30.0f}) {
                drawing.Begin(kWidth, kHeight);
                pen.Within(PixelMap::Turned(degrees, {150, 100})).Plain({-50, -50, 100, 100}, Color::White, {kind, amount, degrees == 0});
                EXPECT_NEAR(Covered(drawing), kind == FillKind::None ? kArea : kArea * amount, kArea / 100)
                    << NameOf(kind).View() << " " << amount << " " << degrees;
            }
        }
    }
}

TEST_F(DrawingTest, ColoursAreMixedInTheRightOrder) {
    struct Case {
        Ink Look;
        uint32_t Result;
    };
    constexpr Color kHalf = Color::White.WithAlpha(0.5f);
    for (const Case& one : {Case {{}, 0xFF6496C8}, Case {{.Tint = {1, 0, 0, 1}}, 0xFF640000}, Case {{.Tint = kHalf}, 0xFF4B647D},
                            Case {{.Flash = {1, 1, 1, 1}}, 0xFFFFFFFF}, Case {{.Glow = true}, 0xFF97C9FB}}) {
        drawing.Begin(kWidth, kHeight);
        Picture picture(8, 8);
        std::ranges::fill(picture.Pixels(), 0xFF6496C8);
        pen.Plain({0, 0, 300, 200}, {0.2f, 0.2f, 0.2f, 1});
        Pen(drawing, {{1, 0}, {0, -1}, {0, kHeight}}, drawing.Area(), one.Look).Put(picture, {0, 0, 8, 8});
        uint32_t pixel = Paint(drawing).RowAt(kHeight - 1)[0];
        for (int shift : {0, 8, 16, 24}) EXPECT_NEAR(int(pixel >> shift & 255), int(one.Result >> shift & 255), 1) << std::hex << pixel;
    }
}

TEST_F(DrawingTest, ASurfacePaintsOnlyWhatChangedAndMissesNothing) {
    std::mt19937 random(7);
    auto between = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(random); };
    struct Thing {
        Rect Area;
        float Degrees;
        Color Tint;
    };
    std::vector<Thing> things;
    Picture map = Map(50, 50);
    Surface surface;
    for (int frame = 0; frame < 100; ++frame) {
        Thing thing {{0, 0, between(1, 80), between(1, 80)}, between(0, 1) < 0.5f ? 0 : between(0, 360), {1, 1, 1, between(0, 1)}};
        thing.Area.X = between(-40, kWidth);
        thing.Area.Y = between(-40, kHeight);
        if (things.size() < 12) {
            things.push_back(thing);
        } else {
            things[random() % 12] = thing;
        }
        drawing.Begin(kWidth, kHeight);
        for (const Thing& one : things) {
            pen.Within(PixelMap::Turned(one.Degrees, {one.Area.X, one.Area.Y})).Put(map, {0, 0, one.Area.Width, one.Area.Height}, one.Tint);
        }
        surface.Show(drawing);
        ASSERT_TRUE(std::ranges::equal(surface.Shown().Pixels(), Paint(drawing).Pixels())) << frame;
    }
    EXPECT_TRUE(surface.Show(drawing).empty());
    drawing.Add({.Right = 1, .Bottom = 1, .Corner = {70, 70}, .Across = {5, 0}, .Down = {0, 5}}, {}, drawing.Area());
    EXPECT_EQ(surface.Show(drawing), std::vector(1, PixelRect {64, 64, 128, 128}));
}

TEST_F(DrawingTest, OddNumbersDoNoHarm) {
    float nan = std::nanf(""), far = 1e30f;
    Picture map = Map(1, 1);
    for (const Rect& area : {Rect {0, 0, 0, 0}, Rect {nan, 0, 5, 5}, Rect {0, 0, nan, 5}, Rect {-far, -far, far, far},
                             Rect {-1e5f, -1e5f, 3e5f, 3e5f}, Rect {0, 0, far, 1e-30f}, Rect {far, 0, 5, 5}}) {
        for (float degrees : {0.0f, 45.0f, nan}) {
            Pen turned = pen.Within(PixelMap::Turned(degrees, {5, 5}));
            turned.Put(map, area);
            turned.Plain(area, {nan, 1, 1, 1}, {FillKind::Radial, 0.3f});
            turned.Line({area.X, area.Y}, {area.Width, area.Height}, 3, Color::White);
        }
    }
    Surface().Show(drawing);
}

}  // namespace
}  // namespace engine
