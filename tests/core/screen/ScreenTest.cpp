#include "core/screen/ScreenExtension.h"
#include "core/screen/ScreenExtensionForRecycleList.h"
#include "core/screen/ScreenSets.h"
#include "engine/platform/Screen.h"
#include "tests/driver/BareClient.h"

using namespace game;

namespace {

class ScreenTest : public BareClient {
protected:
    ScreenTest() {
        Screen::Set({1280, 720});
        ScreenExtension::Start();
        Engine.Step();
    }
    ~ScreenTest() override {
        Screen::Set({1280, 720});
        Engine.Advance(1.1, 1.1);
    }
    void Resize(Vector2 size, std::optional<Rect> safe = {}) {
        Screen::Set(size, safe);
        Engine.Advance(1.1, 1.1);
    }
    Handle<SceneObject> Show(std::string_view layout) {
        _layout = Template::Parse(layout);
        return Duplicate(_layout->Root(), GData::MainCanvas);
    }

private:
    Asset<Template> _layout;
};

class LineSource final : public Component, public ListSource {
    COMPONENT(LineSource)
public:
    Handle<ListCell> Cell;
    int CellCount(ScrollList&) override { return 40; }
    float CellSize(ScrollList&, int) override { return 100; }
    Handle<ListCell> CellAt(ScrollList& list, int) override { return list.Take(Cell); }
};
COMPONENT_FIELDS(LineSource, Cell)

}  // namespace

TEST_F(ScreenTest, MeasuresTheScreenInUnitsOfTheDesign) {
    struct Case {
        Vector2 Screen, Design;
        float Scale;
        int Extra;
    };
    for (const auto& [screen, design, scale, extra] :
         {Case {{1920, 1080}, {1280, 720}, 1, 0}, Case {{2340, 1080}, {1560, 720}, 1, 280}, Case {{1024, 768}, {1280, 960}, 0.75f, 0}}) {
        Resize(screen);
        EXPECT_NEAR(ScreenExtension::NowScreenCalWH().X, design.X, 0.01f);
        EXPECT_NEAR(ScreenExtension::NowScreenCalWH().Y, design.Y, 0.01f);
        EXPECT_FLOAT_EQ(ScreenExtension::NowScreenCalScale(), scale);
        EXPECT_NEAR(ScreenExtension::NowScreenWDiff(), extra, 1);
        Resize({0, 0});  // minimised
        EXPECT_EQ(ScreenExtension::ScreenSize(), screen);
    }
}

TEST_F(ScreenTest, LayoutsFollowTheSizeOfTheScreen) {
    Handle<SceneObject> root = Show(R"(
        <Object stretch="all">
          <Object name="Safe" stretch="all"><with><ScreenBorderSet/></with></Object>
          <Object name="Part" stretch="all"><with><ScreenBorderSet m_MethodType="DiffRadio" m_SideType="SideLeft"/></with></Object>
          <Object name="Whole"><with><ScreenCanvasScaleSet/></with></Object>
          <Object name="Half"><with><ScreenRectWidthSet/></with></Object>
          <Object name="Cover" size="1280 720"><with><ScreenImageScaleSet/></with></Object>
        </Object>)");
    Resize({2400, 1080}, Rect {90, 30, 2220, 1050});
    EXPECT_EQ(root->Child("Safe")->CornerFrom(), Vector2(60, 20));
    EXPECT_EQ(root->Child("Safe")->CornerTo(), Vector2(-60, 0));
    EXPECT_EQ(root->Child("Part")->CornerFrom().X, 106);  // two thirds of 160
    EXPECT_EQ(root->Child("Part")->CornerTo().X, 0);
    EXPECT_NEAR(root->Child("Half")->Width(), 800, 0.01f);
    EXPECT_FLOAT_EQ(root->Child("Cover")->Scale().X, 1.25f);
    Resize({1024, 768});
    EXPECT_FLOAT_EQ(root->Child("Whole")->Scale().X, 0.75f);
    EXPECT_EQ(root->Child("Safe")->CornerFrom(), Vector2());
    EXPECT_EQ(root->Child("Part")->CornerFrom().X, 0);
}

TEST_F(ScreenTest, ListsPutMoreIntoAWiderRowAndKeepThePlace) {
    Handle<SceneObject> root = Show(R"(
        <Object stretch="all">
          <ScrollList name="List" stretch="all"/>
          <LineSource name="Rows" Cell="Cell"/>
          <ListCell name="Cell" hidden="true"/>
        </Object>)");
    Engine.Step();
    auto list = root->Child("List")->Get<ScrollList>();
    ScreenExtensionForRecycleList rows;
    rows.Init(list, root->Child("Rows")->Get<LineSource>(), {.BaseObjCount = 4, .ObjWidth = 140, .ObjHeight = 100});
    Engine.Step();
    EXPECT_EQ(rows.ShowObjCount(), 4);
    rows.ReloadToDataIndex(60);
    EXPECT_EQ(list->FirstVisible(), 15);
    Resize({2400, 1080});  // 320 units more
    EXPECT_EQ(rows.ShowObjCount(), 6);
    EXPECT_EQ(list->FirstVisible(), 10);

    root->Hide();
    Resize({1280, 720});
    EXPECT_TRUE(rows.HaveReload());
}
