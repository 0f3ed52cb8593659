#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// The objects of this name in a tree, in tree order, without those below another component that has a field of that name.
Array<Handle<SceneObject>> FindForField(SceneObject& tree, std::string_view name);

/// Points the handles that a component's template leaves unset to the objects of the same name. A list takes all of that name; a record
/// looks for its own fields below the object of its name.
class FieldBinder {
public:
    /// Components of `<with>` that have a name of their own.
    using Names = std::map<const Component*, std::string_view>;

    /// `filled` holds the addresses of the fields that the template has filled.
    FieldBinder(const std::set<const void*>& filled, const Names& names) : _filled(filled), _names(names) {}

    /// Returns the fields that need an object and found none. Throws `FormatError` when a name fits several objects, or a wrong one.
    Array<Text> Bind(Component& component);

private:
    const std::set<const void*>& _filled;
    const Names& _names;
    Array<Text> _unbound;

    void BindFields(std::span<const FieldInfo> fields, void* record, SceneObject& tree, const Text& owner);
    void BindField(const FieldInfo& field, void* value, SceneObject& tree, const Text& path);
    void BindValue(const TypeInfo& type, void* value, Node& target, const Text& path);
    std::vector<Node*> Find(SceneObject& tree, std::string_view name) const;
};

}  // namespace engine
