#pragma once

#include "engine/scene/Duplicate.h"
#include "engine/scene/Pattern.h"

namespace engine {

class Camera;

/// A scene that is being loaded. Await it in a routine of a kept object.
class SceneLoad {
public:
    bool IsDone() const { return !_state || _state->Done; }
    /// Empty when all is well.
    Text Error() const { return _state ? _state->Error : Text(); }

private:
    friend class World;
    struct State {
        bool Done = false;
        Text Error;
    };
    std::shared_ptr<State> _state;
};

class World {
public:
    /// Without a parent the object is a root of the current scene.
    static Handle<SceneObject> Make(Text name, const Handle<SceneObject>& parent = {});
    static Array<Handle<SceneObject>> Roots();
    /// The name of the scene that the object came with.
    static Text SceneOf(const Handle<SceneObject>& object);
    /// On the object tagged "MainCamera". Defined by render/Camera.cpp, for the scene knows no cameras.
    static Handle<Camera> MainCamera();
    /// Finds hidden objects, too.
    static Handle<SceneObject> FindTagged(std::string_view tag);
    // These look at visible objects, root by root.
    static Handle<SceneObject> FindNamed(std::string_view name);
    template <class T>
    static Handle<T> FindFirst() {
        return Top().Below<T>();
    }
    template <class T>
    static Array<Handle<T>> FindAll() {
        return Top().AllBelow<T>();
    }

    /// Replaces the scene, kept objects aside. The old one ends in this frame's destruction step, the new one follows it.
    static SceneLoad LoadScene(Text name);
    static SceneLoad LoadScene(Text name, std::shared_ptr<const Pattern> scene);
    /// Finds scene files by name; null for an unknown one.
    static void SetSceneFinder(std::shared_ptr<const Pattern> (*find)(const Text& name));

    /// What runs first in the network step of each frame: there the client takes an event from its server.
    static void SetNetworkStep(Action<> step);
    /// Destroys every object, with its hooks.
    static void Clear();

private:
    static SceneObject& Top();
    static Handle<SceneObject> Find(bool hiddenToo, const std::function<bool(const SceneObject&)>& fits);
};

/// Runs the function in the network step of the next frame. May be called from any thread; `World` may not.
void Post(std::function<void()> run);

}  // namespace engine
