#include "engine/input/Typing.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/Stage.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/render/Box.h"
#include "tests/libs/utilities/TemporaryVariable.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

namespace engine {
namespace {

/// Opens a window with SDL's driver for machines without a display.
struct WindowTest : testing::Test, Owner {
    WindowTest() { Window::Open("Test", {640, 360}); }
    ~WindowTest() { Window::Close(); }

    const TemporaryVariable driver {"SDL_VIDEODRIVER", "dummy"};
    TestEngine engine;

    static void Push(SDL_Event event) {
        SDL_PushEvent(&event);
        Window::TakeEvents();
    }
};

TEST_F(WindowTest, ShowsTheSamePixelsAsAScreenshot) {
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    auto box = Box::Make("box", {-100, 0, 300, 77}, canvas);
    for (Color color : {Color {1, 0.5f, 0.25f, 1}, Color {0, 1, 0, 0.5f}}) {
        box->color = color;
        engine.Step();
        Picture picture = Capture();
        ASSERT_EQ(picture.Area(), (PixelRect {0, 0, 640, 360}));
        SDL_Surface* shown = SDL_GetWindowSurface(Window::Get());
        for (int y = 0; y < 360; ++y) {
            const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(shown->pixels) + y * shown->pitch);
            for (int x = 0; x < 640; ++x) ASSERT_EQ(row[x] | 0xFF000000, picture.RowAt(y)[x]) << x << " " << y;
        }
    }
}

TEST_F(WindowTest, PaintsOnlyWhatCanBeSeen) {
    auto box = Box::Make("box", {-640, -360, 1280, 720}, Frame::MakeCanvas());
    auto paint = [&](Color color) {
        box->color = color;
        engine.Step();
        return *static_cast<const uint32_t*>(SDL_GetWindowSurface(Window::Get())->pixels) & 0xFFFFFF;
    };
    EXPECT_EQ(paint({1, 0, 0}), 0xFF0000u);
    SDL_HideWindow(Window::Get());
    EXPECT_EQ(paint({0, 1, 0}), 0xFF0000u);
    SDL_ShowWindow(Window::Get());
    EXPECT_EQ(paint({0, 0, 1}), 0x0000FFu);
}

/// Puts a new box in the place of the one before.
static Routine MakeAnew(Handle<SceneObject> canvas, Color color) {
    co_await NextFrame {};
    canvas->Children()[0]->Destroy();
    Box::Make("box", {-640, -360, 1280, 720}, canvas)->color = color;
}

TEST_F(WindowTest, ShowsNoBareGroundWhereOneThingReplacesAnother) {
    auto paint = [&] {
        engine.Step();
        return *static_cast<const uint32_t*>(SDL_GetWindowSurface(Window::Get())->pixels) & 0xFFFFFF;
    };
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    Box::Make("box", {-640, -360, 1280, 720}, canvas)->color = {1, 0, 0};
    EXPECT_EQ(paint(), 0xFF0000u);
    World::Make("host")->Add<Box>()->Start(MakeAnew(canvas, {0, 1, 0}));
    EXPECT_EQ(paint(), 0x00FF00u);

    auto scene = std::make_shared<Pattern>();
    SceneObject& next = scene->Make("Canvas");
    next.SetSize({1280, 720});
    next.Add<Frame>()->isCanvas = true;
    next.Add<Box>()->color = {0, 0, 1};
    World::LoadScene("Next", scene);
    EXPECT_EQ(paint(), 0x00FF00u);
    EXPECT_EQ(paint(), 0x0000FFu);

    SDL_SetWindowSize(Window::Get(), 800, 500);
    Window::TakeEvents();
    KeepLastPicture();
    EXPECT_EQ(paint(), 0x0000FFu);
}

TEST_F(WindowTest, FitsIntoASmallScreen) {
    Window::Close();
    Window::Open("Test", {1280, 720});
    EXPECT_EQ(Screen::Size(), (Vector2 {1024, 720})) << "The driver's screen has 1024 by 768 pixels.";
}

TEST_F(WindowTest, HandsInputOn) {
    auto box = Box::Make("box", {0, 0, 100, 100}, Frame::MakeCanvas());
    std::string log;
    for (PointerKind kind : {PointerKind::Enter, PointerKind::Click, PointerKind::Wheel, PointerKind::Exit}) {
        box->Object().Pointer(kind).Add({this, [&](const PointerEvent& event) { log += std::string(NameOf(event.Kind)) + " "; }});
    }
    engine.Step();
    SDL_Event event {};
    event.motion = {.type = SDL_MOUSEMOTION, .x = 340, .y = 160};
    Push(event);
    event.button = {.type = SDL_MOUSEBUTTONDOWN, .button = SDL_BUTTON_LEFT, .x = 340, .y = 160};
    Push(event);
    event.button.type = SDL_MOUSEBUTTONUP;
    Push(event);
    event.wheel = {.type = SDL_MOUSEWHEEL, .preciseY = 1};
    Push(event);
    event.motion = {.type = SDL_MOUSEMOTION, .x = 300, .y = 160};
    Push(event);
    event.tfinger = {.type = SDL_FINGERDOWN, .fingerId = 77, .x = 0.25f, .y = 0.25f};
    Push(event);
    event.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = SDL_SCANCODE_RCTRL}};
    Push(event);
    engine.Step();
    EXPECT_EQ(Touches().size(), 1u) << "However short the click, a frame sees it.";
    engine.Step(2);
    EXPECT_EQ(log, "Enter Click Wheel Exit ");
    ASSERT_EQ(Touches().size(), 1u);
    EXPECT_EQ(Touches()[0].Number, 0);
    EXPECT_EQ(Touches()[0].Position, (Vector2 {160, 270}));
    EXPECT_TRUE(Keys::IsDown(Key::RightControl));
}

