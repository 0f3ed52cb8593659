#include "engine/input/InputQueue.h"
#include "engine/input/Pointers.h"
#include "engine/input/Typing.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/scene/Frame.h"

#include <SDL2/SDL.h>
#include <bitset>

namespace engine {

namespace {

constexpr size_t kKeyCount = 512;

struct {
    std::vector<InputEvent> Queue;
    std::bitset<kKeyCount> Down, WentDown, WentUp;
    bool AnyWentDown = false;
    float Wheel = 0;
    std::vector<Touch> Touches;
    Pointers Objects;
    Handle<TextTaker> Taker;
    Text Composed;    // what an input method is working on
    Text Unfinished;  // what it was working on when the last taker ended
} input;

size_t NumberOf(Key key) {
    return std::min(static_cast<size_t>(key), kKeyCount - 1);
}

/// Updates the state of keys and touches.
void Note(const InputEvent& event) {
    size_t key = NumberOf(event.Key);
    auto touch = std::ranges::find_if(input.Touches, [&](const Touch& one) { return one.Number == event.Touch; });
    switch (event.Is) {
        case InputEvent::KeyDown:
            if (!input.Down[key]) input.AnyWentDown = input.WentDown[key] = true;
            input.Down[key] = true;
            break;
        case InputEvent::KeyUp:
            if (input.Down[key]) input.WentUp[key] = true;
            input.Down[key] = false;
            break;
        case InputEvent::TouchDown:
            input.AnyWentDown = true;
            if (touch == input.Touches.end()) input.Touches.push_back({event.Touch, event.Position});
            break;
        case InputEvent::TouchMove:
            if (touch == input.Touches.end()) break;
            touch->HasMoved |= !(touch->Position == event.Position);
            touch->Position = event.Position;
            break;
        case InputEvent::TouchUp:
            if (touch != input.Touches.end()) input.Touches.erase(touch);
            break;
        case InputEvent::Wheel: input.Wheel += event.Position.Y; break;
        case InputEvent::Lost:
            input.Down.reset();
            input.Touches.clear();
            break;
        default: break;
    }
}

TextTaker* VisibleTaker() {
    auto* component = dynamic_cast<Component*>(input.Taker.Get());
    return component && component->IsActive() ? input.Taker.Get() : nullptr;
}

/// Drops what an input method types by itself because the last taker ended, since that one has kept the text. False for any other text.
bool DropLate(const Text& typed) {
    if (typed.IsEmpty() || !input.Unfinished.StartsWith(typed)) return false;
    input.Unfinished = input.Unfinished.View().substr(typed.Length());  // a long text comes in pieces
    return true;
}

/// The place that this key's letter has on an American keyboard, since Ctrl+A goes by what is printed. Keys without a Latin letter stay.
Key ByLetter(Key key) {
    const SDL_Keycode letter = SDL_GetKeyFromScancode(static_cast<SDL_Scancode>(key));
    return letter >= 'a' && letter <= 'z' ? static_cast<Key>(static_cast<int>(Key::A) + letter - 'a') : key;
}

/// Hands the event to the objects below the pointer, or to the component that takes text.
void Pass(const InputEvent& event) {
    bool isPointer = event.Touch >= Touch::kLeftButton;  // the other buttons press nothing
    TextTaker* taker = VisibleTaker();
    switch (event.Is) {
        case InputEvent::Hover: input.Objects.Hover(event.Position); break;
        case InputEvent::TouchDown:
            if (isPointer) input.Objects.Down(event.Touch, event.Position);
            break;
        case InputEvent::TouchMove:
            if (isPointer) input.Objects.Move(event.Touch, event.Position);
            break;
        case InputEvent::TouchUp:
            if (isPointer) input.Objects.Up(event.Touch, event.Position);
            break;
        case InputEvent::Wheel: input.Objects.Wheel(event.Position.Y); break;
        case InputEvent::Lost: input.Objects.Cancel(); break;
        case InputEvent::KeyDown:
        case InputEvent::Repeat: {
            input.Unfinished = {};
            auto isDown = [](Key left, Key right) { return Keys::IsDown(left) || Keys::IsDown(right); };
            bool control = isDown(Key::LeftControl, Key::RightControl) || isDown(Key::LeftCommand, Key::RightCommand);
            if (taker) taker->OnKey(control ? ByLetter(event.Key) : event.Key, control, isDown(Key::LeftShift, Key::RightShift));
            break;
        }
        case InputEvent::Typed: {
            input.Composed = {};
            const bool isLate = DropLate(event.Text);
            if (taker && !isLate) taker->OnTyped(event.Text);
            break;
        }
        case InputEvent::Composing:
            input.Composed = event.Text;
            if (!event.Text.IsEmpty()) input.Unfinished = {};
            if (taker) taker->OnComposing(event.Text);
            break;
        default: break;
    }
}

void TakeInput() {
    input.WentDown.reset();
    input.WentUp.reset();
    input.AnyWentDown = false;
    input.Wheel = 0;
    for (Touch& touch : input.Touches) touch.HasMoved = false;

    auto end = std::ranges::find_if(input.Queue, &InputEvent::EndsFrame);
    if (end != input.Queue.end()) ++end;
    const std::vector<InputEvent> events(input.Queue.begin(), end);
    input.Queue.erase(input.Queue.begin(), end);
    for (const InputEvent& event : events) Note(event);
    input.Objects.Refresh();
    for (const InputEvent& event : events) Guard("Input", "event", [&] { Pass(event); });
}

const StepRegistrar inputStep {Step::Input, &TakeInput};

Vector2 ToScreen(float x, float y, float width, float height) {
    Vector2 screen = Screen::Size();
    return {x / width * screen.X, screen.Y - y / height * screen.Y};
}

Vector2 OfWindow(int x, int y) {
    int width = 1, height = 1;
    SDL_GetWindowSize(Window::Get(), &width, &height);
    return ToScreen(static_cast<float>(x), static_cast<float>(y), static_cast<float>(width), static_cast<float>(height));
}

/// The system numbers fingers as it likes; ours count from 0.
int32_t FingerOf(int64_t id, bool isUp) {
    static std::vector<std::optional<int64_t>> fingers;
    auto place = std::ranges::find(fingers, std::optional(id));
    if (place == fingers.end()) place = std::ranges::find(fingers, std::optional<int64_t>());
    if (place == fingers.end()) place = fingers.insert(place, id);
    *place = isUp ? std::nullopt : std::optional(id);
    return static_cast<int32_t>(place - fingers.begin());
}

void TakeSystemEvent(const SDL_Event& event) {
    using Event = InputEvent;
    switch (event.type) {
        case SDL_KEYDOWN:
        case SDL_KEYUP: {
            Event::Kind kind = event.type == SDL_KEYUP ? Event::KeyUp : event.key.repeat ? Event::Repeat : Event::KeyDown;
            PostInput({.Is = kind, .Key = static_cast<Key>(event.key.keysym.scancode), .EndsFrame = kind == Event::KeyDown});
            break;
        }
        case SDL_TEXTINPUT: PostInput({.Is = Event::Typed, .Text = std::string_view(event.text.text)}); break;
        case SDL_TEXTEDITING: PostInput({.Is = Event::Composing, .Text = std::string_view(event.edit.text)}); break;
        case SDL_TEXTEDITING_EXT:
            PostInput({.Is = Event::Composing, .Text = std::string_view(event.editExt.text)});
            SDL_free(event.editExt.text);
            break;
        case SDL_MOUSEWHEEL: PostInput({.Is = Event::Wheel, .Position = {0, event.wheel.preciseY}}); break;
        case SDL_MOUSEMOTION: {
            if (event.motion.which == SDL_TOUCH_MOUSEID) break;
            Vector2 position = OfWindow(event.motion.x, event.motion.y);
            bool isHeld = event.motion.state & SDL_BUTTON_LMASK;
            PostInput({.Is = isHeld ? Event::TouchMove : Event::Hover, .Touch = Touch::kLeftButton, .Position = position});
            break;
        }
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: {
            if (event.button.which == SDL_TOUCH_MOUSEID) break;
            int32_t button = event.button.button == SDL_BUTTON_LEFT    ? Touch::kLeftButton
                             : event.button.button == SDL_BUTTON_RIGHT ? Touch::kRightButton
                                                                       : Touch::kMiddleButton;
            PostInput({.Is = event.type == SDL_MOUSEBUTTONUP ? Event::TouchUp : Event::TouchDown,
                       .Touch = button,
                       .Position = OfWindow(event.button.x, event.button.y),
                       .EndsFrame = event.type == SDL_MOUSEBUTTONDOWN});
            break;
        }
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP: {
            bool isUp = event.type == SDL_FINGERUP;
            Event::Kind kind = isUp ? Event::TouchUp : event.type == SDL_FINGERDOWN ? Event::TouchDown : Event::TouchMove;
            PostInput({.Is = kind,
                       .Touch = FingerOf(event.tfinger.fingerId, isUp),
                       .Position = ToScreen(event.tfinger.x, event.tfinger.y, 1, 1),
                       .EndsFrame = kind == Event::TouchDown});
            break;
        }
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) PostInput({.Is = Event::Lost});
            break;
        default: break;
    }
}

const bool isConnected = (Window::HandInputTo(&TakeSystemEvent), true);

}  // namespace

