#include "engine/assets/Archive.h"
#include "engine/platform/Platform.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteView.h"
#include "engine/scene/OptionalHandle.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Format.h"
#include "tests/engine/TemporaryFolder.h"

#include <gtest/gtest.h>

namespace engine {

struct NamedPart {
    Handle<Label> _words;
    RECORD(NamedPart)
};
RECORD_FIELDS("NamedPart", NamedPart, _words)

class NamedWnd final : public Component {
    COMPONENT(NamedWnd)

public:
    Handle<Label> _title;
    OptionalHandle<Button> _extra;
    Array<Handle<SceneObject>> _stars;
    Array<NamedPart> _parts;
};
COMPONENT_FIELDS(NamedWnd, _title, _extra, _stars, _parts)

namespace {

class ExpansionTest : public testing::Test {
protected:
    TemporaryFolder folder;
    TestEngine engine;
    Asset<Template> layout;

    ExpansionTest() {
        for (auto [name, xml] : {
                 std::pair<Text, Text> {"Theme", R"(<theme><color name="ink" value="#FF0000"/><Label color="$ink"/>
                    <Label look="big" fontSize="40"/><Label look="faint" color="$ink/0"/><Box look="wide" width="300"/></theme>)"},
                 {"Kit/Box", R"(<Object><param width="50" title="" label="Title" foot=""/>
<Label name="$label" text="$title" size="$width 10"/><Object name="Inside"><slot/></Object>
<Object if="$foot" name="Foot"><slot name="foot"/></Object></Object>)"},
                 {"Kit/Button", R"(<Button size="7 8"/>)"},
                 {"Kit/Line", R"(<Object stretch="width" size="0 30"/>)"},
                 {"Kit/Ground", R"(<Object stretch="all"/>)"},
             }) {
            WriteFile(folder.Path + "/GUI/" + name + ".xml", AsBytes(xml));
        }
        BuiltIn::Use(Archive::OpenFolder(folder.Path, "Assets/Resources/"));
    }
    ~ExpansionTest() override { BuiltIn::Use(Archive::OpenFolder(Platform::ProgramData() + "/Resources", "Assets/Resources/")); }

