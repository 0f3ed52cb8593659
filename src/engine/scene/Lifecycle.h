#pragma once

#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

namespace engine {

/// The state of the one world, and the order in which hooks run. Only scene/ and routine/ use it.
///
/// Every object knows whether it is visible, every component which of its hooks have run. Only `Refresh` brings the two in line. It looks
/// anew before each hook, so a hook may show, hide or destroy anything, also what is just being shown.
struct Lifecycle {
    static Lifecycle& Get();

    SceneObject Top;  // its children are the roots of the scene
    Text SceneName;
    std::vector<SceneObject*> SizeWatch;  // objects whose size someone listens to

    /// Runs all hooks that follow when the shown flag or the parent of these trees has changed.
    void Refresh(std::span<SceneObject* const> trees);
    void Refresh(SceneObject& tree) {
        SceneObject* one = &tree;
        Refresh({&one, 1});
    }
    /// Runs the hooks that follow when a component was enabled or disabled.
    void Refresh(Component& component);
    /// Runs the first hooks of a component that was added.
    void Appear(Component& component);
    /// Runs `OnStart`, unless the component is inactive or has started.
    void Start(Component& component);

    void Destroy(SceneObject& object);
    void Destroy(Component& component);
    void DestroyLater(const Handle<SceneObject>& object, double seconds);
    /// Replaces the scene in the next destruction step, then calls `done`. Drops a scene that still waits for that, and calls its `done` at
    /// once.
    void Replace(Text name, std::shared_ptr<const Pattern> scene, std::function<void()> done);

    void RunFrame();
    bool RunsFrame() const { return _runs; }
    /// Runs the last hooks of what was destroyed, frees it, and makes the new scene. Returns whether there was one.
    bool RunDestruction();

    /// Adds all components, in tree order.
    static void Collect(SceneObject& tree, std::vector<Component*>& components);
    static SceneObject* RootOf(SceneObject& object);

private:
    using Hook = void (Component::*)();
    struct Doomed {
        std::unique_ptr<SceneObject> Tree;
        std::unique_ptr<Component> Single;
    };
    struct NewScene {
        Text Name;
        std::shared_ptr<const Pattern> Scene;
        std::function<void()> Done;
    };
    struct Later {
        Handle<SceneObject> Object;
        double Due;
    };
    /// Started components with the same hook, oldest first.
    struct HookList {
        std::vector<Component*> Components;
        bool IsSorted = true;
    };
    static constexpr size_t Frames = 5, LateFrames = 6;  // the first five lists are those of `Motion`

    HookList _lists[7];
    std::vector<Component*> _waiting;  // for their start
    std::vector<Doomed> _doomed;
    std::vector<Later> _later;
    std::optional<NewScene> _newScene;
    bool _hasStale = false;  // some listed components are no longer active
    bool _runs = false;

    Lifecycle() { Top._visible = true; }
    static bool IsOlder(const Component* a, const Component* b) { return a->_age < b->_age; }
    static void Call(Component& component, std::string_view name, Hook hook);
    /// Updates the visibility of a tree, and lists the components that it changes for.
    static void Mark(SceneObject& object, bool visible, std::vector<Component*>& shown, std::vector<Component*>& hidden);
    /// Marks a tree as destroyed. `alive` opens its handles again, for the last hooks.
    static void SetAlive(SceneObject& tree, bool alive);
    static void Finish(std::span<Component* const> components);
    void Create(Component& component);
    void Show(Component& component);
    void List(Component& component);
    void Tidy();
    void RunStarts();
    void RunHooks(size_t list, std::string_view name, Hook hook);
};

}  // namespace engine