void PostInput(InputEvent event) {
    // A mouse may report its way a thousand times a second; only the end of a frame's way counts.
    bool isWay = event.Is == InputEvent::Hover || event.Is == InputEvent::TouchMove;
    if (isWay && !input.Queue.empty() && input.Queue.back().Is == event.Is && input.Queue.back().Touch == event.Touch) {
        input.Queue.back() = std::move(event);
    } else {
        input.Queue.push_back(std::move(event));
    }
}

void ResetInput() {
    input = {};
}

bool Keys::WentDown(Key key) {
    return input.WentDown[NumberOf(key)];
}
bool Keys::WentUp(Key key) {
    return input.WentUp[NumberOf(key)];
}
bool Keys::IsDown(Key key) {
    return input.Down[NumberOf(key)];
}
bool Keys::AnyWentDown() {
    return input.AnyWentDown;
}
float Keys::Wheel() {
    return input.Wheel;
}

const std::vector<Touch>& Touches() {
    return input.Touches;
}

void EndPressRun(const SceneObject& within) {
    input.Objects.EndRun(within);
}

void MovePressRun(SceneObject& to) {
    input.Objects.MoveRun(to);
}

void RestPresses(double seconds, double pause) {
    input.Objects.Rest(seconds, pause);
}

bool TakesPress(Vector2 place) {
    return input.Objects.Takes(place);
}

