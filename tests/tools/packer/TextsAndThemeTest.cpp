#include "engine/assets/Archive.h"
#include "engine/render/Drawable.h"
#include "engine/template/Template.h"
#include "settings/Captions.h"
#include "settings/StringSetting.h"
#include "tests/driver/SampleContent.h"
#include "tests/engine/TemporaryFolder.h"
#include "tools/packer/TablePacker.h"
#include "tools/packer/TemplateChecker.h"

#include <gtest/gtest.h>

namespace game {
namespace {

using namespace engine;

/// The sample world with some files added or replaced.
class Edited final : public FileSource {
public:
    explicit Edited(std::map<Text, Text> files, std::string_view start) : _sample(SampleContent(start)), _files(std::move(files)) {
        _paths = _sample->Paths();
        for (const auto& [path, content] : _files) {
            if (!_paths.Contains(path)) _paths.Add(path);
        }
    }
    Bytes Read(uint32_t index) const override {
        auto edited = _files.find(_paths[index]);
        return edited == _files.end() ? _sample->Read(index) : Bytes(edited->second.View().begin(), edited->second.View().end());
    }

private:
    std::shared_ptr<FileSource> _sample;
    std::map<Text, Text> _files;
};

TEST(Theme, OneChangedColourChangesEveryLayout) {
    const Text path = "Assets/Resources/GUI/Theme.xml";
    const Text theme = Text(AsText(ReadFile("content/" + path))).Replace("name=\"ink\" value=\"", "name=\"ink\" value=\"#00FF00\" was=\"");
    Color before;
    ASSERT_TRUE(Color::TryParse(theme.View().substr(theme.View().find("was=\"") + 5, 7), before));
    auto files = std::make_shared<Edited>(std::map<Text, Text> {{path, theme}}, "Assets/");
    BuiltIn::Use(Archive::Open(files));

    std::set<Text> changed;
    for (const Text& file : files->Paths()) {
        if (!file.Contains("/GUI/") || !file.EndsWith(".xml") || file == path) continue;
        Asset<Template> layout = FindAsset<Template>(file);
        for (const Handle<Drawable>& drawable : layout->Root()->AllBelow<Drawable>(true)) {
            EXPECT_FALSE(drawable->color.WithAlpha(1) == before) << file;
            if (drawable->color == Color {0, 1, 0}) changed.insert(layout->Name);
        }
    }
    for (const char* window : {"AlertWnd", "AlertMessage", "ShowDirectionsWnd", "BundleLoadScreen", "InputAccountScreen"}) {
        EXPECT_TRUE(changed.contains(window)) << window;
    }
    BuiltIn::Use(Archive::Open(SampleContent("Assets/Resources/")));
}

TEST(TemplateChecker, FindsOwnColoursAndWordsMissingTextsAndUnboundFields) {
    constexpr std::pair<std::string_view, std::string_view> kCases[] {
        {"<Label color='#102030'/>", "take a colour of the theme"},
        {"<Label fontSize='31'/>", "take a look"},
        {"<TextButton text='Buy now'/>", "words need a caption"},
        {"<TextButton caption='Kit.Nothing'/>", "there is no text Kit.Nothing."},
        {"<Popup title='999999'/>", "there is no text 999999."},
        {"<ShowDirectionsWnd><Popup/></ShowDirectionsWnd>", "ShowDirectionsWnd._contentText is not bound"},
        {"<Popup title='Popups.Amount'><Label text='Lv. 3' color='$good/50'/><Label caption='1002'/></Popup>", ""},
    };
    auto pathOf = [](size_t i) { return Format("Assets/Bundles/GUI/Case{0}.xml", i); };
    std::map<Text, Text> files;
    for (size_t i = 0; i < std::size(kCases); ++i) files[pathOf(i)] = kCases[i].first;
    auto tables = TablePacker("content/Assets/Resources/setting").Load("en");
    Array<Text> faults = FindTemplateFaults(std::make_shared<Edited>(files, "Assets/Resources/"), tables->String).Split("\n", true);
    for (size_t i = 0; i < std::size(kCases); ++i) {
        auto isIt = [&](const Text& fault) { return fault.Contains(pathOf(i)) && fault.Contains(kCases[i].second); };
        EXPECT_EQ(std::ranges::any_of(faults, isIt), !kCases[i].second.empty()) << kCases[i].first;
    }
}

class Captions : public testing::Test {
protected:
    TemporaryFolder Folder;

