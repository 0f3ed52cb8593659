#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/PointerEvent.h"

namespace engine {

/// What stays the same when an object gets another parent.
enum class Keep : uint8_t { Local, World };

/// An object of the scene. It owns its children and its components, which give it looks and behaviour. `World::Make`, templates and
/// `Duplicate` make them. Whatever searches gives an empty handle when there is nothing to find.
class SceneObject final : public Node {
public:
    ~SceneObject() override;

    const Text& Name() const { return _name; }
    void SetName(Text name) { _name = std::move(name); }
    const Text& Tag() const { return _tag; }
    void SetTag(Text tag) { _tag = std::move(tag); }
    /// 0 to 31
    int Layer() const { return _layer; }
    void SetLayer(int layer);
    /// For this object and everything below it.
    void SetLayerBelow(int layer);

    void Show(bool shown = true);
    void Hide() { Show(false); }
    /// Only its own flag; see `IsVisible`.
    bool IsShown() const { return _shown; }
    /// True in a scene when it and everything above it is shown.
    bool IsVisible() const { return _visible; }
    /// Grows whenever it stops being visible, so that a caller can tell whether it was hidden meanwhile.
    uint32_t TimesHidden() const { return _timesHidden; }
    /// All handles read as gone at once; the hooks follow at the end of the frame.
    void Destroy();
    void Destroy(double afterSeconds);
    /// Keeps its whole tree when the scene changes.
    void KeepAcrossScenes();

    Handle<SceneObject> Parent() const;
    /// Without a parent it becomes a root of the current scene.
    void SetParent(const Handle<SceneObject>& parent, Keep keep = Keep::Local);
    /// Also true for `above` itself.
    bool IsWithin(const SceneObject& above) const;
    /// A copy, so that a loop over it may move or destroy children.
    Array<Handle<SceneObject>> Children() const;
    int ChildCount() const { return static_cast<int>(_children.size()); }
    Handle<SceneObject> Child(int index) const;
    /// By a path like "IconMask/Icon".
    Handle<SceneObject> Child(std::string_view path) const;
    /// At any depth, the first in tree order.
    Handle<SceneObject> Find(std::string_view name) const;
    /// The place among its siblings; later ones are drawn on top.
    int Index() const;
    void SetIndex(int index);
    void MoveToFirst() { SetIndex(0); }
    void MoveToLast() { SetIndex(std::numeric_limits<int>::max()); }
    void DestroyChildrenObjects(const Array<Handle<SceneObject>>& ignore = {});

    template <std::derived_from<Component> T>
    Handle<T> Add() {
        return static_cast<T*>(&Add(T::StaticInfo()));
    }
    Component& Add(const ComponentInfo& info);
    /// `T` may be a class, a base class or an interface, here and below.
    template <class T>
    Handle<T> Get() const {
        for (auto& component : _components) {
            if (T* found = As<T>(*component)) return found;
        }
        return {};
    }
    template <std::derived_from<Component> T>
    Handle<T> GetOrAdd() {
        Handle<T> found = Get<T>();
        return found ? found : Add<T>();
    }
    template <class T>
    void Remove() {
        if (Handle<T> found = Get<T>()) Remove(dynamic_cast<Component&>(*found));
    }
    void Remove(Component& component);
    /// Searches this object first, then those above it.
    template <class T>
    Handle<T> Above() const {
        for (const SceneObject* object = this; object; object = object->_parent) {
            if (Handle<T> found = object->Get<T>()) return found;
        }
        return {};
    }
    /// Searches this object first, then those below it.
    template <class T>
    Handle<T> Below(bool hiddenToo = false) const {
        Handle<T> found;
        Walk(hiddenToo, [&](const SceneObject& object) { return !(found = object.Get<T>()); });
        return found;
    }
    template <class T>
    Array<Handle<T>> AllBelow(bool hiddenToo = false) const {
        Array<Handle<T>> found;
        Walk(hiddenToo, [&](const SceneObject& object) {
            for (auto& component : object._components) {
                if (T* fitting = As<T>(*component)) found.Add(fitting);
            }
            return true;
        });
        return found;
    }
    /// For code that visits the whole tree each frame, like drawing; good until something is made, moved or destroyed.
    std::span<const std::unique_ptr<SceneObject>> RawChildren() const { return _children; }
    /// The same, in the order of the template file.
    std::span<const std::unique_ptr<Component>> RawComponents() const { return _components; }

    /// What mice and fingers do to it: `Pointer(PointerKind::Click).Add(...)`. Listening makes it a target for that kind.
    Event<const PointerEvent&>& Pointer(PointerKind kind);
    bool ListensTo(PointerKind kind) const;
    /// Binds an operation as template files do; copies have it too. `event` is one of a component of this object, else a pointer kind.
    /// `target` is a component, or an object of which the first component with the operation is taken.
    /// Without constants the operation gets the event's own data. Throws `ArgumentError` for an unknown event or operation.
    void Bind(Text event, const Handle<Node>& target, Text operation, std::optional<EventRecord> constants = {});

