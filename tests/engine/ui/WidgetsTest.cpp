/*
 * Drives the widgets through simulated clicks, drags, keys and composed text, and checks the
 * values, events and layout that follow. Each test describes its widgets in XML, which Open puts
 * on a canvas of their own and steps once before it hands back the widget asked for. Note joins an
 * event to a shared log string, and TakeLog returns and empties it, so an expected "" means that
 * no noted event came since the last look.
 */
#include "engine/input/InputQueue.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/render/Stage.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Switch.h"
#include "engine/ui/TextInput.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class WidgetsTest : public testing::Test, public Owner {
protected:
    TestEngine engine;
    std::string log;

    template <class T>
    Handle<T> Open(const std::string& text) {
        auto canvas = Duplicate<Canvas>(TestEngine::LoadTemplate("<Canvas>" + text + "</Canvas>"));
        engine.Step();
        return canvas->Object().Below<T>();
    }
    template <class... A>
    void Note(Event<A...>& event) {
        event.Add({this, [this](const A&... args) { ((log += Write(args)), ...); }});
    }
    static std::string Write(const Text& text) { return std::string(text) + ";"; }
    // Cuts the number to four characters: true gives "1.00", the index 2 gives "2.00".
    static std::string Write(double number) { return std::to_string(number).substr(0, 4) + ";"; }
    std::string TakeLog() { return std::exchange(log, {}); }
    void Compose(const char* text) {
        PostInput({.Is = InputEvent::Composing, .Text = text});
        engine.Step();
    }
};

TEST_F(WidgetsTest, AButtonThatIsOffSwallowsThePress) {
    auto back = Open<Button>("<Button name='Back' stretch='all'><Button name='Front' pressed='./none' color='#FF0000'/></Button>");
    auto front = back->Object().Child("Front")->Get<Button>();
    engine.TakeLog();
    int backs = 0, fronts = 0;
    back->Click.Add({this, [&] { ++backs; }});
    front->Click.Add({this, [&] { ++fronts; }});
    engine.Click(front);
    front->interactable = false;
    // The press must stop at the front button even while it is off; it must not fall through to
    // the back one, which lies beneath it.
    engine.Click(front);
    // The button still works when its object's events are cleared.
    front->interactable = true;
    front->Object().Pointer(PointerKind::Click).Clear();
    engine.Click(front);
    EXPECT_EQ(fronts, 2);
    EXPECT_EQ(backs, 0);
}

TEST_F(WidgetsTest, SwitchesAndSlidersTellWhenTheirValuesChange) {
    auto toggle = Open<Switch>("<Switch on='true' mark='Mark'><Panel name='Mark' hidden='true'/></Switch>");
    Note(toggle->Changed);
    EXPECT_TRUE(toggle->mark->IsShown());
    toggle->SetOn(true);
    toggle->SetSilently(false);
    EXPECT_FALSE(toggle->mark->IsShown());
    EXPECT_EQ(TakeLog(), "");
    engine.Click(toggle);
    EXPECT_EQ(TakeLog(), "1.00;");

    auto slider = Open<Slider>("<Slider size='200 20' min='1' max='5' value='9' whole='true' knob='Knob'><Panel name='Knob'/></Slider>");
    Note(slider->Changed);
    EXPECT_EQ(slider->Value(), 5);
    // 2.4 is rounded to 2 and reported, so the 2 after it changes nothing. The minimum of 3 then
    // pushes the value up to 3; the maximum of 2, which lies below the minimum, moves nothing.
    slider->SetValue(2.4f);
    slider->SetValue(2);
    slider->SetMin(3);
    slider->SetMax(2);
    EXPECT_EQ(TakeLog(), "2.00;3.00;");
    slider->SetMax(7);
    engine.Step(30);
    // The press lands in the middle of 3 to 7, which is 5 and puts the knob at the slider's own
    // middle. The drag goes 500 to the right, far past the half width of 100, and stops at 7.
    engine.Press(slider);
    EXPECT_EQ(TakeLog(), "5.00;");
    EXPECT_EQ(slider->knob->Position(), Vector3());
    engine.DragTo(engine.PlaceOf(slider) + Vector2 {500, 0});
    engine.Release();
    EXPECT_EQ(TakeLog(), "7.00;");
}

