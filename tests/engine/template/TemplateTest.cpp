#include "engine/assets/Archive.h"
#include "engine/assets/FileSource.h"
#include "engine/template/DataAsset.h"
#include "engine/template/Template.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

#include <gtest/gtest.h>
#include <thread>

namespace engine {
namespace {

struct Step {
    RECORD(Step)
    int32_t Min = 0;
    Array<Handle<Label>> Labels;
};
RECORD_FIELDS("Test.Step", Step, As("_min", Min), As("_labels", Labels))

class TemplateWnd final : public Component {
    COMPONENT(TemplateWnd)

public:
    Handle<Label> _title;
    Array<Handle<SceneObject>> _boxes;
    Handle<Component> _cell;
    Step _first;
    Array<Step> _steps;
    Array<Text> _words;
    Asset<Template> _held;
    float size = 0;
    int Sum = 0;

    void Add(int number) { Sum += number; }
};
COMPONENT_FIELDS(TemplateWnd, _title, _boxes, _cell, _first, _steps, _words, _held, size)
COMPONENT_OPERATIONS(TemplateWnd, Add)

class TemplateTest : public testing::Test {
protected:
    TestEngine engine;

    Handle<TemplateWnd> Open(std::string_view text) { return Duplicate<TemplateWnd>(TestEngine::LoadTemplate(text)); }
};

TEST_F(TemplateTest, FillsFieldsOfEveryKind) {
    auto wnd = Open(R"(<TemplateWnd _title="Title" _boxes="Left, Row/Box" size="30 40">
        <set field="size" value="3"/>
        <set field="_first" _min="4" _labels="Title, Box/Name"/>
        <list field="_steps"><item _min="1"/><item _min="2"><set field="_labels" value="Title"/></item></list>
        <list field="_words"><item>one &amp; two</item><item/></list>
        <Label name="Title" text="Hello" align="top-left" tag="T" hidden="true"/>
        <Object name="Left"/>
        <Object name="Row"><Image name="Box" color="#FF000080"><Label name="Name"/></Image></Object>
    </TemplateWnd>)");
    EXPECT_EQ(wnd->_title->text, "Hello");
    EXPECT_EQ(wnd->_title->align, Anchor::TopLeft);
    EXPECT_FALSE(wnd->_title->IsShown());
    EXPECT_EQ(wnd->_title->Object().Tag(), "T");
    ASSERT_EQ(wnd->_boxes.Count(), 2u);
    EXPECT_EQ(wnd->_boxes[1], wnd->Object().Child("Row/Box"));
    EXPECT_EQ(wnd->size, 3);
    EXPECT_EQ(wnd->Object().Width(), 30);
    EXPECT_EQ(wnd->_first.Min, 4);
    EXPECT_EQ(wnd->_first.Labels[1]->Object().Name(), "Name");
    ASSERT_EQ(wnd->_steps.Count(), 2u);
    EXPECT_EQ(wnd->_steps[1].Labels[0], wnd->_title);
    EXPECT_EQ(wnd->_words, (Array<Text> {"one & two", ""}));
}

TEST_F(TemplateTest, PlacesObjects) {
    struct {
        const char* Attributes;
        Rect Place;  // on a parent of 400 × 200, from its left bottom corner
    } cases[] {
        {"", {150, 50, 100, 100}},
        {"size='40 20' pos='10 -5'", {190, 85, 40, 20}},
        {"anchor='top-right' size='40 20' pos='-20 -10'", {360, 180, 40, 20}},
        {"anchor='left' pivot='0 0.5' size='40 20'", {0, 90, 40, 20}},
        {"stretch='all'", {0, 0, 400, 200}},
        {"stretch='all' inset='10 20 30 40'", {10, 20, 360, 140}},
        {"stretch='width' anchor='top' pos='0 -30' size='0 20' inset='5'", {5, 160, 390, 20}},
        {"anchor='0.5 0 1 0.5' inset='10 0 0 0'", {210, 0, 190, 100}},
        {"stretch='height' size='50 7' pivot='1 0' pos='0 3'", {150, 3, 50, 200}},
    };
    for (const auto& [attributes, place] : cases) {
        auto file = TestEngine::LoadTemplate(std::string("<Panel size='400 200' pivot='0 0'><Panel ") + attributes + "/></Panel>");
        auto child = Duplicate(file->Root())->Child(0);
        Rect bounds = child->Bounds();
        Vector3 corner = child->Position() + Vector3(bounds.X, bounds.Y);
        EXPECT_EQ((Rect {corner.X, corner.Y, bounds.Width, bounds.Height}), place) << attributes;
    }
}

TEST_F(TemplateTest, BindsOperations) {
    auto wnd = Open(R"(<TemplateWnd>
        <Button name="Five"><on event="Click" call="Add" int="5"/></Button>
        <Image name="Two"><on event="Down" target="TemplateWnd" call="Add" int="2"/></Image>
    </TemplateWnd>)");
    auto copy = Duplicate(wnd);
    wnd->Object().Child("Five")->Get<Button>()->Click.Raise();
    wnd->Object().Child("Two")->Pointer(PointerKind::Down).Raise({});
    EXPECT_EQ(wnd->Sum, 7);
    copy->Object().Child("Five")->Get<Button>()->Click.Raise();
    EXPECT_EQ(copy->Sum, 5);

    // `target` tells two components of one class apart.
    auto pair = Duplicate<SceneObject>(TestEngine::LoadTemplate(R"(<Panel>
        <on event="Click" target="B" call="Add" int="3"/>  <with><TemplateWnd name="A"/><TemplateWnd name="B"/></with></Panel>)"));
    pair->Pointer(PointerKind::Click).Raise({});
    EXPECT_EQ(pair->AllBelow<TemplateWnd>()[0]->Sum, 0);
    EXPECT_EQ(pair->AllBelow<TemplateWnd>()[1]->Sum, 3);
}

TEST_F(TemplateTest, ErrorsNameThePlace) {
    for (auto [text, error] : {
             std::pair("<TemplateWnd>", "Template, line 1, column "),
             std::pair("<Wnd/>", "line 1, column 2: there is no component \"Wnd\"."),
             std::pair("<Panel>\n <Drawable/></Panel>", "line 2, column 3: there is no component"),
             std::pair("<Label\n txt='a'/>", "line 2, column 2: Label has no field \"txt\"."),
             std::pair("<Label fontSize='big'/>", "column 8: \"big\" is no value for fontSize."),
             std::pair("<Panel size='1'/>", "\"1\" is no value for size."),
             std::pair("<Panel pos='nan 1'/>", "\"nan 1\" is no value for pos."),
             std::pair("<Panel anchor='up'/>", "\"up\" is no place."),
             std::pair("<Panel name='a b'/>", "\"a b\" is no name."),
             std::pair("<Panel layer='32'/>", "layers go from 0 to 31."),
             std::pair("<TemplateWnd _title='Name'/>", "there is no object \"Name\"."),
             std::pair("<TemplateWnd _title='A/B'><Panel name='A'/></TemplateWnd>", "there is no object \"A/B\"."),
             std::pair("<TemplateWnd _title='Box'><Image name='Box'/></TemplateWnd>", "\"Box\" is no value for _title."),
             std::pair("<TemplateWnd _title='L'><Label name='L'/><Panel><Label name='L'/></Panel></TemplateWnd>", "fits several objects"),
             std::pair("<TemplateWnd><on event='Clack' call='Add'/></TemplateWnd>", "There is no event Clack on TemplateWnd."),
             std::pair("<TemplateWnd><on event='Click' call='Ad'/></TemplateWnd>", "There is no operation Ad on TemplateWnd."),
             std::pair("<TemplateWnd><on evnt='Click'/></TemplateWnd>", "this has no meaning here."),
             std::pair("<TemplateWnd><set field='_none' value='1'/></TemplateWnd>", "TemplateWnd has no field \"_none\"."),
             std::pair("<TemplateWnd><set field='_first' Min='1'/></TemplateWnd>", "Test.Step has no field \"Min\"."),
             std::pair("<TemplateWnd><list field='_title'/></TemplateWnd>", "_title is no list."),
             std::pair("<TemplateWnd><list field='_words'><one/></list></TemplateWnd>", "a list holds <item> elements."),
             std::pair("<Panel><with><Nothing/></with></Panel>", "there is no component \"Nothing\"."),
             std::pair("<Panel><whit/></Panel>", "<whit> has no meaning here."),
             std::pair("<panel/>", "this is no template."),
         }) {
        try {
            TestEngine::LoadTemplate(text);
            ADD_FAILURE() << text;
        } catch (const FormatError& found) {
            EXPECT_TRUE(found.Message().Contains(error)) << text << ": " << found.Message();
        }
    }
}

/// Templates that refer to each other, from an archive in memory.
class TemplateFilesTest : public TemplateTest {
protected:
    Archive archive;

    void Open(std::initializer_list<std::pair<const char*, std::string_view>> files) {
        Array<ArchiveEntry> entries;
        for (auto [path, text] : files) entries.Add({path, Bytes(text.begin(), text.end())});
        archive = Archive::Open(WriteArchive(std::move(entries)));
    }
    std::string Errors() {
        std::string errors;
        for (const LogLine& line : engine.TakeLog()) errors += std::string(line.Message) + "\n";
        return errors;
    }
};

TEST_F(TemplateFilesTest, IncludesCopiesThatCanBeChanged) {
    Open({{"a/Item.xml", "<Button size='50 60' color='#FF0000'><Label name='Count' text='1'/></Button>"},
          {"a/Wnd.xml",
           "<TemplateWnd _title='Second/Count' _boxes='First, Second'><Include name='First' template='./Item'/>"
           "<Include name='Second' template='a/Item' pos='9 0' color='#00FF00'><Panel name='More'/></Include></TemplateWnd>"}});
    auto wnd = Duplicate<TemplateWnd>(FindAsset<Template>("a/wnd"));
    EXPECT_EQ(Errors(), "");
    EXPECT_EQ(wnd->_title->Object().Parent(), wnd->_boxes[1]);
    EXPECT_EQ(wnd->_boxes[1]->Size(), (Vector2 {50, 60}));
    EXPECT_EQ(wnd->_boxes[0]->Get<Image>()->color, (Color {1, 0, 0}));
    EXPECT_EQ(wnd->_boxes[1]->Get<Image>()->color, (Color {0, 1, 0}));
    EXPECT_TRUE(wnd->_boxes[1]->Child("More"));
}

/// Remembers which thread has decoded it.
class Decoded final : public AssetObject {
public:
    static const AssetKind Kind;
    std::thread::id Thread = std::this_thread::get_id();
};
const AssetKind Decoded::Kind {"Decoded", ".decoded", [](const AssetFile&) -> AnyAsset { return std::make_shared<Decoded>(); }};

TEST_F(TemplateFilesTest, AWorkerAlsoDecodesWhatItsWidgetsName) {
    Open({{"Assets/Wnd.xml", "<Panel><Panel><Outer/></Panel></Panel>"},
          {"Assets/Bundles/GUI/Widgets/Outer.xml", "<Panel><Inner/></Panel>"},
          {"Assets/Bundles/GUI/Widgets/Inner.xml", "<Panel name='Assets/Large.decoded'/>"},
          {"Assets/Large.decoded", "large"}});
    const auto load = archive.LoadAsync<Template>("Assets/Wnd");
    while (!load.IsDone()) engine.Step();
    EXPECT_TRUE(load.GetAsset());
    EXPECT_NE(FindAsset<Decoded>("Assets/Large")->Thread, std::this_thread::get_id());
}

TEST_F(TemplateFilesTest, TwoTemplatesMayNameEachOtherAsPatterns) {
    Open({{"A.xml", "<TemplateWnd name='A' _cell='@B'/>"}, {"B.xml", "<TemplateWnd name='B' _cell='@./A'/>"}});
    auto first = FindAsset<Template>("A");
    std::weak_ptr<const Pattern> objects = first->Objects(), others = FindAsset<Template>("B")->Objects();
    auto wnd = Duplicate<TemplateWnd>(first);
    first = nullptr;
    archive.Close();
    archive = {};
    // The copy keeps both, and so do copies of copies.
    auto second = Duplicate(wnd->_cell);
    wnd->Object().Destroy();
    engine.Step();
    ASSERT_TRUE(second);
    auto third = Duplicate(second.As<TemplateWnd>()->_cell);
    EXPECT_EQ(third->Object().Name(), "A (copy)");
    third->Object().Destroy();
    second->Object().Destroy();
    engine.Step();
    EXPECT_TRUE(objects.expired());
    EXPECT_TRUE(others.expired());
    EXPECT_EQ(Errors(), "");
}

TEST_F(TemplateFilesTest, AFaultInOneFileLeavesTheOthersUsable) {
    Open({{"Circle.xml", "<Panel><Include template='Circle2'/></Panel>"},
          {"Circle2.xml", "<Panel><Include template='Circle'/></Panel>"},
          {"Holds.xml", "<TemplateWnd _held='Held'/>"},
          {"Held.xml", "<TemplateWnd _cell='@Holds'/>"},
          {"Lost.xml", "<TemplateWnd _cell='@Nowhere'><Include template='Gone'/><Image sprite='None'/></TemplateWnd>"}});
    FindAsset<Template>("Circle");
    EXPECT_NE(Errors().find("Circle2.xml, line 1, column 17: a template cannot include itself."), std::string::npos);
    EXPECT_FALSE(FindAsset<Template>("Holds"));
    EXPECT_NE(Errors().find("two templates cannot hold each other"), std::string::npos);
    auto lost = Duplicate<TemplateWnd>(FindAsset<Template>("Lost"));
    ASSERT_TRUE(lost);
    EXPECT_FALSE(lost->_cell);
    EXPECT_EQ(lost->Object().ChildCount(), 2);
}

TEST_F(TemplateFilesTest, TooMuchDepthIsAnErrorAndNoCrash) {
    constexpr int kElements = 100'000, kFiles = 300;
    std::string deep;
    for (int i = 0; i < kElements; ++i) deep += "<Panel>";
    for (int i = 0; i < kElements; ++i) deep += "</Panel>";
    Array<ArchiveEntry> entries {{"Deep.xml", Bytes(deep.begin(), deep.end())}};
    for (int i = 0; i < kFiles; ++i) {
        const std::string text = "<TemplateWnd _cell='@" + std::to_string(i + 1) + "'/>";
        entries.Add({std::to_string(i) + ".xml", Bytes(text.begin(), text.end())});
    }
    archive = Archive::Open(WriteArchive(std::move(entries)));
    EXPECT_FALSE(FindAsset<Template>("Deep"));
    EXPECT_NE(Errors().find("the objects lie too deep in each other"), std::string::npos);
    EXPECT_TRUE(FindAsset<Template>("0"));
    EXPECT_NE(Errors().find("too many assets refer to one another"), std::string::npos);
}

TEST_F(TemplateFilesTest, AControllerMayCallOnlyOperationsOfItsOwnObject) {
    Open({{"a.controller", "<controller><state name='In' seconds='1'><event at='end' call='Add' int='1'/></state></controller>"},
          {"good.xml", "<TemplateWnd><with><StatePlayer file='./a.controller'/></with></TemplateWnd>"},
          {"bad.xml", "<Panel><with><StatePlayer file='./a.controller'/></with></Panel>"}});
    EXPECT_TRUE(FindAsset<Template>("good"));
    EXPECT_FALSE(FindAsset<Template>("bad"));
    EXPECT_NE(Errors().find("the controller calls Add"), std::string::npos);
}

TEST_F(TemplateFilesTest, AControllerThatMovesWhatIsNotThereIsAWarning) {
    Open({{"a.controller", "<controller><state><track object='Box' pos='0 0 0'/></state></controller>"},
          {"good.xml", "<Panel><with><StatePlayer file='./a.controller'/></with><Object name='Box'/></Panel>"},
          {"deeper.xml", "<Panel><with><StatePlayer file='./a.controller'/></with><Panel><Object name='Box'/></Panel></Panel>"}});
    EXPECT_TRUE(FindAsset<Template>("good"));
    EXPECT_EQ(Errors(), "");
    EXPECT_TRUE(FindAsset<Template>("deeper"));
    EXPECT_NE(Errors().find("deeper.xml, line 1, column 2: the controller moves Box"), std::string::npos);
}

TEST_F(TemplateFilesTest, ADataFileHoldsARecord) {
    Open({{"a.data", "<Step _min='3'/>"}, {"b.data", "<Stp/>"}, {"c.data", "<Step _max='3'/>"}});
    EXPECT_EQ(FindAsset<DataAsset>("a")->Get<Step>()->Min, 3);
    EXPECT_EQ(Errors(), "");
    EXPECT_FALSE(FindAsset<DataAsset>("b"));
    EXPECT_NE(Errors().find("b.data, line 1, column 2: there is no record \"Stp\"."), std::string::npos);
    EXPECT_FALSE(FindAsset<DataAsset>("c"));
    EXPECT_NE(Errors().find("Test.Step has no field \"_max\"."), std::string::npos);
}

TEST_F(TemplateFilesTest, ScenesAreFoundByName) {
    Open({{"Title.scene", "<Scene><Object name='Camera' tag='MainCamera'><with><Camera/></with></Object><Canvas/></Scene>"}});
    World::LoadScene("Title");
    engine.Step();
    ASSERT_EQ(World::Roots().Count(), 2u);
    EXPECT_EQ(World::SceneOf(World::Roots()[0]), "Title");
    EXPECT_TRUE(World::MainCamera());
}

}  // namespace
}  // namespace engine