void SetSinglePress(bool single) {
    input.Objects.IsSingle = single;
}

void Typing::Begin(const Handle<TextTaker>& taker, const Rect& place) {
    if (input.Taker) End(input.Taker);  // else an input method would go on composing what it began there
    input.Taker = taker;
    if (!Window::Get()) return;
    int width = 1, height = 1;
    SDL_GetWindowSize(Window::Get(), &width, &height);
    Vector2 scale {static_cast<float>(width) / Screen::Size().X, static_cast<float>(height) / Screen::Size().Y};
    SDL_Rect area {static_cast<int>(place.X * scale.X), static_cast<int>((Screen::Size().Y - place.Top()) * scale.Y),
                   static_cast<int>(place.Width * scale.X), static_cast<int>(place.Height * scale.Y)};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

void Typing::End(const Handle<TextTaker>& taker) {
    if (!(input.Taker == taker)) return;
    input.Taker = {};
    input.Unfinished = std::exchange(input.Composed, {});
    if (Window::Get()) SDL_StopTextInput();
}

const Handle<TextTaker>& Typing::Taker() {
    return input.Taker;
}

void Typing::HideRelease(Key key) {
    input.Down[NumberOf(key)] = input.WentUp[NumberOf(key)] = false;
}

}  // namespace engine