TEST_F(WidgetsTest, ADropDownOpensItsList) {
    auto list = Open<DropDown>(
        "<DropDown anchor='bottom' pos='0 20' size='200 40' index='1'>"
        "<list field='options'><item>one</item><item>two</item><item>three</item></list></DropDown>");
    Note(list->Changed);
    EXPECT_EQ(list->SelectedText(), "two");
    engine.Click(list);
    engine.Step();
    auto entry = World::FindNamed("three");
    // The field stands close to the bottom edge, so the list must open where its last entry is
    // still on the screen.
    EXPECT_GT(engine.PlaceOf(entry).Y, 0);
    engine.Click(entry);
    EXPECT_EQ(TakeLog(), "2.00;");
    EXPECT_EQ(list->label->text, "three");
    // Choosing closes the list at once, without another step. An entry carries its text as its
    // name, so a search that finds nothing means that the list is gone.
    EXPECT_FALSE(World::FindNamed("three"));
    engine.Click(list);
    engine.Step();
    engine.Press(Vector2 {5, 700});
    engine.Release();
    EXPECT_FALSE(World::FindNamed("three"));
    engine.Click(list);
    engine.Step();
    Screen::Set({1680, 720});  // the field now stands elsewhere
    engine.Step(2);
    EXPECT_FALSE(World::FindNamed("three"));
    list->SetIndex(7);
    EXPECT_EQ(list->SelectedText(), "");
}

TEST_F(WidgetsTest, ATextInputTakesWhatIsTyped) {
    auto input = Open<TextInput>("<TextInput size='200 40' placeholder='Name' limit='6'/>");
    Note(input->Changed);
    EXPECT_EQ(input->label->text, "Name");
    input->placeholder = "Your name";
    engine.Step();
    EXPECT_EQ(input->label->text, "Your name");
    engine.Type("lost");
    engine.Click(input);
    engine.Type("勇者𠮷");
    // One Left passes the whole 𠮷 although it counts as two characters, and the Delete below
    // removes it whole too.
    engine.PressKey(Key::Left);
    engine.Type("ab");
    engine.Type("c");  // 𠮷 counts as two characters, so the field is full
    EXPECT_EQ(TakeLog(), "勇者𠮷;勇者ab𠮷;");
    engine.PressKey(Key::Backspace);
    engine.PressKey(Key::Delete);
    EXPECT_EQ(TakeLog(), "勇者a𠮷;勇者a;");
    input->SelectAll();
    engine.Type("x");
    EXPECT_EQ(TakeLog(), "x;");
    input->SetText("x");
    EXPECT_EQ(TakeLog(), "");

    Note(input->Ended);
    engine.Press(Vector2 {5, 5});
    engine.Release();
    EXPECT_FALSE(input->HasFocus());
    engine.Type("lost");
    EXPECT_EQ(TakeLog(), "x;");
    engine.Click(input);
    engine.Type("y");
    engine.PressKey(Key::Enter);
    // The click selected the old "x", so "y" replaces it; the first y comes from Changed, the
    // second from Ended.
    EXPECT_EQ(TakeLog(), "y;y;");
}

TEST_F(WidgetsTest, EscapeEndsOnlyTheTyping) {
    auto input = Open<TextInput>("<TextInput size='200 40'/>");
    engine.Click(input);
    engine.PressKey(Key::Escape);
    EXPECT_FALSE(input->HasFocus());
    // The input uses up the first Escape, so it does not count as Back; the second one, without
    // focus, does.
    EXPECT_FALSE(Keys::BackWentUp());
    engine.PressKey(Key::Escape);
    EXPECT_TRUE(Keys::BackWentUp());
}

