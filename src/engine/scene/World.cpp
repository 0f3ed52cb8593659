#include "engine/scene/Lifecycle.h"

namespace engine {
namespace {

Lifecycle& world = Lifecycle::Get();
std::shared_ptr<const Pattern> (*sceneFinder)(const Text& name) = nullptr;
Action<> networkStep;

std::mutex postedMutex;
std::vector<std::function<void()>> posted;

const StepRegistrar networkFront {Step::Network, [] { networkStep(); }, -100};
const StepRegistrar postedFunctions {Step::Network, [] {
    std::vector<std::function<void()>> batch;
    {
        std::lock_guard lock(postedMutex);
        batch.swap(posted);
    }
    for (auto& run : batch) Guard("Frame", "Post", run);
}, 100};

}  // namespace

void Post(std::function<void()> run) {
    std::lock_guard lock(postedMutex);
    posted.push_back(std::move(run));
}

Pattern::Pattern() : _top(new SceneObject) {
    _top->_sizeOverAnchors = {1280, 720};
}
Pattern::~Pattern() = default;
Pattern::Pattern(Pattern&&) noexcept = default;
Pattern& Pattern::operator=(Pattern&&) noexcept = default;

Handle<SceneObject> Pattern::Root() const {
    return _top->Child(0);
}

Array<Handle<SceneObject>> Pattern::Roots() const {
    return _top->Children();
}

SceneObject& Pattern::Make(Text name, SceneObject* parent) {
    return (parent ? *parent : *_top).AddChild(std::move(name));
}

SceneObject& Pattern::Put(const Handle<SceneObject>& source, SceneObject* parent) {
    return *Duplicate(source, parent ? parent : _top.get(), /*keepName=*/true);
}

Handle<SceneObject> World::Make(Text name, const Handle<SceneObject>& parent) {
    if (parent.IsGone()) return {};
    SceneObject& object = (parent ? *parent : world.Top).AddChild(std::move(name));
    world.Refresh(object);
    return object;
}

Array<Handle<SceneObject>> World::Roots() {
    return world.Top.Children();
}

Text World::SceneOf(const Handle<SceneObject>& object) {
    return object ? Lifecycle::RootOf(*object)->_scene : Text();
}

SceneObject& World::Top() {
    return world.Top;
}

Handle<SceneObject> World::Find(bool hiddenToo, const std::function<bool(const SceneObject&)>& fits) {
    const SceneObject* found = nullptr;
    world.Top.Walk(hiddenToo, [&](const SceneObject& object) {
        if (&object != &world.Top && fits(object)) found = &object;
        return !found;
    });
    return const_cast<SceneObject*>(found);
}

Handle<SceneObject> World::FindTagged(std::string_view tag) {
    return Find(/*hiddenToo=*/true, [&](const SceneObject& object) { return object.Tag() == tag; });
}

Handle<SceneObject> World::FindNamed(std::string_view name) {
    return Find(/*hiddenToo=*/false, [&](const SceneObject& object) { return object.Name() == name; });
}

SceneLoad World::LoadScene(Text name) {
    std::shared_ptr<const Pattern> scene = sceneFinder ? sceneFinder(name) : nullptr;
    return LoadScene(std::move(name), std::move(scene));
}

SceneLoad World::LoadScene(Text name, std::shared_ptr<const Pattern> scene) {
    SceneLoad load;
    load._state = std::make_shared<SceneLoad::State>();
    if (!scene) {
        load._state->Error = "There is no scene " + name + ".";
        load._state->Done = true;
        Log::Error(load._state->Error);
        return load;
    }
    world.Replace(std::move(name), std::move(scene), [state = load._state] { state->Done = true; });
    return load;
}

void World::SetSceneFinder(std::shared_ptr<const Pattern> (*find)(const Text& name)) {
    sceneFinder = find;
}

void World::SetNetworkStep(Action<> step) {
    networkStep = std::move(step);
}

void World::Clear() {
    for (const Handle<SceneObject>& root : Roots()) {
        if (root) root->Destroy();
    }
    if (!world.RunsFrame()) world.RunDestruction();
}

}  // namespace engine
