#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/ComponentInfo.h"

namespace engine {

/// The base of everything that gives a scene object its looks or behaviour. To write one, derive from it, name the fields that its
/// template fills, and override the hooks that it needs:
///
///     // Blinker.h                                             // Blinker.cpp
///     class Blinker final : public Component {                 COMPONENT_FIELDS(Blinker, _light, _seconds)
///         COMPONENT(Blinker)                                   COMPONENT_OPERATIONS(Blinker, SwitchOff)
///     public:
///         void SwitchOff() { StopRoutines(); }                 Routine Blinker::OnStart() {
///                                                                  while (true) {
///     protected:                                                       _light->Show(!_light->IsShown());
///         Routine OnStart() override;                                  co_await Seconds {_seconds};
///                                                                  }
///     private:                                                 }
///         Handle<SceneObject> _light;
///         float _seconds = 0.5f;
///     };
///
/// Hooks run in the order in which they stand below. What one throws is logged and ends that call alone.
class Component : public Node {
public:
    /// The object that it belongs to, for good.
    SceneObject& Object() const { return *_object; }
    const Text& ClassName() const { return Info().Name; }
    virtual const ComponentInfo& Info() const = 0;

    bool IsEnabled() const { return _enabled; }
    /// A disabled component gets no frames. Its routines go on.
    void Enable(bool enabled = true);
    /// Visible and enabled.
    bool IsActive() const;
    /// True from its `OnStart` until it is destroyed: its last hooks already read false. An object is not drawn before its first
    /// `OnStart`, so a window that fills itself there never flashes.
    bool HasStarted() const { return _started; }

    // These act on its whole object.
    void Show(bool shown = true);
    void Hide() { Show(false); }
    bool IsShown() const;

    /// Runs the routine at once up to its first wait. It ends with this component, or when the object is hidden.
    RoutineHandle Start(Routine routine);
    void StopRoutines();

    /// Calls one of COMPONENT_OPERATIONS by its name; false when there is none.
    bool Call(std::string_view operation, const EventRecord& record = {});
    /// One of COMPONENT_FIELDS by its name, private and inherited ones too.
    Field FindField(std::string_view name);
    /// A field by its name in template files.
    Field FindFileField(std::string_view name);

protected:
    /// Once, when the component is added by code or by a template, before any field is set: the place to add components that it
    /// needs beside it. A copy brings them along, so there it does not run.
    virtual void OnAdded() {}
    /// Once, when the object first becomes visible. Its template's fields are set, its opener's data is not.
    virtual void OnCreated() {}
    /// Each time its object becomes visible, also while the component is disabled.
    virtual void OnObjectShown() {}
    /// Each time it becomes visible or is enabled.
    virtual void OnShown() {}
    /// Once, before its first frame, with all data set. One that never waits ends with `return {}`.
    virtual Routine OnStart() { return {}; }
    virtual void OnFrame() {}
    /// For what moves by itself, each frame after the routines. `static constexpr Motion MotionStep` in the class says when.
    virtual void OnMotion() {}
    /// Each frame, after everything has moved.
    virtual void OnLateFrame() {}
    /// Arranges the children, or the object itself. The children's hooks run first, and all widths come before the first height. Runs each
    /// frame, and in `RebuildLayout`.
    virtual void OnLayout(Axis axis) {}
    /// Each time it stops being visible or is disabled, also before it is destroyed. Its routines have ended.
    virtual void OnHidden() {}
    /// Once, at the end of the frame in which it was destroyed, if `OnCreated` ran.
    virtual void OnDestroyed() {}

    static constexpr Motion MotionStep = Motion::Tween;
    /// Its name in template files, where that cannot be the name of the class.
    static constexpr std::string_view NameInFiles {};

private:
    friend class SceneObject;
    friend struct Lifecycle;
    friend class LayoutRun;
    template <class D>
    friend std::type_identity<Component> ComponentAbove(D*, Component*);

    Field FindField(std::string_view name, std::string_view FieldInfo::* key);

    SceneObject* _object = nullptr;
    uint64_t _age = 0;  // older ones have smaller numbers
    bool _enabled = true;
    bool _created = false;   // OnCreated ran
    bool _appeared = false;  // OnObjectShown ran
    bool _active = false;    // between OnShown and OnHidden
    bool _waits = false;     // for its start
    bool _started = false;   // OnStart ran
    bool _listed = false;    // among those whose hooks a frame calls
    bool _destroyed = false;
};

}  // namespace engine