TEST_F(WidgetsTest, TextThatAnInputMethodComposesIsShownButKeptOnlyAtTheEnd) {
    auto input = Open<TextInput>("<TextInput size='200 40' placeholder='Name' limit='4'/>");
    Note(input->Changed);
    engine.Click(input);
    engine.Type("你們");
    engine.PressKey(Key::Left);
    Compose("hao");
    EXPECT_EQ(input->label->text, "你hao們");
    engine.PressKey(Key::Backspace);  // goes to the input method
    EXPECT_EQ(TakeLog(), "你們;");
    // An empty composition takes the shown letters away again; the text itself was never changed
    // by them.
    Compose("");
    engine.Type("好");
    EXPECT_EQ(input->label->text, "你好們");

    Compose("媽");
    // Losing focus keeps what is being composed and reports it as a change.
    engine.Press(Vector2 {5, 5});
    engine.Release();
    EXPECT_EQ(input->label->text, "你好媽們");
    EXPECT_EQ(TakeLog(), "你好們;你好媽們;");
    input->SetText("");
    input->Focus();
    Compose("a");
    EXPECT_EQ(input->label->text, "a");
    Compose("");
    EXPECT_EQ(input->label->text, "Name");
}

TEST_F(WidgetsTest, ComposedTextTakesThePlaceOfWhatIsSelected) {
    auto input = Open<TextInput>("<TextInput size='200 40' text='Linden'/>");
    engine.Click(input);
    Compose("はな");
    EXPECT_EQ(input->label->text, "はな");
    // A click in the same field does not end the composing. The selected "Linden" is only hidden
    // meanwhile, so it comes back once the composition is emptied.
    engine.Click(input);
    EXPECT_EQ(input->label->text, "はな");
    Compose("");
    EXPECT_EQ(input->label->text, "Linden");
}

TEST_F(WidgetsTest, ATextBegunInOneInputIsNotTypedIntoTheNext) {
    auto first = Open<TextInput>("<TextInput size='200 40'/>");
    first->Focus();
    Compose("はな");
    auto second = Open<TextInput>("<TextInput size='200 40'/>");
    second->Focus();
    Compose("");
    // The first input has already kept the text, so the same characters arriving late must not
    // land in the second. A new composition there makes typed text count again.
    for (const char* piece : {"は", "な"}) engine.Type(piece);  // some input methods do so by themselves
    EXPECT_EQ(first->Text() + "," + second->Text(), "はな,");
    Compose("はな");
    engine.Type("はな");
    EXPECT_EQ(second->Text(), "はな");
}

TEST_F(WidgetsTest, ALongTextKeepsItsCaretInSight) {
    auto input = Open<TextInput>("<TextInput size='124 40'/>");
    engine.Click(input);
    engine.Type("abcdefghijklmnopqrstuvwxyz");
    auto boxes = input->label->CharacterBoxes();
    Vector3 place = input->label->Object().Position();
    // Positions count from the middle of the field: its right edge is at 62, and the end of the
    // last character stands 12 before it.
    EXPECT_NEAR(place.X + boxes.Last().X + boxes.Last().Width, 50, 0.5f);
    engine.PressKey(Key::Home);
    EXPECT_NEAR(input->label->Object().Position().X, 0, 0.5f);
}

