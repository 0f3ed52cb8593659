#include "engine/platform/Files.h"
#include "engine/render/Picture.h"
#include "tests/engine/TemporaryFolder.h"
#include "tests/libs/utilities/TemporaryVariable.h"
#include "tools/sources/Content.h"
#include "tools/sources/MadeFiles.h"

#include <gtest/gtest.h>

namespace game {
namespace {

class ContentSources : public testing::Test {
protected:
    std::map<Text, Recipe> Sources {
        {Text("Art/Palette.xml"), FixedText("<palette red='#FF0000'/>")},
        {Text("Art/Shapes.svg"), FixedText(R"(<svg viewBox="0 0 4 2">
            <g id="left" main="#0000FF"><rect width="2" height="2" fill="{main}"/></g>
            <g id="right"><use href="#left" x="2"/></g>
            <g id="loop"><use href="#loop"/></g></svg>)")},
        {Text("Art/Cast.xml"),
         FixedText("<cast side='left'><one key='a' main='{red}'/><one key='b' main='#00FF00' side='right'/></cast>")}};

    std::map<Text, Recipe> Open() const { return RecipesOf(OpenContent(std::make_shared<MadeFiles>(Sources))); }
    /// The picture's width, and the colours of its first and its last pixel.
    std::array<uint32_t, 3> Look(const Text& path) const {
        engine::Picture picture = engine::Picture::Read(Open().at(path)());
        return {uint32_t(picture.Width()), picture.Pixels().front(), picture.Pixels().back()};
    }
    using Seen = std::array<uint32_t, 3>;
};

TEST_F(ContentSources, APictureFollowsThePartsThatItUses) {
    Sources["Assets/A.svg"] = FixedText("<svg width='8' height='4' viewBox='0 0 4 2'><use href='Art/Shapes.svg#right'/></svg>");
    EXPECT_EQ(Open().size(), 1u);
    EXPECT_EQ(Look("Assets/A.png"), (Seen {8, 0, 0xFF0000FF}));
    Sources["Art/Shapes.svg"] = FixedText("<svg><rect id='right' width='4' height='2' fill='{red.dark}'/></svg>");
    EXPECT_EQ(Look("Assets/A.png"), (Seen {8, 0xFFCF0711, 0xFFCF0711}));
}

TEST_F(ContentSources, ADrawingMayHoldAPainting) {
    engine::Picture painting(2, 1);
    std::ranges::fill(painting.Pixels(), 0xFF00FF00);
    Sources["Art/Rooms/Hall.png"] = [&] { return painting.ToPng(); };
    Sources["Art/Rooms/Rooms.svg"] = FixedText("<svg><g id='hall'><image href='Hall.png' width='4' height='2'/></g></svg>");
    Sources["Assets/A.svg"] = FixedText("<svg viewBox='0 0 4 2'><use href='Art/Rooms/Rooms.svg#hall'/></svg>");
    EXPECT_EQ(Look("Assets/A.png"), (Seen {4, 0xFF00FF00, 0xFF00FF00}));
}

TEST_F(ContentSources, APartMayComeFromADrawingProgram) {
    Sources["Art/Drawn.svg"] = FixedText(R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:tool="http://tool.test/">
        <defs tool:kept="1"/><g id="layer1" tool:label="Layer 1"><rect width="4" height="2" fill="#00FF00"/></g></svg>)");
    Sources["Assets/A.svg"] = FixedText("<svg viewBox='0 0 4 2'><use href='Art/Drawn.svg'/><use href='Art/Drawn.svg#layer1'/></svg>");
    EXPECT_EQ(Look("Assets/A.png"), (Seen {4, 0xFF00FF00, 0xFF00FF00}));
}

TEST_F(ContentSources, AScriptMayHoldLinesOfTheWritersTable) {
    Sources["Assets/DialogXml/7/dialog_show.xml"] = FixedText("<root>\n7\t3\tSKIP選項\tSKIP按鈕\t\"顯示\"\n</root>");
    EXPECT_EQ(Text(engine::AsText(Open().at("Assets/DialogXml/7/dialog_show.xml")())),
              "<root>\n <dialog_show id=\"3\" show_type=\"SkipButton\" parameter1=\"1\" />\n</root>\n");
}

TEST_F(ContentSources, AFolderOfWordsComesInEachLanguage) {
    Sources["Assets/Resources/setting/tw/environment_variable.xml"] = FixedText(R"(<root>
        <v id='51' value='{"Options": [{"Key": "en"}, {"Key": "tw"}]}'/><v id='52' value='{"Pathes": ["Assets/Words/"]}'/></root>)");
    Sources["Art/Signs.xml"] = FixedText("<signs><sign color='#0000FF' color.en='#FF0000'/></signs>");
    Sources["Assets/Words/Sign.variants"] = FixedText(R"(<variants><each table="Art/Signs.xml">
        <file path="Sign.svg"><svg viewBox="0 0 4 2"><use href="Art/Shapes.svg#left" main="{color}"/></svg></file></each></variants>)");
    Sources["Assets/Words/1/Talk.xml"] = FixedText("<root><a text='燈' text.en='Lamp' text.jp='灯'/><a text='SSR'/></root>");
    Sources["Assets/Words/1/dialog_show.xml"] = FixedText("<root><a parameter8='女孩' parameter8.en='Girl'/></root>");
    Sources["Assets/Words/en/Own.xml"] = FixedText("<own/>");

    std::vector<Text> paths;
    for (const auto& [path, recipe] : Open()) paths.push_back(path);
    EXPECT_EQ(paths, (std::vector<Text> {"Assets/Resources/setting/tw/environment_variable.xml", "Assets/Words/en/1/Talk.xml",
                                         "Assets/Words/en/1/dialog_show.xml", "Assets/Words/en/Own.xml", "Assets/Words/en/Sign.png",
                                         "Assets/Words/tw/1/Talk.xml", "Assets/Words/tw/1/dialog_show.xml", "Assets/Words/tw/Sign.png"}));
    EXPECT_EQ(Look("Assets/Words/en/Sign.png")[1], 0xFFFF0000);
    EXPECT_EQ(Look("Assets/Words/tw/Sign.png")[1], 0xFF0000FF);
    auto read = [&](const Text& path) { return Text(engine::AsText(Open().at(path)())).Replace("\n", ""); };
    EXPECT_EQ(read("Assets/Words/en/1/Talk.xml"), "<root> <a text=\"Lamp\" /> <a text=\"SSR\" /></root>");
    EXPECT_EQ(read("Assets/Words/tw/1/Talk.xml"), "<root> <a text=\"燈\" /> <a text=\"SSR\" /></root>");
    EXPECT_EQ(read("Assets/Words/en/1/dialog_show.xml"), "<root> <a parameter8=\"Girl\" /></root>");
}

TEST_F(ContentSources, EachRowOfATableGivesItsSpritesAndFiles) {
    Sources["Assets/All.spriteatlas"] =
        FixedText("<atlas><each table='Art/Cast.xml'><sprite name='{key}' file='Art/Shapes.svg#{side}' size='12 6'/></each></atlas>");
    Sources["Assets/Cast.variants"] = FixedText(R"(<variants><each table="Art/Cast.xml">
        <file path="{key}/Face.svg"><svg viewBox="0 0 4 2"><use href="Art/Shapes.svg#{side}"/></svg></file>
        <file path="{key}/Card.xml"><Label text="{key} {0}"/></file></each></variants>)");
    EXPECT_EQ(Look("Assets/All.spriteatlas.sprite1.png"), (Seen {12, 0xFFFF0000, 0}));
    EXPECT_EQ(Look("Assets/All.spriteatlas.sprite2.png"), (Seen {12, 0, 0xFF00FF00}));
    EXPECT_EQ(Look("Assets/b/Face.png"), (Seen {4, 0, 0xFF00FF00}));
    EXPECT_EQ(Text(engine::AsText(Open().at("Assets/a/Card.xml")())), "<Label text=\"a {0}\" />\n");
}

TEST_F(ContentSources, EachChoosesRowsByItsAttributes) {
    Sources["Assets/Cast.variants"] =
        FixedText("<variants><each table='Art/Cast.xml' side='right'><file path='{key}.xml'><a/></file></each></variants>");
    EXPECT_EQ(Open().size(), 1u);
    EXPECT_TRUE(Open().contains("Assets/b.xml"));
}

TEST_F(ContentSources, AFaultNamesItsFileAndItsCause) {
    for (auto [inside, cause] : {std::pair<Text, Text> {"<rect fill='{rde}'/>", "'rde' has no value"},
                                 {"<use href='Art/Shapes.svg#up'/>", "no part 'up'"},
                                 {"<use href='Art/None.svg#up'/>", "no 'Art/None.svg'"},
                                 {"<use href='Art/Shapes.svg#loop'/>", "uses itself"},
                                 {"<image href='None.png'/>", "no 'Assets/None.png'"},
                                 {"\n<g>\n", "in the 'g' of line 2"}}) {
        Sources["Assets/A.svg"] = FixedText("<svg viewBox='0 0 1 1'>" + inside + "</svg>");
        Text message;
        try {
            Look("Assets/A.png");
        } catch (const NX::FormatError& error) {
            message = error.what();
        }
        EXPECT_TRUE(message.Contains("Assets/A.svg") && message.Contains(cause)) << cause << ": " << message;
    }
}

TEST_F(ContentSources, AFileThatIsThereTwiceNamesBothSources) {
    Sources["Assets/Rooms.variants"] =
        FixedText("<variants><each table='Art/Cast.xml'><file path='{key}.svg'><svg/></file></each></variants>");
    Sources["Assets/b.png"] = FixedText("");
    try {
        Open();
        FAIL();
    } catch (const NX::FormatError& error) {
        EXPECT_STREQ(error.what(), "Assets/b.png: 'Assets/b.png' comes from Assets/Rooms.variants already.");
    }
}

TEST(SourceCache, MakesEachThingOnce) {
    const TemporaryFolder folder;
    const TemporaryVariable cache("XDG_CACHE_HOME", std::string(folder.Path));
    EXPECT_EQ(Text(engine::AsText(Cached("key", FixedText("first")))), "first");
    EXPECT_EQ(Text(engine::AsText(Cached("key", FixedText("second")))), "first");
}

}  // namespace
}  // namespace game
