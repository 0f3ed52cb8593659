/*
 * Reads numbers back as the names of the sprites drawn for them, and counts redraws. Setters only
 * note a change; the drawing happens in the next engine step, which Drawn performs before it
 * looks.
 */
#include "core/prefs/PlayerPrefsManager.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/digits/ImageIntegers.h"
#include "ui/widgets/digits/ImageText.h"

using namespace game;

namespace {

struct Digits : WidgetClient {
    Handle<ImageIntegers> Number = Put<ImageIntegers>("<Object><ImageIntegers/></Object>");

    /// The sprites' names without their colour; "?" for a glyph without one.
    Text Drawn() {
        Engine.Step();
        Text names = "";
        for (const auto& glyph : Number->Object().AllBelow<ImageText>()) {
            EXPECT_TRUE(glyph->HasStarted()) << "it is not drawn yet";
            names += glyph->image()->sprite ? glyph->image()->SpriteName().Replace("white_", "") + " " : Text("? ");
        }
        return names.Trim();
    }
};

}  // namespace

TEST_F(Digits, SpellNumbersSuffixesAndTexts) {
    EXPECT_EQ(Drawn(), "0");
    PlayerPrefsManager::ThousandsComma.Set(true);
    Number->SetIntegers(-1234567);
    Number->SetPostText("K");
    EXPECT_EQ(Drawn(), "minus 1 comma 2 3 4 comma 5 6 7 K");

    PlayerPrefsManager::ThousandsComma.Set(false);
    // The smallest 64-bit value has no positive counterpart, so simply negating it would overflow.
    Number->SetIntegers(std::numeric_limits<int64_t>::min());
    Number->SetPostText("KM");
    // "KM" is looked up as a single glyph and has no sprite, hence one question mark.
    EXPECT_EQ(Drawn(), "minus 9 2 2 3 3 7 2 0 3 6 8 5 4 7 7 5 8 0 8 ?");

    Number->SetText("1時2");
    EXPECT_EQ(Drawn(), "1 ? 2");
}

TEST_F(Digits, RedrawOnceForAllChangesAndKeepTheirFirstGlyphs) {
    int redraws = 0;
    Number->onChanged.Add({&Caller, [&] { ++redraws; }});
    Number->SetIntegers(1);
    Number->SetIntegers(12345);
    Drawn();
    EXPECT_EQ(redraws, 1);
    auto glyphs = Number->Object().AllBelow<ImageText>();

    Number->SetIntegers(12345);
    // An alpha this close to 1 counts as the same colour and must not cause a redraw.
    Number->SetColor({1, 1, 1, 0.999999f});
    Drawn();
    EXPECT_EQ(redraws, 1);

    Number->SetIntegers(7);
    Number->SetColor(Color::Black);
    EXPECT_EQ(Drawn(), "7");
    EXPECT_EQ(glyphs[0]->image()->color, Color::Black);
    // Going from five digits to one keeps the first glyph object and destroys the rest.
    EXPECT_FALSE(glyphs[1]);
}