    // Placement. Everything is local to the parent unless it says otherwise.

    Vector3 Position() const;
    void SetPosition(Vector3 position);
    /// Degrees from 0 to 360, turned about z, then x, then y.
    Vector3 Angles() const { return _rotation.Angles(); }
    void SetAngles(Vector3 degrees) { SetRotation(Quaternion::FromAngles(degrees)); }
    const Quaternion& Rotation() const { return _rotation; }
    void SetRotation(const Quaternion& rotation) { _rotation = rotation; }
    Vector3 Scale() const { return _scale; }
    void SetScale(Vector3 scale) { _scale = scale; }
    Vector3 WorldPosition() const;
    void SetWorldPosition(Vector3 position);
    Quaternion WorldRotation() const;
    void SetWorldRotation(const Quaternion& rotation);
    Vector3 ToWorld(Vector3 point) const { return WorldMatrix() * point; }
    Vector3 ToLocal(Vector3 point) const { return WorldMatrix().Inverse() * point; }
    /// From its own space into the parent's.
    Matrix LocalMatrix() const { return Matrix::Of(Position(), _rotation, _scale); }
    Matrix WorldMatrix() const;

    // Every object is also a rectangle, which hangs on that of its parent. Its own space has its origin at the pivot.

    /// Shares of the parent's rectangle; where they differ, the object stretches with it.
    Vector2 AnchorFrom() const { return _anchorFrom; }
    Vector2 AnchorTo() const { return _anchorTo; }
    void SetAnchors(Vector2 from, Vector2 to);
    Vector2 Pivot() const { return _pivot; }
    void SetPivot(Vector2 pivot) { _pivot = pivot; }
    /// From the anchors to the pivot.
    Vector3 AnchorPosition() const { return _anchorPosition; }
    void SetAnchorPosition(Vector3 position) { _anchorPosition = position; }
    Vector2 SizeOverAnchors() const { return _sizeOverAnchors; }
    void SetSizeOverAnchors(Vector2 size) { _sizeOverAnchors = size; }
    /// The left bottom and the right top corner, from their anchors.
    Vector2 CornerFrom() const { return _anchorPosition.XY() - _sizeOverAnchors * _pivot; }
    Vector2 CornerTo() const { return CornerFrom() + _sizeOverAnchors; }
    void SetCorners(Vector2 from, Vector2 to);
    Vector2 Size() const;
    float Width() const { return Size().X; }
    float Height() const { return Size().Y; }
    // These keep the anchors.
    void SetWidth(float width) { _sizeOverAnchors.X += width - Width(); }
    void SetHeight(float height) { _sizeOverAnchors.Y += height - Height(); }
    void SetSize(Vector2 size) { _sizeOverAnchors += size - Size(); }
    /// The rectangle in the object's own space.
    Rect Bounds() const;
    /// Raised in the layout step of a frame in which the size is no longer what it was.
    Event<>& SizeChanged();

    /// Compares the size with the last one; the layout step calls it.
    void CheckSize();

private:
    friend struct Lifecycle;
    friend class Pattern;
    friend class World;
    friend class Copier;
    struct Listeners;
    struct Binding {
        Text Event;
        Handle<Node> Target;
        Text Operation;
        std::optional<EventRecord> Constants;
    };

    Text _name, _tag, _scene;
    SceneObject* _parent = nullptr;  // the parent of a scene's roots is `Lifecycle::Top`
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    std::unique_ptr<Listeners> _listeners;  // few objects have any

    Quaternion _rotation;
    Vector3 _scale = Vector3::One, _anchorPosition;
    Vector2 _anchorFrom {0.5f, 0.5f}, _anchorTo {0.5f, 0.5f}, _pivot {0.5f, 0.5f}, _sizeOverAnchors {100, 100};

    uint32_t _timesHidden = 0;
    uint8_t _layer = 0;
    bool _shown = true, _visible = false, _destroyed = false, _kept = false;

    SceneObject();
    template <class T>
    static T* As(Component& component) {
        return dynamic_cast<T*>(&component);
    }
    SceneObject& AddChild(Text name);
    SceneObject& Attach(std::unique_ptr<SceneObject> child);
    Component& Put(std::unique_ptr<Component> component);
    /// Visits this object and those below it in tree order, until `visit` gives false. Then it gives false, too.
    bool Walk(bool hiddenToo, const std::function<bool(const SceneObject&)>& visit) const;
    void Bind(Binding binding);
    std::span<const Binding> Bindings() const;
    /// Where the anchors put the pivot, in the parent's space.
    Vector3 AnchorPoint() const;
    Vector3 WorldScale() const;
};

}  // namespace engine
