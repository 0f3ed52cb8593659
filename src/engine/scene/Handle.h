#pragma once

#include "engine/Prelude.h"

namespace engine {

class SceneObject;
class Component;

/// What a `Handle` can point to: scene objects and components.
class Node : public Owner {
public:
    Node() = default;
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;
    virtual ~Node() = default;
};

/// A weak reference to a scene object, a component, or an interface of a component. False as soon as the object is destroyed;
/// `->` then throws `NullReference`. A component's handle converts to one of its object.
template <class T>
class Handle {
public:
    constexpr Handle() noexcept = default;
    constexpr Handle(std::nullptr_t) noexcept {}
    Handle(T* target) : _target(target) {
        if (!target) return;
        if constexpr (std::derived_from<T, Node>) {
            _life = target->GetLife();
        } else {
            _life = dynamic_cast<Node&>(*target).GetLife();
        }
    }
    Handle(T& target) : Handle(&target) {}
    template <class D>
        requires(!std::same_as<D, T>) && std::convertible_to<D*, T*>
    Handle(const Handle<D>& other) : _life(other._life), _target(other._target) {}
    template <class D>
        requires(!std::same_as<D, T>) && std::same_as<T, SceneObject> && std::derived_from<D, Component>
    Handle(const Handle<D>& component) : Handle(component ? &component->Object() : nullptr) {}
    template <class D>
        requires(!std::same_as<D, T>) && std::same_as<T, SceneObject> && std::derived_from<D, Component>
    Handle(D* component) : Handle(component ? &component->Object() : nullptr) {}

    explicit operator bool() const noexcept { return _life.IsAlive(); }
    T* operator->() const {
        if (!_life.IsAlive()) [[unlikely]]
            ThrowNullReference();
        return _target;
    }
    T& operator*() const { return *operator->(); }
    /// True when it had a target that was destroyed.
    bool IsGone() const noexcept { return _target && !_life.IsAlive(); }
    /// Null without a living target. Keep the handle, never this pointer.
    T* Get() const noexcept { return _life.IsAlive() ? _target : nullptr; }

    /// The same component when it is a `D`, else an empty handle.
    template <class D>
    Handle<D> As() const {
        return Handle<D>(dynamic_cast<D*>(Get()));
    }

    /// Handles without a living target are equal.
    friend bool operator==(const Handle& a, const Handle& b) noexcept { return a.Get() == b.Get(); }

private:
    template <class>
    friend class Handle;
    Life _life;
    T* _target = nullptr;
};

}  // namespace engine