    Handle<SceneObject> Make(std::string_view xml) {
        layout = Template::Parse(xml, "Assets/Wnd.xml");
        return Duplicate(layout->Root());
    }
    std::string Fault(std::string_view xml) {
        try {
            Make(xml);
        } catch (const FormatError& error) {
            return error.what();
        }
        std::string warnings;
        for (const LogLine& line : engine.TakeLog()) warnings += line.Message;
        return warnings;
    }
};

TEST_F(ExpansionTest, LooksAddUpAndTheElementHasTheLastWord) {
    auto root = Make("<Object><Label name='A' look='big faint' text='$$ink $5'/><Label name='B' look='big' fontSize='9'/></Object>");
    auto a = root->Child("A")->Get<Label>(), b = root->Child("B")->Get<Label>();
    EXPECT_EQ(a->fontSize, 40);
    EXPECT_EQ(a->color, (Color {1, 0, 0, 0}));
    EXPECT_EQ(a->text, "$ink $5");
    EXPECT_EQ(b->fontSize, 9);
    EXPECT_EQ(b->color, (Color {1, 0, 0}));
}

TEST_F(ExpansionTest, PiecesTakeParametersAndContent) {
    auto root = Make(R"(<Object><Box name="A" look="wide" title="Hi" pos="3 4"><Box name="B"/><Button slot="foot"/></Box></Object>)");
    EXPECT_EQ(root->Child("A")->AnchorPosition(), Vector3(3, 4, 0));
    EXPECT_EQ(root->Child("A/Title")->Get<Label>()->text, "Hi");
    EXPECT_EQ(root->Child("A/Title")->Width(), 300);
    EXPECT_EQ(root->Child("A/Inside/B/Title")->Width(), 50);
    EXPECT_EQ(root->Child("A/Foot/Button")->Size(), Vector2(7, 8));
    EXPECT_FALSE(root->Child("A/Inside/B/Foot"));
}

TEST_F(ExpansionTest, APieceOnAnEdgeStaysStretchedAlongItUnlessItGetsASize) {
    for (auto [piece, size] : {
             std::pair {"Line at='bottom'", Vector2(400, 30)},
             {"Line anchor='top' size='0 50'", {400, 50}},
             {"Line at='top' size='60 50'", {60, 50}},
             {"Include template='Assets/Resources/GUI/Kit/Line' at='top'", {400, 30}},
             {"Ground at='left' size='70 0'", {70, 200}},
             {"Ground at='left' size='0 70'", {0, 70}},  // a width of 0 stays 0, for objects that fit their content
             {"Ground anchor='0 0 0.5 1'", {200, 200}},
         }) {
        EXPECT_EQ(Make(std::string("<Object size='400 200'><") + piece + "/></Object>")->Child(0)->Size(), size) << piece;
    }
}

TEST_F(ExpansionTest, FieldsFindTheObjectsOfTheirNames) {
    auto root = Make(R"(<NamedWnd><Box label="_title" title="own"/><Object name="_stars" tag="1"/><Object name="_stars" tag="2"/>
        <Object name="_parts"><Label name="_words" text="a"/></Object><Object name="_parts"><Label name="_words" text="b"/></Object>
        <NamedWnd name="Inner" _stars=""><Label name="_title" text="inner"/></NamedWnd></NamedWnd>)");
    auto wnd = root->Get<NamedWnd>();
    EXPECT_EQ(wnd->_title->text, "own");
    EXPECT_TRUE(wnd->_title->Object().IsWithin(*root));
    EXPECT_EQ(root->Child("Inner")->Get<NamedWnd>()->_title->text, "inner");
    ASSERT_EQ(wnd->_stars.Count(), 2u);
    EXPECT_EQ(wnd->_stars[1]->Tag(), "2");
    EXPECT_EQ(wnd->_parts[1]._words->text, "b");
    EXPECT_TRUE(engine.TakeLog().IsEmpty());

    // A name in the layout goes before the same name inside a piece.
    wnd = Make("<NamedWnd _title='Title' _stars=''><Box><Label name='Title' text='mine'/></Box></NamedWnd>")->Get<NamedWnd>();
    EXPECT_EQ(wnd->_title->text, "mine");
}

TEST_F(ExpansionTest, FaultsNameThePlaceWhereTheyWereWritten) {
    for (auto [xml, fault] : {
             std::pair {"<NamedWnd _stars=''/>", "Assets/Wnd.xml, line 1, column 2: NamedWnd._title is not bound"},
             {"<NamedWnd><Object name='_title'/></NamedWnd>", "NamedWnd._title needs a Label"},
             {"<NamedWnd><Label name='_title'/><Label name='_title'/></NamedWnd>", "NamedWnd._title fits several objects"},
             {"<Object>\n<Label color='$pink'/></Object>", "Wnd.xml, line 2, column 8: $pink is neither"},
             {"<Label look='huge'/>", "Wnd.xml, line 1, column 8: the theme has no look \"huge\""},
             {"<Object>\n<Box titel='x'/></Object>", "Wnd.xml, line 2, column 6: Object has no field \"titel\""},
             {"<Box label='a b'/>", "\"a b\" is no name"},
             {"<Box width='x'/>", "Kit/Box.xml, line 2"},
             {"<Box><Label slot='head'/></Box>", "Box has no slot \"head\""},
             {"<Object>\n<Line at='top-left'/></Object>", "Wnd.xml, line 2, column 7: this place ends the stretch \"width\""},
             {"<Object><Ground at='top'/></Object>", "this place ends the stretch \"all\""},
             {"<Object><Label grow='1'/></Object>", "only what lies in a Row or Column"},
         }) {
        std::string found = Fault(xml);
        EXPECT_NE(found.find(fault), found.npos) << found;
    }
}

TEST_F(ExpansionTest, AFewSmallFilesCannotKeepItBusy) {
    for (int i = 0; i < 40; ++i) {
        const Text next = Format("{0}", i + 1);
        WriteFile(Format("{0}/GUI/Kit/Say{1}.xml", folder.Path, i),
                  AsBytes(Format(R"(<Object><param a=""/><Say{0} a="$a$a"/></Object>)", next)));
        WriteFile(Format("{0}/GUI/Kit/Hold{1}.xml", folder.Path, i),
                  AsBytes(Format("<Object><Hold{0}><slot/><slot/></Hold{0}></Object>", next)));
    }
    WriteFile(folder.Path + "/GUI/Kit/Hold40.xml", AsBytes("<Object><slot/></Object>"));
    BuiltIn::Use(Archive::OpenFolder(folder.Path, "Assets/Resources/"));
    EXPECT_TRUE(Text(Fault("<Say0 a='ha'/>")).Contains("the values are too long"));
    EXPECT_TRUE(Text(Fault("<Hold0/>")).Contains("there are too many objects"));
}

TEST_F(ExpansionTest, AColumnGivesALabelItsHeightAndTheRestToWhatGrows) {
    auto root = Make(R"(<Column size="200 400" padding="10"><Label name="Words" text="one&#10;two&#10;three"/>
        <Column name="Rest" grow="1"><Object name="Inner" grow="1"/></Column><Object name="Foot" size="50 30"/></Column>)");
    RebuildLayout(root);
    auto words = root->Child("Words");
    EXPECT_EQ(words->Size(), Vector2(180, words->Get<Label>()->PreferredHeight()));
    EXPECT_NEAR(root->Child("Rest/Inner")->Height(), 350 - words->Height(), 0.01f);
    EXPECT_NEAR(root->Child("Foot")->Position().Y, -175, 0.01f);
}

TEST_F(ExpansionTest, OneLayoutPlacesAColumnInsideAColumn) {
    auto root = Make("<Column size='200 400'><Column name='Inner'><Object name='Item' size='50 30'/></Column></Column>");
    RebuildLayout(root);
    EXPECT_EQ(root->Child("Inner")->Height(), 30);
    EXPECT_EQ(root->Child("Inner/Item")->Position().Y, 0);
}

TEST_F(ExpansionTest, SizeSetsTheFieldOfAComponentThatHasOne) {
    EXPECT_EQ(Make("<SpriteView size='3 4'/>")->Get<SpriteView>()->size, Vector2(3, 4));
    EXPECT_EQ(Make("<Particles size='5'/>")->Get<Particles>()->size, 5);
}

TEST_F(ExpansionTest, AnImageIsPlainOnlyWithAColourAndNoSprite) {
    EXPECT_TRUE(Make("<Image color='$ink'/>")->Get<Image>()->plain);
    EXPECT_FALSE(Make("<Image/>")->Get<Image>()->plain);
    EXPECT_FALSE(Make("<Image color='$ink' sprite='./lost.png'/>")->Get<Image>()->plain);
}

}  // namespace
}  // namespace engine
