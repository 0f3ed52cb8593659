#pragma once

#include "engine/audio/Mixer.h"
#include "engine/input/Keys.h"
#include "engine/platform/Device.h"
#include "engine/scene/World.h"
#include "engine/template/Template.h"

namespace engine {

/// For GoogleTest, which would show the bytes.
inline void PrintTo(const LogLine& line, std::ostream* out) {
    *out << line.Message;
}

/// Runs real frames by hand, on a clock that only it moves. One at a time; its end destroys every object.
class TestEngine {
public:
    explicit TestEngine(DateTime utc = DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind::Utc));
    ~TestEngine();
    TestEngine(const TestEngine&) = delete;
    TestEngine& operator=(const TestEngine&) = delete;

    void Step(int frames = 1, double seconds = 1.0 / 30);
    /// One frame that takes this long on each clock.
    void Advance(double scaled, double real);
    void SetUtc(DateTime utc);

    // What a player does, each with the frames that it takes. Presses are aimed as a player's are, so a cover stops them; on an object that
    // is hidden they throw.

    void Click(const Handle<SceneObject>& object);
    void Press(const Handle<SceneObject>& object) { Press(PlaceOf(object)); }
    void Press(Vector2 pixel);
    /// Moves the pressed finger, in a few steps.
    void DragTo(const Handle<SceneObject>& object) { DragTo(PlaceOf(object)); }
    void DragTo(Vector2 pixel);
    void Release();
    void TurnWheel(const Handle<SceneObject>& object, float steps);
    void PressKey(Key key);
    void PressBack() { PressKey(Key::Escape); }
    void Type(const Text& text);

    /// A template from its text, which needs no file. Throws what is wrong with it.
    static Asset<Template> LoadTemplate(std::string_view text) { return Template::Parse(text); }
    /// Saves what a player would see as a PNG file.
    static void Screenshot(const Text& file);

    /// In pixels from the left bottom corner.
    static Vector2 PlaceOf(const Handle<SceneObject>& object);

    Array<LogLine> TakeLog() { return _log.Take(); }
    /// Leaves the lines for `TakeLog`.
    Array<LogLine> LogSoFar() const { return _log.Lines(); }
    /// The calls to `Device` since the last time; none was carried out.
    Array<Text> TakeDeviceCalls() { return _device.Take(); }
    /// The names of the sounds that began.
    Array<Text> TakeSounds() { return _sounds.Take(); }

private:
    Log::Capture _log;
    Device::Capture _device;
    Mixer::Capture _sounds;
    Vector2 _finger;
};

/// A component's field by its name, for tests that look at a window as its template does: `FieldOf<Button>(window, "_sureBtn")`.
template <class T>
Handle<T> FieldOf(const Handle<Component>& component, std::string_view name) {
    Field field = component->FindField(name);
    const CustomType* custom = field ? CustomType::Of(*field.Type) : nullptr;
    if (!custom || custom->Is != CustomType::Handle) throw KeyNotFound(component->ClassName() + " has no such object field: " + name);
    return dynamic_cast<T*>(static_cast<const HandleType*>(custom)->Target(field.Address));
}

}  // namespace engine
