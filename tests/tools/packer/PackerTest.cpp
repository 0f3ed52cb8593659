#include "engine/assets/Archive.h"
#include "engine/assets/AssetFiles.h"
#include "engine/assets/Manifest.h"
#include "engine/render/Sprite.h"
#include "libs/settings/SettingContextSeriailization.h"
#include "settings/Captions.h"
#include "settings/Texts.h"
#include "tests/driver/SampleContent.h"
#include "tests/engine/TemporaryFolder.h"
#include "tools/packer/ArchivePacker.h"
#include "tools/packer/AtlasPacker.h"
#include "tools/packer/TablePacker.h"
#include "tools/packer/TemplateChecker.h"

#include <gtest/gtest.h>

namespace game {
namespace {

class Files final : public engine::FileSource {
public:
    explicit Files(std::map<Text, Text> files) : _files(std::move(files)) {
        for (const auto& [path, content] : _files) _paths.Add(path);
    }
    Bytes Read(uint32_t index) const override {
        const Text& content = _files.at(_paths[index]);
        return {content.View().begin(), content.View().end()};
    }

private:
    std::map<Text, Text> _files;
};

std::shared_ptr<engine::Manifest> ReadManifest(const Bytes& archive) {
    auto files = engine::OpenZip(archive);
    Bytes xml = files->Read(0);
    return engine::Manifest::Parse({reinterpret_cast<const char*>(xml.begin()), xml.Count()});
}

TEST(ArchivePacker, MakesAnArchiveOfEachFolderAndFindsWhatItNeeds) {
    auto packed = PackArchives(Files({{"Assets/Bundles/A/Wnd.xml", "<Wnd _cell='@Assets/Bundles/B/Cell' icon='./box.png, ./box.png#top'/>"},
                                      {"Assets/Bundles/A/box.png", "\x89PNG"},
                                      {"Assets/Bundles/B/Cell.xml", "<Cell><list><item>Assets/Bundles/Voice/hi.MP3</item></list></Cell>"},
                                      {"Assets/Bundles/Voice/hi.mp3", "sound"},
                                      {"Assets/Resources/Alert.xml", "<Alert/>"},
                                      {"Assets/Story/en/1/text.xml", "<root/>"},
                                      {"Assets/Story/en/2/text.xml", "<root/>"}}),
                               {.Singles = {"Assets/Bundles/Voice"}, .Wholes = {"Assets/Story/en"}}, "windows");
    auto manifest = ReadManifest(packed.at("windows"));
    EXPECT_EQ(manifest->Names(), (Array<Text> {"assets-bundles-a", "assets-bundles-b", "assets-bundles-voice-hi_mp3", "assets-story-en"}));
    EXPECT_EQ(manifest->Needs("assets-bundles-a"), (Array<Text> {"assets-bundles-b", "assets-bundles-voice-hi_mp3"}));
    const Bytes& archive = packed.at("assets-bundles-a");
    EXPECT_EQ(manifest->Hash("assets-bundles-a"), engine::Hash128::Of({archive.begin(), archive.Count()}));
    EXPECT_EQ(engine::OpenZip(archive)->Paths().Count(), 2u);
}

TEST(ArchivePacker, NamesEveryMissingFile) {
    try {
        PackArchives(Files({{"Assets/Bundles/A/Wnd.xml", "<Wnd a='./no.png' b='Assets/Bundles/C/Cell'><A if=''><B c='./'/></A></Wnd>"}}),
                     {}, "windows");
        FAIL();
    } catch (const FormatError& error) {
        EXPECT_STREQ(error.what(),
                     "Assets/Bundles/A/Wnd.xml: there is no 'Assets/Bundles/A/no.png'.\n"
                     "Assets/Bundles/A/Wnd.xml: there is no 'Assets/Bundles/C/Cell'.\n");
    }
}

TEST(TemplateChecker, PassesTheSampleWorldAndNamesTheFaultsOfOthers) {
    auto tables = TablePacker("content/Assets/Resources/setting").Load("tw");
    EXPECT_EQ(FindTemplateFaults(PackAtlases(*SampleContent()), tables->String), "");

    TemporaryFolder folder;
    for (auto [name, xml] : {std::pair<Text, Text> {"Good.xml", "<Object><Label name='A'/></Object>"},
                             {"Field.xml", "<Object>\n<Label hight='3'/></Object>"},
                             {"Picture.xml", "<Image sprite='./no.png'/>"},
                             {"Broken.xml", "<Object>"},
                             {"data.xml", "<root hight='3'/>"}})
        engine::WriteFile(folder.Path + "/Bundles/" + name, engine::AsBytes(xml));
    Text faults = FindTemplateFaults(engine::OpenFolder(folder.Path, "Assets/"), tables->String);
    EXPECT_TRUE(faults.Contains("Field.xml, line 2, column 8") && faults.Contains("Picture.xml: There is no") &&
                faults.Contains("Broken.xml"))
        << faults;
    EXPECT_FALSE(faults.Contains("Good.xml") || faults.Contains("data.xml")) << faults;
}

Text PngOf(int width, int height, uint32_t color) {
    engine::Picture picture(width, height);
    std::ranges::fill(picture.Pixels(), color);
    Bytes file = picture.ToPng();
    return std::string_view(reinterpret_cast<const char*>(file.begin()), file.Count());
}

TEST(AtlasPacker, JoinsPicturesAndMakesBlankSprites) {
    constexpr Text folder = "Assets/Bundles/Items/";
    auto files = std::make_shared<Files>(
        std::map<Text, Text> {{folder + "Items.spriteatlas",
                               Text(R"(<atlas><sprite name="item_101" file="a.png" border="1 2 3 4"/><sprite name="wide" file="b.png"/>
            <blank name="門" size="31 40"/></atlas>)")},
                              {folder + "a.png", PngOf(33, 20, 0xFF112233)},
                              {folder + "b.png", PngOf(2047, 5, 0xFF445566)},
                              {folder + "free.png", PngOf(1, 1, 0xFF000000)}});
    auto packed = PackAtlases(*files);
    EXPECT_FALSE(packed->Paths().Contains(folder + "a.png"));
    EXPECT_TRUE(packed->Paths().Contains(folder + "free.png"));

    auto opened = engine::AssetFiles::Open(packed);
    auto atlas = engine::Asset<engine::SpriteAtlas>::From(
        engine::AssetFiles::Take(opened->Find(&engine::SpriteAtlas::Kind, folder + "Items.spriteatlas")));
    auto expect = [&](std::string_view name, int width, int height, uint32_t color) {
        auto sprite = atlas->Find(name);
        ASSERT_TRUE(sprite) << name;
        const engine::PixelRect& area = sprite->Piece;
        EXPECT_TRUE(area.Width() == width && area.Height() == height) << name;
        for (int y = area.Top; color && y < area.Bottom; ++y) {
            EXPECT_EQ(std::count(sprite->Page.RowAt(y) + area.Left, sprite->Page.RowAt(y) + area.Right, color), width) << name;
        }
    };
    expect("item_101", 33, 20, 0xFF112233);
    expect("wide", 2047, 5, 0xFF445566);
    expect("門", 31, 40, 0);
    EXPECT_EQ(atlas->Find("item_101")->Border, (engine::Sides {1, 2, 3, 4}));
    EXPECT_EQ(atlas->All()[0]->Name, "item_101");
    opened->Close();

    auto broken = std::make_shared<Files>(
        std::map<Text, Text> {{folder + "Items.spriteatlas", Text(R"(<atlas><sprite name="a" file="none.png"/></atlas>)")}});
    EXPECT_THROW(PackAtlases(*broken), FormatError);
}

TEST(TablePacker, PutsTheTextsOfALanguageInPlaceOfTheOthers) {
    constexpr Text xml = "<root><hero Name=\"燈\" Name.jp=\"灯\" Id=\"1\"><S>一</S><S>二</S><S.jp>い</S.jp><F>3</F></hero></root>";
    Text japanese = TablePacker::Translate(xml, "jp");
    EXPECT_TRUE(japanese.Contains("Name=\"灯\"") && japanese.Contains("<S>い</S><F>3</F>")) << japanese;
    EXPECT_FALSE(japanese.Contains("一"));
}

TEST(TablePacker, MakesADataFileOfEachLanguage) {
    TablePacker tables("content/Assets/Resources/setting");
    ASSERT_EQ(tables.Languages(), (Array<Text> {"tw", "jp", "en"}));
    SettingContextSeriailizationOptions options {.SerializeSecret = "elm", .SingletonSerializer = false};
    options.SerializerOptions.LocalDateTimeTransform = Serialization::LocalDateTimeTransform::KindAndTicks;
    for (auto [language, text] : {std::pair<Text, Text> {"tw", "取消"}, {"jp", "キャンセル"}, {"en", "Cancel"}}) {
        GameSettingContext settings;
        Bytes file = tables.Pack(language, "elm");
        SettingContextSeriailizationExtensions::LoadFromSerializeStream(settings, {file.begin(), file.Count()}, options);
        EXPECT_EQ(GetString(settings, 1003), text);

        GameSettingContext plain;
        const std::map<Text, Bytes> files = tables.Files(language);
        plain.LoadFromXmlFilesTogether([&](std::string_view name) { return Text(engine::AsText(files.at(name))); });
        for (uint32_t id : {1003u, TextId("Shop.Buy")}) EXPECT_EQ(GetString(plain, id), GetString(settings, id));
    }
}

}  // namespace
}  // namespace game
