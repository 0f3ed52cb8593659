#pragma once

#include "engine/input/Keys.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Camera;

/// Turns what mouse and fingers do into the pointer events of objects. See `SceneObject::Pointer`.
class Pointers {
public:
    void Hover(Vector2 position);
    void Down(int32_t touch, Vector2 position);
    void Move(int32_t touch, Vector2 position);
    void Up(int32_t touch, Vector2 position);
    void Wheel(float steps);
    /// Ends every press without a click.
    void Cancel();
    /// Called each frame, as what lies under a pointer may have changed.
    void Refresh();
    /// See `EndPressRun`, `MovePressRun` and `RestPresses`.
    void EndRun(const SceneObject& within);
    void MoveRun(SceneObject& to);
    void Rest(double seconds, double pause);
    /// Whether a press there counts at this moment.
    bool Takes(Vector2 position) const;

    bool IsSingle = false;

private:
    struct Aim {
        Handle<SceneObject> Object;  // the topmost one there
        Handle<Camera> SeenBy;
        float UnitsPerPixel = 1;
    };
    struct Pointer {
        int32_t Touch;
        Vector2 Position, Start, Last;
        Handle<SceneObject> Pressed, Dragged;
        uint32_t PressedHidden = 0, DraggedHidden = 0;  // their `TimesHidden` when the press began
        Handle<Camera> PressedBy;
        bool IsDown = false, IsDragging = false;
        std::vector<Handle<SceneObject>> Inside;  // those that were entered, the innermost first
    };

    static constexpr double kQuick = 0.4;  // seconds

    std::vector<Pointer> _pointers;
    struct {
        Vector2 Position;        // also of one that did not count
        double Passed = 1;       // seconds since then
        Handle<SceneObject> On;  // what the run began on; empty after `EndRun`
        double OnPassed = 1;     // seconds since a press there has counted; less after `EndRun`
        bool MustPause = false;  // since `Rest`
        double Pause = kQuick;   // seconds after which a press at `Position` begins anew
    } _lastPress;
    double _rest = -1e9;  // seconds left; below 0: since its end

    static Aim Find(Vector2 position);
    bool IsAtLastPlace(Vector2 position) const;
    bool Counts(const Handle<SceneObject>& pressed, Vector2 position) const;
    Pointer& Get(int32_t touch, Vector2 position);
    void Enter(Pointer& pointer, const Aim& aim);
    void Release(Pointer& pointer, bool isCanceled);
    void Leave(int32_t touch);
    static void Raise(PointerKind kind, const Pointer& pointer, const Handle<SceneObject>& object, const Aim& aim, Vector2 delta = {});
};

}  // namespace engine
