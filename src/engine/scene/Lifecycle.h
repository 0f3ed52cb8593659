#pragma once

#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

namespace engine {

/// The state of the one world, and the order in which hooks run. Only scene/ and routine/ use it.
///
/// Every object knows whether it is visible, every component whether it was told so. `Refresh` alone brings the two together, and asks
/// anew before each hook: so a hook may show, hide or destroy anything, also what is just being shown.
struct Lifecycle {
    static Lifecycle& Get();

    SceneObject Top;  // its children are the roots of the scene
    Text SceneName;
    std::vector<SceneObject*> SizeWatch;  // objects whose size someone listens to

    /// After a change of the shown flags, or of the parent, of these trees: runs all hooks that follow from it.
    void Refresh(std::span<SceneObject* const> trees);
    void Refresh(SceneObject& tree) {
        SceneObject* one = &tree;
        Refresh({&one, 1});
    }
    /// After a component was enabled or disabled.
    void Refresh(Component& component);
    /// After a component was added.
    void Appear(Component& component);
    /// Nothing for one that is hidden, or has started.
    void Start(Component& component);

    void Destroy(SceneObject& object);
    void Destroy(Component& component);
    void DestroyLater(const Handle<SceneObject>& object, double seconds);
    /// Takes the place of the scene in the next destruction step.
    void Replace(Text name, std::shared_ptr<const Pattern> scene, std::function<void()> done);

    void RunFrame();
    bool RunsFrame() const { return _runs; }
    /// Hooks and memory of what was destroyed, and the new scene.
    void RunDestruction();

    /// In tree order.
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
    static void Mark(SceneObject& object, bool visible, std::vector<Component*>& shown, std::vector<Component*>& hidden);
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
