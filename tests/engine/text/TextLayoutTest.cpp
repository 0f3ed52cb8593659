#include "engine/assets/AssetKind.h"
#include "engine/platform/Files.h"
#include "engine/render/Surface.h"
#include "engine/text/TextLayout.h"
#include "engine/time/Clock.h"
#include "libs/utilities/Utf8.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

const TextStyle plain {.Font = Font::Test(), .Size = 20, .Align = Anchor::TopLeft};

TEST(TextLayout, MeasuresTheSameEverywhere) {
    EXPECT_EQ(TextLayout("Level 5", plain).Size().X, 70);
    EXPECT_EQ(TextLayout("等級 5", plain).Size().X, 60);
    float line = TextLayout("", plain).Size().Y;
    EXPECT_NEAR(line, 29, 1);
    EXPECT_EQ(TextLayout("a\nb", plain).Size().Y, 2 * line);
    EXPECT_EQ(TextLayout("勇者等級提升", plain, 80).Size(), (Vector2 {80, 2 * line}));
    EXPECT_EQ(TextLayout("one two", plain, 50).Size(), (Vector2 {30, 2 * line}));
    TextStyle style = plain;
    style.Wrap = false;
    EXPECT_EQ(TextLayout("勇者等級提升", style, 80).Size(), (Vector2 {120, line}));
    style.LineSpacing = 2;
    EXPECT_NEAR(TextLayout("a\nb", style).Size().Y, 3 * line, 1);
}

TEST(TextLayout, ShrinksUntilItFits) {
    EXPECT_EQ(TextLayout::Fitting("Level", plain, {50, 40}).FontSize(), 20);
    TextLayout small = TextLayout::Fitting("Level", plain, {25, 40});
    EXPECT_NEAR(small.FontSize(), 10, 0.5f);
    EXPECT_EQ(small.Plain(), "Level");
}

TEST(TextLayout, TakesMarkupOut) {
    struct Case {
        Text Given, Shown;
    };
    for (const Case& one : {Case {"<b>bold</b> <color=#FF0000>red</color>", "bold red"}, Case {"<sprite=3>x</anything>", "x"},
                            Case {"1 < 2 <3> a<b", "1 < 2 <3> a<b"}, Case {"<size=x>a<size=40>b</size></size>", "ab"}, Case {"", ""},
                            Case {"a\xFF<b>\xE7\xAD</b>", "a\uFFFD\uFFFD\uFFFD"}, Case {EscapeMarkup("<b>I</b> <3"), "<b>I</b> <3"},
                            Case {"\u202EnnA\u202C", "\u2060nnA\u2060"}}) {
        EXPECT_EQ(TextLayout(one.Given, plain).Plain(), one.Shown) << one.Given.View();
    }
    TextStyle style = plain;
    style.Markup = false;
    EXPECT_EQ(TextLayout("<b>", style).Plain(), "<b>");
    for (const char* unseen : {"\u00AD", "\u115F", "\u200B", "\u202E", "\u2060", "\u2800", "\uFE0F", "\U000E0041"})
        EXPECT_EQ(TextLayout(Text("Ann") + unseen, style).Plain(), "Ann\uFFFD");
    // As parts of an emoji they stay: an astronaut, a red heart, two exclamation marks, a key with a 1, the flag of Wales.
    for (const char* seen : {"\U0001F469\u200D\U0001F680", "\u2764\uFE0F", "\u203C\uFE0F", "1\uFE0F\u20E3",
                             "\U0001F3F4\U000E0067\U000E0062\U000E0077\U000E006C\U000E0073\U000E007F"})
        EXPECT_EQ(TextLayout(seen, style).Plain(), seen);
    EXPECT_EQ(TextLayout("a<size=40>b</size>", plain).Size().X, 30);
}

/// The words of a text with "|" between its lines. Each Chinese or Japanese letter is 20 wide.
Text LinesOf(const Text& words, float width, Anchor align) {
    TextStyle style = plain;
    style.Align = align;
    const Array<CharacterBox> boxes = TextLayout(words, style, width).CharacterBoxes({0, 0, width, 100});
    std::string lines;
    size_t letter = 0;
    for (char byte : words.View()) {
        const bool begins = Utf8::IsFirst(byte);
        if (begins && letter > 0 && boxes[letter].Y != boxes[letter - 1].Y) lines += '|';
        letter += begins;
        lines += byte;
    }
    return lines;
}

TEST(TextLayout, BreaksLinesWhereAReaderWould) {
    struct Case {
        Text Lines;
        float Width;
        Anchor Align = Anchor::Center;
    };
    for (const Case& one : {
             Case {"新しい物語が|開きました！", 220},                      // not just "た！" on the second line
             Case {"請先選擇想|要的夥伴。", 180},                          // the halves are equal
             Case {"路線が同じなら|ドロップ+20%", 220},                    // katakana stay together
             Case {"名のりを|あげる", 120},                                // so do kana, up to the end of a phrase
             Case {"クエストと|交換所でもらえる", 170, Anchor::Left},      // and kanji in Japanese
             Case {"はあと3日。|続けますか？", 220},                       // a line ends with its sentence
             Case {"先に「巨人・|ハード」をクリア", 220, Anchor::Left},    // a particle stays with what is quoted
             Case {"ステージと|レベル10", 150, Anchor::Left},              // and a number with its name
             Case {"夜は、|こっそり|起きて。", 120, Anchor::Left},         // rather one more line than a torn phrase
             Case {"期限までに|受け取りましょう。", 200, Anchor::Left},    // some words have kana inside
             Case {"プレイヤーレベル|10", 170, Anchor::Left},              // or even its number alone than a torn word
             Case {"對方已經邀請你|了，請查看邀請。", 160, Anchor::Left},  // but in Chinese, the fewest lines
             Case {"燈籠掛滿整條街道了|孩子跑來跑去", 180, Anchor::Left},  // left-aligned texts fill their lines
             Case {"Tap a hero |to begin.", 150, Anchor::Left},
             Case {"Three-Team |Cup", 130, Anchor::Left},  // a compound stays together
             Case {"お知らせは\n|一行ずつ", 100},
         }) {
        EXPECT_EQ(LinesOf(one.Lines.Replace("|", ""), one.Width, one.Align), one.Lines);
    }
}

