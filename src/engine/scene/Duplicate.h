#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

class Pattern;

/// Copies a template or a living tree below `parent`, or as a root of the current scene, and gives the same component in the copy:
///
///     if (auto cell = Duplicate(_cellTemplate, _content)) cell->SetData(hero);
///     auto wnd = Duplicate<AlertMessage>(load.GetAsset(), GData::AlertCanvas);
///
/// An empty source, or a parent that is gone, gives an empty handle. The copy keeps the local placement and the shown flag. Described
/// fields are copied, references inside the tree point into the copy; actions added by code, routines and what is in progress begin anew.
/// Its name gets " (copy)" unless `keepName` is set.
template <class T>
Handle<T> Duplicate(const Handle<T>& source, const Handle<SceneObject>& parent = {}, bool keepName = false);

/// Copies a template or an object, and gives the first component `T` of the copy. Without a `T` nothing is copied.
template <class T>
    requires(!std::same_as<T, SceneObject>)
Handle<T> Duplicate(const Handle<SceneObject>& source, const Handle<SceneObject>& parent = {}, bool keepName = false);

/// At a position, and with a rotation, in the parent's space.
template <class T>
Handle<T> Duplicate(const Handle<T>& source, const Handle<SceneObject>& parent, Vector3 position);
template <class T>
Handle<T> Duplicate(const Handle<T>& source, const Handle<SceneObject>& parent, Vector3 position, const Quaternion& rotation);

namespace Detail {

struct CopyOptions {
    bool KeepName = false;
    const Vector3* Position = nullptr;
    const Quaternion* Rotation = nullptr;
};
/// Copies `source` and gives the copy of `node`, which is `source` itself or one of its components.
Node* Copy(SceneObject& source, Node& node, const Handle<SceneObject>& parent, const CopyOptions& options);

/// Puts all roots of a scene file into the world, and then runs their hooks.
void CopyRoots(const Pattern& scene);

template <class T>
Handle<T> CopyOf(const Handle<T>& source, const Handle<SceneObject>& parent, const CopyOptions& options) {
    T* from = source.Get();
    if (!from) return {};
    SceneObject* object;
    if constexpr (std::same_as<T, SceneObject>) {
        object = from;
    } else {
        object = &dynamic_cast<Component&>(*from).Object();
    }
    return dynamic_cast<T*>(Copy(*object, dynamic_cast<Node&>(*from), parent, options));
}

}  // namespace Detail

template <class T>
Handle<T> Duplicate(const Handle<T>& source, const Handle<SceneObject>& parent, bool keepName) {
    return Detail::CopyOf(source, parent, {.KeepName = keepName});
}
template <class T>
    requires(!std::same_as<T, SceneObject>)
Handle<T> Duplicate(const Handle<SceneObject>& source, const Handle<SceneObject>& parent, bool keepName) {
    return Duplicate(source ? source->Get<T>() : Handle<T>(), parent, keepName);
}
template <class T>
Handle<T> Duplicate(const Handle<T>& source, const Handle<SceneObject>& parent, Vector3 position) {
    return Detail::CopyOf(source, parent, {.Position = &position});
}
template <class T>
Handle<T> Duplicate(const Handle<T>& source, const Handle<SceneObject>& parent, Vector3 position, const Quaternion& rotation) {
    return Detail::CopyOf(source, parent, {.Position = &position, .Rotation = &rotation});
}

}  // namespace engine
