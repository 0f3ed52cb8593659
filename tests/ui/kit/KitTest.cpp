#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/language/LanguageController.h"
#include "engine/ui/DropDown.h"
#include "settings/StringSetting.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"

using namespace game;

namespace {

class Kit : public TestClient {
protected:
    Kit() : TestClient({.Player = "", .Language = "tw", .ScreenSize = {960, 720}}) {}

    Handle<SceneObject> Show(std::string_view xml) {
        _layout = Template::Parse(xml, "Assets/Page.xml");
        Handle<SceneObject> root = Duplicate(_layout->Root(), GData::MainCanvas);
        Settle();
        return root;
    }

private:
    Asset<Template> _layout;
};

}  // namespace

TEST_F(Kit, ACoverInsideAButtonSwallowsThePress) {
    auto root = Show("<TextButton><Cover/></TextButton>");
    int clicks = 0;
    root->Get<Button>()->Click.Add({root.Get(), [&] { ++clicks; }});
    Engine.Click(root);
    EXPECT_EQ(clicks, 0);
    root->Child("Cover")->Hide();
    Pass(0.5);
    Engine.Click(root);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Kit, ALabelTakesItsCaptionAndItsLanguagesFont) {
    auto root = Show("<Object><Label name='A' caption='1002' look='story'/><Label name='B' text='own' look='story'/></Object>");
    auto label = root->Child("A")->Get<Label>();
    EXPECT_EQ(label->text, "確定");
    EXPECT_EQ(label->font->Family(), "Noto Serif CJK TC");
    EXPECT_EQ(Font::Default()->Path, "Assets/Bundles/Font/tw/Sans.font");
    EXPECT_EQ(root->Child("B")->Get<Label>()->text, "own");

    game::Fill(Service<GameSettingContext>().String, {{{1002, "OK"}}});
    root->Hide();
    root->Show();
    EXPECT_EQ(label->text, "OK");
}

TEST_F(Kit, ADropDownOpensAtItsChoiceAndScrolls) {
    auto month =
        Show("<Screen><DropDown name='Month' at='bottom' index='11' options='1,2,3,4,5,6,7,8,9,10,11,12'/></Screen>")->Below<DropDown>();
    Press(month);
    EXPECT_TRUE(CanPress("12"));
    EXPECT_FALSE(CanPress("1"));
    EXPECT_TRUE(World::FindNamed("12")->Find("mark")->IsShown());
    Drag("9", {0, -400});
    Press("1");
    EXPECT_EQ(month->Index(), 0);
}

TEST_F(Kit, HintsShowWhereThereIsMore) {
    auto root = Show("<ScrollArea size='300 200'><Object name='content' at='top' size='300 400'/></ScrollArea>");
    auto shown = [&] {
        Text names = "";
        for (const char* name : {"_before", "_after", "_thumb"}) names += root->Find(name)->IsVisible() ? name : "";
        return names;
    };
    EXPECT_EQ(shown(), "_after_thumb");
    Drag(root, {0, 300});
    EXPECT_EQ(shown(), "_before_thumb");
    root->Child("content")->SetHeight(100);
    Settle();
    EXPECT_EQ(shown(), "");
}