TEST_F(WidgetsTest, APasteIsCutToTheLimit) {
    auto input = Open<TextInput>("<TextInput size='200 40' text='abc' limit='4'/>");
    auto pasteOverAll = [&](const Text& copied) {
        Device::SetClipboard(copied);
        input->Focus();
        input->SelectAll();
        input->OnKey(Key::V, true, false);
        return input->Text();
    };
    EXPECT_EQ(pasteOverAll(""), "abc");
    // Three of the four places are taken when 𠮷 comes; it needs two, so it is left out whole and
    // not split.
    EXPECT_EQ(pasteOverAll("勇者a𠮷"), "勇者a");
    EXPECT_EQ(pasteOverAll(" 勇者\r\n"), "勇者");
    input->OnKey(Key::V, true, false);
    // A space at the start of the field is dropped, but here it follows other characters and
    // stays; the room left for two takes it and 勇.
    EXPECT_EQ(input->Text(), "勇者 勇");
    const std::string book(400'000, 'x');
    EXPECT_EQ(pasteOverAll(book), "xxxx");
    input->limit = 0;
    // A limit of 0 still leaves a bound of 1000 characters.
    EXPECT_EQ(pasteOverAll(book).Length(), 1000u);
}

TEST_F(WidgetsTest, SmallTextsGrowOnANarrowScreenWithinBounds) {
    auto label = Open<Label>("<DesignArea><Label size='400 60' fontSize='12' bestFit='true' text='Gear'/></DesignArea>");
    // The size at 640 equals that at 960, so the growth has reached its bound.
    for (auto [width, size] : {std::pair {1280.0f, 12.0f}, {960.0f, 18.7f}, {640.0f, 18.7f}}) {
        Screen::Set({width, 720});
        engine.Step(2);
        EXPECT_NEAR(label->Lay().FontSize(), size, 0.5f) << width;
    }
}

TEST_F(WidgetsTest, AFillStaysBetween0And1) {
    Image* image = Open<Image>("<Image fill='3'/>").Get();
    EXPECT_EQ(image->fill, 1);
    image->fill = -1;
    EXPECT_EQ(image->fill, 0);
    image->fill = std::nanf("");
    EXPECT_EQ(image->fill, 0);
    EXPECT_EQ(Open<AlphaGroup>("<AlphaGroup alpha='0.5'/>")->alpha, 0.5f);
}

TEST_F(WidgetsTest, ACanvasFillsTheScreen) {
    auto outer = Open<Canvas>("<Canvas name='Inner' size='50 50' sortOrder='1'><Image size='50 50'/></Canvas><Image size='50 50'/>");
    auto canvas = World::Roots()[0];
    Screen::Set({2400, 1080});
    engine.Step();
    // The height stays 720 units: 1080 / 720 is 1.5, and 2400 / 1.5 gives the width of 1600.
    EXPECT_EQ(canvas->Size(), (Vector2 {1600, 720}));
    auto inner = canvas->Child("Inner");
    EXPECT_EQ(inner->Size(), (Vector2 {50, 50}));
    // Its sort order puts the inner canvas above the image after it.
    int presses = 0;
    inner->Child(0)->Pointer(PointerKind::Down).Add({this, [&](const PointerEvent&) { ++presses; }});
    engine.Press(Vector2 {1200, 540});
    EXPECT_EQ(presses, 1);
}

TEST_F(WidgetsTest, ACanvasFillsWhatItsCameraSees) {
    auto camera = Open<Camera>("<Camera tag='MainCamera' pos='700 3 -50' angles='0 90 0'/>");
    auto canvas = World::Make("Seen")->Add<Canvas>();
    canvas->camera = camera;
    for (float perspective : {0.0f, 30.0f}) {
        camera->ViewSize = 5;
        camera->Perspective = perspective;
        engine.Step();
        Rect area = canvas->Object().Bounds();
        // The canvas's top right corner must meet that of the 1280 × 720 screen at a depth of 100,
        // for both perspective values, though the camera is moved and turned.
        Vector3 corner = camera->ToScreen(canvas->Object().ToWorld({area.Right(), area.Top(), 0}));
        EXPECT_NEAR(corner.X, 1280, 0.1f);
        EXPECT_NEAR(corner.Y, 720, 0.1f);
        EXPECT_NEAR(corner.Z, 100, 0.1f);
    }
    // Without its camera it cannot be seen.
    canvas->Object().Add<Image>();
    engine.Step(2);
    EXPECT_TRUE(FindOnScreen(canvas->Object()));
    camera->Enable(false);
    engine.Step();
    EXPECT_FALSE(FindOnScreen(canvas->Object()));
}

TEST_F(WidgetsTest, GroupsPlaceTheirChildren) {
    // In the first case the widths 20, 35 and 20 with gaps of 5 start at 0, 25 and 65 and prefer
    // 85. In the first grid three cells would need 340 of the 300, so the third wraps, yet the
    // preferred width is still that of one row.
    struct {
        const char* Group;
        const char* Places;  // left bottom corners in a group of 300 × 200, then the sizes that the group prefers
    } cases[] {
        {"<Row spacing='5'>", "0,180 25,170 65,180 | 85 30"},
        {"<Row spacing='5' align='center' padding='10 0 0 0'>", "112,90 137,85 177,90 | 95 30"},
        {"<Row align='bottom-right' reversed='true'>", "280,0 245,0 225,0 | 75 30"},
        {"<Column spacing='5' padding='10'>", "10,170 10,135 10,110 | 55 100"},
        {"<Column align='bottom'>", "140,50 132,20 140,0 | 35 70"},
        {"<Grid cell='100 40' spacing='20 10'>", "0,160 120,160 0,110 | 340 90"},
        {"<Grid cell='100 40' align='center'>", "0,80 100,80 200,80 | 300 40"},
    };
    for (const auto& [open, places] : cases) {
        // The element's name is cut out up to the first space, so each case needs at least one
        // attribute.
        std::string name = std::string(open).substr(1, std::string(open).find(' ') - 1), element = open;
        element.insert(element.size() - 1, " size='300 200'");
        auto group = Open<LayoutGroup>(element +
                                       "<Panel size='20 20'/><Panel hidden='true'/><Panel><with><LayoutSize width='35' height='30'/></with>"
                                       "</Panel><Panel size='1 1'><with><LayoutSize ignore='true'/></with></Panel><Panel size='20 20'/></" +
                                       name + ">");
        std::string found;
        // Child 1 is hidden and child 3 is ignored, so neither takes up room or spacing.
        for (int i : {0, 2, 4}) {
            auto child = group->Object().Child(i);
            Rect bounds = child->Bounds();
            // Adding half the group's size moves the origin from its middle to its left bottom
            // corner; int() cuts 112.5 to 112.
            found += std::to_string(int(child->Position().X + bounds.X + 150)) + "," +
                     std::to_string(int(child->Position().Y + bounds.Y + 100)) + " ";
        }
        found += "| " + std::to_string(int(group->PreferredWidth())) + " " + std::to_string(int(group->PreferredHeight()));
        EXPECT_EQ(found, places) << open;
    }
}

TEST_F(WidgetsTest, RebuildLayoutWorksAtOnce) {
    auto column = Open<ColumnLayout>(R"(<Column size='240 10' spacing='4'><with><FitContent fitHeight='true'/></with>
        <Label stretch='width' text='one' fontSize='20'><with><FitContent fitHeight='true'/></with></Label>
        <Label stretch='width' text='two' fontSize='20'><with><FitContent fitHeight='true'/></with></Label></Column>)");
    Label& label = *column->Object().Child(0)->Get<Label>();
    float line = label.Object().Height();
    EXPECT_EQ(column->Object().Height(), 2 * line + 4);
    label.text = "a long text that takes several lines";
    // No step runs between the change and the checks. The long text wraps into two lines and its
    // label grows with it, so the column comes to 2 + 1 lines and the spacing of 4.
    RebuildLayout(column);
    EXPECT_EQ(label.Object().Height(), 2 * line);
    EXPECT_EQ(column->Object().Height(), 3 * line + 4);
}

}  // namespace
}  // namespace engine
