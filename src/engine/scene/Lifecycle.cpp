#include "engine/scene/Lifecycle.h"

#include "engine/routine/RoutineRun.h"

namespace engine {
namespace {

struct StepPart {
    int Order;
    void (*Run)();
};

std::vector<StepPart>& PartsOf(Step step) {
    static std::vector<StepPart> parts[4];
    return parts[static_cast<size_t>(step)];
}

void RunParts(Step step) {
    for (const StepPart& part : PartsOf(step)) Guard("Frame", "Step", part.Run);
}

}  // namespace

StepRegistrar::StepRegistrar(Step step, void (*run)(), int order) {
    auto& parts = PartsOf(step);
    parts.insert(std::upper_bound(parts.begin(), parts.end(), order, [](int o, const StepPart& part) { return o < part.Order; }),
                 {order, run});
}

void RunFrame() {
    Lifecycle::Get().RunFrame();
}

Lifecycle& Lifecycle::Get() {
    static Lifecycle& one = *new Lifecycle;  // lives to the very end, since objects may be destroyed late
    return one;
}

void Lifecycle::Call(Component& component, std::string_view name, Hook hook) {
    Guard(component.ClassName(), name, [&] { (component.*hook)(); });
}

void Lifecycle::Collect(SceneObject& tree, std::vector<Component*>& components) {
    for (auto& component : tree._components) components.push_back(component.get());
    for (auto& child : tree._children) Collect(*child, components);
}

SceneObject* Lifecycle::RootOf(SceneObject& object) {
    SceneObject* root = &object;
    while (root->_parent && root->_parent->_parent) root = root->_parent;
    return root;
}

void Lifecycle::Mark(SceneObject& object, bool visible, std::vector<Component*>& shown, std::vector<Component*>& hidden) {
    visible = visible && object._shown;
    if (visible == object._visible) return;  // then all below is right as well
    object._visible = visible;
    object._timesHidden += !visible;
    for (auto& component : object._components) {
        component->_appeared = false;
        (visible ? shown : hidden).push_back(component.get());
    }
    for (auto& child : object._children) Mark(*child, visible, shown, hidden);
}

void Lifecycle::Refresh(std::span<SceneObject* const> trees) {
    std::vector<Component*> shown, hidden;
    for (SceneObject* tree : trees) {
        if (!tree->_destroyed) Mark(*tree, tree->_parent && tree->_parent->_visible, shown, hidden);
    }
    if (!hidden.empty()) Detail::RoutineRun::EndOrphans();
    for (Component* component : hidden) Refresh(*component);
    for (Component* component : shown) Create(*component);
    for (Component* component : shown) Show(*component);
}

void Lifecycle::Appear(Component& component) {
    Create(component);
    Show(component);
}

void Lifecycle::Create(Component& component) {
    if (component._created || component._destroyed || !component._object->_visible) return;
    component._created = true;
    Call(component, "OnCreated", &Component::OnCreated);
}

void Lifecycle::Show(Component& component) {
    if (!component._object->_visible || component._destroyed) return;
    if (std::exchange(component._appeared, true)) return;
    Call(component, "OnObjectShown", &Component::OnObjectShown);
    Refresh(component);
}

void Lifecycle::Refresh(Component& component) {
    if (component._destroyed) return;
    bool active = component._created && component.IsActive();
    if (active == component._active) return;
    component._active = active;
    if (active) {
        if (component._started) {
            List(component);
        } else if (!component._waits) {
            component._waits = true;
            _waiting.push_back(&component);
        }
        Call(component, "OnShown", &Component::OnShown);
    } else {
        _hasStale = true;
        Call(component, "OnHidden", &Component::OnHidden);
    }
}

void Lifecycle::List(Component& component) {
    if (std::exchange(component._listed, true)) return;
    const ComponentInfo& info = component.Info();
    auto add = [&](size_t list) {
        auto& [components, isSorted] = _lists[list];
        if (!components.empty() && components.back()->_age > component._age) isSorted = false;
        components.push_back(&component);
    };
    if (info.HasFrame) add(Frames);
    if (info.HasMotion) add(static_cast<size_t>(info.MotionStep));
    if (info.HasLateFrame) add(LateFrames);
}

void Lifecycle::Tidy() {
    if (!std::exchange(_hasStale, false)) return;
    auto isStale = [](Component* component) { return !component->_active; };
    for (HookList& list : _lists) {
        for (Component* component : list.Components) component->_listed = component->_active;
    }
    for (HookList& list : _lists) std::erase_if(list.Components, isStale);
}

void Lifecycle::Destroy(SceneObject& object) {
    if (object._destroyed || !object._parent) return;
    auto& siblings = object._parent->_children;
    auto place = std::ranges::find_if(siblings, [&](auto& child) { return child.get() == &object; });
    _doomed.push_back({std::move(*place), nullptr});
    siblings.erase(place);
    SetAlive(object, false);
    Detail::RoutineRun::EndOrphans();
}

void Lifecycle::Destroy(Component& component) {
    if (component._destroyed) return;
    auto& all = component._object->_components;
    auto place = std::ranges::find_if(all, [&](auto& other) { return other.get() == &component; });
    _doomed.push_back({nullptr, std::move(*place)});
    all.erase(place);
    component._destroyed = true;
    component._started = false;
    component.SetAlive(false);
    Detail::RoutineRun::EndOrphans();
}

void Lifecycle::SetAlive(SceneObject& tree, bool alive) {
    tree._destroyed = true;
    tree._visible = false;
    tree.SetAlive(alive);
    for (auto& component : tree._components) {
        component->_destroyed = true;
        component->_started = false;
        component->SetAlive(alive);
    }
    for (auto& child : tree._children) SetAlive(*child, alive);
}

void Lifecycle::DestroyLater(const Handle<SceneObject>& object, double seconds) {
    _later.push_back({object, Clock::Now() + seconds});
}

void Lifecycle::Replace(Text name, std::shared_ptr<const Pattern> scene, std::function<void()> done) {
    if (_newScene) _newScene->Done();
    _newScene = {std::move(name), std::move(scene), std::move(done)};
}

void Lifecycle::Finish(std::span<Component* const> components) {
    for (Component* component : components) {
        if (std::exchange(component->_active, false)) Call(*component, "OnHidden", &Component::OnHidden);
    }
    for (Component* component : components) {
        if (component->_created) Call(*component, "OnDestroyed", &Component::OnDestroyed);
    }
}

bool Lifecycle::RunDestruction() {
    bool hasNewScene = false;
    for (size_t i = 0; i < _later.size(); ++i) {
        if (_later[i].Object && Clock::HasPassed(_later[i].Due, Clock::Now())) Destroy(*_later[i].Object);
    }
    std::erase_if(_later, [](const Later& later) { return !later.Object; });
    if (_newScene) {
        for (const Handle<SceneObject>& root : Top.Children()) {
            if (root && !root->_kept) Destroy(*root);
        }
    }
    // Memory goes last: until then hooks may still look at what is gone.
    std::vector<Doomed> finished;
    while (true) {
        for (Doomed& doomed : std::exchange(_doomed, {})) {
            std::vector<Component*> components;
            if (doomed.Tree) {
                Collect(*doomed.Tree, components);
                SetAlive(*doomed.Tree, true);
                Finish(components);
                SetAlive(*doomed.Tree, false);
            } else {
                components.push_back(doomed.Single.get());
                doomed.Single->SetAlive(true);
                Finish(components);
                doomed.Single->SetAlive(false);
            }
            finished.push_back(std::move(doomed));
        }
        if (!_doomed.empty()) continue;
        if (!_newScene) break;
        NewScene scene = *std::exchange(_newScene, std::nullopt);
        SceneName = scene.Name;
        Detail::CopyRoots(*scene.Scene);
        scene.Done();
        hasNewScene = true;
    }
    if (finished.empty()) return hasNewScene;
    _hasStale = true;
    Tidy();
    std::erase_if(_waiting, [](Component* component) { return component->_destroyed; });
    return hasNewScene;
}

void Lifecycle::RunStarts() {
    // What a start makes starts in the next round. If that never ends, the rest waits for the next frame.
    constexpr int kMostRounds = 8;
    for (int round = 0; round < kMostRounds && !_waiting.empty(); ++round) {
        auto waiting = std::exchange(_waiting, {});
        std::ranges::sort(waiting, IsOlder);
        for (Component* component : waiting) {
            component->_waits = false;
            Start(*component);  // a hidden one will wait again when it is shown
        }
    }
}

void Lifecycle::Start(Component& component) {
    if (!component._active || component._destroyed) return;
    if (std::exchange(component._started, true)) return;
    List(component);
    if (!component.Info().HasStart) return;
    Guard(component.ClassName(), "OnStart", [&] { Detail::RoutineRun::Start(component, component.OnStart(), "OnStart"); });
}

void StartNow(SceneObject& tree) {
    std::vector<Component*> components;
    Lifecycle::Collect(tree, components);
    for (Component* component : components) Lifecycle::Get().Start(*component);
}

void Lifecycle::RunHooks(size_t list, std::string_view name, Hook hook) {
    auto& [components, isSorted] = _lists[list];
    if (!isSorted) std::ranges::sort(components, IsOlder);
    isSorted = true;
    // By index, since a hook may show others, which then stand at the end.
    for (size_t i = 0, count = components.size(); i < count; ++i) {
        Component* component = components[i];
        if (component->_active && component->_started) Call(*component, name, hook);
    }
}

void Lifecycle::RunFrame() {
    if (std::exchange(_runs, true)) throw InvalidOperation("A frame cannot run inside a frame.");
    Tidy();
    RunParts(Step::Input);
    RunParts(Step::Network);
    RunStarts();
    RunHooks(Frames, "OnFrame", &Component::OnFrame);
    Detail::RoutineRun::GoOn(/*endOfFrame=*/false);
    RunStarts();  // so that what was made meanwhile is drawn in this frame
    for (size_t motion = 0; motion < Frames; ++motion) RunHooks(motion, "OnMotion", &Component::OnMotion);
    RunHooks(LateFrames, "OnLateFrame", &Component::OnLateFrame);
    RunParts(Step::Layout);
    Detail::RoutineRun::GoOn(/*endOfFrame=*/true);
    const bool hasNewScene = RunDestruction();
    if (!hasNewScene) RunParts(Step::Drawing);  // a new scene has not started yet, so it would show nothing
    _runs = false;
}

}  // namespace engine
