#include "engine/assets/Archive.h"
#include "engine/assets/FileSource.h"
#include "engine/template/Template.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <gtest/gtest.h>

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

}  // namespace
}  // namespace engine
