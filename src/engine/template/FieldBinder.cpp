#include "engine/template/FieldBinder.h"

#include "engine/assets/ReadValue.h"
#include "engine/scene/OptionalHandle.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

void Collect(SceneObject& tree, std::string_view name, Array<Handle<SceneObject>>& found) {
    for (auto& child : tree.RawChildren()) {
        if (child->Name() == name) found.Add(child.get());
        bool hasOwn = std::ranges::any_of(child->RawComponents(), [&](auto& component) { return bool(component->FindFileField(name)); });
        if (!hasOwn) Collect(*child, name, found);
    }
}

}  // namespace

Array<Handle<SceneObject>> FindForField(SceneObject& tree, std::string_view name) {
    Array<Handle<SceneObject>> found;
    Collect(tree, name, found);
    return found;
}

Array<Text> FieldBinder::Bind(Component& component) {
    for (const ComponentInfo* info = &component.Info(); info; info = info->Base) {
        BindFields(info->Fields, info->Cast(component), component.Object(), component.ClassName());
    }
    return std::exchange(_unbound, {});
}

void FieldBinder::BindFields(std::span<const FieldInfo> fields, void* record, SceneObject& tree, const Text& owner) {
    for (const FieldInfo& field : fields) {
        const TypeInfo& type = field.Type();
        void* value = static_cast<char*>(record) + field.Offset;
        bool isRecord = type.Kind == TypeKind::Record;
        bool isRecordList = type.Kind == TypeKind::Array && type.Element().Kind == TypeKind::Record;
        bool isHandle = type.Kind != TypeKind::Optional && RefersTo(type, CustomType::Handle);
        bool mayBind = isRecord || ((isRecordList || isHandle) && !_filled.contains(value));
        if (mayBind) BindField(field, value, tree, owner + "." + field.FileName);
    }
}

void FieldBinder::BindField(const FieldInfo& field, void* value, SceneObject& tree, const Text& path) {
    const TypeInfo& type = field.Type();
    bool isList = type.Kind == TypeKind::Array;
    const TypeInfo& element = isList ? type.Element() : type;
    std::vector<Node*> found = Find(tree, field.FileName);
    if (found.empty()) {
        if (type.Kind == TypeKind::Record) return BindValue(type, value, tree, path);
        if (element.Kind != TypeKind::Record && element.Name != kOptionalHandle) _unbound.Add(path);
        return;
    }
    if (!isList && found.size() > 1) throw FormatError(Format("{0} fits several objects; say which, with a path.", path));
    char* place = static_cast<char*>(isList ? type.Ops->Renew(value, found.size()).First : value);
    for (Node* target : found) {
        BindValue(element, place, *target, path);
        place += element.Size;
    }
}

void FieldBinder::BindValue(const TypeInfo& type, void* value, Node& target, const Text& path) {
    auto* object = dynamic_cast<SceneObject*>(&target);
    if (type.Kind == TypeKind::Record && object) {
        for (const TypeInfo* level = &type; level; level = level->Base ? &level->Base() : nullptr)
            BindFields(level->Fields, value, *object, path);
        return;
    }
    auto* handle = static_cast<const HandleType*>(CustomType::Of(type));
    if (handle && (object ? handle->PointInto(value, *object) : handle->Point(value, &target))) return;
    throw FormatError(Format("{0} needs a {1}, and the object of that name is none.", path,
                             handle && handle->Class ? handle->Class().Name : Text(type.Name)));
}

std::vector<Node*> FieldBinder::Find(SceneObject& tree, std::string_view name) const {
    std::vector<Node*> found;
    for (const Handle<SceneObject>& object : FindForField(tree, name)) found.push_back(object.Get());
    if (!found.empty() || std::ranges::none_of(_names, [&](const auto& named) { return named.second == name; })) return found;
    for (const Handle<Component>& component : tree.AllBelow<Component>(true)) {
        auto named = _names.find(component.Get());
        if (named != _names.end() && named->second == name) found.push_back(component.Get());
    }
    return found;
}

}  // namespace engine