TEST(TextLayout, TellsWhereCharactersStand) {
    Rect area {-50, -100, 100, 200};
    Array<CharacterBox> boxes = TextLayout("級a\nb", plain, area.Width).CharacterBoxes(area);
    ASSERT_EQ(boxes.Count(), 4u);
    auto expect = [&](int i, float x, float width) {
        EXPECT_EQ(boxes[size_t(i)].X, x) << i;
        EXPECT_EQ(boxes[size_t(i)].Width, width) << i;
    };
    expect(0, -50, 20);
    expect(1, -30, 10);
    expect(2, -20, 0);
    expect(3, -50, 10);
    EXPECT_EQ(boxes[0].Y, 100);
    EXPECT_NEAR(boxes[3].Y, 71, 1);
    TextStyle style = plain;
    style.Align = Anchor::BottomRight;
    EXPECT_EQ(TextLayout("ab", style, area.Width).CharacterBoxes(area)[0].X, 30);
    style.Wrap = false;
    EXPECT_EQ(TextLayout("ab", style, area.Width).CharacterBoxes(area)[0].X, 30);
}

TEST(TextLayout, IsDrawnInItsColoursAndItsPlace) {
    Drawing drawing(200, 100);
    Pen pen(drawing, {{1, 0}, {0, -1}, {0, 100}}, drawing.Area(), {});
    TextStyle style = plain;
    style.Color = {0, 1, 0, 1};
    TextLayout("█<color=#FF0000>█</color>", style).Draw(pen, {50, 20, 100, 60});
    Surface surface;
    surface.Show(drawing);
    auto at = [&](int x, int y) { return surface.Shown().RowAt(y)[x]; };
    EXPECT_EQ(at(55, 35), 0xFF00FF00);
    EXPECT_EQ(at(75, 35), 0xFFFF0000);
    EXPECT_EQ(at(45, 35), 0xFF000000);
    EXPECT_EQ(at(55, 60), 0xFF000000);
}

/// Shows a text in several sizes at once, frame after frame.
struct TextInSizes {
    Surface Screen;

    void Show(const Text& text, std::initializer_list<float> scales) {
        Clock::BeginFrame(0, 0);
        Drawing drawing(200, 200);
        for (float scale : scales) {
            Pen pen(drawing, {{scale, 0}, {0, -scale}, {0, 200}}, drawing.Area(), {});
            TextLayout(text, plain).Draw(pen, {2, 0, 20, 20});
        }
        Screen.Show(drawing);
    }
    /// How many pixels of a row are neither black nor white.
    int64_t Blurred(int y) const {
        const auto row = Screen.Shown().RowAt(y);
        return std::count_if(&row[0], &row[0] + 200, [](uint32_t pixel) { return pixel != 0xFF000000 && pixel != 0xFFFFFFFF; });
    }
};

TEST(TextLayout, IsSharpInSeveralSizesAtOnce) {
    TextInSizes block;
    block.Show("█", {1, 2, 1, 1});
    for (int frame = 0; frame < 2; ++frame) block.Show("█", {1, 2, 1, 1, 8});
    EXPECT_LE(block.Blurred(100), 2);
}

TEST(TextLayout, StaysSharpWhileItShrinksBesideASmallerOne) {
    TextInSizes blocks;
    blocks.Show("██", {4});
    for (int frame = 0; frame < 3; ++frame) blocks.Show("██", {0.25f, 4.1f});
    blocks.Show("██", {0.25f, 2.1f});
    EXPECT_LE(blocks.Blurred(185), 4);
}

TEST(Font, ComesFromAFile) {
    AssetFile file;
    file.Path = "Font.ttf";
    file.Content = Bytes {'n', 'o'};
    AnyAsset broken = Font::Kind.Decode(file);
    EXPECT_THROW(Font::Kind.Finish(*broken.Object()), FormatError);

    file.Content = ReadFile("/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc");
    auto font = Asset<Font>::From(Font::Kind.Decode(file));
    Font::Kind.Finish(*font);
    EXPECT_TRUE(font->Family().StartsWith("Noto Sans CJK"));

    file.Path = "Font.font";
    std::string_view named = R"(<font family="Noto Serif CJK JP"/>)";
    file.Content = {named.begin(), named.end()};
    font = Asset<Font>::From(Font::Kind.Decode(file));
    Font::Kind.Finish(*font);
    EXPECT_EQ(font->Family(), "Noto Serif CJK JP");
}

}  // namespace
}  // namespace engine