    Captions() { Write("tw/string.xml", "<root><string id='1' text='一' text.jp='いち' text.en='One'/></root>"); }
    void Write(const Text& file, std::string_view xml) { WriteFile(Folder.Path + "/" + file, AsBytes(xml)); }
};

TEST_F(Captions, JoinTheTextsUnderTheNameOfTheirFile) {
    Write("tw/captions/Shop.xml", "<captions><Buy en='Buy' tw='買' jp='買う'/><text id='2' en='Two' tw='二' jp='に'/></captions>");
    Write("tw/captions/Guild.xml", "<captions><Buy en='Get' tw='換' jp='交換'/></captions>");
    Text english = TablePacker::Translate(ReadTableFile(Folder.Path + "/tw", "string.xml"), "en");
    for (auto [name, words] : {std::pair {"Shop.Buy", "Buy"}, {"Guild.Buy", "Get"}, {"2", "Two"}}) {
        EXPECT_TRUE(english.Contains(Format("id=\"{0}\" caption=\"{1}\" text=\"{2}\"", TextId(name), name, words))) << english;
    }
    Write("tw/captions/Tower.xml", "<captions><text id='2' tw='貳'/></captions>");
    EXPECT_THROW(ReadTableFile(Folder.Path + "/tw", "string.xml"), FormatError);
}

TEST_F(Captions, TextsThatLackALanguageAreReported) {
    Write("tw/captions/Shop.xml", "<captions><Buy en='Buy' jp='買う'/><Ok tw='OK'/></captions>");
    Write("tw/item.xml", "<root><item Id='1' Kind='是' Name='燈' Name.jp='灯'/><item Id='2' Name='門'/><item Id='3' Name='{0}'/></root>");
    EXPECT_EQ(TablePacker(Folder.Path).FindUntranslated(),
              "item.xml: Name of 1 lacks en.\nitem.xml: Name of 2 lacks jp.\nitem.xml: Name of 2 lacks en.\n"
              "string.xml: text of Shop.Buy lacks tw.\nstring.xml: text of Shop.Ok lacks jp.\nstring.xml: text of Shop.Ok lacks en.\n");

    TablePacker sample("content/Assets/Resources/setting");
    EXPECT_EQ(sample.FindUntranslated(), "");
    EXPECT_EQ(sample.FindUntranslatedWords("content"), "");
    EXPECT_EQ(sample.FindUntranslatedLocal("content/Assets/Resources/LocalSetting"), "");
    Write("tw/string.xml", "<root><string id='7' text='七'/></root>");
    EXPECT_TRUE(sample.FindUntranslatedLocal(Folder.Path).Contains("text 7 lacks en."));

    Write("content/Art/Signs.xml", "<signs><sign key='a' words='燈' words.jp='灯' words.en='Lamp'/><sign key='b' words='Gate'/></signs>");
    Write("content/Assets/dialog_text.xml", "<root><dialog_text id='1' text='Hello'/><dialog_text id='2' text='{words}'/></root>");
    Write("content/Assets/dialog_show.xml",
          "<root><dialog_show id='1' show_type='InsertHero' parameter8='Left'/>"
          "\n1\t2\t\t插入對話\t\t\t\t\t\t\t\tGirl\n</root>");
    EXPECT_EQ(sample.FindUntranslatedWords(Folder.Path + "/content"),
              "Art/Signs.xml: words of b lacks jp.\nArt/Signs.xml: words of b lacks en.\n"
              "Assets/dialog_show.xml: parameter8 of 2 lacks jp.\nAssets/dialog_show.xml: parameter8 of 2 lacks en.\n"
              "Assets/dialog_text.xml: text of 1 lacks jp.\nAssets/dialog_text.xml: text of 1 lacks en.\n");
}

}  // namespace
}  // namespace game
