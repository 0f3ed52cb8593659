#include "engine/scene/SceneObject.h"

#include "engine/scene/Lifecycle.h"

namespace engine {

ENUM_NAMES("PointerKind", PointerKind, Enter, Exit, Down, Up, Click, BeginDrag, Drag, EndDrag, Drop, Wheel)

namespace {

constexpr size_t kPointerKinds = 10;

// Runs after the layout groups and lists, which change sizes.
void RaiseSizeChanges() {
    auto& watched = Lifecycle::Get().SizeWatch;
    for (size_t i = 0; i < watched.size(); ++i) watched[i]->CheckSize();
}
const StepRegistrar sizeChanges {Step::Layout, &RaiseSizeChanges, 100};

}  // namespace

struct SceneObject::Listeners {
    Event<const PointerEvent&> Pointer[kPointerKinds];
    std::vector<Binding> Bindings;
    Event<> SizeChanged;
    Vector2 LastSize;
    bool WatchesSize = false;
};

SceneObject::SceneObject() = default;
SceneObject::~SceneObject() {
    if (_listeners && _listeners->WatchesSize) std::erase(Lifecycle::Get().SizeWatch, this);
}

void SceneObject::SetLayer(int layer) {
    if (layer < 0 || layer > 31) throw ArgumentOutOfRange("layer");
    _layer = static_cast<uint8_t>(layer);
}

void SceneObject::SetLayerBelow(int layer) {
    SetLayer(layer);
    for (auto& child : _children) child->SetLayerBelow(layer);
}

void SceneObject::Show(bool shown) {
    if (_shown == shown) return;
    _shown = shown;
    Lifecycle::Get().Refresh(*this);
}

void SceneObject::Destroy() {
    Lifecycle::Get().Destroy(*this);
}

void SceneObject::Destroy(double afterSeconds) {
    if (afterSeconds <= 0) return Destroy();
    Lifecycle::Get().DestroyLater(*this, afterSeconds);
}

void SceneObject::KeepAcrossScenes() {
    Lifecycle::RootOf(*this)->_kept = true;
}

Handle<SceneObject> SceneObject::Parent() const {
    return _parent && _parent->_parent ? _parent : nullptr;
}

void SceneObject::SetParent(const Handle<SceneObject>& parent, Keep keep) {
    if (_destroyed || !_parent || parent.IsGone()) return;
    SceneObject* next = parent ? parent.Get() : &Lifecycle::Get().Top;
    if (next == _parent) return;
    if (next->IsWithin(*this)) throw InvalidOperation("An object cannot be moved below itself.");
    Vector3 position = WorldPosition(), scale = WorldScale();
    Quaternion rotation = WorldRotation();

    auto& siblings = _parent->_children;
    auto place = siblings.begin() + Index();
    std::unique_ptr<SceneObject> self = std::move(*place);
    siblings.erase(place);
    next->Attach(std::move(self));

    if (keep == Keep::World) {
        SetWorldPosition(position);
        SetWorldRotation(rotation);
        Vector3 above = next->WorldScale();
        auto share = [](float whole, float part) { return part != 0 ? whole / part : whole; };
        _scale = {share(scale.X, above.X), share(scale.Y, above.Y), share(scale.Z, above.Z)};
    }
    Lifecycle::Get().Refresh(*this);
}

bool SceneObject::IsWithin(const SceneObject& above) const {
    const SceneObject* object = this;
    while (object && object != &above) object = object->_parent;
    return object;
}

Array<Handle<SceneObject>> SceneObject::Children() const {
    Array<Handle<SceneObject>> children;
    children.Reserve(static_cast<uint32_t>(_children.size()));
    for (auto& child : _children) children.Add(child.get());
    return children;
}

Handle<SceneObject> SceneObject::Child(int index) const {
    return index >= 0 && index < ChildCount() ? _children[static_cast<size_t>(index)].get() : nullptr;
}

Handle<SceneObject> SceneObject::Child(std::string_view path) const {
    std::string_view name = path.substr(0, path.find('/'));
    for (auto& child : _children) {
        if (child->_name != name) continue;
        if (name.size() == path.size()) return child.get();
        if (auto found = child->Child(path.substr(name.size() + 1))) return found;
    }
    return {};
}

Handle<SceneObject> SceneObject::Find(std::string_view name) const {
    for (auto& child : _children) {
        if (child->_name == name) return child.get();
        if (auto found = child->Find(name)) return found;
    }
    return {};
}

int SceneObject::Index() const {
    if (!_parent) return 0;
    auto& siblings = _parent->_children;
    auto place = std::ranges::find_if(siblings, [&](auto& child) { return child.get() == this; });
    return static_cast<int>(place - siblings.begin());
}

void SceneObject::SetIndex(int index) {
    if (_destroyed || !_parent) return;
    auto& siblings = _parent->_children;
    auto from = siblings.begin() + Index();
    auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from < to) {
        std::rotate(from, from + 1, to + 1);
    } else {
        std::rotate(to, from, from + 1);
    }
}