/// Writes down typed texts, and the numbers of keys with "c" for control and "s" for shift.
class Writer final : public Component, public TextTaker {
    COMPONENT(Writer)
public:
    std::string Log;
    void OnTyped(const Text& text) override { Log += std::string(text) + " "; }
    void OnComposing(const Text& text) override { Log += "(" + std::string(text) + ") "; }
    void OnKey(Key key, bool control, bool shift) override {
        Log += std::to_string(static_cast<int>(key)) + (control ? "c" : "") + (shift ? "s" : "") + " ";
    }
};
COMPONENT_FIELDS(Writer)

TEST_F(WindowTest, GivesTypedTextToOneTaker) {
    auto first = World::Make("first")->Add<Writer>(), second = World::Make("second")->Add<Writer>();
    Typing::Begin(first, {0, 0, 100, 20});
    SDL_Event event {};
    event.type = SDL_TEXTINPUT;
    std::strcpy(event.text.text, "勇者");
    Push(event);
    event.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = SDL_SCANCODE_LSHIFT}};
    Push(event);
    event.key = {.type = SDL_KEYDOWN, .repeat = 1, .keysym = {.scancode = SDL_SCANCODE_BACKSPACE}};
    Push(event);
    event.key = {.type = SDL_KEYDOWN, .keysym = {.scancode = SDL_SCANCODE_A}};
    Push(event);
    event.key = {.type = SDL_KEYUP, .keysym = {.scancode = SDL_SCANCODE_LSHIFT}};
    Push(event);
    engine.Step(3);
    EXPECT_EQ(first->Log, "勇者 225s 42s 4s ");  // the keys are Shift, Backspace and A
    Typing::Begin(second, {});
    Typing::End(first);
    engine.Type("a");
    second->Hide();
    engine.Type("b");
    EXPECT_EQ(first->Log + second->Log, "勇者 225s 42s 4s a ");
}

TEST_F(WindowTest, ALongTextIsComposedInOnePiece) {
    auto writer = World::Make("writer")->Add<Writer>();
    Typing::Begin(writer, {});
    EXPECT_TRUE(SDL_GetHintBoolean(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, SDL_FALSE));
    SDL_Event event {};
    event.editExt = {.type = SDL_TEXTEDITING_EXT, .text = SDL_strdup("きょうのよるはいっしょに")};
    Push(event);
    engine.Step();
    EXPECT_EQ(writer->Log, "(きょうのよるはいっしょに) ");
}

}  // namespace
}  // namespace engine