void SceneObject::DestroyChildrenObjects(const Array<Handle<SceneObject>>& ignore) {
    auto children = Children();
    for (size_t i = children.size(); i-- > 0;) {
        if (children[i] && !ignore.Contains(children[i])) children[i]->Destroy();
    }
}

SceneObject& SceneObject::AddChild(Text name) {
    std::unique_ptr<SceneObject> child(new SceneObject);
    child->_name = std::move(name);
    child->_layer = _layer;
    return Attach(std::move(child));
}

SceneObject& SceneObject::Attach(std::unique_ptr<SceneObject> child) {
    child->_parent = this;
    if (this == &Lifecycle::Get().Top) child->_scene = Lifecycle::Get().SceneName;
    return *_children.emplace_back(std::move(child));
}

Component& SceneObject::Add(const ComponentInfo& info) {
    if (!info.Make) throw InvalidOperation(info.Name + " is a base class; add one that derives from it.");
    Component& component = Put(info.Make());
    Guard(info.Name, "OnAdded", [&] { component.OnAdded(); });
    Lifecycle::Get().Appear(component);
    return component;
}

Component& SceneObject::Put(std::unique_ptr<Component> component) {
    static uint64_t lastAge = 0;
    component->_object = this;
    component->_age = ++lastAge;
    return *_components.emplace_back(std::move(component));
}

void SceneObject::Remove(Component& component) {
    if (component._object == this) Lifecycle::Get().Destroy(component);
}

bool SceneObject::Walk(bool hiddenToo, const std::function<bool(const SceneObject&)>& visit) const {
    if (!hiddenToo && !_shown) return true;
    if (!visit(*this)) return false;
    for (auto& child : _children) {
        if (!child->Walk(hiddenToo, visit)) return false;
    }
    return true;
}

Event<const PointerEvent&>& SceneObject::Pointer(PointerKind kind) {
    if (!_listeners) _listeners = std::make_unique<Listeners>();
    return _listeners->Pointer[static_cast<size_t>(kind)];
}

bool SceneObject::ListensTo(PointerKind kind) const {
    return _listeners && _listeners->Pointer[static_cast<size_t>(kind)].HasActions();
}

void SceneObject::Bind(Text event, const Handle<Node>& target, Text operation, std::optional<EventRecord> constants) {
    Bind({std::move(event), target, std::move(operation), std::move(constants)});
}

std::span<const SceneObject::Binding> SceneObject::Bindings() const {
    return _listeners ? std::span<const Binding>(_listeners->Bindings) : std::span<const Binding>();
}

void SceneObject::Bind(Binding binding) {
    Field event;
    for (auto& component : _components) {
        event = component->FindFileField(binding.Event);
        const CustomType* type = event ? CustomType::Of(*event.Type) : nullptr;
        if (type && type->Is == CustomType::Event) break;
        event = {};
    }
    PointerKind kind;
    if (!event && TryParse(binding.Event, kind) && static_cast<size_t>(kind) < kPointerKinds)
        event = {&Pointer(kind), &TypeOf<Event<const PointerEvent&>>()};
    if (!event) throw ArgumentError("There is no event " + binding.Event + " on " + _name + ".");

    auto* target = dynamic_cast<Component*>(&*binding.Target);
    SceneObject& object = target ? target->Object() : static_cast<SceneObject&>(*binding.Target);
    const OperationInfo* operation = target ? target->Info().FindOperation(binding.Operation) : nullptr;
    // An object stands for its first component that has the operation.
    for (size_t i = 0; !target && i < object._components.size(); ++i) {
        operation = object._components[i]->Info().FindOperation(binding.Operation);
        if (operation) target = object._components[i].get();
    }
    if (!operation) throw ArgumentError("There is no operation " + binding.Operation + " on " + object._name + ".");

    static_cast<const EventType*>(event.Type->Extra)
        ->Bind(event.Address, target, [target, operation, constants = binding.Constants](const EventRecord& data) {
        operation->Run(*target, constants ? *constants : data);
    });
    if (!_listeners) _listeners = std::make_unique<Listeners>();
    _listeners->Bindings.push_back(std::move(binding));
}

// Placement

Vector3 SceneObject::AnchorPoint() const {
    if (!_parent || (_parent->_pivot == _anchorFrom && _anchorFrom == _anchorTo)) return {};
    Rect outer = _parent->Bounds();
    Vector2 share = _anchorFrom + (_anchorTo - _anchorFrom) * _pivot;
    return Vector2(outer.X, outer.Y) + outer.Size() * share;
}

Vector3 SceneObject::Position() const {
    return AnchorPoint() + _anchorPosition;
}

void SceneObject::SetPosition(Vector3 position) {
    _anchorPosition = position - AnchorPoint();
}

Matrix SceneObject::WorldMatrix() const {
    return _parent ? _parent->WorldMatrix() * LocalMatrix() : Matrix();
}

Vector3 SceneObject::WorldPosition() const {
    return _parent ? _parent->WorldMatrix() * Position() : Vector3();
}

void SceneObject::SetWorldPosition(Vector3 position) {
    if (_parent) SetPosition(_parent->ToLocal(position));
}

Quaternion SceneObject::WorldRotation() const {
    return _parent ? _parent->WorldRotation() * _rotation : Quaternion();
}

void SceneObject::SetWorldRotation(const Quaternion& rotation) {
    if (_parent) _rotation = _parent->WorldRotation().Inverse() * rotation;
}

Vector3 SceneObject::WorldScale() const {
    return _parent ? _parent->WorldScale() * _scale : Vector3::One;
}

void SceneObject::SetAnchors(Vector2 from, Vector2 to) {
    _anchorFrom = from;
    _anchorTo = to;
}

void SceneObject::SetCorners(Vector2 from, Vector2 to) {
    _sizeOverAnchors = to - from;
    Vector2 place = from + _sizeOverAnchors * _pivot;
    _anchorPosition = {place, _anchorPosition.Z};
}

Vector2 SceneObject::Size() const {
    if (!_parent || _anchorFrom == _anchorTo) return _sizeOverAnchors;
    return _parent->Size() * (_anchorTo - _anchorFrom) + _sizeOverAnchors;
}

Rect SceneObject::Bounds() const {
    Vector2 size = Size();
    return {-size.X * _pivot.X, -size.Y * _pivot.Y, size.X, size.Y};
}

Event<>& SceneObject::SizeChanged() {
    if (!_listeners) _listeners = std::make_unique<Listeners>();
    if (!_listeners->WatchesSize) {
        _listeners->WatchesSize = true;
        _listeners->LastSize = Size();
        Lifecycle::Get().SizeWatch.push_back(this);
    }
    return _listeners->SizeChanged;
}

void SceneObject::CheckSize() {
    Vector2 size = Size();
    if (_destroyed || size == _listeners->LastSize) return;
    _listeners->LastSize = size;
    _listeners->SizeChanged.Raise();
}

}  // namespace engine
